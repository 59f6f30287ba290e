using Flags = Vantro.Orvex.Missions.MissionContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Missions;

/// <summary>The frame around all lists of missions: the tabs, the way to what was put away, and the way back.</summary>
public class MissionViewController : ViewController<MissionContext>, IDataContextProvider
{
    static readonly int OpenEntryHashAnimator = NameHash.Of("SectionVisibility.EntryPoint");
    static readonly int ArchivedMissionHashAnimator = NameHash.Of("ShowArchivedMissions");
    static readonly int IsEmptyHashAnimator = NameHash.Of("IsEmpty");

    [Stored] TextLocalizer _title;
    [Stored] MissionsLocaleSettings _texts;
    [Stored] TabBarViewController _tabBar;
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _archivedMissionsButton;
    [Stored] GenericButtonWidget _archivedMissionsBackButton;

    /// <summary>Leads to the post room, where more of them lie. Only who has built it has one.</summary>
    [Stored] GenericButtonWidget _sarnithMissionsButton;
    [Stored] BackButtonViewController _backButtonViewController;

    /// <summary>Shows the resources that missions bring.</summary>
    [Stored] GenericHudResourcesWidget _resources;

    static MissionManager Manager => MissionManager.Instance;

    /// <summary>The pages, by the animator's "SectionVisibility.EntryPoint".</summary>
    public enum Tabs
    {
        Missions, AwayTeams, DailyGoals, Achievements
    }

    protected override void AboutToShow()
    {
        _resources.Present(this, GenericHudResourcesData.WithHardCurrency(PlayerResourcesManager.Instance.GetDefaultHUDResources(true, 0, true)));

        // A single tab is no choice.
        _tabBar.SceneObject.SetActive(m_context?.DataTabs.Count > 1);
        Hear(ref _tabBar.DidChangeSelectedTabEvent, OnDidChangeSelectedTab);
        Hear(ref _backButtonViewController.OnBackButtonClicked, OnBackButtonClickedEventHandler);
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, HandleReactiveEvent, Flags.SELECTED_SECTION | Flags.LOADING | Flags.VIEW | Flags.MISSION_LIST | Flags.MISSION_ARCHIVE);
        OnClick(_archivedMissionsButton, OnArchivedMissionsButtonClickedEventHandler);
        OnClick(_archivedMissionsBackButton, OnArchivedMissionsBackButtonClickedEventHandler);
        OnClick(_sarnithMissionsButton, OnSarnithButtonClicked);
        Hear(ref MissionEvents.MissionUnarchivedEvent, OnMissionUnarchived);
        SetAnimations();
    }

    void HandleReactiveEvent(int flags)
    {
        if ((flags & Flags.SELECTED_SECTION) != 0)
        {
            _tabBar.TabBar.SelectElement(m_context.SelectedTabIndex);
            if (m_context is { SelectedTabIndex: (int)Tabs.DailyGoals, DailyMilestone: { IsClaimable: false } seen })
                Manager.RemoveDailiesNotification(seen.Id);
        }

        if (!m_context.IsPreparingData)
            SetAnimations();
    }

    void SetAnimations()
    {
        var view = m_context.CurrentListView;
        var tab = (int)(view switch
        {
            MissionListView.AwayTeams => Tabs.AwayTeams,
            MissionListView.Daily => Tabs.DailyGoals,
            MissionListView.Achievements => Tabs.Achievements,
            _ => Tabs.Missions
        });
        _animator.SetIntegerSafe(OpenEntryHashAnimator, tab);
        _title.SetContext(_texts.TabHeadings[tab]);
        _animator.SetBoolSafe(ArchivedMissionHashAnimator, view == MissionListView.Archived);
        _animator.SetBoolSafe(IsEmptyHashAnimator, m_context is { ListCount: 0, Fetching: false } && view is not (MissionListView.AwayTeams or MissionListView.Daily or MissionListView.Achievements));
        _archivedMissionsButton.SceneObject.SetActive(view == MissionListView.Accepted && Manager.GetArchivedMissions().Count > 0);
        _archivedMissionsBackButton.SceneObject.SetActive(view == MissionListView.Archived);
        _sarnithMissionsButton.SceneObject.SetActive(view == MissionListView.Accepted && SarnithViewController.IsSarnithUnlocked());
    }

    void OnDidChangeSelectedTab(int tabIdx, object? tab)
    {
        if (!m_context.IsPreparingData)
            Manager.GetMissionSectionIDByTabIndex(tabIdx).Enter();
    }

    void OnArchivedMissionsButtonClickedEventHandler() => PrepareContextForListSwitch(MissionListView.Archived);
    void OnArchivedMissionsBackButtonClickedEventHandler() => PrepareContextForListSwitch(MissionListView.Accepted);

    static void OnSarnithButtonClicked() => Sections.WhenThere(static () => SectionID.Shop_Sarnith.Enter());

    /// <summary>Nothing is left there.</summary>
    void OnMissionUnarchived(IMission mission)
    {
        if (m_context is { CurrentListView: MissionListView.Archived, ListCount: 0 })
            PrepareContextForListSwitch(MissionListView.Accepted);
    }

    /// <summary>Prepares the other list, which belongs to the same section.</summary>
    static void PrepareContextForListSwitch(MissionListView view)
    {
        if (Manager.TryGetSectionMeta(view, NodeAddress.InvalidAddress, out var meta))
            Manager.GetSectionContext(meta!);
    }

    /// <summary>Leads out of the archive first.</summary>
    bool OnBackButtonClickedEventHandler()
    {
        if (m_context?.CurrentListView != MissionListView.Archived)
            return true;
        OnArchivedMissionsBackButtonClickedEventHandler();
        return false;
    }
}
