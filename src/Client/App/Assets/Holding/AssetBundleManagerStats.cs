/*
 * Carries two bundle counts as one immutable value, compared by content.
 */
namespace Vantro.Client.AssetBundles;

public readonly record struct AssetBundleManagerStats(int BundlesLoadedCount, int BundlesLoadingCount);
