namespace Vantro.Orvex.Shop;

/// <summary>A store that somebody else keeps within the shop, with tabs of its own.</summary>
public abstract class ShopStoreDirector : ShopListDirector
{
    protected override void OnCreated() => _onBundlesReceived += OnBundlesReceived;

    protected override void OnDestroyed()
    {
        _onBundlesReceived -= OnBundlesReceived;
        base.OnDestroyed();
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterActivate(status, storage, ref answer);
        if (status.NextSection == MySectionId)
            return isReady;
        answer = CheckFeedback.Ignore;
        return true;
    }

    /// <summary>Only what is here already: an empty store would be asked again and again.</summary>
    void OnBundlesReceived()
    {
        if (_shopSectionContext is { } context && SceneManager.GetBundlesFromCache(context.BundleGroup.Category) is { Count: > 0 } && !SceneManager.IsServiceOutdated)
            RequestShopData(false);
    }
}
