using System.Collections.Generic;

namespace Vantro.Orvex.WaveDefense;

/// <summary>What a wave brings to those who hold it.</summary>
public class WaveRewardContext
{
    readonly List<InventoryItem> _inventoryItems = [];

    /// <param name="id">The number of the wave.</param>
    /// <param name="inventoryItems">Those that players never see are left out.</param>
    public WaveRewardContext(int id, IList<InventoryItem> inventoryItems)
    {
        Id = id;
        InventoryItem.GetItemsExcludingFilter(inventoryItems, ShowInInventoryRule.Hidden, ref _inventoryItems);
    }

    public int Id { get; }
    public List<InventoryItem> InventoryItems => _inventoryItems;
}
