#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Shop;

/// <summary>The one entry of the game into the shop.</summary>
public class ShopSceneManager : MonoSingleton<ShopSceneManager>, IShopManager
{
    const string SpendConfirmationKey = "options/hard_currency_spend_confirmation";

    /// <summary>The player wants to be asked before he spends much of the premium currency.</summary>
    public bool IsHardCurrencySpendConfirmationOn
    {
        get => PersistentPrefsManager.Instance.GetBool(SpendConfirmationKey, true, false);
        set => PersistentPrefsManager.Instance.SetBool(SpendConfirmationKey, value, true);
    }
}
