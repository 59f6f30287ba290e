using System.Linq;

namespace Vantro.Orvex.Challenges;

/// <summary>Opens one ladder, and keeps it up to date while the player looks at it.</summary>
public class ChallengeLadderSectionDirector : SceneAssetPreloadSectionDirector
{
    [Stored] ChallengeLocaleSettings _texts;

    ChallengeLadderContext? LadderContext => _context as ChallengeLadderContext;
    static ChallengeManager Manager => ChallengeManager.Instance;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var (slot, isNew) = storage.LastTriggerArgs switch
        {
            EntitySlot ladder => (Fresh(ladder.Id) ?? ladder, false),
            ChallengeLadderSceneArguments args => (args.EntitySlot, args.IsNewlyUnlocked),
            ChallengeLadderContext before => (Fresh(before.ChallengeLadderSlot.Id), false),
            _ => ((storage.GetState(MySectionId) as ChallengeLadderContext)?.ChallengeLadderSlot is { } last ? Fresh(last.Id) : null, false)
        };
        if (Manager.CreateChallengeContext(slot, isNew) is not { } context)
            return null;

        context.ChallengeViewType = BaseChallengeLadderContext.ViewType.Ladder;
        SetHighestChallengeState(context);
        if (context.MissionSpec == null)
            Manager.RequestAnyMissingChallengeMissionSpecs();
        return context;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // What a victory brings is still on its way.
        if (SemaphoreManager.IsActive(Manager.RequestChallengeMissionSpecsSemaphoreCategory, Manager.RequestChallengeMissionSpecsSemaphoreId))
        {
            answer = CheckFeedback.NotOk;
            return false;
        }

        if (LadderContext is { MissionSpec: null } context && MissionManager.Instance.TryGetCachedMissionSpec(context.ChallengeLadderSlot.ChallengeLadderSlotParams.MissionId, out var mission))
            context.SetMissionSpec(mission);
        return base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // The way back leads to all ladders, from wherever the player has come.
        if (!Manager.IsToAFeatureDisabled() && status.PreviousSection is not (SectionID.ChallengeSelection or SectionID.RewardScreen))
            Sections.History.Add(SectionID.ChallengeSelection);

        if (Manager.IsToAFeatureDisabled() || LadderContext?.IsValid() != true)
        {
            // Nobody is left before an empty screen.
            var isDisabled = Manager.IsToAFeatureDisabled();
            MessageBox.Show(MessageBoxContext.Message(_texts.AboutTitle, isDisabled ? _texts.FeatureDisabled : _texts.InvalidLadder), _ =>
            {
                if (isDisabled)
                    Sections.TriggerDefaultSection();
                else
                    SectionManager.GoBack();
            });
            answer = CheckFeedback.NotOk;
            return false;
        }

        RegisterEvents();
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    static EntitySlot? Fresh(long id) => Manager.GetLadders().Find(slot => slot.Id == id);

    static void SetHighestChallengeState(ChallengeLadderContext context)
    {
        if (Manager.GetLadders().OrderBy(static slot => slot.ChallengeLadderSlotParams?.PowerDifficulty ?? -1).LastOrDefault() is { } highest)
            context.IsHighestChallenge = highest.Id == context.ChallengeLadderSlot.Id;
    }

    void RegisterEvents()
    {
        Hear(ref MissionEvents.MissionStartedEvent, OnMissionChanged);
        Hear(ref MissionEvents.MissionCompletedEvent, OnMissionChanged);
        Hear(ref MissionEvents.MissionFailedEvent, OnMissionChanged);
        Hear(ref MissionEvents.MissionRewardCollectedEvent, OnMissionRewardCollected);
        Hear(ref SlotEvents.SlotAddedEvent, OnSlotChanged);
        Hear(ref SlotEvents.SlotUpdatedEvent, OnSlotUpdated);
    }

    bool IsOurs(long mission) => LadderContext?.ChallengeLadderSlot.ChallengeLadderSlotParams?.MissionId == mission;

    void OnMissionChanged(IMission mission)
    {
        if (mission is not ActiveMission active || !IsOurs(mission.SpecId))
            return;
        if (active.State == MissionState.InProgress)
            Manager.UpdateActiveChallengeTimerContext();
        LadderContext!.UpdateContext(active);
        LadderContext.UpdateContext(Manager.ActiveChallengeTimer);
    }

    void OnMissionRewardCollected(long mission)
    {
        if (!IsOurs(mission))
            return;
        LadderContext!.UpdateContext((ActiveMission?)null);
        LadderContext.UpdateContext((TimerDataContext?)null);
    }

    void OnSlotUpdated(long slotId)
    {
        if (slotId == LadderContext?.ChallengeLadderSlot.Id)
            OnSlotChanged(Fresh(slotId));
    }

    void OnSlotChanged(EntitySlot? slot)
    {
        if (slot is not { SlotType: SlotType.ChallengeLadder, ChallengeLadderSlotParams: not null } || LadderContext is not { } context || slot.Id != context.ChallengeLadderSlot.Id)
            return;
        var milestones = context.ChallengeMilestoneContexts;
        Manager.CreateOrUpdateChallengeMilestoneContexts(slot, context.ChallengeLadderSpec, ref milestones);
        context.UpdateContext(slot);
        if (Manager.MissionOf(slot) is { } mission)
            context.UpdateContext(mission);
        Manager.UpdateActiveChallengeTimerContext();
        if (Manager.ActiveChallengeTimer is { } timer && Manager.ActiveChallengeLadderSlot?.Id == slot.Id)
            context.UpdateContext(timer);
        SetHighestChallengeState(context);
    }
}
