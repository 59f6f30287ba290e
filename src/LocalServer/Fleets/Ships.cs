using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Fleets;

/// <summary>Ships, and the fleets in the drydocks that they belong to.</summary>
internal sealed class Ships : INewPlayer, IPlayerState
{
    /// <summary>The fleet of ships that are in none.</summary>
    public const long Hangar = 0;

    /// <summary>Requests may name a ship that is out by its fleet, so no ship has the id of a fleet.</summary>
    private const long LastFleetId = 1_000_000_000;

    private const long RepairResource = 2;
    private const double RepairPrice = 0.5;

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarterKit _kit;
    private readonly ShipSpecs _specs;
    private readonly ActiveBuffs _buffs;
    private readonly ShipLevels _levels;
    private readonly Roster _roster;
    private readonly Dictionary<long, int> _repairTimes;

    /// <summary>How those that fight are by now, by their fleets.</summary>
    private readonly Dictionary<long, List<Ship>> _inFight = [];

    public Ships(Database database, ServerClock clock, StarterKit kit, ShipSpecs specs, StaticTables tables, ActiveBuffs buffs, ShipLevels levels, Roster roster)
    {
        (_database, _clock, _kit, _specs, _buffs, _levels, _roster) = (database, clock, kit, specs, buffs, levels, roster);
        _repairTimes = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values
            .Where(blueprint => blueprint.OutputType == BlueprintOutputType.BlueprintOutputHull)
            .ToDictionary(blueprint => blueprint.OutputReference, blueprint => blueprint.RepairTime);
        if (kit.Ships.FirstOrDefault(ship => !_specs.Has(ship.Hull)) is { Hull: > 0 } unknown)
        {
            throw new InvalidDataException($"starter_kit.xml gives a ship of hull {unknown.Hull}, which hull_specs.xml doesn't have.");
        }

        _database.Table(
            "fleet (id integer primary key, player text, drydock int)",
            // The first versions counted drydocks from 1; now their ids are those of the modules, from 17 on.
            "update fleet set drydock = drydock + 16 where drydock < 17");
        _database.Table("""
            ship (
                id integer primary key, player text, fleet int, hull int, tier int, level int, damage real, shield_damage real, changed text, place int default 0,
                parts text default '', experience int default 0, looks text default '', grid int default 0,
                tech int default -1, burnt int default 0)
            """,
            // An empty place, -1, was once written as the player's country does: with an Arabic letter mark, or a real minus.
            "update ship set parts = replace(replace(replace(parts, char(1564), ''), char(8206), ''), char(8722), '-')");
        _database.Run($"create index if not exists ship_player on ship (player)");
        _database.Run($"create index if not exists ship_fleet on ship (fleet)");
        _database.Run($"create index if not exists fleet_player on fleet (player)");
    }

    public void Welcome(Player player)
    {
        foreach (var (hull, drydock) in _kit.Ships)
        {
            Build(player, hull, drydock);
        }
    }

    /// <summary>A new ship, alone in the fleet of a drydock.</summary>
    public void Build(Player player, long hull, int drydock)
    {
        _database.Run($"insert into fleet (player, drydock) values ({player.Id}, {drydock})");
        var fleet = _database.One($"select last_insert_rowid()", row => row.GetInt64(0));
        Add(player.Id, fleet, hull, 1, 1);
        _roster.Man(player.Id, fleet);
    }

    public void Add(string owner, long fleet, long hull, int tier, int level) => _database.Run($"""
        insert into ship (id, player, fleet, hull, tier, level, damage, shield_damage, changed)
        values ((select max(ifnull(max(id), 0), {LastFleetId}) + 1 from ship), {owner}, {fleet}, {hull}, {tier}, {level}, 0, 0, {WireTime.Write(_clock.Now)})
        """);

    public bool Knows(long hull) => _specs.Has(hull);

    /// <summary>Gives the player these ships, each in a fleet of its own, for all that it has.</summary>
    public void Replace(Player player, IEnumerable<(long Hull, int Drydock)> ships)
    {
        _database.Run($"delete from ship where player = {player.Id}");
        FleetsOf(player).ForEach(_roster.Clear);
        _database.Run($"delete from fleet where player = {player.Id}");
        foreach (var (hull, drydock) in ships)
        {
            Build(player, hull, drydock);
        }
    }

    public bool HasFleet(Player player, long id) => _database.One($"select id from fleet where id = {id} and player = {player.Id}", row => row.GetInt64(0)) != 0;

    public Ship? Find(Player player, long id) => All($"select * from ship where id = {id} and player = {player.Id}").SingleOrDefault();

    /// <summary>Refused for ships that others own or that are out.</summary>
    public Ship AtHome(Player player, long id)
    {
        var ship = Find(player, id) ?? throw HomeRefused.Unknown();
        return IsOut(ship.Fleet) ? throw HomeRefused.InUse() : ship;
    }

    public bool IsOut(long fleet) => _database.One($"select id from deployed_fleet where id = {fleet}", row => row.GetInt64(0)) != 0;

    /// <summary>In the order in which they were built.</summary>
    public List<long> AllOf(Player player) => _database.All($"select id from ship where player = {player.Id} order by id", row => row.GetInt64(0));

    public List<Ship> WithTechSlot(Player player) => All($"select * from ship where player = {player.Id} and tech <> {Ship.NoTechSlot} order by id");

    /// <summary>Lists the ships whose hulls need repair, wrecks too.</summary>
    public List<Ship> DamagedOf(Player player) => All($"select * from ship where player = {player.Id} and damage > 0");

    public List<long> InHangar(Player player) =>
        _database.All($"select id from ship where player = {player.Id} and fleet = {Hangar} order by id", row => row.GetInt64(0));

    /// <summary>Brings a ship from the hangar into a drydock that had no fleet.</summary>
    public void Berth(Player player, long ship, int drydock)
    {
        _database.Run($"insert into fleet (player, drydock) values ({player.Id}, {drydock})");
        var fleet = _database.One($"select last_insert_rowid()", row => row.GetInt64(0));
        _database.Run($"update ship set fleet = {fleet} where id = {ship}");
        _roster.Man(player.Id, fleet);
    }

    public void Move(Ship ship, long fleet) => _database.Run($"update ship set fleet = {fleet} where id = {ship.Id}");

    /// <summary>Removes a ship, and its fleet when it was the only one there.</summary>
    public void Remove(Player player, Ship ship)
    {
        _database.Run($"delete from ship where id = {ship.Id}");
        DropEmptyFleets(player);
    }

    public void DropEmptyFleets(Player player)
    {
        foreach (var empty in _database.All($"select id from fleet where player = {player.Id} and not exists (select 1 from ship where fleet = fleet.id)", row => row.GetInt64(0)))
        {
            _roster.Clear(empty);
            _database.Run($"delete from fleet where id = {empty}");
        }
    }

    public List<int> DrydocksOf(Player player) => _database.All($"select drydock from fleet where player = {player.Id}", row => row.GetInt32(0));

    public List<long> FleetsOf(Player player) => FleetsOf(player.Id);

    public List<long> FleetsOf(string player) => _database.All($"select id from fleet where player = {player} order by drydock", row => row.GetInt64(0));

    /// <summary>The ships of one fleet, in their order.</summary>
    public List<Ship> In(long fleet) => All($"select * from ship where fleet = {fleet} order by place, id");

    /// <summary>What a fight does to ships is stored at its end. Whoever asks before hears what those who watch were told last.</summary>
    public void Follow(long fleet, List<Ship> ships) => _inFight[fleet] = ships;

    /// <summary>The fleet fights no more.</summary>
    public void Forget(long fleet) => _inFight.Remove(fleet);

    /// <inheritdoc cref="Follow"/>
    public Ship AsSeen(Ship ship) => _inFight.GetValueOrDefault(ship.Fleet)?.Find(other => other.Id == ship.Id) is { } hurt
        ? ship with { Damage = hurt.Damage, ShieldDamage = hurt.ShieldDamage, Changed = hurt.Changed } : ship;

    /// <summary>The ships that are out in a system, by their fleets.</summary>
    public ILookup<long, Ship> InSystem(int instance, long system) =>
        All($"select * from ship where fleet in (select id from deployed_fleet where system = {system} and instance = {instance}) order by place, id").ToLookup(ship => ship.Fleet);

    public void Arrange(IReadOnlyList<long> ships)
    {
        for (var place = 0; place < ships.Count; place++)
        {
            _database.Run($"update ship set place = {place} where id = {ships[place]}");
        }
    }

    public void Store(Ship ship) => _database.Run($"""
        update ship set tier = {ship.Tier}, level = {ship.Level}, damage = {ship.Damage}, shield_damage = {ship.ShieldDamage}, changed = {WireTime.Write(ship.Changed)},
            parts = {ship.Parts}, experience = {ship.Experience}, looks = {JsonSerializer.Serialize(ship.Looks)}, grid = {ship.Grid}, tech = {ship.Tech},
            burnt = {ship.IsBurnt && IsDestroyed(ship)}
        where id = {ship.Id}
        """);

    /// <summary>Stores a ship that was made better at home. Its hull grows by that, and a wreck is still one until it is repaired.</summary>
    public void Improve(Ship ship, Ship better) => Store(IsDestroyed(ship) ? better with { Damage = HullOf(better) } : better);

    /// <summary>Damage goes through the shield first.</summary>
    public Ship Hurt(Ship ship, double damage)
    {
        var (stats, now) = (_specs.Of(ship), _clock.Now);
        var shield = Math.Min(stats.Shield, ShieldDamageOf(ship, now) + damage);
        var through = damage - (shield - ShieldDamageOf(ship, now));
        var hurt = ship with { Damage = Math.Min(stats.Hull, ship.Damage + through), ShieldDamage = shield, Changed = now };
        Store(hurt);
        return hurt;
    }

    /// <summary>Damages the hull, past the shield.</summary>
    public Ship HurtHull(Ship ship, double damage)
    {
        var hurt = ship with { Damage = Math.Min(_specs.Of(ship).Hull, ship.Damage + damage) };
        Store(hurt);
        return hurt;
    }

    /// <summary><inheritdoc cref="ShipLevels.ProgressOf"/></summary>
    public double ProgressOf(Ship ship) => _levels.ProgressOf(ship);

    /// <inheritdoc cref="ShipSpecs.ShareOf"/>
    public double ShareOf(Ship ship, ClientModifierType type) => _specs.ShareOf(ship, type);

    public double HullOf(Ship ship) => _specs.Of(ship).Hull;

    public bool IsDestroyed(Ship ship) => ship.Damage >= HullOf(ship);

    /// <summary>What is still missing of the shield, which fills up by itself. Never more than there is of it: it may have been larger when it was hit.</summary>
    public double ShieldDamageOf(Ship ship, DateTime time)
    {
        var stats = _specs.Of(ship);
        var refilled = stats.ShieldRefill <= TimeSpan.Zero ? 0 : stats.Shield * ((time - ship.Changed) / stats.ShieldRefill);
        return Math.Clamp(ship.ShieldDamage - refilled, 0, stats.Shield);
    }

    public static Dictionary<long, long> RepairCost(IEnumerable<Ship> ships) =>
        Math.Ceiling(ships.Sum(ship => ship.Damage) * RepairPrice) is > 0 and var price ? new() { [RepairResource] = (long)price } : [];

    /// <summary>How long a repair takes, in seconds. The table says how long it is for a wreck.</summary>
    public long RepairTime(Player player, IEnumerable<Ship> ships) =>
        _buffs.Time(player, ClientModifierType.ModRepairTime, ships.Sum(
            ship => _repairTimes.GetValueOrDefault(ship.Hull) * ship.Damage / _specs.Of(ship).Hull / (1 + ShareOf(ship, ClientModifierType.ModRepairTime))));

    /// <summary>Nobody can rebuild it: it was a hostile's.</summary>
    public void Scrap(long fleet) => _database.Run($"delete from ship where fleet = {fleet}");

    /// <summary>Without those whose hull doesn't exist: one wrong letter on the disk would cost the player all the others. They stay in the store.</summary>
    private List<Ship> All(FormattableString query) => _database.All(query, Read).FindAll(ship => _specs.Has(ship.Hull));

    private Ship Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetString(1), row.GetInt64(2), row.GetInt64(3), row.GetInt32(4), row.GetInt32(5), row.GetDouble(6), row.GetDouble(7), WireTime.TryRead(row.GetString(8)) ?? _clock.Now)
    {
        Parts = row.GetString(10),
        Experience = row.GetInt64(11),
        Looks = ReadLooks(row.GetString(12)),
        Grid = row.GetInt64(13),
        Tech = row.GetInt64(14),
        IsBurnt = row.GetBoolean(15),
    };

    private static Dictionary<int, long> ReadLooks(string looks)
    {
        try
        {
            return looks is "" ? [] : JsonSerializer.Deserialize<Dictionary<int, long>>(looks) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    // Adds all ships, always: the client deletes one that is missing.
    public void AddTo(GameReply reply, Player player)
    {
        var ships = All($"select * from ship where player = {player.Id} order by place, id").ConvertAll(AsSeen);
        reply.Json["ships"] = ships.ToJsonMap(ship => ship.Id, ship => new JsonObject
        {
            ["id"] = ship.Id,
            ["hull_id"] = ship.Hull,
            ["tier"] = ship.Tier,
            ["level"] = ship.Level,
            ["level_percentage"] = ProgressOf(ship),
            ["components"] = new JsonArray([.. _specs.PartsOf(ship).Select(part => JsonValue.Create(part))]),
            ["cosmetics"] = ship.Looks.ToJsonMap(look => look.Key, look => look.Value),
            ["damage"] = ship.Damage,
            ["shield_damage"] = ship.ShieldDamage,
            ["last_update_time"] = WireTime.Write(ship.Changed),
            ["is_destroyed"] = IsDestroyed(ship),
            ["cause_of_destruction"] = (int)(!IsDestroyed(ship) ? DamageSources.NotSet : ship.IsBurnt ? DamageSources.Hazard : DamageSources.EnemyFleet),
        });

        var fleets = _database.All($"select id, drydock from fleet where player = {player.Id}", row => (Id: row.GetInt64(0), Drydock: row.GetInt32(1)));
        reply.Json["fleets"] = fleets.ToJsonMap(fleet => fleet.Id, fleet => new JsonObject
        {
            ["ship_ids"] = new JsonArray([.. ships.Where(ship => ship.Fleet == fleet.Id).Select(ship => JsonValue.Create(ship.Id))]),
            ["drydock_id"] = fleet.Drydock,
            ["officers"] = SeatsIn(fleet.Id),
            ["repair_cost"] = RepairCost(ships.Where(ship => ship.Fleet == fleet.Id)).ToJsonMap(cost => cost.Key, cost => cost.Value),
            ["repair_time"] = RepairTime(player, ships.Where(ship => ship.Fleet == fleet.Id)),
            ["precalculated_repair"] = true,
        });
    }

    // An empty seat has nobody.
    private JsonArray SeatsIn(long fleet)
    {
        var crew = _roster.In(fleet).ToDictionary(officer => officer.Seat, officer => officer.Id);
        return new JsonArray([.. Enumerable.Range(0, Roster.Seats).Select(seat => crew.TryGetValue(seat, out var officer) ? JsonValue.Create(officer) : null)]);
    }
}
