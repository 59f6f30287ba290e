using System;
using System.Collections.Generic;
using System.Linq;
using View = Vantro.Orvex.Missions.MissionListView;

namespace Vantro.Orvex.Missions;

/// <summary>The lists of the missions screen: which there are, what is in them, and which one the player saw last.</summary>
public partial class MissionManager
{
    const int ByFavourite = 0;
    const int ByClaimable = 1;

    /// <summary>The section of each tab.</summary>
    [Stored] SectionID[] _tabSections = [];

    /// <summary>The shortcuts that lead there, as ShortcutsManager.master.xml names them.</summary>
    [Stored] string[] _tabShortcutInputActions = [];

    readonly Dictionary<MissionListView, MissionsSectionMeta> _sectionMetaCache = [];
    MissionContext? _sharedSectionContext;
    SectionID _lastSectionID = SectionID.Missions_AcceptedList;
    SectionID _prevLastSectionID = SectionID.Missions_AcceptedList;
    int _selectedMissionIndex;

    /// <summary>The mission's place in the list of accepted ones.</summary>
    public int SelectedMissionIndex => _selectedMissionIndex;

    /// <summary>The list to go back to. Some lists aren't remembered: then it is that of the accepted missions, or the one before.</summary>
    public SectionID LastMissionListSectionID
    {
        get => _lastSectionID;
        set => (_lastSectionID, _prevLastSectionID) = value switch
        {
            SectionID.Achievement_List_Buckets => (_prevLastSectionID, _prevLastSectionID),
            SectionID.Achievement_List_Events => (value, _prevLastSectionID),
            SectionID.Missions_AwayTeamsList or SectionID.Missions_Achievements or SectionID.Missions_Archived or SectionID.Missions_DailyGoals => (value, value),
            _ => (SectionID.Missions_AcceptedList, SectionID.Missions_AcceptedList)
        };
    }

    static SortComparer NewComparer => new([
        SortFunction.Generate("", SortingPredicates.SortByMissionFavouriteAndPriority), SortFunction.Generate("", SortingPredicates.SortByMissionClaimableAndPriority)], selectFirst: true);

    /// <param name="address">For <see cref="Available"/> only.</param>
    /// <returns>False for <see cref="None"/>.</returns>
    public bool TryGetSectionMeta(MissionListView view, NodeAddress address, out MissionsSectionMeta? meta)
    {
        meta = _sectionMetaCache.GetValueOrDefault(view);
        switch (view)
        {
            case View.None:
                return false;
            case View.Available:
                if (meta == null || meta.NodeAddress != address)
                    meta = new MissionsSectionMeta(view, address);
                break;
            case View.Accepted or View.Archived or View.AwayTeams:
                meta ??= new MissionsSectionMeta(view, NodeAddress.InvalidAddress);
                break;
            case View.DailyMissionsAchievements or View.Daily or View.Achievements:
                meta = new MissionsSectionMeta(view, NodeAddress.InvalidAddress);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(view), view, "Value not implemented on MissionManager.");
        }

        _sectionMetaCache[view] = meta;
        return true;
    }

    /// <summary>What the screens look at, as they left it, or with all missions that the player is on.</summary>
    public MissionContext GetSectionContext(bool resetAsDefault)
    {
        if (_sharedSectionContext != null && !resetAsDefault)
            return _sharedSectionContext;

        TryGetSectionMeta(View.Accepted, NodeAddress.InvalidAddress, out var accepted);
        var missions = GetActiveMissions();
        if (_sharedSectionContext == null)
        {
            _sharedSectionContext = MakeContext(missions, accepted);
        }
        else
        {
            _sharedSectionContext.Clear();
            _sharedSectionContext.UpdateLocation(accepted);
            _sharedSectionContext.UpdateMissionList(missions, DateTime.MinValue);
        }

        UpdateRequirementsForMissions(missions);
        return _sharedSectionContext;
    }

    /// <summary>Turns the screens to another list.</summary>
    public MissionContext GetSectionContext(MissionsSectionMeta sectionMeta)
    {
        UpdateLocation(sectionMeta);
        SetSectionLocale(sectionMeta);
        var context = _sharedSectionContext!;
        switch (sectionMeta.View)
        {
            case View.Accepted:
                // Whoever opened the screen may have one in mind, and whoever reads about one goes on reading while others come and go.
                var wanted = sectionMeta.SelectedId != MissionsSectionMeta.NoMission ? sectionMeta.SelectedId : context.SelectedMission?.Id ?? MissionsSectionMeta.NoMission;
                sectionMeta.SelectedId = MissionsSectionMeta.NoMission;
                var accepted = GetUnarchivedMissions();
                context.UpdateMissionList(accepted, DateTime.MinValue);
                if (accepted.Count == 0)
                    break;

                if (accepted.Exists(mission => mission.Id == wanted))
                    context.SelectMissionById(wanted);
                else
                    context.CurrentIndex = _selectedMissionIndex;
                UpdateRequirementsForMissions(accepted);
                break;
            case View.Available:
                FetchOffered(sectionMeta.NodeAddress);
                break;
            case View.DailyMissionsAchievements or View.AwayTeams:
                context.UpdateMissionList([], DateTime.MinValue);
                break;
            case View.Daily:
                context.SetSortingOption(ByClaimable);
                UpdateDailyMilestone();
                if (Tournaments.TryGetDailies(EventCategories.Dailygoals, out var dailies, excludeClosed: true))
                    context.UpdateMissionList(dailies, DateTime.MaxValue);
                else
                    context.UpdateMissionList([], DateTime.MinValue);
                break;
            case View.Archived:
                var (archived, isFirstLook) = (GetArchivedMissions(), context.SelectedMission == null);
                context.UpdateMissionList(archived, DateTime.MinValue);
                if (isFirstLook && archived.Count > 0)
                    context.SelectMissionById(sectionMeta.SelectedId);
                break;
            case View.Achievements:
                context.UpdateAchievementCategories();
                break;
            case View.None:
                context.Clear();
                break;
        }

        return context;
    }

    /// <summary>Fills the list that is shown anew.</summary>
    /// <returns>Null when there is none.</returns>
    public MissionsSectionMeta? UpdateSharedContext()
    {
        if (_sharedSectionContext is not { SectionMeta: not null } context || !TryGetSectionMeta(context.CurrentListView, context.Address, out var meta))
            return null;
        GetSectionContext(meta!);
        return meta;
    }

    public void UpdateLocation(MissionsSectionMeta sectionMeta)
    {
        if (_sharedSectionContext == null)
            _sharedSectionContext = MakeContext([], sectionMeta);
        else
            _sharedSectionContext.UpdateLocation(sectionMeta);
    }

    public void SetSectionLocale(MissionsSectionMeta sectionMeta)
    {
        LocaleTextContext? title = null, narrative = null;
        if (_missionsLocaleSettings.TryGetLocale(sectionMeta.View, ref title, ref narrative))
            ((IMutableTitle?)_sharedSectionContext)?.SetupTitle(title!, narrative!);
        _sharedSectionContext?.SetSortingOption(ByFavourite);
    }

    /// <summary>Looks again with the fleet that is chosen now.</summary>
    public void UpdateRequirementsForMissions(List<IMission>? missions)
    {
        foreach (var mission in missions ?? [])
            Service?.SetSatisfiedRequirements(mission, Fleets.GetSelectedFleetID());
    }

    public MissionListView GetMissionListViewBySectionID(SectionID sectionId) => sectionId switch
    {
        SectionID.Missions_AvailableList => View.Available,
        SectionID.Missions_Achievements => View.DailyMissionsAchievements,
        SectionID.Missions_DailyGoals => View.Daily,
        SectionID.Missions_Archived => View.Archived,
        SectionID.Missions_AwayTeamsList => View.AwayTeams,
        SectionID.Achievement_List_Events or SectionID.Achievement_List_Buckets => View.Achievements,
        _ => View.Accepted
    };

    public SectionID GetMissionSectionIDByTabIndex(int index) => index >= 0 && index < _tabSections.Length ? _tabSections[index] : SectionID.Missions_AcceptedList;
    public void UpdateSelectedMissionIndex(int index) => _selectedMissionIndex = index;
    public void UpdateAchievementsContext() => _sharedSectionContext?.UpdateAchievements();

    /// <summary>One that no news change.</summary>
    public MissionContext MakeContext(List<IMission> missions, MissionsSectionMeta? meta) =>
        MissionContext.CreateContext(missions, NewComparer, meta, false, DateTime.MinValue, _missionsLocaleSettings.TabHeadings, _tabShortcutInputActions.Select(ShortcutsManager.Instance.Find).ToList());

    void FetchOffered(NodeAddress planet)
    {
        var waiting = ScreenManager.Await();
        Service?.GetMissionsForNode(planet, new CallbackContainer<List<IMission>?>(missions =>
        {
            waiting.End();

            // The player may have gone on to another list meanwhile.
            if (missions != null && _sharedSectionContext is { CurrentListView: View.Available } context && context.Address == planet)
                context.UpdateMissionList(missions, DateTime.MinValue);
            UpdateRequirementsForMissions(missions);
        }, error =>
        {
            waiting.End();
            error.Show();
        }, CallbackErrorHandling.HandleError));
    }

    /// <summary>Missions went into the archive, or came out of it.</summary>
    void ShowArchiveChange()
    {
        if (_sharedSectionContext?.CurrentListView is View.Accepted or View.Available)
            _sharedSectionContext.UpdateMissionList(GetUnarchivedMissions(), DateTime.MinValue);
        else if (_sharedSectionContext?.CurrentListView == View.Archived)
            _sharedSectionContext.UpdateMissionList(GetArchivedMissions(), DateTime.MinValue);
    }
}
