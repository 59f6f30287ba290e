namespace Vantro.Orvex.Cosmetics;

/// <summary>Shows a look on the ship that tries it on.</summary>
public abstract class ShipCosmeticsViewController<T> : ViewController<T> where T : class
{
    /// <summary>Stands in the text id for a ship as it was built.</summary>
    const string NoLook = "none";
    const int NoRarity = -1;

    [Stored] protected ShipCosmeticsLocaleSettings _shipCosmeticsLocaleSettings;
    [Stored] ShipCosmeticTitleWidget _shipCosmeticTitleWidget;
    [Stored] ShipCosmeticProjectileImageWidget _projectileImageWidget;

    protected override void AboutToHide()
    {
        _shipCosmeticTitleWidget.Drop();
        _projectileImageWidget.Drop();
    }

    /// <param name="cosmetic">None for the ship as it was built.</param>
    /// <param name="slot">Shots are shown alone.</param>
    protected void ShowLook(Cosmetic? cosmetic, Cosmetic.CosmeticSlot slot, long hullId, FleetPlayerData? fleet)
    {
        _shipCosmeticTitleWidget.Present(null, new ShipCosmeticTitleWidgetContext((int?)cosmetic?.Rarity ?? NoRarity, cosmetic?.IdRefs.LocaId ?? (object)NoLook));
        var isShot = slot == Cosmetic.CosmeticSlot.Ship_Projectile;
        _projectileImageWidget.SetShown(isShot);
        _projectileImageWidget.Present(null, isShot ? new ShipCosmeticProjectileImageWidgetContext(cosmetic) : null);
        if (ShipStage.Newest.OrNull() is not ShipAssetPreviewComponent preview)
            return;

        if (isShot)
        {
            preview.LoadEmptyShip();
            return;
        }

        // What isn't tried on stays as the ship wears it.
        var skin = slot == Cosmetic.CosmeticSlot.Ship_Hull ? cosmetic : ShipCosmeticsUtils.GetWorn(fleet?.Ship, Cosmetic.CosmeticSlot.Ship_Hull);
        var fitting = slot == Cosmetic.CosmeticSlot.Ship_Ability_Refit || cosmetic is { Slot: Cosmetic.CosmeticSlot.Ship_Cloaking } ? cosmetic : ShipCosmeticsUtils.GetRefit(fleet?.Ship);
        preview.LoadShip(hullId, skin?.IdRefs.ArtId ?? ShipCosmeticsUtils.DefaultNoSkinID, fleet, fitting);
    }
}
