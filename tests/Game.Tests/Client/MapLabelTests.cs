using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.UI;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class MapLabelTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose()
    {
        Screen.SetSize(1920, 1080);
        _bench.Dispose();
    }

    [Fact]
    public void WhatStandsOnTheMapHasANameThatCanBeTapped()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click("screen/map");
        _bench.StepUntil(() => IsAt(NodeDepth.Galaxy));
        _bench.Pass(3);
        var star = Assert.Single(Seen<NavigationStarEntityWidget>(), label => label.Context.Home);
        Assert.Contains(star.GetComponentsInChildren<Label>(), static label => label.Layout.Text == "1");
        var neighbours = Seen<NavigationStarEntityWidget>().Count;
        Assert.Equal(star.Context.ID, Tap(star).ID);

        // The panel has pushed the star aside, and the wheel brings closer what is under the pointer.
        _bench.Pass(1);
        var place = NavigationSectionManager.Instance.NavigationManager.ViewData.Camera.MainCamera.WorldToScreen(POI.Get(star.Context.ID)!.Transform.Position);
        InputQueue.Push(InputEvent.MouseMove(new Vector2(place.X, place.Y)));
        for (var left = 100; !IsAt(NodeDepth.SolarSystem) && left > 0; left--)
        {
            _bench.Scroll(1);
            _bench.Step(3);
        }

        Assert.True(IsAt(NodeDepth.SolarSystem));
        _bench.Pass(3);
        Assert.Empty(Seen<NavigationStarEntityWidget>());
        Assert.Contains("Your station", Names());
        var planet = Seen<NavigationPlanetWidget>().First(label => label.Context.PlayerContainer);
        Assert.Equal(planet.Context.ID, Tap(planet).ID);

        _bench.Click("controls/out");
        _bench.StepUntil(() => IsAt(NodeDepth.Galaxy));
        _bench.Pass(2);
        Assert.Empty(Seen<NavigationPlanetWidget>());
        Assert.InRange(Seen<NavigationStarEntityWidget>().Count, neighbours - 1, neighbours + 1);

        // From afar small stars keep quiet.
        for (var left = 100; MapView.ZoomLevel != ZoomLevels.Far && left > 0; left--)
        {
            _bench.Scroll(-1);
            _bench.Step(3);
        }

        _bench.Pass(2);
        var stars = Seen<NavigationStarEntityWidget>();
        Assert.NotEmpty(stars);
        Assert.DoesNotContain(stars, static star => star.Context.MinorData && star.InjectedFleets.Count == 0);
    }

    /// <summary>The names of larger stars lay in their places.</summary>
    [Fact]
    public void TheStarOfTheNextGoalAndTheChosenOneHaveTheirNames()
    {
        const int BiggerThanYou = 5014;
        const long Willowmead = 1102, Brookstow = 1113;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {BiggerThanYou}");
        new Newcomer(_bench).Listen();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        var zoom = MapPlay.Map.NavigationCamera.NavZoomCamera;
        zoom.Distance = zoom.Middle * 1.5f;
        _bench.Pass(2);
        Assert.Contains(Brookstow, Named());
        Assert.DoesNotContain(Willowmead, Named());

        // The view slides to it, and only from farther away there isn't room for both again.
        _bench.Tap(POI.Get(Willowmead)!);
        _bench.Pass(2);
        zoom.Distance = zoom.Middle * 1.8f;
        _bench.Pass(2);
        Assert.True(MapPlay.Map.IsChosen(Willowmead));
        Assert.Contains(Willowmead, Named());

        static List<long> Named() => Seen<NavigationStarEntityWidget>().ConvertAll(static name => name.Context.ID);
    }

    /// <summary>The fleet's name took it away, and from afar small stars have none: only the time stood there.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.3f)]
    public void AStarHasItsNameWhileAFleetFliesThere(float distance)
    {
        const long Dingley = 1117;
        _bench.ArriveAtHome();
        _bench.Control($"send {Dingley}");
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        MapPlay.Map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetGalaxyNode(Dingley).GalaxyPosition);
        var zoom = MapPlay.Map.NavigationCamera.NavZoomCamera;
        zoom.Distance = zoom.Middle * distance;
        _bench.StepUntil(IsFlying, 90);
        _bench.Pass(2);
        Assert.True(IsFlying());
        for (; IsFlying(); _bench.Pass(0.5f))
            Assert.Contains(Seen<NavigationStarEntityWidget>(), static name => name.Context.ID == Dingley);

        static bool IsFlying() => FleetsManager.Instance.GetSelectedFleetData()!.ActiveCourse is { IsInGalaxyCourseSection: true, IsWarpCharging: false };
    }

    /// <summary>Larger stars around a small one took away its name, and with it the numbers of all fleets there.</summary>
    [Fact]
    public void AStarWithTheFleetsOfThePlayerHasItsName()
    {
        const long Filberton = 1111;
        _bench.ArriveAtHome();
        _bench.Control($"send {Filberton}");
        _bench.Control("clock 400");
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => FleetsManager.Instance.GetFleetsForSystem(Filberton).Count > 0, 90);
        var zoom = MapPlay.Map.NavigationCamera.NavZoomCamera;
        foreach (var distance in (float[])[1, 1.3f, 1.6f])
        {
            zoom.Distance = zoom.Middle * distance;
            _bench.Pass(2);
            Assert.Contains(Seen<NavigationStarEntityWidget>(), static name => name.Context.ID == Filberton);
        }
    }

    /// <summary>Whoever flew over it left their own name at its ring.</summary>
    [Fact]
    public void OfShipsAtOnePlaceTheChosenOneHasItsName()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Hostiles().Count > 1);
        var (one, other) = (Hostiles()[0], Hostiles()[1]);
        (one.OverrideTransform, other.OverrideTransform) = (one.Transform, one.Transform);
        _bench.BringIntoView(one.Poi!);
        _bench.StepUntil(() => Vector3.Distance(one.Transform.Position, other.Transform.Position) < 5 && (IsNamed(one) || IsNamed(other)));
        var chosen = IsNamed(one) ? other : one;
        MapPlay.Map.NavigationInteractionUIViewController!.SelectPOI(chosen.Poi!);
        _bench.Pass(2);
        Assert.True(MapPlay.Map.IsChosen(chosen.ID));
        Assert.Equal((true, false), (IsNamed(chosen), IsNamed(chosen == one ? other : one)));

        static bool IsNamed(NavigationFleetEntity fleet) => Seen<NavigationFleetWidget>().Exists(name => name.Context == fleet.Data);
        static List<NavigationFleetEntity> Hostiles() => Scenes.FindAll<NavigationFleetEntity>().FindAll(static fleet => fleet.Data is { FleetType: DeployedFleetType.Marauder, IsArmadaAttackable: false });
    }

    /// <summary>Where the player looked there was none, and nothing changed.</summary>
    [Theory]
    [InlineData("resources")]
    [InlineData("hostiles")]
    [InlineData("hazards")]
    public void AViewOfTheGalaxyLeadsToWhatItIsAbout(string view)
    {
        _bench.ArriveAtHome();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        MapPlay.Map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetGalaxyNode(1410).GalaxyPosition);
        _bench.Pass(1);
        _bench.Click("tools/views");
        _bench.Pass(1);
        _bench.Click($"modes/{view}");
        _bench.Pass(1);
        if (view == "resources")
            _bench.Click("answers/blue");
        _bench.Pass(2);
        var stars = Seen<NavigationStarEntityWidget>();
        var marked = stars.FindAll(star => GameWorldManager.Instance.IsMarkedIn(NavigationDirector.GalaxyViewMode, star.Context));
        Assert.NotEmpty(marked);
        Assert.All(stars, star => Assert.Equal(marked.Contains(star), star.SceneObject.Find("words")!.GetComponent<CanvasGroup>()!.Alpha == 1));
        Assert.Contains(Seen<StarSignWidget>(), sign => marked.Exists(star => star.Context.ID == sign.Context.ID));
    }

    /// <summary>They were written anew ten times a second.</summary>
    [Fact]
    public void StarsKeepTheirNames()
    {
        _bench.ArriveAtHome();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Pass(2);
        var written = 0;
        var names = Seen<NavigationStarEntityWidget>();
        names.ForEach(name => name.DidRefreshEvent += _ => written++);
        _bench.Pass(1);
        Assert.NotEmpty(names);
        Assert.Equal(0, written);
    }

    /// <summary>Whoever begins in the galaxy is there before it is known.</summary>
    [Fact]
    public void AStarThatPlayersHoldTogetherSaysSoAsSoonAsThatIsKnown()
    {
        const long Latchford = 1901;
        _bench.ArriveAtHome();
        _bench.Control("delay wave_defense/sync 12");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        MapPlay.Map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetGalaxyNode(Latchford).GalaxyPosition);
        _bench.StepUntil(static () => Name() != null);
        Assert.False(IsMarked());
        _bench.StepUntil(static () => OrvexApp.Service<WaveDefenseService>().Stars.Any());
        _bench.Pass(0.5f);
        Assert.True(IsMarked());

        static NavigationStarEntityWidget? Name() => Seen<NavigationStarEntityWidget>().Find(static star => star.Context.ID == Latchford);
        static bool IsMarked() => Name()!.SceneObject.Find("words/top/waves")!.ActiveInHierarchy;
    }

    /// <summary>All of them looked alike. Without this view small stars have their names from the middle distance, too, where half of them had none.</summary>
    [Theory]
    [InlineData(ZoomLevels.Middle, 1)]
    [InlineData(ZoomLevels.Far, 1.3f)]
    public void HazardsAreMarkedFromAfar(ZoomLevels level, float distance)
    {
        const long Hetmanov = 1260, Ebonmere = 1300;
        _bench.ArriveAtHome();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        MapPlay.Map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetGalaxyNode(Hetmanov).GalaxyPosition);
        _bench.Click("tools/views");
        _bench.Pass(1);
        _bench.Click("modes/hazards");
        _bench.Pass(1);
        var zoom = MapPlay.Map.NavigationCamera.NavZoomCamera;
        zoom.Distance = zoom.Middle * distance;
        _bench.Pass(2);
        Assert.Equal(level, zoom.ZoomLevel);
        var stars = Seen<NavigationStarEntityWidget>();
        Assert.Contains(stars, static star => star.Context.ID == Hetmanov);
        Assert.Contains(stars, static star => star.Context.ID == Ebonmere && star.Context.MinorData);
        Assert.Contains(stars, static star => !star.Context.IsHazardous);
        Assert.All(stars, static star => Assert.Equal(star.Context.IsHazardous, star.SceneObject.Find("words")!.GetComponent<CanvasGroup>()!.Alpha == 1));
        Assert.All([Hetmanov, Ebonmere], id => Assert.Contains(Seen<StarSignWidget>(), sign => sign.Context.ID == id));

        _bench.Click("tools/views");
        _bench.Pass(1);
        _bench.Click("modes/default");
        _bench.Pass(2);
        Assert.Equal(level == ZoomLevels.Middle, Seen<NavigationStarEntityWidget>().Exists(static star => star.Context.ID == Ebonmere));
        Assert.Empty(Seen<StarSignWidget>());
    }

    /// <summary>The lane opened, and kept its padlock.</summary>
    [Fact]
    public void APadlockGoesWithTheMissionThatOpensTheLane()
    {
        const int CountingShips = 9048;
        const long Torvik = 1174, Ferriers = 1168;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {CountingShips}");
        new Newcomer(_bench).Listen();
        _bench.Control($"mission {CountingShips}");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Any(static mission => mission is { Id: CountingShips, IsComplete: true }));
        _bench.Pass(3);
        new Newcomer(_bench).Listen();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(IsLocked);
        var others = Padlocks().Count();
        MissionManager.Instance.CompleteMission(CountingShips, new CallbackContainer<long>(static _ => { }, null));
        _bench.StepUntil(static () => !IsLocked(), 10);
        Assert.Equal(others - 1, Padlocks().Count());

        static bool IsLocked() => Padlocks().Any(static lane => lane is { SourceNodeId: Torvik, DestinationNodeId: Ferriers } or { SourceNodeId: Ferriers, DestinationNodeId: Torvik });
        static IEnumerable<GalaxyNodeConnection> Padlocks() => Scenes.FindAll<NavigationPathInfoEntity>().Select(static padlock => padlock.Data);
    }

    [Fact]
    public void AFleetsSignGoesOutOfSightWithItsStar()
    {
        _bench.ArriveAtHome();
        _bench.Control("send 1101");
        _bench.StepUntil(static () => FleetsManager.Instance.GetSelectedFleetData()!.CurrentState == FleetState.IdleInSpace, 150);
        _bench.Pass(1);
        _bench.Click("screen/map");
        _bench.StepUntil(() => IsAt(NodeDepth.Galaxy));
        var map = NavigationSectionManager.Instance.NavigationManager;
        map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetGalaxyNode(1101).GalaxyPosition);
        _bench.StepUntil(() => Seen<NavigationStackedFleetWidget>().Any(IsOnScreen));
        map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetGalaxyNode(1410).GalaxyPosition);
        _bench.StepUntil(() => !Seen<NavigationStackedFleetWidget>().Any(IsOnScreen));

        static bool IsOnScreen(Behaviour widget) => new Rect(Vector2.Zero, Screen.Size).Contains(widget.GetComponent<RectTransform>()!.ScreenRect.Center);
    }

    /// <summary>The fleets lay over the name of the lowest, and in a narrow window one stands at the edge.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(600, 1500)]
    public void AtHomeEachPlanetHasItsNameAtFirstSight(int width, int height)
    {
        Screen.SetSize(width, height);
        _bench.ArriveAtHome();
        _bench.Control("give all");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Pass(3);
        var named = Seen<NavigationPlanetWidget>().ConvertAll(static name => name.Context.ID);
        Assert.Empty(Scenes.FindAll<POI>().Where(poi => poi.InteractableType == InteractableType.Planet && new Rect(Vector2.Zero, Screen.Size).Contains(MapPlay.OnScreen(poi)) && !named.Contains(poi.ID))
            .Select(static poi => $"{poi.Name} {MapPlay.OnScreen(poi)}"));
    }

    [Fact]
    public void NamesOfStationsLeaveTheirNeighboursInSight()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Seen<NavigationStarbaseWidget>().Count > 1);
        var stations = Scenes.FindAll<POI>().FindAll(static poi => poi.InteractableType == InteractableType.Starbase);
        var names = Seen<NavigationStarbaseWidget>();
        Assert.True(stations.Count > 2);
        Assert.DoesNotContain(names, name => stations.Exists(station => station.ID != name.Context.ID
            && new Rect(MapPlay.OnScreen(station) - new Vector2(8), new Vector2(16)).Overlaps(name.GetComponentInChildren<Box>()!.UiTransform!.ScreenRect)));
    }

    /// <summary>From far their rings lay over each other. So many places has a planet, and all may be taken.</summary>
    [Theory]
    [InlineData(0.6f)]
    [InlineData(1)]
    public void TheStationsOfAPlanetStandApartAndCanBePressed(float zoom)
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Stations().Count > 1);
        var planet = GameWorldManager.Instance.GetTreeNode(Stations()[0].Data.PlanetId)!;
        var places = OrvexApp.Service<SpecService>().GetPlanetSlots(planet.ParsedAttributes.SlotsId!.Value)!;
        var taken = Stations().ConvertAll(static station => station.Data.StarbaseSlotIndex);
        SystemEvents.TriggerStarbaseUpdatedEvent(MapPlay.Home, [.. places.Select((place, i) => (place, i)).Where(entry => !taken.Contains(entry.i)).Select(entry => new StarbaseData(
            new UserProfile { UserId = $"{entry.i}" }, planet.Address, new PlanetSlotsConfig.Types.Slot { X = planet.Coords!.X + entry.place.X, Y = planet.Coords.Y + entry.place.Y }))], []);
        var camera = MapPlay.Map.NavigationCamera;
        camera.NavZoomCamera.Distance = float.Lerp(camera.NavZoomCamera.Minimum, camera.NavZoomCamera.Maximum, zoom);
        camera.SetFocusPositionNow(planet.Coords!.ToVec3XZ());
        _bench.Pass(1);

        var stations = Stations().ConvertAll(static station => station.Poi!);
        Assert.Equal(places.Count, stations.Count);
        Assert.Empty(stations.SelectMany(station => stations.Where(other => other.ID > station.ID && Vector3.Distance(station.Middle, other.Middle) < station.PictureRadius + other.PictureRadius)
            .Select(other => $"{station.StringID} touches {other.StringID}")));
        Assert.Empty(stations.Where(static station => MapPlay.Map.PoiUnder(MapPlay.OnScreen(station)) != station).Select(static station => station.StringID));

        static List<NavigationStarbaseEntity> Stations() => Scenes.FindAll<NavigationStarbaseEntity>().FindAll(static station => station.Data != null);
    }

    /// <summary>From where one sees the whole system, the mark and the name of the chosen one were hardly seen between its neighbours.</summary>
    [Fact]
    public void AChosenStationIsSeenFromNearByItsName()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Scenes.FindAll<NavigationStarbaseEntity>().Exists(static station => station.Data is { UserData: { IsLocalPlayer: false, Name.Length: > 0 } }));
        var station = Scenes.FindAll<NavigationStarbaseEntity>().Find(static station => station.Data is { UserData: { IsLocalPlayer: false, Name.Length: > 0 } })!;
        var zoom = MapPlay.Map.NavigationCamera.NavZoomCamera;
        var before = zoom.Distance;
        _bench.Tap(station.Poi!);
        _bench.Pass(3);
        Assert.True(MapPlay.Map.IsChosen(station.ID));
        Assert.InRange(zoom.Distance, 0, before * 0.6f);
        Assert.Contains(Seen<NavigationStarbaseWidget>(), name => name.Context == station.Data && name.GetComponentInChildren<Box>()!.SceneObject.ActiveInHierarchy);

        MapPlay.Map.NavigationInteractionUIViewController!.HideInteraction();
        _bench.Pass(3);
        Assert.InRange(zoom.Distance, before * 0.98f, before * 1.02f);
    }

    /// <summary>Whose it is comes a moment after the station: its plate alone was a black spot.</summary>
    [Fact]
    public void AStationHasNoPlateBeforeItsOwnerHasAName()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Seen<NavigationStarbaseWidget>().Exists(IsNeighbour));
        var sign = Seen<NavigationStarbaseWidget>().Find(IsNeighbour)!;
        var plate = sign.GetComponentInChildren<Box>()!;
        var (owner, name) = (sign.Context.UserData!, sign.Context.UserData!.Name);
        owner.Name = "";
        sign.RefreshAppearance();
        Assert.Equal(0, CanvasGroup.Above(plate.Transform)!.Alpha);
        owner.Name = name;
        sign.RefreshAppearance();
        Assert.Equal(1, CanvasGroup.Above(plate.Transform)!.Alpha);

        static bool IsNeighbour(NavigationStarbaseWidget sign) => sign.Context.UserData is { IsLocalPlayer: false, Name.Length: > 0 };
    }

    /// <summary>Signs make room for it. Its second line lay across that of an armada.</summary>
    [Fact]
    public void TheLargeNameOfASystemLiesOverNoSign()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        NavigationSectionManager.ChangeNavigationSection(NodeAddress.GalaxyAddress, GameWorldManager.Instance.GetHomePosition(), false, false, null);
        _bench.StepUntil(() => IsAt(NodeDepth.Galaxy));
        _bench.Pass(2);
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(MapPlay.Home), Vector3.Zero, false, false, null);
        _bench.StepUntil(static () => Words().Count > 1);
        Assert.All(Words(), static word => Assert.Contains(LabelObstacle.Shown, room => room.UiTransform!.ScreenRect is var area && area.Contains(word.UiTransform!.ScreenRect.Center)));

        static List<Label> Words() => Scenes.FindAny<SystemInfoViewController>() is { } name
            ? [.. name.SceneObject.GetComponentsInChildren<Label>().Where(static word => word.SceneObject.ActiveInHierarchy && word.Layout.Text != "")] : [];
    }

    /// <summary>On the words, which lie beside the thing.</summary>
    private POI Tap(Behaviour widget)
    {
        POI? chosen = null;
        void Remember(List<POI> pois) => chosen = pois[0];
        InputEvents.OnMultiplePOISingleClick += Remember;
        _bench.Click(widget.GetComponentInChildren<Label>()!);
        _bench.Pass(1);
        InputEvents.OnMultiplePOISingleClick -= Remember;
        return Assert.IsType<POI>(chosen);
    }

    private static bool IsAt(NodeDepth depth) => NavigationSectionManager.Initialized && !Hub.SectionManager.IsSectionChangeInProgress
        && NavigationSectionManager.Instance.NavigationManager.ViewData is { ChangeViewData.ChangingView: false } view && view.ViewingAddress.NodeDepth == depth;

    private static List<T> Seen<T>() where T : Behaviour => Scenes.FindAll<T>().Where(label => label.GetComponent<CanvasGroup>()!.Alpha > 0).ToList();

    private static IEnumerable<string> Names() => Scenes.FindAll<NavigationOverlayCanvas>().Single().SceneObject.GetComponentsInChildren<Label>()
        .Where(label => CanvasGroup.Above(label.Transform)!.Alpha > 0).Select(label => label.Layout.Text);
}
