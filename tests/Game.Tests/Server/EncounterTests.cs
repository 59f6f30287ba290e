using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Messages.GameServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Fights as the server decides them, whatever the client says.</summary>
public sealed class EncounterTests : GameBench
{
    private const int Attack = (int)TargetAction.Attack;
    private const int Capture = (int)TargetAction.Capture;
    private const int Dock = (int)TargetAction.Dock;
    private const string Victory = "battle_result_headers";

    private readonly SteppedTime _time = new();

    private string _player = "";
    private long _home;
    private long _fleet;

    protected override TimeProvider Time => _time;

    [Fact]
    public async Task AHostileIsFoughtAndItsLootComesHomeInTheHold()
    {
        await Enter();
        var hostile = (await Hostiles()).First();
        var id = (long)hostile["fleet_id"]!;
        await Control("give module 18 1");
        await Control("give ship 7");
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();

        // Where the client believes the target to be doesn't count.
        var reply = await Order(strong, id, x: -900, strength: 1_000_000);
        Assert.Null(reply.Error);
        Assert.Equal("Battling", await Until(strong, "Battling"));
        Assert.Equal(14, (await Order(strong, id)).Error.Code);
        _time.Advance(11);

        var state = Json(await Game("POST sync"));
        var fleet = state["my_deployed_fleets"]![strong.ToString()]!;
        var loot = fleet["fleet_data"]!["cargo"]!["resources"]!.AsObject().Single();
        Assert.Equal((0, true), ((int)fleet["state"]!, (long)loot.Value! > 0));
        Assert.DoesNotContain(await Hostiles(), other => (long)other["fleet_id"]! == id);

        var header = state[Victory]!.AsArray().Single()!;
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
        Assert.Equal((true, _player, (long)loot.Value!), ((bool)report["initiator_wins"]!, (string)report["initiator_id"]!, (long)report["resources_transferred"]![loot.Key]!));
        Assert.Equal(0, (long)report["target_fleet_data"]!["final_ship_hps"]![0]!);

        // Its place at the camp is taken by another one after a while.
        _time.Advance(120);
        Assert.Contains(await Hostiles(), other => (long)other["fleet_id"]! == id);

        // Nobody else reads it.
        await SignIn();
        Assert.Equal(400, (await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}")).Error.Code);
    }

    [Fact]
    public async Task BothPlayersReadOppositeOutcomesAndTheLoserWakesUpInHisDrydock()
    {
        await Enter();
        var (attacker, session, fleet) = (_player, Session, _fleet);
        await Enter();
        await Control($"give module 18 1 to {_player}");
        await Control($"give ship 7 to {_player}");
        var target = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(entry => long.Parse(entry.Key)).Max();
        Assert.Null((await Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{target}}}")).Error);
        var defender = Session;

        Session = session;
        Assert.Equal(13, (await Order(fleet, target)).Error.Code);
        await Control("give level 14");
        Assert.Equal(1, (await Order(target, fleet)).Error.Code);
        Assert.Null((await Order(fleet, target)).Error);
        Assert.Equal("Battling", await Until(fleet, "Battling"));
        _time.Advance(11);

        var lost = Json(await Game("POST sync"));
        Assert.Empty(lost["my_deployed_fleets"]!.AsObject());
        Assert.True((bool)lost["ships"]!.AsObject().Single().Value!["is_destroyed"]!);
        Session = defender;
        var won = Json(await Game("POST sync"));
        Assert.Equal(lost[Victory]!.ToJsonString(), won[Victory]!.ToJsonString());
        Assert.Equal((false, attacker, _player), ((bool)won[Victory]![0]!["initiator_wins"]!, (string)won[Victory]![0]!["fleet_summary"]![0]!["user_id"]!, (string)won[Victory]![0]!["fleet_summary"]![1]!["user_id"]!));
        Assert.Equal(0, (int)won["my_deployed_fleets"]![target.ToString()]!["state"]!);
    }

    /// <summary>A flight to a siege that never begins would look like a success.</summary>
    [Fact]
    public async Task AnAttackOnAStationIsRefused()
    {
        await Enter();
        Assert.Equal(15, (await Order(_fleet, 1, action: (int)TargetAction.AttackStation)).Error.Code);
    }

    [Fact]
    public async Task AMinerIsDrivenAwayByWhoeverCapturesItsPlace()
    {
        await Enter();
        var (session, fleet) = (Session, _fleet);
        await Enter();
        var mine = (long)(await DockingPoints()).First(point => (int)point["point_type"]! == 0)["id"]!;
        Assert.Null((await Order(_fleet, mine, action: Capture)).Error);
        Assert.Equal("Docked", await Until(_fleet, "Docked"));

        Session = session;
        Assert.Equal(13, (await Order(fleet, mine, action: Capture)).Error.Code);
        await Control("give level 14");
        Assert.Equal(9, (await Order(fleet, mine, action: Dock)).Error.Code);
        Assert.Null((await Order(fleet, mine, action: Capture)).Error);
        Assert.Equal("Battling", await Until(fleet, "Battling"));
        Assert.False((bool)(await DockingPoints()).Single(point => (long)point["id"]! == mine)["is_occupied"]!);
    }

    private async Task Enter()
    {
        await SignIn();
        var reply = await Game("POST sync");
        var state = Json(reply);
        (_player, _home, _fleet) = (reply.UserId, (long)state["starbase"]!["location"]!["system"]!, long.Parse(state["fleets"]!.AsObject().First().Key));
    }

    private async Task<List<JsonNode>> Hostiles() => Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["deployed_fleets"]!.AsObject()
        .Select(fleet => fleet.Value!).Where(fleet => (int)fleet["type"]! == (int)DeployedFleetType.Marauder).ToList();

    private async Task<List<JsonNode>> DockingPoints() => Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["docking_points"]!.AsObject()
        .SelectMany(place => place.Value!.AsArray()).Select(point => point!).ToList();

    private Task<ServiceResponse> Order(long fleet, long target, int x = 0, int strength = 0, int action = Attack) => Game("POST courses/set_fleet_warp_course", new JsonObject
    {
        ["fleet_id"] = fleet, ["target_node"] = _home, ["target_x"] = x, ["target_y"] = 0, ["target_action"] = action, ["client_warp_path"] = new JsonArray(_home),
        ["client_warp_cost"] = new JsonObject(), ["is_instant_warp"] = false, ["target_action_id"] = target, ["strength"] = strength,
    }.ToJsonString());

    /// <summary>The chase takes its time.</summary>
    private async Task<string> Until(long fleet, string wanted)
    {
        var state = "";
        for (var second = 0; second < 200 && state != wanted; second++)
        {
            _time.Advance(1);
            state = ((DeployedFleetState)(int)Json(await Game("POST sync"))["my_deployed_fleets"]![fleet.ToString()]!["state"]!).ToString();
        }

        return state;
    }
}
