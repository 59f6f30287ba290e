using System;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>What the player reads when the store refuses.</summary>
public class ShopErrorLocaleSettings : LocaleSettings
{
    public const string ShopCategoryKey = "shop";
    public const string SharedCategory = "shared_common";

    // Names of texts by the code with which the store refuses to fetch offers.
    static readonly string[] StoreErrorKeys =
    [
        "error_general", "error_no_connection", "error_general", "error_general", "error_not_for_sale", "error_general", "error_general", "error_general", "error_general", "error_general",
        "error_unknown_key"
    ];

    [Stored] LocaleTextContext _generalShopErrorMessage = new("shop_error_general", ShopCategoryKey);
    [Stored(Optional = true)] LocaleTextContext _noAnswerMessage = new("shop_error_no_answer", ShopCategoryKey);
    [Stored(Optional = true)] LocaleTextContext _refusalTitle = new("home_error_title", SharedCategory);
    [Stored] LocaleTextContext _shopBundlesNetworkErrorTitle = new("shared_error", SharedCategory);
    [Stored] ErrorLocalization[] _errorLocalizations = [];

    /// <summary>What is said to one code of the store.</summary>
    [Serializable]
    public class ErrorLocalization
    {
        [Stored] public int Code;
        [Stored(Optional = true)] public LocaleTextContext Message = new();
    }

    public LocaleTextContext Title => _shopBundlesNetworkErrorTitle;

    /// <summary>Nobody knows whether the order went through.</summary>
    public LocaleTextContext NoAnswerMessage => _noAnswerMessage;

    /// <summary>Null for an error of which the store doesn't say more.</summary>
    public static LocaleTextContext? GetStoreErrorContext(GSError error) =>
        string.IsNullOrEmpty(error.Message) || error.Code < 0 || error.Code >= StoreErrorKeys.Length ? null : new LocaleTextContext(StoreErrorKeys[error.Code], ShopCategoryKey);

    /// <returns>False for an error of which the store doesn't say more.</returns>
    public bool TryGetRefusal(int code, out LocaleTextContext title, out LocaleTextContext message)
    {
        var refusal = code == 0 ? null : _errorLocalizations.FirstOrDefault(error => error.Code == code)?.Message;
        (title, message) = refusal != null ? (_refusalTitle, refusal) : (_shopBundlesNetworkErrorTitle, _generalShopErrorMessage);
        return refusal != null;
    }

    protected override bool GenerateIdsInternal(ref string message)
    {
        _generalShopErrorMessage = new LocaleTextContext("shop_error_general", ShopCategoryKey);
        _shopBundlesNetworkErrorTitle = new LocaleTextContext("shared_error", SharedCategory);
        foreach (var error in _errorLocalizations)
            error.Message = error.Code == 0 ? new LocaleTextContext() : new LocaleTextContext($"shop_error_{error.Code}", ShopCategoryKey);
        if (_errorLocalizations.All(static error => error.Code != 0))
            return true;

        message = "Warning! `_errorLocalizations` has at least one entry with undefined code";
        return false;
    }

    protected override bool ExportIdsInternal(ref string exportResult) => false;
}
