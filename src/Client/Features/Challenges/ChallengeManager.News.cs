using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Challenges;

/// <summary>Follows slots and missions: which ship is out, which was beaten, which got away, and what waits to be claimed.</summary>
public partial class ChallengeManager
{
    public bool CanClaimChallengeLadderMilestones(EntitySlot? slot) => slot is { SlotType: SlotType.ChallengeLadder, ChallengeLadderSlotParams: { } terms }
        && Specs.GetChallengeLadderSpec(terms.LadderId)?.RewardMilestones.Skip(terms.LastClaimedMilestoneRewardIndex + 1).Any(milestone => terms.PowerDifficulty >= milestone.Threshold) == true;

    /// <summary>Counts what is news on the ladders, and those that could be opened now.</summary>
    public void UpdatePipManager()
    {
        if (!_gameSessionStarted)
            return;

        var flags = NewFlags;
        PipType.LadderNews.SetCount(new[] { NewFlagType.ChallengeFailed, NewFlagType.ChallengeCompleted, NewFlagType.ChallengeMilestone }.Where(flags.HasCategoryBeenCreated).Sum(flags.GetCountForCategory));
        PipType.Challenges.SetCount(LockedLadders().Count(static project => ResourcesUtilities.CanAfford([.. project.GetActionCost(ActionType.Upgrade) ?? []])
            && project.GetRequirements(ActionType.Upgrade)?.Any(static requirement => !requirement.IsMet) != true));
    }

    /// <summary>Research that opens a ladder, and isn't done.</summary>
    public static IEnumerable<ResearchProject> LockedLadders()
    {
        if (Hub.App.Services.GetService<OrvexServer.Services.SpecService>()?.GetResearchTreeSpecsOfType(ResearchTreeType.Challenge)?.FirstOrDefault() is not { } tree)
            yield break;
        foreach (var project in Hub.ResearchManager.GetOrCreateVisibleResearchTreeProjects(tree) ?? [])
        {
            if (project == null)
                continue;
            Hub.ResearchManager.ResolveReferences(project);
            if (project.GetActionStatus(ActionType.Upgrade) != ActionStatus.Disabled_Maximum)
                yield return project;
        }
    }

    protected override void Listen()
    {
        Hear(ref SlotEvents.SlotAddedEvent, OnSlotChanged);
        Hear(ref SlotEvents.SlotUpdatedEvent, OnSlotUpdated);
        Hear(ref MissionEvents.MissionStartedEvent, OnMissionStarted);
        Hear(ref MissionEvents.MissionCompletedEvent, OnMissionCompleted);
        Hear(ref MissionEvents.MissionFailedEvent, OnMissionFailed);
        Hear(ref ChallengeEvents.ChallengeMilestoneRewardClaimedEvent, ClaimRewardsWithPopup);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        Hear(ref StarbaseEvents.OnStarbaseModulesChange, OnModulesChanged);
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, OnGameSessionStarted);
        Hear(ref LifecycleManagerEvents.GameSessionEndedEvent, OnGameSessionEnded);
    }

    void OnGameSessionStarted()
    {
        _gameSessionStarted = true;
        UpdatePipManager();
    }

    void OnGameSessionEnded() => _gameSessionStarted = false;
    void OnResourcesChanged(PlayerResources resources) => UpdatePipManager();
    void OnModulesChanged(List<int> modules) => UpdatePipManager();

    void OnSlotUpdated(long slotId) => OnSlotChanged(GetLadders().Find(slot => slot.Id == slotId));

    void OnSlotChanged(EntitySlot? slot)
    {
        if (slot is not { SlotType: SlotType.ChallengeLadder })
            return;
        if (slot.ChallengeLadderSlotParams == null)
        {
            Debug.LogErrorFormat("Challenge ladder slot with id of {0} doesn't have ChallengeLadderSlotParams", slot.Id);
            return;
        }

        var mission = MissionOf(slot);
        if (mission is { State: MissionState.InProgress })
            ActiveChallengeLadderSlot = slot;
        else if (mission is { State: MissionState.Failed })
            SetFailurePips(slot.Id);
        else if (mission is { State: MissionState.ObjectivesComplete })
            SetPip(NewFlagType.ChallengeCompleted, slot.Id);

        if (!CanClaimChallengeLadderMilestones(slot))
            NewFlagType.ChallengeMilestone.Forget(slot.Id);
        else if (!NewFlagType.ChallengeMilestone.IsKnown(slot.Id))
            NewFlagType.ChallengeMilestone.SetNew(slot.Id);
        UpdatePipManager();
    }

    void OnMissionStarted(IMission mission)
    {
        if (mission is ActiveMission { Type: MissionType.Challenge, State: MissionState.InProgress } && _activeChallengeLadderSlot == null)
            ActiveChallengeLadderSlot = GetLadders().Find(slot => slot.ChallengeLadderSlotParams?.MissionId == mission.Id);
    }

    void OnMissionCompleted(IMission mission)
    {
        if (mission.Type != MissionType.Challenge || _activeChallengeLadderSlot is not { ChallengeLadderSlotParams: { } terms } slot || terms.MissionId != mission.Id)
            return;
        SetPip(NewFlagType.ChallengeCompleted, slot.Id);
        ActiveChallengeLadderSlot = null;
        Slots.RequestEntitySlotsOfType(SlotType.ChallengeLadder, EntityType.Player, null, SyncLevel.None);
    }

    void OnMissionFailed(IMission mission)
    {
        if (mission.Type != MissionType.Challenge || _activeChallengeLadderSlot is not { ChallengeLadderSlotParams: { } terms } slot || terms.MissionId != mission.SpecId)
            return;
        SetFailurePips(slot.Id);
        ActiveChallengeLadderSlot = null;
    }

    void SetFailurePips(long slotId)
    {
        // Older versions kept it for everybody who plays on this device.
        Preferences.Delete(SeenKey(slotId));
        if (PersistentPrefsManager.Instance.GetInt(SeenKey(slotId), 0, false) == 0)
            SetPip(NewFlagType.ChallengeFailed, slotId);
    }

    void SetPip(NewFlagType flag, long slotId)
    {
        if (flag.IsKnown(slotId))
            return;
        flag.SetNew(slotId);
        UpdatePipManager();
    }

    /// <summary>The server says what has become of a ship whose time is over.</summary>
    void TriggerChallengeStateGameServerLazyEvaluation()
    {
        if (MissionOf(_activeChallengeLadderSlot) is { State: MissionState.InProgress })
            Slots.RequestEntitySlotsOfType(SlotType.ChallengeLadder, EntityType.Player, null, SyncLevel.Regular);
    }

    /// <summary>All that the claim has covered.</summary>
    public void ClaimRewardsWithPopup(long slotId, int milestoneIndex)
    {
        if (GetLadders().Find(slot => slot.Id == slotId) is not { ChallengeLadderSlotParams: { } terms })
            Debug.LogErrorFormat("Unable to find a challenge slot with an Id of {0}", slotId);
        else if (Specs.GetChallengeLadderSpec(terms.LadderId) is not { } ladder)
            Debug.LogErrorFormat("Unable to find a challenge ladder spec with an Id of {0}", terms.LadderId);
        else if (milestoneIndex < 0 || milestoneIndex >= ladder.RewardMilestones.Count)
            Debug.LogError("invalid milestoneIndex");
        else
        {
            var rewards = ladder.RewardMilestones.Skip(_firstClaimed).Take(milestoneIndex + 1 - _firstClaimed)
                .SelectMany(static milestone => Specs.GetBundleRewardsSpec(milestone.BundleRefId)?.Rewards ?? []);
            var context = SettingsAsset.Create<GenericRewardContext>();
            context.TitleContext = _challengeLocaleSettings.AnimatedClaimRewardPopupTitleContext;
            context.SetRewardItems([.. rewards]);
            context.HasHeader = false;
            context.IsCollected = true;
            UIManager.Instance.ShowAnimatedRewards(context);
        }
    }
}
