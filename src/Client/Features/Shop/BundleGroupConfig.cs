using Vantro.OrvexPlatform.Content;

namespace Vantro.Orvex.Shop;

/// <summary>Which offers the shop's list shows.</summary>
public readonly record struct BundleGroupConfig(ShopCategory Category, CurrencyType Currency, bool AddInventoryBundles);
