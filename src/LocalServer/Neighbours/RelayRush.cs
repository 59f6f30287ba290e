using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Neighbours whose alliance fights for a territory fly to the relays there. They drive others away, but people only while these are in the game and can answer.</summary>
internal sealed class RelayRush(Takeovers takeovers, AllianceBook alliances, AccountBook accounts, DockingPoints places, StarMap map, DeployedFleets fleets, Presence presence)
{
    /// <param name="neighbour">Who looks for something to do.</param>
    /// <param name="canReach">A star.</param>
    /// <param name="isMatch">Whether a fight against a fleet would be a fair one.</param>
    public DockingPoint? Find(Player neighbour, Func<long, bool> canReach, Func<FleetInSpace, bool> isMatch) =>
        !neighbour.IsAway && alliances.Of(neighbour.Id) is { } alliance
            ? takeovers.Contested(alliance).SelectMany(territory => territory.Systems).Where(canReach).Select(map.Find).OfType<StarSystem>()
                .SelectMany(system => places.RelaysIn(neighbour.Instance, system)).OrderByDescending(relay => relay.IsFree)
                    .FirstOrDefault(relay => relay.IsFree || IsWorthAFight(relay, alliance, isMatch))
            : null;

    private bool IsWorthAFight(DockingPoint relay, Alliance alliance, Func<FleetInSpace, bool> isMatch) =>
        alliances.MemberAt(relay.Owner)?.Alliance != alliance.Id && accounts.Find(relay.Owner) is { } owner && (owner.IsPlayedByServer || presence.IsHere(owner.Id))
        && fleets.Find(relay.Fleet) is { } holder && isMatch(holder);
}
