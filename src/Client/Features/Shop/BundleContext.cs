using Vantro.OrvexPlatform.Content;

namespace Vantro.Orvex.Shop;

/// <summary>One card of the shop's list: an offer, or a bucket of them. The other is null.</summary>
public class BundleContext(Bundle? bundle, BundleBucket? bundleBucket)
{
    public Bundle? Bundle = bundle;
    public BundleBucket? BundleBucket = bundleBucket;
}
