using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>Several lists of items, shown one after the other.</summary>
public interface IRewardContainer
{
    List<InventoryItem>? CurrentItemsList { get; }
    List<InventoryItem> CurrentItemsListSorted { get; }

    /// <summary>Rewards that still wait. The last list comes first.</summary>
    List<List<InventoryItem>> AllItemsList { get; }

    /// <summary>Shows the rest at once.</summary>
    void FlattenList();

    /// <summary>Goes on to the next. False when there is none.</summary>
    bool PopList(ref List<InventoryItem>? list);
}
