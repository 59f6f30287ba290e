using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Challenges;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Fleets;

/// <summary>All fleets in space. Whoever looks at a system hears of each change in it; owners hear of their own fleets wherever these are.</summary>
internal sealed class DeployedFleets : IPlayerState
{
    private const int HullDamage = -5;
    private const int ShieldDamage = -6;
    private const int FleetStrength = -14;
    private const int ImpulseSpeed = 62;
    private const int WarpSpeed = 63;
    private const int CloakingDuration = 151;

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Ships _ships;
    private readonly ShipSpecs _specs;
    private readonly DockingPoints _dockingPoints;
    private readonly StatusEffects _effects;
    private readonly TechShelf _techs;
    private readonly ArmadaBook _armadas;
    private readonly GamePush _push;
    private readonly Witnesses _witnesses;

    public DeployedFleets(
        Database database, ServerClock clock, Ships ships, ShipSpecs specs, DockingPoints dockingPoints, StatusEffects effects, TechShelf techs, ArmadaBook armadas, GamePush push,
        Witnesses witnesses)
    {
        (_database, _clock, _ships, _specs, _dockingPoints, _effects, _techs, _armadas, _push) = (database, clock, ships, specs, dockingPoints, effects, techs, armadas, push);
        _witnesses = witnesses;
        _database.Table("""
            deployed_fleet (
                id integer primary key, owner text, instance int, type int, name int, system int, x real, y real, state int, course text, docking_point int,
                cargo text, opponent int, battle_start text, battle_won int,
                heading_x real default 0, heading_y real default 0)
            """);
        _database.Run($"create index if not exists deployed_fleet_system on deployed_fleet (system, instance)");
        _database.Run($"create index if not exists deployed_fleet_owner on deployed_fleet (owner)");
    }

    public FleetInSpace? Find(long id) => _database.One($"select * from deployed_fleet where id = {id}", Read);

    public List<FleetInSpace> Of(string owner) => _database.All($"select * from deployed_fleet where owner = {owner} order by id", Read);

    public List<FleetInSpace> In(int instance, long system) =>
        _database.All($"select * from deployed_fleet where system = {system} and instance = {instance} order by id", Read);

    /// <summary>A beacon burns for all fleets of its owner at a star, whichever of them comes last.</summary>
    public void ShareBeacon(FleetInSpace comer)
    {
        const StatusEffectType beacon = StatusEffectType.SystemWideBuffed;
        var here = Of(comer.Owner).Where(other => other.Id != comer.Id && other.System == comer.System && other.State != DeployedFleetState.Warping).Append(comer).ToList();
        // A fleet that only had the light of another's beacon brings none, or it would spread from star to star.
        var end = here.Where(fleet => _ships.In(fleet.Id).Exists(_specs.HasBeacon)).Max(fleet => _effects.EndOf(fleet.Id, beacon));
        if (end == null)
        {
            return;
        }

        foreach (var fleet in here.Where(fleet => !(_effects.EndOf(fleet.Id, beacon) >= end)))
        {
            _effects.Put(fleet.Id, beacon, end.Value);
            Save(fleet);
        }
    }

    /// <summary>Stores the fleet and tells everybody whom it concerns.</summary>
    public void Save(FleetInSpace fleet)
    {
        Store(fleet);
        Tell(fleet, _ships.In(fleet.Id));
    }

    /// <summary>Tells everybody whom it concerns how its ships are in a fight, which isn't stored before the end.</summary>
    public void TellOfFight(FleetInSpace fleet, List<Ship> ships)
    {
        _ships.Follow(fleet.Id, ships);
        Tell(fleet, ships);
    }

    /// <summary>Stores it without a word, for many at once.</summary>
    public void Store(FleetInSpace fleet)
    {
        if (fleet.State != DeployedFleetState.Battling)
        {
            _ships.Forget(fleet.Id);
        }

        _database.Run($"""
            insert or replace into deployed_fleet
                (id, owner, instance, type, name, system, x, y, state, course, docking_point, cargo, opponent, battle_start, battle_won,
                heading_x, heading_y)
            values ({fleet.Id}, {fleet.Owner}, {fleet.Instance}, {(int)fleet.Type}, {fleet.Name}, {fleet.System}, {fleet.Position.X}, {fleet.Position.Y},
                {(int)fleet.State}, {(fleet.Course == null ? null : JsonSerializer.Serialize(fleet.Course))}, {fleet.DockingPoint},
                {JsonSerializer.Serialize(fleet.Cargo)}, {fleet.Opponent}, {Text(fleet.BattleStart)}, {fleet.BattleWon},
                {fleet.Heading.X}, {fleet.Heading.Y})
            """);
    }

    /// <summary>Others see a fleet once more as its cloak closes, and again when that has opened; meanwhile they hear nothing of it.</summary>
    public void Show(FleetInSpace fleet) => Show(fleet, _ships.In(fleet.Id));

    /// <summary>Takes the fleet out of space: it has docked at home, or is no more. Its ships are in their drydock then, with what they suffered.</summary>
    public void Remove(FleetInSpace fleet, DamageSources destroyedBy = DamageSources.NotSet)
    {
        if (fleet.DockingPoint != 0)
        {
            _dockingPoints.Leave(fleet.Instance, _dockingPoints.Find(fleet.Instance, fleet.DockingPoint), _clock.Moment);
        }

        _database.Run($"delete from deployed_fleet where id = {fleet.Id}");
        _ships.Forget(fleet.Id);
        _effects.Clear(fleet.Id);
        _armadas.Leave(fleet.Id);
        TellGone(fleet, fleet.System, destroyedBy);
        if (fleet.Type == DeployedFleetType.Player && _push.Hears(fleet.Owner))
        {
            var last = ToJson(fleet, _ships.In(fleet.Id), forOwner: true);
            last["is_active"] = false;
            last["state"] = (int)DeployedFleetState.Docked;
            last["is_destroyed"] = destroyedBy != DamageSources.NotSet;
            last["cause_of_destruction"] = (int)destroyedBy;
            _push.Send(fleet.Owner, "deployed_fleet:change", last);
        }

        if (destroyedBy != DamageSources.NotSet)
        {
            _witnesses.Tell(fleet.Owner, new Feat.Wrecked(fleet));
        }
    }

    /// <summary>Tells those who look at a system that the fleet has left it.</summary>
    public void TellGone(FleetInSpace fleet, long system, DamageSources destroyedBy = DamageSources.NotSet) => _push.PublishSystem(
        fleet.Instance, system, "deployed_fleet:delete", () => new JsonObject { ["fleet_id"] = fleet.Id, ["cause_of_destruction"] = (int)destroyedBy });

    public void AddTo(GameReply reply, Player player) =>
        reply.Json["my_deployed_fleets"] = Of(player.Id).Select(fleet => (Fleet: fleet, Ships: _ships.In(fleet.Id))).Where(static own => own.Ships.Count > 0)
            .ToJsonMap(static own => own.Fleet.Id, own => ToJson(own.Fleet, own.Ships, forOwner: true));

    /// <summary>What a player sees of others in a system: the player's own fleets come with the state.</summary>
    public JsonObject Others(Player player, long system)
    {
        var ships = _ships.InSystem(player.Instance, system);
        return In(player.Instance, system)
            .Where(fleet => fleet.Owner != player.Id && fleet.State != DeployedFleetState.Warping && !IsHiddenFrom(player, fleet) && ships.Contains(fleet.Id))
            .ToJsonMap(fleet => fleet.Id, fleet => ToJson(fleet, [.. ships[fleet.Id]], forOwner: false));
    }

    public bool IsHidden(FleetInSpace fleet) => fleet.Type == DeployedFleetType.Player && _effects.Has(fleet.Id, StatusEffectType.Cloaked);

    /// <summary>A cloak hides nothing from its owner, and the ship of a ladder is there for its challenger alone.</summary>
    public bool IsHiddenFrom(Player player, FleetInSpace fleet) =>
        fleet.Owner != player.Id && (IsHidden(fleet) || fleet.Type == DeployedFleetType.Challenge && fleet.Owner != Ladders.OwnerFor(player));

    /// <summary>What others see of the fleet now.</summary>
    public JsonObject Describe(FleetInSpace fleet) => ToJson(fleet, _ships.In(fleet.Id), forOwner: false);

    private void Tell(FleetInSpace fleet, List<Ship> ships)
    {
        if (fleet.Type == DeployedFleetType.Player && _push.Hears(fleet.Owner))
        {
            _push.Send(fleet.Owner, "deployed_fleet:change", ToJson(fleet, ships, forOwner: true));
        }

        if (!IsHidden(fleet))
        {
            Show(fleet, ships);
        }
    }

    private void Show(FleetInSpace fleet, List<Ship> ships) => _push.PublishSystem(fleet.Instance, fleet.System, "deployed_fleet:change",
        () => ToJson(fleet, ships, forOwner: false), fleet.Type == DeployedFleetType.Challenge ? Ladders.ChallengerOf(fleet) : null);

    private JsonObject ToJson(FleetInSpace fleet, List<Ship> ships, bool forOwner)
    {
        var now = _clock.Now;
        var stats = ships.Select(_specs.Of).ToList();
        var record = new JsonObject
        {
            ["fleet_id"] = fleet.Id,
            ["uid"] = fleet.Owner,
            ["type"] = (int)fleet.Type,
            ["state"] = (int)fleet.State,
            ["is_active"] = true,
            ["is_destroyed"] = false,
            ["cause_of_destruction"] = (int)DamageSources.NotSet,
            ["node_id"] = fleet.System,
            ["node_address"] = new JsonObject { ["galaxy"] = 0, ["system"] = fleet.System, ["planet"] = -1 },
            ["current_coords"] = fleet.PositionAt(now).ToJson(),
            ["latest_course_vector_x"] = fleet.Heading.X,
            ["latest_course_vector_y"] = fleet.Heading.Y,
            ["last_update_time"] = WireTime.Write(now),
            ["ship_ids"] = new JsonArray([.. ships.Select(ship => JsonValue.Create(ship.Id))]),
            ["hull_ids"] = new JsonArray([.. ships.Select(ship => JsonValue.Create(ship.Hull))]),
            ["ship_levels"] = ships.ToJsonMap(ship => ship.Id, ship => ship.Level),
            ["ship_level_percentages"] = ships.ToJsonMap(ship => ship.Id, ship => _ships.ProgressOf(ship)),
            ["ship_tiers"] = ships.ToJsonMap(ship => ship.Id, ship => ship.Tier),
            ["ship_components"] = ships.ToJsonMap(ship => ship.Id, ship => new JsonArray([.. _specs.PartsOf(ship)])),
            ["ship_attributes"] = ships.Select(_ships.AsSeen).ToJsonMap(ship => ship.Id, ship => Table((HullDamage, ship.Damage), (ShieldDamage, _ships.ShieldDamageOf(ship, now)))),
            ["ship_cosmetics"] = ships[0].Looks.ToJsonMap(look => look.Key, look => look.Value),
            ["forbidden_techs"] = new JsonArray([.. ships.Select(_techs.CarriedBy).OfType<FoundTech>().Select(tech => new JsonObject
            {
                ["id"] = tech.Id, ["level"] = tech.Level, ["tier"] = tech.Tier,
            })]),
            ["ship_stats"] = ships.ToJsonMap(ship => ship.Id, _ => new JsonObject()),
            ["attributes"] = Table((FleetStrength, stats.Sum(ship => ship.Strength))),
            ["stats"] = Table((ImpulseSpeed, stats.Min(ship => ship.Impulse)), (WarpSpeed, stats.Min(ship => ship.WarpSpeed)),
                (CloakingDuration, 1 + _specs.ShareOf(ships[0], ClientModifierType.ModSkillCloakingDuration))),
            ["active_buffs"] = new JsonArray([.. _specs.LastingBonusesOf(ships[0]).Select(bonus => new JsonObject
            {
                ["buff_id"] = bonus.Buff.BuffId,
                ["activator_id"] = bonus.Officer == 0 ? ships[0].Id : bonus.Officer,
                ["ranks"] = new JsonArray([.. bonus.Ranks.Select(rank => JsonValue.Create(rank))]),
            })]),
            ["status_effects"] = fleet.Type == DeployedFleetType.Player ? _effects.Of(fleet.Id) : new JsonObject(),
            ["marauder_group_id"] = fleet.Type == DeployedFleetType.Marauder ? fleet.Name : 0,
            ["is_armada_attackable"] = Giants.Is(fleet),
            ["multi_target_armada_id"] = Giants.GateOf(fleet),
            ["pursuit_target_id"] = fleet.Course?.Wish == TargetAction.Attack ? long.Parse(fleet.Course.Subject, CultureInfo.InvariantCulture) : 0,
            ["battle_opponent_fleet_id"] = fleet.Opponent == 0 ? null : fleet.Opponent,
            ["battle_start_time"] = Text(fleet.BattleStart),
            ["battle_won"] = fleet.BattleWon,
        };

        if (fleet.Name != 0)
        {
            record["id_refs"] = new JsonObject { ["loca_id"] = fleet.Name, ["art_id"] = fleet.Name };
        }

        if (fleet.Course is { } course)
        {
            record["current_course"] = course.ToJson(fleet);
            record["warp_time"] = course.IsWarp && now < course.Enters ? WireTime.Write(course.Departs) : null;
        }

        if (fleet.DockingPoint != 0)
        {
            record["dock_point_data"] = _dockingPoints.ToJson(_dockingPoints.Find(fleet.Instance, fleet.DockingPoint));
            record["is_mining"] = fleet.State == DeployedFleetState.Docked;
        }

        if (forOwner)
        {
            record["fleet_data"] = new JsonObject
            {
                ["cargo"] = new JsonObject { ["resources"] = fleet.Cargo.ToJsonMap(entry => entry.Key, entry => entry.Value) },
                ["cargo_max"] = stats.Sum(ship => ship.Cargo),
                ["dock_point_id"] = fleet.DockingPoint,
                ["armada_attack_id"] = _armadas.Of(fleet.Id),
            };
        }

        return record;
    }

    private static JsonObject Table(params (int Key, double Value)[] entries) => entries.ToJsonMap(entry => entry.Key, entry => Math.Round(entry.Value, 2));

    private static string? Text(DateTime? time) => time is { } value ? WireTime.Write(value) : null;

    private static FleetInSpace Read(SqliteDataReader row) => new()
    {
        Id = row.GetInt64(0),
        Owner = row.GetString(1),
        Instance = row.GetInt32(2),
        Type = (DeployedFleetType)row.GetInt32(3),
        Name = row.GetInt64(4),
        System = row.GetInt64(5),
        Position = new Spot(row.GetFloat(6), row.GetFloat(7)),
        State = (DeployedFleetState)row.GetInt32(8),
        Course = row[9] is string course ? JsonSerializer.Deserialize<Course>(course) : null,
        DockingPoint = row.GetInt64(10),
        Cargo = JsonSerializer.Deserialize<Dictionary<long, long>>(row.GetString(11))!,
        Opponent = row.GetInt64(12),
        BattleStart = row[13] is string start ? WireTime.Read(start) : null,
        BattleWon = row[14] is long won ? won != 0 : null,
        Heading = new Spot(row.GetFloat(15), row.GetFloat(16)),
    };
}
