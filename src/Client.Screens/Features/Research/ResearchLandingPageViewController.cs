using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Research;

/// <summary>The trees of research that are open to the player.</summary>
public class ResearchLandingPageViewController : ViewController<ResearchContext>, IDataContextProvider
{
    [Stored] SelectableList _scrollerGrid;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] MessageBoxContext _messageBoxContext;

    static readonly int OrderCategory = Domain.Research.GetCategoryHash(ActionType.Upgrade);

    readonly List<ResearchLandingListItemContext> _contexts = [];

    static ResearchManager Research => Hub.ResearchManager;

    public void ResolveReferences(ResearchProject project) => Research.ResolveReferences(project);

    protected override void OnDidBindCanvasContext()
    {
        ListTrees();
        Hear(ref SemaphoreManager.SemaphoreReleasedEvent, OnSemaphoreReleased);
        Hear(ref _scrollerGrid.SelectedElementChangedEvent, SelectedElementChangedEventHandler);
        Hear(ref _scrollerGrid.ElementActionTriggeredEvent, SelectedElementChangedEventHandler);

        OnClick(_infoButton, InfoButtonClicked);
    }

    protected override void OnAboutToReleaseCanvasContext() => _scrollerGrid.ClearContents();

    /// <summary>An order that was on its way when the player came has been answered.</summary>
    void OnSemaphoreReleased(int category, long id)
    {
        if (category == OrderCategory)
            ListTrees();
    }

    void ListTrees()
    {
        _contexts.Clear();
        var running = FirstToEnd();
        foreach (var tree in SpecManager.Instance.GetResearchTreeSpecsOfType(ResearchTreeType.Standard))
        {
            var item = new ResearchLandingListItemContext(tree);
            _contexts.Add(item);

            // The tree opens faster when its projects are there.
            var projects = Research.GetOrCreateVisibleResearchTreeProjects(tree);
            var active = running.GetValueOrDefault(tree.Id) ?? projects?.Find(static project => project != null && SemaphoreManager.IsActive(OrderCategory, project.Id));
            if (active != null)
                ResolveReferences(active);
            item.SetActiveResearchProject(active);
        }

        _scrollerGrid.ClearAndGenerateContents(this, _contexts);
    }

    /// <summary>Finds for each tree the research that is done first.</summary>
    static Dictionary<long, ResearchProject> FirstToEnd()
    {
        Dictionary<long, (ResearchProject Project, Job Job)> first = [];
        foreach (var job in Hub.JobsManager.GetJobsOfType(JobType.Research, false))
        {
            if (job.ResearchParams == null || Research.GetResearchProject(job.ResearchParams.ProjectId) is not { Tree: { } tree } project)
                continue;
            if (!first.TryGetValue(tree.Id, out var other) || other.Job.RemainingTime > job.RemainingTime)
                first[tree.Id] = (project, job);
        }

        return first.ToDictionary(static entry => entry.Key, static entry => entry.Value.Project);
    }

    void SelectedElementChangedEventHandler(int index, object? data)
    {
        if (index >= 0 && index < _contexts.Count)
            CanvasContext.SelectedTree = _contexts[index].ResearchTreeSpec;
        SectionID.Research_TreeView.Enter(CanvasContext.SelectedTree);
    }

    void InfoButtonClicked() => MessageBox.Show(_messageBoxContext);
}
