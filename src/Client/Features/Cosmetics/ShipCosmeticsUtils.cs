using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Cosmetics;

/// <summary>What ships look like by the choice of their owners.</summary>
public static partial class ShipCosmeticsUtils
{
    public const long DefaultNoSkinID = -1;

    const float DefaultScale = 0.05f;

    static SpecManager Specs => SpecManager.Instance;
    static AssetBundles Bundles => Hub.AssetBundles;

    /// <summary>The model of a hull, or of the skin that it wears.</summary>
    /// <param name="shipSkinId">-1 for none.</param>
    /// <param name="isSlimResource">The lighter model, where there is one.</param>
    /// <param name="scale">Its size in the view of a system.</param>
    public static bool TryGetShipResource(long hullArtId, long shipSkinId, bool isSlimResource, ref float scale, [NotNullWhen(true)] out AssetBundleResource? resource)
    {
        (scale, resource) = (DefaultScale, null);
        var lookup = Bundles.AssetLookup;
        var ship = lookup.FindDefinition<ShipDefinition>(hullArtId);
        if (ship == null)
        {
            Debug.LogErrorFormat("GetShipResource:: Failed to ship definition for Id {0}", hullArtId);
            return false;
        }

        (scale, resource) = (ship.ShipSystemScale, isSlimResource && ship.SlimShip is { IsEmpty: false } ? ship.SlimShip : ship.Resource);
        if (shipSkinId == DefaultNoSkinID)
            return resource is { IsEmpty: false };

        var skin = lookup.FindDefinition<ShipSkinDefinition>(shipSkinId);
        if (skin == null)
            Debug.LogErrorFormat("GetShipResource:: Failed to find skin definition for Id {0}", shipSkinId);
        else if ((isSlimResource && skin.SlimShip is { IsEmpty: false } ? skin.SlimShip : skin.Resource) is { IsEmpty: false } skinned)
            (scale, resource) = (skin.ShipSystemScale, skinned);
        else
            Debug.LogErrorFormat("GetShipResource:: No resource specified for skin definition {0}, returning base resource", shipSkinId);
        return resource is { IsEmpty: false };
    }
}
