using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>
/// Lets a developer point at an element of the game: it is framed and named under the mouse, and a click takes it. Escape ends it. The tools
/// themselves can't be picked.
/// </summary>
public sealed class ElementPicker : Behaviour, IPointerClickHandler
{
    const string OwnLayer = "Debug";

    [Stored] RectTransform _frame;
    [Stored] Label _name;

    readonly List<UiHit> _hits = [];
    Action<SceneObject>? _picked;

    public void Pick(Action<SceneObject> picked)
    {
        _picked = picked;
        SceneObject.SetActive(true);
    }

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
        {
            SceneObject.SetActive(false);
            return;
        }

        var found = Find(Mouse.Position);
        _frame.SceneObject.SetActive(found != null);
        if (found == null)
            return;

        var area = found.Transform is RectTransform element ? element.ScreenRect : default;
        var (min, max) = (UiTransform!.FromScreen(area.Min), UiTransform.FromScreen(area.Max));
        (_frame.AnchoredPosition, _frame.SizeDelta) = (min - UiTransform.Rect.Min, max - min);
        _name.Text = found.Name;
    }

    public void OnPointerClick(PointerEvent e)
    {
        SceneObject.SetActive(false);
        if (Find(e.Position) is { } found)
            _picked?.Invoke(found);
    }

    /// <summary>The smallest element there that shows something, also one that pointers pass by.</summary>
    SceneObject? Find(Vector2 point)
    {
        _hits.Clear();
        if (EventSystem.Current != null)
            EventSystem.Current.RaycastAll(point, _hits);
        return _hits.Select(static hit => hit.Object)
            .FirstOrDefault(static hit => Canvas.Above(hit.Transform) is { SortingLayer: not OwnLayer }
            && hit.GetComponent<Graphic>() is { Color.A: > 0 }) is { } top ? Innermost(top.Transform, point).SceneObject : null;
    }

    static Transform Innermost(Transform at, Vector2 point) =>
        at.Children.Reverse()
            .FirstOrDefault(child => child is RectTransform element && child.SceneObject.ActiveInHierarchy && element.ContainsScreenPoint(point)
            && element.GetComponentInChildren<Graphic>() != null) is { } inner
            ? Innermost(inner, point) : at;
}
