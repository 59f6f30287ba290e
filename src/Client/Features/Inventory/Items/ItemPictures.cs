namespace Vantro.Orvex.Inventories;

/// <summary>
/// Which picture belongs to a thing. They stand in content/resources/Inventory/Pictures.xml, with one for all of a kind that have none of their own; the
/// build makes the large ones of them.
/// </summary>
static class ItemPictures
{
    public static AssetBundleResource? AnyLarge => AssetDefinition.Find<InventoryItemDefinition>(InventoryItemDefinition.AnyItem)?.Resource;

    public static void Show(ImageSelector? image, InventoryItem item)
    {
        if (image == null)
            return;

        var (picture, art) = NameOf(item);
        image.OverrideBaseIdentifier(picture);
        image.SetIdentifierParams(art);
    }

    /// <summary>Finds the large picture: a look of a ship as it looks, and an officer on a card.</summary>
    public static (AssetBundleResource? Picture, AssetBundleResource? Material) FindLarge(InventoryItem item)
    {
        if (item.Cosmetic is { Type: CosmeticType.ShipSkin, IdRefs: { } look } && ShipCosmeticsUtils.TryGetShipCosmeticArt(item.Cosmetic.Slot, look.ArtId, out var worn))
            return (worn, null);

        var lookup = Hub.AssetBundles.AssetLookup;
        if (item.ItemType is InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard && lookup.FindDefinition<CharacterGachaCardDefinition>(item.IdRefs?.ArtId ?? 0) is { } card)
            return (card.Resource, null);

        var kind = item.ItemType.ToIdLookup();
        var art = item.Cosmetic is { } cosmetic ? ((int)cosmetic.Type).ToString()
            : item.IdRefs is not { } ids ? "0"
            : string.IsNullOrEmpty(ids.ArtFileReference) ? ids.ArtId.ToString()
            : ids.ArtFileReference;
        var found = item.Cosmetic?.Type == CosmeticType.HailingFrequency ? lookup.FindDefinition<InventoryItemDefinition>($"cosmetic/greeting_{item.IdRefs?.ArtId}") : null;
        found ??= lookup.FindDefinition<InventoryItemDefinition>($"{kind}/item_{art}")
            ?? lookup.FindDefinitionWithFallbackID<InventoryItemDefinition>(kind + "/item_{0}", InventoryItemDefinition.AnyItem);
        return (found?.Resource, found?.CustomMaterial);
    }

    /// <summary>Packages and tokens share their art with what they hold, but look like what they are.</summary>
    static (string Picture, long Art) NameOf(InventoryItem item)
    {
        var art = item.IdRefs?.ArtId ?? 0;
        return item.ClientSideType switch
        {
            InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => ("chests/lootchest_{0}", art),
            InventoryItemType.InventoryMissionAccess => ("mission_access", 0),
            InventoryItemType.InventoryConnectionUnlock => ("unlockPath", 0),
            InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => ("people/tile_{0}", art),
            InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => ("forbiddentech/token_{0}", art),
            InventoryItemType.InventoryCosmetics when item.Cosmetic is { } look => NameOf(look),
            _ => (item.ItemType.ToIdLookup() + "/icon_{0}", art)
        };
    }

    /// <summary>Portraits and frames are shown as they are where there is room for that.</summary>
    static (string Picture, long Art) NameOf(Cosmetic look) => look.Type switch
    {
        CosmeticType.HailingFrequency => ("cosmetic/greeting_{0}", look.IdRefs?.ArtId ?? 0),
        CosmeticType.ShipSkin => ("cosmetic/look_{0}", (int)look.Slot),
        _ => ("cosmetic/type_{0}", (int)look.Type)
    };
}
