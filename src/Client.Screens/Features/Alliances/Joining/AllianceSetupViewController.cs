namespace Vantro.Orvex.Alliances;

/// <summary>The pages for whoever is in no alliance yet, each with a tab and a section of its own. Members look for other alliances here, and whoever leads one finds its form, without tabs.</summary>
public class AllianceSetupViewController : AllianceSectionViewController<AllianceSectionContext>
{
    const int FormPage = 1;

    static readonly SectionID[] Pages = [SectionID.Alliance_Join, SectionID.Alliance_Create, SectionID.Alliance_Invite];
    static readonly int EntryPoint = NameHash.Of("SectionState.EntryPoint");
    static readonly int Invading = NameHash.Of("Invading");

    [Stored] Animator _animator;
    [Stored] TabBarViewController _tabBar;
    [Stored] AllianceCreateViewController _createScreenController;

    static bool IsEditing => SectionID.Alliance_EditProfile.IsCurrent;

    protected override void AboutToShow()
    {
        Hear(ref _tabBar.DidChangeSelectedTabEvent, OnDidChangeSelectedTab);
        ShowPage();
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextChanged, AllianceSectionContext.DirtyFlagsConsts.SELECTED_TAB | AllianceSectionContext.DirtyFlagsConsts.LOADING_STATE);
    }

    protected override bool OnBackButtonClicked()
    {
        if (!IsEditing || !_createScreenController.HasChanged())
            return true;
        AllianceManager.Instance.ShowDiscardChangesPopup();
        return false;
    }

    void OnContextChanged(int flags)
    {
        if (!m_context.IsPreparingData)
            ShowPage();
    }

    void ShowPage()
    {
        if (m_context == null)
            return;
        _tabBar.SceneObject.SetActive(!LocalPlayer.HasAlliance);
        _animator.SetBoolSafe(Invading, !IsEditing && !LocalPlayer.IsAtHome);
        _animator.SetIntegerSafe(EntryPoint, IsEditing ? FormPage : m_context.SelectedTabIndex);
        if (!IsEditing)
            _tabBar.TabBar.SelectElement(m_context.SelectedTabIndex);
    }

    void OnDidChangeSelectedTab(int tab, object? data)
    {
        if (!m_context.IsPreparingData && !IsEditing && tab >= 0 && tab < Pages.Length)
            Pages[tab].Enter();
    }
}
