namespace Vantro.Orvex.Shop;

/// <summary>One place in a list of offers. It shows the card of an offer, or that of a bucket.</summary>
public class BundleWidget : Widget<BundleContext>, IDataContextProvider, IScrollerElementVisibilityChecker
{
    static readonly int BucketStateParameterHash = NameHash.Of("State");

    [Stored] BundleDataWidget _bundleDataWidget;
    [Stored] BundleBucketWidget _bundleBucketWidget;

    /// <summary>"State" is 1 for a bucket.</summary>
    [Stored] Animator _animator;

    ShopListScrollerViewController? _scrollerController;

    public ShopListScrollerViewController? ScrollerController => _scrollerController;

    /// <summary>What a click on it means.</summary>
    public BundleButtonType ButtonActionType =>
        m_context?.BundleBucket != null ? BundleButtonType.OpenBucket : _bundleDataWidget.ButtonActionType;

    public bool RequiresVisibilityUpdate => Shown?.RequiresVisibilityUpdate == true;

    IScrollerElementVisibilityChecker? Shown => m_context?.BundleBucket != null ? _bundleBucketWidget : _bundleDataWidget;

    public void HandleVisibilityChange(bool visible) => Shown?.HandleVisibilityChange(visible);

    protected override void OnDidBindContext() => _scrollerController = m_provider as ShopListScrollerViewController;

    protected override void OnAboutToReleaseContext()
    {
        _bundleDataWidget.Drop();
        _bundleBucketWidget.Drop();
    }

    /// <summary>Tells both halves, so that neither goes on with what the place showed before.</summary>
    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(BucketStateParameterHash, m_context.BundleBucket != null ? 1 : 0);
        _bundleDataWidget.Present(this, m_context.BundleBucket == null ? m_context.Bundle : null);
        _bundleBucketWidget.Present(this, m_context.BundleBucket);
    }
}
