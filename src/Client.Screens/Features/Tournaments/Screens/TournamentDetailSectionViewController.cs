using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>
/// All about one event: how points are earned, what it pays and for what, and how the player stands. Events with steps show them as a way; races show what each
/// place pays, and who is ahead.
/// </summary>
public class TournamentDetailSectionViewController : ViewController<TournamentDetailSectionViewControllerContext>, IDataContextProvider
{
    enum EventTab
    {
        Rank, Milestone
    }

    static readonly int Tab = NameHash.Of("Tab");
    static readonly int HasTimer = NameHash.Of("HasTimer");
    static readonly int HasButton = NameHash.Of("HasButton");
    static readonly int HasRanks = NameHash.Of("HasRanks");
    static readonly int Unreachable = NameHash.Of("Unreachable");
    static readonly int IsFaceOff = NameHash.Of("IsFaceOff");
    static readonly int FaceOffComplete = NameHash.Of("FaceOffComplete");
    static readonly int JoinCategory = ((Domain)Domain.Missions).GetCategoryHash(ActionType.Add);

    [Stored] Animator _detailAnimator;
    [Stored] GenericButtonWidget _actionButton;

    /// <summary>Opens the whole list, also around the player's own place.</summary>
    [Stored] GenericButtonWidget _leaderboardButton;

    [Stored] ServedPicture _iconImage;
    [Stored] TextLocalizer _eventTypeText;
    [Stored] TextLocalizer _titleText;
    [Stored] TextLocalizer _descriptionText;
    [Stored] TimerWidget _timerWidget;
    [Stored] TextLocalizer _timerText;
    [Stored] DynamicListContainer _objectiveCardSection;

    // How the player stands
    [Stored] TextLocalizer _placeText;
    [Stored] TextLocalizer _scoreText;
    [Stored] TextLocalizer _bannerText;
    [Stored(Optional = true)] ProgressBarWidget? _progressBar;

    /// <summary>How near the first is to the prize that only the first can get.</summary>
    [Stored] ProgressBarWidget _faceOffProgressBar;

    [Stored] DynamicListContainer _progressScroller;
    [Stored] DynamicListContainer _rewardScroller;
    [Stored] SmartScrollerBase _rankScroller;
    [Stored] TournamentDetailRankWidget _dockRankWidget;
    [Stored] int _topRanksMaximum = 100;
    [Stored] LocaleTextContext _joinButtonText = null!;
    [Stored] LocaleTextContext _allianceButtonText = null!;

    IReadOnlyList<ITournamentTier>? _shownTiers;
    bool _isSyncing;

    /// <summary>The rows couldn't be had. The next change asks for them again.</summary>
    bool _hasFailed;

    static TournamentLocaleSettings Texts => TournamentLocaleSettings.SharedSettings;
    static TournamentManager Tournaments => TournamentManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _actionButton.SubscribeToOnClick(OnActionButtonClicked);
        _leaderboardButton.SubscribeToOnClick(() => SectionID.Tournament_Leaderboard.Enter(m_context.Event));
    }

    protected override void AboutToShow()
    {
        Hear(ref TournamentStaticEvents.OnTournamentStateChangedEvent, OnTournamentStateChanged);
        Hear(ref TournamentStaticEvents.OnTournamentAvailableEvent, OnTournamentAvailable);
        Hear(ref TournamentStaticEvents.OnDiscardedTournamentsEvent, OnTournamentsDiscarded);
        Hear(ref TournamentStaticEvents.OnScoreChangedEvent, OnScoreChanged);
        Hear(ref TournamentStaticEvents.OnClaimedTournamentRewardEvent, OnClaimed);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, UpdateTournament);
        (_isSyncing, _hasFailed, _shownTiers) = (false, false, null);
        UpdateTournament();
    }

    protected override void AboutToHide()
    {
        _timerWidget.ReleaseDataContext();
        _progressBar.Drop();
        _faceOffProgressBar.ReleaseDataContext();
        _dockRankWidget.ReleaseDataContext();
        _progressScroller.ClearContents();
        _rewardScroller.ClearContents();
        _rankScroller.ClearContents();
    }

    void OnTournamentStateChanged(ITournament tournament) => UpdateIfShown(tournament.EventId);
    void OnTournamentAvailable(EventCategoriesMask categories, IList<ITournament> tournaments) => UpdateTournament();

    void OnTournamentsDiscarded(IList<long> tournaments)
    {
        if (m_context == null || !tournaments.Contains(m_context.SelectedEventId))
            return;
        m_context.Event = null;
        UpdateTournament();
    }

    void OnClaimed(long tournament) => UpdateIfShown(tournament);

    void OnScoreChanged(IList<ITournament> tournaments)
    {
        if (tournaments.Any(tournament => tournament.EventId == m_context?.SelectedEventId))
            UpdateTournament();
    }

    void UpdateIfShown(long tournament)
    {
        if (tournament == m_context?.SelectedEventId)
            UpdateTournament();
    }

    /// <summary>An event that is gone closes its page.</summary>
    void UpdateTournament()
    {
        if (m_context == null)
            return;
        if (Tournaments.TryGetTournament(m_context.SelectedEventId, out var known))
            m_context.Event = known;
        if (m_context.Event is not { } tournament)
        {
            SectionManager.GoBack();
            return;
        }

        if ((tournament.IsRankProgression || tournament.IsAllianceParticipation) && tournament.RoundSchedule?.IsUpcoming() == false && !_isSyncing)
        {
            _hasFailed = false;
            _isSyncing = Tournaments.RequestTournamentRanks(tournament.EventId, new CallbackContainer<ITournament>(_ => EndSync(false), _ => EndSync(true), CallbackErrorHandling.LeaveAllToCaller));
        }

        RefreshView(tournament);

        void EndSync(bool hasFailed)
        {
            (_isSyncing, _hasFailed) = (false, hasFailed);
            if (m_context?.Event is { } current && IsActiveAndEnabled)
                RefreshView(current);
        }
    }

    void RefreshView(ITournament tournament)
    {
        ShowHead(tournament);
        ShowStanding(tournament);
        ShowButton(tournament);
        // Nobody else is ranked in the others.
        _leaderboardButton.SetShown(tournament.Category == EventCategories.Standard && tournament.RoundSchedule?.IsUpcoming() == false);
        if (tournament.IsMilestoneProgression)
            ShowSteps(tournament);
        else
            ShowRanks(tournament);
        _detailAnimator.SetIntegerSafe(Tab, (int)(tournament.IsMilestoneProgression ? EventTab.Milestone : EventTab.Rank));
        canvasController.RefreshAppearance();
    }

    static LocaleTextContext With(LocaleTextContext text, params object[] values) => new(text) { TextParameters = values };
    static LocaleTextContext Named(LocaleTextContext text, params object[] ids) => new(text) { IdentifierParameters = ids };

    void ShowHead(ITournament tournament)
    {
        var schedule = tournament.RoundSchedule;
        _iconImage.Show(tournament.LiveOpsImageId, Texts.GetEventIcon(tournament.MarketingImageId));
        _eventTypeText.SetContext(Named(Texts.TournamentsEventTypeContext, (int)tournament.ParticipationType, (int)(schedule?.ScheduleTerm ?? default)));
        _titleText.SetContext(Named(Texts.EventNameLocale, tournament.ConfigId));
        _descriptionText.SetContext(Named(Texts.ShortDescriptionLocale, tournament.ConfigId));

        var isTimed = schedule is { RemainingTime: not null } && !schedule.IsCompleted();
        _timerWidget.Present(this, isTimed ? schedule!.RemainingTime : null);
        _timerText.SetContext(schedule?.IsUpcoming() == true ? Texts.EventStartsContext : Texts.EventEndsContext);
        _detailAnimator.SetBoolSafe(HasTimer, isTimed);
        _objectiveCardSection.ClearAndGenerateContents(this, tournament.ScoringObjectives.Select(way => new TournamentObjectiveCardWidgetContext(tournament.ConfigId, way.Id, way.IconId)).ToList());
    }

    void ShowStanding(ITournament tournament)
    {
        var own = tournament.LocalPlayer;
        _placeText.SetContext(tournament.IsRankProgression && own is { Position: > 0 } ? With(Texts.EventRankCapsLocale, own.Position) : Named(Texts.EventSubtitleLocale, tournament.ConfigId));
        _scoreText.SetContext(With(Texts.EventScorePoints, (long)(own?.ScoreDouble ?? 0)));
        _bannerText.SetContext(GetBanner(tournament));
        _progressBar.Present(this, tournament.IsMilestoneProgression ? tournament as IProgressData : null);

        var goal = tournament is { IsFaceOff: true, FaceOffTier: { } prize } ? prize.LowScore : 0;
        _faceOffProgressBar.Present(this, goal > 0 ? new ProgressData(Math.Clamp(tournament.TopPlayer?.ScoreDouble ?? 0, 0, goal), 0, goal) : null);
        _detailAnimator.SetBoolSafe(IsFaceOff, goal > 0);
        _detailAnimator.SetBoolSafe(FaceOffComplete, tournament.IsFaceOffWon());
    }

    static LocaleTextContext GetBanner(ITournament tournament)
    {
        var (schedule, own) = (tournament.RoundSchedule, tournament.LocalPlayer);
        if (TournamentListPredicates.IsClaimableEvent(tournament))
            return Texts.TournamentCompleteRewardsReceivedContext;
        if (tournament.ReasonJoinForbidden != 0)
            return Named(Texts.TournamentEntryForbidden, tournament.ReasonJoinForbidden);
        if (LacksAlliance(tournament))
            return Texts.EventNotPartAlliance;
        if (schedule?.IsUpcoming() == true)
            return Texts.EventStartingSoon;
        var needsOwnPoint = TournamentListPredicates.NeedsOwnPoint(tournament);
        if (needsOwnPoint && schedule?.IsJoined() == true)
            return Texts.OwnPointNeededContext;
        if (!needsOwnPoint && tournament.IsMilestoneProgression && tournament.PointsRemainingToCompleteAllMilestones <= 0)
            return Texts.AllMilestoneCompletedLocale;
        if (schedule?.IsCompleted() == true)
            return tournament.IsMilestoneProgression || own != null && TierOf(tournament, own) != null ? Texts.TournamentEventCompletedContext
                : own is { Position: > 0 } ? Texts.TournamentCompleteNoRewardContext
                : Texts.TournamentCompleteDidNotRankContext;
        if (schedule?.IsOpen() == true)
            return Texts.TournamentEventJoinNowContext;
        if (tournament.IsMilestoneProgression)
            return With(Texts.TournamentsPointsToNextRewardContext, "accent", tournament.PointsRemainingToCompleteAllMilestones);
        return own is not { Position: > 0, ScoreDouble: > 0 } ? Texts.TournamentCompleteNotYetRankContext
            : TierOf(tournament, own) == null ? Texts.TournamentCompleteEarnPointsContext : Named(Texts.EventSubtitleLocale, tournament.ConfigId);
    }

    /// <summary>Claims, lets the player in for the price, or leads to the alliances without which the event is closed.</summary>
    void ShowButton(ITournament tournament)
    {
        var (canClaim, canJoin) = (TournamentListPredicates.IsClaimableEvent(tournament), CanJoin(tournament));
        _detailAnimator.SetBoolSafe(HasButton, canClaim || canJoin || LacksAlliance(tournament));
        _actionButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(canClaim ? ((Domain)Domain.Missions).GetCategoryHash(ActionType.Claim) : JoinCategory, tournament.EventId);
        _actionButton.OverrideTextContext(canClaim ? Texts.EventCollectLocale : canJoin ? _joinButtonText : _allianceButtonText);
        var price = canJoin && !canClaim ? tournament.Cost.FirstOrDefault() : null;
        _actionButton.OverrideLayout(price != null ? ButtonLayoutType.LabelAndCost : ButtonLayoutType.LabelOnly);
        if (price != null)
            _actionButton.OverrideResourceContext(price.Cost);
        m_context.ResourceList = price?.Owned is { } owned
            ? new GenericHudResourcesData(new List<ResourceData> { owned }, PlayerResourcesManager.Instance.GetMainHardCurrency() is { } hard && hard.ID != owned.ID ? hard : null)
            : new GenericHudResourcesData();
    }

    static bool CanJoin(ITournament tournament) => tournament.RoundSchedule?.IsOpen() == true && !LacksAlliance(tournament);

    static bool LacksAlliance(ITournament tournament) =>
        tournament.IsAllianceParticipation && tournament.RoundSchedule?.IsCompleted() == false && !LocalPlayer.HasAlliance;

    /// <summary>Lists the steps, from the lowest to the highest.</summary>
    void ShowSteps(ITournament tournament)
    {
        var score = TournamentListPredicates.NeedsOwnPoint(tournament) ? 0 : (long)(tournament.LocalPlayer?.ScoreDouble ?? 0);
        _progressScroller.ClearAndGenerateContents(this, tournament.Tiers.Select((tier, index) => new TournamentDetailProgressWidgetContext(tier,
            index == 0 ? TournamentDetailProgressWidgetContext.TreeStructure.Top : index == tournament.Tiers.Count - 1 ? TournamentDetailProgressWidgetContext.TreeStructure.Root : TournamentDetailProgressWidgetContext.TreeStructure.Branch,
            score >= tier.HighScore)).Reverse().ToList());
    }

    void ShowRanks(ITournament tournament)
    {
        if (!ReferenceEquals(_shownTiers, tournament.Tiers) || _rewardScroller.Count == 0)
        {
            _shownTiers = tournament.Tiers;
            var tiers = tournament.FaceOffTier is { } winner ? tournament.Tiers.Prepend(winner) : tournament.Tiers;
            _rewardScroller.ClearAndGenerateContents(this, tiers.Select((tier, index) => new TournamentDetailRewardWidgetContext(tier, index, tier == tournament.FaceOffTier)).ToList());
        }

        _rankScroller.Refill(this, tournament.TopRanks.Take(_topRanksMaximum).Select(row => ContextOf(tournament, row, false)).ToList());
        // Before an answer nobody knows that there are none.
        var hasRows = tournament.TopRanks.Count > 0;
        _detailAnimator.SetBoolSafe(HasRanks, hasRows || _isSyncing || _hasFailed);
        _detailAnimator.SetBoolSafe(Unreachable, _hasFailed && !hasRows);
        _dockRankWidget.SetShown(tournament.LocalPlayer != null);
        _dockRankWidget.Present(this, tournament.LocalPlayer is { } own ? ContextOf(tournament, own, true) : null);
    }

    static TournamentDetailRankWidgetContext ContextOf(ITournament tournament, IParticipant row, bool isDock) =>
        new(row, isDock || row.Id == tournament.LocalPlayer?.Id, isDock, isDock && tournament.RoundSchedule?.IsCompleted() == true, TierOf(tournament, row));

    /// <summary>The tier of a row. The only winner of an event has a prize apart, given enough points.</summary>
    static ITournamentTier? TierOf(ITournament tournament, IParticipant row) => row.Position == 1 && tournament.IsFaceOffWon() ? tournament.FaceOffTier : tournament.GetRankTier(row.Position);

    void OnActionButtonClicked()
    {
        if (m_context?.Event is not { } tournament)
            return;
        if (TournamentListPredicates.IsClaimableEvent(tournament))
            Tournaments.ClaimRewardsWithPopup(tournament);
        else if (LacksAlliance(tournament))
            AllianceManager.Instance.OnClickAlliance();
        else if (CanJoin(tournament))
            CostHelperUtility.Pay([.. tournament.Cost], JoinTournament);
    }

    void JoinTournament()
    {
        if (m_context?.Event is { } tournament)
            Tournaments.JoinTournament(tournament, new SemaphoreCallbackContainer<ITournament>(_ => UpdateTournament(), null, JoinCategory, tournament.EventId));
    }
}
