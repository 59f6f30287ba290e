using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Missions;

/// <summary>The store of mission packs: a tab for each group of them. Missions that are under way aren't offered again.</summary>
public class SarnithDirector : ShopStoreDirector
{
    const string _arkIconFormat = "{0}_store_bucket";

    /// <summary>Gets the group's name.</summary>
    [Stored] LocaleTextContext _missionArkNameLocaleTextContext = new("{0}", "buckets") { OverrideBaseIdentifier = true };

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = base.InitializeLocalContext(storage);
        if (context is ShopSectionContext shop)
            SetTabData(shop);
        return context;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_shopSectionContext is { } context)
            context.SelectedBundleBucket = null;
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override void OnBundleRequestSuccess(List<Bundle> bundleList)
    {
        base.OnBundleRequestSuccess(bundleList);
        Arrange();
    }

    protected override void ShopDataUpdated(List<Bundle> bundleList) => Arrange();

    protected override void OnResourcesListChanged()
    {
        if (_shopSectionContext is not { BundleBuckets: { } buckets } context)
            return;

        var hard = PlayerResourcesManager.Instance.GetMainHardCurrency();
        context.ResourceList = new GenericHudResourcesData(buckets.SelectMany(static bucket => bucket.Bundles).SelectMany(static bundle => bundle.RollCosts)
            .Select(static cost => cost.BundleCost.CurrentCost.Owned).OfType<ResourceData>().Where(owned => owned.ID != hard?.ID).DistinctBy(static owned => owned.ID).ToList(), hard);
    }

    public void RemoveBundlesWithActiveMissionsFromContext()
    {
        if (_shopSectionContext?.BundleBuckets is not { } buckets || MissionManager.Instance.GetActiveMissions() is not { } missions)
            return;
        buckets.ForEach(bucket => bucket.Bundles.RemoveAll(bundle => bundle.HasAnyOfMissionsInBundle(missions)));
        buckets.RemoveAll(static bucket => bucket.Bundles.Count == 0);
    }

    static void SetTabData(ShopSectionContext context, LocaleTextContext name)
    {
        if (context.BundleBuckets is not { Count: > 0 } buckets)
            return;
        buckets.Sort(new BundleBucketComparer());
        ShopSceneManager.Instance.InjectTabData(SectionID.Shop_Sarnith, [.. buckets.Select(bucket => new LocaleTextContext(name) { IdentifierParameters = [bucket.Bucket.TransId] })], null,
            [.. buckets.Select(static bucket => string.Format(_arkIconFormat, bucket.Bucket.ArtId))], true, true);
    }

    void SetTabData(ShopSectionContext context) => SetTabData(context, _missionArkNameLocaleTextContext);

    void Arrange()
    {
        RemoveBundlesWithActiveMissionsFromContext();
        if (_shopSectionContext is { } context)
            SetTabData(context);
    }
}
