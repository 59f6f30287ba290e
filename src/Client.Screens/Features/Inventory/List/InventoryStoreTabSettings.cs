using System;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>Which shelf of the shop belongs to which tab of the inventory.</summary>
public class InventoryStoreTabSettings : SettingsAsset
{
    [Stored] InventoryStoreTabMapping[] _mapping = [];
    [Stored] ShopCategory _fallbackShopCategory = ShopCategory.Resources;

    [Serializable]
    public class InventoryStoreTabMapping
    {
        /// <summary>The tab's key.</summary>
        [Stored] public string InventoryTab = "";
        [Stored] public ShopCategory TargetShopCategory;
    }

    /// <summary>The first that is written for the tab.</summary>
    public BundleGroupConfig TryGetShopCategoryForTabIndex(int tabIndex)
    {
        var key = InventoryTabOptions.IndexToKey(tabIndex);
        var mapping = _mapping.FirstOrDefault(mapping => mapping.InventoryTab == key && InventoryTabOptions.KeyToIndex(key) >= 0);
        if (mapping == null)
            Debug.LogErrorFormat(" No Mapping found for {0}", key);
        return new BundleGroupConfig(mapping?.TargetShopCategory ?? _fallbackShopCategory, CurrencyType.Virtual, false);
    }
}
