using System.Collections.Generic;
using System.Numerics;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Fleets of the player that are at the same node of the galaxy. It begins with one of them; the others are added.</summary>
public class StackedFleetData : IVisibleLocationData
{
    public readonly List<long> FleetIds;

    readonly Vector3 _position;
    readonly NodeAddress _address;

    public StackedFleetData(FleetPlayerData fleet)
    {
        FleetIds = [fleet.ID];
        (_address, _position) = (fleet.Address, fleet.GalaxyPosition);
    }

    /// <summary>The fleet that it began with.</summary>
    public long MyFleetId => FleetIds[0];
    public bool HaveStackedFleets => FleetIds.Count > 1;

    public long ID => _address.GetHashCode();
    public Vector3 GalaxyPosition => _position;
    public Vector3 SystemPosition => Vector3.Zero;
    public NodeAddress Address => _address;
    public bool Static => true;
    public bool MinorData => false;

    public Vector3 GetRelativePosition(NodeDepth depth) => depth == NodeDepth.Galaxy ? _position : Vector3.Zero;

    public bool Equals(ILocationData other) => ReferenceEquals(this, other) || other?.Address is { } address && address.GetHashCode() == _address.GetHashCode();

    /// <summary>Takes in the fleets that are here too, unless they are already on their way.</summary>
    public void CheckOtherFleets(List<FleetPlayerData> playerFleets)
    {
        foreach (var fleet in playerFleets)
            if (fleet.ID != MyFleetId && fleet.Address?.GetHashCode() == _address.GetHashCode() &&
                (fleet.ActiveCourse == null || fleet.CurrentState != FleetState.Warping))
                FleetIds.Add(fleet.ID);
    }

    public bool ContainsFleet(long id) => FleetIds.Contains(id);
}
