/*
 * Shows one greeting as a row with its picture, name, new flag and owned state. The view button
 * only raises the context's preview event, so whoever listens there has to open the popup. While
 * bound, the row lends its tooltip transform to the context.
 */
namespace Vantro.Orvex.HailingFrequencies;

/// <summary>A greeting in the list of all. The one that is picked can be looked at.</summary>
public class HailingFrequencyInventoryItemWidget : Widget<HailingFrequencyInventoryItemContext>
{
    static readonly int IsOwned = NameHash.Of("IsOwned");

    [Stored] HailingFrequencyItemWidget _itemWidget;
    [Stored] TextLocalizer _itemName;
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _viewButton;
    [Stored] Transform _tooltipTargetTransform;
    [Stored] NewFlagWidget _news;

    protected override void OnDidBindContext()
    {
        _itemWidget.Present(DataProvider, new HailingFrequencyItemContext(Context.HailingFrequency));
        _itemName.SetIdentifierParams(Context.HailingFrequency.Cosmetic.IdRefs.LocaId);
        _news.Present(DataProvider, Context);
        OnClick(_viewButton, Context.RequestPreviewPopup);
        Context.TooltipTargetTransform = _tooltipTargetTransform;
    }

    /// <summary>
    /// Undoes what binding handed out: both inner widgets are dropped, and the context must not
    /// keep a transform of a row that no longer shows it.
    /// </summary>
    protected override void OnAboutToReleaseContext()
    {
        _itemWidget.Drop();
        _news.Drop();
        Context.TooltipTargetTransform = null;
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetBoolSafe(IsOwned, Context.HailingFrequency.IsOwned);
    }
}
