#nullable enable
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

public class OfficerManager
{
    /// <summary>The officer himself, or the one that an item stands for.</summary>
    public static bool TryMulticastOfficer(object? entry, out Officer? officer)
    {
        officer = entry as Officer
            ?? (entry is InventoryItem { ItemType: InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard } item ? item.Officer : null);
        return officer != null;
    }
}
