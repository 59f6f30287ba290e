using System;
using System.Globalization;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Missions;
using Vantro.Orvex.SharedFeatures.UI.Widgets;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;

namespace Orvex.Game.Tests.Client;

/// <summary>The missions' own screen: what there is, what was put aside, and what can be begun at a planet.</summary>
[Collection("one client")]
public sealed class MissionScreenTests : IDisposable
{
    private const int TryBeforeYouBuy = 5301;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AMissionIsPutAsideTakenUpAgainAndPaidOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {TryBeforeYouBuy}");
        Listen();
        _bench.Click("missions");
        _bench.Await(SectionID.Missions_AcceptedList);
        _bench.StepUntil(() => _bench.Shows("marks/archive"));
        Assert.Contains("Start mining hydrocarbon", _bench.Texts);
        Assert.Equal("Just dock at a well and look satisfied. That’s all. It doesn’t even have to work.", _bench.TextOf("said/what"));

        // The list is empty then, and the way to what was put aside is open.
        _bench.ClickText("SHELVE");
        _bench.StepUntil(() => _bench.Texts.Contains("Mission shelved. Press SHELVED to find it again."), 3);
        _bench.StepUntil(() => _bench.Shows("list/away"));
        _bench.Click("list/away");
        _bench.StepUntil(() => _bench.Texts.Contains("RESUME"));
        _bench.ClickText("RESUME");
        _bench.StepUntil(() => _bench.Shows("marks/archive"));

        _bench.Control($"mission {TryBeforeYouBuy}");
        _bench.StepUntil(() => _bench.Texts.Contains("COLLECT"));
        var (pay, purse) = (Pay(), ShopPlay.Owned(Pay().RefId));
        var words = ((RectTransform)_bench.Find("mission/told").Transform).ScreenRect;
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() => !MissionManager.Instance.IsMissionActive(TryBeforeYouBuy));
        // The next mission is read while the pay is still on its way.
        var cards = Scenes.FindAll<FlyByComponent>();
        Assert.NotEmpty(cards);
        Assert.DoesNotContain(cards, card => ((RectTransform)card.Transform).ScreenRect.Overlaps(words));
        _bench.Pass(2);
        Assert.Equal((1, purse + pay.Count), (_bench.Asked("complete_mission"), ShopPlay.Owned(pay.RefId)));
        Assert.Equal(SectionID.Missions_AcceptedList, Hub.SectionManager.CurrentSection);
    }

    /// <summary>Until the next start it was in neither list.</summary>
    [Fact]
    public void AMissionThatWasTakenUpAgainOnAnotherDeviceIsBackInTheList()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {TryBeforeYouBuy}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(TryBeforeYouBuy));
        MissionManager.Instance.ArchiveMission(TryBeforeYouBuy, fireEvent: true);
        _bench.Pass(2);
        _bench.SaveElsewhere(CloudSectionType.ArchivedMissions, static _ => new ArchivedMissions());
        _bench.StepUntil(static () => MissionManager.Instance.GetUnarchivedMissions().Exists(static mission => mission.Id == TryBeforeYouBuy), 5);

        _bench.SaveElsewhere(CloudSectionType.ArchivedMissions, static _ => new ArchivedMissions { MissionIds = { TryBeforeYouBuy } });
        _bench.StepUntil(static () => MissionManager.Instance.GetArchivedMissions().Exists(static mission => mission.Id == TryBeforeYouBuy), 5);
    }

    /// <summary>Beside the metal Brock was a "+1".</summary>
    [Fact]
    public void WhoComesAboardHasANameAndNoNumber()
    {
        const int Crane = 5005;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {Crane}");
        _bench.LeaveFor(SectionID.Missions_AcceptedList);
        _bench.StepUntil(() => _bench.Texts.Contains("+200"));
        Assert.Equal(["+200", "Brock"], Scenes.FindAll<InventoryItemInfoWidget>().Where(static thing => thing.IsActiveAndEnabled)
            .Select(static thing => thing.GetComponentInChildren<Label>()!.Layout.Text).Order());
    }

    /// <summary>Else the second time would take the star back.</summary>
    [Fact]
    public void AMissionThatIsShownTwiceHearsOfItsStarOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {TryBeforeYouBuy}");
        _bench.Click("missions");
        _bench.Await(SectionID.Missions_AcceptedList);
        _bench.StepUntil(() => _bench.Shows("marks/star"));
        var shown = _bench.Find("both/mission").GetComponent<MissionInfoWidget>()!;
        shown.BindDataContext(null, shown.Context);
        _bench.Click("marks/star");
        Assert.True(shown.Context.IsFavourite);
    }

    [Fact]
    public void BackLeadsToTheMissionThatWasReadThere()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var mission in new[] { TryBeforeYouBuy, 5302 })
            _bench.Control($"give mission {mission}");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Count == 2);
        _bench.Go(SectionID.Missions_AcceptedList);
        var shown = MissionManager.Instance.GetSectionContext(false);
        shown.CurrentIndex = 1;
        var read = shown.SelectedMission;
        _bench.Go(SectionID.GameSettings);
        _bench.Go(SectionID.Missions_AcceptedList);
        shown.CurrentIndex = 0;
        foreach (var page in new[] { SectionID.GameSettings, SectionID.Missions_AcceptedList })
        {
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
            _bench.Await(page);
        }

        Assert.Equal(read, shown.SelectedMission);
    }

    /// <summary>The list is long, and others come and go meanwhile.</summary>
    [Fact]
    public void WhoeverReadsAboutAMissionGoesOnReading()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var mission in new[] { TryBeforeYouBuy, 5302, 5303, 5304 })
            _bench.Control($"give mission {mission}");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Count == 4);
        _bench.LeaveFor(SectionID.Missions_AcceptedList);
        _bench.Await(SectionID.Missions_AcceptedList);
        var shown = MissionManager.Instance.GetSectionContext(false);
        shown.CurrentIndex = 2;
        _bench.Pass(1);
        var (read, before, last) = (shown.Missions[2], shown.Missions[0], shown.Missions[3]);
        var isLedAway = false;
        shown.DirtyFlagsObservable.Subscribe(_ => isLedAway = true, MissionContext.DirtyFlagsConsts.SELECTED_MISSION);
        MissionManager.Instance.ArchiveMission(before.Id, fireEvent: true);
        _bench.Pass(1);
        Assert.Equal((3, read, 1, false), (shown.ListCount, shown.SelectedMission, shown.CurrentIndex, isLedAway));

        // Whoever puts away what they read about sees the one above.
        shown.CurrentIndex = 2;
        MissionManager.Instance.ArchiveMission(last.Id, fireEvent: true);
        _bench.Pass(1);
        Assert.Equal(read, shown.SelectedMission);

        // A favourite stands at the top, and is put away from there.
        MissionManager.Instance.UnarchiveMission(last.Id, fireEvent: true);
        MissionManager.Instance.FavouriteMission(last.Id, fireEvent: true);
        Assert.Equal((3, 0, last), (shown.ListCount, shown.CurrentIndex, shown.SelectedMission));
        var next = shown.Missions[1];
        MissionManager.Instance.ArchiveMission(last.Id, fireEvent: true);
        _bench.Pass(1);
        Assert.Equal(next, shown.SelectedMission);

        // Those that were put away are read in the same way.
        _bench.Click("list/away");
        _bench.StepUntil(() => shown is { CurrentListView: MissionListView.Archived, ListCount: 2 });
        shown.CurrentIndex = 1;
        _bench.Control("give mission 5305");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Count == 5);
        _bench.Pass(1);
        Assert.Equal(1, shown.CurrentIndex);
    }

    [Fact]
    public void ATabShowsTheKeyThatLeadsThere()
    {
        _bench.ArriveAtHome();
        _bench.Click("missions");
        _bench.Await(SectionID.Missions_AcceptedList);
        _bench.Press(Key.F1);
        _bench.StepUntil(() => _bench.Shows("tab/cap"));
        Assert.Equal("Q", _bench.TextOf("tab/cap/key"));
    }

    [Fact]
    public void TheLogHasWhatTheyWereAskedBeforeWhatTheyDecidedAndGave()
    {
        const int TwoClaims = 5010;
        string[] told = ["Your station, your word. Who takes him?", "Let Adeyo buy him free", "I cover his debts, you cover the metal. Five hundred. I round down for friends.", "500 Ironvar, handed over."];
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {TwoClaims}");
        foreach (var choice in (string[])["", "", " 2", ""])
            _bench.Control($"mission {TwoClaims}{choice}");
        _bench.Click("missions");
        _bench.Await(SectionID.Missions_AcceptedList);
        _bench.Click("marks/said");
        _bench.Pass(1);
        Assert.Equal(told, Scenes.FindAll<MissionDialogueListItemWidget>().Select(static entry => entry.SceneObject.GetComponentsInChildren<Label>().Last().Layout.Text).SkipWhile(line => line != told[0]).Take(told.Length));
    }

    /// <summary>Nobody talks on the page, and the end of a talk stood there before it had begun.</summary>
    [Fact]
    public void CardAndLogHaveOnlyWhatWasSaid()
    {
        const int Crane = 5004;
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {Crane}");
        _bench.StepUntilItLasts(() => _bench.Shows("marks/said"));
        Assert.False(_bench.Shows("said/what"));
        _bench.Click("marks/said");
        _bench.Pass(1);
        Assert.Empty(Scenes.FindAll<MissionDialogueListItemWidget>());

        _bench.Press(Key.Escape);
        _bench.Press(Key.Escape);
        for (var line = 0; line < 3; line++)
        {
            _bench.StepUntil(() => _bench.Shows("talk/words") && PlayBench.TakesClicks(_bench.Find("skip")));
            _bench.Click("skip");
            _bench.Pass(1);
        }

        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.StepUntil(() => _bench.Shows("said/what") && _bench.TextOf("said/what").StartsWith("He’s said more today", StringComparison.Ordinal));
    }

    /// <summary>The server tells of it once a minute.</summary>
    [Fact]
    public void WhatAFleetDigsForAMissionIsCountedAsItIsDug()
    {
        const int Ore = 5004;
        const long Mine = 100107;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var gift in new[] { "module 18 1", "ship 4", $"mission {Ore}" })
            _bench.Control($"give {gift}");
        _bench.Control("send 1001");
        _bench.StepUntil(static () => Miner is { CurrentState: FleetState.IdleInSpace }, 200);
        var server = _bench.Server;
        var before = server.Get<Database>().InTransaction(() =>
        {
            var (miner, miners, now) = (server.Get<DeployedFleets>().Find(Miner!.ID)!, server.Get<Miners>(), server.Get<ServerClock>().Now);
            miners.Dock(miner, server.Get<DockingPoints>().Find(miner.Instance, Mine * 10), now.AddSeconds(-10));
            miners.Leave(miner, now);
            miners.Dock(miner, server.Get<DockingPoints>().Find(miner.Instance, Mine * 10), now);
            return miner.Cargo.Values.Sum();
        });
        _bench.StepUntil(static () => Miner!.IsMining);
        _bench.Click("missions");
        _bench.Await(SectionID.Missions_AcceptedList);
        _bench.Pass(20);
        var (dug, speed) = (Miner!.MiningData!.AmountMined, Miner.MiningData.MiningSpeed);
        Assert.True(before > 10 && dug > 10);
        var shown = int.Parse(_bench.TextOf("bar/number").Split(' ')[0], CultureInfo.InvariantCulture);
        Assert.InRange(shown, before + dug - speed - 1, before + dug);
        Assert.InRange(MinedGoal.TimeLeft(Miner)!.RemainingTime.TotalSeconds, (60 - before - dug) / speed - 1, (60 - before - dug) / speed + 2);
    }

    /// <summary>Before the answer comes, and also twice within a frame.</summary>
    [Fact]
    public void WhoPressesTwiceIsPaidOnceAndReadsOfNoError()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {TryBeforeYouBuy}");
        _bench.Control($"mission {TryBeforeYouBuy}");
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        var (pay, purse) = (Pay(), ShopPlay.Owned(Pay().RefId));
        _bench.Control("delay complete_mission 15");
        _bench.Click("notice/order/lead");

        _bench.LeaveFor(SectionID.Missions_AcceptedList);
        _bench.StepUntil(() => Collect() != null);
        _bench.Pass(2);
        var button = ((RectTransform)Collect()!.Transform).ScreenRect.Center;
        for (var clicks = 0; clicks < 3; clicks++)
        {
            InputQueue.Push(InputEvent.MouseMove(button));
            InputQueue.Push(InputEvent.MouseDown());
            InputQueue.Push(InputEvent.MouseUp());
            _bench.Step(clicks);
        }

        // The gifts fly first, and the server is asked then.
        _bench.Pass(3);
        Assert.False(_bench.Shows("box/answers"));
        _bench.Control("heal");
        _bench.StepUntil(() => !MissionManager.Instance.IsMissionActive(TryBeforeYouBuy));
        _bench.Pass(2);
        Assert.Equal((1, purse + pay.Count), (_bench.Asked("complete_mission"), ShopPlay.Owned(pay.RefId)));

        static Label? Collect() => Scenes.FindAll<Label>().Find(static label => label.Layout.Text == "COLLECT" && PlayBench.TakesClicks(label.SceneObject));
    }

    /// <summary>Daily goals have no details, but are a list of the same screen. An error that the client logs fails it too.</summary>
    [Fact]
    public void FromAMissionOneGetsToTheGoalsOfTheDay()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {TryBeforeYouBuy}");
        Listen();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Dailygoals]));
        _bench.Click("missions");
        _bench.Await(SectionID.Missions_AcceptedList);
        _bench.StepUntil(() => _bench.Shows("marks/archive"));
        _bench.ClickText("Today");
        _bench.Await(SectionID.Missions_DailyGoals);
        _bench.StepUntil(() => _bench.Texts.Contains("GO"));
        Assert.Equal("Today", _bench.TextOf("header/title"));
    }

    /// <summary>Where one of the player's ships is, an offer can be taken, and the first words come outside.</summary>
    [Fact]
    public void AnOfferIsReadAndTaken()
    {
        _bench.ArriveAtHome();
        var planet = new NodeAddress(1001, 100103);

        // As the map does on the way there.
        GameWorldEvents.TriggerSystemNodeLoadedEvent(planet.System);
        _bench.Pass(1);
        Assert.True(MissionManager.Instance.TryGetSectionMeta(MissionListView.Available, planet, out var offers));
        _bench.LeaveFor(SectionID.Missions_AvailableList, offers);
        _bench.StepUntil(() => _bench.Texts.Contains("Start mining hydrocarbon"));
        _bench.StepUntil(() => _bench.Texts.Contains("ACCEPT"));
        _bench.ClickText("ACCEPT");
        _bench.Await(SectionID.Starbase_Exterior);
        Listen();
        Assert.True(MissionManager.Instance.IsMissionActive(TryBeforeYouBuy));
    }

    [Fact]
    public void AnOfferSaysHowWellAFactionHasToLikeThePlayer()
    {
        _bench.ArriveAtHome();
        var planet = new NodeAddress(1212, 121203);
        _bench.Control($"send {planet.System}");
        _bench.Control("clock 3600");
        _bench.StepUntil(() => GalaxyNode.Galaxy.GetGalaxyNodeWithId(planet.System).IsViewable, 120);
        _bench.OpenMap(new NodeAddress(planet.System));
        MissionsSectionMeta? offers = null;
        _bench.StepUntil(() => MissionManager.Instance.TryGetSectionMeta(MissionListView.Available, planet, out offers));
        _bench.LeaveFor(SectionID.Missions_AvailableList, offers);
        _bench.StepUntil(() => _bench.Texts.Contains("Karsk Dominion: Neutral or better"));
    }

    [Fact]
    public void AnOfferSaysThatAShipHasToBeThere()
    {
        _bench.ArriveAtHome();
        var planet = new NodeAddress(1002, 100203);
        _bench.Frame = 0.2f;
        foreach (var star in new[] { planet.System, 1001 })
        {
            _bench.Control($"send {star}");
            _bench.StepUntil(() => FleetsManager.Instance.GetAllPlayerFleets()[0] is { CurrentState: FleetState.IdleInSpace } fleet && fleet.Address.System == star, 600);
        }

        _bench.OpenMap(new NodeAddress(planet.System));
        MissionsSectionMeta? offers = null;
        _bench.StepUntil(() => MissionManager.Instance.TryGetSectionMeta(MissionListView.Available, planet, out offers));
        _bench.LeaveFor(SectionID.Missions_AvailableList, offers);
        _bench.StepUntil(() => _bench.Texts.Contains("ACCEPT"));
        _bench.StepUntil(() => _bench.Texts.Contains("One of your ships has to be there."), 3);
    }

    private void Listen()
    {
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        while (MissionManager.Instance.MissionDialogueActive)
        {
            _bench.Pass(1);
            if (DialogueSystem.IsDialogueActive() && PlayBench.TakesClicks(_bench.Find("skip")))
                _bench.Click("skip");
        }

        _bench.Pass(1);
    }

    private static FleetPlayerData? Miner => FleetsManager.Instance.GetAllPlayerFleets().Find(static fleet => fleet is { HasShip: true, HullType: HullType.Survey });

    /// <summary>What the mission brings.</summary>
    private static InventoryItem Pay() => MissionManager.Instance.GetActiveMissions().Single(static mission => mission.SpecId == TryBeforeYouBuy).GetRewards(RewardTypes.All)!
        .First(static item => item.ItemType == InventoryItemType.InventoryResource);
}
