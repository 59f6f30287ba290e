using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Starbase;

/// <summary>Where the players live: a place at a planet that takes starbases.</summary>
internal sealed class Starbases : INewPlayer, IPlayerState
{
    private const string EmptyPlace = "None";

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarMap _map;
    private readonly StarbasePlaces _places;

    public Starbases(Database database, ServerClock clock, StarMap map, StarbasePlaces places)
    {
        (_database, _clock, _map, _places) = (database, clock, map, places);
        _database.Run($"""
            create table if not exists starbase (
                player text primary key, instance int, system int, planet int, place int, relocated text, unique (instance, planet, place))
            """);
    }

    // New players settle close together, where it is safest.
    public void Welcome(Player player)
    {
        foreach (var system in _map.Systems.OrderBy(system => system.Level).ThenBy(system => system.Id))
        {
            foreach (var planet in system.Bodies.Where(body => body.Kind == Body.PlayerContainer))
            {
                var taken = TakenAt(player.Instance, planet.Id);
                var free = Enumerable.Range(0, _places.At(planet).Count).FirstOrDefault(place => !taken.ContainsKey(place), -1);
                if (free >= 0)
                {
                    _database.Run($"""
                        insert or ignore into starbase (player, instance, system, planet, place, relocated)
                        values ({player.Id}, {player.Instance}, {system.Id}, {planet.Id}, {free}, {WireTime.Write(_clock.Now)})
                        """);
                    return;
                }
            }
        }

        throw new Refusal(21, "starbase", "The galaxy is full.");
    }

    public long HomeSystem(Player player) => _database.One($"select system from starbase where player = {player.Id}", row => row.GetInt64(0));

    public void AddTo(GameReply reply, Player player)
    {
        var (system, planet, place, relocated) = _database.One(
            $"select system, planet, place, relocated from starbase where player = {player.Id}",
            row => (row.GetInt64(0), row.GetInt64(1), row.GetInt32(2), row.GetString(3)));
        var (x, y) = _places.At(_map.Find(system)!.Bodies.First(body => body.Id == planet))[place];
        reply.Json["starbase"] = new JsonObject
        {
            ["location"] = new JsonObject { ["galaxy"] = 0, ["system"] = system, ["planet"] = planet },
            ["coordinates"] = new JsonObject { ["x"] = x, ["y"] = y },
            ["last_relocation"] = relocated,
            ["user_id"] = player.Id,
            ["state"] = 0,
        };
    }

    /// <summary>For each planet of the system that takes starbases, who lives at each of its places.</summary>
    public JsonObject Residents(int instance, StarSystem system) => system.Bodies
        .Where(body => body.Kind == Body.PlayerContainer)
        .ToJsonMap(planet => planet.Id, planet =>
        {
            var taken = TakenAt(instance, planet.Id);
            return new JsonArray([.. Enumerable.Range(0, _places.At(planet).Count).Select(place => JsonValue.Create(taken.GetValueOrDefault(place, EmptyPlace)))]);
        });

    private Dictionary<int, string> TakenAt(int instance, long planet) => _database
        .All($"select place, player from starbase where instance = {instance} and planet = {planet}", row => (row.GetInt32(0), row.GetString(1)))
        .ToDictionary();
}
