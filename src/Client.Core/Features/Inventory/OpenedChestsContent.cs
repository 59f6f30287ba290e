using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>What came out of so many chests.</summary>
public readonly struct OpenedChestsContent(int newChestCount, List<InventoryItem> newItemList)
{
    public readonly int chestCount = newChestCount;
    public readonly List<InventoryItem> itemList = newItemList;
}
