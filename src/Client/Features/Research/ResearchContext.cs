namespace Vantro.Orvex.Research;

/// <summary>What the research screens show: a tree, and the project that is open over it.</summary>
public class ResearchContext(ResearchManager researchManager) : IOwnedContext<IActionHandler>, IReactiveObservable
{
    public const int TreeChanged = 1;
    public const int ProjectChanged = 2;

    /// <summary>Opens a project. The section that shows the tree brings it.</summary>
    public GenericLoadAndShowUI? PopupLoadAndShow;

    public IActionHandler Owner => researchManager;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public ResearchTreeSpec? SelectedTree
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            DirtyFlagsObservable.SetFlag(TreeChanged);
        }
    }

    /// <summary>Null when none is open.</summary>
    public ResearchProject? SelectedProject
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            DirtyFlagsObservable.SetFlag(ProjectChanged);
        }
    }
}
