using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Base of the modules that turn touches into pointer events: it keeps each finger's record and knows how drags go.</summary>
public abstract class PointerInputModule : InputModule
{
    private readonly Dictionary<int, PointerEvent> pointers = [];

    /// <summary>Brings a finger's record up to date, the element under it included.</summary>
    protected PointerEvent PointerOf(Touch touch, out bool pressed, out bool released)
    {
        if (!pointers.TryGetValue(touch.Id, out var e))
        {
            pointers[touch.Id] = e = new PointerEvent { PointerId = touch.Id };
        }

        e.Reset();
        pressed = touch.Phase == TouchPhase.Began;
        released = touch.HasEnded;
        e.Delta = pressed ? Vector2.Zero : touch.Position - e.Position;
        e.Position = touch.Position;
        e.Hit = touch.Phase == TouchPhase.Cancelled ? null : Events.Raycast(e);
        return e;
    }

    /// <summary>Ends the record; the next touch of the finger starts with what tells whether it belongs to this one.</summary>
    protected void Release(PointerEvent e)
    {
        pointers.Remove(e.PointerId);
        pointers[e.PointerId] = new PointerEvent
        {
            PointerId = e.PointerId,
            LastPressed = e.LastPressed,
            ClickCount = e.ClickCount,
            ClickTime = e.ClickTime,
            ClickFrame = e.ClickFrame,
            PressPosition = e.PressPosition,
        };
    }

    /// <summary>What the finger did last; null when it has never touched.</summary>
    protected PointerEvent? LastOf(Touch touch) => pointers.GetValueOrDefault(touch.Id);

    protected void ProcessMove(PointerEvent e) => PointerHover.MoveTo(e, e.Hit?.Target);

    protected void ProcessDrag(PointerEvent e)
    {
        if (e.Dragged == null || (!e.IsDragging && e.Delta == Vector2.Zero))
        {
            return;
        }

        if (!e.IsDragging && (!e.UseDragThreshold || Vector2.Distance(e.Position, e.PressPosition) >= Events.DragThreshold))
        {
            UiEvents.Send(e.Dragged, e, UiEvents.BeginDrag);
            e.IsDragging = true;
        }

        if (!e.IsDragging || e.Delta == Vector2.Zero)
        {
            return;
        }

        // A press that became the drag of another element is no press any more.
        if (!ReferenceEquals(e.Pressed, e.Dragged))
        {
            UiEvents.Send(e.Pressed, e, UiEvents.Up);
            e.EligibleForClick = false;
            e.Pressed = null;
        }

        UiEvents.Send(e.Dragged, e, UiEvents.Drag);
    }

    /// <summary>Lets go of all fingers, as when the module stops.</summary>
    protected void ClearPointers()
    {
        foreach (var e in pointers.Values)
        {
            PointerHover.MoveTo(e, null);
        }

        pointers.Clear();
    }
}
