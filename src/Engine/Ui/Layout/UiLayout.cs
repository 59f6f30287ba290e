using System;
using System.Collections.Generic;

namespace Vantro.Engine.Ui;

/// <summary>
/// Sizes and places all elements whose groups were marked, once a frame after the late updates: first the widths from the inside
/// out and back, then the heights.
/// </summary>
public static class UiLayout
{
    /// <summary>A listener that changes sizes while they are set gets this many further rounds in a frame.</summary>
    private const int MostRounds = 8;

    private static readonly List<RectTransform> Marked = [];
    private static readonly List<RectTransform> Working = [];
    private static RectTransform? current;

    /// <summary>Has the groups around an element laid out anew in this frame.</summary>
    public static void Mark(RectTransform? element)
    {
        if (element is not null && RootOf(element) is { AwaitsLayout: false } root)
        {
            root.AwaitsLayout = true;
            Marked.Add(root);
        }
    }

    /// <summary>Lays out an element and all below it at once, so that sizes can be read right away.</summary>
    public static void RebuildNow(RectTransform element)
    {
        var outer = current;
        current = element;
        try
        {
            MeasureWidths(element);
            SetWidths(element);
            MeasureHeights(element);
            SetHeights(element);
        }
        finally
        {
            current = outer;
        }
    }

    /// <summary>Does now what is marked, so that code which has just filled a list can ask for sizes.</summary>
    public static void Settle()
    {
        if (current is null && Marked.Count > 0)
        {
            Run();
        }
    }

    /// <summary>What an element's components say; negative when none of them has an answer.</summary>
    public static float MinWidth(RectTransform element) => Ask(element, static e => e.MinWidth);

    public static float MinHeight(RectTransform element) => Ask(element, static e => e.MinHeight);

    /// <summary>At least the smallest size.</summary>
    public static float PreferredWidth(RectTransform element) => Math.Max(MinWidth(element), Ask(element, static e => e.PreferredWidth));

    public static float PreferredHeight(RectTransform element) => Math.Max(MinHeight(element), Ask(element, static e => e.PreferredHeight));

    public static float FlexibleWidth(RectTransform element) => Ask(element, static e => e.FlexibleWidth);

    public static float FlexibleHeight(RectTransform element) => Ask(element, static e => e.FlexibleHeight);

    /// <summary>Marks a group whose size changed, unless the layout that is just running did it.</summary>
    internal static void MarkResized(RectTransform element)
    {
        if (!ReferenceEquals(RootOf(element), current))
        {
            Mark(element);
        }
    }

    internal static void Run()
    {
        for (var round = 0; round < MostRounds && Marked.Count > 0; round++)
        {
            Working.AddRange(Marked);
            Marked.Clear();
            foreach (var root in Working)
            {
                root.AwaitsLayout = false;
            }

            foreach (var root in Working)
            {
                if (!root.IsDestroyed && root.SceneObject.ActiveInHierarchy)
                {
                    Guarded(root);
                }
            }

            Working.Clear();
        }
    }

    internal static void Clear() => Marked.Clear();

    private static void Guarded(RectTransform root)
    {
        try
        {
            RebuildNow(root);
        }
        catch (Exception e)
        {
            Log.Exception(e, root);
        }
    }

    /// <summary>The outermost element whose layout depends on this one; null when nothing lays it out.</summary>
    private static RectTransform? RootOf(RectTransform element)
    {
        var root = HasController(element, groups: false) ? element : null;
        for (var at = element.Parent as RectTransform; at is not null && HasController(at, groups: true); at = at.Parent as RectTransform)
        {
            root = at;
        }

        return root;
    }

    private static bool HasController(RectTransform element, bool groups)
    {
        var parts = element.SceneObject.Components;
        for (var i = 1; i < parts.Count; i++)
        {
            if (parts[i] is ILayoutController and Behaviour { IsActiveAndEnabled: true } && !(groups && parts[i] is ILayoutSelfController))
            {
                return true;
            }
        }

        return false;
    }

    private static void MeasureWidths(RectTransform at) => Measure(at, static e => e.MeasureWidth());

    private static void MeasureHeights(RectTransform at) => Measure(at, static e => e.MeasureHeight());

    private static void SetWidths(RectTransform at) => Set(at, static c => c.SetWidths());

    private static void SetHeights(RectTransform at) => Set(at, static c => c.SetHeights());

    private static void Measure(RectTransform at, Action<ILayoutElement> step)
    {
        if (HasController(at, groups: false))
        {
            var children = at.Children;
            for (var i = 0; i < children.Count; i++)
            {
                if (children[i] is RectTransform child && child.SceneObject.ActiveInHierarchy)
                {
                    Measure(child, step);
                }
            }
        }

        var parts = at.SceneObject.Components;
        for (var i = 1; i < parts.Count; i++)
        {
            if (parts[i] is ILayoutElement element and Behaviour { IsActiveAndEnabled: true })
            {
                step(element);
            }
        }
    }

    private static void Set(RectTransform at, Action<ILayoutController> step)
    {
        if (!HasController(at, groups: false))
        {
            return;
        }

        var parts = at.SceneObject.Components;
        for (var self = 1; self >= 0; self--)
        {
            for (var i = 1; i < parts.Count; i++)
            {
                if (parts[i] is ILayoutController controller and Behaviour { IsActiveAndEnabled: true }
                    && parts[i] is ILayoutSelfController == (self == 1))
                {
                    step(controller);
                }
            }
        }

        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is RectTransform child && child.SceneObject.ActiveInHierarchy)
            {
                Set(child, step);
            }
        }
    }

    private static float Ask(RectTransform at, Func<ILayoutElement, float> question)
    {
        var (best, priority) = (-1f, int.MinValue);
        var parts = at.SceneObject.Components;
        for (var i = 1; i < parts.Count; i++)
        {
            if (parts[i] is not ILayoutElement element || parts[i] is not Behaviour { IsActiveAndEnabled: true }
                || element.LayoutPriority < priority)
            {
                continue;
            }

            var answer = question(element);
            if (answer >= 0)
            {
                best = element.LayoutPriority > priority ? answer : Math.Max(best, answer);
                priority = element.LayoutPriority;
            }
        }

        return best;
    }
}
