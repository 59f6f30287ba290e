/*
 * Keeps the very list it is given, not a copy, beside its bucket, so sorting here also reorders it
 * for whoever passed it in.
 */
using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Offers that lie behind one card.</summary>
public class BundleBucket(List<Bundle> bundles, Bucket bucket)
{
    public BundleBucket(List<Bundle> bundles, Bucket bucket, SortComparer comparer) : this(bundles, bucket) => Sort(comparer);

    public List<Bundle> Bundles { get; } = bundles;
    public Bucket Bucket { get; } = bucket;

    public void Sort(SortComparer comparer) => Bundles.SafeSort(comparer);
}
