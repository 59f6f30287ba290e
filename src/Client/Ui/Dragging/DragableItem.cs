/*
 * Moves an item with the pointer and tells its controller how the drag ends. OnBeginDrag notes the
 * start position and parent before OnDrag moves the item to the front layer, since OnEndDrag and
 * ResetPosition depend on them. DropSlot reports a drop through JustDroppedOnSlot, and this has to
 * happen before OnEndDrag reads it.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Something that the player can take and drop on a slot.</summary>
public class DragableItem : Behaviour, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>The way from the pointer to the item.</summary>
    [Stored] Vector3 _touchOffset;

    CanvasGroup? _canvasGroup;
    /// <summary>
    /// True only from a permitted OnBeginDrag to OnEndDrag, so the later events of a refused drag
    /// do nothing.
    /// </summary>
    bool _dragActive;

    /// <summary>Without one, which its slot or its handle gives it, nobody can drag it.</summary>
    [AllowNull] public IDragDropController Controller { get; set; }

    /// <summary>Null for an item that lies beside all slots.</summary>
    public DropSlot? ParentSlot { get; set; }
    public Vector3 StartPosition { get; private set; }
    public Transform? StartParent { get; private set; }
    /// <summary>
    /// DropSlot sets this before it tests the item, so it is true for a refused item too.
    /// </summary>
    public bool JustDroppedOnSlot { get; set; }

    /// <summary>The next movement ends the drag.</summary>
    public bool ShouldForceDrop { get; private set; }
    /// <summary>
    /// Stays true after a forced end, so that further events of the same gesture are ignored until
    /// the next permitted OnBeginDrag.
    /// </summary>
    public bool ForceDropComplete { get; private set; }

    protected override void OnCreated() => _canvasGroup = GetComponent<CanvasGroup>();

    public void OnBeginDrag(PointerEvent e)
    {
        _dragActive = CanBeginDrag();
        if (!_dragActive)
            return;

        (ShouldForceDrop, ForceDropComplete) = (false, false);
        Controller.ItemBeingDragged = this;
        (StartPosition, StartParent) = (Transform.Position, Transform.Parent);

        // The slot below has to feel the pointer.
        SetBlocksRaycastsAndInteractable(false);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!CanDrag())
            return;

        if (ShouldForceDrop)
        {
            OnEndDrag(e);
            return;
        }

        Transform.SetParent(Controller.FrontLayer);
        Transform.Position = new Vector3(e.Position, 0) + _touchOffset;
        Controller.MovedToFrontLayer(this);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!CanEndDrag())
            return;

        ForceDropComplete = ShouldForceDrop;
        Controller.ItemBeingDragged = null;
        // A parent that is neither the old one nor the front layer means that a slot took the
        // item. Otherwise the controller brings it back, but only if no slot was hit; for a
        // refused item neither branch runs.
        if (Transform.Parent != StartParent && Transform.Parent != Controller.FrontLayer)
            SetBlocksRaycastsAndInteractable(true);
        else if (!JustDroppedOnSlot)
            Controller.DropNotInASlot(this);
        (JustDroppedOnSlot, _dragActive) = (false, false);
    }

    /// <summary>
    /// The item itself may already be registered, because DraggableItem3D on the same object sets
    /// ItemBeingDragged too and may get the event first.
    /// </summary>
    public bool CanBeginDrag() =>
        Controller != null && (Controller.ItemBeingDragged == null || Controller.ItemBeingDragged == this || Controller.CanDragMultiple());

    public bool CanDrag() => _dragActive && !ForceDropComplete;

    public bool CanEndDrag() => _dragActive && !ForceDropComplete;

    public void ForceDrop() => ShouldForceDrop = true;

    /// <summary>Back to where the drag began.</summary>
    public void ResetPosition() => ResetPosition(StartParent, StartPosition, setInteractable: true, localPosition: false);

    public void ResetPosition(Transform? parent, Vector3 position, bool setInteractable, bool localPosition)
    {
        // The parent is set before the position, as a local position counts from the new parent.
        Transform.SetParent(parent);
        if (localPosition)
            Transform.LocalPosition = position;
        else
            Transform.Position = position;
        SetBlocksRaycastsAndInteractable(setInteractable);
    }

    public void SetBlocksRaycastsAndInteractable(bool value)
    {
        if (_canvasGroup != null)
            (_canvasGroup.BlocksRaycasts, _canvasGroup.Interactable) = (value, value);
    }
}
