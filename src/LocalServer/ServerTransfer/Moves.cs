using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Settings;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Territories;
using Orvex.LocalServer.WaveDefense;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>
/// Takes players from one server to another: for good, for an event, and home again. All of it happens in the moment of arrival, the price included: whatever goes wrong before, the
/// player stays where everything was.
/// </summary>
internal sealed class Moves
{
    private const int Welcome = 231;
    private const int UnderWay = 331;
    private const int Failed = 431;

    private static readonly TimeSpan s_afterAFight = TimeSpan.FromSeconds(2);

    private readonly Components _components;
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly ServerLog _log;
    private readonly Worlds _worlds;
    private readonly Maintenance _maintenance;
    private readonly AccountBook _accounts;
    private readonly Neighbourhood _neighbourhood;
    private readonly Starbases _starbases;
    private readonly StarMap _map;
    private readonly Takeovers _takeovers;
    private readonly VisitedSystems _visited;
    private readonly DeployedFleets _fleets;
    private readonly Arrivals _arrivals;
    private readonly BattleBook _battles;
    private readonly DefenceBook _defences;
    private readonly ResourceStock _stock;
    private readonly ProfileBook _profiles;
    private readonly Membership _alliances;
    private readonly Timetable _timetable;
    private readonly List<ServerTransferCost> _costs;

    // Made late, as they may want to begin a journey themselves.
    private List<IMoveFollower>? _followers;

    public Moves(
        Components components, Database database, ServerClock clock, ServerLog log, Worlds worlds, Maintenance maintenance, AccountBook accounts, Neighbourhood neighbourhood, Starbases starbases,
        StarMap map, Takeovers takeovers, VisitedSystems visited, DeployedFleets fleets, Arrivals arrivals, BattleBook battles, DefenceBook defences,
        ResourceStock stock, ProfileBook profiles, Membership alliances,
        Timetable timetable, StaticTables tables)
    {
        (_components, _database, _clock, _log, _worlds, _maintenance, _accounts, _neighbourhood) = (components, database, clock, log, worlds, maintenance, accounts, neighbourhood);
        (_starbases, _map, _takeovers, _visited, _fleets, _arrivals, _battles, _defences) = (starbases, map, takeovers, visited, fleets, arrivals, battles, defences);
        (_stock, _profiles, _alliances, _timetable) = (stock, profiles, alliances, timetable);
        _costs = [.. tables.Get<StaticSyncServerTransferConfig>().ServerTransferConfig.Costs.OrderBy(static cost => cost.MaxLevel)];
        _database.Table("journey (player text primary key, goes_to int, home int, resource int, amount int, begun text, state int, why int) without rowid");

        // What waits at home for whoever an event has taken away.
        _database.Table("visit (player text primary key, name text, system int, name_there text default '') without rowid");
    }

    /// <summary>How long players are on the way.</summary>
    public TimeSpan Length { get; set; } = TimeSpan.FromSeconds(4);

    /// <summary>The next journey doesn't reach its end.</summary>
    public bool NextFails { get; set; }

    /// <summary>Moves a player for good.</summary>
    public void Begin(Player player, int world)
    {
        if (player.IsAway)
        {
            throw MoveRefused.NotAtHome();
        }

        var level = _profiles.Of(player).Level;
        var price = _costs.Find(cost => level <= cost.MaxLevel) ?? throw MoveRefused.CantPay();
        SetOut(player, world, world, price.ResourceId, price.ResourceAmt);
    }

    /// <summary>Moves a player for a visit, who stays a member of the alliance. Fleets that are out come home first.</summary>
    /// <param name="player">Who goes.</param>
    /// <param name="world">The server to visit.</param>
    /// <param name="resource">What the way costs.</param>
    /// <param name="amount">So much of it; 0 when it is free.</param>
    public void Visit(Player player, int world, long resource = 0, long amount = 0)
    {
        if (player.IsAway)
        {
            throw MoveRefused.NotAtHome();
        }

        SetOut(player, world, player.Home, resource, amount);
    }

    /// <summary>Refused only while the home server is closed: a player in a fight goes when it is over.</summary>
    public void GoHome(Player player) => SetOut(player, player.Home, player.Home, 0, 0);

    /// <summary>Somebody whom the server plays visits another one or comes home, at once and for nothing.</summary>
    /// <param name="neighbour">Who goes, and comes home like everybody.</param>
    /// <param name="world">The server to go to.</param>
    /// <param name="near">The star near which the neighbour would like to live there; 0 on the way home.</param>
    /// <returns>False when there is no way.</returns>
    public bool TrySend(Player neighbour, int world, long near) =>
        _database.Try(() => Carry(neighbour, new Journey(neighbour.Id, world, neighbour.Home, 0, 0, _clock.Now, JourneyState.UnderWay, 0), near)) == null;

    /// <summary>Whether players of this one can go there now; its neighbours may still be asleep.</summary>
    public bool Takes(Player player, int world) =>
        _worlds.Find(world) is { } there && _maintenance.Of(world) == 0 && !_maintenance.OfAll && _profiles.Of(player).Level >= there.FromLevel;

    /// <summary>Whoever signs in on the way has come back: there is nothing to wait for. Returns the player after the journey, with a station.</summary>
    public Player Arrive(Player player)
    {
        _starbases.Settle(player);
        End(player.Id);
        return _accounts.Find(player.Id)!;
    }

    public void End(string id)
    {
        if (Find(id) is not { State: JourneyState.UnderWay } journey || _accounts.Find(id) is not { } player)
        {
            return;
        }

        if (player.IsAway && IsFighting(player))
        {
            _timetable.Set<MoveEnds>(id, _clock.Now + s_afterAFight);
            return;
        }

        var fault = _database.Try(() => Carry(player, journey));
        if (fault is not (null or Refusal))
        {
            _log.Error($"The way of a player to server {journey.To}", fault);
        }

        Store(journey with { State = fault == null ? JourneyState.Arrived : JourneyState.Failed, Why = fault == null ? 0 : (fault as Refusal ?? MoveRefused.Failed()).Code });
    }

    /// <summary>How the journey goes, for whoever asks again and again.</summary>
    public void Describe(Player player, JsonObject reply)
    {
        if (Find(player.Id) is { State: not JourneyState.Arrived } journey)
        {
            reply["server_transfer"] = journey.State == JourneyState.Failed ? Failed : UnderWay;
            if (journey.Why != 0)
            {
                reply["code"] = journey.Why;
            }

            // The client takes 100 for an arrival.
            reply["server_transfer_progress"] = journey.State == JourneyState.Failed ? 0 : Math.Clamp((int)((_clock.Now - journey.Begun) / Length * 100), 0, 99);
        }
    }

    /// <summary>A sign-in tells once how a journey has ended. A player whom a fight still keeps plays on, and goes when it is over.</summary>
    public void TellEnd(Player player, JsonObject reply)
    {
        if (Find(player.Id) is not { State: not JourneyState.UnderWay } journey)
        {
            return;
        }

        _database.Run($"delete from journey where player = {player.Id}");
        reply["code"] = journey.State == JourneyState.Arrived ? Welcome : journey.Why;
        if (journey.State == JourneyState.Failed)
        {
            reply["server_transfer"] = Failed;
        }
    }

    private Journey? Find(string player) => _database.One($"select player, goes_to, home, resource, amount, begun, state, why from journey where player = {player}", Read);

    private static Journey Read(SqliteDataReader row) => new(
        row.GetString(0), row.GetInt32(1), row.GetInt32(2), row.GetInt64(3), row.GetInt64(4), WireTime.Read(row.GetString(5)), (JourneyState)row.GetInt32(6), row.GetInt32(7));

    private void Store(Journey journey) => _database.Run($"""
        insert or replace into journey (player, goes_to, home, resource, amount, begun, state, why)
        values ({journey.Player}, {journey.To}, {journey.Home}, {journey.Resource}, {journey.Amount}, {WireTime.Write(journey.Begun)}, {(int)journey.State}, {journey.Why})
        """);

    private void SetOut(Player player, int to, int home, long resource, long amount)
    {
        if (Find(player.Id) is { State: JourneyState.UnderWay })
        {
            throw MoveRefused.OnTheWay();
        }

        if (player.Instance == to)
        {
            throw MoveRefused.ThereAlready();
        }

        var journey = new Journey(player.Id, to, home, resource, amount, _clock.Now, JourneyState.UnderWay, NextFails ? MoveRefused.Failed().Code : 0);
        Check(player, journey);
        if (_stock.Of(player).GetValueOrDefault(resource) < amount)
        {
            throw MoveRefused.CantPay();
        }

        NextFails = false;
        _neighbourhood.Wake(to);
        Store(journey);
        _timetable.Set<MoveEnds>(player.Id, _clock.Now + Length);
    }

    private void Check(Player player, Journey journey)
    {
        if (_worlds.Find(journey.To) is not { } world || _maintenance.Of(world.Id) != 0)
        {
            throw MoveRefused.Closed();
        }

        if (player.IsAway)
        {
            return;
        }

        var isForGood = journey.Home != player.Home;
        if (isForGood && _profiles.Of(player).Level < world.FromLevel)
        {
            throw MoveRefused.TooYoung();
        }

        if (isForGood && _fleets.Of(player.Id).Count > 0)
        {
            throw MoveRefused.FleetsAway();
        }

        // Whoever defends a star with others stays until the last wave.
        if (IsFighting(player) || _defences.Of(player.Id) is { State: DefenceState.Ongoing })
        {
            throw MoveRefused.UnderAttack();
        }

        if (_accounts.PlayersOf(player.Master).Exists(other => other.Id != player.Id && (other.Instance == world.Id || other.Home == world.Id)))
        {
            throw MoveRefused.TwiceThere();
        }
    }

    private void Carry(Player player, Journey journey, long near = 0)
    {
        if (journey.Why != 0)
        {
            throw MoveRefused.Failed();
        }

        // A lot can happen on the way: the player may go on on another device.
        Check(player, journey);
        if (!_stock.TryPay(player, new Dictionary<long, long> { [journey.Resource] = journey.Amount }))
        {
            throw MoveRefused.CantPay();
        }

        _fleets.Of(player.Id).ForEach(fleet => _arrivals.BringHome(fleet, _clock.Moment));
        var (name, star, isKept) = (player.Name, _starbases.HomeSystem(player), false);
        if (player.IsAway)
        {
            (var old, var there, star) = _database.One($"select name, name_there, system from visit where player = {player.Id}", row => (row.GetString(0), row.GetString(1), row.GetInt64(2)));
            _database.Run($"delete from visit where player = {player.Id}");
            // The player may have chosen another name meanwhile.
            name = there == "" || there == name ? old : name;
            isKept = name == old;
        }
        else if (journey.Home != player.Home)
        {
            _alliances.Vanish(player);
        }

        var moved = _accounts.MoveTo(player, name, journey.To, journey.Home, isKept);
        if (moved.IsAway)
        {
            _database.Run($"insert or replace into visit (player, name, system, name_there) values ({player.Id}, {name}, {star}, {moved.Name})");
        }

        var left = _starbases.HomeSystem(player);
        _starbases.Move(moved, PlaceFor(moved, _map.Find(near != 0 ? near : star)!).Id);
        _visited.Visit(moved, left);
        (_followers ??= _components.All<IMoveFollower>()).ForEach(follower => follower.HasMoved(player, moved));
    }

    /// <summary>The same star when it has room, else one nearby that is no more dangerous, or hardly more where all those are full.</summary>
    private StarSystem PlaceFor(Player player, StarSystem wish) => _map.Systems
        .OrderBy(star => Math.Max(0, star.Level - wish.Level))
        .ThenBy(star => Math.Pow(star.X - wish.X, 2) + Math.Pow(star.Y - wish.Y, 2))
        .FirstOrDefault(star => _starbases.HasRoomIn(player.Instance, star.Id) && _takeovers.MayLiveIn(player, star.Id)) ?? _starbases.MakeRoom(player.Instance) ?? throw MoveRefused.Closed();

    private bool IsFighting(Player player) => _battles.IsBesieged(player.Id) || _fleets.Of(player.Id).Exists(static fleet => fleet.IsFighting);
}
