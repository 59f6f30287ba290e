namespace Vantro.Orvex.Inventories;

/// <summary>A screen about one thing.</summary>
public class InventoryItemViewController : ViewController<InventoryItem>
{
    [Stored] InventoryItemInfoWidget _infoWidget = null!;

    /// <summary>What may lie in a crate, and how likely it is.</summary>
    [Stored] SceneObject _finds = null!;
    [Stored] TextLocalizer _odds = null!;

    protected override void AboutToShow()
    {
        _infoWidget.Present(this, CanvasContext);
        var isCrate = CanvasContext is { ItemType: InventoryItemType.InventoryChest or InventoryItemType.InventoryStack, IdRefs: not null };
        _finds.SetActive(isCrate);
        if (isCrate)
            _odds.SetIdentifierParams(CanvasContext.IdRefs!.LocaId);
    }

    protected override void AboutToHide() => _infoWidget.Drop();
}
