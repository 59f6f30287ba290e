using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>
/// What a mouse does beside its left button, which is a touch: it hovers, it scrolls, and its other buttons press. Over no element
/// the wheel zooms the scene.
/// </summary>
internal sealed class MousePointer(EventSystem events)
{
    private readonly PointerEvent pointer = new() { PointerId = -1 };

    public SceneObject? Hovered => pointer.Entered == null ? null : pointer.Entered;

    /// <summary>Hands the elements under the mouse over to the finger that now presses there; until it is lifted, it tells them itself.</summary>
    public void GiveWay()
    {
        if (Mouse.IsPresent && Mouse.WentDown(MouseButton.Left))
        {
            Hover();
            pointer.Entered = null;
            pointer.Hovered.Clear();
        }
    }

    public void Step()
    {
        if (!Mouse.IsPresent || Touches.Find(0) is { HasEnded: false })
        {
            return;
        }

        Hover();
        if (Mouse.Scroll != Vector2.Zero)
        {
            Scroll();
        }

        Press(MouseButton.Right);
        Press(MouseButton.Middle);
    }

    private void Hover()
    {
        pointer.Reset();
        (pointer.Position, pointer.Delta) = (Mouse.Position, Mouse.Delta);
        pointer.Hit = events.Raycast(pointer);
        PointerHover.MoveTo(pointer, pointer.Hit?.Target);
    }

    private void Scroll()
    {
        pointer.Scroll = Mouse.Scroll;
        if (pointer.Hit is { } hit)
        {
            UiEvents.SendUp(hit.Target, pointer, UiEvents.Scroll);
        }
        else
        {
            Touches.Pinch(Mouse.Position, Mouse.Scroll.Y);
        }
    }

    private void Press(MouseButton button)
    {
        if (Mouse.WentDown(button) && pointer.Pressed == null)
        {
            (pointer.Button, pointer.PressPosition, pointer.PressHit) = (button, pointer.Position, pointer.Hit);
            (pointer.EligibleForClick, pointer.ClickCount) = (true, 1);
            var target = pointer.Hit?.Target;
            var taken = UiEvents.SendUp(target, pointer, UiEvents.Down);
            pointer.Pressed = taken != null ? taken : UiEvents.ListenerAbove<IPointerClickHandler>(target);
        }
        else if (Mouse.WentUp(button) && pointer.Pressed != null && pointer.Button == button)
        {
            UiEvents.Send(pointer.Pressed, pointer, UiEvents.Up);
            if (pointer.EligibleForClick && UiEvents.ListenerAbove<IPointerClickHandler>(pointer.Hit?.Target) is { } clicked
                && ReferenceEquals(clicked, pointer.Pressed))
            {
                UiEvents.Send(clicked, pointer, UiEvents.Click);
            }

            pointer.Pressed = null;
        }
    }
}
