namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Why a forbidden tech can't be built into the ship, or taken out, now.</summary>
public enum ForbiddenTechActionButtonTooltipState
{
    None = -1, EquipShipNotDocked, EquipFTSlotLocked, UnequipSlotNotDocked, SwapShipNotDocked, ShipDamaged
}
