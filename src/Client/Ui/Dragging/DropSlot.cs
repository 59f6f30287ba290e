using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A place for one item. It takes what all its tests allow; without a test it takes nothing.</summary>
public class DropSlot : Behaviour, IDropHandler
{
    public Func<DropSlot, DragableItem, bool>? VerifyItemAllowed;

    /// <summary>The slot, its new item, and the slot that the item comes from.</summary>
    public HubEvent<DropSlot, DragableItem, DropSlot?> OnItemAccepted;
    public HubEvent<DropSlot, DragableItem> OnItemRejected;

    /// <summary>Called for each change, also when the slot becomes empty.</summary>
    public HubEvent<DropSlot, DragableItem?> OnItemSet;

    /// <summary>Where the item lies; the slot itself if there is none.</summary>
    [Stored] Transform _container;

    [AllowNull] IDragDropController _controller;
    DragableItem? _dragableItem;

    public Transform Container { get => _container; set => _container = value; }
    public bool IsDirty { get; set; }

    /// <summary>Setting it takes in the item that lies in the slot from the start.</summary>
    public IDragDropController Controller
    {
        get => _controller;
        set
        {
            _controller = value;
            if (SceneObject.GetComponentInChildren<DragableItem>(includeInactive: true) is not { } item)
                return;

            (_dragableItem, item.Controller, item.ParentSlot) = (item, value, this);
        }
    }

    public DragableItem? DragableItem
    {
        get => _dragableItem;
        set
        {
            _dragableItem = value;
            if (value != null)
            {
                value.ParentSlot = this;
                var place = value.Transform.Position;
                value.Transform.SetParent(Container);
                value.Transform.Position = place;
            }

            OnItemSet.Raise(this, value);
        }
    }

    public void OnDrop(PointerEvent e)
    {
        var item = _controller?.ItemBeingDragged;
        if (item == null)
            return;

        item.JustDroppedOnSlot = true;
        if (VerifyItemAllowed == null || !Allows(this, item) || _dragableItem != null && !CanSwapWith(item, _dragableItem))
        {
            OnItemRejected.Raise(this, item);
            return;
        }

        var other = item.ParentSlot;
        var displaced = _dragableItem;
        if (other != null)
            other.DragableItem = displaced;
        DragableItem = item;
        item.Transform.LocalRotation = Quaternion.Identity;
        if (displaced != null && other != null)
            OnItemAccepted.Raise(other, displaced, this);
        OnItemAccepted.Raise(this, item, other);
    }

    /// <summary>An item that comes from no slot leaves no place for the other one.</summary>
    bool CanSwapWith(DragableItem item, DragableItem own) =>
        _controller.IsSwappingItemsPermitted() && item.ParentSlot != null && Allows(item.ParentSlot, own);

    static bool Allows(DropSlot slot, DragableItem item)
    {
        foreach (var test in Delegate.EnumerateInvocationList(slot.VerifyItemAllowed))
            if (!test(slot, item))
                return false;
        return true;
    }
}
