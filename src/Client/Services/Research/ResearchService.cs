/*
 * Answers questions about research projects and trees with null, false or 0. The methods that
 * return void have empty bodies: they leave projects and ref arguments as they were, and invoke no
 * callback. There is no state, so no call prepares another and their order doesn't matter.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>Research trees, their projects, and how far the player has got with them.</summary>
public class ResearchService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public ResearchProject GetOrCreateResearchTreeProject(long projectId) => null;
    [NotBuilt] public ResearchProject GetResearchProject(long projectId) => null;
    /// <summary>
    /// Null and not an empty list, as in the three variants that follow, so check before looping.
    /// </summary>
    [NotBuilt] public List<ResearchProject> GetOrCreateResearchTreeProjects(ResearchTreeSpec researchTreeSpec) => null;
    [NotBuilt] public List<ResearchProject> GetOrCreateResearchTreeProjectsAtIndex(int index) => null;
    [NotBuilt] public List<ResearchProject> GetOrCreateVisibleResearchTreeProjects(ResearchTreeSpec researchTreeSpec) => null;
    [NotBuilt] public List<ResearchProject> GetOrCreateVisibleResearchTreeProjectsAtIndex(int index) => null;
    [NotBuilt] public bool CanViewResearchProject(ResearchProject project) => false;
    [NotBuilt] public bool CanViewResearchProject(long projectId) => false;
    [NotBuilt] public ResearchTreeSpec GetDefaultResearchTree() => null;
    [NotBuilt] public ResearchTreeSpec GetDefaultResearchTreeForType(ResearchTreeType type) => null;
    [NotBuilt] public ResearchProject GetLowestValidResearchNode(IList<long> projectIds) => null;
    /// <summary>
    /// 0 leaves a total unchanged when a caller adds up rewards over several indexes.
    /// </summary>
    [NotBuilt] public int GetResearchProjectItemTypeRewardsAmount(int index, InventoryItemType inventoryItemType) => 0;

    [NotBuilt]
    public void ClearVisibleResearchTreeProjects()
    {
    }

    [NotBuilt]
    public void ResolveReferences(ResearchProject project)
    {
    }

    [NotBuilt]
    public void UpdateResearchProjectCosts(ResearchProject project)
    {
    }

    /// <summary>
    /// Both counts come back as they went in, so the caller must set them first: 0 and 0 stay 0 and
    /// 0. The overload for several projects behaves the same.
    /// </summary>
    [NotBuilt]
    public void GetResearchLevel(long projectId, ref int researched, ref int maximum)
    {
    }

    [NotBuilt]
    public void GetResearchLevel(IList<long> projectIds, ref int researched, ref int maximum)
    {
    }

    /// <summary>
    /// Neither success nor error is reported, whatever instant says, so don't make a screen wait
    /// for the callback.
    /// </summary>
    [NotBuilt]
    public void StartResearch(ResearchProject project, bool instant, CallbackContainer<long> callbackContainer)
    {
    }

    [NotBuilt]
    public void RequestUpdateSkillInSlot(long slotId, long researchId, CallbackContainer<bool> callbacks)
    {
    }
}
