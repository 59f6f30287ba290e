using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Cosmetics;

/// <summary>The models of whole ships in the looks that they wear, and the pictures of those looks.</summary>
public static partial class ShipCosmeticsUtils
{
    /// <summary>Stands in for hulls without a model.</summary>
    const long FallbackShipId = 23;

    static string? FullName => typeof(ShipCosmeticsUtils).FullName;

    /// <summary>The looks that the player owns and a hull can wear. Those of weapons fit every hull.</summary>
    /// <param name="cosmeticSlot">Unknown for all.</param>
    public static List<Cosmetic> GetOwnedCosmeticsForHullId(long hullId, Cosmetic.CosmeticSlot cosmeticSlot)
    {
        var inventory = OrvexApp.Service<InventoryService>();
        if (inventory.GetAllCosmetics() is not { } items)
        {
            Debug.LogErrorFormat("{0}:: Failed to get Cosmetics Inventory", FullName);
            return [];
        }

        var owned = new List<Cosmetic>();
        foreach (var item in items)
        {
            // An item may come without its cosmetic, so it is resolved here and tested again
            // below; one that stays null is left out, as is a null item.
            if (item is { Cosmetic: null })
                inventory.ResolveReference(item, null);
            if (item?.Cosmetic is { Type: CosmeticType.ShipSkin } cosmetic && Fits(cosmetic) && (cosmeticSlot == Cosmetic.CosmeticSlot.Unknown || cosmeticSlot == cosmetic.Slot))
                owned.Add(cosmetic);
        }

        return owned;

        // Only these three slots tie a look to one hull. A Ship_Hull look with HullId 5 is refused
        // for hull 7, while a Ship_Projectile look with the same HullId passes.
        bool Fits(Cosmetic cosmetic) =>
            cosmetic.Slot is not (Cosmetic.CosmeticSlot.Ship_Hull or Cosmetic.CosmeticSlot.Ship_Cloaking or Cosmetic.CosmeticSlot.Ship_Ability_Refit) || cosmetic.HullId == hullId;
    }

    /// <summary>
    /// The first hull stands for the whole fleet. Its own art is used with DefaultNoSkinID when no
    /// cosmetic sits in the Ship_Hull slot; a null fleet or a first hull without IdRefs logs an
    /// error and gives false.
    /// </summary>
    public static bool TryGetShipResource(FleetDeployedData? fleet, [NotNullWhen(true)] out AssetBundleResource? resource)
    {
        resource = null;
        if (fleet == null)
            Debug.LogErrorFormat("{0}:: FleetDeployedData is null, cannot get ship resource.", FullName);
        else if (fleet.Hulls.FirstOrDefault()?.IdRefs is not { } refs)
            Debug.LogErrorFormat("{0}:: Invalid FleetDeployedData, cannot get resource.", FullName);
        else
            return fleet.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var cosmetic)
                ? TryGetShipCosmeticResource(refs.ArtId, cosmetic, out resource)
                : TryGetShipResource(refs.ArtId, DefaultNoSkinID, out resource);
        return false;
    }

    public static bool TryGetShipResource(Ship? ship, [NotNullWhen(true)] out AssetBundleResource? resource)
    {
        resource = null;
        if (ship?.Hull?.IdRefs is not { } refs)
        {
            Debug.LogErrorFormat("{0}:: Invalid ship, cannot get resource.", FullName);
            return false;
        }

        return ship.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var cosmetic)
            ? TryGetShipCosmeticResource(refs.ArtId, cosmetic, out resource)
            : TryGetShipResource(refs.ArtId, DefaultNoSkinID, out resource);
    }

    /// <summary>A cosmetic that is no look of a hull changes nothing.</summary>
    public static bool TryGetShipCosmeticResource(long hullArtId, long cosmeticId, [NotNullWhen(true)] out AssetBundleResource? resource) =>
        TryGetShipResource(hullArtId, Specs.GetCosmetic(cosmeticId) is { Slot: Cosmetic.CosmeticSlot.Ship_Hull, IdRefs: { } refs } ? refs.ArtId : DefaultNoSkinID, out resource);

    /// <summary>
    /// shipSkinId is the art id of a skin, not a cosmetic's id: it goes to the skin lookup as it
    /// is, whereas TryGetShipCosmeticResource translates first.
    /// </summary>
    public static bool TryGetShipHullResource(long hullId, long shipSkinId, [NotNullWhen(true)] out AssetBundleResource? resource)
    {
        resource = null;
        if (Specs.GetHull(hullId)?.IdRefs is { } refs)
            return TryGetShipResource(refs.ArtId, shipSkinId, out resource);

        Debug.LogErrorFormat("GetShipResource:: Failed to hullSpec for Id {0}", hullId);
        return false;
    }

    /// <summary>The full model; that of another ship for a hull without one.</summary>
    public static bool TryGetShipResource(long hullArtId, long shipSkinId, [NotNullWhen(true)] out AssetBundleResource? resource)
    {
        // The called overload needs a scale by reference and overwrites it; the value is dropped
        // here.
        var scale = DefaultScale;
        var known = Bundles.AssetLookup.FindDefinition<ShipDefinition>(hullArtId) != null;
        // Only the hull is replaced, so a skin that is found still gives its own model. Without a
        // skin, an unknown hull art id 99 gives the model of ship 23.
        return TryGetShipResource(known ? hullArtId : FallbackShipId, shipSkinId, false, ref scale, out resource);
    }

    /// <summary>The picture of a look in lists.</summary>
    public static bool TryGetShipCosmeticArt(Cosmetic.CosmeticSlot cosmeticSlot, long artId, [NotNullWhen(true)] out AssetBundleResource? resource)
    {
        resource = null;
        var lookup = Bundles.AssetLookup;
        AssetDefinition? definition;
        switch (cosmeticSlot)
        {
            // Refits have their pictures among those of hull skins, while cloaks have a kind of
            // their own.
            case Cosmetic.CosmeticSlot.Ship_Hull or Cosmetic.CosmeticSlot.Ship_Ability_Refit:
                definition = lookup.FindDefinition<ShipSkinArtDefinition>(artId);
                break;
            case Cosmetic.CosmeticSlot.Ship_Projectile:
                definition = lookup.FindDefinition<ShipProjectileArtDefinition>(artId);
                break;
            case Cosmetic.CosmeticSlot.Ship_Cloaking:
                definition = lookup.FindDefinition<ShipCloakingArtDefinition>(artId);
                break;
            default:
                Debug.LogErrorFormat("{0}::Unexpected Slot type: {1}", FullName, cosmeticSlot);
                return false;
        }

        if (definition == null)
            Debug.LogErrorFormat("{0}::Failed to get the picture of {1} for : {2}", FullName, cosmeticSlot, artId);
        else
            resource = definition.Resource;
        // A definition whose resource is null also ends in false, but without a log entry.
        return resource != null;
    }

    /// <summary>The model of a cloak or a refit, which aren't colours but things that lie on the ship.</summary>
    public static bool TryGetFitting(Cosmetic? cosmetic, [NotNullWhen(true)] out AssetBundleResource? model)
    {
        // The same art id leads to two things: here to a model among the ship skins, in
        // TryGetShipCosmeticArt to the picture. A null cosmetic or another slot gives null without
        // logging.
        model = cosmetic is { Slot: Cosmetic.CosmeticSlot.Ship_Cloaking or Cosmetic.CosmeticSlot.Ship_Ability_Refit }
            ? Bundles.AssetLookup.FindDefinition<ShipSkinDefinition>(cosmetic.IdRefs.ArtId)?.Resource
            : null;
        return model is { IsEmpty: false };
    }

    /// <summary>Null for a ship as it was built.</summary>
    public static Cosmetic? GetRefit(Ship? ship) => GetWorn(ship, Cosmetic.CosmeticSlot.Ship_Ability_Refit);

    /// <inheritdoc cref="GetRefit"/>
    public static Cosmetic? GetWorn(Ship? ship, Cosmetic.CosmeticSlot slot) => ship != null && ship.TryGetCosmeticForSlot(slot, out var worn) ? Specs.GetCosmetic(worn) : null;

    /// <summary>What a look costs in its own currency, or else its first price. None when it costs nothing.</summary>
    public static ResourceCostData? GetCosmeticResearchUpgradePrimaryCost(IList<ResourceCostData>? costs) =>
        costs?.FirstOrDefault(static cost => cost.SubType == ResourceSubtype.CosmeticsShard) ?? costs?.FirstOrDefault();
}
