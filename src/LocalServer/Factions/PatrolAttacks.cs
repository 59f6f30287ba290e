using System;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Factions;

/// <summary>A warship of the ruling faction comes for a fleet that has stayed too long.</summary>
internal sealed class PatrolAttacks(
    Patrols patrols, Camps camps, HostileKinds kinds, DeployedFleets fleets, Ships ships, ShipSpecs specs, FleetOrders orders, StatusEffects effects, StarMap map, Timetable timetable,
    ServerClock clock, StaticTables tables, Random dice)
    : IDue
{
    private static readonly TimeSpan s_stay = TimeSpan.FromMinutes(2);

    private readonly FactionConfig _config = tables.Get<StaticSyncFactionConfResponse>().FactionConfig;

    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is not { } quarry || patrols.PeriodFor(quarry, out var isSpared) is not { } period)
        {
            return;
        }

        timetable.Set<PatrolAttacks>(subject, clock.Now + period);
        // What fell due while the server was down needn't be made up for: whoever starts the game wouldn't see it coming.
        if (!isSpared && clock.Now - due < s_stay)
        {
            Attack(quarry);
        }
    }

    /// <returns>False when nobody comes: the fleet can't be reached, nobody rules there, or all warships are out.</returns>
    public bool Attack(FleetInSpace quarry)
    {
        if (quarry.State == DeployedFleetState.Warping || quarry.IsFighting || effects.Has(quarry.Id, StatusEffectType.Cloaked)
            || map.Find(quarry.System) is not { } system || kinds.WarshipOf(system.Faction) is not { } warship
            || camps.Enlist(quarry.Instance, system, warship) is not { } hunter)
        {
            return false;
        }

        var way = specs.Of(ships.In(hunter.Id)[0]).Impulse * _config.InterceptTimeSeconds;
        hunter.Position = quarry.PositionAt(clock.Now) + Spot.At(dice.NextDouble() * Math.Tau, way);
        orders.Pursue(hunter, quarry, clock.Now);
        timetable.Set<PatrolLeaves>(hunter.Id, clock.Now.AddSeconds(_config.InterceptTimeSeconds) + s_stay);
        return true;
    }
}
