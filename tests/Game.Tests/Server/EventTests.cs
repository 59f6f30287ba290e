using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Tournaments;
using Xunit;
using EventReply = Orvex.LocalServer.Messages.Platform.ServiceResponse;
using Job = Orvex.LocalServer.Messages.GameServer.Job;
using Notification = Orvex.LocalServer.Messages.GameServer.Notification;
using StarbaseConstructionParams = Orvex.LocalServer.Messages.GameServer.StarbaseConstructionParams;

namespace Orvex.Game.Tests.Server;

/// <summary>What the server says of events, and what it pays.</summary>
public sealed class EventTests : GameBench
{
    private const long Lumerac = 1, Ironvar = 2;
    private const int Fine = 200, NothingWon = 1, NotOpen = 2, Unknown = 404;
    private const double Hour = 3600, Day = 24 * Hour;

    private Player Player => Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;

    [Fact]
    public async Task WhatIsReachedIsPaidOnce()
    {
        await SignIn();
        await Control("event hunt begin 0 3600");
        var hunt = await Event("hunt");
        Assert.Equal((false, false, -1), (hunt.EntryData.IsRegistered, hunt.EntryData.CanClaim, hunt.EntryData.LastClaimedRewardIndex));
        Assert.Equal(NothingWon, await Ask("claim_reward", "hunt"));

        await Control("event hunt points 450");
        hunt = await Event("hunt");
        Assert.Equal((true, true, -1, 450.0), (hunt.EntryData.IsRegistered, hunt.EntryData.CanClaim, hunt.EntryData.LastClaimedRewardIndex, hunt.Ranking.ScoreDouble));
        var before = await Owned(Ironvar);
        var transaction = Guid.NewGuid().ToString();
        Assert.Equal(Fine, await Ask("claim_reward", "hunt", transaction));
        Restart();
        Assert.Equal(Fine, await Ask("claim_reward", "hunt", transaction));
        Assert.Equal(NothingWon, await Ask("claim_reward", "hunt"));
        Assert.Equal(before + Sum("hunt", 0, 2, Ironvar), await Owned(Ironvar));

        // Whose game ends before it has shown the prizes sees them at the next start.
        Assert.DoesNotContain(NewsIn(await Game("POST sync")), IsPrize);
        Time.Advance(1);
        await SignInElsewhere();
        Assert.Single(NewsIn(await Game("POST sync")), IsPrize);

        hunt = await Event("hunt");
        Assert.Equal((false, 1), (hunt.EntryData.CanClaim, hunt.EntryData.LastClaimedRewardIndex));

        static bool IsPrize(Notification notice) => notice.PlatformChestParams != null;
    }

    /// <summary>As in crates, notes come in their place.</summary>
    [Fact]
    public async Task NobodyWinsRecommendationsForAnOfficerWhoHasTheLastRank()
    {
        const long officer = 2042878830, notes = 411;
        await SignIn();
        var roster = Host.Get<Roster>();
        Host.Get<Database>().InTransaction(() => roster.GiveShards(Player, officer, roster.Specs[officer].Ranks[^1].ShardsRequired));
        await Control("event hunt begin 0 3600");
        await Control("event hunt points 7000");
        var crates = Bundles.Parser.ParseFrom((await Records(HttpMethod.Get, $"tournament/1/{Player.Id}?category=0")).Single(static record => record.Type == EntityGroup.Types.Type.TournamentBundles).Group);
        Assert.DoesNotContain($"{officer}", crates.Bundles_.SelectMany(static crate => crate.Content.Static.Items).Select(static good => good.Id));
        var before = await Owned(notes);
        Assert.Equal(Fine, await Ask("claim_reward", "hunt"));
        Assert.Equal(before + Sum("hunt", 0, 5, notes) + 2 * Sum("hunt", 0, 5, officer), await Owned(notes));
    }

    /// <summary>Whose station is complete has another goal on that day.</summary>
    [Fact]
    public async Task NobodyIsAskedToRaiseWhatCantRise()
    {
        await SignIn();
        var (book, calendar) = (Host.Get<EventBook>(), Host.Get<Calendar>());
        Assert.Equal([true, false], Seen());
        await Control("give all");
        Assert.Equal([false, true], Seen());

        bool[] Seen() => [.. new[] { "goal_2b", "goal_2d" }.Select(goal => calendar.RoundOf(book.Find(goal)!, Player, book.Find(goal)!.Opens.AddHours(1)) != null)];
    }

    /// <summary>In that moment another goal takes the place of this one.</summary>
    [Fact]
    public async Task TheVeryLastLevelOfAStationCountsToo()
    {
        const string Goal = "goal_2b";
        await SignIn();
        await Control("give all");
        var modules = Host.Get<StarbaseModules>();
        var best = modules.LevelOf(Player, Construction.Operations);
        modules.SetLevel(Player, Construction.Operations, best - 1);
        await Control($"event {Goal} begin 0 3600");
        var job = new Job { StarbaseConstructionParams = new StarbaseConstructionParams { ModuleId = Construction.Operations, Level = best } };
        Host.Get<Database>().InTransaction(() => Host.Get<Construction>().Finish(Player, job));
        Assert.True(modules.AreComplete(Player));

        var before = await Owned(Ironvar);
        Time.Advance(Hour + Host.Get<EventBook>().Find(Goal)!.Shown.TotalSeconds + 1);
        Assert.Equal(before + Sum(Goal, 0, 1, Ironvar), await Owned(Ironvar));
    }

    /// <summary>Who has just begun has enough to look at; and all that fills his first week counts there.</summary>
    [Fact]
    public async Task ANewPlayerSeesFewEventsAndHisMissionsCount()
    {
        await SignIn();
        var (book, calendar) = (Host.Get<EventBook>(), Host.Get<Calendar>());
        string[] later = ["lamp_race", "company_work", "kolms_wager"];
        Assert.Empty(Seen());
        await Control("give module 25 1");
        Assert.Equal(later, Seen());

        Assert.Equal(0, await Score());
        Host.Get<Database>().InTransaction(() => Host.Get<Witnesses>().Tell(Player.Id, new Feat.Fulfilled(5001)));
        Assert.Equal(10, await Score());

        IEnumerable<string> Seen() => later.Where(key => calendar.RoundOf(book.Find(key)!, Player, book.Find(key)!.Opens.AddHours(1)) != null);
        async Task<double> Score() => (await List("11")).Tournaments.Single(static model => model.ConfigId == "first_week").Ranking?.ScoreDouble ?? 0;
    }

    [Fact]
    public async Task NobodySeesWhatHadEndedBeforeHisTime()
    {
        await SignIn();
        await Control("event hunt begin 0 3600");
        await Control("event hunt end");
        await Control("event freight begin 0 3600");
        Time.Advance(60);
        Assert.Equal((true, true), await Seen());
        await SignIn();
        Assert.Equal((false, true), await Seen());

        async Task<(bool, bool)> Seen()
        {
            var all = (await List("0")).Tournaments;
            return (all.Any(static model => model.ConfigId == "hunt"), all.Any(static model => model.ConfigId == "freight"));
        }
    }

    [Fact]
    public async Task WhatNobodyClaimsComesByItselfAndIsTold()
    {
        await SignIn();
        var before = await Owned(Ironvar);
        await Control("event hunt begin 0 3600");
        await Control("event hunt points 150");
        Time.Advance(Hour + 1);
        Assert.True((await Event("hunt")).EntryData.CanClaim);
        Assert.Equal(before, await Owned(Ironvar));

        Time.Advance(Host.Get<EventBook>().Find("hunt")!.Shown.TotalSeconds);
        Assert.Equal(before + Sum("hunt", 0, 1, Ironvar), await Owned(Ironvar));
        Assert.Single(NewsIn(await Game("POST sync")), static notice => notice.PlatformChestParams != null);
    }

    [Fact]
    public async Task ARacePaysPlacesWhenItIsOver()
    {
        await SignIn();
        await Control("give module 25 1");
        await Control("event lamp_race begin 60 259200");
        Assert.Equal(NotOpen, await Ask("register", "lamp_race"));
        Time.Advance(61);
        await Control("event lamp_race points 100000000");
        Assert.Equal(0, (await Event("lamp_race")).Ranking.ScoreDouble);
        Assert.Equal(Fine, await Ask("register", "lamp_race"));
        await Control("event lamp_race points 100000000");
        Time.Advance(2 * Day);

        var rows = await Ranks("lamp_race", 20);
        Assert.Equal(20, rows.Count);
        Assert.Equal(Player.Id, rows[0].Id);
        Assert.Equal(Enumerable.Range(1, 20), rows.Select(static row => row.Position));
        Assert.True(rows[1].ScoreDouble > rows[19].ScoreDouble && rows[19].ScoreDouble > 0);
        Assert.Equal(NothingWon, await Ask("claim_reward", "lamp_race"));
        Time.Advance(Day);

        // Nobody gets any points after the end.
        var last = await Ranks("lamp_race", 100);
        Time.Advance(Hour);
        await Control("event lamp_race points 5");
        Assert.Equal(last, await Ranks("lamp_race", 100));

        var before = await Owned(Lumerac);
        Assert.Equal(Fine, await Ask("claim_reward", "lamp_race"));
        Assert.Equal(NothingWon, await Ask("claim_reward", "lamp_race"));
        Assert.Equal(before + Sum("lamp_race", 0, 1, Lumerac), await Owned(Lumerac));
    }

    [Fact]
    public async Task WhoeverIsFarBehindSeesHisRowBelowTheBest()
    {
        await SignIn();
        await Control("give module 25 1");
        await Control("event lamp_race begin 0 259200");
        Assert.Equal(Fine, await Ask("register", "lamp_race"));
        await Control("event lamp_race points 1");
        Time.Advance(2 * Day);
        var rows = await Ranks("lamp_race", 10);
        Assert.Equal((11, Player.Id), (rows.Count, rows[^1].Id));
        Assert.InRange(rows[^1].Position, 60, 151);
    }

    [Fact]
    public async Task PointsComeForWhatFleetsHaveDone()
    {
        await SignIn();
        await Control("event hunt begin 0 3600");
        Host.Get<Database>().InTransaction(() => Host.Get<Scorer>().See(Player, new Feat.Destroyed(null!, 7)));
        Assert.Equal(35, (await Event("hunt")).Ranking.ScoreDouble);
        Time.Advance(2 * Hour);
        Host.Get<Database>().InTransaction(() => Host.Get<Scorer>().See(Player, new Feat.Destroyed(null!, 7)));
        Assert.Equal(35, (await Event("hunt")).Ranking.ScoreDouble);
    }

    /// <summary>The server runs only while somebody plays. What fleets did meanwhile counts for the event that was on at that time.</summary>
    [Fact]
    public async Task WhatFleetsDoWhileNobodyPlaysCountsInItsTime()
    {
        await SignIn();
        await Control("event goal_2a begin 0 3600");
        await Control("event goal_2a points 5");
        await Control("event goal_4b begin 0 5");
        await Control("event goal_4b points 7");
        await Control("event goal_6c begin 0 86400");
        var closed = Now;
        var (fleet, home) = (Host.Get<Ships>().FleetsOf(Player)[0], Host.Get<Starbases>().HomeSystem(Player));
        var next = Host.Get<StarMap>().Find(home)!.Lanes[0].To;
        Host.Get<Database>().InTransaction(() => Host.Get<FleetOrders>().Send(Player, fleet, [home, next], next, default, LocalServer.Messages.GameServer.TargetAction.Null, ""));
        Restart(() => Time.Advance(2 * Hour));

        // The fleet arrived in time for one event, which has paid unasked, and too late for the other.
        Assert.Equal(10, await Owned(452));

        // Of two with as many points the earlier one is ahead.
        var plan = Host.Get<EventBook>().Find("goal_6c")!;
        Assert.InRange(Host.Get<Entries>().Find(Player, plan, Host.Get<Calendar>().RoundOf(plan, Player)!)!.Reached, closed, closed.AddHours(1));
    }

    /// <summary>A goal is reached as soon as there is enough aboard. Also for whoever leaves it there for the night.</summary>
    [Fact]
    public async Task WhatAShipDigsCountsWhileItIsAtItsMine()
    {
        await SignIn();
        await Control("event freight begin 0 60");
        await Control("event last_gate begin 0 86400");
        Assert.Equal(Fine, await Ask("register", "last_gate"));
        await Control("event goal_1b begin 0 86400");
        var hold = Mine();
        Time.Advance(220);
        Assert.InRange((await List("1")).Tournaments.Single(static goal => goal.ConfigId == "goal_1b").Ranking.ScoreDouble, 200, hold - 1);
        Restart(() => Time.Advance(Hour));
        Assert.InRange((await Event("freight")).Ranking.ScoreDouble, 1, hold - 1);
        Assert.Equal(hold, (await Event("last_gate")).Ranking.ScoreDouble);
    }

    /// <summary>Several ships reach a goal together, and those that dig on over midnight the next day's.</summary>
    [Theory, InlineData("goal_1b", 2, 200), InlineData("goal_4c", 1, 250)]
    public async Task AGoalIsReachedAsSoonAsEnoughIsDug(string goal, int fleets, long wanted)
    {
        await SignIn();
        await Control("give module 18 1");
        await Control("give ship 7 3 15");
        // A moment before the day of the goal, or in it.
        var plan = Host.Get<EventBook>().Find(goal)!;
        var day = plan.Opens + Math.Ceiling((Now - plan.Opens) / plan.Every) * plan.Every;
        Time.Advance((day - Now).TotalSeconds + (fleets == 1 ? -30 : 60));
        await SignInElsewhere();
        for (var fleet = 0; fleet < fleets; fleet++)
        {
            Mine(fleet);
        }

        var mines = Host.Get<DeployedFleets>().Of(Player.Id).ConvertAll(fleet => Host.Get<DockingPoints>().Find(1, fleet.DockingPoint));
        while (mines.Sum(mine => mine.MinedBy(Now) - mine.MinedBy(day)) < wanted)
        {
            Time.Advance(1);
        }

        Time.Advance(3);
        Assert.InRange((await List("1")).Tournaments.Single(other => other.ConfigId == goal).Ranking.ScoreDouble, wanted, wanted + 10);
    }

    [Fact]
    public async Task WhatAShipDigsIsForTheAllianceThatItsOwnerLeaves()
    {
        const long Amber = 11;
        await SignIn();
        await Control("give module 25 1");
        await Control("alliance join AMBER");
        await Control("event company_work begin 0 400000");
        Mine();
        Time.Advance(60);
        await Game("POST alliance/leave_alliance", "{}");
        var plan = Host.Get<EventBook>().Find("company_work")!;
        Assert.Equal(Amber, Assert.Single(Host.Get<Entries>().Shares(plan, Host.Get<Calendar>().RoundOf(plan)!)).Alliance);
    }

    /// <summary>It is planned to end in a hundred years.</summary>
    [Fact]
    public async Task WhatAPlayerHasEverDoneStaysAfterARestart()
    {
        await SignIn();
        await Control("event deeds_pilot_1 points 3");
        Restart();
        var plan = Host.Get<EventBook>().Find("deeds_pilot_1")!;
        Assert.Equal(3, Host.Get<Entries>().Find(Player, plan, Host.Get<Calendar>().RoundOf(plan)!)?.Points);
    }

    /// <summary>Whatever isn't in the list is over for the client: it has to say which categories the list has.</summary>
    [Fact]
    public async Task ACategoryWithoutEventsIsAnsweredToo()
    {
        await SignIn();
        var reply = await List("5,15");
        Assert.Equal([5, 15], reply.Categories.Order());
        Assert.DoesNotContain(reply.Tournaments, static model => model.ConfigId == "hunt");
        Assert.Equal(Unknown, await Ask("claim_reward", "nothing"));
    }

    /// <summary>The calendar repeats for ever, each round is seen for as long as the table says, and none has the number of another.</summary>
    [Fact]
    public void EachEventComesAgainForTwentyYears()
    {
        foreach (var plan in Host.Get<EventBook>().All.Where(static plan => !plan.IsForNewcomers))
        {
            var (numbers, until) = (new HashSet<int>(), plan.Opens.AddYears(20));
            for (var starts = plan.Opens; starts < until; starts += plan.Every)
            {
                var round = Calendar.RoundAt(plan, starts)!;
                Assert.Equal((starts, true), (round.Starts, numbers.Add(round.Number)));
                Assert.Equal(round, Calendar.RoundAt(plan, starts - plan.Announced));
                Assert.Equal(round, Calendar.RoundAt(plan, round.Expires.AddTicks(-1)));
                Assert.NotEqual(round, Calendar.RoundAt(plan, round.Expires));
                Assert.Equal(starts + plan.Every, Calendar.StartAfter(plan, round));
            }
        }
    }

    /// <summary>Whenever somebody looks, years from now too: something to gather points in, a race, three goals, a season and what feeds it.</summary>
    [Fact]
    public void ThereIsAlwaysSomethingOfEachKind()
    {
        var plans = Host.Get<EventBook>().All.Where(static plan => !plan.IsForNewcomers).ToList();
        for (var now = new DateTime(2026, 2, 2, 0, 0, 0, DateTimeKind.Utc); now.Year < 2046; now += TimeSpan.FromHours(5))
        {
            var seen = plans.FindAll(plan => Calendar.RoundAt(plan, now) != null);
            var open = seen.FindAll(plan => Calendar.RoundAt(plan, now)!.IsOpen(now));
            Assert.All([true, false], isComplete => Assert.Equal(3, open.Count(plan => plan.Category == EventCategories.Dailygoals && (plan.IsForCompleteStations ?? isComplete) == isComplete)));
            Assert.Single(open, static plan => plan.Category == EventCategories.Dailymilestone);
            Assert.Single(open, static plan => plan.Category == EventCategories.BattlePassEvent);
            Assert.Equal([false, true], open.Where(static plan => plan is { Category: EventCategories.BattlePassSeason, IsOfTerritories: false }).Select(static plan => plan.Pass != 0));
            Assert.Contains(seen, static plan => plan is { Category: EventCategories.Standard, IsRace: false, IsForAlliances: false });
            Assert.Contains(seen, static plan => plan.IsRace);
        }
    }

    /// <summary>The client shows no season otherwise.</summary>
    [Fact]
    public void BothHalvesOfASeasonHaveTheSameSteps() => Assert.All(
        Host.Get<EventBook>().All.Where(static plan => plan.Season != "").GroupBy(static plan => plan.Season),
        static halves => Assert.Single(halves.Select(static half => string.Join(' ', half.Steps.Select(static step => step.To))).Distinct()));

    [Fact]
    public async Task GoalsOfTheDayBringWhatTheRoundAndTheSeasonCount()
    {
        await SignIn();
        var goals = (await List("1")).Tournaments;
        Assert.Equal(3, goals.Count);
        foreach (var goal in goals)
        {
            await Control($"event {goal.ConfigId} points {goal.Segments[0].Rewards[0].Position[1]}");
            Assert.Equal(Fine, await Ask("claim_reward", goal.ConfigId));
        }

        var round = (await List("2")).Tournaments.Single();
        Assert.Equal((30, true), (round.Ranking.ScoreDouble, round.EntryData.CanClaim));
        Assert.Equal(15, (await Season()).Ranking.ScoreDouble);
        Assert.Equal(Fine, await Ask("claim_reward", "day_round"));
        Assert.True((await Season()).Ranking.ScoreDouble > 15);
    }

    /// <summary>Also what is done in the last seconds. The track of the next day begins empty, and the old one has paid.</summary>
    [Fact]
    public async Task GoalsThatNobodyCollectsCountForTheirOwnDay()
    {
        await SignIn();
        Time.Advance(Day - 10);
        await DoGoals();
        var before = await Owned(Lumerac);
        Time.Advance(Day);
        Assert.Equal(0, (await List("2")).Tournaments.Single().Ranking.ScoreDouble);
        Assert.Equal(before + Sum("day_round", 0, 3, Lumerac), await Owned(Lumerac));
    }

    /// <summary>The games of players ask for them then.</summary>
    [Fact]
    public async Task TheNextGoalsAreThereAsSoonAsTheOldOnesEnd()
    {
        await SignIn();
        Time.Advance(Day - 0.5);
        Assert.Equal(3, (await List("1")).Tournaments.Count);
    }

    /// <summary>The last day's sparks may be those that its next prize wants.</summary>
    [Fact]
    public async Task WhatNobodyCollectsOnTheLastDayStillCountsForTheSeason()
    {
        await SignIn();
        Time.Advance(((await Season()).Schedule.End.ToDateTime() - Now).TotalSeconds - 3600);
        await DoGoals();
        Time.Advance(3599.5);
        Assert.Equal(35, (await Season()).Ranking.ScoreDouble);
    }

    [Fact]
    public async Task TheSecondHalfOfASeasonPaysWhoeverHasItsPass()
    {
        await SignIn();
        var half = (await List("5")).Tournaments.Single(static half => half.MetaData is { UnlockItemId: not "", BattlePassType: BattlePassType.Standard });
        await Control($"event {half.ConfigId} points 200");
        Assert.Equal(NothingWon, await Ask("claim_reward", half.ConfigId));
        await Control($"give resource {half.MetaData.UnlockItemId} 1");
        Assert.Equal(Fine, await Ask("claim_reward", half.ConfigId));
        Time.Advance(29 * Day);
        Assert.Equal(0, await Owned(long.Parse(half.MetaData.UnlockItemId)));
    }

    [Fact]
    public async Task TheFirstWeekIsEachPlayersOwn()
    {
        await SignIn();
        var week = (await List("11")).Tournaments.Single();
        Assert.Equal(Player.Created[..15], LocalServer.WireTime.Write(week.Schedule.Start.ToDateTime())[..15]);
        Assert.Null(week.Schedule.NextStart);
        Time.Advance(9 * Day);
        Assert.Empty((await List("11")).Tournaments);
        await SignIn();
        Assert.Single((await List("11")).Tournaments);
    }

    /// <summary>Points of all members count, and each who has done something is paid.</summary>
    [Fact]
    public async Task AnAllianceGathersTogether()
    {
        await SignIn();
        await Control("give module 25 1");
        await Control("alliance join AMBER");
        await Control("event company_work begin 0 400000");
        Time.Advance(4 * Day);
        Assert.Equal((true, NothingWon), ((await Event("company_work")).Ranking.ScoreDouble > 5000, await Ask("claim_reward", "company_work")));
        await Control("event company_work points 100");
        var work = await Event("company_work");
        Assert.InRange(work.Ranking.ScoreDouble, 1000, 100000);
        Assert.True(work.EntryData.CanClaim);
        Assert.Equal(Fine, await Ask("claim_reward", "company_work"));
    }

    /// <summary>Whoever joins those who have gathered most gets nothing of what they gathered.</summary>
    [Fact]
    public async Task WhoJoinsTheWinnersIsNoneOfThem()
    {
        await SignIn();
        await Control("give module 25 1");
        await Control("event company_work begin 0 400000");
        await Control("event company_work points 100");
        Time.Advance(4 * Day);
        await Control("alliance join AMBER");
        Assert.Equal((true, NothingWon), ((await Event("company_work")).Ranking.ScoreDouble > 5000, await Ask("claim_reward", "company_work")));
        await Control("event company_work points 1");
        Assert.Equal(Fine, await Ask("claim_reward", "company_work"));
    }

    /// <summary>The hold's place tells the client how long it can be opened.</summary>
    [Fact]
    public async Task TheHoldFillsWantsAKeyAndIsOpenedOnce()
    {
        await SignIn();
        Assert.Empty((await List("7,8")).Tournaments);
        await Control("give module 13 1");
        Assert.Equal(2, (await List("7,8")).Tournaments.Count);
        Assert.Null(await TimeOfTheHold());
        Assert.Empty(await Keys());

        await Control("event vault points 1000");
        var prize = (await List("8")).Tournaments.Single();
        Assert.Equal((false, prize.Schedule.Display), (prize.EntryData.CanClaim, await TimeOfTheHold()));
        await Control("give resource 1 1000");
        var key = Assert.Single(await Keys());
        Assert.Equal(Fine, await Buy(key.BundleId));
        Assert.Null(await TimeOfTheHold());
        Assert.Empty(await Keys());
        Assert.Equal(Fine, await Ask("claim_reward", "vault_prize"));
        Assert.Equal(NothingWon, await Ask("claim_reward", "vault_prize"));
        Time.Advance(15 * Day);
        Assert.Null(await TimeOfTheHold());
    }

    /// <returns>What fits into the ship's hold.</returns>
    private long Mine(int index = 0) => Host.Get<Database>().InTransaction(() =>
    {
        var fleet = Host.Get<FleetOrders>().Launch(Player, Host.Get<Ships>().FleetsOf(Player)[index]);
        Host.Get<Miners>().Dock(fleet, Host.Get<DockingPoints>().FreeMinesIn(1, Host.Get<StarMap>().Find(fleet.System)!).First(), Now);
        return Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(fleet.Id)[0]).Cargo;
    });

    private async Task<Google.Protobuf.WellKnownTypes.Timestamp?> TimeOfTheHold()
    {
        var reply = await Game("POST slots/get_slots", """{"slot_type": 0}""");
        var slots = LocalServer.Messages.GameServer.EntitySlotsData.Parser.ParseFrom(reply.PlayerEntityGroups.Single(static record => record.Type == LocalServer.Messages.GameServer.EntityGroup.Types.Type.EntitySlotsData).Group);
        return slots.EntitySlots.SelectMany(static owner => owner.Slots).Single(static slot => slot.SlotSpecId == 15).ConsumableSlotParams.ExpiryTime;
    }

    private async Task<IReadOnlyList<Bundle>> Keys()
    {
        using var reply = await Platform(HttpMethod.Get, $"/payments/v1/accounts/{Player.Id}/bundles/store?master_session_id={Account["session_id"]}&bundle_type=virtual&category=treasury_desealing");
        return LocalServer.Messages.Platform.Bundles.Parser.ParseFrom(EventReply.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups.Single().Group).Bundles_;
    }

    private async Task<int> Buy(long offer) => (int)(await Post($"/payments/v1/accounts/{Player.Id}/chests/orders",
        new() { ["master_session_id"] = (string)Account["session_id"]!, ["chest_id"] = offer.ToString(), ["quantity"] = "1" }, (string)Account["session_id"]!))["code"]!;

    private long Sum(string key, int first, int end, long resource) =>
        Host.Get<EventBook>().Find(key)!.Steps.Take(end).Skip(first).SelectMany(static step => step.Goods).Where(good => good.Id == resource).Sum(static good => good.Amount);

    private async Task<Events> List(string categories)
    {
        var answer = await Records(HttpMethod.Get, $"tournament/1/{Player.Id}?category={categories}");
        return Events.Parser.ParseFrom(answer.Single(static record => record.Type == EntityGroup.Types.Type.EventsModel).Group);
    }

    private async Task DoGoals()
    {
        foreach (var goal in (await List("1")).Tournaments)
        {
            await Control($"event {goal.ConfigId} points {goal.Segments[0].Rewards[0].Position[1]}");
        }
    }

    /// <summary>The half that needs no pass.</summary>
    private async Task<EventModel> Season() =>
        (await List("5")).Tournaments.Single(static half => half.MetaData is { UnlockItemId: "", BattlePassType: BattlePassType.Standard });

    private async Task<EventModel> Event(string key) => (await List("0")).Tournaments.Single(model => model.ConfigId == key);

    private async Task<List<EventRank>> Ranks(string key, int count) =>
        [.. EventRanking.Parser.ParseFrom((await Records(HttpMethod.Get, $"rankings/1/{key}?count={count}&start=0&account_id={Player.Id}")).Single().Group).Ranks];

    private async Task<IReadOnlyList<EntityGroup>> Records(HttpMethod method, string path)
    {
        using var reply = await Platform(method, "/contents/v1/products/orvex/event/" + path, session: (string)Account["session_id"]!);
        return EventReply.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups;
    }

    private async Task<int> Ask(string what, string key, string? transaction = null) =>
        (int)(await Post($"/contents/v1/products/orvex/event/{what}/1/{key}?master_session_id={Account["session_id"]}&instance_session_id={Session}",
            session: (string)Account["session_id"]!, transaction: transaction))["code"]!;

    private async Task<long> Owned(long resource) => (long)Json(await Game("POST sync"))["resources"]![resource.ToString()]!["current_amount"]!;
}
