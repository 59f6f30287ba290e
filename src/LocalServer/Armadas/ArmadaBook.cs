using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Armadas;

/// <summary>The armadas that gather, and the fleets that have set off for each. Whoever looks at their system hears of every change.</summary>
internal sealed class ArmadaBook
{
    /// <summary>The first id of an armada, behind those of all fleets.</summary>
    private const long First = 700_000_000;

    private readonly Database _database;
    private readonly GamePush _push;

    public ArmadaBook(Database database, GamePush push)
    {
        (_database, _push) = (database, push);
        _database.Table("""
            armada (
                id integer primary key autoincrement, owner text, alliance int, instance int, system int, x real, y real, kind int, target text, target_owner text, category int, called text, attacks text,
                capacity int, gate int, resource int default 0, price int default 0, haste int default 0, haste_resource int default 0)
            """);
        _database.Table("armada_fleet (fleet integer primary key, armada int, player text, certain int default 0)");
        _database.Run($"create index if not exists armada_fleet_armada on armada_fleet (armada)");
    }

    public Armada? Find(long id) => _database.One($"select * from armada where id = {id - First}", Read);

    public List<Armada> All(int instance) => _database.All($"select * from armada where instance = {instance} order by id", Read);

    /// <summary>The armada that the fleet has set off for, or 0.</summary>
    public long Of(long fleet) => _database.One($"select armada from armada_fleet where fleet = {fleet}", row => row.GetInt64(0));

    public bool Leads(string player) => _database.One($"select id from armada where owner = {player}", row => row.GetInt64(0)) != 0;

    /// <summary>In the order in which they set off.</summary>
    public List<Companion> Fleets(Armada armada) => _database.All(
        $"select fleet, player, certain from armada_fleet where armada = {armada.Id} order by rowid", row => new Companion(row.GetInt64(0), row.GetString(1), row.GetBoolean(2)));

    /// <param name="armada">With an id of 0.</param>
    public Armada Add(Armada armada)
    {
        _database.Run($"""
            insert into armada (owner, alliance, instance, system, x, y, kind, target, target_owner, category, called, attacks, capacity, gate, resource, price)
            values ({armada.Owner}, {armada.Alliance}, {armada.Instance}, {armada.System}, {armada.Place.X}, {armada.Place.Y}, {(int)armada.Kind}, {armada.Target}, {armada.TargetOwner}, {(int)armada.Category},
                {WireTime.Write(armada.Called)}, {WireTime.Write(armada.Attacks)}, {armada.Capacity}, {armada.Gate}, {armada.Resource}, {armada.Price})
            """);
        armada = armada with { Id = First + _database.One($"select last_insert_rowid()", row => row.GetInt64(0)) };
        Tell(armada);
        return armada;
    }

    public Armada Move(Armada armada, DateTime attacks)
    {
        _database.Run($"update armada set attacks = {WireTime.Write(attacks)} where id = {armada.Id - First}");
        armada = armada with { Attacks = attacks };
        Tell(armada);
        return armada;
    }

    public void NoteHaste(Armada armada, long price, long resource) => _database.Run($"update armada set haste = {price}, haste_resource = {resource} where id = {armada.Id - First}");

    /// <summary>Ends an armada, so that its fleets are free again.</summary>
    /// <param name="isBesieging">A map still needs it, to show which station it fights, and forgets it by itself.</param>
    public void Remove(Armada armada, bool isBesieging = false)
    {
        if (!isBesieging)
        {
            _push.PublishSystem(armada.Instance, armada.System, "armada_attack:delete", () => JsonValue.Create(armada.Id));
        }

        _database.Run($"delete from armada where id = {armada.Id - First}");
        _database.Run($"delete from armada_fleet where armada = {armada.Id}");
    }

    public void Join(Armada armada, long fleet, string player)
    {
        Leave(fleet, butNot: armada.Id);
        if (_database.Run($"insert or ignore into armada_fleet (fleet, armada, player) values ({fleet}, {armada.Id}, {player})") > 0)
        {
            Tell(armada);
        }
    }

    /// <summary>Takes out a fleet that flies elsewhere or is no more.</summary>
    public void Leave(long fleet, long butNot = 0)
    {
        if (Of(fleet) is > 0 and var id && id != butNot)
        {
            _database.Run($"delete from armada_fleet where fleet = {fleet}");
            if (Find(id) is { } armada)
            {
                Tell(armada);
            }
        }
    }

    public void KeepPlace(Armada armada, long fleet, bool isCertain)
    {
        _database.Run($"update armada_fleet set certain = {isCertain} where fleet = {fleet} and armada = {armada.Id}");
        Tell(armada);
    }

    /// <summary>Tells those who look at its system.</summary>
    public void Tell(Armada armada, ArmadaAttackState state = ArmadaAttackState.Idle) =>
        _push.PublishSystem(armada.Instance, armada.System, "armada_attack:change", () => ToJson(Describe(armada, state)));

    public ArmadaAttack Describe(Armada armada, ArmadaAttackState state = ArmadaAttackState.Idle)
    {
        var fleets = Fleets(armada);
        return new ArmadaAttack
        {
            Id = armada.Id, OwnerId = armada.Owner, CreatedAt = Timestamp.FromDateTime(armada.Called), AttacksAt = Timestamp.FromDateTime(armada.Attacks),
            Location = new Point { X = (int)armada.Place.X, Y = (int)armada.Place.Y }, NodeAddress = new NodeAddress { System = armada.System, Planet = -1 },
            Target = new ArmadaTargetInfo
            {
                Type = armada.Kind, FleetId = armada.TargetFleet, Category = armada.Category, TargetRef = armada.Kind == ArmadaTargetType.AllianceStation
                    ? new EntityRef { EntityType = EntityType.Alliance, EntityId = long.Parse(armada.Target, CultureInfo.InvariantCulture), EntityIdStr = armada.Target }
                    : new EntityRef { EntityType = armada.TargetFleet == 0 ? EntityType.Player : EntityType.DeployedFleet, EntityId = armada.TargetFleet, EntityIdStr = armada.TargetOwner },
            },
            MemberFleetIds = { fleets.Select(static fleet => fleet.Fleet) }, State = state, FleetCapacity = armada.Capacity,
            GuaranteedSlots = { fleets.Where(static fleet => fleet.IsCertain).ToDictionary(static fleet => fleet.Player, static fleet => fleet.Fleet) },
            ServerInstanceId = armada.Instance, MultiTargetArmadaAttackId = armada.Gate,
        };
    }

    // The whole record, always: the client keeps nothing of what it knew before.
    private static JsonObject ToJson(ArmadaAttack armada) => new()
    {
        ["id"] = armada.Id,
        ["owner_id"] = armada.OwnerId,
        ["created_at"] = WireTime.Write(armada.CreatedAt.ToDateTime()),
        ["attacks_at"] = WireTime.Write(armada.AttacksAt.ToDateTime()),
        ["location"] = new JsonObject { ["x"] = armada.Location.X, ["y"] = armada.Location.Y },
        ["target"] = new JsonObject
        {
            ["type"] = (int)armada.Target.Type,
            ["user_id"] = "",
            ["fleet_id"] = armada.Target.FleetId,
            ["category"] = (int)armada.Target.Category,
            ["target_ref"] = new JsonObject
            {
                ["entity_type"] = (int)armada.Target.TargetRef.EntityType, ["entity_id"] = armada.Target.TargetRef.EntityId, ["entity_id_str"] = armada.Target.TargetRef.EntityIdStr,
            },
        },
        ["node_address"] = new JsonObject { ["galaxy"] = 0, ["system"] = armada.NodeAddress.System, ["planet"] = armada.NodeAddress.Planet },
        ["member_fleet_ids"] = new JsonArray([.. armada.MemberFleetIds]),
        ["state"] = (int)armada.State,
        ["fleet_capacity"] = armada.FleetCapacity,
        ["guaranteed_slots"] = new JsonObject(armada.GuaranteedSlots.Select(static slot => KeyValuePair.Create(slot.Key, (JsonNode?)slot.Value))),
        ["server_instance_id"] = armada.ServerInstanceId,
        ["multi_target_armada_attack_id"] = armada.MultiTargetArmadaAttackId,
    };

    private static Armada Read(SqliteDataReader row) => new(
        First + row.GetInt64(0), row.GetString(1), row.GetInt64(2), row.GetInt32(3), row.GetInt64(4), new Spot(row.GetFloat(5), row.GetFloat(6)), (ArmadaTargetType)row.GetInt32(7), row.GetString(8),
        row.GetString(9), (FleetArmadaCategory)row.GetInt32(10), WireTime.Read(row.GetString(11)), WireTime.Read(row.GetString(12)), row.GetInt32(13), row.GetInt64(14))
    {
        Resource = row.GetInt64(15), Price = row.GetInt64(16), Haste = row.GetInt64(17), HasteResource = row.GetInt64(18),
    };
}
