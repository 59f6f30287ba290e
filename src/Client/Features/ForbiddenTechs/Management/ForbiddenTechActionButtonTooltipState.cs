namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Why it can't be done now.</summary>
public enum ForbiddenTechActionButtonTooltipState
{
    None = -1, EquipShipNotDocked, EquipFTSlotLocked, UnequipSlotNotDocked, SwapShipNotDocked
}
