/*
 * Shows one element of an offer by handing its item to an inner widget and adding the text on how
 * likely it is. The inner widget is bound and dropped together with this one, and a click on the
 * details button opens the item's detail view.
 */
namespace Vantro.Orvex.Shop;

/// <summary>One thing of what an offer brings: for certain, perhaps, or as a gift.</summary>
public class BundleElementWidget : Widget<BundleElement>, IDataContextProvider
{
    static readonly int IsGuaranteed = NameHash.Of("IsGuaranteed");

    /// <summary>Takes an InventoryItem.</summary>
    [Stored] Widget _itemWidget;
    [Stored] TextLocalizer _chance;
    [Stored(Optional = true)] BundleDataLocaleSettings? _localeSettings;
    [Stored] Animator _animator;

    /// <summary>Tells all about the thing.</summary>
    [Stored] Button _details;

    /// <summary>
    /// Added at creation rather than at each bind, so a click can come while nothing is bound;
    /// ShowDetails checks for that.
    /// </summary>
    protected override void OnCreated() => _details.Clicked.Add(ShowDetails);

    protected override void OnDidBindContext()
    {
        _itemWidget.BindDataContext(this, m_context.Element);
        _itemWidget.SetShown(true);
    }

    protected override void OnAboutToReleaseContext() => _itemWidget.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _itemWidget.RefreshAppearance();
        _animator.SetBoolSafe(IsGuaranteed, m_context.Type == BundleElementType.Static);
        LocaleTextContext? chance = null;
        // One call both decides whether the text is shown and fills in its context.
        _chance.SetShown((_localeSettings != null ? _localeSettings : BundleDataLocaleSettings.SharedSettings).TryGetContentAvailabilityLocaleContext(m_context.Type, ref chance));
        _chance.SetContext(chance);
    }

    void ShowDetails()
    {
        if (m_context != null)
            Popups.ShowItemDetailView(m_context.Element);
    }

    protected override void ClearWidgetData() => _animator.SetBoolSafe(IsGuaranteed, false);
}
