#nullable enable
using Vantro.Client.Core;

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
}
