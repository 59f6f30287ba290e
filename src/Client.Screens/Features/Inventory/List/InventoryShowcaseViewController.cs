namespace Vantro.Orvex.Inventories;

/// <summary>Shows the thing that is selected, large.</summary>
public class InventoryShowcaseViewController : ViewController<InventorySectionContext>
{
    /// <summary>Hidden while nothing is selected.</summary>
    [Stored] SceneObject _content = null!;
    [Stored] Widget[] _itemWidgets = [];
    [Stored] InventoryNewFlagClearerWidget _newFlagClearer = null!;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        CanvasContext.DirtyFlagsObservable.Subscribe(OnContextUpdated, InventorySectionContext.DirtyFlags.Selection | InventorySectionContext.DirtyFlags.Items);
        ShowItem();
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        CanvasContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdated);
    }

    void OnContextUpdated(int flags) => ShowItem();

    void ShowItem()
    {
        var item = CanvasContext.CurrentInventoryItem;
        _content.SetActive(item != null);
        if (item == null)
            return;

        foreach (var widget in _itemWidgets)
        {
            widget.BindDataContext(null, item);
            widget.RefreshAppearance();
        }

        _newFlagClearer.BindDataContext(null, item);
    }
}
