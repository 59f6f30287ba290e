using System.Numerics;
using CommentState = Vantro.Orvex.Challenges.ChallengeCommentState.ChallengeCommentStateType;
using Flags = Vantro.Orvex.Challenges.ChallengeLadderContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Challenges;

/// <summary>A ladder: the ship that is on it, what beating it brings, and how far the player has got.</summary>
public class ChallengeLadderViewController : ViewController<ChallengeLadderContext>, IDataContextProvider
{
    static readonly int State = NameHash.Of("State");
    static readonly int InvadingKvK = NameHash.Of("InvadingKvK");
    static readonly int AnotherChallengeActive = NameHash.Of("AnotherChallengeActive");
    static readonly int IsHighestChallenge = NameHash.Of("IsHighestChallenge");
    static readonly int Info = NameHash.Of("Info");

    [Stored] ChallengeLocaleSettings _challengeLocaleSettings;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _challengeLadderNameTextLocalizer;
    [Stored] ImageSelector _place;
    [Stored] TextLocalizer _hostileNameLabel;
    [Stored] ImageSelector _officerImage;
    [Stored] RenderTextureWidget _ship;
    [Stored] ShipStrengthWidget _shipStrengthWidget;
    [Stored] ImageSelector _shipTypeIcon;
    [Stored] AbstractStatWidget _statGroupWidget;
    [Stored] ShipBonusWidget?[] _shipBonusWidgets = [];
    [Stored] BaseListContainer _rewards;
    [Stored] GenericHudResourcesWidget _resourcesWidget;
    [Stored] TimerWidget _timeLeftTimerWidget;
    [Stored] ProgressBarWidget _timeLeftTimerProgressWidget;
    [Stored] TimerWidget _timeAvailableTimerWidget;
    [Stored] ChallengeCommentSelector _challengeCommentSelector;
    [Stored] GenericButtonWidget _infoButtonWidget;
    [Stored] GenericButtonWidget _statInfoButtonWidget;
    [Stored] GenericButtonWidget _startChallengeButtonWidget;
    [Stored] GenericButtonWidget _retryChallengeButtonWidget;
    [Stored] GenericButtonWidget _locateHostileButtonWidget;
    [Stored] GenericButtonWidget _claimChallengeRewardsButtonWidget;
    [Stored] BaseListContainer _milestonesScroller;
    [Stored] SimpleProgressBarWidget _challengeLadderRatingProgressBarWidget;
    [Stored] TextLocalizer _pointsToNextRewardText;
    [Stored] FlyByRewardsController _flyByRewardsController = new();
    [Stored] TextLocalizer _pointsEarnedTextLocalizer;
    [Stored] TextLocalizer _performancePointsTextLocalizer;
    [Stored] TextLocalizer _totalPointsTextLocalizer;

    FleetDeployedData? _fleetDeployedData;
    ResourceCostData? _startChallengeCostData;

    /// <summary>What the host has to say to how things stand, once.</summary>
    CommentState? _comment;

    /// <summary>What the ship can do is shown in its place.</summary>
    bool _statInfoVisible;

    enum ChallengeState
    {
        None = -1, Available, InProgress, ObjectiveComplete, Failed
    }

    enum ChallengeButtonType
    {
        StartOrRetry = 1, Locate, Claim
    }

    static ChallengeManager Manager => ChallengeManager.Instance;
    ChallengeLadderSlotParams Terms => m_context.ChallengeLadderSlot.ChallengeLadderSlotParams;

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var (button, type) in new[] { (_startChallengeButtonWidget, ChallengeButtonType.StartOrRetry),
            (_retryChallengeButtonWidget, ChallengeButtonType.StartOrRetry), (_claimChallengeRewardsButtonWidget, ChallengeButtonType.Claim) })
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)SectionID.ChallengeLadder, (long)type);
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        Hear(ref ChallengeStaticEvents.ActiveChallengeLadderSlotUpdatedEvent, OnActiveLadderChanged);
        Hear(m_context.DirtyFlagsObservable, OnContextChanged, Flags.EVERYTHING);

        ShowStats(false);
        ShowCost();
        _rewards.ClearAndGenerateContents(this, m_context.MissionSpec?.Rewards?.ToList() ?? []);
        _resourcesWidget.Present(this, m_context.ResourceList);
        _challengeLadderNameTextLocalizer.SetIdentifierParams(m_context.ChallengeLadderSpec!.IdRefs.LocaId);
        _place.SetIdentifierParams(m_context.ChallengeLadderSpec.IdRefs.ArtId);
        SetAllStates();

        NoteSeen();
        SemaphoreManager.ClearSemaphore(ChallengeManager.UnlockChallengeLadderSemaphoreCategory);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _timeLeftTimerWidget.ReleaseDataContext();
        _timeLeftTimerProgressWidget.ReleaseDataContext();
        _timeAvailableTimerWidget.ReleaseDataContext();
        _resourcesWidget.ReleaseDataContext();
        _challengeLadderRatingProgressBarWidget.ReleaseDataContext();
        _shipStrengthWidget.ReleaseDataContext();
        _statGroupWidget.ReleaseDataContext();
        ShipBonusWidget.Show(_shipBonusWidgets, []);
        _ship.ReleaseDataContext();
        _rewards.ClearContents();
        _milestonesScroller.ClearContents();
        (_startChallengeCostData, _fleetDeployedData, _comment) = (null, null, null);
    }

    protected override void AboutToShow()
    {
        OnClick(_infoButtonWidget, OnInfoClicked);
        OnClick(_statInfoButtonWidget, OnStatInfoClicked);
        OnClick(_startChallengeButtonWidget, TryToStartOrRetryChallenge);
        OnClick(_retryChallengeButtonWidget, TryToStartOrRetryChallenge);
        OnClick(_locateHostileButtonWidget, LocateChallengeTarget);
        OnClick(_claimChallengeRewardsButtonWidget, OnClaimClicked);
        if (m_context != null)
            SetAllStates();
    }

    protected override void AboutToHide() => SemaphoreManager.ClearSemaphore((int)SectionID.ChallengeLadder);

    void SetAllStates()
    {
        SetShipDetails();
        SetAnimationState();
        _animator.SetBoolSafe(IsHighestChallenge, m_context.IsHighestChallenge);
        SetTimeLeft();
        SetRating();
        _milestonesScroller.ClearAndGenerateContents(this, m_context.ChallengeMilestoneContexts.ToList());
        if (System.Array.FindIndex(m_context.ChallengeMilestoneContexts, static milestone => milestone.IsCurrent) is >= 0 and var next)
            _milestonesScroller.TryScrollToIndex(next, 0.5f, 0.5f, 0, null);
    }

    void OnContextChanged(int flags)
    {
        if ((flags & (Flags.SLOT | Flags.ACTIVE_MISSION)) != 0)
            SetShipDetails();
        if ((flags & Flags.SLOT) != 0)
            SetRating();

        if ((flags & Flags.HIGHEST_CHALLENGE) != 0)
            _animator.SetBoolSafe(IsHighestChallenge, m_context.IsHighestChallenge);
        if ((flags & (Flags.ACTIVE_MISSION | Flags.SLOT)) != 0)
            SetAnimationState();
        if ((flags & Flags.ACTIVE_MISSION) != 0 && m_context.ChallengeActiveMission is { State: MissionState.InProgress })
            Release(ChallengeButtonType.StartOrRetry);
        if ((flags & Flags.ACTIVE_MISSION) != 0)
            NoteSeen();
        if ((flags & (Flags.TIMER | Flags.ACTIVE_MISSION)) != 0)
            SetTimeLeft();
    }

    /// <summary>The player has seen that the ship got away, also after a restart.</summary>
    void NoteSeen()
    {
        var slot = m_context.ChallengeLadderSlot.Id;
        if (!NewFlagType.ChallengeFailed.IsKnown(slot))
            return;
        NewFlagType.ChallengeFailed.Forget(slot);
        PersistentPrefsManager.Instance.SetInt(ChallengeManager.SeenKey(slot), 1, true);
        Manager.UpdatePipManager();
    }

    void SetAnimationState()
    {
        // Whoever goes over to another server begins none there. The ship of one that has begun comes along.
        var isAway = !LocalPlayer.IsAtHome;
        _animator.SetBoolSafe(InvadingKvK, isAway && m_context.ChallengeActiveMission is not { State: MissionState.InProgress });
        _animator.SetBoolSafe(AnotherChallengeActive, IsAnotherChallengeActive && !isAway);
        _startChallengeButtonWidget.OverrideInteractable(!IsAnotherChallengeActive && !isAway);
        _retryChallengeButtonWidget.OverrideInteractable(!IsAnotherChallengeActive && !isAway);
        var (state, comment) = m_context.ChallengeActiveMission?.State switch
        {
            null => (ChallengeState.Available, CommentState.ChallengeAvailable),
            MissionState.InProgress => (ChallengeState.InProgress, CommentState.ChallengeInProgress),
            MissionState.ObjectivesComplete => (ChallengeState.ObjectiveComplete, CommentState.ChallengeSuccess),
            MissionState.Failed => (ChallengeState.Failed, CommentState.ChallengeFail),
            _ => (ChallengeState.None, CommentState.ChallengeInProgress)
        };
        if (state == ChallengeState.ObjectiveComplete)
        {
            _pointsEarnedTextLocalizer.SetTextParameters(Terms.MinPowerIncrease);
            _performancePointsTextLocalizer.SetTextParameters(Terms.LastPowerDelta - Terms.MinPowerIncrease);
        }

        _totalPointsTextLocalizer.SetTextParameters(state == ChallengeState.ObjectiveComplete ? Terms.LastPowerDelta : Terms.MinPowerIncrease);
        comment = m_context.IsNewlyUnlocked && state == ChallengeState.Available ? CommentState.LadderUnlock : comment;
        if (comment != _comment && !(comment == CommentState.ChallengeInProgress && IsHostBusy))
            _challengeCommentSelector.SetState(comment);
        _comment = comment;
        _animator.SetIntegerSafe(State, (int)state);
    }

    /// <summary>Whether the host has something to finish. A greeting can be broken off.</summary>
    bool IsHostBusy => _challengeCommentSelector.LastState != CommentState.LadderSelectionIdle && _challengeCommentSelector.IsAnimationPlaying();

    bool IsAnotherChallengeActive => Manager.ActiveChallengeLadderSlot is { } active && active.Id != m_context.ChallengeLadderSlot.Id;

    void SetShipDetails()
    {
        if (Terms is not { GeneratedShip: { } ship })
            return;

        if (Terms.DeployedFleet is { } fleet)
        {
            _fleetDeployedData = DeploymentManager.Instance.GenerateFleetDeployedDataAndUpdateRatings(fleet);
            // Whoever has beaten it sees what is left.
            _fleetDeployedData.OverrideHullDamage(m_context.ChallengeActiveMission is { State: MissionState.ObjectivesComplete } ? (float)_fleetDeployedData.GetStat(StatType.HullHP).CurrentValue : 0);
            _shipStrengthWidget.Present(this, _fleetDeployedData);
            _statGroupWidget.Present(this, _fleetDeployedData);
            ShipBonusWidget.Show(_shipBonusWidgets, _fleetDeployedData.ShipPassiveBuffs);
            _ship.Present(this, new ShipRenderTextureContext { FleetDeployedData = _fleetDeployedData });
        }

        if (SpecManager.Instance.GetHull(ship.HullId) is { } hull)
            _shipTypeIcon.SetIdentifierParams(hull.Type.ToString());
        _hostileNameLabel.SetIdentifierParams(ship.OfficerIdRefs?.LocaId ?? 0);
        _officerImage.SetIdentifierParams(ship.OfficerIdRefs?.ArtId ?? 0);
        _timeAvailableTimerWidget.Present(this, new TimerDataContext(Terms.DurationSeconds));
    }

    void SetTimeLeft()
    {
        var timer = m_context.ChallengeActiveMission is { State: MissionState.InProgress } ? m_context.ChallengeTimer : null;
        _timeLeftTimerWidget.Present(this, timer);
        _timeLeftTimerProgressWidget.Present(this, timer);
    }

    void SetRating()
    {
        var (rating, cap) = (Terms.PowerDifficulty, m_context.ChallengeLadderSpec!.RatingCap);
        _challengeLadderRatingProgressBarWidget.Present(this, new ProgressData(System.Math.Clamp(rating, 0, cap), 0, cap));
        if (System.Array.Find(m_context.ChallengeMilestoneContexts, static milestone => milestone.IsCurrent) is { } next)
            _pointsToNextRewardText.SetContext(new LocaleTextContext(_challengeLocaleSettings.PointsToNextMilestoneReward) { TextParameters = [next.Threshold - rating] });
        else
            _pointsToNextRewardText.SetContext(_challengeLocaleSettings.PlayerReachedAllChallengeMilestonesContext);
    }

    void ShowCost()
    {
        if (m_context.ChallengeCost is not { } cost)
            return;
        PlayerResourcesManager.Instance.TryGetOwnedResourceByID(cost.Spec.Id, out var owned);
        _startChallengeCostData = new ResourceCostData(cost, owned);
        _startChallengeButtonWidget.OverrideResourceContext(cost);
        _retryChallengeButtonWidget.OverrideResourceContext(cost);
    }

    void OnResourcesChanged(PlayerResources resources) => ShowCost();
    void OnActiveLadderChanged(EntitySlot? slot) => SetAnimationState();

    void OnInfoClicked() => Popups.ShowInfoBox(new GenericInfoPopupContext { Title = _challengeLocaleSettings.AboutTitle, Narrative = _challengeLocaleSettings.About });

    void OnStatInfoClicked()
    {
        _statInfoButtonWidget.ChangeMeaning();
        ShowStats(!_statInfoVisible && _fleetDeployedData != null);
        if (!_statInfoVisible)
            return;
        _challengeCommentSelector.SetState(CommentState.Details);
        Hear(ref ScreenManager.ClosingOnBack, CloseStats);
    }

    bool CloseStats()
    {
        var wasOpen = _statInfoVisible;
        ShowStats(false);
        return wasOpen;
    }

    void ShowStats(bool shown)
    {
        _statInfoVisible = shown;
        _animator.SetBoolSafe(Info, shown);
    }

    /// <summary>Busy until its ship is out there.</summary>
    void TryToStartOrRetryChallenge()
    {
        if (_startChallengeCostData is not { } cost)
            return;
        if (cost.IsNonConvertibleReqSatisfied())
            CostHelperUtility.Pay([cost], Start);
        else
            InventoryManager.Instance.ShowNonConvertibleResourcePopup(cost, null, null, InventoryManager.ButtonLayoutMode.CancelStore);

        void Start()
        {
            SemaphoreManager.RaiseSemaphore(_startChallengeButtonWidget.SemaphoreButtonListener);
            Manager.StartChallenge(m_context.ChallengeLadderSlot.Id, new CallbackContainer<long>(_ => _challengeCommentSelector.SetState(CommentState.HostileDeployed),
                _ => Release(ChallengeButtonType.StartOrRetry), CallbackErrorHandling.HandleError));
        }
    }

    void OnClaimClicked()
    {
        ShowStats(false);
        _flyByRewardsController.SpawnRewards([.. m_context.MissionSpec?.Rewards ?? []], null);
        SemaphoreManager.RaiseSemaphore(_claimChallengeRewardsButtonWidget.SemaphoreButtonListener);
        Manager.ClaimChallenge(m_context.ChallengeLadderSlot.Id,
            new CallbackContainer<long>(_ => Release(ChallengeButtonType.Claim), _ => Release(ChallengeButtonType.Claim), CallbackErrorHandling.HandleError));
    }

    void LocateChallengeTarget()
    {
        if (m_context.ChallengeActiveMission is not { } mission)
            return;
        var position = Vector3.Zero;
        var address = Manager.GetChallengeMissionHostileLocation(ref position, mission.ActiveObjective as MissionObjective);
        FleetsManager.Instance.OnViewLocationInSpace(address, position, false, null, Terms.DeployedFleet?.FleetId ?? 0, false);
    }

    static void Release(ChallengeButtonType button) => SemaphoreManager.ClearSemaphore((int)SectionID.ChallengeLadder, (long)button);
}
