namespace Vantro.Orvex.Ships;

/// <summary>The small pictures of ships, in the colours that they wear.</summary>
public static class ShipPictures
{
    /// <returns>None for an empty place.</returns>
    public static AssetBundleResource? Find(IShip? ship)
    {
        var worn = (ship as FleetPlayerData)?.Ship ?? ship as Ship;
        if (worn?.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var look) == true && SpecManager.Instance.GetCosmetic(look)?.IdRefs is { } refs
            && ShipCosmeticsUtils.TryGetShipCosmeticArt(Cosmetic.CosmeticSlot.Ship_Hull, refs.ArtId, out var picture))
            return picture;
        return FindHull(ship?.Hull);
    }

    public static void ShowShip(this ImageResourceLoader? place, IShip? ship) => Show(place, Find(ship));

    /// <summary>Shows a ship of that hull as it comes from the shipyard.</summary>
    /// <returns>Whether there is a picture of it.</returns>
    public static bool ShowHull(this ImageResourceLoader? place, HullSpec? hull)
    {
        var picture = FindHull(hull);
        Show(place, picture);
        return picture != null;
    }

    /// <summary>Shows a ship by the art id of its hull.</summary>
    /// <returns>Whether there is one.</returns>
    public static bool ShowArt(this ImageResourceLoader place, long artId)
    {
        var picture = AssetDefinition.Find<ShipThumbnailDefinition>(artId)?.Resource;
        Show(place, picture);
        return picture != null;
    }

    static AssetBundleResource? FindHull(HullSpec? hull) =>
        hull?.IdRefs is { } refs ? AssetDefinition.Find<ShipThumbnailDefinition>(refs.ArtId)?.Resource : null;

    static void Show(ImageResourceLoader? place, AssetBundleResource? picture)
    {
        if (place == null)
            return;

        if (picture == null)
            place.Clear(false);
        else
            place.Set(picture, false);
    }
}
