using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Finds the control that a key leads to. Controls that are hidden or covered, as by a dialog, are never found.</summary>
public static class Navigation
{
    private static readonly List<Selectable> Found = [];

    /// <summary>The next or previous control in reading order, as for the tab key; the first one when none is selected.</summary>
    public static Selectable? Next(EventSystem events, int step)
    {
        var now = events.Selected == null ? null : events.Selected!.GetComponent<Selectable>();
        Found.Clear();
        foreach (var one in Selectable.All)
        {
            if (ReferenceEquals(one, now) || (one.Navigable && one.IsInteractable()))
            {
                Found.Add(one);
            }
        }

        Found.Sort(static (a, b) => Rank(a).CompareTo(Rank(b)));
        var at = now is null ? -1 : Found.PlaceOf(now);
        at = at < 0 && step < 0 ? 0 : at;
        // Asked on the way only: what may cover a control is searched among all elements.
        for (var n = 1; n <= Found.Count; n++)
        {
            var one = Found[((at + step * n) % Found.Count + Found.Count) % Found.Count];
            if (ReferenceEquals(one, now) || IsReachable(events, one, now))
            {
                return one;
            }
        }

        return null;
    }

    /// <summary>The nearest control in a direction, or null.</summary>
    public static Selectable? Towards(Selectable from, MoveDirection direction)
    {
        var way = direction switch
        {
            MoveDirection.Left => -Vector2.UnitX,
            MoveDirection.Right => Vector2.UnitX,
            MoveDirection.Up => Vector2.UnitY,
            MoveDirection.Down => -Vector2.UnitY,
            _ => Vector2.Zero,
        };
        if (way == Vector2.Zero || EventSystem.Current is not { } events)
        {
            return null;
        }

        var area = from.UiTransform!.ScreenRect;
        var start = area.Center + way * area.Size / 2;
        var (best, shortest) = (default(Selectable), float.MaxValue);
        foreach (var one in Selectable.All)
        {
            var target = one.UiTransform!.ScreenRect;
            var along = Vector2.Dot(way, target.Center - start);
            // Large ones aren't farther away.
            var near = along - Vector2.Dot(way * way, target.Size) / 2;
            // What overlaps is straight ahead; where its middle lies only decides between several.
            var gap = Vector2.Max(Vector2.Max(target.Min - area.Max, area.Min - target.Max), Vector2.Zero);
            var length = (near >= 0 ? near : along) + Across(gap) + Across(Vector2.Clamp(start, target.Min, target.Max) - start) / 10;
            if (!ReferenceEquals(one, from) && along > 0 && length < shortest && IsReachable(events, one, from))
            {
                (best, shortest) = (one, length);
            }
        }

        return best;

        float Across(Vector2 step) => (step - way * Vector2.Dot(way, step)).Length();
    }

    /// <summary>Whether something lies over a control. One that a list has scrolled away is covered when the list is.</summary>
    internal static bool IsCovered(EventSystem events, SceneObject one)
    {
        var seen = one.GetComponentInParent<ScrollView>() is { } list ? list.Transform : one.Transform;
        return seen is RectTransform area && events.Raycast(area.ScreenRect.Center) is { } hit && hit.Target?.Transform.IsChildOf(area) != true;
    }

    /// <summary>All that keys can lead to now, in reading order.</summary>
    internal static IEnumerable<Selectable> Reachable(EventSystem events) =>
        Selectable.All.Where(one => IsReachable(events, one, null)).OrderBy(static one => Rank(one));

    /// <summary>Whether keys may have it, though it may be off or covered just now.</summary>
    internal static bool IsOffered(EventSystem events, Selectable one) => one.Navigable && IsSeen(one.Transform) && events.Module?.Offers(one) != false;

    /// <summary>Whoever presses a key means nothing that has faded away under the focus.</summary>
    internal static bool IsSeen(Transform control) => CanvasGroup.Above(control) is not { TotalAlpha: 0 };

    /// <summary>What floats over the scene goes from left to right, as it comes in no order of its own.</summary>
    private static (int Layer, int Order, int Depth, float Place) Rank(Selectable one)
    {
        var canvas = one.UiTransform is null ? null : Canvas.Above(one.Transform)?.Sorter;
        var floats = one.Floats;
        return (-SortingLayers.IndexOf(canvas?.SortingLayer ?? ""), -(canvas?.SortingOrder ?? 0), floats ? 0 : one.UiTransform!.Depth, floats ? one.UiTransform!.ScreenRect.Center.X : 0);
    }

    private static bool IsReachable(EventSystem events, Selectable one, Selectable? from)
    {
        if (!one.IsInteractable() || !IsOffered(events, one))
        {
            return false;
        }

        // What a list has scrolled away comes into view when it is selected.
        var list = one.SceneObject.GetComponentInParent<ScrollView>();
        return events.Raycast(one.UiTransform!.ScreenRect.Center) is { Target: { } hit } && hit.Transform.IsChildOf(one.Transform)
            || (list is not null && from is not null && ReferenceEquals(list, from.SceneObject.GetComponentInParent<ScrollView>()));
    }
}
