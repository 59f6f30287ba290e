using System.Globalization;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>A territory as a place of the galaxy. Two of the same territory are equal.</summary>
public class TerritoryLocationData(Territory? territory, Vector3 galaxyPosition) : IVisibleLocationData
{
    public Territory? Territory { get; set; } = territory;
    public Vector3 GalaxyPosition { get; set; } = galaxyPosition;
    public NodeAddress Address { get; set; } = NodeAddress.InvalidAddress;

    /// <summary>-1 without a territory.</summary>
    public long ID => Territory?.TerritoryId ?? -1;

    public Vector3 SystemPosition => Vector3.Zero;
    public bool Static => true;
    public bool MinorData => false;

    public static bool operator ==(TerritoryLocationData? a, TerritoryLocationData? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(TerritoryLocationData? a, TerritoryLocationData? b) => !(a == b);

    public Vector3 GetRelativePosition(NodeDepth depth) => depth == NodeDepth.Galaxy ? GalaxyPosition : Vector3.Zero;

    public bool Equals(ILocationData? other) => other is not null && ID == other.ID;

    public override bool Equals(object? obj) => obj is TerritoryLocationData other && ID == other.ID;

    public override int GetHashCode() => ID.GetHashCode();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"[TerritoryLocationData] ID {ID} GalaxyPosition {GalaxyPosition}")
        + (Territory == null ? "\n" : $" Tier {Territory.Tier}\n");
}
