#nullable disable
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What a battle has brought.</summary>
public class LootReport
{
    public LootReport()
    {
    }

    public LootReport(List<ResourceData> resources) => (Resources, ChestItems) = (resources, []);

    public List<ResourceData> Resources { get; }
    public List<InventoryItem> ChestItems { get; }

    /// <summary>Only for a report that was made with resources.</summary>
    public void AddChestItem(InventoryItem chestItem) => ChestItems.Add(chestItem);
}
