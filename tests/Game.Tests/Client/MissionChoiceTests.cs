using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Storage;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;

namespace Orvex.Game.Tests.Client;

/// <summary>Missions as the client follows them while the server judges.</summary>
public sealed class MissionChoiceTests : ClientBench
{
    private const long TwoClaims = 5010, Potts = 5301, Vote = 5302;

    private const long AldermereIII = 100103, Aldermere = 1001;

    private MissionsService Missions => Service<MissionsService>();

    /// <summary>From the offer to the reward, with a choice and a gift on the way.</summary>
    [Fact]
    public void AChoiceLeadsOnItsOwnWayAndBringsItsOwnReward()
    {
        Enter();
        Control($"give mission {TwoClaims}").Wait();
        Control($"mission {TwoClaims}").Wait();
        StepUntil(Sync(SyncLevel.Regular));
        var mission = Missions.GetActiveMissionData(TwoClaims)!;
        Assert.Equal(2, mission.ActiveObjective!.Id % 100);
        Assert.True(mission.ActiveObjective.TryGetTargetAddress(out var address));
        Assert.Equal(1008, address.System);
        Control($"mission {TwoClaims}").Wait();
        StepUntil(Sync(SyncLevel.Regular));

        var question = mission.ActiveObjective.DilemmaObj!;
        Assert.Equal(2, question.NextObjectives.Length);
        Do<long>(callbacks => Missions.CompleteActiveObjective(TwoClaims, 1, callbacks));
        Assert.True(mission.ActiveObjective.TryGetTargetCost(out var cost));
        Do<IMission>(callbacks => Missions.DonateResource(mission, cost.Cost, callbacks));
        Assert.True(mission.IsComplete);
        var reward = mission.GetRewards(RewardTypes.All)!.Single(static item => item.CommonParams.RefId == 402);
        var before = Owned();
        Do<long>(callbacks => Missions.CompleteMission(TwoClaims, callbacks));
        Assert.Null(Missions.GetActiveMissionData(TwoClaims));
        StepUntil(() => Missions.HasCompletedMission(TwoClaims));
        StepUntil(Sync(SyncLevel.Full));
        Assert.Equal(before + reward.Count, Owned());
        Assert.Empty(Errors);

        long Owned() => Service<ResourcesService>().TryGetResourceByID(402, out var owned) ? owned.Amount : 0;
    }

    [Fact]
    public void APlanetOffersItsMissionOnce()
    {
        Enter();
        GameWorldEvents.TriggerSystemNodeLoadedEvent(Aldermere);
        StepUntil(() => Missions.GetMissionLocationContainer(Potts) != null);
        var offer = Assert.Single(Missions.GetMissionsForNode(AldermereIII)!);
        Assert.Equal(Potts, offer.Id);
        Do<long>(callbacks => Missions.AcceptMission(Potts, callbacks));
        Assert.NotNull(Missions.GetActiveMissionData(Potts));
        Assert.Empty(Missions.GetMissionsForNode(AldermereIII)!);

        // None of the player's fleets is at Branwick.
        Missions.AcceptMission(Vote, new CallbackContainer<long>(_ => Errors.Enqueue("accepted"), static _ => { }));
        Step(frames: 20);
        Assert.Null(Missions.GetActiveMissionData(Vote));
    }

    /// <summary>Another one may be chosen in the bar of fleets. One at home doesn't do, and neither does none.</summary>
    [Fact]
    public void WhatNeedsAShipIsTakenByWhicheverIsThere()
    {
        const long Aside = 9172, Star = 1291;
        foreach (var gift in new[] { "level 12", "module 18 1", "ship 4" })
            Control($"give {gift}").Wait();
        Enter();
        var player = Host.Get<AccountBook>().People().Single();
        var ids = Host.Get<Ships>().FleetsOf(player).Take(2).ToList();
        var isRefused = false;
        Missions.AcceptMission(Aside, ids[1], new CallbackContainer<long>(null, _ => isRefused = true));
        StepUntil(() => isRefused);
        Errors.Clear();

        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<FleetOrders>().Launch(player, ids[0]);
            fleet.System = Star;
            Host.Get<DeployedFleets>().Store(fleet);
        });
        Do<long>(callbacks => Missions.AcceptMission(Aside, ids[1], callbacks));
        Assert.Equal(ids[0], Host.Get<MissionLog>().Find(player, Aside)!.Fleet);
    }
}
