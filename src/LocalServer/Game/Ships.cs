/*
 * Stores ships and fleets in two tables and writes both into the player's state. The constructor
 * checks the starter kit against the hull table and creates the database tables, which Welcome and
 * AddTo rely on. Welcome gives each ship of the kit a fleet of its own; AddTo joins the two again
 * through the fleet number in the ship's row. A ship's components aren't stored but come from its
 * hull.
 */
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Game;

/// <summary>Ships, and the fleets in the drydocks that they belong to.</summary>
internal sealed class Ships : INewPlayer, IPlayerState
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarterKit _kit;
    private readonly StaticSyncHullSpecsResponse _hulls;

    public Ships(Database database, ServerClock clock, StarterKit kit, StaticTables tables)
    {
        (_database, _clock, _kit, _hulls) = (database, clock, kit, tables.Get<StaticSyncHullSpecsResponse>());
        // With no unknown hull, FirstOrDefault gives a tuple whose hull is 0, which the pattern
        // turns down. The check belongs at the start because AddTo looks up the hull of each ship,
        // and a missing one would make the player's sync throw there.
        if (kit.Ships.FirstOrDefault(ship => !_hulls.HullSpecs.ContainsKey(ship.Hull)) is { Hull: > 0 } unknown)
        {
            throw new InvalidDataException($"starter_kit.xml gives a ship of hull {unknown.Hull}, which hull_specs.xml doesn't have.");
        }

        _database.Run($"create table if not exists fleet (id integer primary key, player text, drydock int)");
        _database.Run($"""
            create table if not exists ship (
                id integer primary key, player text, fleet int, hull int, tier int, level int, damage real, shield_damage real, changed text)
            """);
        // AddTo looks for rows by player in both tables, while their primary keys are the ships'
        // and fleets' own ids.
        _database.Run($"create index if not exists ship_player on ship (player)");
        _database.Run($"create index if not exists fleet_player on fleet (player)");
    }

    /// <summary>
    /// Unlike resources, these rows have no key that ties them to the kit, so a second call for the
    /// same player would add all the ships again.
    /// </summary>
    public void Welcome(Player player)
    {
        foreach (var (hull, drydock) in _kit.Ships)
        {
            _database.Run($"insert into fleet (player, drydock) values ({player.Id}, {drydock})");
            // The ship finds its fleet by last_insert_rowid(), the id that the insert above has
            // just made. Another insert between the two on this connection would put the ship into
            // the wrong fleet.
            _database.Run($"""
                insert into ship (player, fleet, hull, tier, level, damage, shield_damage, changed)
                values ({player.Id}, last_insert_rowid(), {hull}, 1, 1, 0, 0, {WireTime.Write(_clock.Now)})
                """);
        }
    }

    // Always all of them: the client deletes a ship that is missing.
    public void AddTo(GameReply reply, Player player)
    {
        reply.Json["ships"] = Map(_database.All(
            $"select id, hull, tier, level, damage, shield_damage, changed from ship where player = {player.Id}",
            row => (row.GetInt64(0), new JsonObject
            {
                ["id"] = row.GetInt64(0),
                ["hull_id"] = row.GetInt64(1),
                ["tier"] = row.GetInt32(2),
                ["level"] = row.GetInt32(3),
                ["level_percentage"] = 0,
                ["components"] = new JsonArray([.. _hulls.HullSpecs[row.GetInt64(1)].ComponentDefaults.Select(component => JsonValue.Create(component))]),
                ["damage"] = row.GetDouble(4),
                ["shield_damage"] = row.GetDouble(5),
                ["last_update_time"] = row.GetString(6),
                ["is_destroyed"] = false,
            })));

        // Groups ship ids by fleet: the rows (5, 10), (5, 11) and (6, 12) give fleet 5 the ships
        // 10 and 11. A lookup answers an unknown fleet with an empty list, so a fleet without
        // ships is still written, with no "ship_ids" in it.
        var ships = _database
            .All($"select fleet, id from ship where player = {player.Id}", row => (Fleet: row.GetInt64(0), Ship: row.GetInt64(1)))
            .ToLookup(row => row.Fleet, row => row.Ship);
        reply.Json["fleets"] = Map(_database.All(
            $"select id, drydock from fleet where player = {player.Id}",
            row => (row.GetInt64(0), new JsonObject
            {
                ["ship_ids"] = new JsonArray([.. ships[row.GetInt64(0)].Select(ship => JsonValue.Create(ship))]),
                ["drydock_id"] = row.GetInt32(1),
                ["officers"] = new JsonArray(),
                ["repair_cost"] = new JsonObject(),
                ["repair_time"] = 0,
                ["precalculated_repair"] = true,
            })));
        reply.Json["my_deployed_fleets"] = new JsonObject();
    }

    /// <summary>
    /// JSON member names are text, so ids are written without regard to the machine's culture. They
    /// are primary keys, hence no name comes twice.
    /// </summary>
    private static JsonObject Map(System.Collections.Generic.IEnumerable<(long Id, JsonObject Value)> rows) =>
        new(rows.Select(row => new System.Collections.Generic.KeyValuePair<string, JsonNode?>(row.Id.ToString(CultureInfo.InvariantCulture), row.Value)));
}
