using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Orvex.Game.Tests.Bench.MapPlay;
using Action = System.Action;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;
using ServerMessages = Orvex.LocalServer.Messages.GameServer;
using VisitedSystems = Orvex.LocalServer.Galaxy.VisitedSystems;

namespace Orvex.Game.Tests.Client;

/// <summary>Why a fleet doesn't go: what the player reads before asking is what the server would answer.</summary>
[Collection("one client")]
public sealed class WayTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public WayTests() => _bench.ArriveAtHome();

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];
    private Player Me => _bench.Server.Get<AccountBook>().People().Single();

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ClientAndServerRefuseForTheSameReason()
    {
        var (near, far) = (Star(PathFindResult.Ok), Star(PathFindResult.OutOfRange));
        (string What, Action Begin, long Star, WayObstacle Obstacle, int Refusal)[] table =
        [
            ("ready", static () => { }, near, WayObstacle.None, 0),
            ("a lane too long", static () => { }, far, WayObstacle.TooFar, 3),
            ("wrecked", () => _bench.Control("give damage 1"), near, WayObstacle.Destroyed, 7),
            ("repaired", () => Work(new ServerMessages.Job { Type = ServerMessages.JobType.RepairFleet, RepairFleetParams = new() { FleetId = Fleet.ID } }), near, WayObstacle.Repairing, 12),
            ("promoted", () => Work(new ServerMessages.Job { Type = ServerMessages.JobType.ShipTierUp,
                TierUpShipParams = new() { ShipId = Fleet.Ship!.ID, NewTier = 2 } }), near, WayObstacle.InDock, 12),
            ("without a captain", Unman, near, WayObstacle.NoCaptain, 17),
            ("disrupted", () => Disrupt(600), near, WayObstacle.Disrupted, 16),
            ("disrupted, but not on its way out", static () => { }, Home, WayObstacle.None, 0),
            ("fighting", Fight, near, WayObstacle.Fighting, 6),
        ];

        var found = new List<string>();
        foreach (var line in table)
        {
            line.Begin();
            _bench.Pass(2);
            var way = Plan(line.Star);
            found.Add($"{line.What}: {way.Obstacle} {Ask(way.Systems)}");
        }

        Assert.Equal(table.Select(static line => $"{line.What}: {line.Obstacle} {line.Refusal}"), found);
    }

    [Fact]
    public void TheStarPanelSaysThatTheShipIsBeingRefitted()
    {
        Work(new ServerMessages.Job { Type = ServerMessages.JobType.ShipTierUp, TierUpShipParams = new() { ShipId = Fleet.Ship!.ID, NewTier = 2 } });
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Tap(POI.Get(Star(PathFindResult.Ok))!);
        _bench.StepUntil(() => _bench.Texts.Contains("The ship is being refitted."));
    }

    /// <summary>It leads to the ship, unless the player has gone elsewhere by then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARefitThatIsDoneIsCollectedInThePanelOfTheShip(bool isGone)
    {
        Work(new ServerMessages.Job { Type = ServerMessages.JobType.ShipTierUp, TierUpShipParams = new() { ShipId = Fleet.Ship!.ID, NewTier = 2 } }, 20);
        _bench.OpenMap(new NodeAddress(Home));
        _bench.StepUntil(static () => Fleet.FleetTierUpState == FleetTierUpState.TierUpReadyToCollect, 60);
        Hub.HudManager.SetPanelState(HUDElements.FleetBar, PanelState.Expanded);
        _bench.Pass(1);
        Assert.DoesNotContain("0 s", _bench.Texts);
        var job = Fleet.Job!.Id;
        _bench.Control("delay complete_job 4");
        _bench.ClickText("DONE");
        // Its buttons elsewhere are busy meanwhile.
        _bench.StepUntil(() => SemaphoreManager.IsActive((int)GameEvents.UI_JOB_BUTTON_COMPLETE, job));
        if (isGone)
            _bench.Go(SectionID.Inbox_Main);
        _bench.StepUntil(static () => Fleet.Ship!.Tier == 2);
        if (isGone)
            _bench.PassWithout(static () => !SectionID.Inbox_Main.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);
        else
            _bench.Await(SectionID.ShipManagement_Upgrade);
    }

    [Fact]
    public void WhoLooksForAShipThatIsRefittedIsLedToTheStation()
    {
        Work(new ServerMessages.Job { Type = ServerMessages.JobType.ShipTierUp, TierUpShipParams = new() { ShipId = Fleet.Ship!.ID, NewTier = 2 } });
        _bench.Pass(1);
        _bench.Press(Key.F);
        _bench.Await(SectionID.Navigation_System);
    }

    /// <summary>Another ship that reaches further has towed it there.</summary>
    [Fact]
    public void WhoIsTooFarFromHomeReadsSo()
    {
        const string Reason = "That’s beyond this ship’s warp range.";
        foreach (var gift in new[] { "module 18 1", "ship 5" })
            _bench.Control("give " + gift);
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var ship = FleetsManager.Instance.GetAllPlayerFleets()[1];
        Put(ship, Star(PathFindResult.OutOfRange, ship));
        _bench.ExpectAnyErrors();
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == ship));
        _bench.Pass(1);
        _bench.Click("recall/main");
        _bench.StepUntil(() => _bench.Texts.Contains(Reason), 5);
        Assert.False(FleetsManager.Instance.IsShipBeingRecalled(DeploymentManager.Instance.GetDeployedFleet(ship.ID)));

        // The leap home was offered, and what it costs was sold.
        _bench.StepUntil(() => !_bench.Texts.Contains(Reason));
        _bench.Go(SectionID.ShipManagement_Details, ship);
        _bench.StepUntil(() => _bench.Shows("away/recall") && _bench.Find("away/recall").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("away/recall");
        _bench.StepUntil(() => _bench.Texts.Contains(Reason), 5);
    }

    /// <summary>The order was lit, and the server refused.</summary>
    [Fact]
    public void ADisruptedFleetIsCalledHomeOnlyWithinItsSystem()
    {
        Disrupt(20);
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        _bench.Pass(1);
        Assert.True(IsLit());
        Put(Fleet, Star(PathFindResult.Ok));
        _bench.StepUntil(() => !IsLit(), 5);
        _bench.Click("recall/main");
        _bench.StepUntil(() => _bench.Texts.Contains("The warp drive is disrupted for a while."), 2);
        _bench.StepUntil(IsLit, 20);

        bool IsLit() => _bench.Find("recall/main").GetComponent<Button>()!.Interactable;
    }

    [Fact]
    public void ADisruptedFleetIsSentNowhereAtAnotherStarAndSaysWhy()
    {
        const long Star = 1002;
        const string Reason = "A disrupted fleet can’t warp.";
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Server.Get<VisitedSystems>().Visit(Me, Star);
        _bench.Control("give mission 5005");
        Disrupt(600);
        _bench.StepUntil(static () => GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).IsViewable);
        _bench.OpenMap(new NodeAddress(Star));
        _bench.Click(FreePlace());
        Press("there/go");
        var mine = Scenes.FindAll<POI>().Find(static poi => MiningManager.Instance.GetCachedNodeData(poi.ID)?.MiningSlots.FirstOrDefault() is { DockedFleet: null, SlotResourceData: not null })!;
        _bench.BringIntoView(mine);
        _bench.Tap(mine);
        Press("MiningObjectViewerWidget/mine");

        _bench.StepUntil(static () => Scenes.FindAll<POI>().Exists(static poi => poi.InteractableType == InteractableType.MissionLocation));
        InputEvents.OnPOISingleClick.Raise(Scenes.FindAll<POI>().Find(static poi => poi.InteractableType == InteractableType.MissionLocation)!);
        _bench.StepUntil(() => _bench.Shows("missionReason") && _bench.TextOf("missionReason/reason") == Reason, 5);
        Assert.False(_bench.Shows("missionGo"));

        void Press(string order)
        {
            _bench.StepUntil(() => _bench.Shows(order), 5);
            _bench.Pass(1);
            _bench.Click(order);
            _bench.StepUntil(() => _bench.Shows("tip/body"), 2);
            Assert.Equal(Reason, _bench.TextOf("tip/body"));
            _bench.Pass(1);
            _bench.Press(Key.Escape);
            _bench.StepUntil(() => !_bench.Shows("tip/body"), 2);
        }
    }

    /// <summary>The nearest one to which the search finds such a way.</summary>
    private static long Star(PathFindResult wanted, FleetPlayerData? fleet = null) => Enumerable.Range(0, GalaxyNode.Galaxy.NodesCount).Select(GalaxyNode.Galaxy.GetGalaxyNodeWithIndex)
        .OrderBy(static star => Vector3.Distance(star.GalaxyPosition, GameWorldManager.Instance.GetHomePosition())).First(star =>
        {
            var way = new PathFinderResultData();
            for (var search = GalaxyPathFinder.FindPath(GalaxyNode.Galaxy, new NodeAddress(Home), star.Address,
                (float)(fleet ?? Fleet).GetStat(StatType.WarpDistance).CurrentValue, true, way); search.MoveNext();)
            {
            }

            return star.ID != Home && way is { HasToll: false } && way.Result == wanted;
        }).ID;

    private void Work(ServerMessages.Job job, int seconds = 600)
    {
        var (server, me) = (_bench.Server, Me);
        server.Get<Database>().InTransaction(() =>
        {
            FinishWork();
            server.Get<JobBook>().Start(me, job, seconds);
        });
        Tell();
    }

    private void FinishWork()
    {
        var (jobs, me) = (_bench.Server.Get<JobBook>(), Me);
        foreach (var type in new[] { ServerMessages.JobType.RepairFleet, ServerMessages.JobType.ShipTierUp })
            jobs.Of(me, type).ForEach(job => jobs.Finish(me, job));
    }

    private void Unman()
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            FinishWork();
            server.Get<Roster>().Clear(Fleet.ID);
        });
        Tell();
    }

    private void Disrupt(int seconds)
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            server.Get<Roster>().Man(Me.Id, Fleet.ID);
            server.Get<FleetOrders>().Launch(Me, Fleet.ID);
            server.Get<StatusEffects>().Put(Fleet.ID, ServerMessages.StatusEffectType.Debuffed, server.Get<ServerClock>().Now.AddSeconds(seconds));
        });
        Tell();
    }

    private void Fight()
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var fleet = server.Get<DeployedFleets>().Find(Fleet.ID)!;
            fleet.Engage(0, server.Get<ServerClock>().Now.AddMinutes(1), true);
            server.Get<DeployedFleets>().Save(fleet);
        });
        Tell();
    }

    private void Put(FleetPlayerData fleet, long star)
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var inSpace = server.Get<FleetOrders>().Launch(Me, fleet.ID);
            inSpace.System = star;
            server.Get<DeployedFleets>().Save(inSpace);
        });
        _bench.StepUntil(() => fleet.Address.System == star && fleet.CurrentState == FleetState.IdleInSpace);
    }

    /// <summary>Any gift has the client ask for its state.</summary>
    private void Tell() => _bench.Control("give resource 2 1");

    private FleetWay Plan(long star)
    {
        FleetWay? way = null;
        DeploymentManager.Instance.StartRoutine(Wait());
        _bench.StepUntil(() => way != null);
        return way!;

        IEnumerator Wait()
        {
            yield return DeploymentManager.Instance.PlanCourse(Fleet, new NodeAddress(star), Vector3.One, null, null, null);
            way = WayPlanner.WayOf(Fleet, DeploymentManager.Instance.GetPlannedCourse(Fleet.ID));
        }
    }

    /// <summary>What the server says to this order; whatever it is, the fleet stays where it is.</summary>
    private int Ask(IReadOnlyList<long> way)
    {
        var server = _bench.Server;
        var answer = server.Get<Database>().InTransaction(() => server.Get<Database>().Try(() =>
        {
            server.Get<FleetOrders>().Send(Me, Fleet.ID, way, way[^1], default, ServerMessages.TargetAction.Null, "");
            throw new OperationCanceledException();
        }));
        return answer switch { Refusal refusal => refusal.Code, OperationCanceledException => 0, _ => throw answer! };
    }
}
