using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>What came out of the crates: a list for each, shown one after the other.</summary>
public partial class ShopSectionContext : IRewardContainer
{
    InternalRewardContainer _internalRewardContainer = new(Elements.Any | Elements.ContentList, Elements.Any | Elements.ContentList, ShopSceneManager.SummaryScreenSortingFunction);

    /// <summary>The player doesn't want to see the cards one by one.</summary>
    public bool SkippingReveal;

    /// <summary>How many were opened together.</summary>
    public int PurchasedChestsNumber { get; set; }

    /// <summary>How many of the offer were ordered last. Goods without a crate come all in one.</summary>
    public uint OrderedQuantity { get; set; }

    public List<InventoryItem>? CurrentItemsList { get => _internalRewardContainer.CurrentItemsList; set => Mark(_internalRewardContainer.SetCurrentItemList(value)); }
    public List<InventoryItem> CurrentItemsListSorted => _internalRewardContainer.CurrentItemsListSorted;

    /// <summary>Rewards that wait. Setting them begins with the last.</summary>
    public List<List<InventoryItem>>? AllItemsList
    {
        get => _internalRewardContainer.AllItemsList;
        set
        {
            Mark(_internalRewardContainer.SetAllItemsList(value));
            PurchasedChestsNumber = _internalRewardContainer.OriginalListSize;
        }
    }

    List<List<InventoryItem>> IRewardContainer.AllItemsList => _internalRewardContainer.AllItemsList;

    /// <summary>All that was shown so far, like things together.</summary>
    public List<InventoryItem> FlattenedItemsList => _internalRewardContainer.FlattenedItemsList;
    public int JackpotCount => FlattenedItemsList.Count(static item => item.Jackpot);

    /// <summary>Goes on to the next crate; null after the last.</summary>
    public List<InventoryItem>? PopList()
    {
        List<InventoryItem>? list = null;
        Mark(_internalRewardContainer.PopList(ref list, false));
        return list;
    }

    bool IRewardContainer.PopList(ref List<InventoryItem>? list) => (list = PopList()) != null;

    /// <summary>Whoever came out of the crates has joined, also those whose cards the player hasn't turned.</summary>
    public void WelcomeAll()
    {
        foreach (var item in (AllItemsList ?? []).SelectMany(static crate => crate).Concat(CurrentItemsList ?? []).Concat(FlattenedItemsList))
        {
            item.ClearJustUnlockedFlag();
            item.SourceItem?.ClearJustUnlockedFlag();
        }
    }

    public void FlattenList() => Mark(_internalRewardContainer.FlattenList(false));

    void Mark(int flags) => DirtyFlagsObservable.SetFlag(flags);
}
