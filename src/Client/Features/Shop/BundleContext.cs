namespace Vantro.Orvex.Shop;

/// <summary>One card of the shop's list: an offer, or a bucket of them. The other is null. Cards are made anew each time, and are the same when they show the same.</summary>
public sealed class BundleContext(Bundle? bundle, BundleBucket? bundleBucket)
{
    public Bundle? Bundle = bundle;
    public BundleBucket? BundleBucket = bundleBucket;

    (long? Offer, long? Bucket) Id => (Bundle?.BundleId, BundleBucket?.Bucket.Id);

    public override bool Equals(object? other) => other is BundleContext card && card.Id == Id;
    public override int GetHashCode() => Id.GetHashCode();
}
