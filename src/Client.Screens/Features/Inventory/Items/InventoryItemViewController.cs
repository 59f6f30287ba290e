namespace Vantro.Orvex.Inventories;

/// <summary>A screen about one thing.</summary>
public class InventoryItemViewController : ViewController<InventoryItem>
{
    [Stored] InventoryItemInfoWidget _infoWidget = null!;

    protected override void AboutToShow() => _infoWidget.Present(this, CanvasContext);

    protected override void AboutToHide() => _infoWidget.Drop();
}
