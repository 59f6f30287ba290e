using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Flags = Vantro.Orvex.Missions.MissionContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Achievements;

/// <summary>The categories of achievements, or those of one of them below what the category itself pays.</summary>
public class AchievementSelectionViewController : ViewController<MissionContext>, IDataContextProvider
{
    const float Middle = 0.5f;

    /// <summary>Seconds in which the player still sees which achievement was claimed.</summary>
    const float ScrollAfterClaimDelayDuration = 0.5f;

    static readonly int _isCategoryOpenParameter = NameHash.Of("IsCategoryOpen");
    static readonly int _loadingStatusParameter = NameHash.Of("LoadingStatus");
    static readonly TournamentGroupComparer _unclaimedFirst = new(SortingPredicates.SortByBucketClaimedAndOrder);

    [Stored] BaseListContainer _categories;
    [Stored] BaseListContainer _achievements;
    [Stored] BaseListContainer _milestones;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _description;
    [Stored] Animator _animator;

    float _scrollDelay;

    /// <summary>What the list was last scrolled for: only another category or achievement, or a prize that was taken, moves it again.</summary>
    (long Category, long Achievement)? _scrolledFor;
    Routine? _delayedRefresh;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextReactiveEventCallback, Flags.LOADING | Flags.VIEW | Flags.ACHIEVEMENTS_LIST | Flags.ACHIEVEMENT_CATEGORIES_LIST);
        Hear(ref TournamentStaticEvents.TournamentCategoriesFetchedEvent, OnTournamentCategoriesFetched);
        Hear(ref TournamentStaticEvents.OnScoreChangedEvent, OnScoreChanged);
        Hear(ref TournamentStaticEvents.OnClaimedTournamentRewardEvent, OnClaimed);
        Hear(ref AchievementStaticEvents.OnClaimedAchievementRewardEventDelegate, SetScrollDelayAfterClaim);
        RefreshListData();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        StopDelayedRefresh();
        _categories.ClearContents();
        _achievements.ClearContents();
        _milestones.ClearContents();
    }

    void OnContextReactiveEventCallback(int flags) => RefreshListData();
    void SetScrollDelayAfterClaim() => _scrollDelay = ScrollAfterClaimDelayDuration;

    void OnClaimed(long eventId)
    {
        StopDelayedRefresh();
        _delayedRefresh = StartRoutine(RefreshAfter(_scrollDelay));
        _scrollDelay = 0;
    }

    void StopDelayedRefresh()
    {
        if (_delayedRefresh != null)
            StopRoutine(_delayedRefresh);
        _delayedRefresh = null;
    }

    IEnumerator RefreshAfter(float seconds)
    {
        if (seconds > 0)
            yield return seconds;
        _scrolledFor = null;
        RefreshListData();
    }

    void OnTournamentCategoriesFetched(EventCategoriesMask categories)
    {
        if (categories.Contains(EventCategories.FieldTraining) || categories.Contains(EventCategories.FtCategory))
            RefreshListData();
    }

    void OnScoreChanged(IList<ITournament> tournaments)
    {
        if (tournaments.Any(static tournament => tournament.IsAchievement || tournament.Category == EventCategories.FtCategory))
            RefreshListData();
    }

    void RefreshListData()
    {
        if (m_context.CurrentListView != MissionListView.Achievements || m_context.IsPreparingData || !TournamentManager.Instance.TryGetTournamentGroups(EventCategories.FtCategory, out var groups))
            return;

        var categories = groups.OfType<FieldTrainingCategory>().ToList();
        _animator.SetBoolSafe(_loadingStatusParameter, categories.Count == 0);
        if (categories.Count == 0)
            TournamentManager.Instance.StopWaitingForNewcomer();
        var open = categories.Find(category => category.EventModel?.EventId == m_context.SelectedAchievementCategory);
        _animator.SetBoolSafe(_isCategoryOpenParameter, open != null);
        if (open == null)
        {
            _scrolledFor = null;
            _categories.ClearAndGenerateContents(this, categories.Order(_unclaimedFirst).ToList());
            return;
        }

        _title.SetIdentifierParams(open.TransId);
        _description.SetIdentifierParams(open.TransId);
        _milestones.ClearAndGenerateContents(this, open.EventModel!.Objectives.ToList());
        _achievements.ClearAndGenerateContents(this, open.Achievements.ToList());
        var wanted = (m_context.SelectedAchievementCategory, m_context.SelectedAchievementOnToast);
        if (_scrolledFor != wanted)
            _achievements.TryScrollToIndex(PlaceToShow(open.Achievements), Middle, Middle, 0, null);
        _scrolledFor = wanted;
    }

    /// <summary>The achievement that the player was told of, else one to claim, else what comes next.</summary>
    int PlaceToShow(List<ITournament> achievements)
    {
        var place = m_context.SelectedAchievementOnToast == MissionContext.NoAchievement ? -1 : achievements.FindIndex(achievement => achievement.EventId == m_context.SelectedAchievementOnToast);
        if (place < 0)
            place = achievements.FindIndex(static achievement => achievement.CanClaim);
        if (place < 0)
            place = achievements.FindIndex(static achievement => achievement.PointsRemainingToCompleteAllMilestones > 0);
        return Math.Max(0, place);
    }
}
