using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>The card of an event, or of a group of them: what it is, how long, how the player stands, and what comes next.</summary>
public class TournamentSelectionCarouselWidget : Widget<TournamentSelectionCarouselWidgetContext>, IDataContextProvider
{
    public enum AnimationState
    {
        EventComingSoon, EventNotJoined, EventNotRanked, EventRanked, EventProgress, EventFinished, GroupComingSoon, GroupActive, GroupFinished, BattlePass,
        ServerClashActiveHome, ServerClashActiveInvading, ServerClashUpcoming, ServerClashEnded
    }

    static readonly int State = NameHash.Of("State");
    static readonly int CanClaim = NameHash.Of("CanClaim");
    static readonly int HasTimer = NameHash.Of("HasTimer");
    static readonly int HasProgress = NameHash.Of("HasProgress");
    static readonly int CanAfford = NameHash.Of("CanAfford");
    static readonly int IsFaceOff = NameHash.Of("IsFaceOff");
    static readonly int FaceOffComplete = NameHash.Of("FaceOffComplete");
    static readonly int IsBattlePassCompleted = NameHash.Of("IsBattlePassCompleted");
    static readonly int HasPremiumBattlePass = NameHash.Of("HasPremiumBattlePass");
    static readonly int JoinCategory = ((Domain)Domain.Missions).GetCategoryHash(ActionType.Add);

    [Stored] TextLocalizer _titleText;
    [Stored] TextLocalizer _subtitleText;
    [Stored] TextLocalizer _mainText;
    [Stored] TextLocalizer _subText;
    [Stored] TextLocalizer _kindText;
    [Stored] ServedPicture _iconImage;

    /// <summary>What it is about: the mouse reads it.</summary>
    [Stored] Hint _shortEventDescription;

    /// <summary>How many prizes of a season wait.</summary>
    [Stored] TextLocalizer _waiting;
    [Stored] ProgressBarWidget _progressBar;
    [Stored] TimerWidget _timerWidget;
    [Stored] TextLocalizer _timerText;

    /// <summary>What comes next for the player, or what waits to be taken.</summary>
    [Stored] DynamicListContainer _rewards;
    [Stored] GenericButtonWidget _tournamentButton;

    /// <summary>The rest of the card.</summary>
    [Stored] Button _lookButton;
    [Stored] Animator _statusAnimator;

    [Stored] LocaleTextContext _viewButtonText = null!;
    [Stored] LocaleTextContext _joinButtonText = null!;
    [Stored] LocaleTextContext _resultsButtonText = null!;

    const string _pointsColour = "accent";
    const int _mostRewards = 3;
    static readonly TimeSpan _halfADay = TimeSpan.FromHours(12);

    static TournamentLocaleSettings Texts => TournamentLocaleSettings.SharedSettings;
    static TournamentManager Tournaments => TournamentManager.Instance;

    protected override void OnCreated()
    {
        _tournamentButton.SubscribeToOnClick(OnButtonClicked);
        _lookButton.Clicked.Add(Open);
    }

    protected override void OnDidBindContext()
    {
        foreach (var tournament in m_context.TournamentList)
            tournament.DirtyFlagsObservable.Subscribe(TournamentReactiveEventHandler);
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var tournament in m_context.TournamentList)
            tournament.DirtyFlagsObservable.Unsubscribe(TournamentReactiveEventHandler);
        _timerWidget.ReleaseDataContext();
        _progressBar.ReleaseDataContext();
        _rewards.ClearContents();
    }

    protected override void SetWidgetData()
    {
        if (!m_context.IsValid())
            return;

        var preview = m_context.GetPreviewEvent();
        if (m_context.Tournament is { } tournament)
            ShowEvent(tournament);
        else
            ShowGroup(preview);

        _timerWidget.Present(this, preview?.RoundSchedule?.RemainingTime);
        _timerText.SetContext(preview?.RoundSchedule?.IsUpcoming() == true ? Texts.EventStartsContext : Texts.EventEndsContext);
        _statusAnimator.SetBoolSafe(HasTimer, preview != null);
    }

    static LocaleTextContext With(LocaleTextContext text, params object[] values) => new(text) { TextParameters = values };
    static LocaleTextContext Named(LocaleTextContext text, params object[] ids) => new(text) { IdentifierParameters = ids };

    void ShowEvent(ITournament tournament)
    {
        var schedule = tournament.RoundSchedule;
        // The prizes of a season are taken on its own screen, step by step.
        var season = Tournaments.GetBattlePassByEventId(tournament.EventId);
        var (isCompleted, waitsInside) = (schedule?.IsCompleted() == true, season?.GetClaimableRewardsCount() > 0);
        var canClaim = waitsInside || TournamentListPredicates.IsClaimableEvent(tournament);
        _titleText.SetContext(Named(Texts.EventNameLocale, tournament.ConfigId));
        _subtitleText.SetContext(Named(Texts.EventSubtitleLocale, tournament.ConfigId));
        _kindText.SetContext(Named(Texts.TournamentsEventTypeContext, (int)tournament.ParticipationType, (int)(schedule?.ScheduleTerm ?? default)));
        _iconImage.Show(m_context.GetImageId(), Texts.GetEventIcon(tournament.MarketingImageId));
        _shortEventDescription.Words = Named(Texts.ShortDescriptionLocale, tournament.ConfigId);

        _mainText.SetContext(GetStanding(tournament, isCompleted, canClaim));
        _subText.SetShown(tournament.LocalPlayer is { ScoreDouble: > 0 } || isCompleted);
        _subText.SetContext(tournament.LocalPlayer is { ScoreDouble: > 0 } own ? With(Texts.EventScorePoints, (long)own.ScoreDouble) : Texts.TournamentEventCompletedContext);

        var progress = !isCompleted && tournament.IsMilestoneProgression ? tournament.GetWayToNextMilestone() : null;
        _progressBar.Present(this, progress);
        ShowRewards(canClaim && !waitsInside ? TournamentManager.GetClaimedRewards(tournament) : isCompleted ? [] : NextTier(tournament)?.GetRewards(RewardTypes.Items));

        var isOpen = schedule?.IsOpen() == true;
        _tournamentButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(JoinCategory, tournament.EventId);
        _tournamentButton.OverrideTextContext(waitsInside ? _viewButtonText
            : canClaim ? Texts.EventCollectLocale
            : isCompleted ? _resultsButtonText
            : CanJoinAtOnce(tournament) ? _joinButtonText
            : _viewButtonText);
        _tournamentButton.OverrideAppearance(canClaim || isOpen ? ButtonAppearanceType.Primary : ButtonAppearanceType.Secondary);

        var state = StateOf(tournament, isCompleted);
        if (state == AnimationState.ServerClashActiveInvading)
            _subtitleText.SetContext(ServerTransferManager.VisitTo(GameWorldManager.Instance.GameWorldId));
        ShowSigns(tournament, season);
        _statusAnimator.SetBoolSafe(CanClaim, canClaim);
        _statusAnimator.SetBoolSafe(HasProgress, progress?.MaxValue > 0);
        _statusAnimator.SetBoolSafe(CanAfford, isOpen && tournament.Cost.Count > 0 && ResourcesUtilities.CanAfford([.. tournament.Cost]));
        _statusAnimator.SetIntegerSafe(State, (int)state);
    }

    /// <summary>What has its price tells about it on its page first.</summary>
    static bool CanJoinAtOnce(ITournament tournament) =>
        tournament.RoundSchedule?.IsOpen() == true && tournament.Cost.Count == 0 && !(tournament.IsAllianceParticipation && !LocalPlayer.HasAlliance);

    static AnimationState StateOf(ITournament tournament, bool isCompleted)
    {
        var schedule = tournament.RoundSchedule;
        var isSoon = schedule == null || schedule.IsUpcoming() || schedule.IsWaiting();
        if (tournament.Category == EventCategories.ServerClashEvent)
        {
            return isCompleted ? AnimationState.ServerClashEnded : isSoon ? AnimationState.ServerClashUpcoming
                : LocalPlayer.IsAtHome ? AnimationState.ServerClashActiveHome : AnimationState.ServerClashActiveInvading;
        }

        return tournament.IsBattlePass ? AnimationState.BattlePass
            : isCompleted ? AnimationState.EventFinished
            : isSoon ? AnimationState.EventComingSoon
            : !schedule!.IsJoined() ? AnimationState.EventNotJoined
            : tournament.IsMilestoneProgression ? AnimationState.EventProgress
            : tournament.LocalPlayer is { ScoreDouble: > 0 } ? AnimationState.EventRanked : AnimationState.EventNotRanked;
    }

    /// <summary>What only some events have: a single winner, or a season with its pass.</summary>
    void ShowSigns(ITournament? tournament, BattlePassEvents? season)
    {
        _statusAnimator.SetBoolSafe(IsFaceOff, tournament is { IsFaceOff: true });
        _statusAnimator.SetBoolSafe(FaceOffComplete, tournament?.IsFaceOffWon() == true);
        _statusAnimator.SetBoolSafe(HasPremiumBattlePass, season?.HasPremiumBattlePass() == true);
        _statusAnimator.SetBoolSafe(IsBattlePassCompleted, season is { IsCompleted: true });
        var waiting = season?.GetClaimableRewardsCount() ?? 0;
        _waiting.SceneObject.Transform.Parent!.SceneObject.SetActive(waiting > 0);
        _waiting.SetTextParameters(waiting);
    }

    static LocaleTextContext GetStanding(ITournament tournament, bool isCompleted, bool canClaim)
    {
        var schedule = tournament.RoundSchedule;
        if (canClaim)
            return Texts.TournamentCompleteRewardsReceivedContext;
        if (tournament.IsAllianceParticipation && !LocalPlayer.HasAlliance && !isCompleted)
            return Texts.EventNotPartAlliance;
        if (schedule?.IsUpcoming() == true)
            return Texts.EventStartingSoon;
        if (schedule?.IsOpen() == true)
            return Texts.TournamentEventJoinNowContext;
        if (tournament.IsMilestoneProgression)
        {
            var needsOwnPoint = TournamentListPredicates.NeedsOwnPoint(tournament);
            return !needsOwnPoint && tournament.PointsRemainingToCompleteAllMilestones <= 0 ? Texts.AllMilestoneCompletedLocale
                : isCompleted ? Texts.TournamentEventViewResultsContext
                : needsOwnPoint ? Texts.OwnPointNeededContext
                : With(Texts.TournamentsPointsToNextRewardContext, _pointsColour, tournament.PointsRemainingToCompleteAllMilestones);
        }

        return tournament.LocalPlayer is { Position: > 0 } own ? With(Texts.EventRankCapsLocale, own.Position)
            : isCompleted ? Texts.TournamentCompleteDidNotRankContext
            : Texts.TournamentEventNotRankedContext;
    }

    /// <summary>Finds the tier on which the player works: in a race that of the present place, and before there is one that of the first.</summary>
    static ITournamentTier? NextTier(ITournament tournament) =>
        tournament.IsMilestoneProgression ? tournament.Tiers.ElementAtOrDefault(Math.Max(0, tournament.RankIndex))
        : tournament.GetRankTier(tournament.LocalPlayer?.Position ?? 0) ?? tournament.FaceOffTier ?? tournament.Tiers.FirstOrDefault();

    void ShowGroup(ITournament? preview)
    {
        var first = m_context.TournamentList[0];
        _titleText.SetContext(new LocaleTextContext(Texts.TournamentGroupTitleContext) { Identifier = m_context.TournamentGroup.TransId });
        _subtitleText.SetContext(m_context.TournamentList.Count == 1 ? Texts.TournamentGroupOneEventContext : With(Texts.TournamentGroupEventsCountContext, m_context.TournamentList.Count));
        _kindText.SetContext(Named(Texts.TournamentsEventTypeContext, (int)first.ParticipationType, (int)(first.RoundSchedule?.ScheduleTerm ?? default)));
        _iconImage.Show(m_context.GetImageId(), Texts.GetEventIcon(first.MarketingImageId));
        _shortEventDescription.Words = new LocaleTextContext(Texts.TournamentGroupTitleContext) { Identifier = m_context.TournamentGroup.TransId };

        var canClaim = m_context.TournamentList.Exists(TournamentListPredicates.IsClaimableEvent);
        _mainText.SetContext(canClaim ? Texts.TournamentCompleteRewardsReceivedContext
            : m_context.HasEventsToJoin() ? Texts.JoinNewEventContext
            : m_context.AllEventsIneligibleToJoin() ? Texts.IneligibleToJoinEventContext
            : preview == null ? Texts.TournamentGroupEventsCompleteContext : EndDate());
        _subText.SetShown(false);
        _progressBar.Present(this, null);
        ShowRewards(m_context.TournamentList.Where(static tournament => tournament.RoundSchedule?.IsCompleted() != true).Select(NextTier)
            .SelectMany(static tier => (tier?.GetRewards(RewardTypes.Items) ?? []).Take(1)).ToList());
        _tournamentButton.OverrideTextContext(preview == null ? _resultsButtonText : _viewButtonText);
        _tournamentButton.OverrideAppearance(canClaim ? ButtonAppearanceType.Primary : ButtonAppearanceType.Secondary);
        ShowSigns(null, null);
        _statusAnimator.SetBoolSafe(CanClaim, canClaim);
        _statusAnimator.SetBoolSafe(CanAfford, false);
        _statusAnimator.SetBoolSafe(HasProgress, false);
        _statusAnimator.SetIntegerSafe(State, (int)(preview == null ? AnimationState.GroupFinished
            : preview.RoundSchedule?.IsInProgress() == true ? AnimationState.GroupActive : AnimationState.GroupComingSoon));
    }

    /// <summary>Names the last day on whose evening there is still time: most events end with the night.</summary>
    LocaleTextContext EndDate()
    {
        var (end, now) = (m_context.GetGroupEndDate(), DateTimeUtils.UtcNow);
        if (end <= now)
            return Texts.TournamentGroupEventsCompleteContext;
        var last = (end - _halfADay).ToLocalTime().Date;
        return last <= now.ToLocalTime().Date ? Texts.TournamentGroupEndsTodayContext : With(Texts.TournamentGroupEndsDateContext, LocaleUtilities.DayAndMonth(last));
    }

    void ShowRewards(List<InventoryItem>? rewards)
    {
        var shown = new List<InventoryItem>();
        InventoryItem.GetItemsExcludingFilter(rewards, ShowInInventoryRule.Hidden, ref shown);
        _rewards.ClearAndGenerateContents(this, shown.Take(_mostRewards).ToList());
    }

    void TournamentReactiveEventHandler(int flags) => RefreshAppearance();

    /// <summary>What waits is taken at once; everything else is on the event's own page.</summary>
    public void OnButtonClicked()
    {
        if (m_context?.Tournament is { } tournament && TournamentListPredicates.IsClaimableEvent(tournament))
            Tournaments.ClaimRewardsWithPopup(tournament);
        else if (m_context?.Tournament is { } open && CanJoinAtOnce(open))
            Tournaments.JoinTournament(open, new SemaphoreCallbackContainer<ITournament>(null, null, JoinCategory, open.EventId));
        else
            Open();
    }

    void Open()
    {
        if (m_context?.Tournament is { } tournament)
            Tournaments.GoToTournamentDetails(tournament.EventId);
        else if (m_context != null)
            SectionID.Tournament_Selection.Enter(new SceneArgs { [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(m_context.TournamentGroup.Id) });
    }
}
