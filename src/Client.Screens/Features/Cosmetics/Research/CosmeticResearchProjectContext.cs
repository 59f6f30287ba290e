using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Cosmetics;

/// <summary>A project of research, and the look that its next level gives.</summary>
public class CosmeticResearchProjectContext
{
    public CosmeticResearchProjectContext(ResearchProject researchProject)
    {
        ResearchProject = researchProject;
        EvaluateCosmeticResearch();
    }

    public ResearchProject ResearchProject { get; }
    public Cosmetic? Cosmetic { get; private set; }
    public int Rarity => (int)(Cosmetic?.Rarity ?? 0);
    public bool IsResearchComplete => ResearchProject.GetActionStatus(ActionType.Upgrade) == ActionStatus.Disabled_Maximum;

    /// <summary>The projects of a tree that the player may see.</summary>
    public static IEnumerable<ResearchProject> ProjectsOf(ResearchTreeSpec tree) => (Hub.ResearchManager.GetOrCreateVisibleResearchTreeProjects(tree) ?? [])
        .OfType<ResearchProject>()
        .Select(static project =>
        {
            Hub.ResearchManager.ResolveReferences(project);
            return project;
        });

    /// <summary>The player could begin it now.</summary>
    public static bool CanResearch(ResearchProject project) => !project.IsSynthetic && project.GetActionStatus(ActionType.Upgrade) == ActionStatus.Ready
        && project.GetActionCost(ActionType.Upgrade) is { } costs && costs.All(static cost => cost.CanAfford);

    /// <summary>What is finished shows what it gave last.</summary>
    public void EvaluateCosmeticResearch()
    {
        Cosmetic = null;
        var project = ResearchProject;
        if (project.IsSynthetic)
            return;

        var level = project.Levels.ElementAtOrDefault(project.IsMaxLevel ? project.CurrentLevel - 1 : project.CurrentLevel);
        foreach (var reward in level?.Rewards.Where(static reward => reward.ItemType == InventoryItemType.InventoryCosmetics) ?? [])
        {
            Hub.InventoryManager.ResolveReference(reward, null);
            if ((Cosmetic = reward.Cosmetic) != null)
                return;
        }

        Debug.LogErrorFormat("{0}::Failed to get Cosmetic for Research Project! Project - {1}, Level - {2}", GetType().FullName, project.Id, project.CurrentLevel);
    }
}
