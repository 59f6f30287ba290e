using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.AssetViewer;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.ObjectViewer;
using Vantro.Orvex.Officers;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Stats;
using Vantro.Orvex.SubAssets;
using Vantro.Orvex.Universe;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Orvex.Game.Tests.Bench.MapPlay;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using Starbases = Orvex.LocalServer.Starbase.Starbases;
using VisitedSystems = Orvex.LocalServer.Galaxy.VisitedSystems;

namespace Orvex.Game.Tests.Client;

/// <summary>The player sends a fleet about by clicks on the map.</summary>
[Collection("one client")]
public sealed class MapTapTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public MapTapTests()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
    }

    private static InputInteractionType Offer => Map.NavigationInteractionUIViewController!.CanvasContext.InputInteractionType;
    private static MapChoice Chosen => Map.NavigationInteractionUIViewController!.Choice ?? new MapChoice(-1, default, 0);
    private static FleetPlayerData Fleet => FleetsManager.Instance.GetSelectedFleetData()!;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AFleetIsSentToAStar()
    {
        // Whose manoeuvre works in fights only.
        const long strell = 871947321;
        _bench.Control("give officer strell");
        _bench.StepUntil(static () => OrvexApp.Service<OfficerService>().GetOfficerById(strell) != null);
        OfficerManager.Instance.AssignFleetOfficers(Fleet.ID, [strell], new(null, null));
        _bench.StepUntil(static () => Fleet.Captain != null);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var star = Neighbour(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 });
        _bench.Tap(POI.Get(star)!);
        _bench.StepUntil(() => _bench.Shows("orders/visit") && _bench.TextOf("StarNodeObjectViewerWidget/way/time") != "");
        _bench.Pass(1);
        ButtonFaults.ExpectNone();
        Assert.True(Shines("orders/visit") && !Shines("orders/view"));

        // The way there is drawn as long as the player thinks about it.
        Assert.True(ShowsPlan());
        _bench.Click("StarNodeObjectViewerWidget/close");
        _bench.StepUntil(static () => !ShowsPlan());
        _bench.Tap(POI.Get(star)!);
        _bench.StepUntil(() => _bench.Shows("orders/visit") && ShowsPlan());
        _bench.Pass(1);
        var strength = Fleet.GetStat(StatType.TotalStrength).CurrentValue;
        _bench.Click("orders/visit");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.WarpCharging);
        _bench.StepUntil(() => !_bench.Shows("orders/visit"));
        Assert.Equal(star, Fleet.ActiveCourse!.TargetNode!.Address.System);

        // In space it is as strong as the dock said.
        Assert.Equal(strength, DeploymentManager.Instance.GetDeployedFleet(Fleet.ID)!.GetStat(StatType.TotalStrength).CurrentValue);

        // On its way it takes no other order, and the panel says why.
        _bench.Tap(POI.Get(star)!);
        _bench.StepUntil(() => _bench.Shows("orders/visit"));
        Assert.Equal("Fleet in warp", _bench.TextOf("locked/lockedTitle"));
        _bench.Pass(0.5f);
        ButtonFaults.ExpectNone();
        _bench.Click("StarNodeObjectViewerWidget/close");
        _bench.StepUntil(() => !_bench.Shows("orders/visit"));

        // There a ring says that it is the chosen one.
        _bench.Frame = 0.2f;
        _bench.StepUntil(() => Scenes.FindAll<NavigationStackedFleetEntity>().Any(stack => stack.Data.Address.System == star
            && stack.GetComponentsInChildren<MeshRenderer>().Count == 1), 600);
    }

    [Fact]
    public void ATollIsAskedForAndPaid()
    {
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var (star, toll) = TolledStar();
        Map.NavigationCamera.SetFocusPosition(GalaxyNode.Galaxy.GetGalaxyNodeWithId(star).GalaxyPosition);
        _bench.Pass(2);
        var before = PlayerResourcesManager.Instance.GetOwnedResourceAmount(toll.ResourceId);
        _bench.Tap(POI.Get(star)!);
        _bench.StepUntil(() => _bench.Shows("orders/visit") && _bench.TextOf("StarNodeObjectViewerWidget/way/time") != "");
        _bench.Pass(1);
        Assert.Equal($"{toll.Value}", string.Concat(_bench.TextOf("toll/price/amount").Where(char.IsDigit)));
        _bench.Click("orders/visit");
        _bench.StepUntil(() => _bench.Shows("answers/right"));
        _bench.Pass(1);
        ButtonFaults.ExpectNone();
        _bench.Click("answers/right");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.WarpCharging);
        _bench.StepUntil(() => !_bench.Shows("answers/right") && !_bench.Shows("orders/visit"));
        _bench.StepUntil(() => PlayerResourcesManager.Instance.GetOwnedResourceAmount(toll.ResourceId) == before - toll.Value);

        // Once it flies the toll is gone: no other star asks for it, and whoever wants to stop is told so.
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Warping, 60);
        Map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetHomePosition());
        _bench.Pass(2);
        _bench.Tap(POI.Get(Neighbour(lane => lane.DestinationNodeId != star))!);
        _bench.StepUntil(() => _bench.Shows("orders/visit"));
        _bench.Pass(1);
        Assert.False(_bench.Shows("toll/price"));
        _bench.Click("StarNodeObjectViewerWidget/close");
        _bench.Pass(1);
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
            _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        _bench.Pass(1);
        _bench.Click("orders/stop");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("The toll for this route", StringComparison.Ordinal)));
        Assert.Equal(0, _bench.Asked("emergency_stop"));
    }

    /// <summary>The panel closes after the order, so some open it anew and press again.</summary>
    [Fact]
    public void WhoeverCallsAFleetHomeTwiceDoesNotStopIt()
    {
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Control($"send {Neighbour(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 })}");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 150);
        OpenPanel();
        var place = ((RectTransform)_bench.Find("orders/recall").Transform).ScreenRect.Center;
        _bench.Click(place);
        _bench.StepUntil(() => Fleet.IsRecalled);
        _bench.StepUntil(() => _bench.Texts.Contains("Warp charging"));
        _bench.Pass(1);
        OpenPanel();
        _bench.StepUntil(() => _bench.Shows("orders/stop"));
        _bench.Click(place);
        _bench.Pass(2);
        Assert.Equal((true, 0, 0), (Fleet.IsRecalled, _bench.Asked("cancel_warp"), _bench.Asked("emergency_stop")));

        void OpenPanel()
        {
            if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
                _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
            _bench.Pass(2);
        }
    }

    [Fact]
    public void WhatTheMapOffersCoversNoButton()
    {
        _bench.OpenMap(new NodeAddress(Home));
        var tools = ((RectTransform)_bench.Find("map/tools").Transform).ScreenRect;
        _bench.Click(new Vector2(tools.Min.X - 20, Screen.Size.Y - 14));
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
        _bench.Pass(1);
        var words = (RectTransform)_bench.Find("course/words").Transform;
        Assert.DoesNotContain(LabelObstacle.Shown, obstacle => obstacle.IsSeen && obstacle.UiTransform != words && obstacle.UiTransform!.ScreenRect.Overlaps(words.ScreenRect));
    }

    [Fact]
    public void ALeapTellsItsPriceAndIsThereAtOnce()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 5");
        _bench.Control("give resource 6 9000");
        _bench.StepUntil(static () => FleetsManager.Instance.SelectPlayerFleetAtIndex(1) && DeploymentManager.Instance.HasInstantWarpAbility(Fleet));
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var star = Neighbour(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 });
        _bench.Tap(POI.Get(star)!);
        _bench.StepUntil(() => _bench.Shows("orders/visit") && _bench.TextOf("StarNodeObjectViewerWidget/way/time") != "");
        _bench.Pass(1);
        _bench.Click("orders/visit");
        _bench.StepUntil(() => _bench.Shows("answers/right"));
        _bench.Pass(1);
        Assert.Matches("[1-9]", string.Concat(Words("answers/left")));
        var price = Words("answers/right").ToList();

        // Whoever hurries after it sees it go.
        var gas = ShopPlay.Owned(6);
        _bench.Click("answers/right");
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(Home), OrvexApp.Service<StarbaseService>().GetStarbaseCoordinates(), false, false, null);
        _bench.StepUntil(static () => Scenes.FindAll<SystemViewSubAssetSpawner>().Any(static effects => effects.GetComponentsInChildren<DestroyAfter>().Count > 0));
        _bench.StepUntil(() => Fleet.Address.System == star);
        Assert.Contains($"{gas - ShopPlay.Owned(6)}", price);

        IEnumerable<string> Words(string button) => _bench.Find(button).GetComponentsInChildren<Label>().Select(static label => label.Layout.Text);
    }

    /// <summary>The leap costs the toll as well. Whoever flies home pays what they have.</summary>
    [Fact]
    public void ALeapOverATollOffersWhatIsMissingAndTheWayHomeTakesWhatThereIs()
    {
        const string Offer = "Buy what is missing?";
        foreach (var gift in new[] { "module 18 1", "ship 5", "resource 6 9000" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.SelectPlayerFleetAtIndex(1) && DeploymentManager.Instance.HasInstantWarpAbility(Fleet));
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var (star, toll) = TolledStar();
        Keep(5, toll.ResourceId);
        Map.NavigationCamera.SetFocusPosition(GalaxyNode.Galaxy.GetGalaxyNodeWithId(star).GalaxyPosition);
        _bench.Pass(2);
        _bench.Tap(POI.Get(star)!);
        _bench.StepUntil(() => _bench.Shows("orders/visit") && _bench.TextOf("StarNodeObjectViewerWidget/way/time") != "");
        _bench.Pass(1);
        _bench.Click("orders/visit");
        _bench.StepUntil(() => _bench.Shows("answers/right"));
        _bench.Pass(1);
        _bench.Click("answers/right");
        _bench.StepUntil(() => _bench.Texts.Contains(Offer));
        _bench.Pass(1);
        _bench.ClickText("CANCEL");
        _bench.StepUntil(() => !_bench.Texts.Contains(Offer));

        // Whoever has packages of it opens one, and leaps, unless they have left the question meanwhile.
        _bench.Control("give resource 301 2");
        _bench.Control("delay unpack_resource_batch 3");
        _bench.Pass(1);
        OpenPackage();
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => ShopPlay.Owned(toll.ResourceId) > 5);
        _bench.Pass(1);
        Assert.Equal(0, _bench.Asked("set_fleet_warp_course"));
        Keep(5, toll.ResourceId);
        _bench.Click("orders/visit");
        _bench.StepUntil(() => _bench.Shows("answers/right"));
        _bench.Pass(1);
        OpenPackage();
        _bench.StepUntil(() => Fleet.Address.System == star);

        Keep(5, toll.ResourceId);
        _bench.Go(SectionID.ShipManagement_Details, Fleet);
        _bench.StepUntil(() => _bench.Shows("away/recall") && _bench.Find("away/recall").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("away/recall");
        _bench.StepUntil(() => _bench.Shows("answers/left"));
        _bench.Pass(1);
        _bench.Click("answers/left");
        _bench.StepUntil(static () => Fleet.IsRecalled, 10);

        void OpenPackage()
        {
            _bench.Click("answers/right");
            _bench.StepUntil(() => _bench.Texts.Contains("USE"));
            _bench.Pass(1);
            _bench.ClickText("USE");
        }
    }

    [Fact]
    public void TwoClicksOnAStarLeadThere()
    {
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var home = POI.Get(Home)!;
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(home.Transform.Position) + new Vector3(8, 0, 4));
        _bench.Pass(2);
        var place = OnScreen(home);
        _bench.Click(place);
        _bench.Pass(0.15f);
        _bench.Click(place);
        _bench.StepUntil(() => !Hub.SectionManager.IsSectionChangeInProgress && Map.ViewData.ViewingAddress == new NodeAddress(Home));
    }

    /// <summary>The second click let go of it.</summary>
    [Fact]
    public void TwoClicksOnAHostileChooseIt()
    {
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Hostile != null);
        _bench.BringIntoView(Hostile!);
        var (hostile, place) = (Hostile!.ID, OnScreen(Hostile!));
        ClickTwice(place, 0.15f);
        _bench.Pass(1);
        Assert.Equal((hostile, true), (Chosen.Poi, _bench.Shows("PreScanTargetWidget")));
    }

    /// <summary>The first click closes the panel, and nobody has seen yet what the second one asks for.</summary>
    [Fact]
    public void TwoClicksBesideAPanelGiveNoOrder()
    {
        _bench.OpenMapAtHome();
        ClickTwice(FreePlace(), 0.15f);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Impulsing && Offer == InputInteractionType.HideAll);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 200);
        TapFreeMine();
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/close"));
        _bench.Pass(2);
        ClickTwice(FreePlace(), 0.15f);
        _bench.Pass(2);
        Assert.Equal((InputInteractionType.TapEmptySpace, 1), (Offer, _bench.Asked("courses/set_fleet_warp_course")));
    }

    /// <summary>Also where the way has to be found first.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TwoClicksOnAFreePlaceSendTheFleetThere(bool isFar)
    {
        _bench.OpenMapAtHome();
        var star = isFar ? Neighbour(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 }) : Home;
        if (isFar)
            Explore(star);
        ClickTwice(FreePlace(), 0.3f);
        _bench.StepUntil(() => Fleet.ActiveCourse?.TargetNode?.Address.System == star, 3);
    }

    /// <summary>What the HUD doesn't take is an order to fly there.</summary>
    [Fact]
    public void APressBesideTheButtonOfTheMissionsIsNoneOnTheMap()
    {
        _bench.OpenMap(new NodeAddress(Home));
        _bench.Pass(2);
        var button = ((RectTransform)_bench.Find("ways/missions").Transform).ScreenRect;
        Assert.NotNull(EventSystem.Current!.Raycast(new Vector2(button.Max.X + button.Height / 4, button.Center.Y)));
    }

    [Fact]
    public void AFleetIsSentToAPlaceInSpaceAndToAMine()
    {
        _bench.OpenMap(new NodeAddress(Home));
        _bench.Click(FreePlace());
        _bench.Pass(1);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
        _bench.Pass(0.5f);
        ButtonFaults.ExpectNone();
        _bench.Click("there/go");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Impulsing);
        _bench.StepUntil(static () => Offer == InputInteractionType.HideAll);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 200);

        TapFreeMine();
        _bench.StepUntil(static () => Hub.AssetViewer.Active is { State: AssetViewerPromiseState.Displaying, Configs: [_, UniverseAssetViewerConfig { MineNode: true }, ..] });
        _bench.StepUntil(() => _bench.Shows("mine") && _bench.TextOf("mine") == "MINE" && _bench.Find("mine").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Pass(1);
        ButtonFaults.ExpectNone();
        _bench.Click("mine");

        // Nobody may attack a newcomer there, so the game doesn't warn of others.
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Mining, 200);
    }

    /// <summary>The map offered a way to where the ship was already.</summary>
    [Fact]
    public void ATapOnAnOwnShipChoosesItAndOpensItsPanel()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        _bench.OpenMapAtHome();
        var (own, place) = (Fleet, FreePlace());
        _bench.Click(place);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
        _bench.Pass(0.5f);
        _bench.Click("there/go");
        _bench.StepUntil(() => own.CurrentState == FleetState.Impulsing);
        ExpectPanelAfterTap();
        _bench.StepUntil(() => own.CurrentState == FleetState.IdleInSpace, 200);
        ExpectPanelAfterTap();

        Assert.True(FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetAllPlayerFleets().First(fleet => fleet != own)));
        ExpectPanelAfterTap();

        void ExpectPanelAfterTap()
        {
            _bench.BringIntoView(POI.GetOfType(own.ID, InteractableType.Fleet)!);
            Hub.HudManager.SetPanelState(HUDElements.FleetBar, PanelState.Collapsed);
            _bench.Pass(1);
            _bench.Tap(POI.GetOfType(own.ID, InteractableType.Fleet)!);
            _bench.Pass(1);
            Assert.Equal((own, PanelState.Expanded, InputInteractionType.HideAll), (Fleet, Hub.HudManager.GetPanelState(HUDElements.FleetBar), Offer));
        }
    }

    /// <summary>The name beside the ring of the chosen ship was that of its neighbour.</summary>
    [Fact]
    public void OfOwnShipsSideBySideTheChosenOneHasItsName()
    {
        var fleets = MeetOwnShips(20);
        foreach (var fleet in fleets.Concat(fleets))
        {
            FleetsManager.Instance.SelectPlayerFleet(fleet);
            _bench.Pass(1);
            Assert.Equal(fleet.ID, Assert.Single(Scenes.FindAll<NavigationFleetWidget>(), name => fleets.Exists(own => own.ID == name.Context?.ID)).Context!.ID);
        }
    }

    /// <summary>Only one of them had a name.</summary>
    [Fact]
    public void OfOwnShipsALittleApartEachTellsWhichItIs()
    {
        var fleets = MeetOwnShips(70);
        foreach (var fleet in fleets.Concat(fleets))
        {
            FleetsManager.Instance.SelectPlayerFleet(fleet);
            _bench.Pass(1);
            foreach (var own in fleets)
            {
                var name = Assert.Single(Scenes.FindAll<NavigationFleetWidget>(), name => name.Context?.ID == own.ID);
                Assert.Equal(own != fleet, name.SceneObject.Find("short")!.ActiveInHierarchy);
                Assert.Contains(name.GetComponentsInChildren<Label>(), label => label.Layout.Text == $"Fleet {own.Index + 1}");
            }
        }
    }

    /// <summary>Its own panel lay over it.</summary>
    [Fact]
    public void AShipThatIsChosenLowOnTheScreenStaysInSight()
    {
        var ship = POI.GetOfType(MeetOwnShips(200)[0].ID, InteractableType.Fleet)!;
        Hub.HudManager.SetPanelState(HUDElements.FleetBar, PanelState.Collapsed);
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(ship.Transform.Position) + new Vector3(0, 0, 320));
        _bench.Pass(1);
        Assert.InRange(OnScreen(ship).Y, 130, 300);
        ClickTwice(OnScreen(ship), 0.15f);
        _bench.Pass(2);
        Assert.Equal((PanelState.Expanded, InputInteractionType.HideAll, 0), (Hub.HudManager.GetPanelState(HUDElements.FleetBar), Offer, _bench.Asked("courses/set_fleet_warp_course")));
        Assert.True(OnScreen(ship).Y > ((RectTransform)_bench.Find("FleetBarViewController/panel").Transform).ScreenRect.Max.Y + 30);
    }

    /// <summary>The mine took the tap.</summary>
    [Fact]
    public void AnOwnShipBesideAMineIsChosenWhereItIsSeen()
    {
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        var mine = server.Get<StarMap>().Find(Home)!.Bodies.First(static body => body.IsMine);
        server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Save(
            new FleetInSpace { Id = Fleet.ID, Owner = player.Id, Instance = player.Instance, System = Home, Position = new Spot(mine.X + 70, mine.Y) }));
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => POI.GetOfType(Fleet.ID, InteractableType.Fleet) != null);
        var own = POI.GetOfType(Fleet.ID, InteractableType.Fleet)!;
        _bench.BringIntoView(own);
        Assert.Equal((own, POI.Get(mine.Id)), (Map.PoiUnder(OnScreen(own)), Map.PoiUnder(OnScreen(POI.Get(mine.Id)!))));
    }

    /// <summary>It went on with the time from where the fleet had been, and with the warp that was over.</summary>
    [Fact]
    public void APlaceThatIsOfferedFollowsTheFleet()
    {
        _bench.OpenMapAtHome();
        _bench.Control($"send {Neighbour(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 })}");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.WarpCharging);
        _bench.Click(FreePlace());
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Warping && Offer == InputInteractionType.InvalidAction);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 200);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace && !Map.NavigationInteractionUIViewController!.CanvasContext.CourseInSameSystem);
    }

    /// <summary>The place that was offered before said in red that the fleet can't come.</summary>
    [Fact]
    public void WhoeverCallsTheFleetHomeInsteadIsAskedNothingMore()
    {
        var star = Neighbour(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 });
        _bench.OpenMapAtHome();
        _bench.Control($"send {star}");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 150);
        _bench.OpenMap(new NodeAddress(star));
        _bench.Click(FreePlace());
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
        _bench.Pass(1);
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
            _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        _bench.Pass(1);
        Assert.Equal(InputInteractionType.TapEmptySpace, Offer);
        _bench.Click("orders/recall");
        _bench.PassWithout(static () => Offer == InputInteractionType.InvalidAction, 8);
        Assert.True(Fleet.IsRecalled);
    }

    [Fact]
    public void WhoeverSeesABetterPlaceSendsTheFleetThereAtOnce()
    {
        _bench.OpenMapAtHome();
        var place = FreePlace();
        Send(place);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Impulsing && Offer == InputInteractionType.HideAll);
        Send(place + new Vector2(0, 60));
        _bench.StepUntil(() => _bench.Asked("courses/set_fleet_warp_course") == 2, 3);

        void Send(Vector2 there)
        {
            _bench.Click(there);
            _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
            _bench.Pass(0.5f);
            _bench.Click("there/go");
        }
    }

    /// <summary>A free place, a thing with its panel, and a hostile, which the map shows later than the rest.</summary>
    [Fact]
    public void WhatIsChosenIsStillSoForWhomeverComesBackFromAPage()
    {
        _bench.OpenMapAtHome();
        var place = FreePlace();
        _bench.Click(place);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
        foreach (var (page, argument) in new (SectionID, object?)[] { (SectionID.ShipManagement_Details, Fleet), (SectionID.GameSettings, null), (SectionID.Chat_Main, null),
            (SectionID.Bookmarks_Main, null), (SectionID.InventoryList, null), (SectionID.PlayerProfile, null) })
        {
            var chosen = Chosen;
            Visit(page, argument);
            _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace, 5, $"a place is offered after {page}");
            Assert.Equal(chosen.Place.X, Chosen.Place.X, 0.5);
            Assert.Equal(chosen.Place.Z, Chosen.Place.Z, 0.5);
        }

        foreach (var thing in new[] { Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.Starbase),
            Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.Fleet && poi.ID != Fleet.ID) })
        {
            var id = thing.ID;
            _bench.BringIntoView(thing);
            _bench.Tap(thing);
            _bench.StepUntil(() => Chosen.Poi == id && Offer != InputInteractionType.TapLocationPlanningPath);
            Visit(SectionID.GameSettings, null);
            _bench.StepUntil(() => Chosen.Poi == id, 5, $"{id} is chosen");
        }

        void Visit(SectionID page, object? argument)
        {
            _bench.Go(page, argument);
            _bench.Pass(1);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.Navigation_System);
            _bench.Pass(1);
        }
    }

    /// <summary>The way to it is still being planned when the panel of the first is about to open.</summary>
    [Fact]
    public void WhoTapsSomethingElseAtOnceSeesOnlyThePanelOfThat()
    {
        _bench.OpenMapAtHome();
        var station = Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.Starbase && poi.StringID != UserProfileManager.Instance.GetLocalUserProfile()!.UserId);
        var strangers = Scenes.FindAll<POI>().Where(static poi => poi.InteractableType == InteractableType.Fleet && poi.ID != Fleet.ID).Take(2).ToList();
        InputEvents.OnPOISingleClick.Raise(strangers[0]);
        _bench.StepUntil(() => _bench.Shows("PreScanTargetWidget"));
        _bench.Pass(1);
        InputEvents.OnPOISingleClick.Raise(station);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapShowScanEngageEnemyStarbase);
        InputEvents.OnPOISingleClick.Raise(strangers[1]);
        _bench.PassWithout(() => _bench.Shows("PreScanStationTargetWidget"), 1);
        Assert.True(_bench.Shows("PreScanTargetWidget"));
    }

    [Fact]
    public void WhatIsChosenIsStillSoForWhomeverHasListened()
    {
        _bench.OpenMapAtHome();
        var station = Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.Starbase);
        var id = station.ID;
        _bench.BringIntoView(station);
        _bench.Tap(station);
        _bench.StepUntil(() => Chosen.Poi == id && Offer != InputInteractionType.TapLocationPlanningPath);
        MissionManager.Instance.TransitionToDialogue(new SpokenWords().Report);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Pass(1);
        Assert.Equal(-1, Chosen.Poi);
        for (var lines = 0; lines < 5 && MissionManager.Instance.MissionDialogueActive; lines++)
        {
            _bench.Click("skip");
            _bench.Pass(1);
        }

        _bench.StepUntil(() => Chosen.Poi == id, 5);
    }

    /// <summary>All fleets are at home then, and the player was told to call them there.</summary>
    [Fact]
    public void WhoWantsToMoveAStationThatIsUnderAttackReadsThatItIs()
    {
        var (planet, station) = (FindAnotherHome(), OrvexApp.Service<StarbaseService>().GetLocalUserStarbase());
        _bench.Control("raid station");
        _bench.StepUntil(() => station.State == StarbaseState.BATTLING, 600);

        // A new one stays where it is for an hour.
        station.LastRelocation = DateTimeUtils.UtcNow.AddHours(-1);
        _bench.Tap(POI.Get(planet)!);
        _bench.StepUntil(() => _bench.Shows("orders/move"));
        _bench.Pass(1);
        _bench.Click("orders/move");
        _bench.StepUntil(() => _bench.Texts.Contains("Your station is under attack."), 3);
    }

    /// <summary>A planet of another star, where the player's station could be.</summary>
    private long FindAnotherHome()
    {
        _bench.Control("give level 20");
        var (star, planet) = _bench.Server.Get<StarMap>().Systems.Where(static star => star.Id != Home && star.Level < 20)
            .SelectMany(static star => star.Bodies.Where(static body => body.Kind == Body.PlayerContainer).Select(body => (star.Id, body.Id))).First();
        Explore(star);
        _bench.BringIntoView(POI.Get(planet)!);
        return planet;
    }

    [Fact]
    public void WhoWaitsUntilTheStationMayMoveAgainCanMoveIt()
    {
        var planet = FindAnotherHome();
        var stations = OrvexApp.Service<StarbaseService>();
        stations.GetLocalUserStarbase().LastRelocation = DateTimeUtils.UtcNow.AddSeconds(20) - stations.GetRelocationCooldown();
        _bench.Tap(POI.Get(planet)!);
        _bench.StepUntil(() => _bench.Shows("orders/move") && _bench.Shows("lock/until"));
        Assert.False(CanMove());
        Assert.Equal(_bench.TextOf("lock/why"), LocaleUtilities.Localize(_bench.Find("orders/move").GetComponent<OffReason>()!.Header!, false, false));
        var first = _bench.TextOf("lock/until");
        _bench.StepUntil(() => _bench.TextOf("lock/until") != first, 3);
        _bench.StepUntil(CanMove, 20);

        // Whoever can't pay it is led to the shop, and otherwise is still at the planet.
        Keep(60, ShopPlay.Lumerac);
        _bench.Click("orders/move");
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        _bench.Click("answers/relocate");
        _bench.StepUntil(() => _bench.Texts.Contains("Not enough Lumerac"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        Assert.Equal((planet, true), (Chosen.Poi, _bench.Shows("orders/move")));

        bool CanMove() => _bench.Find("orders/move").GetComponent<SemaphoreButtonListener>()!.Interactable;
    }

    /// <summary>Only its owners may live there. The last level is no hindrance.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(61)]
    public void AStationCanMoveIntoATerritoryOfTheOwnAlliance(int level)
    {
        const long Marrowfen = 1013, MarrowfenI = 101301;
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() => server.Get<ProfileBook>().SetLevel(server.Get<AccountBook>().People().Single(), level));
        foreach (var command in new[] { "clock 3600", "give resource 1 100", "alliance join AMBER", "territory sleepers_bay owner AMBER" })
            _bench.Control(command);
        Explore(Marrowfen);
        _bench.BringIntoView(POI.Get(MarrowfenI)!);
        _bench.Tap(POI.Get(MarrowfenI)!);
        _bench.StepUntil(() => _bench.Shows("orders/move") && IsOn("orders/move"));
        _bench.Pass(1);
        _bench.Click("orders/move");
        _bench.StepUntil(() => _bench.Shows("answers/relocate") && IsOn("answers/relocate"), 10);

        bool IsOn(string button) => _bench.Find(button).GetComponent<SemaphoreButtonListener>()!.Interactable;
    }

    [Fact]
    public void WhoeverTapsTheStarFliesBesideIt()
    {
        _bench.OpenMapAtHome();
        Map.NavigationCamera.SetFocusPosition(Vector3.Zero);
        _bench.Pass(2);
        var star = Map.ViewData.Camera.MainCamera.WorldToScreen(Map.ViewData.Camera.GameSpaceToWorldSpace(new Vector3(9, 0, 6)));
        _bench.Click(new Vector2(star.X, star.Y));
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
        _bench.Pass(0.5f);
        _bench.Click("there/go");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Impulsing);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 200);
        Assert.InRange(DeploymentManager.Instance.GetDeployedFleet(Fleet.ID)!.SystemPosition.Length(), 60, 80);
    }

    /// <summary>All mines had the same brown rocks there.</summary>
    [Fact]
    public void ThePictureOfAMineShowsItsResource()
    {
        _bench.OpenMap(new NodeAddress(Home));
        var mines = _bench.Server.Get<StarMap>().Find(Home)!.Bodies.Where(static body => body is { IsMine: true, Look: "asteroids" }).DistinctBy(static body => body.Resource).ToList();
        var colours = mines.ConvertAll(mine =>
        {
            _bench.BringIntoView(POI.Get(mine.Id)!);
            _bench.Tap(POI.Get(mine.Id)!);
            _bench.StepUntil(() => _bench.Shows("figures/rate/value"));
            _bench.Pass(2);
            var rocks = Scenes.FindAll<AssetViewerHolder>().Single(static holder => holder.Type == AssetViewerObjectType.UniverseObject).GetComponentsInChildren<RockField>();
            Map.NavigationInteractionUIViewController!.HideInteraction();
            _bench.Pass(3);
            return Assert.Single(rocks.Select(static field => field.Matter.Color).Distinct());
        });
        Assert.True(colours.Count > 1);
        Assert.Equal(colours.Count, colours.Distinct().Count());
    }

    /// <summary>Ships that passed by took the taps on a station, and so did names that lay over it.</summary>
    [Fact]
    public void ATapChoosesWhatIsSeenThere()
    {
        var (server, station) = (_bench.Server, OrvexApp.Service<StarbaseService>().GetStarbaseCoordinates());
        var bodies = server.Get<StarMap>().Find(Home)!.Bodies;
        var mine = bodies.First(static body => body.IsMine);
        var world = bodies.First(static body => body.Kind == Body.PlayerContainer);
        Spot[] ships =
        [
            new(station.X + 12, station.Z), // over the player's station
            new(station.X, station.Z - 44), // its name over the station
            new(mine.X, mine.Y), // over a mine
            new(world.X, world.Y - 90), // its name over a world
        ];
        var strangers = server.Get<AccountBook>().All().Where(static other => other.IsPlayedByServer).Take(ships.Length).ToList();
        var fleets = strangers.ConvertAll(owner => server.Get<Ships>().FleetsOf(owner).First());
        server.Get<Database>().InTransaction(() =>
        {
            foreach (var (i, owner) in strangers.Index())
                server.Get<DeployedFleets>().Save(new FleetInSpace { Id = fleets[i], Owner = owner.Id, Instance = owner.Instance, System = Home, Position = ships[i] });
        });

        _bench.OpenMapAtHome();
        _bench.StepUntil(() => fleets.TrueForAll(static fleet => POI.GetOfType(fleet, InteractableType.Fleet) != null));
        Map.NavigationCamera.SetFocusPosition(Vector3.Zero);
        foreach (var distance in new[] { 800, 1100, 1500 })
        {
            MapView.Zoom!.Distance = distance;
            _bench.Pass(2);
            Assert.Empty(Scenes.FindAll<POI>().Where(poi => IsInTheOpen(poi) && Map.PoiUnder(OnScreen(poi)) != poi)
                .Select(poi => $"From {distance} a tap on {poi.InteractableType} {poi.ID} chooses {Map.PoiUnder(OnScreen(poi))?.InteractableType}"));
        }

        static bool IsInTheOpen(POI poi)
        {
            var only = new List<POI> { poi };
            NavigationManager.RemoveUnselectablePois(only);
            return only.Count > 0 && RaycastTouchValidator.RayCastBlockersNotValid(OnScreen(poi)) && new Rect(Vector2.Zero, Screen.Size).Contains(OnScreen(poi));
        }
    }

    /// <summary>Ships, stations and alliances are counted apart, and the neighbours' first ships had the numbers of the first stations.</summary>
    [Theory]
    [InlineData(InteractableType.Starbase)]
    [InlineData(InteractableType.AllianceStarbase)]
    public void AShipIsChosenAfterAnyStation(InteractableType kind)
    {
        const long quietHarvest = 13;
        var server = _bench.Server;
        var star = kind == InteractableType.Starbase ? Home : server.Get<AllianceStations>().SystemOf(quietHarvest)!.Id;
        Explore(star);
        var station = Scenes.FindAll<POI>().First(poi => poi.InteractableType == kind && poi.StringID != LocalPlayer.Profile!.UserId);
        var (owner, fleet) = server.Get<AccountBook>().All().Where(static other => other.IsPlayedByServer)
            .SelectMany(other => server.Get<Ships>().FleetsOf(other).Select(fleet => (other, fleet))).OrderByDescending(one => one.fleet == station.ID).First();
        server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Save(
            new FleetInSpace { Id = fleet, Owner = owner.Id, Instance = owner.Instance, System = star, Position = new Spot(150, 450) }));
        _bench.StepUntil(() => POI.GetOfType(fleet, InteractableType.Fleet) != null, 60);
        _bench.BringIntoView(station);
        _bench.Tap(station);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapShowScanEngageEnemyStarbase);
        _bench.Pass(1);
        var ship = POI.GetOfType(fleet, InteractableType.Fleet)!;
        _bench.BringIntoView(ship);
        _bench.Tap(ship);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapShowScanEngageEnemyFleet, 5);
    }

    /// <summary>Whatever was chosen before.</summary>
    [Fact]
    public void AHostileIsChosenByOneTapWhileAPlaceIsOffered()
    {
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Hostile != null);
        var hostile = Hostile!;
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(hostile.Transform.Position));
        _bench.Pass(2);
        _bench.Click(FreePlace());
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace);
        _bench.Pass(1);
        _bench.Tap(hostile);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapShowScanEngageEnemyFleet);
        _bench.Pass(2);
        Assert.Equal(InputInteractionType.TapShowScanEngageEnemyFleet, Offer);
    }

    /// <summary>The name of the system stands before what is far up.</summary>
    [Theory]
    [InlineData("Fenwick")]
    [InlineData("Willowmead")]
    public void AFreeMooringCanBePressedAsSoonAsItsStarIsEntered(string name)
    {
        var star = _bench.Server.Get<StarMap>().Systems.First(star => star.Name == name);
        var mooring = star.Bodies.Find(static body => body.Kind == Body.AllianceContainer)!.Id;
        Explore(star.Id);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(star.Id), null, zoomUsingRatio: false, showSystemInfo: false, null);
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(() => POI.Get(mooring) != null);
        _bench.Pass(3);
        _bench.Tap(POI.Get(mooring)!);
        _bench.StepUntil(() => Map.IsChosen(mooring));

        // Its panel had the star's name, and the mark around it lay hidden below its own ring.
        _bench.Pass(2);
        Assert.Equal("Free mooring", _bench.TextOf("CelestialObjectViewerWidget/title/name"));
        Assert.InRange(MapView.Zoom!.Distance, 0, 400);
        Assert.True(Scenes.FindAll<SelectionReticleEntity>().Find(mark => mark.ID == mooring)!.SceneObject.Find("mark")!.Transform.WorldScale.X > POI.Get(mooring)!.PictureRadius);
    }

    [Fact]
    public void OnlyAMineThatGivesMuchLooksRich()
    {
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Mines().Any());
        _bench.Pass(1);
        Assert.DoesNotContain(Mines(), static mine => mine.Contains("Rich"));

        const long ironvar = 2;
        var far = _bench.Server.Get<StarMap>().Systems.First(static star => star is { Level: >= 25, DeepSpace: false } && star.Bodies.Any(static body => body is { IsMine: true, Resource: ironvar }));
        Explore(far.Id);
        _bench.StepUntil(static () => Mines().Any(static mine => mine.Contains("IronvarRich")));

        static IEnumerable<string> Mines() => Scenes.FindAll<MineRoot>().SelectMany(static place => place.Transform.Children).Select(static mine => mine.SceneObject.Name);
    }

    /// <summary>It said so of a hold that the mine could never fill.</summary>
    [Fact]
    public void ThePanelOfAMineSaysWhetherTheHoldOrTheMineEndsTheWork()
    {
        _bench.OpenMapAtHome();
        var mine = TapFreeMine();
        _bench.StepUntil(() => _bench.Texts.Contains("Time to fill the hold"), 10);
        _bench.ActElsewhere(player =>
        {
            var places = _bench.Server.Get<DockingPoints>();
            places.Leave(player.Instance, places.Find(player.Instance, mine.ID) with { Stock = 3 }, _bench.Server.Get<ServerClock>().Now);
        });
        _bench.StepUntil(() => _bench.Texts.Contains("Mine empty in"), 10);
        Assert.DoesNotContain("Time to fill the hold", _bench.Texts);
    }

    [Fact]
    public void TheBattleViewEndsWithoutButtonsOverAPanel()
    {
        _bench.OpenMapAtHome();
        TapFreeMine();
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/close") && !ShowsStationMenu());
        _bench.Pass(1);
        _bench.Click("tools/battle");
        _bench.StepUntil(() => _bench.Shows("answers/blue"));
        _bench.Pass(0.5f);
        _bench.Click("answers/blue");
        _bench.StepUntil(() => !_bench.Shows("answers/blue") && !Hub.HudManager.IsPanelVisible(HUDElements.LeftThumb));
        _bench.Click("tools/battle");
        _bench.StepUntil(static () => Hub.HudManager.IsPanelVisible(HUDElements.LeftThumb));
        _bench.Pass(2);
        Assert.False(ShowsStationMenu());

        // The menu comes back with the room for it.
        _bench.Click("MiningObjectViewerWidget/close");
        _bench.StepUntil(ShowsStationMenu);

        static bool ShowsStationMenu() => Scenes.FindAll<HudVisibilityController>().Any(static element => element.Element == HUDElements.RightThumb);
    }

    /// <summary>Otherwise all news but those of battles would be lost without a sign.</summary>
    [Fact]
    public void TheBattleViewIsSeenAgainByWhoComesBack()
    {
        _bench.OpenMapAtHome();
        _bench.Click("tools/battle");
        _bench.StepUntil(() => _bench.Shows("answers/blue"));
        _bench.Pass(0.5f);
        _bench.Click("answers/blue");
        _bench.StepUntil(() => !_bench.Shows("answers/blue") && !Hub.HudManager.IsPanelVisible(HUDElements.LeftThumb));
        _bench.Go(SectionID.InventoryList);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Navigation_System);
        Assert.False(Hub.HudManager.IsPanelVisible(HUDElements.LeftThumb));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => Hub.HudManager.IsPanelVisible(HUDElements.LeftThumb));
    }

    /// <summary>Behind a page the map sleeps: news are told there, and whoever goes home from it has left the view, too.</summary>
    [Fact]
    public void TheBattleViewEndsWithTheMap()
    {
        _bench.OpenMapAtHome();
        _bench.Click("tools/battle");
        _bench.StepUntil(() => _bench.Shows("answers/blue"));
        _bench.Pass(0.5f);
        _bench.Click("answers/blue");
        _bench.StepUntil(static () => !Hub.HudManager.IsPanelVisible(HUDElements.LeftThumb));
        _bench.Go(SectionID.InventoryList);
        _bench.Control("alliance invite AMBER");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Amber Company", StringComparison.Ordinal)));
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.OpenMapAtHome();
        Assert.True(Hub.HudManager.IsPanelVisible(HUDElements.LeftThumb));
    }

    /// <summary>The button stays where it is, and is off while the ship rests. Nobody is offered what their levels forbid.</summary>
    [Fact]
    public void AShipThatHasDisruptedAnotherCountsDownUntilItCanAgain()
    {
        var (equal, better) = MeetStrangers();
        LookAt(better);
        Assert.False(IsOn());
        LookAt(equal);
        Assert.True(IsOn());
        DisruptIt();
        _bench.StepUntil(() => _bench.Asked("use_ability") == 1 && !_bench.Shows(Disrupt));
        _bench.Pass(1);
        LookAt(equal);
        Assert.False(IsOn());
        Assert.Contains("14 min", _bench.TextOf(Disrupt + "/rest"));

        bool IsOn() => _bench.Find(Disrupt).GetComponent<SemaphoreButtonListener>()!.Interactable;
    }

    /// <summary>Its answer closed the panel of whoever the player looked at by then.</summary>
    [Fact]
    public void ALateAnswerAboutOneTargetLeavesThePanelOfAnother()
    {
        var (equal, better) = MeetStrangers();
        LookAt(equal);
        _bench.Control("delay use_ability 4");
        DisruptIt();
        _bench.StepUntil(() => !_bench.Shows("answers/use"));
        LookAt(better);
        _bench.PassWithout(() => !_bench.Shows(Disrupt), 5);
        Assert.Equal(1, _bench.Asked("use_ability"));
    }

    [Fact]
    public void NobodyIsAskedAboutATruceForATargetThatHasLeft()
    {
        var (target, _) = MeetStrangers();
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() => server.Get<Orvex.LocalServer.Starbase.Truces>().Begin(server.Get<AccountBook>().People().Single(), 311));
        _bench.Control("give resource 6 1");
        _bench.StepUntil(static () => StarbaseManager.Instance.IsShielded, 60);
        LookAt(target);
        FleetsManager.Instance.EngageTarget(OrvexApp.Service<ScanningService>().TargetDataCache);
        _bench.StepUntil(() => _bench.Texts.Contains("End the truce?"));
        _bench.PassWithout(() => !_bench.Texts.Contains("End the truce?"), 3);
        server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Remove(server.Get<DeployedFleets>().Find(target)!));
        _bench.StepUntil(() => !_bench.Texts.Contains("End the truce?"));
    }

    /// <summary>Three in a row, of which only neighbours touch each other, and one elsewhere.</summary>
    [Fact]
    public void ArrowsLeadFromShipToShipWhereSeveralAreAtOneSpot()
    {
        const string Next = "ParentObjectViewerViewController/next";
        var server = _bench.Server;
        // Neighbours would fly home.
        var fleets = server.Get<AccountBook>().All().Where(other => other.IsPlayedByServer && server.Get<Starbases>().SystemOf(other.Id) != Home).Take(4).Index().Select(other =>
        {
            var fleet = server.Get<Ships>().FleetsOf(other.Item).First();
            server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Save(new FleetInSpace
            {
                Id = fleet, Owner = other.Item.Id, Instance = other.Item.Instance, System = Home, Position = other.Index < 3 ? new Spot(-200 + 100 * other.Index, 450) : new Spot(-450, -350)
            }));
            return fleet;
        }).ToList();
        _bench.OpenMapAtHome();
        _bench.StepUntil(() => fleets.TrueForAll(static fleet => POI.GetOfType(fleet, InteractableType.Fleet) != null));

        // Whoever was led there has them, too.
        Choose(fleets[3]);
        Assert.False(_bench.Shows(Next));
        Choose(fleets[1]);
        Assert.True(_bench.Shows(Next));
        Assert.Equal(fleets.Take(3).Order(), Enumerable.Range(0, 3).Select(_ => GoOn()).Order());

        server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Remove(server.Get<DeployedFleets>().Find(fleets[2])!));
        _bench.StepUntil(() => POI.GetOfType(fleets[2], InteractableType.Fleet) == null);
        if (Chosen.Poi == -1)
            Choose(fleets[0]);
        Assert.Equal(fleets.Take(2).Order(), Enumerable.Range(0, 2).Select(_ => GoOn()).Order());

        // The last one stays, without a way to others.
        var last = Chosen.Poi;
        var gone = fleets.Take(2).Single(fleet => fleet != last);
        server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Remove(server.Get<DeployedFleets>().Find(gone)!));
        _bench.StepUntil(() => POI.GetOfType(gone, InteractableType.Fleet) == null);
        _bench.Click(Next);
        _bench.Pass(1);
        Assert.Equal((last, false), (Chosen.Poi, _bench.Shows(Next)));

        void Choose(long fleet)
        {
            NavigationManager.Current.SelectPoi(fleet);
            _bench.StepUntil(() => Chosen.Poi == fleet && _bench.Shows("PreScanTargetWidget"));
            _bench.Pass(2);
        }

        long GoOn()
        {
            var before = Chosen.Poi;
            _bench.Click(Next);
            _bench.StepUntil(() => Chosen.Poi != before && Chosen.Poi != -1 && _bench.Shows("PreScanTargetWidget"), 5);
            _bench.Pass(2);
            return Chosen.Poi;
        }
    }

    [Fact]
    public void AnotherPlanetIsAnotherPlace()
    {
        _bench.OpenMapAtHome();
        var context = Map.NavigationInteractionUIViewController!.CanvasContext;
        foreach (var planet in Scenes.FindAll<POI>().Where(static poi => poi.InteractableType == InteractableType.Planet).Take(2).ToList())
        {
            context.Poi = planet;
            Assert.Equal(planet.ID, context.TreeNode?.ID);
        }
    }

    /// <summary>Both of the player's ships, side by side in the middle of the view.</summary>
    private List<FleetPlayerData> MeetOwnShips(int apart)
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        var fleets = FleetsManager.Instance.GetAllPlayerFleets().FindAll(static fleet => fleet.HasShip);
        for (var i = 0; i < fleets.Count; i++)
        {
            var fleet = new FleetInSpace { Id = fleets[i].ID, Owner = player.Id, Instance = player.Instance, System = Home, Position = new Spot(500 + apart * i, 500) };
            server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Save(fleet));
        }

        _bench.OpenMapAtHome();
        _bench.StepUntil(() => fleets.TrueForAll(static fleet => POI.GetOfType(fleet.ID, InteractableType.Fleet) != null));
        _bench.BringIntoView(POI.GetOfType(fleets[0].ID, InteractableType.Fleet)!);
        return fleets;
    }

    private const string Disrupt = "PreScanTargetWidget/abilities/second";

    /// <summary>A strong ship out at home, and two others there: one of a like level, and one far above.</summary>
    private (long Equal, long Better) MeetStrangers()
    {
        foreach (var gift in new[] { "level 12", "module 18 1", "ship 7", "research 652 1", "resource 6 5000" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var (server, strong) = (_bench.Server, FleetsManager.Instance.GetAllPlayerFleets()[1]);
        var strangers = (Place(12, new Spot(260, 40)), Place(24, new Spot(260, 160)));
        _bench.OpenMapAtHome();
        FleetsManager.Instance.SelectPlayerFleet(strong);
        DeploymentManager.Instance.DeployFleet(strong.ID, null);
        _bench.StepUntil(() => strong.CurrentState == FleetState.IdleInSpace);
        return strangers;

        long Place(int level, Spot spot)
        {
            var other = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level == level);
            var fleet = server.Get<Ships>().FleetsOf(other).First();
            server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Save(new FleetInSpace { Id = fleet, Owner = other.Id, Instance = other.Instance, System = Home, Position = spot }));
            return fleet;
        }
    }

    /// <summary>The player looks at it in both cases.</summary>
    [Theory]
    [InlineData(false, "The target has cloaked.")]
    [InlineData(true, "The target has cloaked. Your fleet is searching nearby.")]
    public void OnlyAFleetThatWasOnItsWayToAShipSearchesWhenThatHides(bool isOnItsWay, string news)
    {
        var (ship, _) = MeetStrangers();
        LookAt(ship);
        if (isOnItsWay)
        {
            _bench.StepUntil(() => _bench.Find("orders/engage").GetComponent<SemaphoreButtonListener>()!.Interactable);
            _bench.Click("orders/engage");
            _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Impulsing);
            _bench.Pass(0.5f);
            NavigationManager.Current.SelectPoi(ship);
            _bench.StepUntil(() => _bench.Shows("PreScanTargetWidget"), 1);
        }

        var (server, fleets) = (_bench.Server, _bench.Server.Get<DeployedFleets>());
        server.Get<Database>().InTransaction(() =>
        {
            server.Get<StatusEffects>().Put(ship, LocalServer.Messages.GameServer.StatusEffectType.Cloaked, server.Get<ServerClock>().Now.AddMinutes(10));
            fleets.Show(fleets.Find(ship)!);
        });
        _bench.StepUntil(() => _bench.Texts.Contains(news), 5);
        _bench.Pass(2);
        Assert.Equal(isOnItsWay ? 2 : 0, _bench.Asked("set_fleet_warp_course"));
    }

    private void LookAt(long fleet)
    {
        _bench.StepUntil(() => POI.GetOfType(fleet, InteractableType.Fleet) != null);
        _bench.BringIntoView(POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.Tap(POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.StepUntil(() => Map.NavigationInteractionUIViewController!.IsOffering(fleet) && _bench.Shows(Disrupt));
        _bench.Pass(1);
    }

    private void DisruptIt()
    {
        _bench.Click(Disrupt);
        _bench.StepUntil(() => _bench.Shows("answers/use"));
        _bench.Pass(1);
        _bench.Click("answers/use");
    }

    /// <summary>Whether the other one has only just come, or has a full hold.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void ATakenMineIsFoughtForAndWon(int hours)
    {
        _bench.Control("give level 12");
        var server = _bench.Server;
        var miner = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level == 12);
        var (place, fleet, ships) = (server.Get<DockingPoints>().FreeMinesIn(miner.Instance, server.Get<StarMap>().Find(Home)!).First(), server.Get<Ships>()
            .FleetsOf(miner).First(), server.Get<Ships>());
        server.Get<Database>().InTransaction(() =>
        {
            ships.In(fleet).ForEach(ship => ships.Store(ship with { Damage = server.Get<ShipSpecs>().Of(ship).Hull - 1 }));
            server.Get<Miners>().Dock(new FleetInSpace
            {
                Id = fleet, Owner = miner.Id, Instance = miner.Instance, System = Home, Position = new Spot(place.Place.X, place.Place.Y),
            }, place, server.Get<ServerClock>().Now.AddHours(-hours));
        });

        _bench.OpenMap(new NodeAddress(Home));
        var mine = POI.Get(place.Place.Id)!;
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(mine.Transform.Position));
        _bench.Pass(2);
        _bench.Tap(mine);
        _bench.StepUntil(CanChallenge);
        Assert.Equal(server.Get<AllianceBook>().Of(miner.Id) is { } alliance ? $"[{alliance.Tag}] {miner.Name}" : miner.Name, _bench.TextOf("miner/who/name"));
        Assert.True(_bench.Shows("orders/scan"));
        _bench.Pass(1);
        ButtonFaults.ExpectNone();
        _bench.Click("mine");
        _bench.StepUntil(() => _bench.Texts.Contains("Fight for this place?"));
        _bench.Pass(0.5f);
        _bench.Click(((RectTransform)Scenes.FindAll<GenericButtonWidget>().Last(static button => button.SceneObject.Name == "blue").Transform).ScreenRect.Center);
        _bench.StepUntil(static () => Fleet.ActiveCourse is { TargetAction: TargetAction.Capture });
        Assert.False(InventoryManager.Instance.CheckForPendingBattle(), "A truce is offered to whoever is out to fight.");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 200);
        _bench.StepUntil(static () => Fleet.IsMining, 200);
    }

    /// <summary>Whoever wants a mine names that, and not the ship that works there.</summary>
    [Fact]
    public void WhoIsOnTheWayToTheOwnMineIsAnEnemy()
    {
        _bench.Control("give level 20");
        var server = _bench.Server;
        var player = server.Get<AccountBook>().People().Single();
        var rival = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level is > 18 and < 22
            && server.Get<Ships>().FleetsOf(other).Count > 0 && server.Get<AllianceBook>().Of(other.Id) != null);
        var (own, fleet) = (server.Get<Ships>().FleetsOf(player).First(), server.Get<Ships>().FleetsOf(rival).First());
        server.Get<Database>().InTransaction(() =>
        {
            var (mine, orders) = (server.Get<DockingPoints>().FreeMinesIn(player.Instance, server.Get<StarMap>().Find(Home)!).First(), server.Get<FleetOrders>());
            server.Get<Miners>().Dock(orders.Launch(player, own), mine, server.Get<ServerClock>().Now);
            server.Get<DeployedFleets>().Save(new FleetInSpace { Id = fleet, Owner = rival.Id, Instance = rival.Instance, System = Home, Position = new Spot(-600, -400) });
            orders.Send(rival, fleet, [Home], Home, new Spot(mine.Place.X, mine.Place.Y), LocalServer.Messages.GameServer.TargetAction.Capture, $"{mine.Id}");
        });
        _bench.OpenMapAtHome();
        _bench.StepUntil(() => DeploymentManager.Instance.GetDeployedFleet(fleet) is { ActiveCourse: not null });
        Assert.True(Enemies.Include(DeploymentManager.Instance.GetDeployedFleet(fleet)!));

        // A member of the own alliance has only come too late.
        _bench.Control($"alliance join {server.Get<AllianceBook>().Of(rival.Id)!.Tag}");
        _bench.StepUntil(() => DeploymentManager.Instance.GetDeployedFleet(fleet) is { AllianceProfile.OwnAlliance: true });
        Assert.False(Enemies.IsOnItsWay(DeploymentManager.Instance.GetDeployedFleet(fleet)!));
    }

    [Fact]
    public void TheMapIsBusyUntilAnotherPlayersFleetIsScanned()
    {
        var server = _bench.Server;
        var other = server.Get<AccountBook>().All().First(static other => other.IsPlayedByServer);
        var fleet = server.Get<Ships>().FleetsOf(other).First();
        server.Get<Database>().InTransaction(() => server.Get<Orvex.LocalServer.Fleets.DeployedFleets>().Save(
            new FleetInSpace { Id = fleet, Owner = other.Id, Instance = other.Instance, System = Home, Position = new Spot(150, 150) }));
        _bench.OpenMap(new NodeAddress(Home));
        _bench.StepUntil(() => POI.GetOfType(fleet, InteractableType.Fleet) != null);
        _bench.Control("delay quick_multi_scan 3");
        _bench.BringIntoView(POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.Tap(POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.StepUntil(static () => ScanningManager.Instance.IsScanningFleet, 2);
        _bench.StepUntil(static () => !ScanningManager.Instance.IsScanningFleet, 5);
    }

    [Fact]
    public void WhoeverTapsTheNameOfAFleetThatWaitsAtAMineMeansTheFleet()
    {
        var server = _bench.Server;
        var other = server.Get<AccountBook>().All().First(static other => other.IsPlayedByServer);
        var place = server.Get<DockingPoints>().FreeMinesIn(other.Instance, server.Get<StarMap>().Find(Home)!).First().Place;
        var fleet = server.Get<Ships>().FleetsOf(other).First();
        server.Get<Database>().InTransaction(() => server.Get<Orvex.LocalServer.Fleets.DeployedFleets>().Save(
            new FleetInSpace { Id = fleet, Owner = other.Id, Instance = other.Instance, System = Home, Position = new Spot(place.X, place.Y) }));

        _bench.OpenMap(new NodeAddress(Home));
        _bench.StepUntil(() => POI.GetOfType(fleet, InteractableType.Fleet) != null);
        _bench.BringIntoView(POI.Get(place.Id)!);

        // From far the name covers the mine.
        Map.SelectPoisAt(OnScreen(POI.Get(place.Id)!), POI.GetOfType(fleet, InteractableType.Fleet));
        _bench.StepUntil(() => Map.NavigationInteractionUIViewController?.CanvasContext?.Poi?.ID == fleet);

        // The mine itself is still found.
        _bench.Pass(1);
        Assert.Equal(place.Id, Map.PoiUnder(OnScreen(POI.Get(place.Id)!))?.ID);
    }

    [Fact]
    public void APlaceForAnAllianceIsFreeAndAFleetCanFlyThere()
    {
        const long Piketov = 1251;
        Explore(Piketov);
        var place = Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.CelestialObject);
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(place.Transform.Position));
        _bench.Pass(2);
        _bench.Tap(place);
        _bench.StepUntil(() => _bench.Shows("title/free"));
        Assert.Equal("Free mooring", _bench.TextOf("title/name"));
        _bench.Pass(1);
        ButtonFaults.ExpectNone();

        // Whoever keeps it comes back to it.
        _bench.Click("keep");
        _bench.Await(SectionID.Bookmarks_Details);
        _bench.Click("box/save");
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(() => _bench.Shows("title/free"));
    }

    [Fact]
    public void APlaceThatIsCalledAsItsStarIsHasItsNameInEachLanguage()
    {
        const long Fenwick = 1101;
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)Languages.German);
        Preferences.Save();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Explore(Fenwick);
        var place = Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.CelestialObject);
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(place.Transform.Position));
        _bench.Pass(2);
        _bench.Tap(place);
        _bench.StepUntil(() => _bench.Shows("title/free"));
        Assert.Equal("Freier Liegeplatz", _bench.TextOf("title/name"));
        Assert.Equal("Mutterseel", ObjectViewerBaseWidget.NameOf(GameWorldManager.Instance.GetTreeNode(place.ID)));
    }

    /// <summary>The signs of the shop come back right below the cross.</summary>
    [Fact]
    public void ADoubleClickThatClosesAPanelOpensNothingBelowIt()
    {
        const string sign = "offers/sale/pill";
        _bench.Control("give level 8");
        _bench.Pass(1);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(() => _bench.Shows(sign));
        _bench.Tap(POI.Get(Home)!);
        _bench.StepUntil(() => _bench.Shows("StarNodeObjectViewerWidget/close") && !_bench.Shows(sign));
        _bench.Pass(1);
        _bench.Click("StarNodeObjectViewerWidget/close");
        _bench.StepUntil(() => _bench.Shows(sign));
        _bench.Click(sign);
        _bench.Pass(1);
        Assert.Equal(SectionID.Navigation_Galaxy, Hub.SectionManager.CurrentSection);
        _bench.Click(sign);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection != SectionID.Navigation_Galaxy);
    }

    [Fact]
    public void TwoTapsFromFarLeadNearer()
    {
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var zoom = Map.NavigationCamera.NavZoomCamera;
        _bench.Pass(1);
        zoom.Glide(-5, Screen.Size / 2);
        _bench.StepUntil(() => zoom.Distance > zoom.Maximum * 0.99f);
        _bench.Pass(1);

        // One is enough to choose a star that stands out.
        _bench.Tap(POI.Get(Home)!);
        _bench.StepUntil(() => _bench.Shows("StarNodeObjectViewerWidget/close"));
        _bench.Pass(1);

        // The fleet is there: one looks in rather than sending it.
        Assert.True(Shines("orders/view") && !Shines("orders/visit"));
        Assert.False(_bench.Shows("StarNodeObjectViewerWidget/way/time"));

        // A place with a past has it told.
        _bench.Click("title/about");
        _bench.Pass(1);
        Assert.Contains("never fell silent", _bench.TextOf("story/words"));
        _bench.Click("StarNodeObjectViewerWidget/close");
        _bench.StepUntil(() => !_bench.Shows("StarNodeObjectViewerWidget/close"));

        var place = FreePlace();
        _bench.Click(place);
        _bench.Click(place);
        _bench.StepUntil(() => !zoom.IsInFarRange);

        // Who looks into a system then comes back to that view.
        _bench.Pass(1);
        _bench.OpenMapAtHome();
        Map.LeaveSystem();
        _bench.StepUntil(static () => MapView.IsAt(NodeDepth.Galaxy));
        _bench.Pass(1);
        Assert.False(zoom.IsInFarRange);
    }

    [Fact]
    public void APanelCallsAMineAsTheMapDoes()
    {
        const long Yermakov = 1252;
        Explore(Yermakov);
        var belt = POI.Get(125201)!;
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(belt.Transform.Position));
        _bench.Pass(2);
        _bench.Tap(belt);
        _bench.StepUntil(() => _bench.Shows("title/name") && _bench.TextOf("title/name") == "Yermakov Belt");
    }

    [Fact]
    public void SystemsKeptForTheWayBackGoWhenMemoryRunsOut()
    {
        const long Willowmead = 1102;
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        Explore(Willowmead);
        Assert.Equal(2, Built());
        Loop.TellLowMemory();
        _bench.Pass(1);
        Assert.Equal(1, Built());

        static int Built() => Scenes.FindAll<PopulatedSystemData>(includeInactive: true).Count;
    }

    [Fact]
    public void AShipWithoutADrillIsOfferedNoMine()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        var (miner, other) = (FleetsManager.Instance.GetAllPlayerFleets()[0], FleetsManager.Instance.GetAllPlayerFleets()[1]);
        _bench.OpenMapAtHome();
        FleetsManager.Instance.SelectPlayerFleet(other);
        TapFreeMine();
        _bench.StepUntil(() => _bench.Shows("restriction/reason") && _bench.TextOf("restriction/reason") == "This ship can’t mine here. Fleet 1 can.");
        Assert.False(CanMine());
        FleetsManager.Instance.SelectPlayerFleet(miner);
        _bench.StepUntil(() => CanMine() && !_bench.Shows("restriction/reason"));

        // What was wrong with the other ship is no reason for this one.
        _bench.Control("give damage 1");
        _bench.StepUntil(() => !CanMine());
        Assert.Equal("The fleet can’t do that now.", LocaleUtilities.Localize(_bench.Find("MiningObjectViewerWidget/mine").GetComponent<OffReason>()!.Header!, false, false));

        bool CanMine() => _bench.Find("MiningObjectViewerWidget/mine").GetComponent<SemaphoreButtonListener>()!.Interactable;
    }

    /// <summary>It was named as one that could mine there instead.</summary>
    [Fact]
    public void AFleetInWarpIsNoHelpAtAMine()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        _bench.OpenMapAtHome();
        _bench.Control($"send {Neighbour(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 })}");
        _bench.StepUntil(static () => Fleet.CurrentState is FleetState.WarpCharging or FleetState.Warping);
        FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetAllPlayerFleets()[1]);
        TapFreeMine();
        _bench.StepUntil(() => _bench.Shows("restriction/reason"));
        _bench.Pass(2);
        Assert.Equal("This ship can’t mine here.", _bench.TextOf("restriction/reason"));
    }

    /// <summary>Two warnings stood there above a button that nobody could press.</summary>
    [Fact]
    public void AMinerWhoIsNoMatchIsLeftAloneForOneReason()
    {
        _bench.Control("give level 40");
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        var server = _bench.Server;
        var miner = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level == 12);
        var place = server.Get<DockingPoints>().FreeMinesIn(miner.Instance, server.Get<StarMap>().Find(Home)!).First();
        server.Get<Database>().InTransaction(() => server.Get<Miners>().Dock(new FleetInSpace
        {
            Id = server.Get<Ships>().FleetsOf(miner).First(), Owner = miner.Id, Instance = miner.Instance, System = Home, Position = new Spot(place.Place.X, place.Place.Y),
        }, place, server.Get<ServerClock>().Now));

        _bench.OpenMapAtHome();
        FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetAllPlayerFleets()[1]);
        _bench.BringIntoView(POI.Get(place.Place.Id)!);
        _bench.Tap(POI.Get(place.Place.Id)!);
        _bench.StepUntil(() => _bench.Shows("refusal/reason") && _bench.TextOf("refusal/reason").StartsWith("This miner’s level is too low", StringComparison.Ordinal));
        _bench.Pass(2);
        Assert.Equal((false, false, false), (_bench.Shows("restriction/reason"), _bench.Shows("MiningObjectViewerWidget/mine"), _bench.Texts.Contains("Taken")));
    }

    [Fact]
    public void AMinerCanBeAttackedAsSoonAsItIsKnownWhoItIs()
    {
        _bench.Control("give level 12");
        var server = _bench.Server;
        var miner = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level == 12 && server.Get<Starbases>().SystemOf(other.Id) != Home);
        var place = server.Get<DockingPoints>().FreeMinesIn(miner.Instance, server.Get<StarMap>().Find(Home)!).First();
        server.Get<Database>().InTransaction(() => server.Get<Miners>().Dock(new FleetInSpace
        {
            Id = server.Get<Ships>().FleetsOf(miner).First(), Owner = miner.Id, Instance = miner.Instance, System = Home, Position = new Spot(place.Place.X, place.Place.Y),
        }, place, server.Get<ServerClock>().Now));
        _bench.OpenMap(NodeAddress.GalaxyAddress);

        // Others were asked about a moment ago, so the miner has to wait.
        _bench.Pass(6);
        UserProfileManager.Instance.GetUserProfile(server.Get<AccountBook>().All().Last(static other => other.IsPlayedByServer).Id, null, true);
        _bench.Pass(0.2f);
        _bench.OpenMapAtHome();
        InputEvents.OnPOISingleClick.Raise(POI.Get(place.Place.Id)!);
        _bench.StepUntil(CanChallenge, 30);
    }

    /// <summary>The mine tells who has come before anybody hears of the ship.</summary>
    [Fact]
    public void WhoComesToAMineUnderACloakCanBeAttackedThereByWhoeverLooks()
    {
        _bench.Control("give level 12");
        var server = _bench.Server;
        var miner = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level == 12 && server.Get<Starbases>().SystemOf(other.Id) != Home);
        var place = server.Get<DockingPoints>().FreeMinesIn(miner.Instance, server.Get<StarMap>().Find(Home)!).First();
        var fleet = new FleetInSpace
        {
            Id = server.Get<Ships>().FleetsOf(miner).First(), Owner = miner.Id, Instance = miner.Instance, System = Home, Position = new Spot(place.Place.X, place.Place.Y),
        };
        server.Get<Database>().InTransaction(() =>
        {
            server.Get<StatusEffects>().Put(fleet.Id, LocalServer.Messages.GameServer.StatusEffectType.Cloaked, server.Get<ServerClock>().Now.AddMinutes(10));
            server.Get<DeployedFleets>().Save(fleet);
        });
        _bench.OpenMapAtHome();
        _bench.BringIntoView(POI.Get(place.Place.Id)!);
        _bench.Tap(POI.Get(place.Place.Id)!);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/mine") && _bench.TextOf("MiningObjectViewerWidget/mine") == "MINE");
        Assert.Null(DeploymentManager.Instance.GetDeployedFleet(fleet.Id));
        server.Get<Database>().InTransaction(() => server.Get<Miners>().Dock(fleet, place, server.Get<ServerClock>().Now));
        _bench.StepUntil(CanChallenge, 30);
    }

    [Fact]
    public void AStarOutOfRangeTellsTheRangeAndNoTime()
    {
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var range = Fleet.GetStat(StatType.WarpDistance).CurrentValue;
        var star = Reach((float)range, static way => way.Result == PathFindResult.OutOfRange).Star;
        Map.NavigationCamera.SetFocusPosition(star.GalaxyPosition);
        _bench.Pass(2);
        _bench.Tap(POI.Get(star.ID)!);
        _bench.StepUntil(() => _bench.Shows("locked/lockedTitle") && _bench.TextOf("locked/lockedTitle") == "Out of range");
        Assert.Contains($"{range:0}", _bench.TextOf("locked/lockedDescription"), StringComparison.Ordinal);
        Assert.False(_bench.Shows("StarNodeObjectViewerWidget/way/time"));
    }

    /// <summary>A world where nothing is to be done, and the space around it.</summary>
    [Fact]
    public void APlaceThatIsOfferedSaysWhatItIs()
    {
        const long Sandvoll = 1167;
        Explore(Sandvoll);
        _bench.Click(FreePlace());
        _bench.StepUntil(() => Offer == InputInteractionType.TapEmptySpace && _bench.TextOf("inside/placeName") == "Space near Sandvoll");

        var planet = POI.Get(116703)!;
        _bench.BringIntoView(planet);
        _bench.Tap(planet);
        _bench.StepUntil(() => Offer == InputInteractionType.TapEmptySpace && _bench.TextOf("inside/placeName") == "Sandvoll III");

        // Nor did it say so when the fleet couldn't come.
        _bench.Control("give damage 1");
        _bench.StepUntil(() => Offer == InputInteractionType.InvalidAction && _bench.Shows("refusedPlace") && _bench.TextOf("refusedPlace") == "Sandvoll III");
    }

    /// <summary>Nobody hears of it while it does.</summary>
    [Fact]
    public void AnEmptyMineIsSeenToFillUpAgain()
    {
        const string soon = "Almost empty. It fills up again within three hours.";
        _bench.OpenMapAtHome();
        var (server, now) = (_bench.Server, _bench.Server.Get<ServerClock>().Now);
        var mines = server.Get<DockingPoints>();
        var other = server.Get<AccountBook>().All().First(static other => other.IsPlayedByServer);
        var mine = mines.FreeMinesIn(other.Instance, server.Get<StarMap>().Find(Home)!).First();
        server.Get<Database>().InTransaction(() =>
        {
            mines.Occupy(mine, new FleetInSpace { Id = server.Get<Ships>().FleetsOf(other).First(), Owner = other.Id, Instance = other.Instance }, mine.Stock, 1, now.AddDays(-9));
            mines.Leave(other.Instance, mines.Find(other.Instance, mine.Id), now);
        });
        _bench.StepUntil(() => Left() == 0);
        _bench.BringIntoView(POI.Get(mine.Place.Id)!);
        _bench.Tap(POI.Get(mine.Place.Id)!);
        _bench.StepUntil(() => _bench.Texts.Contains(soon), 10);
        _bench.StepUntil(() => _bench.Find("MiningObjectViewerWidget/mine").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("MiningObjectViewerWidget/mine"));

        _bench.Control("clock 1800");
        _bench.Pass(1);
        Assert.InRange(Left(), 0, mine.Stock / 60);
        var asked = _bench.Asked("dynamic_nodes");
        _bench.Tap(POI.Get(mine.Place.Id)!);
        _bench.StepUntil(() => Left() >= mine.Stock / 6, 10);
        _bench.StepUntil(() => !_bench.Texts.Contains(soon) && Scenes.FindAll<MiningObjectViewerWidget>().Count == 1 && _bench.Texts.Contains($"{Left():N0}"), 10);
        _bench.Pass(3);
        Assert.Equal(asked + 1, _bench.Asked("dynamic_nodes"));

        long Left() => MiningManager.Instance.GetCachedNodeData(mine.Place.Id)!.MiningSlots[0].SlotResourceData!.Amount;
    }

    /// <summary>A hold that takes many times as much doesn't make it empty.</summary>
    [Fact]
    public void ASmallMineThatIsFullIsNotCalledEmpty()
    {
        const long Corvane = 1003;
        const long Mine = 100302;
        _bench.Control("give module 18 1");
        _bench.Control("give ship 8 3");
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        server.Get<Database>().InTransaction(() =>
        {
            var ships = server.Get<Ships>();
            var prospector = ships.FleetsOf(player).SelectMany(ships.In).Single(static ship => ship.Hull == 8);
            ships.Improve(prospector, prospector with { Parts = "8011 8021 8031 8041 8051 8061 8073 8081 -1 -1 -1 -1 -1 8141" });
        });
        Explore(Corvane);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Exists(static fleet => fleet.Ship?.HullId == 8));
        FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetAllPlayerFleets().Find(static fleet => fleet.Ship?.HullId == 8)!);
        _bench.StepUntil(static () => POI.Get(Mine) != null);
        _bench.BringIntoView(POI.Get(Mine)!);
        _bench.Tap(POI.Get(Mine)!);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/mine"));
        _bench.Pass(1);
        Assert.Contains("1,440", _bench.Texts);
        Assert.True(FleetsManager.Instance.GetSelectedFleetData()!.GetStat(StatType.CargoMax).CurrentValue > 20_000);
        Assert.False(_bench.Shows("restriction/reason"));
    }

    /// <summary>It was what the chosen ship would dig, beside the time of the one that works there.</summary>
    [Fact]
    public void ThePanelOfAnOwnMineSaysHowFastTheShipThereDigs()
    {
        const long Gleaner = 4;
        _bench.Control("give module 18 1");
        _bench.Control($"give ship {Gleaner}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        var (first, miner) = (Fleet, FleetsManager.Instance.GetAllPlayerFleets().Find(static fleet => fleet.HullId == Gleaner)!);
        _bench.OpenMapAtHome();
        FleetsManager.Instance.SelectPlayerFleet(miner);
        TapFreeMine();
        _bench.StepUntil(() => _bench.Find("MiningObjectViewerWidget/mine").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Pass(1);
        var rate = _bench.TextOf("figures/rate/value");
        _bench.Click("MiningObjectViewerWidget/mine");
        _bench.StepUntil(() => miner.CurrentState == FleetState.Mining, 120);

        FleetsManager.Instance.SelectPlayerFleet(first);
        _bench.BringIntoView(MineOf(miner));
        _bench.Tap(MineOf(miner));
        _bench.StepUntil(() => _bench.Shows("refusal/reason"));
        _bench.Pass(1);
        Assert.Equal(rate, _bench.TextOf("figures/rate/value"));
    }

    [Fact]
    public void AnOwnMineAsksForNoTollOfAnother()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        _bench.OpenMapAtHome();
        TapFreeMine();
        _bench.StepUntil(() => _bench.Find("MiningObjectViewerWidget/mine").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("MiningObjectViewerWidget/mine");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Mining, 120);
        var own = MineOf(Fleet).ID;

        FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetAllPlayerFleets()[1]);
        Explore(TolledStar().Star);
        TapFreeMine();
        _bench.StepUntil(() => _bench.Shows("toll/price"));
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("MiningObjectViewerWidget/mine"));

        _bench.OpenMap(new NodeAddress(Home));
        _bench.StepUntil(() => POI.Get(own) != null);
        _bench.BringIntoView(POI.Get(own)!);
        _bench.Tap(POI.Get(own)!);
        _bench.StepUntil(() => _bench.Shows("refusal/reason"));
        _bench.Pass(1);
        Assert.False(_bench.Shows("toll/price"));
    }

    private static POI? Hostile => Scenes.FindAll<POI>().FirstOrDefault(static poi => poi.InteractableType == InteractableType.Fleet
        && DeploymentManager.Instance.GetDeployedFleet(poi.ID)?.FleetType == DeployedFleetType.Marauder);

    private void ClickTwice(Vector2 place, float between)
    {
        _bench.Click(place);
        _bench.Pass(between);
        _bench.Click(place);
    }

    private MiningSlotData TapFreeMine()
    {
        var mine = Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.Planet
            && MiningManager.Instance.GetCachedNodeData(poi.ID)?.MiningSlots.FirstOrDefault() is { DockedFleet: null, SlotResourceData: not null });
        _bench.BringIntoView(mine);
        _bench.Tap(mine);
        return MiningManager.Instance.GetCachedNodeData(mine.ID)!.MiningSlots[0];
    }

    private static POI MineOf(FleetPlayerData fleet) => Scenes.FindAll<POI>().First(poi => MiningManager.Instance.GetCachedNodeData(poi.ID)?.Holder?.ID == fleet.ID);

    private void Keep(long amount, long resource)
    {
        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [resource] = ShopPlay.Owned(resource) - amount }));
        _bench.StepUntil(() => ShopPlay.Owned(resource) == amount);
    }

    private void Explore(long system)
    {
        _bench.Server.Get<VisitedSystems>().Visit(_bench.Server.Get<AccountBook>().People().Single(), system);
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => GalaxyNode.Galaxy.GetGalaxyNodeWithId(system).IsViewable);
        _bench.OpenMap(new NodeAddress(system));
    }

    private static bool ShowsPlan() => Scenes.FindAll<NavigationCourseEntity>().Any(static line => line.Record is CourseData { Type: CourseType.Planned });

    private bool Shines(string button) => _bench.Find(button).GetComponent<Box>()!.Color.R > 0.9f;

    /// <summary>The nearest one that the fleet only reaches by paying.</summary>
    private static (long Star, Resource Toll) TolledStar()
    {
        var (star, way) = Reach(30, static way => way is { Result: PathFindResult.Ok, HasToll: true });
        return (star.ID, way.TollCosts!.Single());
    }

    /// <summary>The nearest star to which such a way leads.</summary>
    private static (GalaxyNode Star, PathFinderResultData Way) Reach(float range, Func<PathFinderResultData, bool> wanted)
    {
        foreach (var star in Enumerable.Range(0, GalaxyNode.Galaxy.NodesCount).Select(static index => GalaxyNode.Galaxy.GetGalaxyNodeWithIndex(index))
            .OrderBy(static star => Vector3.Distance(star.GalaxyPosition, GameWorldManager.Instance.GetHomePosition())))
        {
            var way = new PathFinderResultData();
            for (var search = GalaxyPathFinder.FindPath(GalaxyNode.Galaxy, new NodeAddress(Home), star.Address, range, true, way); search.MoveNext();)
            {
            }

            if (wanted(way))
                return (star, way);
        }

        throw new InvalidOperationException("No way here is like that.");
    }

    private static long Neighbour(Func<GalaxyNodeConnection, bool> wanted)
    {
        var lanes = new GalaxyNodeConnection[GalaxyNode.Galaxy.MaxConnectionCount];
        var count = GalaxyNode.Galaxy.GetGalaxyNodeWithId(Home).GetConnections(ref lanes);
        return lanes.Take(count).First(wanted).DestinationNodeId;
    }

    private bool CanChallenge() => _bench.Shows("MiningObjectViewerWidget/mine") && _bench.TextOf("MiningObjectViewerWidget/mine") == "CHALLENGE"
        && _bench.Find("MiningObjectViewerWidget/mine").GetComponent<SemaphoreButtonListener>()!.Interactable;
}
