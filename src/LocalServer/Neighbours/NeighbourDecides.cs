using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Neighbours;

/// <summary>
/// A fleet of a neighbour has nothing to do: it flies out to a mine, to a fight or to see a star, and home again. Where people look is where they like to be.
/// </summary>
internal sealed class NeighbourDecides(
    AccountBook accounts, Ships ships, ShipSpecs specs, DeployedFleets fleets, FleetOrders orders, Navigator navigator, DockingPoints dockingPoints, Starbases starbases, StarMap map,
    MissionBook missions, ArmadaBook armadas, RelayRush relays, Takeovers takeovers, GamePush push, Timetable timetable, ServerClock clock, Random dice)
    : IDue
{
    private const int FarthestStar = 5;

    /// <summary>Hostiles of lower stars are left to those who begin.</summary>
    private const int FirstHunt = 4;

    /// <summary>How much stronger than its prey a neighbour's ship should be, and how much at most: the weak ones are for others.</summary>
    private const double Caution = 1.6;
    private const double Pride = 12;

    // Rivals are about as strong as each other.
    private const double WeakestRival = 0.5;
    private const double StrongestRival = 2;

    private static readonly TimeSpan s_longestMining = TimeSpan.FromMinutes(12);

    public void FallDue(Subject subject, DateTime due)
    {
        var id = subject.Id;
        if (ships.In(id).FirstOrDefault() is not { } ship || accounts.Find(ship.Owner) is not { } player)
        {
            return;
        }

        try
        {
            Decide(player, id, specs.Of(ship));
        }
        catch (Refusal)
        {
            // Somebody was faster, or there is no way: another idea in a while.
        }

        // What nobody saw while the server was down needn't be made up for: the next idea comes after now.
        var now = clock.Now;
        var fleet = fleets.Find(id);
        var free = fleet?.Course?.Arrives ?? (fleet?.DockingPoint > 0 ? dockingPoints.Find(fleet.Instance, fleet.DockingPoint).FullAt : now);
        timetable.Set<NeighbourDecides>(subject, (free > now + s_longestMining ? now + s_longestMining : free < now ? now : free).AddSeconds(15 + dice.NextDouble() * 90));
    }

    /// <summary>Nobody takes a mine away from somebody who is being shown how to use it.</summary>
    private bool IsLeftToNewcomers(int instance, StarSystem star) => star.Level == 1
        && accounts.People().Exists(person => person.Instance == instance && person.IsNewAt(clock.Now) && starbases.HomeSystem(person) == star.Id);

    private void Decide(Player player, long id, ShipFigures ship)
    {
        var home = starbases.HomeSystem(player);
        ships.In(id).FindAll(ship => ship.Damage > 0 && fleets.Find(id) == null).ForEach(ship => ships.Store(ship with { Damage = 0 }));
        if (fleets.Find(id) is { } fleet)
        {
            if (armadas.Of(id) == 0 && fleet.Course == null && !fleet.IsFighting
                && !(fleet.DockingPoint != 0 && dockingPoints.Find(fleet.Instance, fleet.DockingPoint).FullAt > clock.Now.AddMinutes(5)))
            {
                orders.Recall(player, id, navigator.FindWay(fleet.System, home, ship.WarpRange) ?? []);
            }

            return;
        }

        if (relays.Find(player, star => navigator.FindWay(home, star, ship.WarpRange) != null, rival => StrengthOf(ship) / StrengthOf(rival) is > WeakestRival and < StrongestRival) is { } relay)
        {
            orders.Send(player, id, navigator.FindWay(home, relay.System, ship.WarpRange)!, relay.System, new Spot(relay.Place.X, relay.Place.Y),
                TargetAction.Capture, relay.Id.ToString(CultureInfo.InvariantCulture));
            return;
        }

        var near = map.Around(home, FarthestStar).Where(star => !star.DeepSpace && navigator.FindWay(home, star.Id, ship.WarpRange) != null).ToList();
        if (near.Count == 0)
        {
            return;
        }

        var goal = near.Find(star => push.IsWatched(player.Instance, star.Id) && dice.Next(2) == 0) ?? near[dice.Next(near.Count)];
        var way = navigator.FindWay(home, goal.Id, ship.WarpRange)!;
        if (!IsLeftToNewcomers(player.Instance, goal) && dockingPoints.FreeMinesIn(player.Instance, goal)
            .FirstOrDefault(mine => mine.Grade <= ship.MiningGrade && takeovers.MayMine(player.Id, mine) && !missions.Mines.Contains(mine.Place.Id)) is { } mine)
        {
            orders.Send(player, id, way, goal.Id, new Spot(mine.Place.X, mine.Place.Y), TargetAction.Capture, mine.Id.ToString(CultureInfo.InvariantCulture));
        }
        else if (goal.Level >= FirstHunt && PreyAt(player.Instance, goal, ship) is { } prey)
        {
            orders.Send(player, id, way, goal.Id, prey.Position, TargetAction.Attack, prey.Id.ToString(CultureInfo.InvariantCulture));
        }
        else
        {
            orders.Send(player, id, way, goal.Id, Spot.At(dice.NextDouble() * Math.Tau, 150 + dice.NextDouble() * 550), TargetAction.Null, "");
        }
    }

    /// <summary>The strongest hostile that the ship would beat, unless somebody hunts there already.</summary>
    private FleetInSpace? PreyAt(int instance, StarSystem system, ShipFigures ship)
    {
        var there = fleets.In(instance, system.Id);
        return there.Exists(fleet => fleet.Type == DeployedFleetType.Player && (fleet.IsFighting || fleet.Course?.Wish == TargetAction.Attack)) ? null : there
            .Where(fleet => fleet is { Type: DeployedFleetType.Marauder, IsFighting: false } && !Giants.Is(fleet))
            .Select(fleet => (Fleet: fleet, Strength: StrengthOf(fleet)))
            .Where(other => other.Strength * Caution < StrengthOf(ship) && other.Strength * Pride > StrengthOf(ship)).OrderByDescending(other => other.Strength).FirstOrDefault().Fleet;
    }

    private double StrengthOf(FleetInSpace fleet) => ships.In(fleet.Id).Sum(ship => StrengthOf(specs.Of(ship)));

    private static double StrengthOf(ShipFigures ship) => ship.Firepower * (ship.Hull + ship.Shield);
}
