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

    /// <summary>Somebody has come into a system.</summary>
    /// <returns>The faction that will come for the fleet; 0 for none.</returns>
    public long Notice(FleetInSpace fleet, DateTime time)
    {
        if (PeriodFor(fleet) is not { } period)
        {
            return 0;
        }

        timetable.Set<PatrolAttacks>(fleet.Id, time + period);
        return map.Find(fleet.System)!.Faction;
    }

    /// <summary>The time from one attack to the next; null for whom nobody attacks there, as for those who live there.</summary>
    public TimeSpan? PeriodFor(FleetInSpace fleet)
    {
        if (map.Find(fleet.System) is not { } system || !_behaviour.FactionBehaviourSpecs.TryGetValue(system.Influence, out var behaviour)
            || accounts.Find(fleet.Owner) is not { IsPlayedByServer: false } player || starbases.HomeSystem(player) == fleet.System)
        {
            return null;
        }

        // Whoever is to fight them waits for them, if not while he mines.
        var seconds = fleet.DockingPoint == 0 && IsToFight(player, system.Faction) ? behaviour.MinAttackPeriod : behaviour.AttackPeriod.ElementAtOrDefault(standings.TierOf(player, system.Faction));
        return seconds > 0 ? TimeSpan.FromSeconds(seconds) : null;
    }

    private bool IsToFight(Player player, long faction) => log.Of(player).Exists(errand => errand.State == MissionState.InProgress
        && missions.Find(errand.Mission)?.Step(errand.Step).Attributes?.DefeatFactionShipsAttributes?.FactionId == faction);
}
