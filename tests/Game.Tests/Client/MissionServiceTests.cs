using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Orvex.Game.Tests.Client;

/// <summary>What the client makes of each word that a server can say about missions.</summary>
public sealed class MissionServiceTests : ClientBench
{
    private const long Mission = 9001;
    private const int Foundry = 1;

    private readonly List<string> _news = [];

    public override void Dispose()
    {
        (MissionEvents.MissionStartedEvent, MissionEvents.MissionCompletedEvent) = (default, default);
        (MissionEvents.ObjectiveStartedEvent, MissionEvents.ObjectiveProgressEvent, MissionEvents.ObjectiveCompletedEvent) = (default, default, default);
        base.Dispose();
    }

    private MissionsService Missions => Service<MissionsService>();

    [Fact]
    public void AMissionGoesOnAsTheServerSaysAndPaysWhatWasDecided()
    {
        StaticSync();
        Listen();
        Say(Type.MissionSpecs, new MissionSpecsResponse { MissionSpecs = { Errand() } });
        Assert.True(Missions.TryGetCachedMissionSpec(Mission, out var spec));
        Assert.Equal([(InventoryItemType.InventoryUndefined, 0L)], Paid(spec));
        var question = spec.GetObjective(2)!.DilemmaObj!;
        Assert.Equal((DialogueDataType.Dilemma, 2), (spec.GetObjective(1)!.ObjectiveEnd!.Type, spec.GetObjective(1)!.ObjectiveEnd!.DialogueObjective!.Id));
        Assert.Equal([3, 4], question.NextObjectives.Select(answer => answer!.Objective.Id));

        // At the start of the game.
        Progress(1, counter: 3);
        Assert.Equal(["started", "1 begins"], News());
        var mission = Missions.GetActiveMissionData(Mission)!;
        Assert.Equal([1, 2, 0], mission.Objectives.Select(objective => objective.Id));
        Assert.Equal(0.6, mission.ActiveObjective!.Progress!.NormalizedValue, 3);

        // A bar hears that it has to move.
        var (changes, objective) = (0, (MissionObjective)mission.ActiveObjective);
        objective.DirtyFlagsObservable.Subscribe(flags => changes |= flags);
        Progress(1, counter: 4);
        Assert.Equal(MissionElementDirtyFlags.PROGRESS_CurrentValue, changes & MissionElementDirtyFlags.Everything);
        Progress(1, counter: 5, state: ObjectiveState.Complete);
        Progress(2, [1]);
        Assert.Equal(["1 goes on", "1 is done", "2 begins", "1 is done"], News());
        Assert.Equal((ObjectiveState.Complete, 5, 1), (objective.State, objective.CurrentValue, mission.PreviousObjective!.Id));

        // The second answer. What the objective before had counted isn't counted again.
        Progress(4, [1, 2]);
        Assert.Equal(["4 begins", "2 is done"], News());
        Assert.Equal([1, 2, 4], mission.Objectives.Select(step => step.Id));
        Assert.Equal((0, 100), (mission.ActiveObjective!.CurrentCounterValue, Paid(mission).Single().Amount));
        Assert.False(mission.EnabledActions.Contains(ActionType.Claim));

        Progress(4, [1, 2, 4], 1, ObjectiveState.Complete, MissionState.ObjectivesComplete);
        Assert.Equal(["completed", "4 is done"], News());
        Assert.True(mission.TryGetMainActionTarget(out _, out var action) && action == ActionType.Claim);
        Say(Type.ActiveMissions, new ActiveMissionsResponse());
        Assert.Equal((0, false), (Missions.GetActiveMissions()!.Count, Missions.TryGetCachedMissionSpec(Mission, out _)));
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatTheServerGivesIsDoneAndPaidOnce()
    {
        const long first = 5001;
        Enter();
        Listen();
        Control($"give mission {first}").Wait();
        StepUntil(Sync(SyncLevel.Full));
        var mission = Missions.GetActiveMissionData(first)!;
        Assert.Equal((MissionState.InProgress, ActionStatus.Ready), (mission.State, ((IActionData)mission.ActiveObjective!).GetActionStatus(ActionType.View)));

        for (var steps = mission.Spec!.Objectives.Count; steps > 0 && !mission.IsComplete; steps--)
        {
            Control("mission").Wait();
            StepUntil(Sync(SyncLevel.Full));
        }

        Assert.True(mission is { IsComplete: true, ActiveObjective: { AutoComplete: true, ObjectiveEnd.DialogueChunks.Count: > 0 } });
        var pay = mission.GetRewards(RewardTypes.All)!.First(static item => item.ItemType == InventoryItemType.InventoryResource);
        var purse = Owned(pay.RefId);
        Do<long>(callbacks => Missions.CompleteMission(first, callbacks));
        StepUntil(() => Missions.HasCompletedMission(first));
        Assert.Equal((null, 1), (Missions.GetActiveMissionData(first), _news.Count(news => news == "completed")));

        Missions.CompleteMission(first, new CallbackContainer<long>(_ => _news.Add("paid again"), _ => _news.Add("refused")));
        StepUntil(() => _news[^1] is "paid again" or "refused");
        Assert.Equal("refused", _news[^1]);
        StepUntil(Sync(SyncLevel.Full));
        Assert.Equal(purse + pay.Count, Owned(pay.RefId));
        Assert.Empty(Errors);

        long Owned(long resource) => Service<ResourcesService>().TryGetResourceByID(resource, out var owned) ? owned.Amount : 0;
    }

    /// <summary>Missions come with the first reply, before what the player owns was read.</summary>
    [Fact]
    public void WhatAMissionPaysIsKnownFromTheStart()
    {
        foreach (var mission in new[] { 5002, 5005, 5006 })
            Control($"give mission {mission}").Wait();
        Enter();
        var rewards = Missions.GetActiveMissions()!.SelectMany(mission => mission.GetRewards(RewardTypes.Items)!).ToList();
        Assert.True(rewards.Count >= 6);
        Assert.All(rewards, reward => Assert.True(reward.ItemType == InventoryItemType.InventoryChest || reward.GetSpecificTypeData() != null, reward.ToString()));
        Assert.Empty(Errors);
    }

    /// <summary>A sign on the map asks again before it has its answer.</summary>
    [Fact]
    public void WhoAsksTheSameAtOnceGetsTheSameAnswer()
    {
        Enter();
        var answers = new List<List<IMission>?>();
        var callbacks = new CallbackContainer<List<IMission>?>(answers.Add, error => Errors.Enqueue($"{error}"));
        var home = Service<StarbaseService>().GetStarbaseAddress();
        for (var i = 0; i < 2; i++)
        {
            Missions.GetMissionsForNode(home, callbacks);
            GameWorldEvents.TriggerSystemNodeLoadedEvent(home.System);
        }

        StepUntil(() => answers.Count == 2);
        Step(frames: 20);
        Assert.Equal(1, Requests().Count(path => path.EndsWith("get_available_missions", StringComparison.Ordinal)));
        Assert.Empty(Errors);
    }

    /// <summary>Each condition once met and once just missed, by what a new player has.</summary>
    [Fact]
    public void ConditionsFollowWhatThePlayerHas()
    {
        const int WithoutDock = 5;
        Control($"give ship {WithoutDock}").Wait();
        Enter();
        Step(frames: 3);
        var fleet = Service<FleetService>().GetAllPlayerFleets().First(found => found.HasShip);
        var level = Service<StarbaseService>().GetCurrentLevel(Foundry);
        var sensor = fleet.Ship!.Sensor!.SensorSpec.SensorRating;
        var spare = Service<FleetService>().GetPlayerShipsByHullId(WithoutDock).Single().Hull!;
        var faction = Service<FactionsService>().AllFactionsData[0];
        var crew = (int[])[.. Service<FleetService>().GetAllPlayerFleets().Select(found => MissionRequirementsValidator.FleetOfficerStatValues(found, OfficerCoreStatType.Attack).Sum())];
        Say(Type.CompletedMissions, new CompletedMissionsResponse { CompletedMissions = { 5 } });
        (MissionRequirement Met, MissionRequirement Missed)[] pairs =
        [
            (new() { Type = MissionRequirementType.SAllOfficersCoreStatTotal, AllOfficersCoreStatTotalParams = new() { Type = OfficerCoreStatType.Attack, Value = crew.Max() } },
                new() { Type = MissionRequirementType.SAllOfficersCoreStatTotal, AllOfficersCoreStatTotalParams = new() { Type = OfficerCoreStatType.Attack, Value = crew.Max() + 1 } }),
            (new() { Type = MissionRequirementType.SAtLeastOneOfficerWithCoreStat, AtLeastOneOfficerWithCoreStatParams = new() },
                new() { Type = MissionRequirementType.SAtLeastOneOfficerWithCoreStat, AtLeastOneOfficerWithCoreStatParams = new() { Type = OfficerCoreStatType.Health, Value = 1_000_000 } }),
            (new() { Type = MissionRequirementType.SStarbaseModuleLevel, StarbaseModuleLevelParams = new() { Type = Foundry, Value = level } },
                new() { Type = MissionRequirementType.SStarbaseModuleLevel, StarbaseModuleLevelParams = new() { Type = Foundry, Value = level + 1 } }),
            (new() { Type = MissionRequirementType.SPreviouslyCompletedMission, PreviouslyCompletedMissionParams = new() { Value = 5 } },
                new() { Type = MissionRequirementType.SPreviouslyCompletedMission, PreviouslyCompletedMissionParams = new() { Value = 6 } }),
            (new() { Type = MissionRequirementType.SHullType, HullTypeParams = new() { Type = fleet.Hull!.Type } },
                new() { Type = MissionRequirementType.SHullType, HullTypeParams = new() { Type = HullType.ArmadaTarget } }),
            (new() { Type = MissionRequirementType.SHullGrade, HullGradeParams = new() { Grade = spare.Grade, Value = 1 } },
                new() { Type = MissionRequirementType.SHullGrade, HullGradeParams = new() { Grade = 50, Value = 1 } }),
            (new() { Type = MissionRequirementType.SComponentValue, ComponentValueParams = new() { Type = "SENSOR", Value = sensor - 1 } },
                new() { Type = MissionRequirementType.SComponentValue, ComponentValueParams = new() { Type = "SENSOR", Value = 1_000_000 } }),
            (new() { Type = MissionRequirementType.SPlayerLevelRange, PlayerLevelRangeParams = new() { MinValue = 1, MaxValue = 1 } },
                new() { Type = MissionRequirementType.SPlayerLevelRange, PlayerLevelRangeParams = new() { MinValue = 2 } }),
            (new() { Type = MissionRequirementType.SFactionStanding, FactionStandingParams = new() { Id = faction.ID, Amount = faction.CurrentTierIndex } },
                new() { Type = MissionRequirementType.SFactionStanding, FactionStandingParams = new() { Id = faction.ID, Amount = faction.CurrentTierIndex + 1 } })
        ];

        foreach (var (met, missed) in pairs)
        {
            Assert.Equal((met.Type, ActionStatus.Ready), (met.Type, StatusOf(met, fleet.Address)));
            Assert.Equal((met.Type, ActionStatus.Disabled_Requirement), (met.Type, StatusOf(missed, fleet.Address)));
        }

        Assert.Equal(ActionStatus.Disabled_InvalidState, StatusOf(pairs[0].Met, new NodeAddress(fleet.Address.System + 1)));
        Assert.Empty(Errors);
    }

    private ActionStatus StatusOf(MissionRequirement requirement, NodeAddress place)
    {
        var mission = new Mission { WireAcceptanceRequirements = { requirement } };
        mission.InizializeLocationRequirement(Connection.Services, place);
        return mission.GetActionStatus(ActionType.Add);
    }

    /// <summary>Raise the foundry, decide, then hunt or give.</summary>
    private static Mission Errand() => new()
    {
        Id = Mission,
        FirstObjectiveId = 1,
        Type = MissionType.Acquired,
        WireObjectives =
        {
            new MissionObjective { Id = 1, Type = ObjectiveType.MineResources, ObjectiveSpecId = (long)ObjectiveType.MineResources, TargetCounterValue = 5, CompletionOptions = { 2 } },
            new MissionObjective
            {
                Id = 2, Type = ObjectiveType.DilemmaObjective, ObjectiveSpecId = (long)ObjectiveType.DilemmaObjective, CompletionOptions = { 3, 4 },
                Metadata = new MissionObjectiveMetaData { DialogueDilemma = { new DialogueChunk { CharacterId = -1, TransIds = { 7 } } } }
            },
            new MissionObjective { Id = 3, Type = ObjectiveType.DefeatNpcGlobal, ObjectiveSpecId = (long)ObjectiveType.DefeatNpcGlobal, Rewards = { Pay(30) } },
            new MissionObjective { Id = 4, Type = ObjectiveType.DonateResources, ObjectiveSpecId = (long)ObjectiveType.DonateResources, Rewards = { Pay(50, 50) } }
        }
    };

    private static Inventory Pay(params int[] amounts)
    {
        var inventory = new Inventory();
        inventory.Items.Add(amounts.Select(static amount => new InventoryItem
        {
            Type = InventoryItemType.InventoryResource, Count = amount,
            CommonParams = new CommonInventoryItemParams { RefId = 2 }
        }));
        return inventory;
    }

    private static IEnumerable<(InventoryItemType Kind, long Amount)> Paid(IRewardProvider provider) =>
        provider.GetRewards(RewardTypes.Items)!.Select(static item => (item.ItemType, item.ResourceData?.Amount ?? 0));

    private void Listen()
    {
        MissionEvents.MissionStartedEvent += _ => _news.Add("started");
        MissionEvents.MissionCompletedEvent += _ => _news.Add("completed");
        MissionEvents.ObjectiveStartedEvent += (_, objective) => _news.Add($"{objective.Id} begins");
        MissionEvents.ObjectiveProgressEvent += (_, objective) => _news.Add($"{objective.Id} goes on");
        MissionEvents.ObjectiveCompletedEvent += (_, objective) => _news.Add($"{objective.Id} is done");
    }

    private string[] News()
    {
        string[] news = [.. _news];
        _news.Clear();
        return news;
    }

    private void Progress(long objective, long[]? history = null, long counter = 0, ObjectiveState state = ObjectiveState.Active, MissionState missionState = MissionState.InProgress) =>
        Say(Type.ActiveMissions, new ActiveMissionsResponse
        {
            ActiveMissions =
            {
                new ActiveMission
                {
                    Id = Mission, MissionId = Mission, ObjectiveHistory = { history ?? [] }, State = missionState,
                    WireActiveObjective = new ActiveObjective { Id = objective, State = state, CurrentCounterValue = counter }
                }
            }
        });

    private void Say(Type type, IMessage record)
    {
        var group = new EntityGroup { Type = type, Group = record.ToByteString() };
        Missions.RequireDynamicTranslation(group, true);
        Missions.ParseBinaryObject(group, true);
        Missions.HandleResponseData(type);
    }
}
