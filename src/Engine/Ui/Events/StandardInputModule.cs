using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Lets fingers press, click and drag elements, and keys move between them.</summary>
public class StandardInputModule : PointerInputModule
{
    private const double MultiClickTime = 0.3;

    /// <summary>How long, in seconds, a hand still means the button that it has pressed where only the scene is left.</summary>
    private const double GoneTime = 1;

    /// <summary>So many frames it takes until a hand can answer what it sees. On a slow machine they last longer than a double click.</summary>
    private const int UnseenFrames = 5;

    private const float DeadZone = 0.6f;

    /// <summary>How many fingers press elements; the others are for the scene.</summary>
    [Stored] private int maxTouches = 1;

    /// <summary>Steps a second while a key is held, after <see cref="repeatDelay"/> seconds.</summary>
    [Stored] private float movesPerSecond = 10;
    [Stored] private float repeatDelay = 0.5f;
    private readonly UiEvent plainEvent = new();
    private readonly MoveEvent moveEvent = new();
    private Vector2 lastMove;
    private double lastMoveTime;
    private int movesInARow;

    public override void Activate() => Events.Select(Events.Selected != null ? Events.Selected : Events.FirstSelected);

    public override void Deactivate()
    {
        ClearPointers();
        Events.Select(null);
    }

    public override void Process()
    {
        // What a dialog has covered meanwhile has lost the keyboard.
        if (Keyboard.Strokes.Length > 0 && Events.Selected is { } selected && Navigation.IsCovered(Events, selected))
        {
            Events.Select(null);
        }

        plainEvent.Reset();
        UiEvents.Send(Events.Selected, plainEvent, UiEvents.UpdateSelected);
        if (Events.SendNavigation && !plainEvent.Used && !SendTab() && !SendMove())
        {
            SendSubmitAndCancel();
        }

        var fingers = 0;
        for (var i = 0; i < Touches.Count; i++)
        {
            var touch = Touches.All[i];
            if (!touch.IsIndirect && (fingers++ < maxTouches || touch.HasEnded))
            {
                Process(touch);
            }
        }
    }

    /// <summary>A double click on a button that has gone with its first half doesn't reach the scene behind it.</summary>
    public override bool Owns(Touch touch) => LastOf(touch) is { LastPressed: not null } last && IsSameHand(last, touch.Position, GoneTime);

    /// <summary>How long, in seconds, a press still belongs to the one before it.</summary>
    protected virtual double SameHandTime => 0.4;

    /// <summary>How near, in pixels, a press still belongs to the one before it.</summary>
    protected virtual float SameHandReach => 12;

    /// <summary>May refuse a press or a click, as a tutorial does that allows only one button.</summary>
    protected virtual bool Allows(SceneObject? target, bool isClick) => true;

    protected void Process(Touch touch)
    {
        var e = PointerOf(touch, out var pressed, out var released);
        if (pressed)
        {
            Press(e);
        }

        if (released)
        {
            // A quick hand moves and lifts within one frame.
            ProcessDrag(e);
            Lift(e);
            Release(e);
        }
        else
        {
            ProcessMove(e);
            ProcessDrag(e);
        }
    }

    private bool IsSameHand(PointerEvent last, Vector2 position, double time) =>
        (Clock.UnscaledTime - last.ClickTime < time || Clock.Frame - last.ClickFrame < UnseenFrames) && Vector2.Distance(position, last.PressPosition) < SameHandReach;

    private void Press(PointerEvent e)
    {
        var target = e.Hit?.Target;
        if (!Allows(target, isClick: false))
        {
            return;
        }

        Events.ShowsFocus = false;
        var isSameHand = IsSameHand(e, e.Position, target == null ? GoneTime : SameHandTime);
        (e.EligibleForClick, e.IsDragging, e.UseDragThreshold) = (true, false, true);
        (e.Delta, e.PressPosition, e.PressHit) = (Vector2.Zero, e.Position, e.Hit);
        if (Events.Selected != null && !ReferenceEquals(UiEvents.ListenerAbove<ISelectHandler>(target), Events.Selected))
        {
            Events.Select(null);
        }

        PointerHover.MoveTo(e, target);
        var taken = UiEvents.SendUp(target, e, UiEvents.Down);
        var pressed = taken != null ? taken : UiEvents.ListenerAbove<IPointerClickHandler>(target);
        e.Pressed = pressed;
        if (isSameHand && e.LastPressed is not null && !ReferenceEquals(pressed, e.LastPressed))
        {
            // A double click means what lay there at first, not what its first half has brought there.
            e.EligibleForClick = false;
            if (pressed == null && Clock.UnscaledTime - e.ClickTime < GoneTime / 2)
            {
                // Nor does an impatient hand mean the scene that is left there, until it slows down.
                e.ClickTime = Clock.UnscaledTime;
            }
        }
        else
        {
            var again = pressed != null && ReferenceEquals(pressed, e.LastPressed) && Clock.UnscaledTime - e.ClickTime < MultiClickTime;
            e.ClickCount = again ? e.ClickCount + 1 : 1;
            (e.ClickTime, e.ClickFrame) = (Clock.UnscaledTime, Clock.Frame);
            e.LastPressed = pressed;
        }

        e.Dragged = UiEvents.ListenerAbove<IDragHandler>(target);
        UiEvents.Send(e.Dragged, e, UiEvents.InitializeDrag);
    }

    private void Lift(PointerEvent e)
    {
        var target = e.Hit?.Target;
        UiEvents.Send(e.Pressed, e, UiEvents.Up);
        if (e.Pressed != null && e.EligibleForClick && ReferenceEquals(UiEvents.ListenerAbove<IPointerClickHandler>(UnderFinger(e, e.Pressed)), e.Pressed))
        {
            if (Allows(target, isClick: true))
            {
                UiEvents.Send(e.Pressed, e, UiEvents.Click);
            }
        }
        else if (e.Dragged != null && e.IsDragging)
        {
            UiEvents.SendUp(target, e, UiEvents.Drop);
        }

        (e.EligibleForClick, e.Pressed) = (false, null);
        if (e.IsDragging)
        {
            UiEvents.Send(e.Dragged, e, UiEvents.EndDrag);
        }

        (e.IsDragging, e.Dragged) = (false, null);
        PointerHover.MoveTo(e, null);
    }

    /// <summary>A control may shrink while it is pressed. Its rim is still its own.</summary>
    private SceneObject? UnderFinger(PointerEvent e, SceneObject pressed)
    {
        if (pressed.Transform is not RectTransform { LocalScale.X: > 0 and < 1 } area)
        {
            return e.Hit?.Target;
        }

        var pivot = Vector2.Transform(Vector2.Zero, area.ToScreen);
        return Events.Raycast(pivot + (e.Position - pivot) * area.LocalScale.X + Vector2.TransformNormal(area.Shift, area.ToScreen))?.Target;
    }

    private bool SendTab()
    {
        if (!Keyboard.WentDown(Key.Tab))
        {
            return false;
        }

        Events.ShowsFocus = true;
        if (Navigation.Next(Events, Keyboard.Shift ? -1 : 1) is { } next)
        {
            Events.Select(next.SceneObject);
        }

        return true;
    }

    private bool SendMove()
    {
        var wanted = new Vector2(Axes.GetRaw("Horizontal"), Axes.GetRaw("Vertical"));
        // Without a selection the arrows belong to the scene; the tab key makes one.
        if (wanted == Vector2.Zero || Events.Selected == null)
        {
            movesInARow = 0;
            return false;
        }

        var similar = Vector2.Dot(wanted, lastMove) > 0;
        var wait = similar && movesInARow == 1 ? repeatDelay : 1 / movesPerSecond;
        if (!Axes.WentDown("Horizontal") && !Axes.WentDown("Vertical") && Clock.UnscaledTime <= lastMoveTime + wait)
        {
            return false;
        }

        moveEvent.Set(wanted, DeadZone);
        movesInARow = similar ? movesInARow + 1 : 1;
        (lastMove, lastMoveTime) = (wanted, Clock.UnscaledTime);
        Events.ShowsFocus = true;
        UiEvents.Send(Events.Selected, moveEvent, UiEvents.Move);
        return moveEvent.Used;
    }

    private void SendSubmitAndCancel()
    {
        plainEvent.Reset();
        if (Axes.WentDown("Submit"))
        {
            Events.ShowsFocus = true;
            if (Events.Selected == null)
            {
                // The player sees what the next press will do.
                Events.LeadKeys();
            }
            else if (!Events.IsFocusTooNew && Navigation.IsSeen(Events.Selected.Transform) && Allows(Events.Selected, false) && Allows(Events.Selected, true))
            {
                UiEvents.Send(Events.Selected, plainEvent, UiEvents.Submit);
            }
        }

        if (Axes.WentDown("Cancel"))
        {
            Events.ShowsFocus = true;
            UiEvents.Send(Events.Selected, plainEvent, UiEvents.Cancel);
        }
    }
}
