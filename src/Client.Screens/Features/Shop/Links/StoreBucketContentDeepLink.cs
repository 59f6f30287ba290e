/*
 * Takes a bucket id from a link and opens the shelf whose offers lie in that bucket. Validate and
 * GetSectionData both gather the cached offers, filter them by the id and look up the bucket.
 * GetSectionData counts on Validate having passed, as it needs a long, a bucket and at least one
 * offer.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Client.DeepLinking;

/// <summary>Leads to the offers that lie in one bucket.</summary>
public class StoreBucketContentDeepLink : BaseDeepLink
{
    /// <summary>A link that starts the game comes before the offers.</summary>
    public override bool IsReady => !ShopSceneManager.Instance.IsFetchingOffers;

    public static List<Bundle> GetAllCachedBundles()
    {
        // A list of its own, so that adding to it leaves the manager's lists alone.
        var all = new List<Bundle>();
        for (var category = 0; category < ShopCategory.Length; category++)
        {
            // Set to null in each round, so that no category starts with the list of the one
            // before.
            List<Bundle>? bundles = null;
            if (ShopSceneManager.Instance.TryGetBundlesByCategory(category, ref bundles))
                all.AddRange(bundles!);
        }

        return all;
    }

    /// <summary>
    /// An offer without metadata or bucket compares null with the id and drops out.
    /// </summary>
    public static List<Bundle> GetBundlesHasCertainBucket(IEnumerable<Bundle> bundles, long bucketId) => bundles.Where(bundle => bundle.Metadata?.Bucket?.Id == bucketId).ToList();

    /// <summary>The link opens one shelf.</summary>
    public static bool ValidateBucketedBundlesHaveSingleCategory(IEnumerable<Bundle> bundles, out ValidationResult result)
    {
        // Offers without a category don't count: two of one category and one without make 1 and
        // pass, two different ones make 2 and fail. No offers make 0 and pass, which is why
        // Validate tests for none beforehand.
        var isSingle = bundles.Select(static bundle => bundle.Category).Where(static category => category.Length > 0).Distinct().Count() <= 1;
        result = isSingle ? ValidationResult.Ok : ValidationResult.SerializedDataInvalid;
        return isSingle;
    }

    public static bool TryGetBundleBucket(IList<Bundle> bundles, long bucketId, [NotNullWhen(true)] out BundleBucket? bundleBucket) =>
        (bundleBucket = ShopSectionContext.GetBundleBucketsOfBundles(bundles, null)?.Find(bucket => bucket.Bucket.Id == bucketId)) != null;

    public override ValidationResult Validate(object? parameter)
    {
        if (!ValidateSerializedData() || ParameterType != ParameterType.Long || parameter is not long id)
            return ValidationResult.SerializedDataInvalid;

        var bundles = GetBundlesHasCertainBucket(GetAllCachedBundles(), id);
        if (bundles.Count == 0)
            return ValidationResult.DataDoesNotExist;
        // Several categories skip the bucket lookup and return SerializedDataInvalid from result.
        // One category without a bucket gives DataDoesNotExist, and with one result is Ok.
        return ValidateBucketedBundlesHaveSingleCategory(bundles, out var result) && !TryGetBundleBucket(bundles, id, out _) ? ValidationResult.DataDoesNotExist : result;
    }

    public override SectionData GetSectionData(object? parameter)
    {
        var bundles = GetBundlesHasCertainBucket(GetAllCachedBundles(), (long)parameter!);
        TryGetBundleBucket(bundles, (long)parameter!, out var bucket);
        var arguments = new SceneArgs
        {
            [ShopSceneManager.ShopBucketSceneArgumentsKey] = new ShopBucketSceneArguments { BundleBucket = bucket!, ShopCategory = bundles[0].Category }
        };
        return new SectionData { Section = SectionID, Parameter = arguments };
    }
}
