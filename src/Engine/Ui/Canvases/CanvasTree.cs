using System;
using System.Collections.Generic;

namespace Vantro.Engine.Ui;

/// <summary>
/// All running elements in the order in which they are drawn. It is made anew only when elements come, go or change places;
/// without any change at all, the last picture stays.
/// </summary>
internal static class CanvasTree
{
    private static readonly List<Sheet> Sheets = [];
    private static readonly Stack<Sheet> Spare = new();
    private static bool isReordered = true;
    private static bool isChanged = true;

    /// <summary>The canvases that sort themselves, from the back to the front.</summary>
    public static IReadOnlyList<Sheet> Order
    {
        get
        {
            if (isReordered)
            {
                Collect();
            }

            return Sheets;
        }
    }

    public static void MarkChanged() => isChanged = true;

    public static void MarkReordered() => isReordered = isChanged = true;

    /// <summary>Fills the draw list, if anything changed.</summary>
    public static void Draw(DrawList list)
    {
        if (!isChanged)
        {
            return;
        }

        isChanged = false;
        list.Clear();
        var order = Order;
        Camera? camera = null;
        for (var i = 0; i < order.Count; i++)
        {
            var sheet = order[i];
            sheet.Measure();
            if (i == 0 || !ReferenceEquals(camera, sheet.Camera))
            {
                camera = sheet.Camera;
                list.BeginPass(camera);
            }

            foreach (var element in sheet.Elements)
            {
                try
                {
                    element.Draw(list);
                }
                catch (Exception e)
                {
                    Log.Exception(e, element);
                }
            }
        }
    }

    public static void Clear()
    {
        Sheets.Clear();
        MarkReordered();
    }

    private static void Collect()
    {
        foreach (var sheet in Sheets)
        {
            sheet.Elements.Clear();
            Spare.Push(sheet);
        }

        Sheets.Clear();
        foreach (var canvas in Canvas.All)
        {
            if (canvas.IsRoot)
            {
                Walk(canvas.Transform, default);
            }
        }

        // Few sheets, mostly in order already; equal ones keep the order of the tree.
        for (var i = 1; i < Sheets.Count; i++)
        {
            for (var at = i; at > 0 && Sheets[at].CompareTo(Sheets[at - 1]) < 0; at--)
            {
                (Sheets[at], Sheets[at - 1]) = (Sheets[at - 1], Sheets[at]);
            }
        }

        isReordered = false;
    }

    private static void Walk(Transform at, Place place)
    {
        var o = at.SceneObject;
        if (!o.ActiveInHierarchy)
        {
            return;
        }

        // What holds an element counts wherever it stands among the components; a mask only cuts what lies below its own object.
        var components = o.Components;
        RectMask? mask = null;
        for (var i = 1; i < components.Count; i++)
        {
            switch (components[i])
            {
                case Canvas { IsActiveAndEnabled: true } canvas:
                    place.Canvas = canvas;
                    if (place.Sheet is null || canvas.OverrideSorting)
                    {
                        (place.Sheet, place.Mask) = (NewSheet(canvas), null);
                    }

                    break;
                case CanvasGroup { IsActiveAndEnabled: true } group:
                    group.DrawnIn = group.IgnoreParentGroups ? null : place.Group;
                    place.Group = group;
                    break;
                case RectMask { IsActiveAndEnabled: true } found:
                    mask = found;
                    break;
            }
        }

        if (place.Sheet is null)
        {
            return;
        }

        if (at is RectTransform area)
        {
            area.Depth = place.Sheet.Depth++;
        }

        for (var i = 1; i < components.Count; i++)
        {
            if (components[i] is Graphic { IsActiveAndEnabled: true } graphic)
            {
                graphic.Place = place;
                place.Sheet.Elements.Add(graphic);
            }
        }

        if (mask is not null)
        {
            mask.DrawnIn = place.Mask;
            place.Mask = mask;
        }

        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            Walk(children[i], place);
        }
    }

    private static Sheet NewSheet(Canvas canvas)
    {
        var sheet = Spare.Count > 0 ? Spare.Pop() : new Sheet();
        sheet.Set(canvas);
        Sheets.Add(sheet);
        return sheet;
    }

    /// <summary>What holds an element: found once for all elements below.</summary>
    internal struct Place
    {
        public Sheet? Sheet;
        public Canvas? Canvas;
        public CanvasGroup? Group;
        public RectMask? Mask;
    }

    /// <summary>The elements that share a place in the order of canvases.</summary>
    internal sealed class Sheet : IComparable<Sheet>
    {
        private (bool Overlay, int Layer, int Order) rank;

        public List<Graphic> Elements { get; } = [];

        public Camera? Camera { get; private set; }

        public int Depth { get; set; }

        /// <summary>What is drawn at all, in pixels: the screen with half of it more on each side, since texts may reach beyond their elements.</summary>
        public Rect Seen { get; private set; }

        public int Layer => rank.Layer;

        public int SortingOrder => rank.Order;

        public void Set(Canvas canvas)
        {
            Camera = canvas.Mode == CanvasMode.Camera ? canvas.Camera : null;
            rank = (Camera is null, SortingLayers.IndexOf(canvas.SortingLayer), canvas.SortingOrder);
            Depth = 0;
        }

        public void Measure()
        {
            var size = Camera is { Target: not null } ? Camera.PixelRect.Size : Screen.Size;
            Seen = new Rect(-size / 2, size * 2);
        }

        public int CompareTo(Sheet? other) => rank.CompareTo(other!.rank);
    }
}
