using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Factions;

/// <summary>
/// Factions guard their systems. How often a stranger is attacked there follows from how firmly they hold the place and what they think of the stranger: see
/// faction_behaviour_specs.xml.
/// </summary>
internal sealed class Patrols(StarMap map, Standings standings, Starbases starbases, AccountBook accounts, Timetable timetable, StaticTables tables, MissionBook missions, MissionLog log)
{
    private readonly StaticSyncFactionBehaviourSpecsResponse _behaviour = tables.Get<StaticSyncFactionBehaviourSpecsResponse>();

    /// <summary>Somebody has come into a system, or is to fight those who rule there.</summary>
    /// <returns>The faction that will come for the fleet; 0 for none.</returns>
    public long Notice(FleetInSpace fleet, DateTime time)
    {
        if (PeriodFor(fleet, out _) is not { } period)
        {
            return 0;
        }

        timetable.Set<PatrolAttacks>(fleet.Id, time + period);
        return map.Find(fleet.System)!.Faction;
    }

    /// <summary>The time from one attack to the next; null for whom nobody attacks there, as for those who live there.</summary>
    /// <param name="isSpared">They come only because he is to fight them, and wait until he leaves his mine.</param>
    public TimeSpan? PeriodFor(FleetInSpace fleet, out bool isSpared)
    {
        isSpared = false;
        if (map.Find(fleet.System) is not { } system || !_behaviour.FactionBehaviourSpecs.TryGetValue(system.Influence, out var behaviour)
            || accounts.Find(fleet.Owner) is not { IsPlayedByServer: false } player || starbases.HomeSystem(player) == fleet.System)
        {
            return null;
        }

        var seconds = behaviour.AttackPeriod.ElementAtOrDefault(standings.TierOf(player, system.Faction));
        isSpared = fleet.DockingPoint != 0 && seconds == 0;
        if ((fleet.DockingPoint == 0 || isSpared) && IsToFight(player, system.Faction))
        {
            seconds = behaviour.MinAttackPeriod;
        }

        return seconds > 0 ? TimeSpan.FromSeconds(seconds) : null;
    }

    private bool IsToFight(Player player, long faction) => log.Of(player).Exists(errand => errand.State == MissionState.InProgress
        && missions.Find(errand.Mission)?.Step(errand.Step).Attributes?.DefeatFactionShipsAttributes?.FactionId == faction);
}
