/*
 * Keeps a large view of the selected item in step with its section. While it is shown, a change of
 * the selection or of the items runs ShowItem, which binds the current item anew or hides the
 * widget; hiding the view ends the subscription.
 */
#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Inventories;

/// <summary>Shows the thing that is selected, large.</summary>
public class InventoryShowcaseViewController : ViewController<InventorySectionContext>
{
    /// <summary>Takes the thing; hidden while there is none.</summary>
    [Stored] Widget _itemWidget = null!;
    [Stored(Optional = true)] InventoryNewFlagClearerWidget? _newFlagClearer;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        CanvasContext.DirtyFlagsObservable.Subscribe(OnContextUpdated, InventorySectionContext.DirtyFlags.Selection | InventorySectionContext.DirtyFlags.Items);
        // Draws what is selected already, without waiting for a change.
        ShowItem();
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        // The context can be null by now, hence the check.
        CanvasContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdated);
    }

    void OnContextUpdated(int flags) => ShowItem();

    void ShowItem()
    {
        var item = CanvasContext.CurrentInventoryItem;
        _itemWidget.SceneObject.SetActive(item != null);
        if (item == null)
            return;

        _itemWidget.BindDataContext(null, item);
        _itemWidget.RefreshAppearance();
        if (_newFlagClearer != null)
            _newFlagClearer.BindDataContext(null, item);
    }
}
