using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Challenges;

/// <summary>Knows which ladder the player is on, how much time is left for the present ship, and what of all that is news.</summary>
public partial class ChallengeManager : MonoSingleton<ChallengeManager>
{
    public const string ChallengeFailedPipSeenFormat = "{0}FailedPipSeen";
    public const int DUPLICATE_REQUEST_CODE = 429;
    const int FallbackMinimumLevelRequired = 19;

    [Stored] ChallengeLocaleSettings _challengeLocaleSettings;

    CachedService<MissionsService> _cachedMissionsService;
    CachedService<ChallengeService> _cachedChallengeService;
    CachedService<PlatformSettingsService> _cachedPlatformSettingsService;
    bool _gameSessionStarted;
    EntitySlot? _activeChallengeLadderSlot;
    IList<EntitySlot> _entitySlotsBuffer = [];

    /// <summary>The lowest milestone of the last claim: the ladder may say that it is paid before the answer comes.</summary>
    int _firstClaimed;

    public static int ClaimMilestoneSemaphoreCategory { get; } = NameHash.Of("Claim challenge milestone category");
    public static int UnlockChallengeLadderSemaphoreCategory { get; } = NameHash.Of("Unlock challenge ladder");

    public int RequestChallengeMissionSpecsSemaphoreCategory => (int)SectionID.ChallengeLadder;
    public long RequestChallengeMissionSpecsSemaphoreId { get; } = NameHash.Of("_requestChallengeMissionSpecsSemaphoreId");

    /// <summary>Whose ship the player is after; null for none.</summary>
    public EntitySlot? ActiveChallengeLadderSlot
    {
        get => _activeChallengeLadderSlot;
        set
        {
            if (Equals(_activeChallengeLadderSlot, value))
                return;
            _activeChallengeLadderSlot = value;
            UpdateActiveChallengeTimerContext();
            ChallengeStaticEvents.ActiveChallengeLadderSlotUpdatedEvent.Raise(value);
        }
    }

    /// <summary>Counts down to the end of the running challenge.</summary>
    public TimerDataContext? ActiveChallengeTimer { get; set; }
    public bool HasActiveChallengeLadderSlot => _activeChallengeLadderSlot != null;
    public bool HasActiveChallengeTimer => ActiveChallengeTimer is { TimerState: not TimerStates.Complete };
    public int MinimumLevelRequired => _cachedChallengeService.Service?.ChallengeConfig?.MinimumLevelRequired ?? FallbackMinimumLevelRequired;
    static SpecManager Specs => SpecManager.Instance;
    static SlotManager Slots => SlotManager.Instance;
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;
    static MissionManager Missions => MissionManager.Instance;

    protected override void OnUpdate()
    {
        if (ActiveChallengeTimer is not { } timer || !timer.Tick(0))
            return;
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
        if (timer.TimerState != TimerStates.Complete)
            return;
        ChallengeStaticEvents.ChallengeTimerEndedEvent.Raise(_activeChallengeLadderSlot!);
        TriggerChallengeStateGameServerLazyEvaluation();
    }

    /// <summary>All open ladders, in the order of the server. The list is the caller's own.</summary>
    public List<EntitySlot> GetLadders()
    {
        _entitySlotsBuffer.Clear();
        if (Slots.TryGetEntitySlotsOfType(SlotType.ChallengeLadder, EntityType.Player, ref _entitySlotsBuffer))
            return [.. _entitySlotsBuffer];
        return [];
    }

    public void StartChallenge(long challengeLadderSlotId, CallbackContainer<long>? callbacks)
    {
        PersistentPrefsManager.Instance.DeleteKey(SeenKey(challengeLadderSlotId));
        if (FindLadder(challengeLadderSlotId) is not { } slot)
        {
            callbacks?.OnError?.Invoke(new GSError());
            return;
        }

        if (MissionOf(slot) is { State: MissionState.InProgress })
        {
            Debug.LogErrorFormat("Challenge slot with id of {0} has an active mission in progress already", challengeLadderSlotId);
            callbacks?.OnError?.Invoke(new GSError());
            return;
        }

        var sent = DateTimeUtils.UtcNow;
        _cachedChallengeService.Required.StartChallenge(challengeLadderSlotId, new CallbackContainer<long>(id =>
        {
            callbacks?.OnSuccess?.Invoke(id);

            // The server began somewhere between the question and the answer.
            var begun = slot.Clone();
            begun.ChallengeLadderSlotParams.StartTime = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(sent + (DateTimeUtils.UtcNow - sent) / 2);
            ActiveChallengeLadderSlot = begun;
        }, callbacks?.OnError, CallbackErrorHandling.HandleError));
    }

    /// <summary>What the ship that was beaten brings.</summary>
    public void ClaimChallenge(long challengeSlotId, CallbackContainer<long>? callbacks)
    {
        NewFlagType.ChallengeCompleted.Forget(challengeSlotId);
        UpdatePipManager();
        if (FindLadder(challengeSlotId) is not { } slot)
        {
            callbacks?.OnError?.Invoke(new GSError());
            return;
        }

        _cachedMissionsService.Required.CompleteMission(slot.ChallengeLadderSlotParams.MissionId, new CallbackContainer<long>(value =>
        {
            callbacks?.OnSuccess?.Invoke(value);
            Slots.RequestEntitySlotsOfType(SlotType.ChallengeLadder, EntityType.Player, null, SyncLevel.Regular);
        }, error =>
        {
            error.Show(MissionOf(slot));
            callbacks?.OnError?.Invoke(error);
        }, CallbackErrorHandling.HandleError));
    }

    /// <summary>Pays all that were reached up to this one.</summary>
    public void ClaimChallengeMilestoneReward(long slotId, int milestoneIndex, CallbackContainer<(long, int)>? claim, CallbackContainer<bool>? slotRefresh)
    {
        NewFlagType.ChallengeMilestone.Forget(slotId);
        UpdatePipManager();
        _firstClaimed = (FindLadder(slotId)?.ChallengeLadderSlotParams.LastClaimedMilestoneRewardIndex ?? -1) + 1;
        _cachedChallengeService.Required.ClaimChallengeMilestoneReward(slotId, milestoneIndex, claim, slotRefresh);
    }

    /// <summary>Leads to what concerns the player most: the present ship, one that got away, one that is beaten, or else all ladders.</summary>
    public void GoToRelevantChallengeSection()
    {
        var ladder = _activeChallengeLadderSlot ?? Strongest(MissionState.Failed, NewFlagType.ChallengeFailed) ?? Strongest(MissionState.ObjectivesComplete, NewFlagType.ChallengeCompleted);
        (ladder != null ? SectionID.ChallengeLadder : SectionID.ChallengeSelection).Enter(ladder);

        EntitySlot? Strongest(MissionState state, NewFlagType flag) =>
            GetLadders().Where(slot => MissionOf(slot)?.State == state && flag.IsKnown(slot.Id)).MaxBy(static slot => slot.ChallengeLadderSlotParams.PowerDifficulty);
    }

    /// <summary>Null when the ladder isn't known well enough.</summary>
    public ChallengeLadderContext? CreateChallengeContext(EntitySlot? ladderSlot, bool isNewlyUnlocked)
    {
        if (ladderSlot?.ChallengeLadderSlotParams is not { } terms || Specs.GetSlotSpec(ladderSlot.SlotSpecId) is not { } place || Specs.GetChallengeLadderSpec(terms.LadderId) is not { } ladder)
            return null;

        Missions.TryGetCachedMissionSpec(terms.MissionId, out var mission);
        var milestones = Array.Empty<ChallengeMilestoneContext>();
        CreateOrUpdateChallengeMilestoneContexts(ladderSlot, ladder, ref milestones);
        var context = new ChallengeLadderContext(ladderSlot, place, mission, ladder, milestones, isNewlyUnlocked);
        if (MissionOf(ladderSlot) is { } active)
            context.UpdateContext(active);
        if (_activeChallengeLadderSlot?.Id == ladderSlot.Id && ActiveChallengeTimer != null)
            context.UpdateContext(ActiveChallengeTimer);
        return context;
    }

    /// <param name="contexts">The highest comes first.</param>
    public void CreateOrUpdateChallengeMilestoneContexts(EntitySlot? ladderSlot, ChallengeLadderSpec? ladder, ref ChallengeMilestoneContext[] contexts)
    {
        if (ladder is not { RewardMilestones: { Count: > 0 } milestones } || ladderSlot?.ChallengeLadderSlotParams is not { } terms)
        {
            contexts = [];
            return;
        }

        var count = milestones.Count;
        if (contexts.Length != count)
            contexts = new ChallengeMilestoneContext[count];
        for (var i = 0; i < count; i++)
        {
            var (threshold, before) = (milestones[i].Threshold, i == 0 ? 0 : milestones[i - 1].Threshold);
            var context = contexts[count - 1 - i] ??= new ChallengeMilestoneContext(i, ladderSlot.Id,
                i == 0 ? ChallengeMilestoneContext.TreeStructure.Root : i == count - 1 ? ChallengeMilestoneContext.TreeStructure.Top : ChallengeMilestoneContext.TreeStructure.Branch,
                threshold, [.. Specs.GetBundleRewardsSpec(milestones[i].BundleRefId)?.Rewards ?? []]);
            context.IsCurrent = before <= terms.PowerDifficulty && terms.PowerDifficulty < threshold;
            context.MilestoneState = terms.LastClaimedMilestoneRewardIndex >= i ? ChallengeMilestoneContext.State.Claimed
                : terms.PowerDifficulty < threshold ? ChallengeMilestoneContext.State.NotReadyToClaim : ChallengeMilestoneContext.State.ReadyToClaim;
        }
    }

    public void RequestAnyMissingChallengeMissionSpecs()
    {
        var missing = GetLadders().Select(static slot => slot.ChallengeLadderSlotParams?.MissionId ?? 0)
            .Where(static mission => mission != 0 && !Missions.TryGetCachedMissionSpec(mission, out _)).ToList();
        if (missing.Count == 0)
            return;

        SemaphoreManager.RaiseSemaphore(RequestChallengeMissionSpecsSemaphoreCategory, RequestChallengeMissionSpecsSemaphoreId);
        Missions.GetMissionSpecs(missing, new CallbackContainer<List<IMission>>(_ => Release(), error =>
        {
            // A twin is under way, and will release it.
            if (error?.Code != DUPLICATE_REQUEST_CODE)
                Release();
        }, CallbackErrorHandling.HandleError));

        void Release() => SemaphoreManager.ClearSemaphore(RequestChallengeMissionSpecsSemaphoreCategory, RequestChallengeMissionSpecsSemaphoreId);
    }

    public void UpdateActiveChallengeTimerContext()
    {
        if (_activeChallengeLadderSlot?.ChallengeLadderSlotParams is not { StartTime: not null } terms)
        {
            ActiveChallengeTimer = null;
            return;
        }

        var (start, duration) = (terms.StartTime.ToDateTime(), (int)terms.DurationSeconds);
        if (ActiveChallengeTimer == null)
            ActiveChallengeTimer = new TimerDataContext(start, duration);
        else
            ActiveChallengeTimer.SetNewData(start, start.AddSeconds(duration));
    }

    public bool IsToAFeatureDisabled() => _cachedPlatformSettingsService.Service?.PlatformConfig?.FeaturesConfig?.ToAFeatureDisabled == true;

    /// <summary>Where the ship is; at home when nobody knows.</summary>
    public NodeAddress GetChallengeMissionHostileLocation(ref Vector3 position, MissionObjective? challengeMissionObjective)
    {
        if (challengeMissionObjective?.Attributes?.DefeatChallengeNpcInstantiatedAttributes is { TargetSystem: > 0 } there)
        {
            position = new Vector3(there.TargetX, 0, there.TargetY);
            return new NodeAddress(there.TargetSystem);
        }

        var starbase = OrvexApp.Service<StarbaseService>();
        position = starbase.GetStarbaseCoordinates();
        return new NodeAddress(starbase.GetStarbaseAddress().System);
    }

    public ActiveMission? MissionOf(EntitySlot? ladder) => ladder?.ChallengeLadderSlotParams is { } terms ? _cachedMissionsService.Service?.GetActiveMissionData(terms.MissionId) : null;

    internal static string SeenKey(long slotId) => string.Format(CultureInfo.InvariantCulture, ChallengeFailedPipSeenFormat, slotId);

    EntitySlot? FindLadder(long id)
    {
        if (GetLadders().Find(slot => slot.Id == id) is { ChallengeLadderSlotParams: not null } found)
            return found;
        Debug.LogErrorFormat("Can't find a challenge ladder slot with id of {0}", id);
        return null;
    }
}
