/*
 * Fills the info widget from the context on show, looks up what a crate may hold, and drops both
 * widgets on hide.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>A screen about one thing.</summary>
public class InventoryItemViewController : ViewController<InventoryItem>
{
    static readonly int HasFinds = NameHash.Of("HasFinds");

    [Stored] InventoryItemInfoWidget _infoWidget;

    /// <summary>What may lie in a crate.</summary>
    [Stored] CrateFindsWidget _finds;
    [Stored] Animator _animator;

    protected override void AboutToShow()
    {
        _infoWidget.Present(this, CanvasContext);
        // Just a chest or stack that has IdRefs is looked up, by its LocaId; anything else gets an
        // empty list, so HasFinds becomes false.
        var finds = CanvasContext is { ItemType: InventoryItemType.InventoryChest or InventoryItemType.InventoryStack, IdRefs: { } crate } ? CrateFind.In("chests/chest_finds_{0}", crate.LocaId) : [];
        _animator.SetBoolSafe(HasFinds, finds.Count > 0);
        _finds.Present(this, finds);
    }

    protected override void AboutToHide()
    {
        _infoWidget.Drop();
        _finds.Drop();
    }
}
