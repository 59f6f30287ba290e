using System.Numerics;
using Vantro.Engine.Ui;

namespace Vantro.Engine;

/// <summary>A rectangle held by its parent's: anchors are shares of the parent's size, offsets are units from them.</summary>
public sealed class RectTransform : Transform
{
    [Stored] private Vector2 anchorMin = new(0.5f);
    [Stored] private Vector2 anchorMax = new(0.5f);
    [Stored] private Vector2 pivot = new(0.5f);
    [Stored] private Vector2 anchoredPosition;
    [Stored] private Vector2 sizeDelta = new(100);
    private Vector2 shift;
    private Vector2 size;
    private int sizeVersion = -1;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value, resizes: true); }

    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value, resizes: true); }

    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value, resizes: false); }

    /// <summary>From the anchors' reference point to the pivot.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value, resizes: false); }

    /// <summary>How far beside its place it is shown for now. Whoever lays it out meanwhile neither sees nor changes that.</summary>
    internal Vector2 Shift { get => shift; set => Set(ref shift, value, resizes: false); }

    /// <summary>The size beyond that of the anchors' rectangle.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value, resizes: true); }

    /// <summary>The lower left corner, counted from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>The upper right corner, counted from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    public Vector2 Size
    {
        get
        {
            if (sizeVersion != Version)
            {
                size = ParentSize * (anchorMax - anchorMin) + sizeDelta;
                sizeVersion = Version;
            }

            return size;
        }
    }

    /// <summary>Whether the object is laid out anew, with all below it, before the next picture.</summary>
    internal bool AwaitsLayout { get; set; }

    /// <summary>Place in the drawing order of its canvas; what is drawn later has a higher one.</summary>
    public int Depth { get; internal set; }

    /// <summary>The rectangle around the pivot, in the element's own space.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new Rect(-size * pivot, size);
        }
    }

    /// <summary>The pivot's place, counted from the parent's pivot.</summary>
    public override Vector3 LocalPosition
    {
        get
        {
            var z = base.LocalPosition.Z;
            if (Parent is not RectTransform parent)
            {
                return new Vector3(anchoredPosition, z);
            }

            var frame = parent.Rect;
            var anchor = frame.Min + frame.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
            return new Vector3(anchor + anchoredPosition, z);
        }

        set
        {
            var now = LocalPosition;
            base.LocalPosition = new Vector3(0, 0, value.Z);
            AnchoredPosition += new Vector2(value.X - now.X, value.Y - now.Y);
        }
    }

    private protected override Vector3 ShownPosition => LocalPosition + new Vector3(shift, 0);

    /// <summary>Turns the element's own space into pixels of the screen, from its lower left corner.</summary>
    public Matrix3x2 ToScreen
    {
        get
        {
            var m = LocalToWorld;
            return new Matrix3x2(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
        }
    }

    /// <summary>Works as <see cref="ToScreen"/>, but for letters: in a mirror they turn back in their own place.</summary>
    internal Matrix3x2 ToScreenReadably =>
        ToScreen is var m && m.GetDeterminant() < 0 ? new Matrix3x2(-1, 0, 0, 1, Rect.Center.X * 2, 0) * m : m;

    /// <summary>The upright rectangle around the element, in pixels of the screen.</summary>
    public Rect ScreenRect => Rect.Around(Rect, ToScreen);

    /// <summary>A pixel of the screen as a point of the element's own space.</summary>
    public Vector2 FromScreen(Vector2 point) =>
        Matrix3x2.Invert(ToScreen, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    /// <summary>An area of the screen as the upright rectangle around it in the element's own space.</summary>
    public Rect FromScreen(Rect area) => Matrix3x2.Invert(ToScreen, out var inverse) ? Rect.Around(area, inverse) : default;

    /// <summary>Whether a pixel of the screen lies on the element.</summary>
    public bool ContainsScreenPoint(Vector2 point) => Rect.Contains(FromScreen(point));

    /// <summary>Gives it a size whatever its anchors are.</summary>
    public void SetSize(Vector2 wanted) => SizeDelta = wanted - ParentSize * (anchorMax - anchorMin);

    private Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : Vector2.Zero;

    /// <summary>Holds it on one axis at an anchor, with its size and the distance of its pivot, in one step.</summary>
    internal void Place(bool horizontal, float anchor, float length, float distance)
    {
        var along = horizontal ? Vector2.UnitX : Vector2.UnitY;
        var across = Vector2.One - along;
        var (min, max) = (anchorMin * across + along * anchor, anchorMax * across + along * anchor);
        var (delta, position) = (sizeDelta * across + along * length, anchoredPosition * across + along * distance);
        var resizes = delta != sizeDelta || min != anchorMin || max != anchorMax;
        if (resizes || position != anchoredPosition)
        {
            (anchorMin, anchorMax, sizeDelta, anchoredPosition) = (min, max, delta, position);
            MarkMoved();
        }

        if (resizes)
        {
            TellResized();
        }
    }

    private protected override void OnMoved() => CanvasTree.MarkChanged();

    internal override void OnShownOrHidden() => UiLayout.Mark(this);

    private protected override void OnReordered() => CanvasTree.MarkReordered();

    private void Set(ref Vector2 field, Vector2 value, bool resizes)
    {
        if (field == value)
        {
            return;
        }

        field = value;
        MarkMoved();
        if (resizes)
        {
            TellResized();
        }
    }

    private void TellResized()
    {
        Tell(Behaviour.Hooks.RectChanged);
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is RectTransform child && child.anchorMin != child.anchorMax)
            {
                child.TellResized();
            }
        }
    }
}
