/*
 * Turns the pointer's movement on the screen into a ship's movement in the scene.
 * SetInitialPositions must have supplied both transforms before a drag. The DragableItem beside it
 * decides whether a drag is allowed and handles its end, while OnDrag here moves handle and ship.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A handle on the screen that moves a ship in the scene.</summary>
public class DraggableItem3D : Behaviour, IBeginDragHandler, IDragHandler
{
    /// <summary>The ship moves as far from the camera as this.</summary>
    [AllowNull] public Transform TransformToFollow;
    [AllowNull] public Transform TransformToChange;
    /// <summary>
    /// Where ResetPosition returns the ship. A swap exchanges this value between two handles, so it
    /// follows the ship's latest place.
    /// </summary>
    public Vector3 ObjectStartPosition;

    [Stored] public DragPlane TheDragPlane;
    [Stored(Optional = true)] DropSlot? _parentDropSlot;

    DragableItem TheDragableItem => Beside(ref field);
    [AllowNull] IDragDropController _controller;

    public enum DragPlane
    {
        PLANE_XZ = 0, PLANE_XY = 1, PLANE_YZ = 2
    }

    public DragableItem Item => TheDragableItem;

    public IDragDropController Controller
    {
        get => _controller;
        set => TheDragableItem.Controller = _controller = value;
    }

    protected override void OnCreated()
    {
        TheDragableItem.ParentSlot = _parentDropSlot;
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (TheDragableItem.CanBeginDrag())
            _controller.ItemBeingDragged = TheDragableItem;
    }

    public void OnDrag(PointerEvent e)
    {
        // Once a forced drop is pending the ship must stay still, or this movement could undo the
        // reset that ends the drag.
        if (TheDragableItem.ShouldForceDrop || !TheDragableItem.CanDrag())
            return;

        Transform.Position = new Vector3(e.Position, 0);
        var camera = CameraUtility.CurrentPrimaryCamera;
        var depth = Vector3.Distance(camera.Transform.Position, TransformToFollow.Position);
        var point = camera.ScreenToWorld(new Vector3(e.Position, depth));
        // The named plane keeps its two axes and the third becomes 0: with PLANE_XZ the point (3,
        // 2, 7) gives (3, 0, 7).
        TransformToChange.Position = TheDragPlane switch
        {
            DragPlane.PLANE_XZ => point with { Y = 0 },
            DragPlane.PLANE_XY => point with { Z = 0 },
            _ => point with { X = 0 }
        };
    }

    public void SetInitialPositions(SceneObject transToFollow, SceneObject transToChange)
    {
        (TransformToFollow, TransformToChange) = (transToFollow.Transform, transToChange.Transform);
        ObjectStartPosition = TransformToChange.Position;
    }

    public void ResetPosition()
    {
        TransformToChange.Position = ObjectStartPosition;
        Transform.LocalPosition = Vector3.Zero;
    }
}
