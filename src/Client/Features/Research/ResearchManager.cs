using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Research;

/// <summary>Research trees and how far the player has got with them, for screens; begins their projects and chooses skills of commanders.</summary>
public partial class ResearchManager
{
    const long EmptyCell = -1;

    readonly QueueHelperUtility _queueHelperUtility;
    readonly CostHelperUtility _costHelperUtility;
    CachedService<ResearchService> _cachedResearchService;
    CachedService<DrevanerService> _cachedCommanderService;

    static SlotManager Slots => SlotManager.Instance;

    public ResearchManager()
    {
        _queueHelperUtility = new QueueHelperUtility(this, JobType.Research, false);
        _costHelperUtility = new CostHelperUtility(this);
        ResearchContext = new ResearchContext(this);
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;
    }

    /// <summary>All research screens share it. Whoever opens one says here what it is to show.</summary>
    public ResearchContext ResearchContext { get; }

    /// <summary>Whether the laboratory has nothing left to do.</summary>
    public bool IsAllResearched => SpecManager.Instance.GetResearchTreeSpecsOfType(ResearchTreeType.Standard)
        .SelectMany(static tree => tree.Projects).Where(static id => id != EmptyCell).All(id => GetResearchProject(id)?.IsMaxLevel == true);

    ResearchService Service => _cachedResearchService.Required;

    public ResearchTreeSpec? GetDefaultResearchTree() => _cachedResearchService.Service?.GetDefaultResearchTree();
    public ResearchTreeSpec? GetDefaultResearchTreeForType(ResearchTreeType type) => _cachedResearchService.Service?.GetDefaultResearchTreeForType(type);
    public ResearchProject? GetResearchProject(long projectId) => _cachedResearchService.Service?.GetResearchProject(projectId);
    public void ResolveReferences(ResearchProject project) => Service.ResolveReferences(project);
    public List<ResearchProject?>? GetOrCreateResearchTreeProjects(ResearchTreeSpec? tree) => Service.GetOrCreateResearchTreeProjects(tree);
    public List<ResearchProject?>? GetOrCreateResearchTreeProjectsAtIndex(int index) => Service.GetOrCreateResearchTreeProjectsAtIndex(index);
    public List<ResearchProject?>? GetOrCreateVisibleResearchTreeProjects(ResearchTreeSpec? tree) => Service.GetOrCreateVisibleResearchTreeProjects(tree);
    public List<ResearchProject?>? GetOrCreateVisibleResearchTreeProjectsAtIndex(int index) => Service.GetOrCreateVisibleResearchTreeProjectsAtIndex(index);
    public bool CanViewResearchProject(ResearchProject? project) => Service.CanViewResearchProject(project);
    public ResearchProject? GetLowestValidResearchNode(IList<long> nodeIds) => Service.GetLowestValidResearchNode(nodeIds);

    /// <summary>Counts the levels of one project, or of several together.</summary>
    public void GetResearchLevel(long nodeId, ref int researched, ref int maximum) => Service.GetResearchLevel(nodeId, ref researched, ref maximum);

    /// <inheritdoc cref="GetResearchLevel(long, ref int, ref int)"/>
    public void GetResearchLevel(IList<long> nodeIds, ref int researched, ref int maximum) => Service.GetResearchLevel(nodeIds, ref researched, ref maximum);

    public void StartResearch(ResearchProject project, bool instant, CallbackContainer<long> callbackContainer) => Service.StartResearch(project, instant, callbackContainer);

    /// <summary>Where a commander's skill can be chosen; null for other projects.</summary>
    public EntitySlot? GetAssociatedSlotIfAvailable(ResearchProject project) =>
        project is not { SkillGroupId: >= 0, Tree: { } tree } ? null : Slots.GetCommanderSkillSlotFromGroupId(project.SkillGroupId, tree.EntityId);

    public List<ResearchProject> GetOrCreateCommanderTalents(Officer commander) => _cachedCommanderService.Required.GetCommanderSkillTrees(commander)
        .SelectMany(static tree => tree.Projects)
        .Where(static id => id != EmptyCell)
        .Select(GetResearchProject)
        .OfType<ResearchProject>()
        .Where(static project => project.IsTalent)
        .OrderBy(static project => project.SkillSortOrder)
        .ToList();

    /// <summary>A higher level shows more of a tree.</summary>
    void OnLevelChanged(int delta) => _cachedResearchService.Service?.ClearVisibleResearchTreeProjects();
}
