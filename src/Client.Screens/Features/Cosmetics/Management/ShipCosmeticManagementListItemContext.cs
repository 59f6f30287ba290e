namespace Vantro.Orvex.Cosmetics;

/// <summary>A choice for a ship: a look that the player has, none, or the way to more of them with one that they could get.</summary>
public record ShipCosmeticManagementListItemContext(FleetPlayerData FleetPlayerData, ShipCosmeticManagementListItemContext.ListItemType CurrentListItemType,
    Cosmetic.CosmeticSlot CosmeticSlot, Cosmetic? Cosmetic = null)
{
    public enum ListItemType
    {
        NoCosmetic, Cosmetic, MoreCosmetics
    }

    /// <summary>The ship wears it now.</summary>
    public bool IsApplied => CurrentListItemType != ListItemType.MoreCosmetics
        && (FleetPlayerData.Ship is { } ship && ship.TryGetCosmeticForSlot(CosmeticSlot, out var applied) ? applied == Cosmetic?.Id : Cosmetic == null);
}
