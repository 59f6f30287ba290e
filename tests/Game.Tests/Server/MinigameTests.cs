using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Json;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Resources;
using Xunit;
using MinigameReply = Orvex.LocalServer.Messages.Platform.ServiceResponse;

namespace Orvex.Game.Tests.Server;

/// <summary>What the server believes of the duels that players say they have won.</summary>
public sealed class MinigameTests : GameBench
{
    private const string First = "duel_bucket";
    private const string Second = "duel_mail";

    private Player Player => Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;

    [Fact]
    public async Task AVictoryPaysOnceAndOpensTheNextStage()
    {
        await SignIn();
        Assert.Equal([First], await Open());
        var before = Wealth();
        Assert.True(await Win(First, 1));
        var after = Wealth();
        Assert.True(after > before);
        Assert.Equal([First, Second], await Open());

        // A better result is kept, a worse one isn't, and neither pays again. Nobody wins twice at once.
        Assert.False(await Win(Second, 3));
        Time.Advance(60);
        Assert.True(await Win(First, 3));
        Time.Advance(60);
        Assert.True(await Win(First, 2));
        Assert.Equal(after, Wealth());
        Assert.Equal(3u, (await Stages())[0].Score);
    }

    [Fact]
    public async Task WhatCannotBeCountsForNothing()
    {
        await SignIn();
        var before = Wealth();
        Assert.False(await Win(Second, 3));
        Assert.False(await Win("duel", 3));
        Assert.False(await Win("duel_nobody", 3));
        foreach (var stars in new[] { -1, 0, 4, int.MaxValue })
        {
            Assert.False(await Win(First, stars));
        }

        Assert.False(await Win(First, 3, "failed"));
        Assert.Equal(before, Wealth());
        Assert.All(await Stages(), static stage => Assert.Equal(0u, stage.Score));

        // Nor does a victory in somebody else's name.
        Assert.False(await Win(First, 3, who: Host.Get<AccountBook>().All().First(other => other.Id != Player.Id).Id));
    }

    private long Wealth() => Host.Get<ResourceStock>().Of(Player).Values.Sum();

    /// <returns>Whether it counts.</returns>
    private async Task<bool> Win(string stage, int stars, string what = "completed", string? who = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{Host.Address.Url}/contents/v1/mg/1/{who ?? Player.Id}/stage/{stage}/track_lifecycle")
        {
            Content = JsonContent.Create(new { type = "minigame_stage", @event = what, ref_id = stage, score = stars }),
        };
        request.Headers.Add("X-Api-Key", Host.Address.ApiKey);
        request.Headers.Add("X-AUTH-SESSION-ID", (string)Account["session_id"]!);
        using var reply = await Http.SendAsync(request);
        return reply.Content.Headers.ContentType?.MediaType != "application/json";
    }

    private async Task<string[]> Open() => [.. (await Stages()).Where(static stage => !stage.Locked).Select(static stage => stage.ConfigId)];

    private async Task<IList<MinigameStage>> Stages()
    {
        using var reply = await Platform(HttpMethod.Get, $"/contents/v1/mg/1/{Player.Id}/list", session: (string)Account["session_id"]!);
        return MinigameHolder.Parser.ParseFrom(MinigameReply.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups.Single().Group).Games.Single().Stages;
    }
}
