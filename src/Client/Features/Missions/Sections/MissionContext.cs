using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.Missions;

/// <summary>
/// What all screens of the missions look at: the list that is shown, the chosen mission, and what stands above and around them. The
/// <see cref="MissionManager"/> owns the one that there is, and fills it.
/// </summary>
public partial class MissionContext : IReactiveObservable, IIndexed, IMutableTitle, ITitle, IRewardContainer, ITabBar, IDisposable
{
    public const long NoAchievement = -1;

    SelectableListData<IMission> _missionContainer;
    MissionsSectionMeta? _sectionMeta;
    Action<int>? _indexChangedEventDelegates;

    /// <summary>What has changed.</summary>
    public static class DirtyFlagsConsts
    {
        public const int SELECTED_SECTION = 1;
        public const int MISSION_LIST = 2;
        public const int SELECTED_MISSION = 4;
        public const int CTA_BUTTON = 8;
        public const int VIEW = 16;
        public const int CURRENT_REWARDS = 32;
        public const int ALL_REWARDS = 64;
        public const int DIALOGUE = 128;
        public const int DAILY_MILESTONES = 256;
        public const int LOADING = 512;
        public const int EXPIRY_TIMER = 1024;
        public const int DAILY_SCORE = 2048;
        public const int MISSION_FAVOURITE = 4096;
        public const int MISSION_ARCHIVE = 8192;
        public const int ACHIEVEMENT_CATEGORIES_LIST = 16384;
        public const int ACHIEVEMENTS_LIST = 32768;
        public const int ACHIEVEMENTS_NEW_LIST = 65536;
        public const int Everything = 131071;
    }

    MissionContext(List<IMission> missions, SortComparer comparer, MissionsSectionMeta? sectionMeta, DateTime expiryTime)
    {
        _missionContainer = new SelectableListData<IMission>(missions, comparer, expiryTime);
        _sectionMeta = sectionMeta;
        _missionCountValue.IntValue = ListCount;
        Listen();
    }

    /// <summary>Each change is told at once.</summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>The missions stand in the order in which they are shown.</summary>
    public IReadOnlyList<IMission> Missions => _missionContainer.List;
    public IMission? SelectedMission => _missionContainer.CurrentElement;
    public int ListCount => _missionContainer.Count;

    /// <summary>-1 when no mission is chosen.</summary>
    public int CurrentIndex
    {
        get => _missionContainer.CurrentIndex;
        set
        {
            if (_missionContainer.TrySetCurrentIndex(value) == 0)
                return;
            if (CurrentListView == MissionListView.Accepted)
                MissionManager.Instance.UpdateSelectedMissionIndex(value);
            Raise(SelectableListDirtyFlags.SELECTED_ELEMENT);
            _indexChangedEventDelegates?.Raise(value);
        }
    }

    public bool LastMovementWasToIncrement { get => _missionContainer.LastMovementDirection > 0; set { } }

    public event Action<int> IndexChangedEvent { add => _indexChangedEventDelegates = _indexChangedEventDelegates - value + value; remove => _indexChangedEventDelegates -= value; }

    /// <summary>Null while no list is shown.</summary>
    public MissionsSectionMeta? SectionMeta => _sectionMeta;
    public MissionListView CurrentListView => _sectionMeta?.View ?? MissionListView.None;
    public NodeAddress Address => _sectionMeta?.NodeAddress ?? NodeAddress.InvalidAddress;

    /// <summary>The list of a new place is still to come.</summary>
    public bool Fetching { get; private set; }

    /// <summary>Somebody speaks. The screen makes room meanwhile.</summary>
    public bool DialogueActive { get; private set; }

    /// <summary>The last bucket of achievements that the player has looked into.</summary>
    public string LastBucketSelected { get; private set; } = "";

    /// <summary>What the tab of the away teams shows; null while none of the lists is open.</summary>
    public AssignmentListDataContext? AssignmentListDataContext { get; set; }

    /// <summary>The one whose achievements are shown, by its event; <see cref="NoAchievement"/> while all are.</summary>
    public long SelectedAchievementCategory { get; set; } = NoAchievement;

    /// <summary>The achievement that has to be in sight.</summary>
    public long SelectedAchievementOnToast { get; set; } = NoAchievement;

    /// <summary>The first one of this round of daily goals.</summary>
    public IMission? DailyMilestone { get; private set; }
    public IExpireTimerData? ExpiryTimer => DailyMilestone?.ExpiryTimer;
    public int PointsAccumulated => DailyMilestone?.PointsAccumulated ?? 0;

    public bool IsPreparingData { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.LOADING); }

    /// <param name="missions">Stay the caller's own; null for none.</param>
    /// <param name="showEmptySlot">Plays no part in it.</param>
    /// <param name="tabHeadings">One for each tab.</param>
    /// <param name="tabShortcutInputActions">The keys of the first tabs; null for none.</param>
    public static MissionContext CreateContext(IList<IMission>? missions, SortComparer comparer, MissionsSectionMeta? sectionMeta, bool showEmptySlot, DateTime expiryTime,
        LocaleTextContext[] tabHeadings, List<InputAction?>? tabShortcutInputActions)
    {
        var context = new MissionContext([.. missions ?? []], comparer, sectionMeta, expiryTime);
        context.SetTabs(tabHeadings, tabShortcutInputActions);
        context.DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Everything);
        return context;
    }

    /// <summary>Listens to no mission any more.</summary>
    public void Dispose() => StopListening();

    public void Clear()
    {
        _missionCountValue.IntValue = 0;
        _missionContainer.Clear();
        (Fetching, DailyMilestone, _sectionMeta) = (false, null, null);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Everything);
    }

    /// <summary>Goes to another list, which is empty until <see cref="UpdateMissionList"/>.</summary>
    public void UpdateLocation(MissionsSectionMeta? sectionMeta)
    {
        if (ReferenceEquals(sectionMeta, _sectionMeta))
            return;
        _missionContainer.Clear();
        _missionCountValue.IntValue = 0;
        (Fetching, _sectionMeta) = (true, sectionMeta);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.VIEW);
    }

    /// <param name="missions">Stay the caller's own.</param>
    public void UpdateMissionList(IList<IMission> missions, DateTime expiryTime)
    {
        var changes = KeepSelection(() => _missionContainer.TryUpdateElementList([.. missions], true, expiryTime));
        Fetching = false;
        CountMissions();
        if (ListCount == 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.LOADING);
        Raise(changes);
    }

    /// <summary>Puts them in order again.</summary>
    public void RefreshMissionList() => Raise(Sort());

    /// <summary>When it isn't there: the last one that is done, or else the first.</summary>
    public void SelectMissionById(long missionId)
    {
        var missions = _missionContainer.List;
        var index = missions.Count - 1;
        while (index >= 0 && missions[index].State != MissionState.ObjectivesComplete)
            index--;
        CurrentIndex = missions.FirstOrDefault(mission => mission.Id == missionId) is { } wanted ? missions.IndexOf(wanted) : Math.Max(index, 0);
    }

    public void SetSortingOption(int sortingOptionIndex)
    {
        if (_missionContainer.SortOptions != null)
            _missionContainer.SortOptions.SelectedSortingOptionIndex = sortingOptionIndex;
    }

    public void UpdateDialogueActive(bool isActive)
    {
        if (DialogueActive == isActive)
            return;
        DialogueActive = isActive;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.DIALOGUE);
    }

    public void UpdateLastBucketSelected(string bucket) => LastBucketSelected = bucket;

    public void UpdateDailyMilestones(IList<IMission>? milestones)
    {
        DailyMilestone = milestones?.FirstOrDefault();
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.DAILY_MILESTONES | DirtyFlagsConsts.EXPIRY_TIMER);
    }

    public void UpdateDailyScore() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.DAILY_SCORE);
    public void UpdateAchievementCategories() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ACHIEVEMENT_CATEGORIES_LIST);
    public void UpdateAchievements() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ACHIEVEMENTS_LIST);

    void Listen()
    {
        MissionEvents.MissionFavouritedEvent += OnFavouriteChanged;
        MissionEvents.MissionUnfavouritedEvent += OnFavouriteChanged;
        MissionEvents.MissionArchivedEvent += OnArchived;
        MissionEvents.MissionUnarchivedEvent += OnUnarchived;
    }

    void StopListening()
    {
        MissionEvents.MissionFavouritedEvent -= OnFavouriteChanged;
        MissionEvents.MissionUnfavouritedEvent -= OnFavouriteChanged;
        MissionEvents.MissionArchivedEvent -= OnArchived;
        MissionEvents.MissionUnarchivedEvent -= OnUnarchived;
    }

    void OnFavouriteChanged(IMission mission)
    {
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.MISSION_FAVOURITE);
        if (!DirtyFlagsObservable.EnableImmediateMode)
            return;
        RefreshMissionList();
        if (!mission.IsArchived)
            SelectMissionById(mission.Id);
    }

    void OnArchived(IMission mission)
    {
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.MISSION_ARCHIVE);
        if (DirtyFlagsObservable.EnableImmediateMode)
            RefreshMissionList();
    }

    void OnUnarchived(IMission mission)
    {
        if ((Sort() & SelectableListDirtyFlags.ELEMENT_LIST) != 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.MISSION_ARCHIVE | DirtyFlagsConsts.MISSION_LIST);
    }

    /// <summary>Whoever reads about a mission goes on reading while others come and go. When it is gone itself, the one above takes its place.</summary>
    int KeepSelection(Func<int> change)
    {
        var (selected, place) = (SelectedMission?.Id, CurrentIndex);
        var changes = change();
        if (ListCount == 0)
            return changes;

        if (selected == null || SelectedMission?.Id != selected)
            changes |= _missionContainer.TrySetCurrentIndex(Math.Clamp(place - 1, 0, ListCount - 1));
        if (selected != null && CurrentIndex != place && CurrentListView == MissionListView.Accepted)
            MissionManager.Instance.UpdateSelectedMissionIndex(CurrentIndex);
        return changes;
    }

    int Sort()
    {
        var changes = KeepSelection(() => _missionContainer.TrySort());
        CountMissions();
        return changes;
    }

    void CountMissions()
    {
        _missionCountValue.IntValue = ListCount;
        if (_sectionMeta != null)
            _sectionMeta.MissionsCount = ListCount;
    }

    void Raise(int changes)
    {
        if ((changes & SelectableListDirtyFlags.ELEMENT_LIST) != 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.MISSION_LIST);
        if ((changes & SelectableListDirtyFlags.SELECTED_ELEMENT) != 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SELECTED_MISSION);
    }
}
