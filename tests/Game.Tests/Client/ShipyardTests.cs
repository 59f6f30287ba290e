using System;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Ships come, grow and go, for what the client shows.</summary>
public sealed class ShipyardTests : ClientBench
{
    private const int Shipyard = 15;

    private FleetService Fleets => Service<FleetService>();

    [Fact]
    public void ShipsAreBuiltForWhatTheirBlueprintsSay()
    {
        Enter();
        Control($"give module {Shipyard} 12").Wait();
        for (var resource = 1; resource <= 6; resource++)
            Control($"give resource {resource} 10000000").Wait();
        StepUntil(Sync(SyncLevel.Full));

        var blueprints = Service<InventoryService>().GetAllHullBlueprints(excludeSentinels: true, excludeCantViewShips: false, includeSyntheticItem: false);
        Assert.Equal(8, blueprints.Count);
        foreach (var blueprint in blueprints)
        {
            Assert.Equal(ActionStatus.Ready, blueprint.GetActionStatus(ActionType.Purchase));
            var (cost, atOnce, ships) = (blueprint.GetActionCost(ActionType.Purchase)[0], blueprint.GetInstantCost(ActionType.Purchase), Fleets.GetNumOwnedShips());
            var (price, owned, premium, money) = (cost.Cost.Amount, cost.Owned.Amount, atOnce.Cost.Amount, atOnce.Owned.Amount);
            Do(callbacks => Fleets.BuildShip(blueprint, callbacks, instant: true));
            Assert.Equal((money - premium, ships + 1), (atOnce.Owned.Amount, Fleets.GetNumOwnedShips()));

            Do(callbacks => Fleets.BuildShip(blueprint, callbacks, instant: false));
            Assert.Equal(owned - price, cost.Owned.Amount);
            var job = Assert.Single(Service<JobService>().GetJobsOfType(JobType.ShipConstruction, isAllianceJobs: false));
            Assert.Equal(blueprint.GetActionTimeCost(ActionType.Purchase).TotalDuration, job.TotalDuration);
            var isDone = false;
            Service<JobService>().SpeedupJob(job, new CallbackContainer<string>(_ => isDone = true, error => Errors.Enqueue(error.ToString())));
            StepUntil(() => isDone);
            Assert.Equal(ships + 2, Fleets.GetNumOwnedShips());
        }

        var ship = Fleets.GetIdleShips().First();
        Fleets.ScrapShip(ship.ID, null);
        StepUntil(() => Fleets.GetShip(ship.ID) == null);
    }

    private void Do(Action<CallbackContainer<int>> order)
    {
        var isDone = false;
        order(new CallbackContainer<int>(_ => isDone = true, error => Errors.Enqueue(error?.ToString() ?? "refused")));
        StepUntil(() => isDone || !Errors.IsEmpty);
        Assert.Empty(Errors);
        Step(frames: 2);
    }
}
