using System;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Messages.GameServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Players found, join, lead and leave alliances, and nobody gets further by what he claims.</summary>
public sealed class AllianceTests : GameBench
{
    private const int TakenAlready = 8;
    private const int ByInvitation = 9;
    private const long Amber = 11;
    private const long Watch = 12;

    private readonly SteppedTime _time = new();

    protected override TimeProvider Time => _time;

    [Fact]
    public async Task ANewcomerIsTakenInByTheCompanyAndByNobodyElse()
    {
        var player = await Enter();
        Assert.Equal(ByInvitation, await Ask("join_alliance", new() { ["alliance_id"] = Watch }));
        Assert.Equal(0, await Ask("join_alliance", new() { ["alliance_id"] = Amber }));
        Assert.Equal(TakenAlready, await Ask("join_alliance", new() { ["alliance_id"] = Watch }));

        var seen = Json(await Game("POST alliance/get_alliance", new JsonObject { ["alliance_id"] = Amber }.ToJsonString()));
        var members = seen["alliance_members"]!.AsObject();
        Assert.Equal("Amber Company", (string)seen["alliance"]!["name"]!);
        Assert.Contains(player.Id, members.Select(member => member.Key));
        Assert.Single(members, member => (long)member.Value!["rank"]! == 1);
        Assert.Equal((long)seen["alliance"]!["member_count"]!, members.Count);
        Assert.NotNull(seen["alliance_member_activity"]![player.Id]);
    }

    private sealed record Someone(string Id, string Session);

    private async Task<Someone> Enter()
    {
        await SignIn();
        return new Someone((string)Account["instance_account"]!["account_id"]!, Session);
    }

    /// <returns>The code of the refusal, or 0.</returns>
    private async Task<int> Ask(string what, JsonObject body) => (await Game("POST alliance/" + what, body.ToJsonString())).Error?.Code ?? 0;
}
