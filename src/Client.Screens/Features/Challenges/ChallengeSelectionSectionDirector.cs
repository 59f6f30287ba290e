using System;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Challenges;

/// <summary>Lists the ladders, and opens one that the player has just unlocked.</summary>
public class ChallengeSelectionSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] ChallengeLocaleSettings _texts;

    /// <summary>Seconds between two looks at the server.</summary>
    [Stored] float _fetchChallengeSlotsRequestCooldownInSeconds = 20;

    /// <summary>A challenge that ends so soon is worth another look.</summary>
    [Stored] float _bypassFetchChallengeSlotsRequestCooldownTimeInSeconds = 30;

    DataStatus _getChallengeLaddersSlotsStatus = DataStatus.Unknown;
    DateTime _canRequestChallengeSlotDateTime = Clock.Source.GetUtcNow().UtcDateTime;
    readonly List<long> _newUnlockedChallengesWaitingForData = [];

    static ChallengeManager Manager => ChallengeManager.Instance;
    ChallengesSelectionContext? SelectionContext => _context as ChallengesSelectionContext;

    protected override object InitializeLocalContext(SectionStorage storage) => new ChallengesSelectionContext(CreateChallengesSelectionItemContexts(), BaseChallengeLadderContext.ViewType.Selection,
        StarbaseManager.Instance.GetModuleData(ModuleIDConsts.ChallengesBuildingId) is { CurrentLevel: > 0 },
        PlayerProfileManager.Instance.GetPlayerStats(OrvexApp.Service<UserProfileService>().GetLocalUserProfile()));

    /// <summary>Lists the player's own in their order, then those that are locked.</summary>
    public static List<ChallengeSelectionItemContext> CreateChallengesSelectionItemContexts()
    {
        var ladders = new List<ChallengeSelectionItemContext>();
        foreach (var slot in Manager.GetLadders())
        {
            if (SpecManager.Instance.GetSlotSpec(slot.SlotSpecId) is { ChallengeLadderSlotSpecParams: { } place } spec && SpecManager.Instance.GetChallengeLadderSpec(place.LadderId) is { } ladder)
                ladders.Add(new ChallengeSelectionItemContext(slot, spec, ladder));
        }

        return [.. ladders.OrderBy(static ladder => ladder.LadderSpec!.SortOrder), .. ChallengeManager.LockedLadders().Select(static project => new ChallengeSelectionItemContext(project))];
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isDone = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_getChallengeLaddersSlotsStatus != DataStatus.Loading)
        {
            UpdateFetchStatus(DataStatus.Loading);
            if (!TryFetchChallengeSlots(false))
                UpdateFetchStatus(DataStatus.Done);
        }

        Manager.RequestAnyMissingChallengeMissionSpecs();
        return isDone;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        SemaphoreManager.ClearSemaphore(ChallengeManager.UnlockChallengeLadderSemaphoreCategory);
        if (Manager.IsToAFeatureDisabled())
        {
            MessageBox.Show(MessageBoxContext.Message(_texts.AboutTitle, _texts.FeatureDisabled), static _ => Sections.TriggerDefaultSection());
            answer = CheckFeedback.NotOk;
            return false;
        }

        Hear(ref SlotEvents.SlotAddedEvent, OnSlotAdded);
        Hear(ref SlotEvents.SlotUpdatedEvent, OnSlotUpdated);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        UpdateFetchStatus(DataStatus.Unknown);
        _newUnlockedChallengesWaitingForData.Clear();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    void UpdateFetchStatus(DataStatus fetchStatus)
    {
        _getChallengeLaddersSlotsStatus = fetchStatus;
        if (SelectionContext is { } context)
            context.LatestChallengeLadderSlotsFetchStatus = fetchStatus;
    }

    /// <returns>Whether the server was asked.</returns>
    bool TryFetchChallengeSlots(bool forceRequest)
    {
        if (!forceRequest && Clock.Source.GetUtcNow().UtcDateTime < _canRequestChallengeSlotDateTime
            && !(Manager.ActiveChallengeTimer?.RemainingTime.TotalSeconds <= _bypassFetchChallengeSlotsRequestCooldownTimeInSeconds))
            return false;

        SlotManager.Instance.RequestEntitySlotsOfType(SlotType.ChallengeLadder, EntityType.Player,
            new CallbackContainer<bool>(_ => UpdateFetchStatus(DataStatus.Done), OnFetchFailed, CallbackErrorHandling.HandleError), SyncLevel.None);
        _canRequestChallengeSlotDateTime = Clock.Source.GetUtcNow().UtcDateTime.AddSeconds(_fetchChallengeSlotsRequestCooldownInSeconds);
        return true;
    }

    /// <summary>Whoever comes back asks again at once.</summary>
    void OnFetchFailed(GSError? error)
    {
        _canRequestChallengeSlotDateTime = Clock.Source.GetUtcNow().UtcDateTime;
        UpdateFetchStatus(DataStatus.Error);
    }

    void OnSlotAdded(EntitySlot slot)
    {
        if (slot.SlotType != SlotType.ChallengeLadder)
            return;
        if (!_newUnlockedChallengesWaitingForData.Contains(slot.Id))
            _newUnlockedChallengesWaitingForData.Add(slot.Id);

        // A place that comes whole needs no second word.
        OnSlotUpdated(slot.Id);
    }

    void OnSlotUpdated(long slotId)
    {
        if (_newUnlockedChallengesWaitingForData.Contains(slotId)
            && Manager.GetLadders().Find(slot => slot.Id == slotId) is { ChallengeLadderSlotParams.LadderId: not 0 } ladder && _newUnlockedChallengesWaitingForData.Remove(slotId))
            SectionID.ChallengeLadder.Enter(new ChallengeLadderSceneArguments(ladder, true));
    }
}
