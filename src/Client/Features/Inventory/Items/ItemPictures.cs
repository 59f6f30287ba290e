using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>Which picture belongs to a thing. They stand in content/resources/Inventory/Pictures.xml.</summary>
static class ItemPictures
{
    public static void Show(ImageSelector? image, InventoryItem item)
    {
        if (image != null)
            image.Identifier = NameOf(item);
    }

    /// <summary>Packages and tokens share their art with what they hold, but look like what they are.</summary>
    static string NameOf(InventoryItem item) => item.ClientSideType switch
    {
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => $"chests/lootchest_{item.IdRefs?.ArtId}",
        InventoryItemType.InventoryMissionAccess => "mission_access",
        InventoryItemType.InventoryConnectionUnlock => "unlockPath",
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => $"people/tile_{item.IdRefs?.ArtId}",
        InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => $"forbiddentech/token_{item.IdRefs?.ArtId}",
        InventoryItemType.InventoryCosmetics when item.Cosmetic is { } look => NameOf(look),
        _ => $"{item.ItemType.ToIdLookup()}/icon_{item.IdRefs?.ArtId}"
    };

    /// <summary>Portraits and frames are shown as they are where there is room for that.</summary>
    static string NameOf(Cosmetic look) => look.Type switch
    {
        CosmeticType.HailingFrequency => $"cosmetic/greeting_{look.IdRefs?.ArtId}",
        CosmeticType.ShipSkin => $"cosmetic/look_{(int)look.Slot}",
        _ => $"cosmetic/type_{(int)look.Type}"
    };
}
