using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Hostiles;

/// <summary>
/// The strongest at each camp guards a crate. Whoever destroys it has the crate, and the camp finds another one only hours later. In a giant there is one for each who fought.
/// </summary>
internal sealed class GuardedCrates
{
    /// <summary>Each who has helped to free a gate gets this crate.</summary>
    public const long OfGate = 9;

    private readonly Database _database;
    private readonly HostileKinds _kinds;
    private readonly Chests _chests;
    private readonly ServerClock _clock;
    private readonly BattleConfig _config;

    public GuardedCrates(Database database, HostileKinds kinds, Chests chests, ServerClock clock, StaticTables tables)
    {
        (_database, _kinds, _chests, _clock) = (database, kinds, chests, clock);
        _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;
        _database.Table("taken_crate (guard integer primary key, back text)");
    }

    /// <summary>How a scan names the crate; null when the fleet guards none now.</summary>
    public JsonObject? NameOf(FleetInSpace fleet) => KindAt(fleet) is > 0 and var kind ? NameOf(kind) : null;

    /// <summary>How a scan names what there is for all who free the gate that the fleet holds with others; null elsewhere.</summary>
    public static JsonObject? NameOfShared(FleetInSpace fleet) => Giants.GateOf(fleet) > 0 ? NameOf(OfGate) : null;

    /// <summary>The fleet is destroyed.</summary>
    /// <param name="winners">One, or the commanders of an armada.</param>
    /// <param name="fleet">Who guarded it.</param>
    /// <returns>What the report says about their crates; null when it guarded none.</returns>
    public JsonObject? Take(IReadOnlyList<Player> winners, FleetInSpace fleet)
    {
        var kind = KindAt(fleet);
        if (kind == 0 || winners.Count == 0)
        {
            return null;
        }

        _database.Run($"insert or replace into taken_crate (guard, back) values ({fleet.Id}, {WireTime.Write(_clock.Moment.AddSeconds(_config.Static["CrateReturnSeconds"]))})");
        return Give(winners, kind);
    }

    /// <summary>Gives a crate to each.</summary>
    public JsonObject Give(IReadOnlyList<Player> players, long kind) => new()
    {
        ["chests_gained"] = new JsonArray([.. players.Select(player => _chests.Give(player, kind)).Select(static id => new JsonObject
        {
            ["type"] = (int)InventoryItemType.InventoryChest,
            ["count"] = 1,
            ["params"] = new JsonObject { ["id"] = id, ["ref_id"] = id },
        })]),
        ["chest_id_refs"] = new JsonArray([.. players.Select(_ => NameOf(kind))]),
        ["user_id_refs"] = new JsonArray([.. players.Select(static player => JsonValue.Create(player.Id))]),
    };

    private static JsonObject NameOf(long kind) => new() { ["loca_id"] = kind, ["art_id"] = kind };

    private long KindAt(FleetInSpace fleet) => Giants.Is(fleet) ? _kinds.CrateOf(fleet.Name) :
        fleet.Type == DeployedFleetType.Marauder && Camps.IsStrongest(fleet.Id)
        && !(_database.One($"select back from taken_crate where guard = {fleet.Id}", row => row.GetString(0)) is { } back && WireTime.Read(back) > _clock.Moment)
            ? _kinds.CrateOf(fleet.Name)
            : 0;
}
