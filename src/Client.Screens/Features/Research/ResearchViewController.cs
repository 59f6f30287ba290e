namespace Vantro.Orvex.Research;

/// <summary>A tree of research, three projects to a column. A tap on one opens it over the tree.</summary>
public class ResearchViewController : ViewController<ResearchContext>, IResearchProjectViewController
{
    static readonly int s_background = NameHash.Of("Background");

    [Stored] SmartScrollerGrid _smartScroller;
    [Stored] TextLocalizer _researchTitle;
    [Stored] Animator _animator;
    [Stored] BackButtonViewController _backButtonViewController;
    [Stored] GenericHudResourcesWidget _hudResourcesWidget;

    ResearchTreeSpec? Tree => CanvasContext?.SelectedTree;
    static ResearchManager Research => Hub.ResearchManager;

    public void ResolveReferences(ResearchProject project) => Research.ResolveReferences(project);

    public void OpenProjectPopup(ResearchProject project)
    {
        CanvasContext.SelectedProject = project;
        if (CanvasContext.PopupLoadAndShow == null || !Research.CanViewResearchProject(project))
        {
            CanvasContext.SelectedProject = null;
            return;
        }

        CanvasContext.PopupLoadAndShow.LoadAndShowWithContext(CanvasContext);
        RefreshCanvasResourceList(project);
    }

    /// <summary>Projects of a generation are paid with its own resources.</summary>
    public void RefreshCanvasResourceList(ResearchProject? project) => _hudResourcesWidget.Present(this, GenericHudResourcesData.WithHardCurrency(
        PlayerResourcesManager.Instance.GetDefaultHUDResourcesWithCaps(true, project?.Generation ?? 0, project == null)));

    /// <summary>The way back leads out of an open project first.</summary>
    public bool BackButtonClickedHandler() => CanvasContext.PopupLoadAndShow == null || !CanvasContext.PopupLoadAndShow.IsShownOrShowing;

    protected override void OnDidBindCanvasContext()
    {
        if (CanvasContext.PopupLoadAndShow != null)
            CanvasContext.PopupLoadAndShow.Context = CanvasContext;
        Hear(CanvasContext.DirtyFlagsObservable, HandleReactiveEvent);
        ShowTree();
    }

    protected override void OnAboutToReleaseCanvasContext() => _smartScroller.ClearContents();

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        if (CanvasContext.SelectedProject is { } project)
            OpenProjectPopup(project);
        else
            RefreshCanvasResourceList(null);
        Hear(ref _backButtonViewController.OnBackButtonClicked, BackButtonClickedHandler);

        ShowTree();
        if (Research.GetOrCreateVisibleResearchTreeProjects(Tree) is not { } projects)
            return;

        if (CanvasContext.SelectedProject is { } selected)
            _smartScroller.SetStartingPositionIndex(PlaceOf(selected, projects.Count));
        _smartScroller.ClearAndGenerateContents(this, projects);
    }

    protected override void AboutToHide()
    {
        if (CanvasContext?.PopupLoadAndShow != null)
            CanvasContext.PopupLoadAndShow.Hide();
        _smartScroller.ClearContents();
    }

    void HandleReactiveEvent(int dirtyFlags)
    {
        if ((dirtyFlags & ResearchContext.ProjectChanged) != 0 && CanvasContext.SelectedProject is { } project)
            _smartScroller.SetStartingPositionIndex(PlaceOf(project, Research.GetOrCreateVisibleResearchTreeProjects(Tree)?.Count ?? 0));
    }

    void ShowTree()
    {
        if (Tree is not { } tree)
            return;
        _animator.SetIntegerSafe(s_background, (int)tree.IdRefs.LocaId);
        _researchTitle.SetIdentifierParams(tree.IdRefs.LocaId);
    }

    /// <summary>What can't be seen yet lies behind the last one that can.</summary>
    int PlaceOf(ResearchProject project, int count) => Research.CanViewResearchProject(project) ? Tree?.Projects.IndexOf(project.Id) ?? 0 : count - 1;
}
