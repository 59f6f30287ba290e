using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>What came out of a crate, and how the player sees it: card by card, as a list, or flying to its place.</summary>
public partial class ShopSceneManager
{
    /// <summary>A card that stands for all crates of a kind.</summary>
    const long AnyLootChest = -999;

    /// <summary>Whether some are left that would stay closed if the player went on elsewhere.</summary>
    public bool HasClosedCrates => _mainContext?.AllItemsList is { Count: > 0 };

    public bool TryOpenNext(bool flatten)
    {
        if (MainContext.TargetBundle is not { } bundle)
            return false;

        if (bundle.BundleType == BundleType.SoftCurrency)
        {
            if (flatten)
                ShowAll();
            else
                MainContext.PopList();
            if (MainContext.CurrentItemsList != null)
                TriggerOpenSectionChange(MainContext.AllItemsList, flatten);
            return true;
        }

        if (bundle.BundleType == BundleType.Loot)
        {
            SemaphoreManager.RaiseSemaphore(PurchaseCategory);
            Inventory.OpenChestsAndGetContent(flatten ? bundle.Amount : 1, LootCallbacks());
            return true;
        }

        Debug.LogErrorFormat((int)OrvexLogGroups.Shop, "Unable to open bundle type: {0}", (int)bundle.BundleType);
        return false;
    }

    public bool TrySkipToSummary()
    {
        if (_mainContext == null || !SectionID.Shop_Reveal.IsCurrent)
            return false;

        _mainContext.SkippingReveal = true;
        return SectionID.Shop_Summary.Enter(_mainContext);
    }

    /// <summary>Shows what was in the crates, a list for each; the last comes first.</summary>
    public void TriggerOpenSectionChange(List<List<InventoryItem>>? data, bool ignoreRevealSequence)
    {
        if (Sections.CurrentSection is SectionID.OfficerReveal or SectionID.OfficerGachaSelection
            || data?.Any(list => list.Any(item => _itemsToSkipChestSummary.Contains(item.Id))) == true)
            return;

        MainContext.AllItemsList = data;
        if (MainContext.TargetBundle?.AnimationOnClaimType == AnimationOnClaimType.Flyout)
        {
            LetFlyOut();
            return;
        }

        if (ShouldShowRevealSequence(ignoreRevealSequence))
        {
            SectionID.Shop_Reveal.Enter(MainContext);
            return;
        }

        ShowAll();
        SectionID.Shop_Summary.Enter(MainContext);
    }

    /// <summary>A shelf of crates: they are opened card by card.</summary>
    public bool HasCrates(ShopCategory category) => _revealSequenceCategory.Contains(category);

    /// <summary>What lies on the shelves of crates is shown so, and everything with a wild machine in it.</summary>
    public bool ShouldShowRevealSequence(bool ignoreRevealSequence) =>
        !ignoreRevealSequence && MainContext.TargetBundle is { } offer
        && (HasCrates(offer.BundleType == BundleType.Loot ? MainContext.ShopCategory : offer.Category)
            || MainContext.CurrentItemsList?.Any(static item => IsForbiddenTech(item) || item.SourceItem is { } source && IsForbiddenTech(source)) == true);

    /// <summary>Adds up what is there twice.</summary>
    /// <param name="rewardsRefMap">Where each thing lies in the rewards.</param>
    public static void AddItemsFromList(List<InventoryItem> items, List<InventoryItem> rewards, Dictionary<long, int> rewardsRefMap)
    {
        foreach (var item in items)
        {
            if (rewardsRefMap.TryGetValue(item.RefId, out var index))
            {
                rewards[index].Add(item);
                continue;
            }

            rewardsRefMap.Add(item.RefId, rewards.Count);
            rewards.Add(item);
        }
    }

    static bool IsForbiddenTech(InventoryItem item) => item.ItemType is InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech;

    void ShowAll()
    {
        MainContext.FlattenList();
        if (MainContext.CurrentItemsList is { } shown)
            shown.SafeSort((System.Collections.IComparer)ItemListSortFunction);
    }

    void LetFlyOut()
    {
        var (rewards, places) = (new List<InventoryItem>(), new Dictionary<long, int>());
        AddItemsFromList(MainContext.FlattenedItemsList, rewards, places);
        foreach (var waiting in MainContext.AllItemsList ?? [])
            AddItemsFromList(waiting, rewards, places);

        OnItemsRewardedEvent.Raise(rewards);
    }

    CallbackContainer<OpenedChestsContent> LootCallbacks() => new(OnOpenLootChestSuccess, OnOpenLootChestFailure);

    void OnOpenLootChestSuccess(OpenedChestsContent content)
    {
        if (MainContext.TargetBundle is { } opened)
            opened.Amount -= content.chestCount;
        MainContext.AllItemsList = null;
        MainContext.CurrentItemsList = content.itemList;
        MainContext.BundleGroup = _shopCategories.GetBundleGroupForCategory(ShopCategory.Chests);
        TriggerOpenSectionChange([content.itemList], false);
        ReleasePurchase();
    }

    void OnOpenLootChestFailure(GSError? error)
    {
        _ordered = null;
        ReleasePurchase();
        ShowPlatformErrorMessageBox(error?.Code ?? 0);
    }

    void OnOpenAllianceChestSuccess(OpenedChestsContent content)
    {
        if (MainContext.TargetBundle is { } opened)
            opened.Amount = 0;
        MainContext.AllItemsList = null;
        (MainContext.CurrentItemsList, MainContext.PurchasedChestsNumber) = (content.itemList, content.chestCount);
        if (!SectionID.Shop_Summary.IsCurrent)
            SectionID.Shop_Summary.Enter();
        ReleaseAllianceChests();
        ReleasePurchase();
    }

    void OnOpenAllianceChestFailure(GSError? error)
    {
        ReleaseAllianceChests();
        OnOpenLootChestFailure(error);
    }

    static void ReleaseAllianceChests() => SemaphoreManager.ClearSemaphore((int)SectionID.Shop_AllianceChests);
}
