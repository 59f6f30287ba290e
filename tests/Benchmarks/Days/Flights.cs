using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.WaveDefense;

namespace Orvex.Benchmarks.Days;

/// <summary>What a player sees on the map before sending a fleet anywhere.</summary>
static class Flights
{
    /// <summary>The odds from which on the map says so, and those below which it warns.</summary>
    public const double NoDanger = 2.5;
    public const double Even = 0.9;

    public static readonly TimeSpan AnyTime = TimeSpan.MaxValue;

    /// <summary>Nobody flies farther for a fight or a mine.</summary>
    public static readonly TimeSpan LongestWay = TimeSpan.FromMinutes(4);

    public static bool IsMiner(ShipFigures ship) => ship.Type == HullType.Survey;

    /// <summary>Those that wait for an order, in space or with nothing more to do at home, and have their hull whole enough. Whoever gathers with others stays there.</summary>
    public static IEnumerable<(long Fleet, Ship Ship, ShipFigures Figures)> Ready(Commander commander, double damage)
    {
        var (ships, specs, fleets) = (commander.Get<Ships>(), commander.Get<ShipSpecs>(), commander.Get<DeployedFleets>());
        return ships.FleetsOf(commander.Player).Select(fleet => (Fleet: fleet, Ship: ships.In(fleet)[0]))
            .Where(fleet => !IsWithOthers(commander, fleet.Fleet))
            .Where(fleet => fleets.Find(fleet.Fleet) is { } known ? known is { Course: null, DockingPoint: 0, IsFighting: false } : !Refit.IsDue(commander, fleet.Ship))
            .Select(fleet => (fleet.Fleet, fleet.Ship, Figures: specs.Of(fleet.Ship))).Where(fleet => fleet.Ship.Damage <= fleet.Figures.Hull * damage);
    }

    public static bool IsWithOthers(Commander commander, long fleet) =>
        commander.Get<ArmadaBook>().Of(fleet) != 0 || commander.Get<DefenceBook>().Of(commander.Player.Id) is { } defence && commander.Get<DeployedFleets>().Find(fleet)?.System == defence.System;

    public static IReadOnlyList<long>? WayTo(Commander commander, long fleet, ShipFigures ship, long system) => commander.Get<Navigator>().FindWay(
        commander.Get<DeployedFleets>().Find(fleet)?.System ?? commander.Get<Starbases>().HomeSystem(commander.Player), system, ship.WarpRange);

    /// <summary>How a ship stands against a hostile, as the map tells it: 1 for an even fight.</summary>
    public static double Odds(Commander commander, Ship own, Ship other)
    {
        var specs = commander.Get<ShipSpecs>();
        var (mine, his) = (specs.Of(own), specs.Of(other));
        var types = commander.Get<StaticTables>().Get<StaticSyncThreatConfResponse>().ThreatConfig.ShipTypeModifier;
        double factor = types.First(type => type.PlayerHullType == (int)mine.Type).OpponentHullModifiers[(int)his.Type];
        return mine.Firepower * (mine.Hull - own.Damage + mine.Shield - commander.Get<Ships>().ShieldDamageOf(own, commander.Now)) / (his.Firepower * (his.Hull + his.Shield) * factor);
    }

    public static Ship Hostile(HostileKind kind, int level) => new(0, "", 0, kind.Hull, 1, level, 0, 0, default);

    /// <summary>The stars in reach, with the way there.</summary>
    public static IEnumerable<(StarSystem Star, IReadOnlyList<long> Way)> Reach(Commander commander, long fleet, ShipFigures ship, TimeSpan time)
    {
        long from = commander.Get<DeployedFleets>().Find(fleet)?.System ?? commander.Get<Starbases>().HomeSystem(commander.Player);
        var (navigator, map) = (commander.Get<Navigator>(), commander.Get<StarMap>());
        return (time == AnyTime ? map.Systems : map.Around(from, 6).Append(map.Find(from)!))
            .Select(star => (star, Way: navigator.FindWay(from, star.Id, ship.WarpRange)!))
            .Where(star => star.Way != null && navigator.Plot(star.Way, ship, default, default, commander.Now, TargetAction.Null, "").Arrives - commander.Now < time);
    }

    /// <summary>The odds against the strongest at the camps of a star.</summary>
    public static double OddsAt(Commander commander, Ship ship, StarSystem star) =>
        commander.Get<HostileKinds>().In(star).Select(camp => Odds(commander, ship, Hostile(camp.Kind, star.Level + 1))).DefaultIfEmpty(double.MaxValue).Min();
}
