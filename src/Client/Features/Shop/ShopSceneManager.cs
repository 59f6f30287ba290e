using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Events;

namespace Vantro.Orvex.Shop;

/// <summary>The one entry of the game into the shop.</summary>
public class ShopSceneManager : MonoSingleton<ShopSceneManager>, IShopManager
{
    const string SpendConfirmationKey = "options/hard_currency_spend_confirmation";

    /// <summary>In which order things are shown that the player has won: the best comes last.</summary>
    public static SortFunction RevealSequenceSortingFunction { get; } = SortFunction.Generate("", SortingPredicates.OfficerRevealSort, SortingPredicates.InventoryItemIsNotBlueprint,
        SortingPredicates.InventoryItemSortByTypeDescending, SortingPredicates.InventoryItemSortByMetadataNewDescending, SortingPredicates.InventoryItemSortByRarityAcending,
        SortingPredicates.OfficerSortByIndexAscending, SortingPredicates.ResourceInventoryItemSortIndexPredicate);

    /// <summary>The player wants to be asked before he spends much of the premium currency.</summary>
    public bool IsHardCurrencySpendConfirmationOn
    {
        get => PersistentPrefsManager.Instance.GetBool(SpendConfirmationKey, true, false);
        set => PersistentPrefsManager.Instance.SetBool(SpendConfirmationKey, value, true);
    }

    public HubEvent OnNonConvertiblePopupHiddenEvent;
    public HubEvent OnItemsRewardedEvent;
    [NotBuilt] public bool IsServiceOutdated => false;
    [NotBuilt] public void FetchBundles(CurrencyType currencyType, ShopCategoryMask shopCategoryMask, CallbackContainer<List<Bundle>> callbacks) { }
    [NotBuilt] public void FetchBundles(string currencyType, string category, CallbackContainer<List<Bundle>> callbacks) { }
    [NotBuilt] public IList<Bundle>? GetBundlesFromCache(ShopCategory category) => null;
    [NotBuilt] public IList<Bundle> GetBundlesFromCache(ShopCategoryMask categories) => [];
    [NotBuilt] public bool TryGetBundlesByCategory(ShopCategory category, ref List<Bundle>? bundles) => false;
    [NotBuilt] public bool TryGetPLCBundles(ref IList<Bundle>? bundles) => false;
    [NotBuilt] public void ClearFlags(ShopCategory bundleGroupCategory) { }
    [NotBuilt] public Bundle? GetBundleWithId(long id) => null;
    [NotBuilt] public bool IsFreeBundle(Bundle bundle) => false;
    [NotBuilt] public void ForceUpdateBundles() { }
    [NotBuilt] public bool IsPromotionChestAvailable() => false;
}
