using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Finds out what can be done with the selected tech and the selected ship.</summary>
public class ForbiddenTechManagementStateHandler(ForbiddenTechManagementContext? context)
{
    ForbiddenTechManagementContext? _forbiddenTechManagementContext = context;

    public bool TechUnlocked { get; private set; }
    public bool SlotUnlocked { get; private set; }
    public bool IsShipDocked { get; private set; }

    /// <summary>Whichever ship has the selected tech is at home.</summary>
    public bool ShipEquippedWithSelectedTechDocked { get; private set; }

    /// <summary>The selected ship, or the one that has the selected tech.</summary>
    public bool IsAnyShipDamaged { get; private set; }
    public bool IsSelectedShipEquipped { get; private set; }
    public bool IsShipEquippedWithSelectedTech { get; private set; }
    public bool IsSelectedTechEquipped { get; private set; }
    public ResourceData? SelectedTechRemovalCostData { get; private set; }
    public ResourceData? EquippedTechInShipRemovalCostData { get; private set; }

    static ForbiddenTechManager Techs => ForbiddenTechManager.Instance;

    public void UpdateContext(ForbiddenTechManagementContext? context)
    {
        Clear();
        _forbiddenTechManagementContext = context;
    }

    public void Clear()
    {
        TechUnlocked = SlotUnlocked = IsShipDocked = ShipEquippedWithSelectedTechDocked = IsAnyShipDamaged = IsSelectedShipEquipped = IsShipEquippedWithSelectedTech = IsSelectedTechEquipped = false;
        SelectedTechRemovalCostData = EquippedTechInShipRemovalCostData = null;
    }

    public void UpdateActionButtonsState(Ship? selectedShip, ForbiddenTech? selectedTech)
    {
        Clear();
        TechUnlocked = selectedTech is { IsLocked: false };
        UpdateSelectedShipInfo(selectedShip, selectedTech);
        if (TechUnlocked)
            UpdateSelectedForbiddenTechInfo(selectedTech!);
    }

    public ForbiddenTechActionButtonsState GetActionButtonState() =>
        !TechUnlocked ? ForbiddenTechActionButtonsState.Acquire
        : IsSelectedShipEquipped ? IsShipEquippedWithSelectedTech ? ForbiddenTechActionButtonsState.Unequip : ForbiddenTechActionButtonsState.Swap
        : IsSelectedTechEquipped ? ForbiddenTechActionButtonsState.EquipWithCost : ForbiddenTechActionButtonsState.EquipNoCost;

    public ForbiddenTechActionButtonTooltipState GetActionButtonsTooltipState(ForbiddenTechActionButtonsState state)
    {
        if (state is ForbiddenTechActionButtonsState.Acquire or ForbiddenTechActionButtonsState.None)
            return ForbiddenTechActionButtonTooltipState.None;

        var isEquipping = state is ForbiddenTechActionButtonsState.EquipNoCost or ForbiddenTechActionButtonsState.EquipWithCost;
        if (IsShipDocked && ShipEquippedWithSelectedTechDocked)
            return isEquipping && !SlotUnlocked ? ForbiddenTechActionButtonTooltipState.EquipFTSlotLocked
                : IsAnyShipDamaged ? ForbiddenTechActionButtonTooltipState.ShipDamaged
                : ForbiddenTechActionButtonTooltipState.None;

        return isEquipping ? ForbiddenTechActionButtonTooltipState.EquipShipNotDocked
            : state == ForbiddenTechActionButtonsState.Unequip ? ForbiddenTechActionButtonTooltipState.UnequipSlotNotDocked
            : ForbiddenTechActionButtonTooltipState.SwapShipNotDocked;
    }

    public bool IsSelectedShipAvailable() => _forbiddenTechManagementContext?.CurrentFleetElement is { IsDeployed: false };

    /// <summary>True also when no ship has it, or one that flies in no fleet.</summary>
    public bool IsShipWithSelectedTechAvailable() =>
        _forbiddenTechManagementContext?.CurrentElement?.ForbiddenTech is { } tech
        && (Techs.GetForbiddenTechEquippedState(tech.Id) != ForbiddenTechEquipState.EquippedShipInFleet || Techs.GetFleetDataByForbiddenTechId(tech.Id) is { IsDeployed: false });

    void UpdateSelectedShipInfo(Ship? ship, ForbiddenTech? tech)
    {
        if (ship != null)
            UpdateSelectedShipSlotInfo(tech, ship.HasForbiddenTechSlots ? ship.ForbiddenTechSlots.First() : null);
    }

    void UpdateSelectedShipSlotInfo(ForbiddenTech? tech, EntitySlot? slot)
    {
        SlotUnlocked = slot != null;
        IsSelectedShipEquipped = slot?.SlotItemId is not (null or 0);
        if (IsSelectedShipEquipped && tech != null)
        {
            IsShipEquippedWithSelectedTech = slot!.SlotItemId == tech.Id;
            EquippedTechInShipRemovalCostData = Techs.GetRemovalResourceData(slot.SlotItemId!.Value);
        }

        ShipEquippedWithSelectedTechDocked = IsShipWithSelectedTechAvailable();
        IsShipDocked = IsSelectedShipAvailable();
        IsAnyShipDamaged = _forbiddenTechManagementContext?.CurrentFleetElement is { IsDamaged: true } || tech != null && Techs.GetFleetDataByForbiddenTechId(tech.Id) is { IsDamaged: true };
    }

    void UpdateSelectedForbiddenTechInfo(ForbiddenTech tech)
    {
        IsSelectedTechEquipped = Techs.GetForbiddenTechEquippedState(tech.Id) != ForbiddenTechEquipState.NotEquipped;
        SelectedTechRemovalCostData = IsSelectedTechEquipped ? Techs.GetRemovalResourceData(tech) : null;
    }
}
