using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Keeps the buckets' own order; a missing one comes last.</summary>
public class BundleBucketComparer : IComparer<BundleBucket>
{
    public int Compare(BundleBucket? x, BundleBucket? y) =>
        x == null || y == null ? (x == null).CompareTo(y == null) : x.Bucket.SortOrder.CompareTo(y.Bucket.SortOrder);
}
