#nullable disable
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class AllianceStarbaseNavigationData : IVisibleLocationData
{
    public bool NonInteractive => false;

    /// <summary>Null until it is there.</summary>
    public SceneObject LoadedStarbase => null;

    public long ID => 0;
    public Vector3 GalaxyPosition => Vector3.Zero;
    public Vector3 SystemPosition => Vector3.Zero;
    public NodeAddress Address => null;
    public bool Static => true;
    public bool MinorData => false;

    public Vector3 GetRelativePosition(NodeDepth depth) => Vector3.Zero;

    public bool Equals(ILocationData other) => ReferenceEquals(this, other);
}
