using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The player's fleets that wait at one star.</summary>
public class StackedFleetData : IVisibleLocationData
{
    /// <summary>The first is the one that the stack was made from.</summary>
    public readonly List<long> FleetIds;

    readonly Vector3 _position;
    readonly NodeAddress _address;

    public StackedFleetData(FleetPlayerData fleet) => (FleetIds, _address, _position) = ([fleet.ID], StarOf(fleet), fleet.GalaxyPosition);

    public long ID => _address.GetHashCode();
    public Vector3 GalaxyPosition => _position;
    public Vector3 SystemPosition => Vector3.Zero;
    public NodeAddress Address => _address;
    public bool Static => true;
    public bool MinorData => false;

    public long MyFleetId => FleetIds[0];
    public bool HaveStackedFleets => FleetIds.Count > 1;

    /// <summary>Takes in the others that are at the same star, but for those that come or go just now.</summary>
    public void CheckOtherFleets(List<FleetPlayerData> playerFleets)
    {
        foreach (var fleet in playerFleets)
            if (fleet.ID != MyFleetId && StarOf(fleet) == _address && !IsWarping(fleet))
                FleetIds.Add(fleet.ID);
    }

    /// <summary>Whether the fleet comes or goes.</summary>
    public static bool IsWarping(FleetPlayerData fleet) => fleet.ActiveCourse != null && fleet.CurrentState == FleetState.Warping;

    public bool ContainsFleet(long id) => FleetIds.Contains(id);

    public Vector3 GetRelativePosition(NodeDepth depth) => depth == NodeDepth.Galaxy ? _position : Vector3.Zero;

    public bool Equals(ILocationData? other) => ReferenceEquals(this, other) || other != null && other.Address == _address;

    public override bool Equals(object? other) => other is ILocationData location && Equals(location);

    public override int GetHashCode() => _address.GetHashCode();

    /// <summary>In the galaxy it doesn't count at which planet a fleet is.</summary>
    static NodeAddress StarOf(FleetPlayerData fleet) => fleet.Address.FilterByDepth(NodeDepth.SolarSystem);
}
