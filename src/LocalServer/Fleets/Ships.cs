using System.IO;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Fleets;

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
        if (kit.Ships.FirstOrDefault(ship => !_hulls.HullSpecs.ContainsKey(ship.Hull)) is { Hull: > 0 } unknown)
        {
            throw new InvalidDataException($"starter_kit.xml gives a ship of hull {unknown.Hull}, which hull_specs.xml doesn't have.");
        }

        _database.Run($"create table if not exists fleet (id integer primary key, player text, drydock int)");
        _database.Run($"""
            create table if not exists ship (
                id integer primary key, player text, fleet int, hull int, tier int, level int, damage real, shield_damage real, changed text)
            """);
        _database.Run($"create index if not exists ship_player on ship (player)");
        _database.Run($"create index if not exists fleet_player on fleet (player)");

        // The first versions counted drydocks from 1; now their ids are those of the modules, from 17 on.
        _database.Run($"update fleet set drydock = drydock + 16 where drydock < 17");
    }

    public void Welcome(Player player)
    {
        foreach (var (hull, drydock) in _kit.Ships)
        {
            _database.Run($"insert into fleet (player, drydock) values ({player.Id}, {drydock})");
            _database.Run($"""
                insert into ship (player, fleet, hull, tier, level, damage, shield_damage, changed)
                values ({player.Id}, last_insert_rowid(), {hull}, 1, 1, 0, 0, {WireTime.Write(_clock.Now)})
                """);
        }
    }

    // Always all of them: the client deletes a ship that is missing.
    public void AddTo(GameReply reply, Player player)
    {
        var ships = _database.All($"select id, fleet, hull, tier, level, damage, shield_damage, changed from ship where player = {player.Id}", row => new
        {
            Id = row.GetInt64(0),
            Fleet = row.GetInt64(1),
            Hull = row.GetInt64(2),
            Tier = row.GetInt32(3),
            Level = row.GetInt32(4),
            Damage = row.GetDouble(5),
            ShieldDamage = row.GetDouble(6),
            Changed = row.GetString(7),
        });
        reply.Json["ships"] = ships.ToJsonMap(ship => ship.Id, ship => new JsonObject
        {
            ["id"] = ship.Id,
            ["hull_id"] = ship.Hull,
            ["tier"] = ship.Tier,
            ["level"] = ship.Level,
            ["level_percentage"] = 0,
            ["components"] = new JsonArray([.. _hulls.HullSpecs[ship.Hull].ComponentDefaults.Select(component => JsonValue.Create(component))]),
            ["damage"] = ship.Damage,
            ["shield_damage"] = ship.ShieldDamage,
            ["last_update_time"] = ship.Changed,
            ["is_destroyed"] = false,
        });

        var fleets = _database.All($"select id, drydock from fleet where player = {player.Id}", row => (Id: row.GetInt64(0), Drydock: row.GetInt32(1)));
        reply.Json["fleets"] = fleets.ToJsonMap(fleet => fleet.Id, fleet => new JsonObject
        {
            ["ship_ids"] = new JsonArray([.. ships.Where(ship => ship.Fleet == fleet.Id).Select(ship => JsonValue.Create(ship.Id))]),
            ["drydock_id"] = fleet.Drydock,
            ["officers"] = new JsonArray(),
            ["repair_cost"] = new JsonObject(),
            ["repair_time"] = 0,
            ["precalculated_repair"] = true,
        });
        reply.Json["my_deployed_fleets"] = new JsonObject();
    }
}
