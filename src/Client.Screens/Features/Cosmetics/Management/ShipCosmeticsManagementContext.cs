using System.Collections.Generic;
using System.Linq;
using ListItemType = Vantro.Orvex.Cosmetics.ShipCosmeticManagementListItemContext.ListItemType;

namespace Vantro.Orvex.Cosmetics;

/// <summary>What a ship can wear, a list for each kind of look.</summary>
public class ShipCosmeticsManagementContext(FleetPlayerData fleetPlayerData) : ShipCosmeticTabs
{
    public FleetPlayerData FleetPlayerData => fleetPlayerData;

    /// <summary>Each begins with the ship as it was built and ends with the way to more.</summary>
    public List<ShipCosmeticManagementListItemContext>[] ListItemContexts { get; private set; } = [];
    public List<ShipCosmeticManagementListItemContext> SelectedList => OfSelectedTab(ListItemContexts) ?? [];

    protected override void CreateLists(List<ResearchTreeSpec> trees) => ListItemContexts = [.. trees.Select((tree, tab) => ListOf(tree, GetCosmeticSlotForTab(tab)))];

    /// <summary>The tabs stand in the order of the slots.</summary>
    static Cosmetic.CosmeticSlot GetCosmeticSlotForTab(int tabIndex) =>
        Cosmetic.CosmeticSlot.Ship_Hull + tabIndex is var slot and <= Cosmetic.CosmeticSlot.Ship_Ability_Refit ? slot : Cosmetic.CosmeticSlot.Unknown;

    List<ShipCosmeticManagementListItemContext> ListOf(ResearchTreeSpec tree, Cosmetic.CosmeticSlot slot) =>
    [
        new(fleetPlayerData, ListItemType.NoCosmetic, slot),
        .. ShipCosmeticsUtils.GetOwnedCosmeticsForHullId(fleetPlayerData.HullID, slot)
            .OrderBy(static cosmetic => cosmetic.Rarity)
            .Select(cosmetic => new ShipCosmeticManagementListItemContext(fleetPlayerData, ListItemType.Cosmetic, slot, cosmetic)),
        new(fleetPlayerData, ListItemType.MoreCosmetics, slot, NextOf(tree))
    ];

    /// <summary>A look for this ship that the player could still get. What they can pay for comes first.</summary>
    Cosmetic? NextOf(ResearchTreeSpec tree) => CosmeticResearchProjectContext.ProjectsOf(tree)
        .Where(static project => !project.IsSynthetic && !project.IsMaxLevel)
        .OrderByDescending(CosmeticResearchProjectContext.CanResearch)
        .Select(static project => new CosmeticResearchProjectContext(project).Cosmetic)
        .FirstOrDefault(cosmetic => cosmetic != null && (cosmetic.Slot == Cosmetic.CosmeticSlot.Ship_Projectile || cosmetic.HullId == fleetPlayerData.HullID));
}
