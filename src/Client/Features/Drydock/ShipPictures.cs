#nullable enable
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.UI;

namespace Vantro.Orvex.Ships;

/// <summary>The small pictures of ships.</summary>
public static class ShipPictures
{
    const long NoArt = -1;

    /// <param name="artId">-1 for an empty place.</param>
    public static void ShowShip(this ImageResourceLoader? place, long artId)
    {
        if (place == null)
            return;

        var definition = artId == NoArt ? null : Hub.AssetBundles.AssetLookup.FindDefinition<ShipThumbnailDefinition>(artId);
        if (definition == null)
            place.Clear(false);
        else
            place.Set(definition.Resource, false);
    }

    public static void ShowShip(this ImageResourceLoader? place, Vantro.OrvexServer.Models.IShip? ship) => place.ShowShip(ship?.Hull?.IdRefs?.ArtId ?? NoArt);
}
