using System;
using System.Linq;
using System.Numerics;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class FleetCrowdTests : ClientBench
{
    private const int Crowd = 2000;
    private const int Frames = 60;

    private DeploymentService Deployment => Service<DeploymentService>();

    /// <summary>Half of them fly, with the server silent.</summary>
    [Fact]
    public void TwoThousandFleetsMoveOnWithoutGarbage()
    {
        StaticSync();
        var specs = Service<SpecService>();
        var system = specs.GetOptimisedGalaxyData()!.NodeIds[0];
        var hull = specs.GetHull(specs.HullIds.First())!;
        SystemEvents.TriggerActiveSystemChangedEvent(system);
        Connection.Models.NotifyModel(new DeployedFleets { Fleets = Enumerable.Range(1, Crowd).ToDictionary(static id => (long)id, id => MakeFleet(id, hull, system)) });
        Assert.Equal(Crowd, Deployment.GetDeployedFleets(DeployedFleetScope.All).Count);
        Step();
        var (resting, flying) = (PositionOf(1), PositionOf(2));

        // Whatever is made once, as code gets quicker, is made in one of them.
        Assert.Equal(0, Enumerable.Range(0, 5).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Frames; i++)
                Deployment.TickInternal();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }));

        Step(seconds: 5);
        Assert.Equal(resting, PositionOf(1));
        Assert.NotEqual(flying, PositionOf(2));
        Assert.Empty(Errors);
    }

    private Vector3 PositionOf(long fleetId) => Deployment.GetDeployedFleet(fleetId)!.SystemPosition;

    private static DeployedFleetJSON MakeFleet(long id, HullSpec hull, long system)
    {
        var fleet = DeployedFleetJSON.CreateSyntheticDeployedFleetJson(id, hull, new NodeAddressJSON(0, system, -1), id % 300, id % 200, "mar_camp_5");
        if (id % 2 != 0)
            return fleet!;

        fleet!.State = DeployedFleetState.Moving;
        fleet.CurrentCourse = new Course
        {
            FleetId = id, UserId = fleet.Uid, Systems = [system], CurrentNode = system, SourceNodeId = system, TargetNode = system,
            startX = id % 300, startY = id % 200, endX = -id % 300, endY = -id % 200, targetX = -id % 300, targetY = -id % 200,
            Duration = 1000, StartTime = DateTimeUtils.UtcNow, SourceStartTime = DateTimeUtils.UtcNow
        };
        return fleet;
    }
}
