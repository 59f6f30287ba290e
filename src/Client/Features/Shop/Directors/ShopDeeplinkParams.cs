namespace Vantro.Orvex.Shop;

/// <summary>Leads to one offer from outside of the shop.</summary>
public class ShopDeeplinkParams
{
    /// <summary>The tab to which its way back leads.</summary>
    public BundleGroupConfig Config;
    public long BundleId;

    /// <summary>Null, or one without an id, when there is no such offer any more.</summary>
    public Bundle? Bundle;
}
