using System;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Messages.GameServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Peace is bought, kept, and broken by whoever attacks.</summary>
public sealed class TruceTests : GameBench
{
    private const int CantPay = 4;
    private const int AtItsBest = 10;
    private const int AtWar = 13;
    private const int Protected = 15;
    private const int Short = 311;
    private const int Long = 312;

    private sealed record Party(string Player, string Session, long Home, string Fleet);

    [Fact]
    public async Task NobodyAttacksAStationWhileItsTruceLasts()
    {
        var (attacker, owner) = (await Enter(), await Enter());
        await Control("give level 20");
        Assert.Equal(0, await CallTruce(Short));
        var shield = (await Shield())!;
        Assert.Equal(TimeSpan.FromHours(8), DateTime.Parse((string)shield["expiry_time"]!) - DateTime.Parse((string)shield["triggered_on"]!));

        // Two presses spend one token. Later a second one lasts longer, and then there is none left.
        await Control($"give resource {Short} 1 to {owner.Player}");
        Assert.Equal(AtItsBest, await CallTruce(Short));
        Time.Advance(61);
        Assert.Equal(0, await CallTruce(Short));
        Time.Advance(61);
        Assert.Equal(CantPay, await CallTruce(Short));

        // A shorter one wouldn't help.
        await Control($"give resource {Long} 1 to {owner.Player}");
        await Control($"give resource {Short} 1 to {owner.Player}");
        Assert.Equal(0, await CallTruce(Long));
        Assert.Equal(AtItsBest, await CallTruce(Short));

        Session = attacker.Session;
        Assert.Equal(Protected, await Besiege(attacker, owner));
        Time.Advance(TimeSpan.FromHours(24).TotalSeconds + 1);
        Assert.Equal(0, await Besiege(attacker, owner));
    }

    [Fact]
    public async Task WhoComesTooLateWaitsAndWhoAttacksLosesHisOwnPeace()
    {
        var (attacker, owner) = (await Enter(), await Enter());
        await Control("give level 20");
        Session = attacker.Session;
        Assert.Equal(0, await CallTruce(Short));
        Assert.NotNull(await Shield());
        Assert.Equal(0, await Besiege(attacker, owner));
        Assert.Null(await Shield());
        await Control($"give resource {Short} 1 to {attacker.Player}");
        Assert.Equal(AtWar, await CallTruce(Short));

        Session = owner.Session;
        Assert.Equal(0, await CallTruce(Short));
        Time.Advance(300);
        Assert.Equal(0, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);
        Session = attacker.Session;
        Assert.Equal((int)DeployedFleetState.Idle, (int)Json(await Game("POST sync"))["my_deployed_fleets"]![attacker.Fleet]!["state"]!);
    }

    [Fact]
    public async Task ABesiegedStationStaysWhereItIs()
    {
        const int UnderAttack = 14;
        var (attacker, owner) = (await Enter(), await Enter());
        await Control("give level 20");
        Time.Advance(3600);
        Session = attacker.Session;
        Assert.Equal(0, await Besiege(attacker, owner));
        Session = owner.Session;
        while ((int)Json(await Game("POST sync"))["starbase"]!["state"]! == 0)
        {
            Time.Advance(1);
        }

        Assert.Equal(UnderAttack, (await Game("POST starbase/relocate", $"{{\"node_id\":{owner.Home + 1}}}")).Error.Code);
    }

    private async Task<Party> Enter()
    {
        await SignIn();
        var reply = await Game("POST sync");
        var state = Json(reply);
        return new Party(reply.UserId, Session, (long)state["starbase"]!["location"]!["system"]!, state["fleets"]!.AsObject().First().Key);
    }

    private async Task<JsonNode?> Shield() => Json(await Game("POST sync"))["starbase"]!["peace_shield"];

    /// <summary>How long it lasts isn't the client's to say.</summary>
    private async Task<int> CallTruce(int token) =>
        (await Game("POST resources/use_shield_token", $"{{\"resource_id\":{token},\"target_type\":1,\"shield_duration\":999999}}")).Error?.Code ?? 0;

    private async Task<int> Besiege(Party attacker, Party owner) =>
        (await Game("POST courses/set_fleet_warp_course", new JsonObject
        {
            ["fleet_id"] = long.Parse(attacker.Fleet), ["target_node"] = owner.Home, ["target_action"] = (int)TargetAction.AttackStation, ["client_warp_path"] = new JsonArray(owner.Home),
            ["target_action_id"] = owner.Player, ["is_instant_warp"] = false,
        }.ToJsonString())).Error?.Code ?? 0;
}
