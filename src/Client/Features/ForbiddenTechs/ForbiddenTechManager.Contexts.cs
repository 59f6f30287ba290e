/*
 * Gives the two large screens and the details popup the contexts they draw from. The management
 * and showcase contexts are made on the first request, kept in fields, and refreshed in place
 * after that, so a screen gets the same object back with its selection. The popup context is built
 * anew on each call, from a synthetic tech at top level and tier.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What its screens show. Both large ones find their last choice again.</summary>
public partial class ForbiddenTechManager
{
    /// <summary>
    /// Asked for as the hull id when there is no selected fleet or it has no hull.
    /// </summary>
    const long NoHull = -1;

    ForbiddenTechManagementContext? _managementContext;
    ForbiddenTechShowcaseContext? _showcaseContext;

    /// <summary>
    /// A new list on each read, empty when the inventory is missing. Reordering it leaves the
    /// inventory alone, but the items in it are shared.
    /// </summary>
    static List<InventoryItem> Techs => InventoryManager.Instance.GetInventory(InventoryId.ForbiddenTech)?.Items.ToList() ?? [];

    public ForbiddenTechManagementContext GetManagementSectionContext(FleetPlayerData? selectedFleet)
    {
        // Comes first, so that equip states looked up while the context is built or refreshed come
        // from current slots.
        UpdateEquippedForbiddenTechs();
        if (_managementContext != null)
            UpdateManagementContext(selectedFleet, forceFleetRefresh: false);
        else
            _managementContext = new ForbiddenTechManagementContext(GetFleetsWithForbiddenTechSlots(force: false), selectedFleet, Techs, _sortingPredicates,
                Service?.GetHudResourceData(selectedFleet?.Hull?.Id ?? NoHull) ?? []);
        return _managementContext;
    }

    /// <param name="selectedFleet">Null keeps the one that is selected.</param>
    public void UpdateManagementContext(FleetPlayerData? selectedFleet, bool forceFleetRefresh) =>
        _managementContext?.UpdateContext(GetFleetsWithForbiddenTechSlots(forceFleetRefresh), selectedFleet, Techs);

    public ForbiddenTechShowcaseContext GetShowcaseSectionContext(InventoryItem? selectedItem)
    {
        if (_showcaseContext == null)
            _showcaseContext = new ForbiddenTechShowcaseContext(selectedItem, Service?.GetHudResourceData(null) ?? []);
        else
            _showcaseContext.UpdateContext(selectedItem);
        return _showcaseContext;
    }

    /// <summary>The tech at its best, whatever the player's own is like.</summary>
    public ForbiddenTechDetailsPopupContext? CreateForbiddenTechDetailsPopUpContext(ForbiddenTech? forbiddenTech) =>
        forbiddenTech?.ForbiddenTechSpec is { } spec && CreateSyntheticForbiddenTech(forbiddenTech.Id, spec.GetMaxLevel(), spec.TierMax) is { } best
            ? new ForbiddenTechDetailsPopupContext(best,
                ForbiddenTechBuffRowContext.GenerateBuffListContext(best, ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone),
            ForbiddenTechBuffDotContext.GenerateBuffDotListContext(best))
            : null;

    public void ShowDetailsPopUp(InventoryItem? item)
    {
        // Opens nothing when the item is null, carries no forbidden tech, or has no spec to build
        // the copy from.
        if (CreateForbiddenTechDetailsPopUpContext(item?.ForbiddenTech) is { } context)
            UIManager.Instance.ShowForbiddenTechDetailsPopup(context);
    }
}
