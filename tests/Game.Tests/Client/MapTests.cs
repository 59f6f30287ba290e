using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Google.Protobuf.WellKnownTypes;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class MapTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    private static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    private static NavigationZoom Zoom => NavigationSectionManager.Instance.NavigationTransitionAnimator.MainZoomCam;

    private static MeshRenderer Clouds => Scenes.FindAll<GalaxyClouds>(includeInactive: true).Single().GetComponent<MeshRenderer>()!;

    private static Vector3 Focus => NavigationSectionManager.Instance.NavigationTransitionAnimator.CurrentPosition;

    [Fact]
    public void TheWheelLeadsIntoASystemAndOutAgainAndNothingStaysBehind()
    {
        OpenMap();
        // Fleets come and go meanwhile, so the counts differ a little; what stays behind each time would add up without a break.
        var counts = Enumerable.Range(0, 11).Select(_ =>
        {
            TravelOnce();
            return Count();
        }).ToList();
        Assert.Contains(counts.Zip(counts.Skip(1)), static pair => pair.Second.Objects <= pair.First.Objects);
        Assert.Contains(counts.Zip(counts.Skip(1)), static pair => pair.Second.Routines <= pair.First.Routines);
        Assert.Contains(counts.Zip(counts.Skip(1)), static pair => pair.Second.Listeners <= pair.First.Listeners);

        _bench.Click("controls/home");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && _bench.Shows("sign/commander"));
    }

    /// <summary>From further away, all but the player's own ships were flat marks.</summary>
    [Fact]
    public void ShipsAreShipsFromWhereverASystemIsSeen()
    {
        OpenMap();
        TravelOnce();
        FleetsManager.Instance.OnViewLocationInSpace(GameWorldManager.Instance.GetHomeGalaxyNode().Address, null, false, null, 0, false);
        _bench.StepUntil(() => IsAt(NodeDepth.SolarSystem));
        _bench.Pass(1);
        Assert.Equal(ZoomLevels.Middle, Zoom.CurrentZoomLevel);

        Zoom.Distance = Zoom.Maximum;
        _bench.Pass(1);
        Assert.Equal(ZoomLevels.Middle, Zoom.CurrentZoomLevel);
    }

    [Fact]
    public void WhoZoomsIntoAStarThatHeMayNotEnterReadsWhy()
    {
        OpenMap();
        var star = GameWorldManager.Instance.GetGalaxyNode(1101);
        Map.NavigationCamera.SetFocusPosition(star.GalaxyPosition);
        _bench.Pass(2);
        InputQueue.Push(InputEvent.MouseMove(Screen.Size / 2));
        _bench.StepUntil(() =>
        {
            _bench.Scroll(1);
            return _bench.Texts.Contains("Unexplored");
        });
        Assert.True(IsAt(NodeDepth.Galaxy));
    }

    [Fact]
    public void TheWheelAnswersSoonToWhoGoesOnTurningItInANewSystem()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        InputQueue.Push(InputEvent.MouseMove(Screen.Size / 2));
        Map.NavigationCamera.SnapToDistance(Zoom.Maximum);
        Zoom.ClearInput();
        var before = Zoom.Distance;
        Notches(1, 8);
        Assert.True(Zoom.Distance < before * 0.9f, "Eight notches a tenth of a second apart come closer.");

        Zoom.ClearInput();
        before = Zoom.Distance;
        Notches(-1, 2);
        Assert.True(Zoom.Distance > before * 1.05f, "Who turns back isn't made to wait.");

        void Notches(int way, int count)
        {
            for (; count > 0; count--)
            {
                _bench.Scroll(way);
                _bench.Pass(0.1f);
            }
        }
    }

    [Fact]
    public void MouseFingersAndKeysMoveAndZoomTheMap()
    {
        OpenMap();
        var middle = Screen.Size / 2;
        var start = Focus;
        _bench.Drag(middle, middle + new Vector2(-200, 0));
        Assert.True(Focus.X > start.X + 10, "What lies to the right comes into view.");

        var before = Focus;
        InputQueue.Push(InputEvent.KeyDown(Key.W));
        _bench.Step(10);
        InputQueue.Push(InputEvent.KeyUp(Key.W));
        _bench.Step();
        Assert.True(Focus.Z > before.Z + 10, "W leads up.");

        var distance = Zoom.Distance;
        InputQueue.Push(InputEvent.MouseMove(middle));
        _bench.Scroll(-2);
        _bench.Pass(1);
        Assert.True(Zoom.Distance > distance * 1.2f, "The wheel backs off.");

        distance = Zoom.Distance;
        Pinch(middle, 100, 400);
        Assert.True(Zoom.Distance < distance * 0.95f, "Two fingers that part come closer.");
    }

    [Fact]
    public void CloudsComeOutAsTheCameraRises()
    {
        OpenMap();
        Map.NavigationCamera.SnapToDistance(Zoom.Minimum);
        _bench.StepUntil(static () => !Clouds.SceneObject.ActiveInHierarchy);
        Map.NavigationCamera.SnapToDistance(Zoom.Maximum);
        _bench.StepUntil(static () => Clouds.SceneObject.ActiveInHierarchy && Clouds.Values.GetFloat("_Fade") > 0.3f);
    }

    [Fact]
    public void TheMapCoastsAsFarHoweverLongAFrameIs()
    {
        OpenMap();
        var way = Coast();
        Assert.True(way > 10, "It goes on after the button was let go.");
        _bench.Frame /= 3;
        Assert.Equal(way, Coast(), way * 0.15f);

        float Coast()
        {
            _bench.Drag(Screen.Size / 2, Screen.Size / 2 - new Vector2(150, 0), frames: (int)MathF.Round(0.2f / _bench.Frame));
            var start = Focus.X;
            _bench.Pass(3);
            return Focus.X - start;
        }
    }

    [Fact]
    public void WhoPutTheWindowAwayFindsOthersInTheNextSystem()
    {
        _bench.ArriveAtHome();
        _bench.PutTheWindowAway();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Any(static fleet => fleet.FleetType == DeployedFleetType.Marauder), 5);
    }

    /// <summary>One sees from afar who comes for ore and who for a fight.</summary>
    [Fact]
    public void AMiningShipLooksLikeOneFromAfar()
    {
        const long Gleaner = 4;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control($"give ship {Gleaner}");
        _bench.Control("send 1003");
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => Shapes().ContainsKey(Gleaner), 90);
        Assert.All(Shapes(), static ship => Assert.Equal(ship.Key == Gleaner, ship.Value.Contains("survey")));

        static Dictionary<long, string[]> Shapes() => Scenes.FindAll<NavigationGalaxyFleetEntity>().Where(static fleet => fleet.Data?.Hull != null)
            .DistinctBy(static fleet => fleet.Data.Hull!.Id)
            .ToDictionary(static fleet => fleet.Data.Hull!.Id, static fleet => fleet.GetComponentsInChildren<MeshRenderer>().Where(static mesh => mesh.SceneObject.ActiveInHierarchy).Select(static mesh => mesh.Name).ToArray());
    }

    /// <summary>It looked parked.</summary>
    [Fact]
    public void AMiningShipCutsTheRocksBeforeItsBow()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        Dig();
        _bench.StepUntil(static () => Ray().ActiveInHierarchy);
        _bench.Pass(3);
        var (ship, mine) = (Own()!, POI.Get(Own()!.Data.DeployedFleet!.MiningSlot!.ParentID)!);
        Assert.InRange(Vector3.Distance(Ray().Find("cut")!.Transform.Position, mine.Middle), 0, mine.PictureRadius);
        var (seen, bow) = (CameraUtility.CurrentPrimaryCamera!, ship.Transform.Position + ship.MeshSelector.FleetRotationTransform.Forward);
        Assert.True(Far(bow) < Far(ship.Transform.Position));

        // The mine has the colour of whoever is there, and the ray stays behind when the ship flies home.
        var ring = mine.SceneObject.Find("marks/mine")!.GetComponent<MeshRenderer>()!;
        Assert.Equal(ship.SharedSettings.PlayerPipSystemMaterial.Color with { A = 1 }, ring.Values.GetColor(Material.ColorId) with { A = 1 });
        DeploymentManager.Instance.RecallFleet(ship.ID, false, null);
        _bench.StepUntil(() => ship.Data.ActiveCourse != null);
        _bench.Pass(0.1f);
        Assert.False(Ray().ActiveInHierarchy);
        _bench.StepUntil(() => !ring.Values.Has(Material.ColorId));

        float Far(Vector3 place) => Vector2.Distance(Xy(seen.WorldToScreen(place)), Xy(seen.WorldToScreen(mine.Middle)));
        static Vector2 Xy(Vector3 place) => new(place.X, place.Y);
    }

    /// <summary>Its ray ran into the rocks until it was called home.</summary>
    [Fact]
    public void AMinerWithAFullHoldCutsNoMore()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        Dig();
        _bench.StepUntil(static () => Ray().ActiveInHierarchy);
        _bench.Frame = 1;
        _bench.StepUntil(static () => FleetsManager.Instance.GetSelectedFleetData()!.HasAttribute(FleetStateAttributes.CargoFull), 3600);
        _bench.Frame = 1 / 30f;
        _bench.StepUntil(static () => !Ray().ActiveInHierarchy, 3);

        // It keeps its place, and digs on as soon as there is more room, of which the client hears after the mine's own news.
        Assert.True(Own()!.Data.IsMining);
        _bench.Control("delay sync 3");
        _bench.Control("give research 902 10");
        _bench.StepUntil(static () => Ray().ActiveInHierarchy && FleetsManager.Instance.GetSelectedFleetData() is { IsMining: true, Timer.RemainingTime.TotalSeconds: > 1 }, 20);
    }

    /// <summary>Most ships that set off had the small flames of one that rests: a fleet gets the object of a former one, and with it what that was told.</summary>
    [Fact]
    public void AShipThatSetsOffBurnsBrighter()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.OpenMapAtHome();
        _bench.Pass(2);
        _bench.Control("send 1101");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet is { CurrentState: FleetState.IdleInSpace, Address.System: 1101 }) == 2, 600);
        _bench.OpenMap(new NodeAddress(1101));
        _bench.StepUntil(static () => Engines().Count == 2);
        _bench.Pass(3);
        Assert.All(Engines(), static engines => Assert.InRange(engines.thrust, 0.1f, 1));
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var player = server.Get<AccountBook>().People().Single();
            foreach (var fleet in FleetsManager.Instance.GetAllPlayerFleets())
                server.Get<FleetOrders>().Send(player, fleet.ID, [1101], 1101, new Spot(400, -400), Orvex.LocalServer.Messages.GameServer.TargetAction.Null, "");
        });
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().TrueForAll(static fleet => fleet.CurrentState == FleetState.Impulsing));
        _bench.Pass(2);
        Assert.All(Engines(), static engines => Assert.InRange(engines.thrust, 1.5f, 3));

        static List<ShipEngines> Engines() => [.. Scenes.FindAll<NavigationFleetEntity>().Where(static fleet => fleet.Data is { IsLocalPlayer: true })
            .Select(static fleet => fleet.MeshSelector.LoadedObject.OrNull()?.GetComponentInChildren<ShipEngines>()).OfType<ShipEngines>()];
    }

    /// <summary>It was still that of the star seen in between.</summary>
    [Fact]
    public void WhoComesBackToAStarHearsItsOwnSound()
    {
        const long Louder = 1188;
        var heard = 0;
        _bench.ArriveAtHome();
        _bench.Control($"send {Louder}");
        _bench.Control("clock 3600");
        _bench.StepUntil(static () => GalaxyNode.Galaxy.GetGalaxyNodeWithId(Louder).IsViewable, 120);
        GameEvents.ENVIRONMENT_PEACEFUL.Subscribe(Count);
        foreach (var star in new[] { MapPlay.Home, Louder, MapPlay.Home })
        {
            _bench.OpenMap(new NodeAddress(star));
            _bench.Pass(2);
        }

        GameEvents.ENVIRONMENT_PEACEFUL.Unsubscribe(Count);
        Assert.Equal(2, heard);

        void Count(HashedGameEvent mood, object? data) => heard++;
    }

    /// <summary>Who frees its space from hostiles reads at once that a faction thinks better of them.</summary>
    [Fact]
    public void TheSignOfASystemFollowsTheStandingWithWhoeverRulesThere()
    {
        const long Ruled = 1188;
        _bench.ArriveAtHome();
        _bench.Control("give standing 1 1");
        _bench.Control($"send {Ruled}");
        _bench.Control("clock 3600");
        _bench.StepUntil(static () => GalaxyNode.Galaxy.GetGalaxyNodeWithId(Ruled).IsViewable, 120);
        _bench.OpenMap(new NodeAddress(Ruled));
        _bench.StepUntil(() => _bench.Shows("place/words/ruler/standing"));
        var before = _bench.TextOf("place/words/ruler/standing");
        _bench.Control("give standing 1 4");
        _bench.StepUntil(() => _bench.TextOf("place/words/ruler/standing") != before, 10);
    }

    /// <summary>The next fleet in that place had the last one's ship under its own mark.</summary>
    [Fact]
    public void AfterAnotherScreenThePlaceOfAShipServesMarksAgain()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Control("send 1001");
        _bench.StepUntil(static () => Own() != null, 200);
        _bench.Pass(2);
        // The wheel leads no further than to where ships are still ships.
        MapView.Zoom!.Distance = MapView.Zoom.Maximum * 1.2f;
        Assert.Equal(ZoomLevels.Far, MapView.Zoom.CurrentZoomLevel);
        var place = Own()!;
        Assert.Equal((true, false), Shown());

        // Another screen covers the map, and then the fleet is gone.
        Reopen();
        Assert.Equal((true, false), Shown());
        place.PoolingStateChanged(false);
        Reopen();
        Assert.Equal((false, true), Shown());

        void Reopen()
        {
            place.SceneObject.SetActive(false);
            place.SceneObject.SetActive(true);
        }

        (bool Ship, bool Mark) Shown() => (place.SceneObject.Find("heading/run/ship")!.ActiveSelf, place.SceneObject.Find("heading/run/pips")!.ActiveSelf);
        static NavigationFleetEntity? Own() => Scenes.FindAll<NavigationFleetEntity>().FirstOrDefault(static fleet => fleet.Data is { IsLocalPlayer: true });
    }

    /// <summary>Its name told so at once, and the ring only at the next visit.</summary>
    [Fact]
    public void APlanetLosesItsRingWithItsMission()
    {
        const long AldermereIII = 100103;
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(HasRing);
        MissionManager.Instance.GetMissionsForNode(GameWorldManager.Instance.GetTreeNode(AldermereIII)!.Address, new CallbackContainer<List<IMission>?>(static offers =>
            MissionManager.Instance.AcceptMission(offers!.Single(), -1, null), null));
        _bench.StepUntil(static () => !HasRing(), 10);

        static bool HasRing() => Scenes.FindAll<NavigationPlanetEntity>().Single(static planet => planet.ID == AldermereIII).SceneObject.Find("marks/missions")!.ActiveInHierarchy;
    }

    /// <summary>Only where they are together do fleets make room for each other.</summary>
    [Fact]
    public void AFleetAloneFliesOnItsRoute()
    {
        const long Corvane = 1003;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        var player = Assert.Single(_bench.Server.Get<AccountBook>().People());
        var fleets = _bench.Server.Get<Ships>().FleetsOf(player);
        Send(fleets[1]);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => Aside().Count == 1, 90);
        Assert.Equal([Vector2.Zero], Aside());

        Send(fleets[0]);
        _bench.StepUntil(static () => Aside().Distinct().Count() == 2, 90);

        // The faster one overtakes the other, and neither leaps.
        var places = Flying().ToDictionary(static fleet => fleet.ID, static fleet => fleet.Transform.LocalPosition);
        _bench.StepUntil(() =>
        {
            foreach (var fleet in Flying())
            {
                Assert.InRange(Vector3.Distance(places[fleet.ID], fleet.Transform.LocalPosition), 0, 5);
                places[fleet.ID] = fleet.Transform.LocalPosition;
            }

            return Flown(fleets[0]) > Flown(fleets[1]) + 0.01f;
        }, 90);

        static float Flown(long fleet) => Flying().Find(other => other.ID == fleet)!.Data.ActiveCourse!.Sections.Sum(static way => way.Progress);

        void Send(long fleet) => _bench.Server.Get<Database>().InTransaction(() =>
        {
            var way = _bench.Server.Get<Navigator>().FindWay(_bench.Server.Get<Starbases>().HomeSystem(player), Corvane, int.MaxValue)!;
            _bench.Server.Get<FleetOrders>().Send(player, fleet, way, Corvane, default, Orvex.LocalServer.Messages.GameServer.TargetAction.Null, "");
        });

        static List<NavigationGalaxyFleetEntity> Flying() => Scenes.FindAll<NavigationGalaxyFleetEntity>().FindAll(static fleet => fleet.Data != null);

        static List<Vector2> Aside() => [.. Flying()
            .Select(static fleet => fleet.Transform.LocalPosition - fleet.Data.ActiveCourse!.CurrentSection!.GetInterpolatedGalaxyPosition())
            .Select(static way => new Vector2(MathF.Round(way.X, 1), MathF.Round(way.Z, 1)))];
    }

    /// <summary>Whoever made room for another was seen beyond the star.</summary>
    [Fact]
    public void FleetsWithOneGoalAreNotSeenBeyondIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        _bench.Control("send 1117");
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => Flying().Count == 2, 90);
        for (var fleets = Flying(); fleets.Count == 2; fleets = Flying())
        {
            foreach (var fleet in fleets)
            {
                var lane = fleet.Data.ActiveCourse!.CurrentSection!;
                var (way, flown) = (lane.EndNode.GalaxyPosition - lane.StartNode.GalaxyPosition, fleet.Transform.LocalPosition - lane.StartNode.GalaxyPosition);
                Assert.InRange(Vector3.Dot(flown, lane.Forward), -0.1f, way.Length() + 0.1f);
            }

            _bench.Step(5);
        }

        static List<NavigationGalaxyFleetEntity> Flying() => Scenes.FindAll<NavigationGalaxyFleetEntity>().FindAll(static fleet => fleet.Data?.ActiveCourse?.CurrentSection is { Depth: NodeDepth.Galaxy });
    }

    /// <summary>Of fleets with one goal only the first tells when it arrives, and one that the galaxy doesn't show was taken for it.</summary>
    [Fact]
    public void AFleetThatFliesHomeTellsWhenWhileAnotherMovesThere()
    {
        const long Corvane = 1003;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        var player = Assert.Single(_bench.Server.Get<AccountBook>().People());
        var (home, fleets) = (_bench.Server.Get<Starbases>().HomeSystem(player), _bench.Server.Get<Ships>().FleetsOf(player));
        Send(fleets[1], _bench.Server.Get<Navigator>().FindWay(home, Corvane, int.MaxValue)!, Corvane);
        _bench.Control("clock 400");
        _bench.Pass(3);
        _bench.Server.Get<Database>().InTransaction(() =>
            _bench.Server.Get<FleetOrders>().Recall(player, fleets[1], _bench.Server.Get<Navigator>().FindWay(Corvane, home, int.MaxValue)!));
        Send(fleets[0], [], home);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().TrueForAll(static fleet => fleet.ActiveCourse != null));
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => Scenes.FindAll<NavigationCourseWidget>().Exists(static widget => widget.Context != null && widget.SceneObject.Find("time")!.ActiveSelf), 5);

        void Send(long fleet, IReadOnlyList<long> way, long to) => _bench.Server.Get<Database>().InTransaction(() =>
            _bench.Server.Get<FleetOrders>().Send(player, fleet, way, to, new Spot(-900, -900), Orvex.LocalServer.Messages.GameServer.TargetAction.Null, ""));
    }

    [Fact]
    public void TheGalaxyShowsWhereThereWasFighting()
    {
        const long Branwick = 1002, Corvane = 1003;
        var header = $$"""{"battle_time":"{{WireTime.Write(_bench.Server.Get<ServerClock>().Now.AddHours(-1))}}"}""";
        foreach (var star in new[] { Branwick, Branwick, Branwick, Branwick, Branwick, Corvane })
        {
            var report = $$"""{"system_id":{{star}}}""";
            _bench.Server.Get<Database>().Run($"insert into journal (type, header, report) values (5, {header}, {report})");
        }

        OpenMap();
        _bench.StepUntil(static () => Places().SequenceEqual([Branwick]));
        TravelOnce();
        _bench.StepUntil(static () => Places().SequenceEqual([Branwick]));

        // The star's panel says what the mark means.
        Map.NavigationCamera.SetFocusPosition(GalaxyNode.Galaxy.GetGalaxyNodeWithId(Branwick).GalaxyPosition);
        _bench.StepUntil(static () => POI.Get(Branwick) != null);
        _bench.Pass(1);
        _bench.Tap(POI.Get(Branwick)!);
        _bench.StepUntil(() => _bench.Texts.Contains("Many fights here today"));

        static IEnumerable<long> Places() => Scenes.FindAll<NavigationHotSpotEntity>().Select(static spot => spot.ID);
    }

    [Fact]
    public void AStationShowsItsDocksAndWhenNobodyMayAttackIt()
    {
        OpenMap();
        FleetsManager.Instance.OnViewLocationInSpace(GameWorldManager.Instance.GetHomeGalaxyNode().Address, null, false, null, 0, false);
        _bench.StepUntil(static () => Docks() == "docks1");
        _bench.Control("give module 18 1");
        _bench.Control("give ship 6");
        _bench.StepUntil(static () => Docks() == "docks2");
        Assert.False(IsProtected());
        StarbaseData.CurrentCeaseFire = new Ceasefire { StartTime = Timestamp.FromDateTime(DateTimeUtils.UtcNow.AddHours(-1)), EndTime = Timestamp.FromDateTime(DateTimeUtils.UtcNow.AddHours(1)) };
        try
        {
            _bench.StepUntil(IsProtected);
        }
        finally
        {
            StarbaseData.CurrentCeaseFire = null;
        }

        _bench.StepUntil(static () => !IsProtected());

        static bool IsProtected() => Scenes.FindAll<NavigationStarbaseEntity>().First(static station => station.Data?.UserData is { IsLocalPlayer: true })
            .SceneObject.Find("marks/ceaseFire") is { ActiveInHierarchy: true };
        static string? Docks() => Scenes.FindAll<NavigationStarbaseEntity>().FirstOrDefault(static station => station.Data?.UserData is { IsLocalPlayer: true })?
            .GetComponentsInChildren<Transform>().Select(static part => part.SceneObject.Name).SingleOrDefault(static name => name.StartsWith("docks", StringComparison.Ordinal));
    }

    private static NavigationFleetEntity? Own() => Scenes.FindAll<NavigationFleetEntity>().FirstOrDefault(static fleet => fleet.Data is { IsLocalPlayer: true });

    private static SceneObject Ray() => Own()!.SceneObject.Find("mining/ray")!;

    /// <summary>Brings the player's ship to a mine of its home star.</summary>
    private void Dig()
    {
        _bench.Control("send 1001");
        _bench.StepUntil(static () => Own()?.Data.CurrentState == DeployedFleetState.Idle, 200);
        Assert.False(Ray().ActiveInHierarchy);
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var miner = server.Get<Orvex.LocalServer.Fleets.DeployedFleets>().Find(Own()!.ID)!;
            server.Get<Miners>().Dock(miner, server.Get<DockingPoints>().FreeMinesIn(miner.Instance, server.Get<StarMap>().Find(miner.System)!).First(), server.Get<ServerClock>().Now);
        });
    }

    private void OpenMap()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click("screen/map");
        _bench.StepUntil(() => IsAt(NodeDepth.Galaxy));
        _bench.Pass(1);
    }

    private void TravelOnce()
    {
        var home = NavigationSectionManager.Instance.NavigationTransitionAnimator.MainPanCam.SceneCamera.WorldToScreen(GameWorldManager.Instance.GetHomePosition());
        InputQueue.Push(InputEvent.MouseMove(new Vector2(home.X, home.Y)));
        Turn(1, NodeDepth.SolarSystem);
        Turn(-1, NodeDepth.Galaxy);
    }

    private void Turn(int notches, NodeDepth until)
    {
        for (var left = 100; !IsAt(until); left--)
        {
            Assert.True(left > 0, $"The wheel doesn't lead to {until}.");
            _bench.Scroll(notches);
            _bench.Step(3);
        }

        _bench.Pass(1);
    }

    private void Pinch(Vector2 at, float from, float to)
    {
        for (var i = 0; i <= 10; i++)
        {
            var half = new Vector2(from + (to - from) * i / 10, 0) / 2;
            InputQueue.Push(i == 0 ? InputEvent.TouchDown(5, at - half) : InputEvent.TouchMove(5, at - half));
            InputQueue.Push(i == 0 ? InputEvent.TouchDown(6, at + half) : InputEvent.TouchMove(6, at + half));
            _bench.Step();
        }

        InputQueue.Push(InputEvent.TouchUp(5));
        InputQueue.Push(InputEvent.TouchUp(6));
        _bench.Step(2);
    }

    private static bool IsAt(NodeDepth depth) => NavigationSectionManager.Initialized && !Hub.SectionManager.IsSectionChangeInProgress
        && !Map.ViewData.ChangeViewData.ChangingView && Map.ViewData.ViewingAddress.NodeDepth == depth;

    /// <summary>Objects, routines, and listeners of all static events.</summary>
    private static (int Objects, int Routines, int Listeners) Count()
    {
        var listeners = ClientCode.Types.Where(static type => type.IsAbstract && type.IsSealed && !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static field => field.FieldType.IsAssignableTo(typeof(INews)))
            .Sum(static field => ((INews)field.GetValue(null)!).Count);
        return (Scenes.FindAll<Transform>(includeInactive: true).Count, Routines.Count, listeners);
    }
}
