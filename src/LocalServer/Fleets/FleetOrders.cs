using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Fleets;

/// <summary>
/// All that a player can tell a fleet. Each order is checked for owner, state, way and price, whoever gives it: the client, or the server for
/// the players that it plays itself.
/// </summary>
internal sealed class FleetOrders(
    ServerClock clock, StarMap map, Starbases starbases, Ships ships, ShipSpecs specs, DeployedFleets fleets, Miners miners, Navigator navigator, ResourceStock resources,
    Timetable timetable, AccountBook accounts, BattleBook battles, Repairs repairs, AttackWarnings warnings, Notices notices, Truces truces, OrderRules rules, TierUps tierUps, Roster roster,
    ArmadaDesk armadas, StationDefences defences)
{
    private const float BesideTheOther = 25;
    private const int HalvingsToAMeeting = 16;

    private static readonly TimeSpan s_wayOfAnOrder = TimeSpan.FromSeconds(1);

    /// <summary>Brings the fleet out of its drydock. One that is out already stays where it is.</summary>
    public FleetInSpace Launch(Player player, long id)
    {
        if (!ships.HasFleet(player, id))
        {
            throw OrderRefused.NotYourFleet();
        }

        if (fleets.Find(id) is { } known)
        {
            return known;
        }

        var crew = ships.In(id);
        if (repairs.AreUnderWay(player, id) || crew.Exists(ship => tierUps.IsUnderWay(player, ship.Id)))
        {
            throw OrderRefused.NotNow();
        }

        if (crew.Count == 0 || crew.Exists(ships.IsDestroyed))
        {
            throw OrderRefused.NotReady();
        }

        if (roster.CaptainOf(id) < 0)
        {
            throw OrderRefused.NoCaptain();
        }

        if (battles.IsBesieged(player.Id))
        {
            throw OrderRefused.UnderWay();
        }

        var fleet = new FleetInSpace
        {
            Id = id, Owner = player.Id, Instance = player.Instance, System = starbases.HomeSystem(player), Position = starbases.PositionOf(player), State = DeployedFleetState.Idle,
        };
        fleets.Save(fleet);
        fleets.ShareBeacon(fleet);
        return fleet;
    }

    /// <param name="way">The systems to fly through, from where the fleet is.</param>
    /// <param name="node">The system of the target, or something in it.</param>
    /// <param name="subject">What <paramref name="wish"/> is about: a fleet, a docking point, a player.</param>
    public FleetInSpace Send(Player player, long id, IReadOnlyList<long> way, long node, Spot target, TargetAction wish, string subject, bool instant = false)
    {
        var fleet = Launch(player, id);
        way = way.Count == 0 ? [fleet.System] : way;
        if (way[^1] != (map.Find(node)?.Id ?? map.FindBody(node).System?.Id))
        {
            throw OrderRefused.NoWay();
        }

        subject = wish is TargetAction.Attack or TargetAction.AttackStation or TargetAction.Capture or TargetAction.Dock or TargetAction.ArmadaAttackJoin ? subject : "";
        rules.CheckWish(player, fleet, way[^1], wish, subject);
        Depart(player, fleet, way, target, wish, subject, instant);
        return fleet;
    }

    public void Recall(Player player, long id, IReadOnlyList<long> way, bool instant = false)
    {
        var fleet = Deployed(player, id);
        way = way.Count == 0 ? [fleet.System] : way;
        if (way[^1] != starbases.HomeSystem(player))
        {
            throw OrderRefused.NoWay();
        }

        Depart(player, fleet, way, starbases.PositionOf(player), TargetAction.Return, "", instant);
    }

    /// <summary>Another fleet of the player pulls this one to its side.</summary>
    public void Tow(Player player, long id, long towing, IReadOnlyList<long> way)
    {
        var (fleet, puller) = (Launch(player, id), Launch(player, towing));
        if (specs.Of(ships.In(towing)[0]).Warp is not { InstantWarpSpec: { } price, TowingSpec: { } tow })
        {
            throw OrderRefused.CantDo();
        }

        var now = clock.Now;
        if (fleet.System == puller.System || way.Count < 2 || way[^1] != puller.System || puller.IsFighting
            || puller.Course is { } course && course.StateAt(now) != DeployedFleetState.Moving)
        {
            throw OrderRefused.NotNow();
        }

        rules.CheckStart(fleet, way, isPulled: true);
        var cost = TollsOf(navigator.Check(player, specs.Of(ships.In(towing)[0]) with { WarpRange = int.MaxValue }, way));
        Add(cost, price.CostResourceId, (long)(BaseCost(price, navigator.DistanceOf(way)) * tow.CostMultiplier / Efficiency(towing)));
        Leave(player, fleet, way, puller.PositionAt(now) + new Spot(BesideTheOther, 0), TargetAction.Null, "", true, cost);
    }

    /// <summary>Ends a warp at the next star, or a flight inside a system at once.</summary>
    public void Stop(Player player, long id)
    {
        var fleet = Deployed(player, id);
        var now = clock.Now;
        if (fleet.Course is not { } course)
        {
            throw OrderRefused.NotNow();
        }

        if (course.StateAt(now) == DeployedFleetState.Warping)
        {
            fleet.Course = navigator.Stop(course, specs.Of(ships.In(id)[0]), now);
            armadas.Rest(fleet);
            fleets.Save(fleet);
            warnings.Follow(fleet);
            PlanNextTurn(fleet, now);
            return;
        }

        GiveBack(fleet, now);
        Halt(fleet, now);
    }

    /// <summary>Cancels it while the warp still charges, as the player sees it: an order takes a moment to arrive.</summary>
    public void CancelWarp(Player player, long id)
    {
        var fleet = Deployed(player, id);
        var now = clock.Now - s_wayOfAnOrder;
        if (fleet.Course is not { IsWarp: true } course || now >= course.Departs || clock.Now >= course.Enters)
        {
            throw OrderRefused.NotNow();
        }

        GiveBack(fleet, now);
        Halt(fleet, now);
    }

    public FleetInSpace Deployed(Player player, long id) =>
        !ships.HasFleet(player, id) ? throw OrderRefused.NotYourFleet() : fleets.Find(id) ?? throw OrderRefused.NotNow();

    /// <summary>Orders hostiles' fleets, which ask nobody.</summary>
    public void Fly(FleetInSpace fleet, Spot target)
    {
        var now = clock.Now;
        var course = navigator.Plot([fleet.System], specs.Of(ships.In(fleet.Id)[0]), fleet.PositionAt(now), target, now, TargetAction.Null, "");
        SetOff(fleet, course, now);
    }

    /// <summary>Sends a fleet after another one in the same system that has moved on meanwhile.</summary>
    public void Pursue(FleetInSpace fleet, FleetInSpace quarry, DateTime time)
    {
        // While the server makes up for the time when it was down, others set off only now: before that they would be chased again and again.
        var now = quarry.Course == null ? time : clock.Now;
        var subject = quarry.Id.ToString(CultureInfo.InvariantCulture);
        var ship = specs.Of(ships.In(fleet.Id)[0]);
        var course = navigator.Plot([fleet.System], ship, fleet.PositionAt(now), MeetingPoint([fleet.System], ship, fleet.PositionAt(now), quarry, now, now), now, TargetAction.Attack, subject);

        // A chase that took no time would come to its end again and again, and nothing else would ever happen.
        SetOff(fleet, course with { Arrives = new[] { course.Arrives, course.Enters.AddSeconds(0.1) }.Max() }, now);
    }

    /// <summary>Ends all that the fleet is doing, wherever it is, as it is attacked. The caller saves it.</summary>
    public void Hold(FleetInSpace fleet, DateTime time)
    {
        miners.Defend(fleet, time);
        fleet.Position = fleet.PositionAt(time);
        if (fleet.Course != null && accounts.Find(fleet.Owner) is { } player)
        {
            GiveBack(fleet, time);
            notices.Tell(player.Id, new Notification
            {
                ProducerType = NotificationProducerType.Course,
                CourseParams = new Notification.Types.CourseParams { FleetId = fleet.Id, CourseNotificationType = NotificationCourseType.CancelCourseBattle },
            });
        }

        fleet.Course = null;
        timetable.Drop<FleetMovesOn>(fleet.Id);
        warnings.Follow(fleet);
    }

    /// <summary>The fleet is lost or brought home on its way: nothing comes of its order any more. The caller removes it.</summary>
    public void Forget(FleetInSpace fleet, DateTime time)
    {
        GiveBack(fleet, time);
        (fleet.Position, fleet.Course) = (fleet.PositionAt(time), null);
        warnings.Follow(fleet);
    }

    /// <summary>Whoever never left pays nothing.</summary>
    private void GiveBack(FleetInSpace fleet, DateTime now)
    {
        if (accounts.Find(fleet.Owner) is { } player)
        {
            RefundOf(fleet.Course, now).ToList().ForEach(paid => resources.Give(player, paid.Key, paid.Value));
        }
    }

    /// <summary>What a ship saves when it jumps or tows: some officers know how to fly for less.</summary>
    private double Efficiency(long fleet) => 1 + specs.ShareOf(ships.In(fleet)[0], ClientModifierType.ModJumpAndTowCostEff);

    private static double BaseCost(InstantWarpSpec price, float distance) => price.BaseCost + Math.Truncate(Math.Log2(Math.Max(distance, 1)) * price.CostMultiplier);

    private static Dictionary<long, long> TollsOf(IEnumerable<Lane> way)
    {
        var tolls = new Dictionary<long, long>();
        foreach (var lane in way.Where(lane => lane.TollResource != 0))
        {
            Add(tolls, lane.TollResource, lane.TollAmount);
        }

        return tolls;
    }

    private static void Add(Dictionary<long, long> cost, long resource, long amount) => cost[resource] = cost.GetValueOrDefault(resource) + amount;

    private void Depart(Player player, FleetInSpace fleet, IReadOnlyList<long> way, Spot target, TargetAction wish, string subject, bool instant)
    {
        rules.CheckStart(fleet, way);
        var ship = specs.Of(ships.In(fleet.Id)[0]);
        var cost = TollsOf(navigator.Check(player, ship, way));
        instant &= way.Count > 1;
        if (instant)
        {
            var price = ship.Warp?.InstantWarpSpec ?? throw OrderRefused.CantDo();
            Add(cost, price.CostResourceId, (long)(BaseCost(price, navigator.DistanceOf(way)) / Efficiency(fleet.Id)));
        }
        else if (wish == TargetAction.Return)
        {
            // Nobody is kept from home for want of money: whoever has less pays what he has, with what he gets back for the order before this one.
            var (owned, refund) = (resources.Of(player), RefundOf(fleet.Course, clock.Now));
            cost = cost.ToDictionary(static toll => toll.Key, toll => Math.Min(toll.Value, owned.GetValueOrDefault(toll.Key) + refund.GetValueOrDefault(toll.Key)));
        }

        Leave(player, fleet, way, target, wish, subject, instant, cost);
    }

    private void Leave(Player player, FleetInSpace fleet, IReadOnlyList<long> way, Spot target, TargetAction wish, string subject, bool instant, Dictionary<long, long> cost)
    {
        // What the order before this one cost pays for this one first.
        var now = clock.Now;
        var due = new Dictionary<long, long>(cost);
        foreach (var (resource, amount) in RefundOf(fleet.Course, now))
        {
            Add(due, resource, -amount);
        }

        if (!resources.TryPay(player, due))
        {
            throw OrderRefused.CantPay();
        }

        miners.Leave(fleet, now);
        var ship = specs.Of(ships.In(fleet.Id)[0]);
        var rested = RestedAt(fleet, wish, subject);
        if (wish == TargetAction.Attack && fleets.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is { } quarry)
        {
            target = MeetingPoint(way, ship, fleet.PositionAt(now), quarry, now, rested);
        }
        else if (wish == TargetAction.AttackStation)
        {
            target = starbases.PositionOf(accounts.Find(subject)!);
        }
        else if (wish is TargetAction.Capture or TargetAction.Dock)
        {
            target = miners.PositionOf(fleet.Instance, long.Parse(subject, CultureInfo.InvariantCulture));
        }

        var course = navigator.Plot(way, ship, fleet.PositionAt(now), target, now, wish, subject, instant);
        course = course with { Arrives = new[] { course.Arrives, rested }.Max() };
        var wasJoining = fleet.Course?.Wish == TargetAction.ArmadaAttackJoin;
        SetOff(fleet, course with { Paid = cost }, now);
        armadas.Follow(fleet, wish, subject, wasJoining);
        truces.Weigh(player, fleet, wish, subject);
    }

    // Between two fights, both sides have a moment. Whoever is sent into the next one before that is over flies more slowly, rather than being refused.
    private DateTime RestedAt(FleetInSpace fleet, TargetAction wish, string subject)
    {
        var quarry = wish switch
        {
            TargetAction.Attack => long.Parse(subject, CultureInfo.InvariantCulture),
            TargetAction.Capture => miners.HolderOf(fleet.Instance, long.Parse(subject, CultureInfo.InvariantCulture)),
            TargetAction.AttackStation => defences.GunsOf(accounts.Find(subject)!),
            _ => 0,
        };
        return quarry != 0 ? new[] { battles.RestedAt(fleet.Id), battles.RestedAt(quarry) }.Max() : default;
    }

    // The first place on the quarry's way where the fleet can be as early as the quarry, and may fight. Where the client believes that it is doesn't count.
    private Spot MeetingPoint(IReadOnlyList<long> way, ShipFigures ship, Spot from, FleetInSpace quarry, DateTime now, DateTime rested)
    {
        // Before its warp it stays where it is.
        if (quarry.Course is not { } course || now < course.Enters && quarry.System == way[^1])
        {
            return quarry.PositionAt(now);
        }

        var (early, late) = (new[] { now, course.Enters }.Max(), new[] { course.Arrives, ArrivalAt(course.Target) }.Max());
        for (var halving = 0; halving < HalvingsToAMeeting; halving++)
        {
            var middle = early + (late - early) / 2;
            (early, late) = ArrivalAt(quarry.PositionAt(middle)) <= middle ? (early, middle) : (middle, late);
        }

        return quarry.PositionAt(late);

        DateTime ArrivalAt(Spot place) => new[] { navigator.Plot(way, ship, from, place, now, TargetAction.Null, "").Arrives, rested }.Max();
    }

    private void SetOff(FleetInSpace fleet, Course course, DateTime now)
    {
        fleet.Position = course.Start;
        fleet.Course = course with { IsWar = truces.IsWar(fleet, course.Wish, course.Subject) };
        fleet.State = course.StateAt(now);
        fleets.Save(fleet);
        warnings.Follow(fleet);
        PlanNextTurn(fleet, now);
    }

    private void Halt(FleetInSpace fleet, DateTime now)
    {
        fleet.Position = fleet.PositionAt(now);
        fleet.Course = null;
        fleet.State = DeployedFleetState.Idle;
        armadas.Rest(fleet);
        timetable.Drop<FleetMovesOn>(fleet.Id);
        fleets.Save(fleet);
        warnings.Follow(fleet);
    }

    private void PlanNextTurn(FleetInSpace fleet, DateTime now) =>
        timetable.Set<FleetMovesOn>(fleet.Id, fleet.Course!.NextTurn(now));

    private static Dictionary<long, long> RefundOf(Course? course, DateTime now) => course is { IsWarp: true } && now < course.Departs ? course.Paid : [];
}
