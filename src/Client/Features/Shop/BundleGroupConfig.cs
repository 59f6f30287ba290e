using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>
/// One tab of the shop: the shelf that it lists, and in which currency. These two tell groups apart. As the argument of a section change it opens the shop
/// on its tab.
/// </summary>
[Serializable]
public struct BundleGroupConfig : IEquatable<BundleGroupConfig>, IEquatable<ShopCategory>
{
    /// <summary>What a search that found nothing answers.</summary>
    public static readonly BundleGroupConfig InvalidGroup = new(ShopCategory.Invalid, CurrencyType.Unknown, false);

    [Stored] ShopCategory _category;
    [Stored] CurrencyType _currency;
    [Stored(Optional = true)] List<SpawnUiCondition>? _uiSpawnConditions;
    [Stored] bool _addInventoryBundles;
    [Stored(Optional = true)] ShopCategory[]? _extraCategoriesToFetch;

    public BundleGroupConfig(ShopCategory category, CurrencyType currency, bool addInventoryBundles, List<SpawnUiCondition>? uiSpawnConditions = null,
        ShopCategoryMask extraCategoriesToFetch = default)
    {
        (_category, _currency, _addInventoryBundles, _uiSpawnConditions) = (category, currency, addInventoryBundles, uiSpawnConditions);
        if (extraCategoriesToFetch.Value != 0)
            _extraCategoriesToFetch = [.. Enumerable.Range(0, ShopCategory.Length).Select(static value => (ShopCategory)value).Where(other => extraCategoriesToFetch.Contains(other))];
    }

    public readonly ShopCategory Category => _category;
    public readonly CurrencyType Currency => _currency;

    /// <summary>All of them must hold for the tab to be offered.</summary>
    public readonly List<SpawnUiCondition>? UISpawnConditions => _uiSpawnConditions;

    /// <summary>The crates that the player owns lie on the shelf, too. The shop doesn't ask for it: they have their place in the hold, and a badge leads there.</summary>
    public readonly bool AddInventoryBundles => _addInventoryBundles;

    /// <summary>Shelves that lie on the same tab.</summary>
    public readonly ShopCategoryMask ExtraCategoriesToFetch => (_extraCategoriesToFetch ?? []).Aggregate(default(ShopCategoryMask), static (mask, category) => mask + category);

    /// <summary>All shelves of the tab.</summary>
    public readonly IEnumerable<ShopCategory> Shelves => [_category, .. _extraCategoriesToFetch ?? []];

    public static bool operator ==(BundleGroupConfig a, BundleGroupConfig b) => a.Equals(b);
    public static bool operator !=(BundleGroupConfig a, BundleGroupConfig b) => !a.Equals(b);

    public readonly bool Equals(BundleGroupConfig other) => _category == other._category && _currency == other._currency;
    public readonly bool Equals(ShopCategory category) => _category == category;
    public override readonly bool Equals(object? obj) => obj is BundleGroupConfig other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine((int)_category, (int)_currency);

    /// <summary>Whether all of it is the same, not only the shelf and its currency.</summary>
    public readonly bool IsSameInAll(BundleGroupConfig other) => Equals(other) && _addInventoryBundles == other._addInventoryBundles
        && ReferenceEquals(_uiSpawnConditions, other._uiSpawnConditions) && ExtraCategoriesToFetch.Value == other.ExtraCategoriesToFetch.Value;

    /// <summary>The refinery's shelves, but for those of wild machines and patrons.</summary>
    public readonly bool IsRefiningCategory() => _category == ShopCategory.Refining || _category == ShopCategory.Refining_Materials || _category == ShopCategory.Refining_Resources
        || _category == ShopCategory.Refining_Lumerac || _category == ShopCategory.Refining_Event || _category == ShopCategory.Refining_Ship_Parts
        || _category == ShopCategory.Refining_Dunmara || _category == ShopCategory.Refining_Territory_Capture || _category == ShopCategory.Refining_Amalgam
        || _category == ShopCategory.Refining_YVQ || _category == ShopCategory.Refining_Artifacts || _category == ShopCategory.Refining_Corlith
        || _category == ShopCategory.Refining_Pelvarin || _category == ShopCategory.Refining_Sigma_Resources;

    public override readonly string ToString() =>
        $"BundleGroupConfig [Category {_category}], [Currency {_currency}], [AddInventoryBundles {_addInventoryBundles}]";
}
