using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.ActivatedAbilities;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;

namespace Orvex.Game.Tests.Client;

/// <summary>What the client believes of fleets in space, and what the server makes of its orders.</summary>
[Collection("one client")]
public sealed class FleetOrderTests : IDisposable
{
    private static readonly Vector3 Target = new(120, 0, -40);

    private readonly PlayBench _bench = new("MasterScene");

    public FleetOrderTests() => _bench.ArriveAtHome();

    private static GameWorldService World => Service<GameWorldService>();
    private static SystemService Systems => Service<SystemService>();
    private static DeploymentService Deployment => Service<DeploymentService>();
    private static long Home => Service<StarbaseService>().GetStarbaseAddress().System;
    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AWatchedSystemShowsWhatItsFleetsDo()
    {
        Watch();
        var seen = new HashSet<string>();
        for (int second = 0; second < 60; second++)
        {
            _bench.Pass(1);
            // While the client reads of one fleet, the next may set off.
            _bench.StepUntil(() => Believed == Known, 1);
            seen.Add(Believed);
        }

        Assert.True(seen.Count > 3);
        Systems.DisableSystemWatch(true, true);
        Assert.Empty(Deployment.GetDeployedFleets(DeployedFleetScope.All));

        // What the server tells of single fleets meanwhile waits until the system is there.
        _bench.Control("delay dynamic_nodes 10");
        Systems.SetActiveSystem(Home, true);
        Put(Fleet, Home);
        _bench.PassWithout(static () => Systems.IsLoadingSystemData && Deployment.GetDeployedFleet(Fleet.ID) != null, 9);
        _bench.StepUntil(static () => Deployment.GetDeployedFleet(Fleet.ID) != null);
        Assert.False(Systems.IsLoadingSystemData);
    }

    [Fact]
    public void AFleetFliesWhereItIsSent()
    {
        Assert.Equal((FleetState.Docked, 0), (Fleet.CurrentState, Deployment.GetDeployedFleets(DeployedFleetScope.LocalPlayer).Count));
        var way = FindWay(2);
        Send(way[^1]);
        Assert.Equal(FleetState.WarpCharging, Fleet.CurrentState);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Warping, 6);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Impulsing, 60);
        Assert.Equal(way[^1], Fleet.Address.System);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 60);
        Assert.Equal((Target, null), (Deployment.GetDeployedFleet(Fleet.ID)!.SystemPosition, Fleet.ActiveCourse));

        Await(callbacks => DeploymentManager.Instance.RecallFleet(Fleet.ID, false, callbacks));
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Docked, 120);
        Assert.Empty(Deployment.GetDeployedFleets(DeployedFleetScope.LocalPlayer));
    }

    [Fact]
    public void TheMapDrawsTheWayOfAFleet()
    {
        Send(FindWay(2)[^1]);
        _bench.Click("screen/map");
        _bench.StepUntil(() => Lines("active").Any(static line => line.Mesh.Triangles.Count > 0));
        Await(callbacks => DeploymentManager.Instance.CancelWarp(Fleet.ID, callbacks));
        _bench.StepUntil(() => !Lines("active").Any());

        static IEnumerable<GalaxyCourseMesh> Lines(string name) => Scenes.FindAll<GalaxyCourseMesh>().Where(line => line.SceneObject.Name == name);
    }

    [Fact]
    public void ARefusedOrderLeavesTheFleetWhereItIsAndSaysWhy()
    {
        var system = FindWay(1)[^1];
        Plan(system);
        GSError? refusal = null;
        _bench.Expect("Failed to set course");
        _bench.Expect("Triggering full re-sync");
        FleetsManager.Instance.SetWarpCourseToTarget(Fleet.ID, system, Spot, 12345, TargetAction.Attack, new CallbackContainer<int>(_ => Assert.Fail("It flies."), error => refusal = error));
        _bench.StepUntil(() => refusal != null);
        Assert.Equal(("fleet_orders", 8), (refusal!.Category, refusal.Code));
        _bench.Pass(1);
        Assert.Contains(LocaleUtilities.Localize(new LocaleTextContext("fleet_orders_error_8", "shared_common"), false, false), _bench.Texts);
        Assert.Equal((FleetState.Docked, null, Home), (Fleet.CurrentState, Fleet.ActiveCourse, Fleet.Address.System));

        // And it takes the next one.
        Send(system);
        Assert.Equal(FleetState.WarpCharging, Fleet.CurrentState);
    }

    [Theory]
    [InlineData(10, FleetState.Warping)]
    [InlineData(90, FleetState.IdleInSpace)]
    public void ALineThatWasCutCostsNoNews(int seconds, FleetState state)
    {
        _bench.Tolerate("WebSocket got error");
        Systems.SetActiveSystem(Home, true);
        Send(FindWay(2)[^1]);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Warping, 6);
        _bench.Control("answer /push/ 503");
        _bench.Control("cut game");
        _bench.Pass(seconds);
        _bench.Control("heal");
        _bench.StepUntil(() => _bench.Control("status").Contains(" game", StringComparison.Ordinal), 60);
        _bench.Pass(3);

        _bench.StepUntil(() => Believed == Known, 0.1f);
        Assert.Equal(state, Fleet.CurrentState);
        Assert.Equal((SectionID.Starbase_Exterior, 0), (Hub.SectionManager.CurrentSection, Hub.App.SessionCount));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWarpOutlivesTheClientAndTheServer(bool isServerAnew)
    {
        _bench.Tolerate("WebSocket got error");
        var system = FindWay(2)[^1];
        Send(system);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Warping, 6);
        _bench.Pass(5);
        var rest = Fleet.ActiveCourse!.RemainingTime;
        if (isServerAnew)
        {
            _bench.StopServer();
            _bench.StartServer();
        }

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.Equal(FleetState.Warping, Fleet.CurrentState);
        Assert.InRange(Fleet.ActiveCourse.RemainingTime, rest - TimeSpan.FromSeconds(15), rest);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 90);
        Assert.Equal(system, Fleet.Address.System);
    }

    [Fact]
    public void AMinerFillsItsHoldUntilItIsCalledHome()
    {
        Watch();
        var mine = Service<MiningService>().GetCachedNodeData(Hub.App.GameServer!.Models.FetchModel<SystemMineNodes>()!.Mines.Keys.First());
        var slot = mine!.MiningSlots[0];
        Assert.Equal(MiningSlotState.Unoccupied, slot.CurrentState);
        Plan(Home);
        Await(callbacks => FleetsManager.Instance.SetSystemCourseToTarget(Fleet.ID, Home, Spot, slot.ID, callbacks, TargetAction.Capture));
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Mining, 120);
        _bench.Pass(60);
        Assert.Equal((Fleet.ID, true), (slot.SlotData.DeployedFleetId, Fleet.IsMining));
        Assert.True(Deployment.GetDeployedFleet(Fleet.ID)!.DeployedFleet.ExtrapolatedResources!.Values.Sum() > 0);

        // The panel says what to do then.
        _bench.Control("clock 80000");
        _bench.StepUntil(() => !Fleet.IsMining, 90);
        Assert.Equal("hold_full", FleetLocalViewController.StateToString(Fleet));

        // News of the mine, such as a fight for it, bring no time back that is over.
        var database = _bench.Server.Get<Database>();
        database.InTransaction(() => database.Run($"update docking_point set left = left - 1 where fleet = {Fleet.ID}"));
        _bench.Control("push sync {\"sync_level\":2}");
        _bench.PassWithout(static () => Fleet.Timer != null, 5);

        // What lies in the hold is named.
        _bench.OpenMapAtHome();
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        _bench.Pass(1);
        _bench.Click("facts/cargo");
        _bench.StepUntil(() => _bench.Shows("box/list"));
        Assert.Equal("Ironvar", _bench.TextOf("box/list"));
    }

    /// <summary>Each start meets the mine anew, as long as the fleet stays there.</summary>
    [Fact]
    public void AnEmptyMineIsNewsOnce()
    {
        const string News = "A mine is empty";
        Watch();
        var slot = Service<MiningService>().GetCachedNodeData(Hub.App.GameServer!.Models.FetchModel<SystemMineNodes>()!.Mines.Keys.First())!.MiningSlots[0];
        Plan(Home);
        Await(callbacks => FleetsManager.Instance.SetSystemCourseToTarget(Fleet.ID, Home, Spot, slot.ID, callbacks, TargetAction.Capture));
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Mining, 120);
        var database = _bench.Server.Get<Database>();
        database.InTransaction(() => database.Run($"update docking_point set left = 1, collectable = 1 where fleet = {Fleet.ID}"));

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(News), 60);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.PassWithout(() => _bench.Texts.Contains(News), 15);
        Assert.True(Fleet.HasAttribute(FleetStateAttributes.MineDepleted));
    }

    [Fact]
    public void TheClockOfAMinerCountsToWhatAMissionAsksFor()
    {
        Watch();
        _bench.Control("give mission 5004");
        var slot = Hub.App.GameServer!.Models.FetchModel<SystemMineNodes>()!.Mines.Keys.Select(Service<MiningService>().GetCachedNodeData)
            .Select(static mine => mine!.MiningSlots[0]).First(static slot => slot.SlotResourceData?.ID == 5);
        Plan(Home);
        Await(callbacks => FleetsManager.Instance.SetSystemCourseToTarget(Fleet.ID, Home, Spot, slot.ID, callbacks, TargetAction.Capture));
        _bench.StepUntil(static () => Fleet.IsMining && MinedGoal.TimeLeft(Fleet) != null, 120);
        _bench.Pass(1);
        Assert.InRange(MinedGoal.TimeLeft(Fleet)!.RemainingTime, TimeSpan.FromSeconds(1), Fleet.Timer!.RemainingTime / 2);
        _bench.StepUntil(static () => MinedGoal.TimeLeft(Fleet) == null, 300);
        Assert.True(Fleet.IsMining);

        // A mine may have given all in the middle of a second.
        _bench.Control("delay sync 60");
        var (own, speed) = (Fleet.MiningData!, Fleet.MiningData!.MiningSpeed);
        var all = Enumerable.Range((int)own.AmountMined + 2, 100).First(amount => amount / speed % 1 is > 0.5f and < 0.8f);
        (own.PointData.Amount, own.DockPointMetaData!.CollectableResourceAmount) = (all, all);
        own.MergeFrom(own);
        _bench.StepUntil(static () => Fleet.HasAttribute(FleetStateAttributes.MineDepleted), 20);
    }

    [Fact]
    public void WhoLooksElsewhereBeforeTheMinesHaveComeSeesTheRightOnes()
    {
        var elsewhere = FindWay(1)[^1];
        _bench.Control($"send {elsewhere}");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 150);
        _bench.Control("delay dynamic_nodes 2");
        Systems.SetActiveSystem(elsewhere, true);
        _bench.Pass(1);
        Systems.SetActiveSystem(Home, true);
        var shown = new HashSet<long>();
        _bench.StepUntil(() =>
        {
            shown.UnionWith(Mines().Where(static mine => Service<MiningService>().GetCachedNodeData(mine)?.Address.System == Home));
            return !Systems.IsLoadingSystemData;
        });
        Assert.NotEmpty(shown);
        Assert.Subset(Mines().ToHashSet(), shown);

        static IEnumerable<long> Mines() => Hub.App.GameServer!.Models.FetchModel<SystemMineNodes>()?.Mines.Keys.ToArray() ?? [];
    }

    /// <summary>Nobody is told that the fight is over.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFleetStuckInItsFightAsksForHelp(bool hasReloaded)
    {
        if (hasReloaded)
        {
            Hub.App.Reload();
            _bench.StepUntil(() => Hub.App.SessionCount == 1);
            _bench.ArriveAtHome();
        }

        var patience = typeof(StuckFleetChecker).GetField("_stuckFleetDelay", BindingFlags.Instance | BindingFlags.NonPublic)!;
        patience.SetValue(Scenes.FindAll<StuckFleetChecker>().Single(), 1);
        Watch();
        var hostile = Deployment.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).First(fleet => fleet.FleetType == DeployedFleetType.Marauder);
        Plan(Home);
        Await(callbacks => FleetsManager.Instance.SetSystemCourseToTarget(Fleet.ID, Home, Spot, hostile.ID, callbacks, TargetAction.Attack));
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Battling, 120);
        _bench.StepUntil(() => _bench.Asked("unstick_ships") == 1, 5);
    }

    [Fact]
    public void AScanTellsWhatAFleetIsWorth()
    {
        Watch();
        var hostile = Deployment.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).First(fleet => fleet.FleetType == DeployedFleetType.Marauder);
        QuickScanAbstractData? scan = null;
        Service<ScanningService>().QuickScanFleet(Fleet.ID, hostile.ID, new(found => scan = found, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => scan != null);
        Assert.Equal((QuickScanTargetType.FLEET, Home), (scan!.TargetType, scan.Address!.System));
        Assert.NotEmpty(scan.ResourceDataList!);
        var target = Service<ScanningService>().RetrieveBattleTargetDataForFleet(Fleet.ID, hostile.ID, false);
        _bench.Pass(2);
        Assert.Equal(hostile, target!.SelectedTargetFleet!.FleetDeployedData);
    }

    [Fact]
    public void AStationShowsWhoDefendsIt()
    {
        Watch();
        var neighbour = Systems.GetActiveSystemStarbases().First(station => station.PlayerId != Fleet.User!.UserId);
        StarbaseDetailedScan? scan = null;
        Service<ScanningService>().DetailedScanStarbase(Fleet.ID, neighbour.PlayerId, new(found => scan = found, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => scan != null);
        Assert.Same(scan, neighbour.DetailedScanData);
        Assert.Single(scan!.DefensePlatformFleetData.Sentinels);
        Assert.All(scan.DefensiveFleetsData, fleet => Assert.True(fleet.Strength > 0));
    }

    /// <summary>Both are asked on the same screen, and the answer to the first must leave the second there.</summary>
    [Fact]
    public void WhoTowsAShipFromAfarOverATollIsAskedForBoth()
    {
        foreach (var gift in new[] { "resource 2 5000", "resource 6 5000" })
            _bench.Control("give " + gift);
        int? answer = null;
        TowFromAfarOverAToll(result => answer = result);
        _bench.StepUntil(() => answer == 1);
        Assert.Equal(1, _bench.Asked("courses/tow_fleet"));
    }

    /// <summary>The toll was sold for nothing to whoever could pay that, but not the tow as well.</summary>
    [Fact]
    public void WhoCannotPayBothATollAndTheTowBuysNeither()
    {
        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [2] = ShopPlay.Owned(2), [ShopPlay.Lumerac] = ShopPlay.Owned(ShopPlay.Lumerac) }));
        _bench.StepUntil(static () => ShopPlay.Owned(2) == 0);
        var toll = TowFromAfarOverAToll(null);
        _bench.Control($"give resource 1 {Service<ResourcesService>().ResourceToHardCurrencyAmount(new ResourceData(Service<SpecService>().GetResourceSpec(2)!, toll))}");
        _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"));
        _bench.Pass(1);
        _bench.ClickText("BUY");
        _bench.StepUntil(() => _bench.Texts.Contains("Not enough Lumerac") || _bench.Asked("buy_resources") > 0);
        Assert.Equal(0, _bench.Asked("buy_resources"));
    }

    /// <summary>Says yes to each question.</summary>
    private long TowFromAfarOverAToll(Action<int>? answer)
    {
        foreach (var gift in new[] { "module 18 1", "ship 7" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var (strong, range) = (FleetsManager.Instance.GetAllPlayerFleets()[1], Fleet.GetStat(StatType.WarpDistance).CurrentValue);
        var (from, lane) = _bench.Server.Get<StarMap>().Systems
            .SelectMany(star => star.Lanes.Where(lane => lane is { Highway: false, Mission: 0, TollResource: 2 } && lane.Distance > range).Select(lane => (star.Id, lane))).First();
        Put(Fleet, from);
        Put(strong, lane.To);
        FleetsManager.Instance.StartRoutine(FleetsManager.Instance.Tow(Fleet.ID, strong.ID, strong.Address, strong.SystemPosition, new CallbackContainer<int>(result => answer?.Invoke(result), error => Assert.Fail($"{error}"))));
        foreach (var question in new[] { "Summon from afar?", "Summon with toll?" })
        {
            _bench.StepUntil(() => _bench.Shows("box/title") && _bench.TextOf("box/title") == question);
            _bench.Pass(1);
            Assert.Equal(0, _bench.Asked("courses/tow_fleet"));
            _bench.Click("answers/right");
        }

        return lane.TollAmount;
    }

    [Fact]
    public void WhoBuysWhatATowCostsHasTheShipTowed()
    {
        foreach (var gift in new[] { "module 18 1", "ship 7", "resource 1 5000" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var strong = FleetsManager.Instance.GetAllPlayerFleets()[1];
        Put(Fleet, 1101);
        Put(strong, Home);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == strong));
        _bench.Pass(1);
        _bench.Click("abilities/first");
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet).SceneObject.Find("confirm")!);
        _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"));
        _bench.ClickText("BUY");
        _bench.StepUntil(static () => Fleet is { CurrentState: FleetState.IdleInSpace } && Fleet.Address.System == Home, 60);
        Assert.Equal(1, _bench.Asked("courses/tow_fleet"));
    }

    /// <summary>The client knows that nobody waits for such a warp, and the server doesn't say so.</summary>
    [Fact]
    public void ATowedShipSaysWhenItIsThere()
    {
        foreach (var gift in new[] { "module 18 1", "ship 7", "resource 6 5000" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var strong = FleetsManager.Instance.GetAllPlayerFleets()[1];
        Put(Fleet, 1101);
        Put(strong, Home);
        Await(callbacks => FleetsManager.Instance.StartRoutine(FleetsManager.Instance.Tow(Fleet.ID, strong.ID, strong.Address, strong.SystemPosition, callbacks)));
        var server = _bench.Server;
        var arrival = server.Get<Database>().InTransaction(() => server.Get<DeployedFleets>().Find(Fleet.ID)!.Course!.Arrives);
        Assert.InRange((Fleet.ActiveCourse!.DueTime - arrival).TotalSeconds, -1, 1);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 60);
        Assert.Equal(Home, Fleet.Address.System);
    }

    /// <summary>It was lit for a fleet that is alone, and then every other fleet was the wrong one.</summary>
    [Fact]
    public void AnAbilityForOthersIsOffWhileThereIsNobodyToHaveIt()
    {
        const string Nobody = "No other fleet is free and in the right place.";
        foreach (var gift in new[] { "module 18 1", "ship 7", "resource 6 5000" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var strong = FleetsManager.Instance.GetAllPlayerFleets()[1];
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == strong));
        _bench.Pass(1);
        Assert.Equal((false, true), (IsLit("first"), Says(Nobody)));

        // A ship tows from its dock, too, but not without a captain.
        Put(Fleet, 1101);
        _bench.StepUntil(() => IsLit("first"), 3);
        ChangeCrew(static (roster, fleet) => roster.Clear(fleet.ID));
        _bench.StepUntil(() => !IsLit("first") && Says("This ship has no captain."), 3);
        ChangeCrew(static (roster, fleet) => roster.Man(fleet.User!.UserId, fleet.ID));
        _bench.StepUntil(() => IsLit("first"), 3);

        Put(strong, Home);
        _bench.StepUntil(() => (IsLit("first"), IsLit("third")) == (true, false) && Says(Nobody), 3);
        Put(Fleet, Home);
        _bench.StepUntil(() => (IsLit("first"), IsLit("third")) == (false, true), 3);

        bool IsLit(string ability) => _bench.Find($"abilities/{ability}").GetComponent<Button>()!.Interactable;
        static bool Says(string reason) => Scenes.FindAll<TooltipTrigger>().Any(trigger => trigger is { IsActiveAndEnabled: true, Description: { } words }
            && LocaleUtilities.Localize(words, false, false).StartsWith(reason, StringComparison.Ordinal));

        void ChangeCrew(Action<Roster, FleetPlayerData> change)
        {
            _bench.Server.Get<Database>().InTransaction(() => change(_bench.Server.Get<Roster>(), strong));
            _bench.Control("give resource 2 1");
        }
    }

    /// <summary>Whoever sits on the bridge may make it longer.</summary>
    [Fact]
    public void AShipHidesAsLongAsThePlayerWasTold()
    {
        const long tully = 1917289277;
        const int cloak = 3;
        foreach (var gift in new[] { "module 18 1", "ship 6", "officer tully", "resource 6 500" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var (server, fleet) = (_bench.Server, FleetsManager.Instance.GetAllPlayerFleets()[1]);
        var player = server.Get<AccountBook>().Find(fleet.User!.UserId)!;
        server.Get<Database>().InTransaction(() => server.Get<Roster>().Seat(player, fleet.ID, [tully]));
        Await(callbacks => DeploymentManager.Instance.DeployFleet(fleet.ID, callbacks));
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace);

        var told = ActivatedAbilityManager.Instance.GetAbilityDuration(fleet, cloak);
        Assert.True(told > 700);
        var start = StatusEffects.Seconds(server.Get<ServerClock>().Now);
        server.Get<Database>().InTransaction(() =>
        {
            var effect = server.Get<ShipAbilities>().Use(player, fleet.ID, cloak, 0)["targeted_fleets_status_effects"]![0]!;
            Assert.InRange((long)effect["expiry_date"]! - start - told, -1, 1);
        });
    }

    [Fact]
    public void AWarpCanBeCalledOffAndStopped()
    {
        var way = FindWay(3);
        Send(way[^1]);
        Await(callbacks => DeploymentManager.Instance.CancelWarp(Fleet.ID, callbacks));
        Assert.Equal((FleetState.IdleInSpace, Home, null), (Fleet.CurrentState, Fleet.Address.System, Fleet.ActiveCourse));

        Send(way[^1]);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Warping, 6);
        Await(callbacks => DeploymentManager.Instance.EmergencyStop(Fleet.ID, callbacks));
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 120);
        Assert.Equal(way[1], Fleet.Address.System);
    }

    [Fact]
    public void ChoosingAnotherFleetDropsPlansButNotOrders()
    {
        var manager = FleetsManager.Instance;
        _bench.Control("give all");
        _bench.StepUntil(() => manager.GetAllPlayerFleets().Count > 1);
        Plan(Home, Service<StarbaseService>().GetStarbaseCoordinates() + Vector3.UnitX);
        Assert.Equal(1, Deployment.GetPlannedCourse(Fleet.ID)!.TravelSeconds);
        manager.SelectPlayerFleetAtIndex(1);
        Assert.False(Deployment.TryGetPlannedCourse(Fleet.ID, out _));

        manager.SelectPlayerFleetAtIndex(0);
        var course = Plan(Home);
        int? answer = null;
        manager.SetWarpCourse(Fleet.ID, Home, Spot, new CallbackContainer<int>(result => answer = result, error => Assert.Fail($"{error}")));
        manager.SelectPlayerFleetAtIndex(1);
        Assert.Same(course, Deployment.GetPlannedCourse(Fleet.ID));
        _bench.StepUntil(() => answer == 1);
    }

    [Fact]
    public void ANewLoginKnowsAnOrderThatWasOnItsWay()
    {
        var system = FindWay(2)[^1];
        Plan(system);
        FleetsManager.Instance.SetWarpCourse(Fleet.ID, system, Spot, new CallbackContainer<int>(_ => { }, _ => { }));
        Hub.App.Reload();
        _bench.StepUntil(() => Hub.App.SessionCount == 1);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace, 120);
        Assert.Equal((system, false), (Fleet.Address.System, Deployment.IsFleetSettingCourse));
    }

    /// <summary>Ships fly, mines fill and shields run out all the same.</summary>
    [Fact]
    public void WhileTheServerIsSilentAFrameMakesNoGarbage()
    {
        Watch();
        Send(FindWay(2)[^1]);
        _bench.Pass(8);
        GSService[] services = [World, Systems, Deployment, Service<MiningService>(), Service<ScanningService>(), Service<BattleResultService>()];
        Tick();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < 100; frame++)
            Tick();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Tick() => Array.ForEach(services, static service => service.TickInternal());
    }

    private static PlanetSlotsConfig.Types.Slot Spot => new() { X = Target.X, Y = Target.Z };

    /// <summary>The client's fleets at home. Whoever is in a warp is nowhere.</summary>
    private static string Believed => string.Join('\n', Deployment.GetDeployedFleets(DeployedFleetScope.All).Select(fleet => fleet.DeployedFleet)
        .Where(fleet => fleet.NodeAddress!.System == Home && fleet.State != DeployedFleetState.Warping)
        .OrderBy(fleet => fleet.FleetId)
        .Select(fleet => $"{fleet.FleetId} {fleet.State}"));

    private string Known => string.Join('\n', _bench.Control($"where {Home}").Split('\n').Where(line => !line.EndsWith("Warping", StringComparison.Ordinal)));

    private static T Service<T>() where T : class => OrvexApp.Service<T>();

    private void Watch()
    {
        Systems.SetActiveSystem(Home, true);
        _bench.StepUntil(() => !Systems.IsLoadingSystemData);
        _bench.Step();
    }

    private void Put(FleetPlayerData fleet, long system)
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var inSpace = server.Get<FleetOrders>().Launch(server.Get<AccountBook>().Find(fleet.User!.UserId)!, fleet.ID);
            inSpace.System = system;
            server.Get<DeployedFleets>().Save(inSpace);
        });
        _bench.StepUntil(() => fleet.Address.System == system && fleet.CurrentState == FleetState.IdleInSpace);
    }

    private void Send(long system)
    {
        Plan(system);
        Await(callbacks => FleetsManager.Instance.SetWarpCourse(Fleet.ID, system, Spot, callbacks));
    }

    private void Await(Action<CallbackContainer<int>> order)
    {
        int? done = null;
        order(new CallbackContainer<int>(result => done = result, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => done != null);
        Assert.Equal(1, done);
    }

    private CourseData Plan(long system, Vector3? target = null)
    {
        bool isPlanned = false;
        DeploymentManager.Instance.StartRoutine(Wait());
        _bench.StepUntil(() => isPlanned);
        return DeploymentManager.Instance.GetPlannedCourse(Fleet.ID)!;

        IEnumerator Wait()
        {
            yield return DeploymentManager.Instance.PlanCourse(Fleet, new NodeAddress(system), target ?? Target, null, null, null);
            isPlanned = true;
        }
    }

    /// <summary>From home along lanes that any ship can take, for nothing.</summary>
    private static List<long> FindWay(int lanes)
    {
        var connections = new GalaxyNodeConnection[GalaxyNode.Galaxy.MaxConnectionCount];
        var seen = new HashSet<long> { Home };
        var open = new Queue<List<long>>([[Home]]);
        while (open.TryDequeue(out var way))
        {
            if (way.Count > lanes)
                return way;
            int count = GalaxyNode.Galaxy.GetGalaxyNodeWithId(way[^1]).GetConnections(ref connections);
            foreach (var lane in connections.Take(count).Where(lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 } && seen.Add(lane.DestinationNodeId)))
                open.Enqueue([.. way, lane.DestinationNodeId]);
        }

        throw new InvalidOperationException("No way leads out of here.");
    }
}
