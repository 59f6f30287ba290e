namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What is in a ship, what is to take its place, and what that costs.</summary>
public class ForbiddenTechSwapPopupContext
{
    ForbiddenTechSwapPopupContext(FleetPlayerData fleet, InventoryItem current, InventoryItem next)
    {
        (SelectedFleet, ForbiddenTechCurrentItem, ForbiddenTechNewItem) = (fleet, current, next);
        var techs = ForbiddenTechManager.Instance;
        LeftItemRemovalResourceData = techs.GetRemovalResourceData(current.ForbiddenTech);
        if (IsNewItemInShip)
            RightItemRemovalResourceData = techs.GetRemovalResourceData(next.ForbiddenTech);
    }

    public FleetPlayerData SelectedFleet { get; }
    public InventoryItem ForbiddenTechCurrentItem { get; }
    public InventoryItem ForbiddenTechNewItem { get; }

    /// <summary>Null when it is free.</summary>
    public ResourceData? LeftItemRemovalResourceData { get; }

    /// <summary>Null also when no ship has it.</summary>
    public ResourceData? RightItemRemovalResourceData { get; }

    public bool IsNewItemInShip => ForbiddenTechNewItem.ForbiddenTech is { } tech && ForbiddenTechManager.Instance.GetForbiddenTechEquippedState(tech.Id) != ForbiddenTechEquipState.NotEquipped;

    public static ForbiddenTechSwapPopupContext GenerateContext(FleetPlayerData fleet, InventoryItem current, InventoryItem next) => new(fleet, current, next);
}
