using System.Collections.Generic;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The client's station and jobs beside the server's, which works out every price itself.</summary>
public sealed class StationTests : ClientBench
{
    private const int Operations = 0;
    private const int Foundry = 1;
    private const long Lumerac = 1;

    private StarbaseService Station => Service<StarbaseService>();
    private JobService Jobs => Service<JobService>();

    [Fact]
    public void AnUpgradeCostsWhatItSaysAndIsToldOnce()
    {
        Enter();
        Step(frames: 3);
        var module = Station.GetModuleData(Operations);
        var told = new List<int>();
        module!.OnModuleUpgraded += raised => told.Add(raised.CurrentLevel);
        Assert.Equal(BuildStatus.UpgradeAvailable_Requirements_Met, module.CurrentStatus);

        var price = module.GetActionCost(ActionType.Upgrade)!.Single();
        var (cost, owned) = (price.Cost.Amount, price.Owned!.Amount);
        Assert.True(cost > 0);
        Upgrade(Operations, 2, instant: false);
        Assert.Equal(owned - cost, price.Owned.Amount);
        Step(frames: 2);
        Assert.Equal(BuildStatus.UpgradeInProgress, module.CurrentStatus);

        Step(1, 15);
        Assert.Equal((BuildStatus.UpgradeComplete, 1), (module.CurrentStatus, module.CurrentLevel));
        Collect(module.Job!);
        Assert.Equal((2, 3), (module.CurrentLevel, module.NextLevel));
        Assert.Null(module.GetActionJob(ActionType.Upgrade));
        StepUntil(Sync(SyncLevel.Full));
        Assert.Equal([2], told);
        Assert.Empty(Errors);
    }

    /// <summary>Over all modules: having the next level at once, and buying a running job out.</summary>
    [Fact]
    public void NotWaitingCostsWhatItSays()
    {
        Enter();
        Control("give all").Wait();
        Control("give resource 1 10000000").Wait();
        foreach (var level in new[] { 3, 8, 12 })
        {
            foreach (var id in Station.AllModuleIDs!)
                Control($"give module {id} {(id == Operations ? 15 : System.Math.Min(level, Station.GetModuleMaxLevel(id) - 1))}").Wait();
            StepUntil(Sync(SyncLevel.Full));

            foreach (var module in Station.AllModules!.Values.Where(module => module.GetActionStatus(ActionType.Upgrade) == ActionStatus.Ready).Take(4).ToList())
            {
                Assert.Equal(module.GetInstantCost(ActionType.Upgrade)!.Cost.Amount, Paid(() => Upgrade(module.ModuleID, module.NextLevel, instant: true)));
                if (module.GetActionStatus(ActionType.Upgrade) != ActionStatus.Ready)
                    continue;
                Upgrade(module.ModuleID, module.NextLevel, instant: false);
                Step(1, 2);
                var job = module.Job;
                Assert.InRange(job!.CurrentValue, 1, 10);
                Assert.Equal(job.GetInstantCost()!.Cost.Amount, Paid(() => Speedup(job)));
                Assert.Null(Jobs.GetJob(job.Uuid));
            }
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatAModuleHasMadeComesHome()
    {
        Enter();
        Step(1, 3);
        var foundry = Station.GetModuleData(Foundry);
        Assert.Equal(ActionStatus.Ready_InvalidState, foundry!.GetActionStatus(ActionType.Harvest));
        Step(60, 30);
        Assert.Equal(ActionStatus.Ready, foundry.GetActionStatus(ActionType.Harvest));

        // What is there stays there when the module grows.
        Control($"give module {Operations} 5").Wait();
        Control("give resource 1 1000").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Upgrade(Foundry, foundry.NextLevel, instant: true);
        var waiting = Station.GetInterpolatedResourceCount(Foundry);
        Assert.InRange(waiting, 295, 310);
        Assert.Equal(waiting, foundry.ResourceProducerJob!.Resource.Amount, 1.0);
        StarbaseService.HarvestEventArgs? harvest = null;
        Station.AttemptHarvest(Foundry, new CallbackContainer<StarbaseService.HarvestEventArgs>(result => harvest = result, error => Errors.Enqueue(error?.ToString() ?? "refused")));
        StepUntil(() => harvest != null);
        Assert.Equal((waiting, 2), (harvest!.amount, harvest.Resource));
        Assert.Equal(0, Station.GetInterpolatedResourceCount(Foundry));
        Assert.Empty(Errors);
    }

    private long Paid(System.Action buy)
    {
        Service<ResourcesService>().TryGetResourceByID(Lumerac, out var money);
        var before = money!.Amount;
        buy();
        return before - money.Amount;
    }

    private void Upgrade(int module, int level, bool instant)
    {
        var isDone = false;
        Station.UpgradeStarbaseModule(module, level, instant, new CallbackContainer<int>(_ => isDone = true, error => Errors.Enqueue($"{error}")));
        StepUntil(() => isDone, seconds: 0);
    }

    private void Speedup(Job job)
    {
        var isDone = false;
        Jobs.SpeedupJob(job, new CallbackContainer<string>(_ => isDone = true, error => Errors.Enqueue($"{error}")));
        StepUntil(() => isDone, seconds: 0);
    }

    private void Collect(Job job)
    {
        var isDone = false;
        Jobs.CompleteJob(job.Uuid, new CallbackContainer<string>(_ => isDone = true, error => Errors.Enqueue($"{error}")));
        StepUntil(() => isDone);
        Step(1, 2);
    }
}
