/*
 * Hands the context's resource list to the HUD widget on show, and again when the context raises
 * its ResourceListFlag.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>The bar of resources of any screen whose context names them.</summary>
public class ResourceListViewController : ViewController<IReactiveResourceList>, IDataContextProvider
{
    [Stored] bool _refreshOnBind = true;
    [Stored] GenericHudResourcesWidget _resourcesWidget;

    protected override void OnDidBindCanvasContext() => Hear(m_context.DirtyFlagsObservable, OnContextUpdatedEventCallback, m_context.ResourceListFlag);

    /// <summary>
    /// The callback doesn't read its flags, so 0 is enough to bind the list at once.
    /// </summary>
    protected override void AboutToShow() => OnContextUpdatedEventCallback(0);

    void OnContextUpdatedEventCallback(int dirtyFlags)
    {
        if (m_context == null)
            return;
        _resourcesWidget.BindDataContext(this, m_context.ResourceList);
        // Without this setting the list is bound but no redraw is asked for here.
        if (_refreshOnBind)
            _resourcesWidget.RefreshAppearance();
    }
}
