namespace Vantro.Orvex.Shop;

/// <summary>What the module of the station can do that stands behind a screen of the shop.</summary>
public class ShopModuleDetailViewController : ViewController<ShopSectionContext>, IDataContextProvider
{
    [Stored] AbstractStatWidget _levelStatGroupWidget;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextUpdateEventCallback, ShopSectionContext.Elements.STATS_PROVIDER);
        OnContextUpdateEventCallback(ShopSectionContext.Elements.Everything);
    }

    protected override void OnAboutToReleaseCanvasContext() => _levelStatGroupWidget.Drop();

    void OnContextUpdateEventCallback(int dirtyFlags) => _levelStatGroupWidget.Present(this, m_context.StatsProvider);
}
