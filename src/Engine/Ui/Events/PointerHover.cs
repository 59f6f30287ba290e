namespace Vantro.Engine.Ui;

/// <summary>Tells elements that a pointer came or went. All objects around an element are told with it.</summary>
public static class PointerHover
{
    public static void MoveTo(PointerEvent e, SceneObject? target)
    {
        if (ReferenceEquals(target, e.Entered) && target is not { IsDestroyed: true })
        {
            return;
        }

        // Left from the innermost out, up to what the old and the new place have in common.
        while (e.Hovered.Count > 0 && !Holds(e.Hovered[0], target))
        {
            var left = e.Hovered[0];
            e.Hovered.RemoveAt(0);
            UiEvents.Send(left, e, UiEvents.Exit);
        }

        e.Entered = target;
        var at = 0;
        for (var t = target == null ? null : target!.Transform; t is not null && !e.Hovered.Contains(t.SceneObject); t = t.Parent)
        {
            e.Hovered.Insert(at++, t.SceneObject);
            UiEvents.Send(t.SceneObject, e, UiEvents.Enter);
        }
    }

    private static bool Holds(SceneObject outer, SceneObject? inner) =>
        outer != null && inner != null && inner!.Transform.IsChildOf(outer.Transform);
}
