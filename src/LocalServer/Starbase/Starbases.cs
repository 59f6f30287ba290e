using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Identity;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Starbase;

/// <summary>Where the players live: a place at a planet that takes starbases.</summary>
internal sealed class Starbases : INewPlayer, IPlayerState
{
    public const string EmptyPlace = "None";

    private const int Idle = 0;
    private const int Battling = 1;

    /// <summary>How long players who have hardly played can stay away and still find their place free.</summary>
    private static readonly TimeSpan s_kept = TimeSpan.FromDays(3);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarMap _map;
    private readonly StarbasePlaces _places;
    private readonly GamePush _push;
    private readonly BattleBook _battles;
    private readonly PeaceShields _shields;
    private readonly Sessions _sessions;
    private readonly Presence _presence;
    private readonly SignInWords _words;
    private readonly List<StarSystem> _bySafety;

    public Starbases(Database database, ServerClock clock, StarMap map, StarbasePlaces places, GamePush push, BattleBook battles, PeaceShields shields, Sessions sessions,
        Presence presence, SignInWords words)
    {
        (_database, _clock, _map, _places, _push) = (database, clock, map, places, push);
        (_battles, _shields, _sessions, _presence, _words) = (battles, shields, sessions, presence, words);
        _bySafety = [.. map.Systems.OrderBy(system => system.Level).ThenBy(system => system.Id)];
        _database.Table("""
            starbase (
                player text primary key, instance int, system int, planet int, place int, relocated text, unique (instance, planet, place))
            """);
    }

    // New players settle close together, where it is safest.
    public void Welcome(Player player)
    {
        var taken = _database.All($"select planet, count(*) from starbase where instance = {player.Instance} group by planet", static row => (row.GetInt64(0), row.GetInt32(1))).ToDictionary();
        var system = _bySafety.Find(system => system.Bodies.Any(body => body.Kind == Body.PlayerContainer && taken.GetValueOrDefault(body.Id) < _places.At(body).Count))
            ?? MakeRoom(player.Instance) ?? throw Refusal.CantPlay(_words.In(player.Language, SignInWords.Full));
        var (planet, place) = FreePlaceIn(player.Instance, system)!.Value;
        _database.Run($"""
            insert into starbase (player, instance, system, planet, place, relocated)
            values ({player.Id}, {player.Instance}, {system.Id}, {planet}, {place}, {WireTime.Write(_clock.Now)})
            """);
        Tell(player.Instance, system.Id, planet, place, player.Id);
    }

    /// <summary>Gives a station to a player who signs in and has none, also when somebody newer got the old place meanwhile.</summary>
    public void Settle(Player player)
    {
        if (SystemOf(player.Id) == 0)
        {
            Welcome(player);
        }
    }

    /// <summary>
    /// On a full server the player who never played and has been away longest loses the place, or else one who hardly played and has been away for days. That player is signed out, and gets another one
    /// on coming back. Returns the system; null when everybody has played or is about to. Whoever began this server's own game keeps theirs.
    /// </summary>
    public StarSystem? MakeRoom(int instance)
    {
        var left = _database
            .All($"""
                select starbase.player, master, system, planet, place
                from starbase join player on player.id = starbase.player join profile on profile.player = starbase.player
                    left join absence on absence.player = starbase.player left join session on owner = starbase.player
                where starbase.instance = {instance} and (xp = 0 and level = 1 or level < {ProfileBook.Settled} and ifnull(seen, created) < {WireTime.Write(_clock.Now - s_kept)})
                    and substr(master, 1, {Player.ServerMaster.Length}) <> {Player.ServerMaster} and master not in (select master from own_account)
                group by starbase.player order by xp > 0, max(opened), created
                """,
                row => (Player: row.GetString(0), Master: row.GetString(1), System: row.GetInt64(2), Planet: row.GetInt64(3), Place: row.GetInt32(4)))
            .Find(idle => !_presence.IsHereNow(idle.Player) && !_sessions.IsAtWork(idle.Player) && !_sessions.IsAtWork(idle.Master) && !_battles.IsBesieged(idle.Player));
        if (left.Player == null)
        {
            return null;
        }

        _database.Run($"delete from starbase where player = {left.Player}");
        _sessions.End(left.Player);
        _push.Cut(left.Player);
        _presence.End(left.Player);
        Tell(instance, left.System, left.Planet, left.Place, EmptyPlace);
        return _map.Find(left.System);
    }

    public bool HasRoomIn(int instance, long system) => FreePlaceIn(instance, _map.Find(system)) != null;

    /// <summary>To a system that has a free place, on the server where the player is by now.</summary>
    public void Move(Player player, long system)
    {
        if (FreePlaceIn(player.Instance, _map.Find(system)) is var (planet, place))
        {
            var left = _database.One($"select instance, system, planet, place, relocated from starbase where player = {player.Id}",
                row => (Instance: row.GetInt32(0), System: row.GetInt64(1), Planet: row.GetInt64(2), Place: row.GetInt32(3), Relocated: row.GetString(4)));
            // Whoever has come from another server may look for a better place at once.
            _database.Run($"""
                update starbase set relocated = {(left.Instance == player.Instance ? WireTime.Write(_clock.Now) : left.Relocated)},
                    instance = {player.Instance}, system = {system}, planet = {planet}, place = {place}
                where player = {player.Id}
                """);
            // In this order clients see one station that moves, also within a system.
            Tell(player.Instance, system, planet, place, player.Id);
            Tell(left.Instance, left.System, left.Planet, left.Place, EmptyPlace);
        }
    }

    public DateTime LastMove(Player player) => _database.All($"select relocated from starbase where player = {player.Id}", row => WireTime.Read(row.GetString(0))).Single();

    public long HomeSystem(Player player) => SystemOf(player.Id);

    /// <summary>Where the player's station is, or 0.</summary>
    public long SystemOf(string player) => _database.One($"select system from starbase where player = {player}", row => row.GetInt64(0));

    /// <summary>Where the player lives; null for whoever has lost the place and hasn't come back.</summary>
    public NodeAddress? AddressOf(Player player) => _database.One(
        $"select system, planet from starbase where player = {player.Id}", row => new NodeAddress { System = row.GetInt64(0), Planet = row.GetInt64(1) });

    /// <summary>Finds the place on the plane of its system.</summary>
    public Spot PositionOf(Player player)
    {
        var (planet, place) = _database.One($"select planet, place from starbase where player = {player.Id}", row => (row.GetInt64(0), row.GetInt32(1)));
        var body = _map.FindBody(planet).Body!;
        var (x, y) = _places.At(body)[place];
        return new Spot(body.X + x, body.Y + y);
    }

    public bool IsVital => true;

    public void AddTo(GameReply reply, Player player)
    {
        var (system, planet, relocated) = _database.One(
            $"select system, planet, relocated from starbase where player = {player.Id}",
            row => (row.GetInt64(0), row.GetInt64(1), row.GetString(2)));
        reply.Json["starbase"] = new JsonObject
        {
            ["location"] = new JsonObject { ["galaxy"] = 0, ["system"] = system, ["planet"] = planet },
            ["coordinates"] = PositionOf(player).ToJson(),
            ["last_relocation"] = relocated,
            ["user_id"] = player.Id,
            ["state"] = _battles.IsBesieged(player.Id) ? Battling : Idle,
            ["peace_shield"] = _shields.Of(player.Id)?.ToJson(),
        };
    }

    /// <summary>For each planet of the system that takes starbases, who lives at each of its places.</summary>
    public JsonObject Residents(int instance, StarSystem system) => system.Bodies
        .Where(body => body.Kind == Body.PlayerContainer)
        .ToJsonMap(planet => planet.Id, planet => new JsonArray([.. Residents(instance, planet).Select(resident => JsonValue.Create(resident))]));

    /// <summary>One for each place at the planet; <see cref="EmptyPlace"/> where nobody lives.</summary>
    public List<string> Residents(int instance, Body planet)
    {
        var taken = TakenAt(instance, planet.Id);
        return [.. Enumerable.Range(0, _places.At(planet).Count).Select(place => taken.GetValueOrDefault(place, EmptyPlace))];
    }

    /// <summary>Whoever looks at the system sees who lives there now.</summary>
    private void Tell(int instance, long system, long planet, int place, string resident) => _push.PublishSystem(
        instance, system, "player_container:update", () => new JsonObject { ["slot_value"] = resident, ["slot_index"] = place, ["planet_id"] = planet });

    private (long Planet, int Place)? FreePlaceIn(int instance, StarSystem? system)
    {
        foreach (var planet in system?.Bodies.Where(body => body.Kind == Body.PlayerContainer) ?? [])
        {
            var free = Residents(instance, planet).IndexOf(EmptyPlace);
            if (free >= 0)
            {
                return (planet.Id, free);
            }
        }

        return null;
    }

    private Dictionary<int, string> TakenAt(int instance, long planet) => _database
        .All($"select place, player from starbase where instance = {instance} and planet = {planet}", row => (row.GetInt32(0), row.GetString(1)))
        .ToDictionary();
}
