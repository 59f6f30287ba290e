using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the client believes of fleets in space, and what the server makes of its orders.</summary>
[Collection("one client")]
public sealed class FleetOrderTests : IDisposable
{
    private static readonly Vector3 Target = new(120, 0, -40);

    private readonly PlayBench _bench = new("MasterScene");

    public FleetOrderTests() => _bench.ArriveAtHome();

    private static SystemService Systems => Service<SystemService>();
    private static DeploymentService Deployment => Service<DeploymentService>();
    private static long Home => Service<StarbaseService>().GetStarbaseAddress().System;
    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AWatchedSystemShowsWhatItsFleetsDo()
    {
        Systems.SetActiveSystem(Home, true);
        _bench.StepUntil(() => !Systems.IsLoadingSystemData);
        var seen = new HashSet<string>();
        for (int second = 0; second < 60; second++)
        {
            _bench.Pass(1);
            _bench.StepUntil(() => Believed == Known, 0.1f);
            seen.Add(Believed);
        }

        Assert.True(seen.Count > 3);
        Systems.DisableSystemWatch(true, true);
        Assert.Empty(Deployment.GetDeployedFleets(DeployedFleetScope.All));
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
        Assert.Equal((Target, null), (Deployment.GetDeployedFleet(Fleet.ID).SystemPosition, Fleet.ActiveCourse));

        int? done = null;
        DeploymentManager.Instance.RecallFleet(Fleet.ID, false, new CallbackContainer<int>(result => done = result, error => Assert.Fail(error.ToString())));
        _bench.StepUntil(() => done != null);
        Assert.Equal(1, done);
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.Docked, 120);
        Assert.Empty(Deployment.GetDeployedFleets(DeployedFleetScope.LocalPlayer));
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
        var rest = Fleet.ActiveCourse.RemainingTime;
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

    private static PlanetSlotsConfig.Types.Slot Spot => new() { X = Target.X, Y = Target.Z };

    /// <summary>The client's fleets at home. Who is in a warp is nowhere.</summary>
    private static string Believed => string.Join('\n', Deployment.GetDeployedFleets(DeployedFleetScope.All).Select(fleet => fleet.DeployedFleet)
        .Where(fleet => fleet.NodeAddress.System == Home && fleet.State != DeployedFleetState.Warping)
        .OrderBy(fleet => fleet.FleetId)
        .Select(fleet => $"{fleet.FleetId} {fleet.State}"));

    private string Known => string.Join('\n', _bench.Control($"where {Home}").Split('\n').Where(line => !line.EndsWith("Warping", StringComparison.Ordinal)));

    private static T Service<T>() where T : class => Hub.App.Services.GetService<T>()!;

    private void Send(long system)
    {
        Plan(system);
        int? done = null;
        FleetsManager.Instance.SetWarpCourse(Fleet.ID, system, Spot, new CallbackContainer<int>(result => done = result, error => Assert.Fail(error.ToString())));
        _bench.StepUntil(() => done != null);
    }

    private CourseData Plan(long system)
    {
        bool isPlanned = false;
        DeploymentManager.Instance.StartRoutine(Wait());
        _bench.StepUntil(() => isPlanned);
        return DeploymentManager.Instance.GetPlannedCourse(Fleet.ID);

        IEnumerator Wait()
        {
            yield return DeploymentManager.Instance.PlanCourse(Fleet, new NodeAddress(system), Target, null, null, null);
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
