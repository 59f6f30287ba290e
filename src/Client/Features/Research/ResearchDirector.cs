namespace Vantro.Orvex.Research;

/// <summary>Leads to the trees of research, to one of them, and to a project in it.</summary>
public class ResearchDirector : SectionDirectorLoadAndShow
{
    /// <summary>The screen of a project.</summary>
    [Stored(Optional = true)] GenericLoadAndShowUI? _popupLoadAndShow;

    static ResearchContext Shared => Research.ResearchContext;
    static ResearchManager Research => Hub.ResearchManager;

    public static void RequestSectionChangeToProject(long projectId) => RequestSectionChangeToProject(Research.GetResearchProject(projectId));

    public static void RequestSectionChangeToProject(ResearchProject? researchProject)
    {
        if (researchProject == null)
            return;

        Shared.SelectedTree = researchProject.Tree;
        Shared.SelectedProject = researchProject;
        Shared.DirtyFlagsObservable.TriggerReactiveEvent();
        (researchProject.IsSkill ? SectionID.Drevaner_SkillTrees : SectionID.Research_TreeView).Enter(Shared);
    }

    public static void RequestSectionChange()
    {
        Shared.SelectedProject = null;
        Shared.DirtyFlagsObservable.TriggerReactiveEvent();
        SectionID.Research_LandingPage.Enter();
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        // All pages of research share the context: the way back brings the tree that was shown here.
        if (storage.LastTriggerArgs is ResearchTreeSpec tree)
            Shared.SelectedTree = tree;
        Shared.SelectedTree ??= Research.GetDefaultResearchTreeForType(ResearchTreeType.Standard);
        Shared.PopupLoadAndShow = _popupLoadAndShow;
        storage.SetState(MySectionId, Shared.SelectedTree);
        return Shared;
    }

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        base.Preload(status, storage);
        if (_popupLoadAndShow == null || MovingToSiblingSection(status))
            return;
        _popupLoadAndShow.Resource.PriorityOverride = ResourceLoadPriority.Preload;
        _popupLoadAndShow.Load();
    }

    protected override void PreInstantiate()
    {
        base.PreInstantiate();
        if (_popupLoadAndShow != null && !_popupLoadAndShow.IsLoaded && !_popupLoadAndShow.InProgress)
            _popupLoadAndShow.PreInstantiate();
    }

    protected override bool PreInstantiateInProgress() =>
        _popupLoadAndShow is { Resource: not null } && (_popupLoadAndShow.Resource.IsLoading || base.PreInstantiateInProgress());

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref SectionManager.CheckFeedback answer)
    {
        base.OnSectionExitDrop(status, storage, ref answer);
        if (_popupLoadAndShow != null && !MovingToSiblingSection(status))
            _popupLoadAndShow.ClearInternalState();
        return true;
    }
}
