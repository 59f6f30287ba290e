using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Vantro.UI.Components;

namespace Vantro.Orvex.Tournaments;

/// <summary>The card of an event, or of a group of them: what it is, how long, how the player stands, and what comes next for him.</summary>
public class TournamentSelectionCarouselWidget : Widget<TournamentSelectionCarouselWidgetContext>, IDataContextProvider
{
    public enum AnimationState
    {
        EventComingSoon, EventNotJoined, EventNotRanked, EventRanked, EventProgress, EventFinished, GroupComingSoon, GroupActive, GroupFinished, BattlePass
    }

    static readonly int State = NameHash.Of("State");
    static readonly int CanClaim = NameHash.Of("CanClaim");
    static readonly int HasTimer = NameHash.Of("HasTimer");
    static readonly int HasProgress = NameHash.Of("HasProgress");

    [Stored] TextLocalizer _titleText = null!;
    [Stored] TextLocalizer _subtitleText = null!;
    [Stored] TextLocalizer _mainText = null!;
    [Stored] TextLocalizer _subText = null!;
    [Stored] TextLocalizer _kindText = null!;
    [Stored] ImageSelector _iconImage = null!;
    [Stored] ProgressBarWidget _progressBar = null!;
    [Stored] TimerWidget _timerWidget = null!;
    [Stored] TextLocalizer _timerText = null!;

    /// <summary>What comes next for the player, or what waits for him.</summary>
    [Stored] DynamicListContainer _rewards = null!;
    [Stored] GenericButtonWidget _tournamentButton = null!;

    /// <summary>The rest of the card.</summary>
    [Stored] Button _lookButton = null!;
    [Stored] Animator _statusAnimator = null!;

    [Stored] LocaleTextContext _viewButtonText = null!;
    [Stored] LocaleTextContext _joinButtonText = null!;
    [Stored] LocaleTextContext _resultsButtonText = null!;

    const string _pointsColour = "accent";
    const int _mostRewards = 3;

    static TournamentLocaleSettings Texts => TournamentLocaleSettings.SharedSettings;

    protected override void OnCreated()
    {
        base.OnCreated();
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
        // What a season has for the player he takes on its own screen, step by step.
        var (isCompleted, waitsInside) = (schedule?.IsCompleted() == true, TournamentManager.Instance.GetBattlePassByEventId(tournament.EventId)?.GetClaimableRewardsCount() > 0);
        var canClaim = waitsInside || TournamentListPredicates.IsClaimableEvent(tournament);
        _titleText.SetContext(Named(Texts.EventNameLocale, tournament.ConfigId));
        _subtitleText.SetContext(Named(Texts.EventSubtitleLocale, tournament.ConfigId));
        _kindText.SetContext(Named(Texts.TournamentsEventTypeContext, (int)tournament.ParticipationType, (int)(schedule?.ScheduleTerm ?? default)));
        _iconImage.OverrideBaseIdentifier(Texts.GetEventIcon(tournament.MarketingImageId));

        _mainText.SetContext(GetStanding(tournament, isCompleted, canClaim));
        _subText.SetShown(tournament.LocalPlayer is { ScoreDouble: > 0 } || isCompleted);
        _subText.SetContext(tournament.LocalPlayer is { ScoreDouble: > 0 } own ? With(Texts.EventScorePoints, (long)own.ScoreDouble) : Texts.TournamentEventCompletedContext);

        var hasProgress = !isCompleted && tournament.IsMilestoneProgression && tournament.ProgressToNextMilestone.MaxValue > 0;
        _progressBar.Present(this, hasProgress ? tournament.ProgressToNextMilestone : null);
        ShowRewards(canClaim && !waitsInside ? TournamentManager.GetClaimedRewards(tournament) : isCompleted ? [] : NextTier(tournament)?.GetRewards(RewardTypes.Items));

        var isOpen = schedule?.IsOpen() == true;
        _tournamentButton.OverrideTextContext(waitsInside ? _viewButtonText : canClaim ? Texts.EventCollectLocale : isCompleted ? _resultsButtonText : isOpen ? _joinButtonText : _viewButtonText);
        _tournamentButton.OverrideAppearance(canClaim || isOpen ? ButtonAppearanceType.Primary : ButtonAppearanceType.Secondary);

        _statusAnimator.SetBoolSafe(CanClaim, canClaim);
        _statusAnimator.SetBoolSafe(HasProgress, hasProgress);
        _statusAnimator.SetIntegerSafe(State, (int)(tournament.IsBattlePass ? AnimationState.BattlePass
            : isCompleted ? AnimationState.EventFinished
            : schedule == null || schedule.IsUpcoming() || schedule.IsWaiting() ? AnimationState.EventComingSoon
            : !schedule.IsJoined() ? AnimationState.EventNotJoined
            : tournament.IsMilestoneProgression ? AnimationState.EventProgress
            : tournament.LocalPlayer is { ScoreDouble: > 0 } ? AnimationState.EventRanked : AnimationState.EventNotRanked));
    }

    static LocaleTextContext GetStanding(ITournament tournament, bool isCompleted, bool canClaim)
    {
        var schedule = tournament.RoundSchedule;
        if (canClaim)
            return Texts.TournamentCompleteRewardsReceivedContext;
        if (tournament.IsAllianceParticipation && AllianceManager.Instance.GetLocalAllianceProfileId() == 0 && !isCompleted)
            return Texts.EventNotPartAlliance;
        if (schedule?.IsUpcoming() == true)
            return Texts.EventStartingSoon;
        if (schedule?.IsOpen() == true)
            return Texts.TournamentEventJoinNowContext;
        if (tournament.IsMilestoneProgression)
        {
            return tournament.PointsRemainingToCompleteAllMilestones <= 0 ? Texts.AllMilestoneCompletedLocale
                : isCompleted ? Texts.TournamentEventViewResultsContext
                : With(Texts.TournamentsPointsToNextRewardContext, _pointsColour, tournament.PointsRemainingToCompleteAllMilestones);
        }

        return tournament.LocalPlayer is { Position: > 0 } own ? With(Texts.EventRankCapsLocale, own.Position) : isCompleted ? Texts.TournamentCompleteDidNotRankContext : Texts.TournamentEventNotRankedContext;
    }

    /// <summary>On which the player works: of a race that of his place, and before he has one that of the first.</summary>
    static ITournamentTier? NextTier(ITournament tournament) =>
        tournament.IsMilestoneProgression ? tournament.Tiers.ElementAtOrDefault(Math.Max(0, tournament.RankIndex))
        : tournament.GetRankTier(tournament.LocalPlayer?.Position ?? 0) ?? tournament.FaceOffTier ?? tournament.Tiers.FirstOrDefault();

    void ShowGroup(ITournament? preview)
    {
        var first = m_context.TournamentList[0];
        _titleText.SetContext(new LocaleTextContext(Texts.TournamentGroupTitleContext) { Identifier = m_context.TournamentGroup.TransId });
        _subtitleText.SetContext(m_context.TournamentList.Count == 1 ? Texts.TournamentGroupOneEventContext : With(Texts.TournamentGroupEventsCountContext, m_context.TournamentList.Count));
        _kindText.SetContext(Named(Texts.TournamentsEventTypeContext, (int)first.ParticipationType, (int)(first.RoundSchedule?.ScheduleTerm ?? default)));
        _iconImage.OverrideBaseIdentifier(Texts.GetEventIcon(m_context.TournamentGroup.ArtId is { Length: > 0 } own ? own : first.MarketingImageId));

        var canClaim = m_context.TournamentList.Exists(TournamentListPredicates.IsClaimableEvent);
        _mainText.SetContext(canClaim ? Texts.TournamentCompleteRewardsReceivedContext
            : m_context.HasEventsToJoin() ? Texts.JoinNewEventContext
            : m_context.AllEventsIneligibleToJoin() ? Texts.IneligibleToJoinEventContext
            : preview == null ? Texts.TournamentGroupEventsCompleteContext : EndDate());
        _subText.SetShown(false);
        _progressBar.Present(this, null);
        ShowRewards(m_context.TournamentList.Where(static tournament => tournament.RoundSchedule?.IsCompleted() != true).Select(NextTier).SelectMany(static tier => (tier?.GetRewards(RewardTypes.Items) ?? []).Take(1)).ToList());
        _tournamentButton.OverrideTextContext(preview == null ? _resultsButtonText : _viewButtonText);
        _tournamentButton.OverrideAppearance(canClaim ? ButtonAppearanceType.Primary : ButtonAppearanceType.Secondary);
        _statusAnimator.SetBoolSafe(CanClaim, canClaim);
        _statusAnimator.SetBoolSafe(HasProgress, false);
        _statusAnimator.SetIntegerSafe(State, (int)(preview == null ? AnimationState.GroupFinished
            : preview.RoundSchedule?.IsInProgress() == true ? AnimationState.GroupActive : AnimationState.GroupComingSoon));
    }

    LocaleTextContext EndDate()
    {
        var (end, today) = (m_context.GetGroupEndDate().ToLocalTime().Date, DateTimeUtils.UtcNow.ToLocalTime().Date);
        return end == today ? Texts.TournamentGroupEndsTodayContext
            : end < today ? Texts.TournamentGroupEventsCompleteContext : With(Texts.TournamentGroupEndsDateContext, end.ToString("dd MMM", LocaleUtilities.GetCurrentCulture()));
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
            TournamentManager.Instance.ClaimRewardsWithPopup(tournament);
        else
            Open();
    }

    void Open()
    {
        if (m_context?.Tournament is { } tournament)
            TournamentManager.Instance.GoToTournamentDetails(tournament.EventId);
        else if (m_context != null)
            Hub.SectionManager.TriggerSectionChange(SectionID.Tournament_Selection, new SceneArgs { [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(m_context.TournamentGroup.Id) });
    }
}
