namespace Vantro.Orvex.Inventories;

/// <summary>A screen about one thing.</summary>
public class InventoryItemViewController : ViewController<InventoryItem>
{
    [Stored] InventoryItemInfoWidget _infoWidget = null!;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _infoWidget.Present(this, CanvasContext);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _infoWidget.Drop();
    }
}
