using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Challenges;

/// <summary>One ladder as its screen shows it: who is on it now, how the player stands, and what its milestones bring. Each change is told at once.</summary>
public class ChallengeLadderContext : BaseChallengeLadderContext, IReactiveObservable
{
    ResourceData? _challengeCost;

    public static class DirtyFlagsConsts
    {
        public const int ACTIVE_MISSION = 1;
        public const int TIMER = 4;
        public const int FETCH_STATUS = 8;
        public const int SLOT = 16;
        public const int SCENE_ASSET_LOADED = 32;
        public const int HIGHEST_CHALLENGE = 64;
        public const int EVERYTHING = -1;
    }

    public ChallengeLadderContext(
        EntitySlot challengeLadderSlot, SlotSpec slotSpec, Mission? missionSpec, ChallengeLadderSpec? ladderSpec, ChallengeMilestoneContext[] milestones, bool isNewlyUnlocked)
    {
        (ChallengeLadderSlot, ChallengeLadderSlotSpec, MissionSpec, ChallengeLadderSpec) = (challengeLadderSlot, slotSpec, missionSpec, ladderSpec);
        (ChallengeMilestoneContexts, IsNewlyUnlocked) = (milestones, isNewlyUnlocked);
        PopulateResourceList();
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public EntitySlot ChallengeLadderSlot { get; private set; }
    public SlotSpec ChallengeLadderSlotSpec { get; }

    /// <summary>Says what a victory brings. Null until it has come.</summary>
    public Mission? MissionSpec { get; private set; }
    public ChallengeLadderSpec? ChallengeLadderSpec { get; }

    /// <summary>The highest comes first.</summary>
    public ChallengeMilestoneContext[] ChallengeMilestoneContexts { get; }
    public bool IsNewlyUnlocked { get; }

    /// <summary>Null while the player is after no ship of this ladder.</summary>
    public ActiveMission? ChallengeActiveMission { get; private set; }
    public TimerDataContext? ChallengeTimer { get; private set; }
    public DataStatus LatestChallengeLadderSlotsFetchStatus { get; private set; } = DataStatus.Done;

    /// <summary>Whether the player has got as far on no other ladder.</summary>
    public bool IsHighestChallenge { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.HIGHEST_CHALLENGE); }

    /// <summary>The price of the next challenge; null without any.</summary>
    public ResourceData? ChallengeCost =>
        _challengeCost ??= ChallengeLadderSpec?.Costs.FirstOrDefault() is { } cost ? new ResourceData(SpecManager.Instance.GetResourceSpec(cost.ResourceId), cost.Value) : null;

    public void UpdateContext(EntitySlot slot)
    {
        if (slot.Id != ChallengeLadderSlot.Id)
        {
            Debug.LogError("Can not change ChallengeLadderSlot for Context");
            return;
        }

        ChallengeLadderSlot = slot;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SLOT);
    }

    public void UpdateContext(ActiveMission? mission)
    {
        ChallengeActiveMission = mission;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ACTIVE_MISSION);
    }

    public void UpdateContext(TimerDataContext? timer)
    {
        ChallengeTimer = timer;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.TIMER);
    }

    public void SetMissionSpec(Mission spec) => MissionSpec = spec;

    public bool IsValid() =>
        ChallengeLadderSlot is { ChallengeLadderSlotParams.GeneratedShip: not null } && MissionSpec != null && ChallengeLadderSlotSpec != null
        && ChallengeLadderSpec is { Costs.Count: > 0 };

    void PopulateResourceList()
    {
        if (ChallengeLadderSpec == null)
        {
            Debug.LogError("ChallengeLadderContext is not valid");
            return;
        }

        var owned = new List<ResourceData>();
        foreach (var cost in ChallengeLadderSpec.Costs)
            if (PlayerResourcesManager.Instance.TryGetOwnedResourceByID(cost.ResourceId, out var resource))
                owned.Add(resource);
        ResourceList = GenericHudResourcesData.WithHardCurrency(owned);
    }
}
