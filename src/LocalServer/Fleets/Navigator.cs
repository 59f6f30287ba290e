using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Fleets;

/// <summary>Checks the way that a fleet is to fly, and works out when it is where. The client shows the same times by the same formulas.</summary>
internal sealed class Navigator
{
    private readonly StarMap _map;
    private readonly ProfileBook _profiles;
    private readonly ClientConfiguration _configuration;
    private readonly MissionLog _missions;
    private readonly NavigationConfig _navigation;
    private readonly TimeSpan _charge;

    // Whoever chooses where to fly asks for the ways to many stars, one after the other.
    private Reach? _lastReach;

    public Navigator(StarMap map, ProfileBook profiles, ClientConfiguration configuration, MissionLog missions, StaticTables tables)
    {
        (_map, _profiles, _configuration, _missions) = (map, profiles, configuration, missions);
        _navigation = tables.Get<StaticSyncNavigationConfResponse>().NavigationConfig;
        _charge = TimeSpan.FromSeconds(tables.Get<StaticSyncFleetConfResponse>().FleetConfig.ChargeWarpTime);
    }

    /// <summary>The lanes of a way that the player's ship may fly.</summary>
    /// <param name="way">The ids of the systems, from where the fleet is.</param>
    public List<Lane> Check(Player player, ShipFigures ship, IReadOnlyList<long> way)
    {
        if (way.Count == 0 || way.Count > _navigation.WarpPathMaxNodesTraverse + 1)
        {
            throw OrderRefused.NoWay();
        }

        var highways = _configuration.HighwaysFromLevel <= _profiles.Of(player).Level;
        var lanes = way.Zip(way.Skip(1), (from, to) => _map.Find(from)?.Lanes.Where(lane => lane.To == to && (highways || !lane.Highway)).MinBy(lane => lane.Distance)
            ?? throw OrderRefused.NoWay()).ToList();

        // Where several lanes can't be flown, the last one decides what is said, as in the client.
        return lanes.FindLast(lane => IsLocked(lane) || lane.Distance > ship.WarpRange) is not { } closed ? lanes
            : throw (IsLocked(closed) ? OrderRefused.Locked() : OrderRefused.TooFar());

        bool IsLocked(Lane lane) => lane.Mission != 0 && _missions.Find(player, lane.Mission) is not { IsPaid: true };
    }

    /// <summary>The shortest free way that a ship can fly, for fleets that the server itself sends.</summary>
    public IReadOnlyList<long>? FindWay(long from, long to, int range)
    {
        var reach = _lastReach;
        if (reach?.From != from || reach.Range != range)
        {
            _lastReach = reach = new Reach(from, range, Explore(from, range));
        }

        if (!reach.Previous.ContainsKey(to))
        {
            return null;
        }

        var way = new List<long> { to };
        while (way[^1] != from)
        {
            way.Add(reach.Previous[way[^1]]);
        }

        way.Reverse();
        return way;
    }

    /// <param name="from">Where the fleet is in the first system.</param>
    /// <param name="instant">The warp takes no time.</param>
    public Course Plot(IReadOnlyList<long> way, ShipFigures ship, Spot from, Spot target, DateTime now, TargetAction wish, string subject, bool instant = false)
    {
        // Whole milliseconds: so they are stored, and what falls due at one of these times has to find the fleet there.
        now = new DateTime(now.Ticks - now.Ticks % TimeSpan.TicksPerMillisecond, DateTimeKind.Utc);
        target = Inside(target);
        var impulse = ship.Impulse * _navigation.GlobalImpulseSpeedModifier;
        if (way.Count == 1)
        {
            return new Course(way, from, from, target, now, now, After(now, (target - from).Length / impulse), wish, subject);
        }

        var departs = now + _charge;
        var enters = instant ? departs : After(departs, DistanceOf(way) / (ship.WarpSpeed * _navigation.GlobalWarpSpeedModifier));
        var entry = EntryPoint(way[^2], way[^1], target);
        return new Course(way, from, entry, target, departs, enters, After(enters, (target - entry).Length / impulse), wish, subject);
    }

    /// <summary>The same warp, ending at the next star on the way.</summary>
    public Course Stop(Course course, ShipFigures ship, DateTime now)
    {
        var speed = ship.WarpSpeed * _navigation.GlobalWarpSpeedModifier;
        var passed = Enumerable.Range(2, course.Systems.Count - 1)
            .First(count => count == course.Systems.Count || After(course.Departs, DistanceOf(course.Systems.Take(count).ToList()) / speed) > now);
        var way = course.Systems.Take(passed).ToList();
        var entry = EntryPoint(way[^2], way[^1], default);
        var enters = passed == course.Systems.Count ? course.Enters : After(course.Departs, DistanceOf(way) / speed);
        var target = entry * 0.8f;
        return new Course(way, course.Start, entry, target, course.Departs, enters,
            After(enters, (target - entry).Length / (ship.Impulse * _navigation.GlobalImpulseSpeedModifier)), TargetAction.Null, "")
        {
            WasStopped = true,
        };
    }

    /// <summary>The sum of the lanes: the price of special ways to travel depends on it.</summary>
    public float DistanceOf(IReadOnlyList<long> way) =>
        way.Zip(way.Skip(1), (from, to) => _map.Find(from)!.Lanes.Where(lane => lane.To == to).Min(lane => lane.Distance)).Sum();

    /// <summary>For each star that such a ship can reach, the one before it on the shortest free way.</summary>
    private Dictionary<long, long> Explore(long from, int range)
    {
        var previous = new Dictionary<long, long>();
        var open = new PriorityQueue<(long System, long From), int>([((from, from), 0)]);
        while (open.TryDequeue(out var step, out var distance))
        {
            if (previous.TryAdd(step.System, step.From))
            {
                foreach (var lane in _map.Find(step.System)!.Lanes.Where(lane => lane.IsFree && lane.Distance <= range))
                {
                    open.Enqueue((lane.To, step.System), distance + lane.Distance);
                }
            }
        }

        return previous;
    }

    private static DateTime After(DateTime time, double seconds) => time.AddMilliseconds(Math.Round(seconds * 1000));

    private Spot Inside(Spot point) => point.Length > _navigation.SystemRadius ? point * (_navigation.SystemRadius / point.Length) : point;

    // Where a fleet comes out of its warp: on the border, on the side of the star that it comes from, in a straight line to its target.
    private Spot EntryPoint(long fromSystem, long toSystem, Spot target)
    {
        var (from, to) = (_map.Find(fromSystem)!, _map.Find(toSystem)!);
        var angle = Math.Atan2(from.Y - to.Y, from.X - to.X);
        var (cos, sin) = (Math.Cos(angle), Math.Sin(angle));
        var along = target.X * cos + target.Y * sin;
        var distance = -along + Math.Sqrt(Math.Max(0, along * along + Math.Pow(_navigation.SystemRadius, 2) - Math.Pow(target.Length, 2)));
        return target + new Spot((float)(distance * cos), (float)(distance * sin));
    }

    private sealed record Reach(long From, int Range, Dictionary<long, long> Previous);
}
