/*
 * Lets the player swap two ships by dropping the handle of one on the slot of the other. OnStarted
 * has to run first, as it collects slots and handles and hooks up their events; InitialiseSlots
 * then lays them over the ships and shows them. A drop arrives from DropSlot in OnItemAccepted,
 * which has SwitchDraggerPositions exchange the ships and then raises OnFleetReconfigured. A
 * release beside the slots ends in DropNotInASlot, which puts handle and ship back.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Lets the player change the places of ships by dragging them in the scene.</summary>
public class DragDropControllerOnScreen : Behaviour, IDragDropController
{
    static readonly Color Free = new(0.44f, 0.87f, 0.66f);
    static readonly Color Closed = new(1, 0.51f, 0.47f);

    /// <summary>Two ships have changed their places: these.</summary>
    public HubEvent<int, int> OnFleetReconfigured;

    /// <summary>Holds all slots and handles.</summary>
    [Stored] SceneObject _dragDropParent;

    /// <summary>
    /// InitialiseSlots and ActivateDragDrop pair slot, handle and ship by index, so both lists need
    /// at least as many entries as there are ships.
    /// </summary>
    List<DropSlot3D> _dropSlots = [];
    List<DraggableItem3D> _draggableItems = [];

    public DragableItem? ItemBeingDragged { get; set; }

    /// <summary>The controller's own object.</summary>
    public Transform FrontLayer
    {
        get => Transform;
        set { }
    }

    protected override void OnStarted()
    {
        _dropSlots = GetComponentsInChildren<DropSlot3D>();
        _draggableItems = GetComponentsInChildren<DraggableItem3D>();
        foreach (var slot in _dropSlots)
        {
            slot.Controller = this;
            slot.Slot.OnItemAccepted += OnItemAccepted;
        }

        _draggableItems.ForEach(item => item.Controller = this);
        _dragDropParent.SetActive(false);
    }

    public void InitialiseSlots(IList<OnScreenShip> playerShips)
    {
        for (var i = 0; i < playerShips.Count; i++)
        {
            var ship = playerShips[i].ShipObject;
            var place = CameraUtility.CurrentPrimaryCamera.WorldToScreen(ship.Transform.Position);
            _dropSlots[i].Transform.Position = place with { Z = 0 };
            // Ships that changed places left each other's handles.
            if (_draggableItems[i].Item.ParentSlot != _dropSlots[i].Slot)
                _dropSlots[i].Slot.DragableItem = _draggableItems[i].Item;
            // The slot's setter keeps the handle's place in the world, so the handle is centred on
            // its slot only afterwards.
            _draggableItems[i].Transform.LocalPosition = Vector3.Zero;
            _draggableItems[i].SetInitialPositions(SceneObject, ship);
        }

        ActivateDragDrop(true, playerShips);
    }

    public void ActivateDragDrop(bool activate, IList<OnScreenShip>? playerShips)
    {
        // When hiding, or without a list of ships, only the parent is switched and the slots keep
        // their last state.
        for (var i = 0; activate && playerShips != null && i < playerShips.Count; i++)
        {
            SetDropSlotStatus(_dropSlots[i], playerShips[i].IsActive);
            _draggableItems[i].SceneObject.SetActive(playerShips[i].IsActive);
        }

        _dragDropParent.SetActive(activate);
    }

    public void SetDropSlotStatus(DropSlot3D theDropSlot, bool isShipActive)
    {
        // The slot of a ship that can't move stays visible in the closed colour; only its handle
        // is hidden, by ActivateDragDrop.
        theDropSlot.SceneObject.SetActive(true);
        theDropSlot.SlotActive = isShipActive;
        theDropSlot.DropSlotImage.Color = (isShipActive ? Free : Closed).WithAlpha(theDropSlot.DropSlotImage.Color.A);
    }

    /// <summary>The next movement of the pointer ends the drag.</summary>
    public void ForceDrop()
    {
        if (ItemBeingDragged != null)
            ItemBeingDragged.ForceDrop();
    }

    public bool IsSwappingItemsPermitted() => true;

    public bool CanDragMultiple() => false;

    public void DropNotInASlot(DragableItem item)
    {
        // The parent comes first: ResetPosition sets the handle's local position to zero, which is
        // the slot's centre only once the handle is its child again.
        if (item.ParentSlot != null)
            item.Transform.SetParent(item.ParentSlot.Transform);
        item.SetBlocksRaycastsAndInteractable(true);
        item.GetComponent<DraggableItem3D>()!.ResetPosition();
    }

    public void MovedToFrontLayer(DragableItem item)
    {
    }

    /// <summary>A swap is told twice, once for each item. The first time counts.</summary>
    public void OnItemAccepted(DropSlot newDropSlot, DragableItem theDragableItem, DropSlot? oldDropSlot)
    {
        if (oldDropSlot == null || newDropSlot == oldDropSlot)
            return;

        var (to, from) = (newDropSlot.GetComponent<DropSlot3D>()!, oldDropSlot.GetComponent<DropSlot3D>()!);
        // If A is dragged from slot 0 to slot 1, where B lies, DropSlot first reports B as coming
        // from slot 1 to slot 0. That call swaps the ships and marks slot 0. The second report, A
        // coming from slot 0, finds the mark, clears it and stops, so that the ships aren't
        // swapped back.
        if (from.DropAccepted)
        {
            from.DropAccepted = false;
            return;
        }

        var (oldItem, newItem) = (from.GetComponentInChildren<DraggableItem3D>()!, to.GetComponentInChildren<DraggableItem3D>()!);
        SwitchDraggerPositions(oldItem, newItem);
        to.DropAccepted = true;
        // Raised after the switch, so both numbers are the indexes that the ships have now.
        OnFleetReconfigured.Raise(newItem.TransformToChange.SiblingIndex, oldItem.TransformToChange.SiblingIndex);
    }

    public void SwitchDraggerPositions(DraggableItem3D oldDragItem3d, DraggableItem3D newDragItem3d)
    {
        oldDragItem3d.Transform.LocalPosition = newDragItem3d.Transform.LocalPosition = Vector3.Zero;
        (oldDragItem3d.ObjectStartPosition, newDragItem3d.ObjectStartPosition) = (newDragItem3d.ObjectStartPosition, oldDragItem3d.ObjectStartPosition);
        var (oldShip, newShip) = (oldDragItem3d.TransformToChange, newDragItem3d.TransformToChange);
        (oldShip.Position, newShip.Position) = (oldDragItem3d.ObjectStartPosition, newDragItem3d.ObjectStartPosition);
        (oldShip.SiblingIndex, newShip.SiblingIndex) = (newShip.SiblingIndex, oldShip.SiblingIndex);
    }
}
