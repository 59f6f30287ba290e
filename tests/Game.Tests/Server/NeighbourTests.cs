using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>The players whom the server plays.</summary>
public sealed class NeighbourTests : GameBench
{
    private const int PlayersFleet = 1;

    [Fact]
    public async Task TheyFlyAndMineWithoutBreakingARule()
    {
        await SignIn();
        var home = (long)Json(await Game("POST sync"))["starbase"]!["location"]!["system"]!;
        var (flew, mined) = (false, false);
        for (var minute = 0; minute < 300 && !(flew && mined); minute++)
        {
            Time.Advance(60);
            var others = Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{home}}}"))["deployed_fleets"]!.AsObject()
                .Select(fleet => fleet.Value!).Where(fleet => (int)fleet["type"]! == PlayersFleet).ToList();
            flew |= others.Exists(fleet => fleet["current_course"] != null);
            mined |= others.Exists(fleet => fleet["dock_point_data"] != null);
        }

        Assert.True(flew && mined);
        Restart(() => Time.Advance(3 * 24 * 3600));
        Time.Advance(600);
        Assert.Empty(Log.Split('\n').Where(line => line.Contains("ERROR")));
    }

    [Fact]
    public void ASeedMakesThemFlyTheSameWaysInEachNewWorld()
    {
        var first = FlightsInANewWorld();
        Assert.NotEmpty(first);
        Assert.Equal(first, FlightsInANewWorld());
    }

    [Fact]
    public async Task WhoHasCarriedMuchHomeHasSeenManyStars()
    {
        await SignIn();
        var strongest = Host.Get<AccountBook>().All().Where(static player => player.IsPlayedByServer).MaxBy(player => Host.Get<Deeds>().Of(player.Id, Deeds.FreightHome))!;
        using var reply = await Platform(HttpMethod.Get, $"/contents/v1/products/orvex/player-stats/1/{strongest.Id}", session: (string)Account["session_id"]!);
        var stats = PlayerStats.Parser.ParseFrom(ServiceResponse.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups.Single().Group);
        Assert.InRange(stats.Groups.SelectMany(static group => group.Entries).Single(static entry => entry.StatId == "systems_visited").Value, 20, 1000);
    }

    /// <summary>Older servers know some under a name that was written the wrong way round.</summary>
    [Fact]
    public void WhoGetsAnotherNameIsStillTheSame()
    {
        var before = Named("한소라");
        Host.Get<Database>().InTransaction(() => Host.Get<AccountBook>().Rename(before, "소라 한"));
        Restart();
        Assert.Equal(before, Named("한소라"));
        Assert.Null(Named("소라 한"));

        Player Named(string name) => Host.Get<Database>().InTransaction(() => Host.Get<AccountBook>().FindByName(Player.FirstInstance, name)!);
    }

    /// <summary>The machine slept with the game open.</summary>
    [Theory, InlineData(0.1, 1), InlineData(3, 0)]
    public async Task TheyAskForHelpOnlyWithWhatIsNotDoneByNow(double hours, int requests)
    {
        await SignIn();
        await Control("alliance join AMBER");
        using var line = await OpenLine();
        Time.Advance(20);
        Time.Advance(hours * 3600);
        Assert.DoesNotContain("ERROR", Log);
        Assert.Equal((1, requests), Host.Get<Database>().One($"select (select count(*) from job), count(*) from alliance_help", static row => (row.GetInt32(0), row.GetInt32(1))));
    }

    /// <summary>Newcomers are left alone at first. Others may never play for long at a time.</summary>
    [Fact]
    public async Task WhoComesBackWithoutAnAllianceIsInvitedSoon()
    {
        await SignIn();
        await Control("give level 15");
        Restart(() => Time.Advance(3600));
        for (var look = 0; look < 3; look++)
        {
            await Game("POST sync");
            Time.Advance(13);
        }

        Assert.Equal([11, 12], Host.Get<Invitations>().Of((string)Account["instance_account"]!["account_id"]!));
    }

    /// <summary>Nobody gathers against a player who has only just come, also where the game stayed open while the machine slept.</summary>
    [Fact]
    public async Task WhoWakesTheMachineHasJustCome()
    {
        await SignIn();
        using var line = await OpenLine();
        for (var minute = 0; minute < 10; minute++)
        {
            Time.Advance(60);
        }

        Assert.Equal(10, Stay());
        Time.Advance(3600);
        Assert.Equal(0, Stay());

        int Stay() => (int)Host.Get<Presence>().StayOf(Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!).TotalMinutes;
    }

    private List<string> FlightsInANewWorld()
    {
        Restart(() => Directory.Delete(DataFolder, recursive: true));
        for (var minute = 0; minute < 60; minute++)
        {
            Time.Advance(60);
        }

        var database = Host.Get<Database>();
        return database.InTransaction(() => database.All(
            $"select player.name, system, x, y from deployed_fleet join player on owner = player.id order by 1, deployed_fleet.id",
            row => $"{row[0]} {row[1]} {row[2]} {row[3]}"));
    }
}
