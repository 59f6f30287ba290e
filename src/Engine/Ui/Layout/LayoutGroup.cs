using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Base of the components that place their object's children.</summary>
public abstract class LayoutGroup : Behaviour, ILayoutElement, ILayoutController
{
    /// <summary>Left, top, right and bottom space inside the edges.</summary>
    [Stored] private Vector4 padding;
    [Stored] private LayoutAlign align;

    public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    public LayoutAlign Align { get => align; set => Set(ref align, value); }

    public float MinWidth { get; protected set; } = -1;

    public float PreferredWidth { get; protected set; } = -1;

    public float FlexibleWidth { get; protected set; } = -1;

    public float MinHeight { get; protected set; } = -1;

    public float PreferredHeight { get; protected set; } = -1;

    public float FlexibleHeight { get; protected set; } = -1;

    /// <summary>The children that the group places; found anew when the widths are measured.</summary>
    protected List<RectTransform> Members { get; } = [];

    /// <summary>The space for the children, counted from the group's upper left corner, y down.</summary>
    protected Rect Inner
    {
        get
        {
            var size = UiTransform!.Size;
            return new Rect(padding.X, padding.Y, size.X - padding.X - padding.Z, size.Y - padding.Y - padding.W);
        }
    }

    /// <summary>0 for left or top, 1 for right or bottom.</summary>
    protected Vector2 AlignShare => new((int)align % 3 / 2f, (int)align / 3 / 2f);

    public virtual void MeasureWidth() => FindMembers();

    public virtual void MeasureHeight() { }

    public abstract void SetWidths();

    public abstract void SetHeights();

    protected override void OnEnabled() => UiLayout.Mark(UiTransform);

    protected override void OnDisabled() => UiLayout.Mark(UiTransform);

    protected override void OnRectChanged() => UiLayout.MarkResized(UiTransform!);

    protected override void OnChildrenChanged() => UiLayout.Mark(UiTransform);

    protected void FindMembers()
    {
        Members.Clear();
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is RectTransform child && child.SceneObject.ActiveInHierarchy && !IsIgnored(child))
            {
                Members.Add(child);
            }
        }
    }

    /// <summary>Places a child from left to right; the distance counts from the group's left edge.</summary>
    protected static void PlaceX(RectTransform child, float left, float width) =>
        child.Place(horizontal: true, 0, width, left + width * child.Pivot.X);

    /// <summary>Places a child from top to bottom; the distance counts from the group's upper edge, downwards.</summary>
    protected static void PlaceY(RectTransform child, float top, float height) =>
        child.Place(horizontal: false, 1, height, -top - height * (1 - child.Pivot.Y));

    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            UiLayout.Mark(UiTransform);
        }
    }

    private static bool IsIgnored(RectTransform child)
    {
        var parts = child.SceneObject.Components;
        for (var i = 1; i < parts.Count; i++)
        {
            if (parts[i] is ILayoutIgnorer { IgnoreLayout: true } and Behaviour { IsActiveAndEnabled: true })
            {
                return true;
            }
        }

        return false;
    }
}
