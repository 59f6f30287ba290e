using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Events as a player meets them: on their screen, by clicks.</summary>
[Collection("one client")]
public sealed class EventScreenTests : IDisposable
{
    private const long LampWarrant = 9511;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>The player waits for the race on the screen, pays, and is on the list with the first points. What is won is asked for once.</summary>
    [Fact]
    public void ARaceOpensIsJoinedAndPays()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event kolms_wager begin 60 400");
        Open(SectionID.Tournament_Group_Selection, "Kolm’s Wager");
        Assert.DoesNotContain("TAKE PART", _bench.Texts);
        _bench.Frame = 0.25f;
        _bench.StepUntil(static () => Known("kolms_wager").RoundSchedule!.IsOpen(), 120);

        // What it costs stands on its page, and the button for it there alone.
        Assert.DoesNotContain("TAKE PART", _bench.Texts);
        TournamentManager.Instance.GoToTournamentDetails(Known("kolms_wager").EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(() => _bench.Shows("about/go"));
        var fee = Known("kolms_wager").Cost.Single().Cost;
        var left = ShopPlay.Owned(fee.ID) - fee.Amount;
        _bench.Click("about/go");
        _bench.StepUntil(() => Known("kolms_wager").RoundSchedule!.IsJoined() && ShopPlay.Owned(fee.ID) == left);
        Assert.Equal(1, _bench.Asked("event/register"));

        _bench.Control("event kolms_wager points 90000");
        _bench.StepUntil(() => _bench.TextOf("now/place") == "PLACE 1");
        _bench.StepUntil(() => Known("kolms_wager").IsRewardClaimable, 600);
        _bench.StepUntil(() => _bench.Shows("about/go") && _bench.TextOf("about/go") == "COLLECT");
        _bench.ClickTwice("about/go");
        _bench.StepUntil(() => _bench.Asked("event/claim_reward") > 0);

        // Nor does a press that comes too late close the prizes that nobody has seen yet.
        _bench.Await(SectionID.RewardScreen);
        _bench.ClickTwice("box/collect");
        _bench.Pass(5);
        Assert.Equal(SectionID.RewardScreen, Hub.SectionManager.CurrentSection);
        Assert.Equal((1, false), (_bench.Asked("event/claim_reward"), Known("kolms_wager").IsRewardClaimable));
        _bench.Click("box/collect");
        _bench.Await(SectionID.Tournament_Detail);
        Assert.Equal(("PLACE 1", "Over"), (_bench.TextOf("now/place"), _bench.TextOf("now/words")));
    }

    [Fact]
    public void WhatCostsNothingIsJoinedByOnePress()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event lamp_race begin 0 90000");
        Open(SectionID.Tournament_Group_Selection, "TAKE PART");
        _bench.Pass(1);
        _bench.ClickText("TAKE PART");
        _bench.StepUntil(static () => Known("lamp_race").RoundSchedule!.IsJoined());
        Assert.Equal((1, SectionID.Tournament_Group_Selection), (_bench.Asked("event/register"), Hub.SectionManager.CurrentSection));
    }

    /// <summary>They end with the night to the 17th, when most have gone to bed.</summary>
    [Fact]
    public void TheCardOfSeveralEventsNamesTheLastDayOnWhoseEveningThereIsTime()
    {
        _bench.ArriveAtHome();
        var left = new DateTime(2030, 1, 17, 0, 0, 0, DateTimeKind.Utc) - _bench.Server.Get<ServerClock>().Now;
        foreach (var builders in new[] { "station", "lab", "crew" })
            _bench.Control(FormattableString.Invariant($"event builders_{builders} begin 0 {left.TotalSeconds}"));
        _bench.Restart("MasterScene");
        Open(SectionID.Tournament_Group_Selection, "Until 16 Jan");
    }

    [Fact]
    public void NewPointsLeaveTheRankingWhereItIs()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event lamp_race begin -40000 90000");
        Open(SectionID.Tournament_Group_Selection, "TAKE PART");
        _bench.Control("delay event/rankings 2");
        TournamentManager.Instance.GoToTournamentDetails(Known("lamp_race").EventId);
        _bench.Await(SectionID.Tournament_Detail);

        // Whoever opens it again while its rows are on their way gets these.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Tournament_Group_Selection);
        TournamentManager.Instance.GoToTournamentDetails(Known("lamp_race").EventId);
        _bench.StepUntil(() =>
        {
            Assert.False(_bench.Shows("ranks/nobody") || _bench.Shows("ranks/away"));
            return Known("lamp_race").TopRanks.Count > 20 && _bench.Shows("ranks/rows");
        });
        _bench.Pass(1);
        var rows = _bench.Find("ranks/rows").GetComponent<SmartScroller>()!;
        rows.TryScrollToIndex(12, 0, 0, 0, null);
        _bench.Pass(0.5f);
        var place = rows.GetMiddleIndex();
        TournamentStaticEvents.OnScoreChangedEvent.Raise([Known("lamp_race")]);
        _bench.Pass(4);
        Assert.Equal((true, place), (place > 12, rows.GetMiddleIndex()));
    }

    [Fact]
    public void CardsStayWhereTheyAreWhenAPrizeIsTaken()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event hunt begin -40000 90000");
        _bench.Control("event first_week points 20000");
        _bench.Control("event hunt points 20000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Standard]) && TournamentManager.Instance.HasTournaments([EventCategories.Playerlifecycle]));
        Assert.True(Known("hunt").IsRewardClaimable && Known("first_week", EventCategories.Playerlifecycle).IsRewardClaimable);
        _bench.Go(SectionID.Tournament_Group_Selection);
        var before = Cards();
        TournamentManager.Instance.ClaimRewardsWithPopup(Known(before[0], Category(before[0])));
        _bench.Await(SectionID.RewardScreen);
        _bench.Click("box/collect");
        _bench.Await(SectionID.Tournament_Group_Selection);
        Assert.Equal(before, Cards());

        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Go(SectionID.Tournament_Group_Selection);
        Assert.Equal(before[1], Cards()[0]);

        static EventCategories Category(string key) => key == "hunt" ? EventCategories.Standard : EventCategories.Playerlifecycle;

        static List<string> Cards() => [.. Scenes.FindAll<TournamentSelectionCarouselWidget>().Where(static card => card.IsActiveAndEnabled && card.Context != null)
            .OrderByDescending(static card => card.CachedRect.ScreenRect.Min.Y).ThenBy(static card => card.CachedRect.ScreenRect.Min.X).Select(static card => card.Context.GetEventNameId())];
    }

    [Fact]
    public void TheKeysGoOnAtTheEventThatWasLookedAtWhereverItStandsNow()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event kolms_wager begin 0 90000");
        _bench.Control("event hunt begin -90000 80000");
        Open(SectionID.Tournament_Group_Selection, "Kolm’s Wager");
        _bench.Pass(1);
        _bench.Press(Key.Tab);
        var card = Card("kolms_wager")!;
        var place = card.CachedRect.ScreenRect.Center;
        EventSystem.Current!.Select(card.GetComponentsInChildren<Button>().Single(static button => button.Name == "go").SceneObject);
        _bench.Pass(0.5f);
        _bench.Press(Key.Enter);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.Control("event hunt begin 0 90000");
        _bench.StepUntil(static () => TournamentManager.Instance.TryGetTournaments(EventCategories.Standard, out var events) && events.Any(static shown => shown.ConfigId == "hunt"), 600);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Tournament_Group_Selection);
        _bench.Pass(2);
        Assert.True(place != Card("kolms_wager")!.CachedRect.ScreenRect.Center, string.Join(' ', Scenes.FindAll<TournamentSelectionCarouselWidget>().Select(static card => $"{card.Context?.GetEventNameId()} {card.CachedRect.ScreenRect.Center}")));
        Assert.Equal(Card("kolms_wager"), EventSystem.Current.Selected!.GetComponentInParent<TournamentSelectionCarouselWidget>());

        static TournamentSelectionCarouselWidget? Card(string key) => Scenes.FindAll<TournamentSelectionCarouselWidget>().Find(card => card.IsActiveAndEnabled && card.Context?.GetEventNameId() == key);
    }

    /// <summary>Only an answer says that nobody has points yet.</summary>
    [Fact]
    public void ARankingThatCannotBeHadIsNotCalledEmpty()
    {
        _bench.Tolerate("rankings");
        _bench.BeginWith("module 25 1");
        _bench.Control("event lamp_race begin 0 90000");
        Open(SectionID.Tournament_Group_Selection, "TAKE PART");
        _bench.Control("answer event/rankings 503");
        TournamentManager.Instance.GoToTournamentDetails(Known("lamp_race").EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(() =>
        {
            Assert.False(_bench.Shows("ranks/nobody"));
            return _bench.Shows("ranks/away");
        }, 60);
        _bench.Control("heal");
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Tournament_Group_Selection);

        // An event with steps has a ranking, too.
        _bench.Control("event hunt begin -40000 90000");
        _bench.StepUntil(static () => TournamentManager.Instance.TryGetTournaments(EventCategories.Standard, out var events) && events.Any(static known => known.ConfigId == "hunt"), 60);
        TournamentManager.Instance.GoToTournamentDetails(Known("hunt").EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(() => _bench.Shows("now/all"));
        _bench.Pass(1);
        _bench.Click("now/all");
        _bench.Await(SectionID.Tournament_Leaderboard);
        _bench.StepUntil(static () => Known("hunt").TopRanks.Count > 0);
    }

    /// <summary>From whatever screen the player reads them.</summary>
    [Fact]
    public void NewsOfAnEventLeadToIt()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event lamp_race begin 0 90000");
        Open(SectionID.InventoryList, null);
        PassTenMinutes();
        _bench.Control("event first_week points 20");
        _bench.StepUntil(static () => Scenes.FindAll<StandardToastWidget>().Any(static news => news.Context is TournamentToast), 120);
        _bench.Pass(0.5f);
        _bench.Click("banner/body");
        _bench.Await(SectionID.Tournament_Detail);

        // Also from another event's page.
        var first = _bench.TextOf("about/title");
        TournamentManager.Instance.GoToTournamentDetails(Known("lamp_race").EventId);
        _bench.StepUntil(() => _bench.Shows("about/title") && _bench.TextOf("about/title") != first);
    }

    /// <summary>Nearly every deed brings points: players who have just read of some hear of the next ones after a while, as one sum.</summary>
    [Fact]
    public void PointsThatComeOftenAreToldTogether()
    {
        Open(SectionID.InventoryList, null);
        PassTenMinutes();
        _bench.Control("event first_week points 20");
        _bench.StepUntil(() => _bench.Texts.Contains("Your First Week: +20 points"), 120);
        foreach (var points in new[] { 3, 4 })
        {
            var before = Score();
            _bench.Control($"event first_week points {points}");
            _bench.StepUntil(() => Score() == before + points);
            _bench.Pass(10);
        }

        PassTenMinutes();
        _bench.Control("event first_week points 5");
        _bench.StepUntil(() => _bench.Texts.Contains("Your First Week: +12 points"), 120);

        static double Score() => Known("first_week", EventCategories.Playerlifecycle).LocalPlayer!.ScoreDouble;
    }

    /// <summary>The banner has room for four names.</summary>
    [Fact]
    public void NewsOfPointsNameAsManyEventsAsFit()
    {
        string[] events = ["hunt", "freight", "season_week"];
        foreach (var name in events)
            _bench.Control($"event {name} begin 0 90000");
        Open(SectionID.InventoryList, null);
        foreach (var name in events)
            _bench.Control($"event {name} points 2");
        _bench.Pass(60);
        PassTenMinutes();
        _bench.Control("event first_week points 2");
        _bench.StepUntil(() => _bench.Texts.Contains("Points in 4 events"), 120);
        var told = _bench.Texts.Single(static text => text.Contains(" · "));
        Assert.Equal(4, told.Split(" · ").Count(static one => one.EndsWith("+2")));
    }

    /// <summary>Their letters are twice as wide.</summary>
    [Theory]
    [InlineData(Languages.Japanese)]
    [InlineData(Languages.Korean)]
    public void NewsOfPointsFitInWideLettersToo(Languages language)
    {
        string[] events = ["hunt", "freight", "season_week", "builders_station", "builders_lab", "builders_crew"];
        _bench.ArriveAtHome();
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)language);
        Preferences.Save();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give module 25 1");
            foreach (var name in events)
                _bench.Control($"event {name} begin 0 90000");
        });
        Open(SectionID.InventoryList, null);
        foreach (var name in events)
            _bench.Control($"event {name} points 12");
        _bench.Pass(60);
        PassTenMinutes();
        _bench.Control("event first_week points 12");
        Label? told = null;
        _bench.StepUntil(() => (told = Scenes.FindAll<Label>().Find(static label => label.Layout.Text.Contains(" · "))) != null, 120);
        Assert.False(told!.Layout.Truncated, told.Layout.Text);
    }

    /// <summary>The lower row pays whoever has the sparks; the upper one wants the warrant, and then pays for all that was reached before.</summary>
    [Fact]
    public void ASeasonPaysOnBothSidesOfTheWay()
    {
        _bench.Control("event season_lamps begin 0 90000");
        _bench.Control("event season_lamps_premium begin 0 90000");
        Open(SectionID.BattlePass_Main, null);
        var season = TournamentManager.Instance.GetActiveBattlePasses().Single(static season => season.FreeEvent!.ConfigId == "season_lamps");
        var sparks = season.FreeTierRewardsList[1].Tier!.HighScore;
        _bench.Control($"event season_lamps points {sparks}");
        _bench.Control($"event season_lamps_premium points {sparks}");
        _bench.StepUntil(() => season.GetClaimableRewardsCount() == 2);
        Assert.Equal(BattleRewardContainerWidget.State.UnlockedFreeLockedPremium, StateOf(season, 0));
        Assert.Equal(BattleRewardContainerWidget.State.LockedFreeLockedPremiumNoPass, StateOf(season, 2));

        _bench.Control("give resource 453 1");
        _bench.StepUntil(season.HasPremiumBattlePass);
        Assert.Equal(BattleRewardContainerWidget.State.UnlockedFreeUnlockedPremium, StateOf(season, 1));

        // At the end there is no next step, but the whole way.
        var last = season.FreeTierRewardsList[^1].Tier!.HighScore;
        _bench.Control($"event season_lamps points {last}");
        _bench.StepUntil(() => _bench.Texts.Contains($"{last:N0} of {last:N0}"));
    }

    /// <summary>The way back leads to where the warrant was bought, not through the list of its contents.</summary>
    [Fact]
    public void WhoeverBuysAWarrantSeesItsSeasonOpen()
    {
        _bench.Control("event season_lamps begin 0 90000");
        _bench.Control("event season_lamps_premium begin 0 90000");
        _bench.Control($"sale {LampWarrant} 0 90000");
        Open(SectionID.Tournament_Group_Selection, null);
        _bench.Control("give resource 1 1000");
        _bench.Pass(1);
        Assert.True(Hub.App.OpenUrl($"drevan://link/shop/offer?id={LampWarrant}"));
        _bench.Await(SectionID.Shop_Showcase);
        _bench.Pass(1);
        var purse = ShopPlay.Owned(ShopPlay.Lumerac);
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Summary);
        _bench.StepUntil(() => _bench.Shows("orders/done") && ShopPlay.Owned(ShopPlay.Lumerac) < purse);
        _bench.Click("orders/done");
        _bench.Await(SectionID.BattlePass_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("Every step brings you a second prize."));
        _bench.Pass(1);
        Hub.SectionManager.TriggerGoBackToLastValidSection(false);
        _bench.Await(SectionID.Tournament_Group_Selection);
    }

    /// <summary>Wherever somebody was there last. Only the way back finds the other tab.</summary>
    [Fact]
    public void TheSignOfAnEventAndTheMenuLeadToTheEvents()
    {
        _bench.ArriveAtHome();
        _bench.Control("sale 9501 0 90000");
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.ClickText("Fair stall");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Texts.Contains("Your First Week"));
        _bench.ClickText("Your First Week");
        _bench.Await(SectionID.Tournament_Group_Selection);
        Assert.True(_bench.Shows("events/viewport"));

        _bench.ClickText("Fair stall");
        _bench.Pass(1);
        _bench.Go(SectionID.InventoryList);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Tournament_Group_Selection);
        _bench.Pass(1);
        Assert.False(_bench.Shows("events/viewport"));
        _bench.GoHome();
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.Pass(1);
        Assert.True(_bench.Shows("events/viewport"));
    }

    [Fact]
    public void WhatIsOverLeavesTheStallWhileSomebodyLooksAtIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("sale 9501 0 20");
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.ClickText("Fair stall");
        _bench.StepUntil(() => _bench.Texts.Contains("2 offers"), 5);
        _bench.StepUntil(() => !_bench.Texts.Contains("2 offers"), 30);
        Assert.Contains("Lamp Warrant", _bench.Texts);
    }

    /// <summary>Another tab leads out of it, and the way back not into it again.</summary>
    [Fact]
    public void WhatLiesInTheWeekendStallIsListedOnTheScreenOfEvents()
    {
        _bench.ArriveAtHome();
        _bench.Control("sale 9501 0 90000");
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.Pass(1);
        // Nothing is put up there before somebody looks.
        Assert.DoesNotContain("LOOK INSIDE", _bench.Texts);
        _bench.ClickText("Fair stall");
        _bench.Pass(1);
        _bench.ClickText("LOOK INSIDE");
        _bench.Await(SectionID.Tournament_Store_Bucket_Content);
        _bench.StepUntil(() => _bench.Texts.Contains("Impounded Crate"));
        Assert.DoesNotContain("Lamp Warrant", _bench.Texts);
        _bench.Pass(1);
        _bench.ClickText("Season");
        _bench.Await(SectionID.Tournament_Group_Selection);
        _bench.Pass(1);
        Hub.SectionManager.TriggerGoBackToLastValidSection(false);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>Until then there is nothing to hurry for.</summary>
    [Fact]
    public void TheWeekendStallTellsHowLongItStaysOnceItIsOpen()
    {
        _bench.ArriveAtHome();
        _bench.Control("sale 9501 3600 90000");
        _bench.Control("sale 9502 7200 90000");
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.ClickText("Fair stall");
        _bench.StepUntil(() => _bench.Texts.Contains("LOOK INSIDE"));
        Assert.False(HasClock());
        _bench.Control("clock 3600");
        _bench.StepUntil(HasClock, 120);

        static bool HasClock() => Scenes.FindAll<BundleBucketWidget>().Single(static card => card.Context != null).SceneObject.Find("stage/ends")!.ActiveInHierarchy;
    }

    /// <summary>A single thing says what it is for, a crate also what may lie in it. Several things are listed.</summary>
    [Fact]
    public void APrizeTellsAboutItself()
    {
        _bench.Control("event last_gate begin 0 90000");
        Open(SectionID.Tournament_Group_Selection, "Your First Week");
        TournamentManager.Instance.GoToTournamentDetails(Known("first_week", EventCategories.Playerlifecycle).EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(() => _bench.Texts.Contains("For 600 points"));

        // Neighbours take no part in it, so there is nobody to be compared with.
        Assert.False(_bench.Shows("now/all"));
        _bench.ClickText("For 600 points");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Recommendations for officers", StringComparison.Ordinal)));
        _bench.Pass(1);
        _bench.Click("box/close");
        _bench.Pass(1);
        _bench.ClickText("For 200 points");
        _bench.StepUntil(() => _bench.Texts.Count(static text => text == "For 200 points") == 2);
        _bench.Pass(1);
        _bench.Click("box/collect");

        // The only winner of a race needs points for it.
        TournamentManager.Instance.GoToTournamentDetails(Known("last_gate").EventId);
        _bench.StepUntil(() => _bench.Shows("race/prizes"));
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<TournamentDetailRewardWidget>().Single(static prize => prize.Context?.IsForWinner == true).SceneObject.Find("place")!.GetComponent<Label>()!);
        _bench.StepUntil(() => _bench.Texts.Contains("For 5,000 points"));
    }

    [Fact]
    public void WhoeverComesBackToASeasonThatIsOverIsLedOn()
    {
        Open(SectionID.BattlePass_Main, null);
        _bench.Go(SectionID.Shop_List);
        foreach (var season in TournamentManager.Instance.GetActiveBattlePasses().ToList())
        {
            _bench.Control($"event {season.FreeEvent!.ConfigId} end");
            _bench.Control($"event {season.PremiumEvent!.ConfigId} end");
            TournamentManager.Instance.RefreshTournament(season.FreeEvent!);
        }

        _bench.StepUntil(static () => !TournamentManager.Instance.HasActiveBattlePasses());
        _bench.Expect("No active Battle Pass found");
        Hub.SectionManager.TriggerGoBackToLastValidSection(false);
        _bench.Await(SectionID.BattlePass_Main);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>Such an event has steps like one for a single player, and places like a race.</summary>
    [Fact]
    public void AlliancesThatWorkTogetherAreRanked()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give module 25 1");
            _bench.Control("alliance join AMBER");
            _bench.Control("event company_work begin 0 400000");
            _bench.Control("event company_work points 100");
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
        TournamentManager.Instance.GoToTournamentDetails(Known("company_work").EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(() => _bench.Shows("now/all"));
        _bench.Pass(1);
        _bench.Click("now/all");
        _bench.Await(SectionID.Tournament_Leaderboard);
        _bench.StepUntil(() => _bench.Asked("rankings/by_group") > 0);
    }

    /// <summary>Its members are still on their way when the page asks for the points.</summary>
    [Fact]
    public void WhoHasJustJoinedAnAllianceReadsWhatItHasGathered()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Control("event company_work begin -90000 400000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
        _bench.Control("lose alliance/get_alliance");
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(11)!, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        TournamentManager.Instance.GoToTournamentDetails(Known("company_work").EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(static () => Known("company_work").LocalPlayer is { ScoreDouble: > 0, Position: > 0 }, 10);
        Assert.Null(AllianceManager.Instance.GetLocalAllianceProfile()!.LocalPlayer);
    }

    /// <summary>That is what the server pays them for.</summary>
    [Fact]
    public void WhoGoesToAnotherAllianceStaysInTheRowOfTheFormerOne()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            foreach (var command in new[] { "give module 25 1", "alliance join AMBER", "event company_work begin -90000 400000", "event company_work points 100" })
                _bench.Control(command);
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
        var former = AllianceManager.Instance.GetLocalAllianceProfileId();
        _bench.Control("alliance join SALT");
        _bench.StepUntil(() => AllianceManager.Instance.GetLocalAllianceProfile()?.LocalPlayer != null && AllianceManager.Instance.GetLocalAllianceProfileId() != former, 90);
        TournamentManager.Instance.GoToTournamentDetails(Known("company_work").EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(static () => Known("company_work").TopRanks.Count > 1);
        var (own, row) = (Known("company_work").LocalPlayer!, Known("company_work").TopRanks.Single(row => row.Id == $"{former}"));
        Assert.Equal((row.Id, row.ScoreDouble, row.Position), (own.Id, own.ScoreDouble, own.Position));
        Assert.Same(row, Known("company_work").TopRanks.Single(static row => row.IsLocal));
    }

    /// <summary>The prizes are still theirs.</summary>
    [Fact]
    public void WhoHasEndedTheirAllianceReadsItsNameInTheRanking()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "level 20", "module 25 1", "resource 1 100000", "resource 2 1000" })
            _bench.Control("give " + gift);
        AllianceManager.Instance.CreateAlliance(new Vantro.OrvexServer.Models.AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()?.LocalPlayer != null);
        _bench.Restart("MasterScene", _ =>
        {
            foreach (var command in new[] { "event company_work begin -90000 400000", "event company_work points 100", "alliance join AMBER" })
                _bench.Control(command);
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
        _bench.Go(SectionID.Tournament_Leaderboard, Known("company_work"));
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Owls of Weir", StringComparison.Ordinal)), 10);
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains("Unknown", StringComparison.Ordinal));
    }

    [Fact]
    public void WhoComesTooLateForARaceReadsSoAtOnce()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event lamp_race begin 0 90000");
        Open(SectionID.Tournament_Group_Selection, "TAKE PART");
        _bench.Pass(1);
        _bench.Control("event lamp_race end");
        _bench.ClickText("TAKE PART");
        _bench.StepUntil(() => _bench.Texts.Contains("Nobody can join this right now."), 3);
        Assert.Equal(1, _bench.Asked("event/register"));
    }

    /// <summary>The first point makes all prizes theirs that the alliance has reached, and the server pays nobody else.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasNoPointOfTheirOwnReadsWhatTheAlliancesPrizesTake(bool hasEarnedAlone)
    {
        const string Missing = "One point of your own, and these prizes are yours, too.";
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give module 25 1");
            _bench.Control("event company_work begin -345600 450000");
            if (hasEarnedAlone)
                _bench.Control("event company_work points 100");
            _bench.Control("alliance join AMBER");
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
        Open(SectionID.Tournament_Group_Selection, Missing);
        TournamentManager.Instance.GoToTournamentDetails(Known("company_work").EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.StepUntil(() => _bench.Texts.Contains(Missing));
        Assert.DoesNotContain("Yours!", _bench.Texts);
        _bench.Control("event company_work points 1");
        _bench.StepUntil(() => _bench.Shows("about/go") && _bench.TextOf("about/go") == "COLLECT");
        Assert.Equal((2, false), (_bench.Texts.Count(static text => text == "Yours!"), _bench.Texts.Contains(Missing)));
    }

    private static BattleRewardContainerWidget.State StateOf(BattlePassEvents season, int step) => BattleRewardContainerWidget.StateOf(new BattlePassSectionContext(season).RewardContexts[step]);

    private static ITournament Known(string key, EventCategories? category = null) =>
        TournamentManager.Instance.TryGetTournaments(category ?? EventCategories.Standard, out var events) ? events.Single(known => known.ConfigId == key) : throw new InvalidOperationException(key);

    /// <summary>Points aren't told more often.</summary>
    private void PassTenMinutes()
    {
        var frame = _bench.Frame;
        _bench.Frame = 1;
        _bench.Pass(601);
        _bench.Frame = frame;
    }

    private void Open(SectionID section, string? words)
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(() => TournamentManager.Instance.HasActiveBattlePasses() && TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
        _bench.Go(section);
        if (words != null)
            _bench.StepUntil(() => _bench.Texts.Contains(words));
    }
}
