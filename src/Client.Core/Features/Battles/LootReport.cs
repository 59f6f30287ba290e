using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What a battle has brought.</summary>
public class LootReport
{
    public LootReport()
    {
    }

    public LootReport(List<ResourceData> resources) => Resources = resources;

    public List<ResourceData> Resources { get; } = [];
    public List<InventoryItem> ChestItems { get; } = [];

    public void AddChestItem(InventoryItem chestItem) => ChestItems.Add(chestItem);
}
