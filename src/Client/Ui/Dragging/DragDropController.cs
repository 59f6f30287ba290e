using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>
/// Two groups of slots, A and B, between which the player moves items. Whoever listens to refused items brings them back; without a
/// listener they go back at once.
/// </summary>
public class DragDropController : Behaviour, IDragDropController
{
    /// <summary>Whether items may change their places within group B.</summary>
    [Stored] public bool CanRearrangeSlotsB = true;

    public HubEvent<DropSlot, DragableItem, DropSlot?> OnAcceptedItemIntoSlotsA;
    public HubEvent<DropSlot, DragableItem, DropSlot?> OnAcceptedItemIntoSlotsB;
    public HubEvent<DropSlot, DragableItem> OnRejectedItemIntoSlotsA;
    public HubEvent<DropSlot, DragableItem> OnRejectedItemIntoSlotsB;

    public HubEvent<DragableItem> OnDropNotInASlot;

    /// <summary>Objects whose children are the slots.</summary>
    [Stored] Transform _slotsATransform;
    [Stored] Transform _slotsBTransform;
    [Stored] Transform _frontLayer;
    [Stored] bool _swappingItemsPermitted = true;
    [Stored] bool _dragMultipleItems;

    List<DropSlot> _slotsB = [];

    public DragableItem? ItemBeingDragged { get; set; }
    public Transform FrontLayer { get => _frontLayer; set => _frontLayer = value; }

    protected override void OnCreated()
    {
        Adopt(_slotsATransform, CantRearrangeSlotsA, AcceptedItemIntoSlotsA, RejectedItemIntoSlotsA);
        _slotsB = Adopt(_slotsBTransform, CantRearrangeSlotsB, AcceptedItemIntoSlotsB, RejectedItemIntoSlotsB);
    }

    /// <summary>True when the slot may take the item.</summary>
    public bool CantRearrangeSlotsA(DropSlot slot, DragableItem item) => slot != item.ParentSlot;

    /// <inheritdoc cref="CantRearrangeSlotsA"/>
    public bool CantRearrangeSlotsB(DropSlot slot, DragableItem item) =>
        CanRearrangeSlotsB || !_slotsB.Contains(slot) || item.ParentSlot == null || !_slotsB.Contains(item.ParentSlot);

    public void AcceptedItemIntoSlotsA(DropSlot slot, DragableItem item, DropSlot? oldSlot) => OnAcceptedItemIntoSlotsA.Raise(slot, item, oldSlot);
    public void AcceptedItemIntoSlotsB(DropSlot slot, DragableItem item, DropSlot? oldSlot) => OnAcceptedItemIntoSlotsB.Raise(slot, item, oldSlot);
    public void RejectedItemIntoSlotsA(DropSlot slot, DragableItem item) => Reject(OnRejectedItemIntoSlotsA, slot, item);
    public void RejectedItemIntoSlotsB(DropSlot slot, DragableItem item) => Reject(OnRejectedItemIntoSlotsB, slot, item);

    public bool IsSwappingItemsPermitted() => _swappingItemsPermitted;

    public bool CanDragMultiple() => _dragMultipleItems;

    public void DropNotInASlot(DragableItem item)
    {
        if (OnDropNotInASlot.Count > 0)
            OnDropNotInASlot.Raise(item);
        else
            item.ResetPosition();
    }

    public void MovedToFrontLayer(DragableItem item)
    {
    }

    static void Reject(in HubEvent<DropSlot, DragableItem> listeners, DropSlot slot, DragableItem item)
    {
        if (listeners.Count > 0)
            listeners.Raise(slot, item);
        else
            item.ResetPosition();
    }

    List<DropSlot> Adopt(Transform group, Func<DropSlot, DragableItem, bool> test, Action<DropSlot, DragableItem, DropSlot?> accepted, Action<DropSlot, DragableItem> rejected)
    {
        var slots = group.Children.Select(static child => child.SceneObject.GetComponent<DropSlot>()).OfType<DropSlot>().ToList();
        foreach (var slot in slots)
        {
            slot.Controller = this;
            slot.OnItemAccepted += accepted;
            slot.OnItemRejected += rejected;
            slot.VerifyItemAllowed += test;
        }

        return slots;
    }
}
