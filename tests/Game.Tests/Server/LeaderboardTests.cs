using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Google.Protobuf;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Storage;
using Xunit;
using EventReply = Orvex.LocalServer.Messages.Platform.ServiceResponse;

namespace Orvex.Game.Tests.Server;

/// <summary>Who stands where in the lists, and since when.</summary>
public sealed class LeaderboardTests : GameBench
{
    private const string Hunters = "hostiles_beaten";
    private const double Day = 24 * 3600;

    private Player Player => Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;

    [Fact]
    public async Task WhoeverDoesMoreRisesAndEveryMonthBeginsAnew()
    {
        await SignIn();
        Time.Advance(5 * Day);
        Assert.Equal(0, (await List(Hunters)).Ranking.Position);
        Host.Get<Deeds>().Count(Player.Id, Deeds.HostilesBeaten);
        var behind = (await List(Hunters)).Ranking;
        Assert.InRange(behind.Position, 100, 200);

        // Whoever had done nothing yesterday has risen from nowhere.
        Time.Advance(Day);
        Host.Get<Deeds>().Count(Player.Id, Deeds.HostilesBeaten, 100_000);
        var list = await List(Hunters);
        Assert.Equal((1, 100_001.0), (list.Ranking.Position, list.Ranking.ScoreDouble));
        Assert.InRange(list.Ranking.Delta, 90, 199);
        Assert.Equal(Player.Id, list.Ranks[0].Id);
        Assert.Equal([1, 2, 3], list.Ranks.Select(static row => row.Position));

        Time.Advance(32 * Day);
        Assert.Equal(0, (await List(Hunters)).Ranking.Position);
        Assert.Equal(100_001, Host.Get<Deeds>().Of(Player.Id, Deeds.HostilesBeaten));
    }

    [Fact]
    public async Task WhatWasDoneWhileTheServerWasDownCountsForItsOwnMonth()
    {
        await SignIn();
        Time.Advance(19 * Day);
        Restart(() => Time.Advance(13 * Day));
        var best = (await Ranks($"1/{Hunters}?count=1&segment=0"))[0];
        var player = Host.Get<AccountBook>().Find(best.Id)!;
        var neighbour = Host.Get<NeighbourList>().Of(player);
        var days = (Now - WireTime.Read(player.Created)).TotalDays;
        Assert.Equal(neighbour.DoneAfter(Hunters, days) - neighbour.DoneAfter(Hunters, days - 1), best.ScoreDouble);

        Host.Get<ServerClock>().At(Now.AddDays(-2), () =>
        {
            Host.Get<Deeds>().Count(Player.Id, Hunters);
            return true;
        });
        Assert.Equal((0, 1), ((await List(Hunters)).Ranking.Position, Host.Get<Deeds>().Of(Player.Id, Hunters)));
    }

    [Fact]
    public async Task APageHoldsTheBestOrThoseAroundSomebody()
    {
        await SignIn();
        Time.Advance(5 * Day);
        var best = await Ranks($"1/{Hunters}?count=100&segment=0");
        Assert.Equal(Enumerable.Range(1, 100), best.Select(static row => row.Position));
        Assert.True(best[0].ScoreDouble > best[99].ScoreDouble && best[99].ScoreDouble > 0);
        Assert.Equal(Enumerable.Range(96, 11), (await Ranks($"1/{Hunters}?count=11&start=95&segment=0")).Select(static row => row.Position));
    }

    [Fact]
    public async Task AnAllianceHasDoneWhatItsMembersHave()
    {
        await SignIn();
        Time.Advance(5 * Day);
        var alliances = await Ranks("1/alliance_hostiles?count=100");
        Assert.Equal(Host.Get<AllianceBook>().All(Player.FirstInstance).Count, alliances.Count);
        var members = await Ranks($"by_group/1/alliance_hostiles/{alliances[0].Id}");
        Assert.Equal(alliances[0].ScoreDouble, members.Sum(static member => member.ScoreDouble));
        Assert.Equal(1, members[0].Position);
    }

    /// <summary>They stood in the new one's list with what the old one had got.</summary>
    [Fact]
    public async Task AmongTheGiversOfAnAllianceCountsWhatItGotItself()
    {
        await SignIn();
        await Control("give level 10");
        await Control("give resource 2 9000");
        var old = Found("Owls of Weir", "OWLS");
        var gift = Assert.Single(await Give(old, 400)).ScoreDouble;
        Host.Get<Database>().InTransaction(() => Host.Get<Membership>().Leave(Player));

        var own = Found("Wren Yard", "WREN");
        Assert.Empty(await Ranks($"by_group/1/bank_given/{own.Id}"));
        Assert.Equal(gift / 2, Assert.Single(await Give(own, 200)).ScoreDouble);

        Alliance Found(string name, string tag) => Host.Get<Database>().InTransaction(() => Host.Get<Membership>().Found(Player, new Charter(name, tag, "", "", 1, IsPublic: true)));

        Task<IReadOnlyList<EventRank>> Give(Alliance alliance, long metal)
        {
            Host.Get<Database>().InTransaction(() => Host.Get<Bank>().Contribute(Player, new Dictionary<long, long> { [2] = metal }));
            return Ranks($"by_group/1/bank_given/{alliance.Id}");
        }
    }

    private async Task<EventModel> List(string key) =>
        Orvex.LocalServer.Messages.Platform.Events.Parser.ParseFrom(await Answer($"leaderboard/1/{Player.Id}")).Tournaments.Single(list => list.ConfigId == key);

    private async Task<IReadOnlyList<EventRank>> Ranks(string page) => EventRanking.Parser.ParseFrom(await Answer("rankings/" + page)).Ranks;

    private async Task<ByteString> Answer(string path)
    {
        using var reply = await Platform(HttpMethod.Get, "/contents/v1/products/orvex/event/" + path, session: (string)Account["session_id"]!);
        return EventReply.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups.Single().Group;
    }
}
