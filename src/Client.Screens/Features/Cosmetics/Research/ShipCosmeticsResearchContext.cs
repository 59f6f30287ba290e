using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Cosmetics;

/// <summary>The looks that the player can research; first come those that can be paid now and are for own ships.</summary>
public class ShipCosmeticsResearchContext : ShipCosmeticTabs
{
    /// <summary>The tab of the refits, to which the armoury leads.</summary>
    public const int RefitsTab = 3;

    readonly HashSet<long> _cachedPlayerHullIds = [];
    List<CosmeticResearchProjectContext>[] _cosmeticResearchProjectContexts = [];

    public List<CosmeticResearchProjectContext> GetSelectedTabResearchContexts() => OfSelectedTab(_cosmeticResearchProjectContexts) ?? [];

    protected override void CreateLists(List<ResearchTreeSpec> trees)
    {
        _cachedPlayerHullIds.Clear();
        _cachedPlayerHullIds.UnionWith(FleetsManager.Instance.GetAllPlayerShips().Select(static ship => ship.HullId));
        _cosmeticResearchProjectContexts = [.. trees.Select(tree => CosmeticResearchProjectContext.ProjectsOf(tree)
            .Select(static project => new CosmeticResearchProjectContext(project)).OrderBy(Rank).ThenBy(static context => context.Rarity).ToList())];
    }

    /// <summary>What can be had at once and worn, then what can be had, what can't yet, what the player has, and the sign that there is more.</summary>
    int Rank(CosmeticResearchProjectContext context) => context.ResearchProject.IsSynthetic ? 4
        : context.IsResearchComplete ? 3
        : !CosmeticResearchProjectContext.CanResearch(context.ResearchProject) ? 2
        : context.Cosmetic is { } cosmetic && (cosmetic.HullId < 0 || _cachedPlayerHullIds.Contains(cosmetic.HullId)) ? 0
        : 1;
}
