/*
 * Binds the selected item to the display widgets on show and again when the selection or the items
 * change, then hands it to the flag clearer.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>Shows the thing that is selected, large.</summary>
public class InventoryShowcaseViewController : ViewController<InventorySectionContext>
{
    /// <summary>Hidden while nothing is selected.</summary>
    [Stored] SceneObject _content;
    [Stored] Widget[] _itemWidgets = [];
    [Stored] InventoryNewFlagClearerWidget _newFlagClearer;

    protected override void AboutToShow()
    {
        Hear(CanvasContext.DirtyFlagsObservable, OnContextUpdated, InventorySectionContext.DirtyFlags.Selection | InventorySectionContext.DirtyFlags.Items);
        ShowItem();
    }

    void OnContextUpdated(int flags) => ShowItem();

    void ShowItem()
    {
        var item = CanvasContext.CurrentInventoryItem;
        _content.SetActive(item != null);
        // Nothing is rebound without a selection, so the widgets keep their earlier item.
        if (item == null)
            return;

        foreach (var widget in _itemWidgets)
        {
            widget.BindDataContext(null, item);
            widget.RefreshAppearance();
        }

        // Comes last because it sets IsNew to false, and the widgets above are refreshed before
        // that.
        _newFlagClearer.BindDataContext(null, item);
    }
}
