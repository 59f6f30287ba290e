using System.Linq;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AwayTeams;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Interstitials;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Shop;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Texts;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What the server has to say. How players read it is tested with the client.</summary>
public sealed class BulletinTests : GameBench
{
    [Fact]
    public async Task WhoeverHasNoNameIsLeftOutOfWhatHappenedMeanwhile()
    {
        const int Nobody = 1, Raider = 7001;
        await SignIn();
        await Game("POST sync");
        await Control("clock 28800");
        var told = Host.Get<Database>().InTransaction(() =>
        {
            var me = Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
            foreach (var hostile in new[] { Nobody, Raider })
            {
                var header = $$$"""{"battle_time":"{{{WireTime.Write(Now)}}}","fleet_summary":[{"fleet_ref_ids":{"loca_id":{{{hostile}}}}}]}""";
                Host.Get<Database>().Run($"insert into journal (initiator, target, type, header) values ('', {me.Id}, 1, {header})");
            }

            return Host.Get<BulletinBook>().For(me, isAskedByPlayer: true).Select(static bulletin => bulletin.Words?.Invoke("en")).OfType<string>().ToList();
        });
        Assert.Equal(["Attacked by Raider\nReady to collect: Ironvar Foundry"], told);
    }

    /// <summary>Whose ship was in the armada reads of it apart, and read of it twice.</summary>
    [Fact]
    public async Task AVictoryInWhichThePlayerHadAPartIsNotCountedAmongThoseOfTheOthers()
    {
        const int Alliance = 5;
        await SignIn();
        Host.Get<Database>().InTransaction(() =>
        {
            var (data, me) = (Host.Get<Database>(), Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!);
            data.Run($"insert into alliance_member (player, alliance) values ('friend', {Alliance})");
            for (var fight = 0; fight < 2; fight++)
            {
                var header = $$"""{"battle_time":"{{WireTime.Write(Now)}}","initiator_wins":true}""";
                data.Run($"insert into journal (initiator, target, type, header) values ('friend', '', 8, {header})");
            }

            data.Run($"insert into journal_companion (player, journal) select {me.Id}, max(id) from journal");
            Assert.Equal(1, Host.Get<Journals>().VictoriesOf(Alliance, me, Now.AddHours(-1), Now.AddHours(1)));
        });
    }

    [Theory]
    [InlineData(8, "")]
    [InlineData(240, "Days away: 10\n.*Ready to collect: Ironvar Foundry")]
    public async Task AFullFoundryIsNoNewsInTheMorningButAfterDays(int hours, string expected)
    {
        await SignIn();
        await Game("POST sync");
        await Control($"clock {hours * 3600}");
        var told = Host.Get<Database>().InTransaction(() => Host.Get<BulletinBook>()
            .For(Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!, isAskedByPlayer: true)
            .FirstOrDefault(static bulletin => bulletin.Texts == "106")?.Words?.Invoke("en") ?? "");
        Assert.Matches($"(?s)^{expected}$", told);
    }

    /// <summary>It thanks for the ore.</summary>
    [Fact]
    public async Task TheCraneThanksOnlyWhoHasBroughtItsOre()
    {
        const string Crane = "\"102\"";
        await SignIn();
        await Control("clock 4000");
        var me = (string)Account["instance_account"]!["account_id"]!;
        Assert.DoesNotContain(Crane, await MessagesOf(me, Session));
        Host.Get<Database>().InTransaction(() => Host.Get<MissionLog>().Store(
            Host.Get<AccountBook>().Find(me)!, new Errand(5005, 500503, 0, [], MissionState.ObjectivesComplete, Now, IsPaid: true)));
        Assert.Contains(Crane, await MessagesOf(me, Session));
    }

    [Fact]
    public async Task NobodyElseHearsWhatHappenedToAPlayer()
    {
        const string Notes = "106.", Other = "\"101\"";
        await SignIn();
        await Control("give all");
        await Game("POST sync");
        var me = (string)Account["instance_account"]!["account_id"]!;
        Host.Get<Database>().InTransaction(() => Host.Get<JobBook>().Start(
            Host.Get<AccountBook>().Find(me)!, new Job { Type = JobType.ShipConstruction, ShipConstructionParams = new ShipConstructionParams { ReferenceId = 2 } }, 60));
        await Control("clock 172800");
        var rival = (string)(await NewAccount())["instance_session_id"]!;
        foreach (var (session, hears) in new[] { (Session, true), (rival, false), ("", false) })
        {
            var messages = await MessagesOf(me, session);
            Assert.Contains(Other, messages);
            Assert.Equal(hears, messages.Contains(Notes));
        }
    }

    /// <summary>The game on another device may speak another language than the account was made in. Nobody else can change it.</summary>
    [Fact]
    public async Task WhoeverPlaysInAnotherLanguageIsWrittenToInThat()
    {
        await SignIn();
        var me = (string)Account["instance_account"]!["account_id"]!;
        foreach (var (session, language) in new[] { ("", "en"), (Session, "fr") })
        {
            await MessagesOf(me, session, "fr_FR/");
            Assert.Equal(language, Host.Get<Database>().InTransaction(() => Host.Get<AccountBook>().Find(me)!.Language));
        }
    }

    /// <summary>The parcel lies in the shop from the same level on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task TheLetterOfAParcelComesOnlyWhileThereIsOne(bool isTaken)
    {
        const int Parcel = 1112;
        await SignIn();
        await Control("give level 7");
        await Game("POST sync");
        await Control("clock 172800");
        Host.Get<Database>().InTransaction(() =>
        {
            var me = Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
            if (isTaken)
            {
                Host.Get<Till>().Sell(me, [(Parcel, 1)]);
            }

            Assert.Equal(!isTaken, Host.Get<BulletinBook>().For(me, isAskedByPlayer: true).Any(static bulletin => bulletin.Texts == "103"));
        });
    }

    [Fact]
    public async Task ShipsAndTeamsAreAmongWhatHappenedMeanwhile()
    {
        const long Talon = 2, DuskVeil = 601;
        await SignIn();
        await Control("give all");
        await Game("POST sync");
        var (me, task) = Host.Get<Database>().InTransaction(() =>
        {
            var me = Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
            var (jobs, tasks) = (Host.Get<JobBook>(), Host.Get<TaskBoard>());
            jobs.Start(me, new Job { Type = JobType.ShipConstruction, ShipConstructionParams = new ShipConstructionParams { ReferenceId = Talon } }, 60);
            jobs.Start(me, new Job { Type = JobType.ShipTierUp, TierUpShipParams = new TierUpShipParams { ShipId = Host.Get<Ships>().AllOf(me)[0] } }, 60);
            jobs.Start(me, new Job { Type = JobType.Research, ResearchParams = new ResearchParams { ProjectId = DuskVeil, Level = 1 } }, 60);
            var offer = tasks.Look(me).Find(static outing => outing.Record.RequiredOfficerSpecId == 0)!;
            tasks.Start(me, offer.Id, [Host.Get<Roster>().Of(me.Id).First(static officer => officer is { Fleet: 0, Level: > 0 }).Id]);
            return (me, Host.Get<TextBook>().Categories["away_teams"].Entries.First(entry => entry.Key == $"task_{offer.Record.AwayAssignmentTemplateId}").In("en"));
        });

        await Control("clock 172800");
        var told = Host.Get<Database>().InTransaction(() => Host.Get<BulletinBook>().For(me, isAskedByPlayer: true).Select(static bulletin => bulletin.Words?.Invoke("en")).OfType<string>().Single());
        Assert.Contains("Finished: Talon", told);
        Assert.Matches("Finished: .*Dusk Veil$", told.Split('\n').Single(static line => line.StartsWith("Finished")));
        Assert.Contains("Refitted: Wayfarer", told);
        Assert.Contains($"Teams back: {task}", told);
    }

    /// <summary>A ship with much room left was said to be full.</summary>
    [Theory]
    [InlineData(10, "Hold full: Wayfarer")]
    [InlineData(1000000, "Mine empty: Wayfarer")]
    public async Task AMinerIsSaidToBeFullOnlyWhenNoMoreFitsIn(long room, string expected)
    {
        await SignIn();
        await Game("POST sync");
        var me = Host.Get<Database>().InTransaction(() =>
        {
            var me = Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
            var (places, home) = (Host.Get<DockingPoints>(), Host.Get<StarMap>().Find(Host.Get<Starbases>().HomeSystem(me))!);
            var mine = places.FreeMinesIn(me.Instance, home).First();
            var fleet = new FleetInSpace { Id = Host.Get<Ships>().FleetsOf(me)[0], Owner = me.Id, Instance = me.Instance, System = home.Id, DockingPoint = mine.Id };
            places.Occupy(mine, fleet, room, 1, Now);
            Host.Get<DeployedFleets>().Save(fleet);
            return me;
        });
        await Control("clock 86400");
        var told = Host.Get<Database>().InTransaction(() => Host.Get<BulletinBook>().For(me, isAskedByPlayer: true).Select(static bulletin => bulletin.Words?.Invoke("en")).OfType<string>().Single());
        Assert.Contains(expected, told.Split('\n'));
    }

    private async Task<string> MessagesOf(string player, string session, string locale = "")
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{Host.Address.Url}/messaging/v1/apps/orvex/users/{player}/{locale}client/messages");
        request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Host.Address.ApiKey);
        request.Headers.Add("X-AUTH-SESSION-ID", session);
        using var reply = await Http.SendAsync(request);
        return await reply.Content.ReadAsStringAsync();
    }
}
