namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What can be done with the selected tech and the selected ship.</summary>
public enum ForbiddenTechActionButtonsState
{
    None = -1, Acquire, EquipNoCost, EquipWithCost, Unequip, Swap
}
