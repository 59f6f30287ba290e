namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Where a tech is built in.</summary>
public enum ForbiddenTechEquipState
{
    NotEquipped, EquippedShipInFleet, EquippedShipInHangar
}
