using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>What the screens of the shop list: their tabs, and the cards on the open one.</summary>
public partial class ShopSceneManager
{
    /// <summary>The context that all screens share. The section's tabs are the current ones from now on.</summary>
    public T? GetSharedContext<T>(SectionID sectionID) where T : class
    {
        SetupContexts(sectionID);
        return _mainContext as T;
    }

    /// <summary>Lets a section say itself what its tabs are called. Null or an empty array leaves them as they are, also for later visits.</summary>
    public void InjectTabData(SectionID sectionId, LocaleTextContext[]? mainLocaleContexts, LocaleTextContext[]? additionalLocaleContexts, string[]? iconIdentifiers,
        bool setCurrentSection, bool overrideExistingTabs)
    {
        if (GetTabContexts(sectionId) is not { } tabs)
            return;

        if (mainLocaleContexts is { Length: > 0 })
            tabs.LocaleTextContexts = mainLocaleContexts;
        if (additionalLocaleContexts is { Length: > 0 })
            tabs.AdditionalLocaleTextContexts = additionalLocaleContexts;
        if (iconIdentifiers is { Length: > 0 })
            tabs.IconIdentifiers = iconIdentifiers;
        MainContext.InjectTabData(sectionId, tabs.LocaleTextContexts, tabs.AdditionalLocaleTextContexts, tabs.IconIdentifiers,
            sectionId == SectionID.Shop_Sarnith ? RebuildSarnithPipTypes(tabs.LocaleTextContexts) : tabs.PipTypes, setCurrentSection, overrideExistingTabs);
    }

    /// <summary>One card for each offer. Those of a bucket share one, where the first of them lies; without buckets each has its own.</summary>
    public static List<BundleContext> GetBundleContexts(IList<Bundle> bundles, IList<BundleBucket>? bundleBuckets)
    {
        var cards = new List<BundleContext>(bundles.Count);
        var listed = new HashSet<BundleBucket>();
        foreach (var bundle in bundles)
        {
            if (bundle == null)
                continue;

            if (bundleBuckets is not { Count: > 0 } || bundle.Metadata?.Bucket is not { } bucket)
                cards.Add(new BundleContext(bundle, null));
            else
                cards.AddRange(bundleBuckets.Where(other => other.Bucket.Equals(bucket) && listed.Add(other)).Select(static other => new BundleContext(null, other)));
        }

        return cards;
    }

    public static List<BundleContext> GetSortedBundleContexts(IShopContext shopContext)
    {
        var cards = GetBundleContexts(shopContext.PlayerChests, shopContext.SelectedBundleBucket != null ? null : shopContext.BundleBuckets);
        if (cards.Count > 0)
            cards.SafeSort((System.Collections.IComparer)BundlesAndBucketsSortingFunction);
        return cards;
    }

    /// <summary>Keeps their own order; an offer comes before a bucket of the same, and buckets without one come last.</summary>
    public static int BundlesAndBucketsSort(object a, object b)
    {
        if (!DataModelSortingPredicates.BothArgumentsValid<BundleContext>(a, b))
            return 0;

        return ((BundleContext)a, (BundleContext)b) switch
        {
            ({ BundleBucket: { Bucket.SortOrder: var first } }, { BundleBucket: { Bucket.SortOrder: var second } }) =>
                first == 0 || second == 0 ? (first == 0).CompareTo(second == 0) : first.CompareTo(second),
            ({ Bundle: { } offer }, { BundleBucket: { } bucket }) => Compare(offer, bucket),
            ({ BundleBucket: { } bucket }, { Bundle: { } offer }) => -Compare(offer, bucket),
            ({ Bundle: { } first }, { Bundle: { } second }) => first.SortOrder.CompareTo(second.SortOrder),
            _ => 0
        };

        static int Compare(Bundle offer, BundleBucket bucket) =>
            bucket.Bucket.SortOrder == 0 || bucket.Bucket.SortOrder == offer.SortOrder ? -1 : ((long)offer.SortOrder).CompareTo(bucket.Bucket.SortOrder);
    }

    void SetupContexts(SectionID sectionID)
    {
        var tabs = GetTabContexts(sectionID);
        MainContext.InjectTabData(sectionID, tabs?.LocaleTextContexts, null, tabs?.IconIdentifiers, tabs?.PipTypes, true, false);
    }

    TabContexts? GetTabContexts(SectionID sectionId) => Array.Find(_tabContexts, tabs => tabs.SectionId == sectionId);

    /// <summary>The peoples trade on tabs of their own, which the server may leave out.</summary>
    static PipTypeFilter[] RebuildSarnithPipTypes(LocaleTextContext[] localeTextContexts) => [.. localeTextContexts
        .Select(static label => label.IdentifierParameters?.FirstOrDefault() switch
        {
            "sarnith_archive" => PipType.SarnithArchive,
            "sarnith_outlaws" => PipType.SarnithOutlaws,
            "sarnith_jxw" => PipType.SarnithAshenra,
            "sarnith_dunmara" => PipType.SarnithDunmara,
            "sarnith_wqj" => PipType.SarnithBelvoran,
            "sarnith_quenmar" => PipType.SarnithQuenmar,
            _ => (PipType?)null
        })
        .Where(static pip => pip != null).Select(static pip => new PipTypeFilter(pip!.Value))];
}
