using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Mining;

/// <summary>Who is at which mine, and what is left there. Nothing is counted while a fleet mines: all follows from the time when it came.</summary>
internal sealed class DockingPoints
{
    private const int MostAtAPlace = 10;
    private const int Mining = 0;
    private const int Capturing = 1;

    private static readonly TimeSpan s_regrowth = TimeSpan.FromHours(3);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarMap _map;
    private readonly TerritoryMap _territories;
    private readonly GamePush _push;

    public DockingPoints(Database database, ServerClock clock, StarMap map, TerritoryMap territories, GamePush push)
    {
        (_database, _clock, _map, _territories, _push) = (database, clock, map, territories, push);
        _database.Table("""
            docking_point (
                instance int, id int, left int, changed text, owner text, fleet int, collectable int, bonus real, fought int default 0,
                primary key (instance, id)) without rowid
            """);
    }

    /// <summary>The points at each place of the system that has any.</summary>
    public JsonObject In(int instance, StarSystem system) => system.Bodies
        .Where(body => CountAt(body) > 0)
        .ToJsonMap(body => body.Id, body => new JsonArray([.. At(instance, system, body).Select(ToJson)]));

    public IEnumerable<DockingPoint> At(int instance, StarSystem system, Body body) => Enumerable.Range(0, CountAt(body)).Select(index => Make(instance, system, body, index));

    public DockingPoint? TryFind(int instance, long id)
    {
        var (system, body) = _map.FindBody(id / MostAtAPlace);
        if (body == null || CountAt(body) == 0)
        {
            return null;
        }

        // Mines had several places once: whoever is still at one of the others works on.
        var point = Make(instance, system!, body, (int)(id % MostAtAPlace));
        return point.Index < CountAt(body) || !point.IsFree ? point : null;
    }

    public DockingPoint Find(int instance, long id) => TryFind(instance, id) ?? throw new InvalidOperationException($"There is no docking point {id}.");

    public IEnumerable<DockingPoint> FreeMinesIn(int instance, StarSystem system) => system.Bodies
        .Where(body => body.IsMine)
        .SelectMany(body => At(instance, system, body))
        .Where(point => point.IsFree && point.Stock > 0);

    public IEnumerable<DockingPoint> RelaysIn(int instance, StarSystem system) => system.Bodies.Where(body => body.IsRelay).SelectMany(body => At(instance, system, body));

    /// <param name="room">What still fits into the fleet's hold.</param>
    public void Occupy(DockingPoint point, FleetInSpace fleet, long room, double bonus, DateTime time) =>
        Store(fleet.Instance, point with { Owner = fleet.Owner, Fleet = fleet.Id, Since = time, Collectable = Math.Max(0, Math.Min(room, point.Stock)), Bonus = bonus, IsFought = false });

    /// <summary>Returns what the fleet leaves with.</summary>
    public long Leave(int instance, DockingPoint point, DateTime time)
    {
        var mined = point.MinedBy(time);
        Store(instance, point with { Owner = "", Fleet = 0, Since = time, Stock = point.Stock - mined, Collectable = 0, Bonus = 1, IsFought = false });
        return mined;
    }

    /// <summary>The fleet is attacked: returns what it has, and keeps its place.</summary>
    public long Defend(int instance, DockingPoint point, DateTime time)
    {
        var mined = point.MinedBy(time);
        Store(instance, point with { Since = time, Stock = point.Stock - mined, Collectable = 0, IsFought = true });
        return mined;
    }

    public JsonObject ToJson(DockingPoint point) => new()
    {
        ["id"] = point.Id,
        ["parent_id"] = point.Place.Id,
        ["point_type"] = point.IsMine ? Mining : Capturing,
        ["slot_index"] = point.Index,
        ["is_active"] = true,
        ["is_occupied"] = !point.IsFree,
        ["user_id"] = point.Owner,
        ["fleet_id"] = point.IsFree ? -1 : point.Fleet,
        ["occupy_time"] = point.IsFree ? null : WireTime.Write(point.Since),
        ["locked_in_battle"] = point.IsFought,
        ["point_data"] = new JsonObject
        {
            ["count"] = point.Stock, ["res"] = point.Resource, ["rate"] = point.Rate, ["level"] = point.Grade,
            ["capture_base_points"] = point.IsMine ? 0 : _territories.RelayPointsAt(point.System)
        },
        ["metadata"] = new JsonObject { ["clct"] = point.Collectable, ["th_lvl"] = 0, ["mn_rt_md"] = point.Bonus },
    };

    private static int CountAt(Body body) => body.IsMine || body.IsRelay || body.Kind == Body.CaptureObject ? 1 : 0;

    private DockingPoint Make(int instance, StarSystem system, Body body, int index)
    {
        var id = body.Id * MostAtAPlace + index;
        var full = body.IsMine ? (2000 + 400L * system.Level + 20L * system.Level * system.Level) / Worth(body.Resource) : 0;
        var point = new DockingPoint(
            id, system.Id, body, index, body.Resource, full, body.IsMine ? (3000 + 300L * system.Level + 15L * system.Level * system.Level) / Worth(body.Resource) : 0,
            body.IsMine ? system.Level < 20 ? 1 : 2 : 0, body.IsMine, "", 0, default, 0, 1);
        var state = _database.One(
            $"select left, changed, owner, fleet, collectable, bonus, fought from docking_point where instance = {instance} and id = {id}",
            row => new
            {
                Left = row.GetInt64(0), Changed = WireTime.Read(row.GetString(1)), Owner = row.GetString(2), Fleet = row.GetInt64(3), Collectable = row.GetInt64(4), Bonus = row.GetDouble(5),
                IsFought = row.GetBoolean(6),
            });
        if (state == null)
        {
            return point;
        }

        // What was taken grows back while nobody is there.
        var regrown = state.Fleet != 0 ? 0 : (long)(full * Math.Clamp((_clock.Moment - state.Changed) / s_regrowth, 0, 1));
        return point with
        {
            Stock = Math.Min(full, state.Left + regrown),
            Owner = state.Owner,
            Fleet = state.Fleet,
            Since = state.Changed,
            Collectable = state.Collectable,
            Bonus = state.Bonus,
            IsFought = state.IsFought,
        };
    }

    // The rarer a resource, the slower it comes.
    private static long Worth(long resource) => resource switch { 3 => 2, 4 => 5, _ => 1 };

    private void Store(int instance, DockingPoint point)
    {
        _database.Run($"""
            insert or replace into docking_point (instance, id, left, changed, owner, fleet, collectable, bonus, fought)
            values ({instance}, {point.Id}, {point.Stock}, {WireTime.Write(point.Since)}, {point.Owner}, {point.Fleet}, {point.Collectable}, {point.Bonus}, {point.IsFought})
            """);
        _push.PublishSystem(instance, point.System, "dock_point_data:change", () => ToJson(point));
    }
}
