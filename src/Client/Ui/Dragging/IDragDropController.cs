namespace Vantro.Client.UI;

/// <summary>What items and slots ask of the screen that they are on.</summary>
public interface IDragDropController
{
    DragableItem? ItemBeingDragged { get; set; }

    /// <summary>Where an item is while it is dragged, so that it lies over everything.</summary>
    Transform FrontLayer { get; set; }

    /// <summary>Whether an item may take the place of another one, which then goes to the first one's place.</summary>
    bool IsSwappingItemsPermitted();

    bool CanDragMultiple();
    void DropNotInASlot(DragableItem item);
    void MovedToFrontLayer(DragableItem item);
}
