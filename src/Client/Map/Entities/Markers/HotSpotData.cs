/*
 * Presents a galaxy node as a map record: id, place and address are read from the node at each
 * call, and only the rank is added.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A system where there has been fighting lately.</summary>
public class HotSpotData(GalaxyNode galaxyNode, int position) : IVisibleLocationData
{
    /// <summary>1 for the system with the most fighting.</summary>
    public int Position => position;

    public long ID => galaxyNode.ID;
    public Vector3 GalaxyPosition => galaxyNode.GalaxyPosition;
    public Vector3 SystemPosition => Vector3.Zero;
    public NodeAddress Address => galaxyNode.Address;
    public bool Static => true;
    public bool MinorData => true;

    public Vector3 GetRelativePosition(NodeDepth depth) => galaxyNode.GetRelativePosition(depth);

    /// <summary>
    /// The rank doesn't count: two records of one system are equal even when their ranks differ,
    /// and the hash follows the id likewise.
    /// </summary>
    public bool Equals(ILocationData? other) => other != null && other.ID == ID;

    public override bool Equals(object? other) => other is ILocationData location && Equals(location);

    public override int GetHashCode() => ID.GetHashCode();
}
