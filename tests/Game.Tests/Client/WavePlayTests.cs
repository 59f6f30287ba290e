using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.RTC;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.WaveDefense;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>A star that is held against waves, as its player sees it.</summary>
[Collection("one client")]
public sealed class WavePlayTests : IDisposable
{
    private const long Star = 1901;
    private const long Price = 5;

    private static readonly Vector3 FarAway = new(400, 0, 0);

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void NewsOfAStarThatTheGalaxyDoesntKnowIsLeftOut()
    {
        const long Unknown = 424242;
        _bench.ArriveAtHome();
        var told = new WaveDefenseDataContainer(new WaveDefenseEventContainer(), null, static () => null);
        foreach (var star in new[] { Star, Unknown })
            told.ParseWaveDefenseStateJson(new RealtimeDataPayload { Data = $"{{\"system_id\":{star},\"status\":1}}" }, false, OrvexApp.Service<GameWorldService>());
        Assert.Equal(Star, Assert.Single(told.WaveDefenses.Values).GalaxyNode.ID);
    }

    [Fact]
    public void WhoIsAwayWhenAStarIsHeldHearsOfItLaterAndFindsAHarderChallenge()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 12");
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7 3 15");
        _bench.Control($"give resource {Price} 900");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Waves.TryGetWaveDefenseData(Star, out var star) && star is { ChallengeSpec: not null, Status: WaveDefenseStatus.Idle });
        var first = Place.ChallengeSpec!.Id;

        // The price is for the player, not for each ship.
        var fleets = FleetsManager.Instance.GetAllPlayerFleets().Where(static fleet => fleet.CanLaunch).Take(2).ToList();
        Waves.CreateOrJoinWaveDefense(Star, fleets[0], null);
        _bench.StepUntil(static () => Waves.GetCurrentWaveDefense() is { Status: WaveDefenseStatus.FormingParty } && Waves.GetLocalPlayerFleetsCount() == 1);
        _bench.StepUntil(() => _bench.Texts.Contains("Defending"));
        SpendAll();
        _bench.StepUntil(static () => !Place.ResourceCostData!.CanAfford);
        Waves.CreateOrJoinWaveDefense(Star, fleets[1], null);
        _bench.StepUntil(static () => Waves.GetLocalPlayerFleetsCount() == 2);

        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("wave begin");
            _bench.Control("wave win");
            _bench.Control("clock 20");
        });
        _bench.Await(SectionID.WaveDefense_Rewards);
        Assert.True(Waves.GetLastWaveDefenseEndData()!.IsVictory);
        Assert.Contains(Waves.GetLastWaveDefenseEndData()!.Rewards!, static reward => reward is { Type: InventoryItemType.InventoryChest, IdRefs.LocaId: > 0 });
        _bench.Click("box/collect");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => Waves.GetCurrentWaveDefense() == null && Place is { Status: WaveDefenseStatus.Idle, ChallengeSpec.Id: var next } && next == first + 1);
        Assert.Equal((first + 1, first + 1), (Place.WavesSpec!.Id, Place.WaveRewardSpec!.Id));

        // And who only had no line, too.
        _bench.Control($"give resource {Price} 900");
        _bench.StepUntil(static () => Place.ResourceCostData!.CanAfford);
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.CanLaunch), null);
        _bench.StepUntil(static () => Waves.GetCurrentWaveDefense() is { Status: WaveDefenseStatus.FormingParty });
        _bench.Tolerate("WebSocket got error");
        _bench.Control("cut game");
        _bench.Control("wave begin");
        _bench.Control("wave win");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.WaveDefense_Rewards, 90);
        _bench.StepUntil(() => Place is { Status: WaveDefenseStatus.Idle, ChallengeSpec.Id: var next } && next == first + 2, 90);

        // And who closes the game before they can have read it, but nobody twice.
        _bench.Restart("MasterScene");
        _bench.Await(SectionID.WaveDefense_Rewards);
        _bench.Pass(25);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.PassWithout(static () => SectionID.WaveDefense_Rewards.IsCurrent, 7);
    }

    /// <summary>Nothing is offered there yet that two clicks could take.</summary>
    [Fact]
    public void WhoClicksWhileTheirMapOpensSendsNoOtherFleetToTheDefenders()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "level 12", "module 18 1", "ship 7 3 15", $"resource {Price} 900" })
            _bench.Control($"give {gift}");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Waves.TryGetWaveDefenseData(Star, out var star) && star is { ChallengeSpec: not null, Status: WaveDefenseStatus.Idle });
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().Last(static fleet => fleet.CanLaunch), null);
        _bench.StepUntil(static () => Waves.GetLocalPlayerFleetsCount() == 1);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(1);

        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(MapPlay.Home), default, false, false, null);
        for (var clicks = 0; clicks < 40; clicks++)
        {
            _bench.Click(Screen.Size / 2 + new Vector2(-200, 210));
            _bench.Pass(0.1f);
        }

        _bench.Pass(1);
        Assert.Equal(1, Waves.GetLocalPlayerFleetsCount());
    }

    [Fact]
    public void TheFirstWaveIsAnnouncedAlsoToWhoHasJustLost()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 12");
        _bench.Control("give ship 7 3 15");
        _bench.Control($"give resource {Price} 900");
        for (var defence = 0; defence < 2; defence++)
        {
            _bench.StepUntil(static () => Waves.TryGetWaveDefenseData(Star, out var star)
                && star is { Status: WaveDefenseStatus.Idle, ResourceCostData.CanAfford: true } && Waves.GetLocalPlayerFleetsCount() == 0);

            // Whoever doesn't come from the station isn't told which system this is, but hears of the waves.
            _bench.Go(SectionID.Inbox_Main);
            Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.CanLaunch), null);
            _bench.Await(SectionID.Navigation_System);

            // The star's name has its place where the waves are told of.
            Assert.True(_bench.Shows("waves/panel") && !_bench.Shows("center/place"));
            Assert.True(PlayBench.TakesClicks(_bench.Find("waves/panel")), "Whoever presses it would press the map beneath.");
            _bench.Control("wave begin");
            _bench.StepUntil(static () => Place.OngoingChallenge?.WaveOngoingPhase == WaveDefenseOnGoingPhase.Incoming);

            // Other news come below those words.
            _bench.StepUntil(() => _bench.Shows("info/wave/number"));
            ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
            _bench.StepUntil(() => _bench.Shows("banner/body"), 3);
            _bench.Pass(1);
            Assert.False(Area("banner/body").Overlaps(Area("info/wave")));
            _bench.Control("wave lose");
            _bench.Await(SectionID.WaveDefense_Rewards);
            _bench.Click("box/collect");
            _bench.Await(SectionID.Navigation_System);
        }
    }

    /// <summary>The map goes on meanwhile, but its labels don't.</summary>
    [Fact]
    public void WhoComesBackToADefendedStarSeesHowItStands()
    {
        GetReady();
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().Last(static fleet => fleet.CanLaunch), null);
        _bench.Await(SectionID.Navigation_System);
        _bench.Control("wave begin");
        _bench.StepUntil(static () => Place.OngoingChallenge != null);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.OpenMap(new NodeAddress(Star));
        _bench.Pass(2);
        Assert.Equal(1, Assert.Single(Scenes.FindAll<WaveDefenseCentralEntityHullWidget>()).CanvasGroup.Alpha);
    }

    /// <summary>Wherever the player looks meanwhile.</summary>
    [Fact]
    public void AFleetInAWavesFightCanBeFound()
    {
        GetReady();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets().Last(static fleet => fleet.CanLaunch);
        FleetsManager.Instance.SelectPlayerFleet(fleet);
        Waves.CreateOrJoinWaveDefense(Star, fleet, null);
        _bench.Await(SectionID.Navigation_System);
        _bench.Control("wave begin");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Battling, 200);
        MapPlay.Map.NavigationCamera.SetFocusPosition(fleet.SystemPosition + FarAway);
        _bench.Pass(1);
        Locate();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Battling, 200);
        Locate();
        _bench.Go(SectionID.Starbase_Exterior);
        Locate();

        // Nobody else can come now, and reads why.
        FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetAllPlayerFleets().First(static other => other.CurrentState == FleetState.Docked));
        _bench.Pass(1);
        _bench.Click(MapPlay.FreePlace());
        _bench.StepUntil(() => _bench.Shows("reason/reason") && _bench.TextOf("reason/reason") == "The waves have begun. Nobody joins now.");

        void Locate()
        {
            if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
            {
                _bench.Click(Scenes.FindAll<FleetBarItem>().First(item => item.Context == fleet).UiTransform!.ScreenRect.Center);
                _bench.Pass(1);
            }

            _bench.Click("orders/locate/main");
            _bench.Await(SectionID.Navigation_System);
            _bench.StepUntil(() => Vector3.Distance(NavigationSectionManager.Instance.NavigationTransitionAnimator.CurrentPosition, fleet.SystemPosition) < FarAway.X / 3, 5);
        }
    }

    [Fact]
    public void WhoGathersAtAStarCanCallAnotherFleetThere()
    {
        GetReady();
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().Last(static fleet => fleet.CanLaunch), null);
        _bench.Await(SectionID.Navigation_System);
        FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.CanLaunch));
        _bench.Pass(1);
        _bench.Click(MapPlay.FreePlace());
        _bench.StepUntil(() => _bench.Shows("join"), 5);
        _bench.Pass(1);
        Assert.Equal((false, false), (_bench.Shows("course/words/inside/way"), _bench.Shows("course/words/inside/there")));
        _bench.Click("join");
        _bench.StepUntil(static () => Waves.GetLocalPlayerFleetsCount() == 2);
    }

    /// <summary>Every half minute, though there was nothing to choose.</summary>
    [Fact]
    public void OnlyWhoHasAnotherFleetReadyIsRemindedThatItCanCome()
    {
        const string Reminder = "Another fleet can come: choose it and tap free space.";
        _bench.ArriveAtHome();
        _bench.Control("give level 12");
        _bench.Control($"give resource {Price} 900");
        _bench.StepUntil(static () => Waves.TryGetWaveDefenseData(Star, out var star) && star is { Status: WaveDefenseStatus.Idle, ResourceCostData.CanAfford: true });
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().Single(static fleet => fleet.CanLaunch), null);
        _bench.Await(SectionID.Navigation_System);
        _bench.PassWithout(() => _bench.Texts.Contains(Reminder), 20);
        var calm = Count();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7 3 15");
        _bench.StepUntil(() => _bench.Texts.Contains(Reminder), 40);
        // Nor did the number of ships stand out before.
        Assert.NotEqual(calm, Count());

        Color Count() => _bench.Find("who/ships").GetComponent<Label>()!.Color;
    }

    /// <summary>And whoever leaves meanwhile finds all ships elsewhere.</summary>
    [Fact]
    public void WhoGetsThroughIsSeenFightingAtTheMiddle()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 12");
        _bench.Control($"give resource {Price} 900");
        _bench.StepUntil(static () => Waves.TryGetWaveDefenseData(Star, out var star) && star is { Status: WaveDefenseStatus.Idle, ResourceCostData.CanAfford: true });
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.CanLaunch), null);
        _bench.Await(SectionID.Navigation_System);
        _bench.Control("wave begin");
        _bench.StepUntil(static () => Fighting().Any(), 240);
        var first = Fighting().First();
        _bench.PassWithout(() => !Fighting().Contains(first), 3.8f);
        _bench.StepUntil(() => !Fighting().Contains(first), 1);

        _bench.StepUntil(static () => Fighting().Any(), 240);
        _bench.OpenMapAtHome();
        _bench.PassWithout(static () => Scenes.FindAll<NavigationFleetEntity>(includeInactive: true).Any(static ship => ship.Data != null && !ship.SceneObject.ActiveSelf), 8);

        static IEnumerable<NavigationFleetEntity> Fighting() => Scenes.FindAll<NavigationBattleEntity>()
            .Where(static fight => fight.InjectedOtherStarbase != null).Select(static fight => fight.InjectedFleet!);
    }

    /// <summary>Also by who double-clicks.</summary>
    [Fact]
    public void ThePriceOfADefenceIsReadBeforeItIsPaid()
    {
        const string Go = "WaveDefenseObjectViewerWidget/orders/go";
        GetReady();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        MapPlay.Map.NavigationCamera.SetFocusPosition(GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).GalaxyPosition);
        _bench.Pass(2);
        _bench.Tap(POI.Get(Star)!);
        _bench.StepUntil(() => _bench.Shows(Go));
        _bench.Pass(1);
        // The button may move aside, and the mouse with it.
        for (var click = 0; click < 2; click++)
            _bench.Click(Area(Go).Center);
        _bench.Pass(2);
        Assert.True(_bench.Shows("said/about"));
        Assert.Null(Waves.GetCurrentWaveDefense());
        _bench.Click(Go);
        _bench.StepUntil(static () => Waves.GetCurrentWaveDefense() != null);
    }

    [Fact]
    public void TheListOfRewardsStaysOpenWhileTheDefenceGoesOn()
    {
        GetReady();
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().Last(static fleet => fleet.CanLaunch), null);
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(static () => POI.GetOfType(Star, InteractableType.WaveDefenseCentralEntity) != null);
        _bench.Pass(1);
        MapPlay.Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(Star, InteractableType.WaveDefenseCentralEntity)!);
        _bench.StepUntil(() => _bench.Shows("more/seeRewards"));
        _bench.Pass(1);
        _bench.Click("more/seeRewards");
        _bench.StepUntil(() => _bench.Shows("rewards/close"));
        _bench.Control("wave begin");
        _bench.StepUntil(static () => Place.Status == WaveDefenseStatus.OnGoing);
        _bench.Pass(1);
        Assert.True(_bench.Shows("rewards/close"));
        _bench.Click("rewards/close");
        _bench.StepUntil(() => _bench.Shows("more/seeRewards"));
    }

    [Fact]
    public void WhoHasLostAllShipsIsCountedNowhereAnyMore()
    {
        GetReady();
        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().Last(static fleet => fleet.CanLaunch), null);
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(static () => POI.GetOfType(Star, InteractableType.WaveDefenseCentralEntity) != null);
        _bench.Pass(1);
        Place.OngoingChallenge!.PlayerFleetsMap["somebody"] = new PlayerFleetList { FleetList = { 1 } };
        MapPlay.Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(Star, InteractableType.WaveDefenseCentralEntity)!);
        _bench.StepUntil(() => _bench.Shows("members/value"));
        Assert.Equal(_bench.TextOf("who/players"), _bench.TextOf("members/value"));
    }

    [Fact]
    public void EscapeClosesTheOpenListBeforeThePanelThatItStandsIn()
    {
        GetReady();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        MapPlay.Map.NavigationCamera.SetFocusPosition(GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).GalaxyPosition);
        _bench.Pass(2);
        _bench.Tap(POI.Get(Star)!);
        OpenAndClose("more/seeHulls", "hulls/close");
        OpenAndClose("more/seeRewards", "rewards/close");

        Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().Last(static fleet => fleet.CanLaunch), null);
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(static () => POI.GetOfType(Star, InteractableType.WaveDefenseCentralEntity) != null);
        _bench.Pass(1);
        MapPlay.Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(Star, InteractableType.WaveDefenseCentralEntity)!);
        OpenAndClose("more/see", "defenders/close");
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("more/see"));

        void OpenAndClose(string open, string close)
        {
            _bench.StepUntil(() => _bench.Shows(open));
            _bench.Pass(1);
            _bench.Click(open);
            _bench.StepUntil(() => _bench.Shows(close));
            _bench.Press(Key.Escape);
            _bench.Pass(1);
            Assert.Equal((true, false), (_bench.Shows(open), _bench.Shows(close)));
        }
    }

    /// <summary>For a few seconds the defenders are still there.</summary>
    [Fact]
    public void NobodyIsCalledHomeWhoFliesHomeByItself()
    {
        GetReady();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.CanLaunch);
        Waves.CreateOrJoinWaveDefense(Star, fleet, null);
        _bench.StepUntil(() => fleet.IsInWaveDefense, 60);
        Assert.True(WayPlanner.CanRecall(fleet));
        _bench.Control("wave begin");
        _bench.StepUntil(static () => Waves.GetCurrentWaveDefense()?.Status == WaveDefenseStatus.OnGoing);
        _bench.Control("wave win");
        _bench.StepUntil(static () => Waves.GetCurrentWaveDefense() == null);
        Assert.Equal((true, false), (fleet.IsInWaveDefense, WayPlanner.CanRecall(fleet)));
    }

    [Fact]
    public void WhoLeavesADefenceStaysWhereHeIsByThenAndNobodyIsAskedOnceItHasBegun()
    {
        GetReady();
        Ask();
        _bench.Control("delay wave_defense 3");
        _bench.ClickText("CONFIRM");
        _bench.Go(SectionID.Inbox_Main);
        _bench.StepUntil(static () => Waves.GetCurrentWaveDefense() == null);
        _bench.PassWithout(static () => !SectionID.Inbox_Main.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);

        _bench.Control("heal");
        Ask();
        _bench.Control("wave begin");
        _bench.StepUntil(static () => !MessageBox.IsMessageBoxVisible, 5);
        Assert.NotNull(Waves.GetCurrentWaveDefense());

        void Ask()
        {
            _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Exists(static fleet => fleet.CanLaunch), 60);
            Waves.CreateOrJoinWaveDefense(Star, FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.CanLaunch), null);
            _bench.Await(SectionID.Navigation_System);
            _bench.Pass(1);
            Waves.LeaveWaveDefense(null, null);
            _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
            _bench.Pass(1);
        }
    }

    private void GetReady()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 12");
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7 3 15");
        _bench.Control($"give resource {Price} 900");
        _bench.StepUntil(static () => Waves.TryGetWaveDefenseData(Star, out var star) && star is { Status: WaveDefenseStatus.Idle, ResourceCostData.CanAfford: true });
    }

    private static WaveDefenseManager Waves => WaveDefenseManager.Instance;

    private static WaveDefenseData Place => Waves.TryGetWaveDefenseData(Star, out var place) ? place : throw new InvalidOperationException("Nobody knows the star.");

    private Rect Area(string path) => ((RectTransform)_bench.Find(path).Transform).ScreenRect;

    private void SpendAll()
    {
        var (player, stock) = (_bench.Server.Get<AccountBook>().People().Single(), _bench.Server.Get<ResourceStock>());
        _bench.Server.Get<Database>().InTransaction(() => stock.Pay(player, new Dictionary<long, long> { [Price] = stock.Of(player)[Price] }));
        _bench.Control("give resource 2 1");
    }
}
