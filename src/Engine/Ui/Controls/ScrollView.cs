using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>
/// Shows a part of something larger, which fingers, the wheel and scroll bars move. It tells each change of the visible part, also
/// when code moved or resized the content.
/// </summary>
[ExecutionOrder(500)]
public class ScrollView : Behaviour, IInitializeDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    /// <summary>Units that a notch of the wheel moves at a sensitivity of 1.</summary>
    private const float WheelStep = 90;

    /// <summary>Share of the wheel's way that is left after a second: most of it is done in a tenth.</summary>
    private const float WheelRest = 1e-8f;

    private static readonly List<ScrollView> Running = [];
    [Stored] private RectTransform? content;

    /// <summary>The window on the content; the view's own element when empty.</summary>
    [Stored(Optional = true)] private RectTransform? viewport;
    [Stored] private bool horizontal;
    [Stored] private bool vertical = true;
    [Stored] private ScrollMovement movement;
    [Stored] private bool inertia = true;

    /// <summary>Share of the speed that is left after a second.</summary>
    [Stored] private float decelerationRate = 0.135f;
    [Stored] private float elasticity = 0.1f;
    [Stored] private float sensitivity = 1;
    [Stored(Optional = true)] private Scrollbar? horizontalBar;
    [Stored(Optional = true)] private Scrollbar? verticalBar;
    [Stored] private EngineEvent<Vector2> changed = new();
    private Vector2 velocity, wheelWay, dragStart, contentStart, lastPlace;
    private (Vector2 View, Vector2 Content) sizes;
    private (Rect View, Rect Content) told;
    private bool isDragging;

    /// <summary>Raised with the normalised position.</summary>
    public EngineEvent<Vector2> Changed => changed;

    public RectTransform? Content { get => content; set => content = value; }

    public RectTransform Viewport { get => viewport != null ? viewport! : UiTransform!; set => viewport = value; }

    /// <summary>Set it before the view is enabled.</summary>
    public Scrollbar? VerticalBar { get => verticalBar; set => verticalBar = value; }

    public bool Horizontal { get => horizontal; set => horizontal = value; }

    public bool Vertical { get => vertical; set => vertical = value; }

    public ScrollMovement Movement { get => movement; set => movement = value; }

    public float DecelerationRate { get => decelerationRate; set => decelerationRate = value; }

    /// <summary>How far the wheel moves the content. Its sign doesn't matter: towards the player always leads on.</summary>
    public float Sensitivity { get => sensitivity; set => sensitivity = value; }

    /// <summary>Units that the content moves in a second.</summary>
    public Vector2 Velocity
    {
        get => velocity;
        set => (velocity, wheelWay) = (value, Vector2.Zero);
    }

    /// <summary>0, 0 shows the lower left end of the content, 1, 1 the upper right one.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            UiLayout.Settle();
            var (view, whole) = Measure();
            return new Vector2(
                Share(view.Min.X, view.Width, whole.Min.X, whole.Width), Share(view.Min.Y, view.Height, whole.Min.Y, whole.Height));
        }

        set
        {
            if (content == null)
            {
                return;
            }

            UiLayout.Settle();
            var (view, whole) = Measure();
            var hidden = Vector2.Max(whole.Size - view.Size, Vector2.Zero);
            // An axis without anything hidden stays where it is.
            var to = view.Min - value * hidden - whole.Min;
            content!.AnchoredPosition += new Vector2(hidden.X > 0 ? to.X : 0, hidden.Y > 0 ? to.Y : 0);
            wheelWay = Vector2.Zero;
        }
    }

    public float HorizontalPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = NormalizedPosition with { X = value };
    }

    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    /// <summary>Brings an element of the content into view, if it isn't.</summary>
    public void Reveal(RectTransform element)
    {
        if (content == null || !element.IsChildOf(content))
        {
            return;
        }

        var (view, area) = (Viewport.Rect, InViewport(element));
        var move = Vector2.Max(view.Min - area.Min, Vector2.Zero) + Vector2.Min(view.Max - area.Max, Vector2.Zero);
        velocity = wheelWay = Vector2.Zero;
        Move(new Vector2(horizontal ? move.X : 0, vertical ? move.Y : 0), clamp: true);
    }

    /// <summary>Moves the content with what it shows, also under the finger that holds it.</summary>
    public void Follow(Vector2 way)
    {
        content!.AnchoredPosition += way;
        contentStart += way;
        lastPlace += way;
    }

    public void OnInitializeDrag(PointerEvent e) => Velocity = Vector2.Zero;

    public void OnBeginDrag(PointerEvent e)
    {
        var way = e.Position - e.PressPosition;
        var isAcross = Math.Abs(way.X) > Math.Abs(way.Y) ? !horizontal : !vertical;
        if (isAcross && Outer is { } outer)
        {
            e.Dragged = outer.SceneObject;
            outer.OnBeginDrag(e);
            return;
        }

        if (content != null)
        {
            isDragging = true;
            (dragStart, contentStart) = (Viewport.FromScreen(e.Position), content!.AnchoredPosition);
        }
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragging || content == null)
        {
            return;
        }

        var way = Viewport.FromScreen(e.Position) - dragStart;
        var move = contentStart + Allowed(way) - content!.AnchoredPosition;
        var (view, whole) = Measure();
        if (movement != ScrollMovement.Free)
        {
            var back = Beyond(view, whole, move);
            move += back;
            if (movement == ScrollMovement.Elastic)
            {
                move -= new Vector2(Stretch(back.X, view.Width), Stretch(back.Y, view.Height));
            }
        }

        content.AnchoredPosition += move;
    }

    public void OnEndDrag(PointerEvent e) => isDragging = false;

    public void OnScroll(PointerEvent e)
    {
        var notches = e.Scroll;
        var isAcross = Math.Abs(notches.Y) > Math.Abs(notches.X) && !vertical;
        var (view, whole) = Measure();
        if ((isAcross || (whole.Width <= view.Width + 1 && whole.Height <= view.Height + 1)) && Outer is { } outer)
        {
            outer.OnScroll(e);
            return;
        }

        // A list that only moves sideways follows the usual wheel too.
        var way = horizontal && !vertical
            ? new Vector2(Math.Abs(notches.Y) > Math.Abs(notches.X) ? notches.Y : -notches.X, 0)
            : new Vector2(horizontal ? -notches.X : 0, vertical ? -notches.Y : 0);
        velocity = Vector2.Zero;
        wheelWay += way * WheelStep * Math.Abs(sensitivity);
        e.Use();
    }

    /// <summary>Tells of what the layout moved or resized.</summary>
    internal static void TellAll()
    {
        for (var i = 0; i < Running.Count; i++)
        {
            Running[i].Tell();
        }
    }

    protected override void OnEnabled()
    {
        Running.Add(this);
        if (horizontalBar != null)
        {
            horizontalBar!.Changed.Add(FollowHorizontalBar);
        }

        if (verticalBar != null)
        {
            verticalBar!.Changed.Add(FollowVerticalBar);
        }
    }

    protected override void OnDisabled()
    {
        Running.Remove(this);
        if (horizontalBar != null)
        {
            horizontalBar!.Changed.Remove(FollowHorizontalBar);
        }

        if (verticalBar != null)
        {
            verticalBar!.Changed.Remove(FollowVerticalBar);
        }

        isDragging = false;
        Velocity = Vector2.Zero;
    }

    protected override void OnLateUpdate()
    {
        var seconds = Clock.UnscaledDelta;
        if (content == null || seconds <= 0)
        {
            return;
        }

        if (isDragging)
        {
            var moved = (content!.AnchoredPosition - lastPlace) / seconds;
            velocity = inertia ? Vector2.Lerp(velocity, moved, Math.Min(1, seconds * 10)) : Vector2.Zero;
        }
        else
        {
            StepWheel(seconds);
            Glide(seconds);
        }

        lastPlace = content!.AnchoredPosition;
        Tell();
    }

    private ScrollView? Outer => Transform.Parent?.SceneObject.GetComponentInParent<ScrollView>();

    private static float Share(float view, float viewSize, float start, float size) =>
        size <= viewSize + 0.01f ? view > start + 0.01f ? 1 : 0 : (view - start) / (size - viewSize);

    /// <summary>The further it is pulled, the less it follows.</summary>
    private static float Stretch(float beyond, float size) =>
        size <= 0 ? 0 : (1 - 1 / (Math.Abs(beyond) * 0.55f / size + 1)) * size * Math.Sign(beyond);

    /// <summary>Moves the bar; there is none where nothing scrolls.</summary>
    private static void Move(Scrollbar? bar, float place, float share)
    {
        if (bar != null)
        {
            bar!.SetPlace(OnBar(bar, place), share);
            bar.SceneObject.SetActive(share < 0.999f);
        }
    }

    private void FollowHorizontalBar(float place) => HorizontalPosition = OnBar(horizontalBar!, place);

    private void FollowVerticalBar(float place) => VerticalPosition = OnBar(verticalBar!, place);

    /// <summary>A bar may count from either end.</summary>
    private static float OnBar(Scrollbar bar, float place) =>
        bar.Direction is SlideDirection.Left or SlideDirection.Down ? 1 - place : place;

    private Vector2 Allowed(Vector2 way) => new(horizontal ? way.X : 0, vertical ? way.Y : 0);

    private void StepWheel(float seconds)
    {
        if (wheelWay == Vector2.Zero)
        {
            return;
        }

        var rest = wheelWay * MathF.Pow(WheelRest, seconds);
        rest = rest.LengthSquared() < 0.25f ? Vector2.Zero : rest;
        if (!Move(wheelWay - rest, clamp: movement != ScrollMovement.Free))
        {
            rest = Vector2.Zero;
        }

        wheelWay = rest;
    }

    private void Glide(float seconds)
    {
        var (view, whole) = Measure();
        var back = movement == ScrollMovement.Free ? Vector2.Zero : Beyond(view, whole, Vector2.Zero);
        var isFilled = sizes != (view.Size, whole.Size) && sizes.Content.X <= sizes.View.X + 1 && sizes.Content.Y <= sizes.View.Y + 1;
        sizes = (view.Size, whole.Size);
        // Where all could be seen nobody has scrolled yet: what comes in stands at its place at once.
        if (isFilled && velocity == Vector2.Zero)
        {
            Move(back, clamp: false);
            return;
        }

        if (back == Vector2.Zero && velocity == Vector2.Zero)
        {
            return;
        }

        var move = new Vector2(GlideAxis(back.X, ref velocity.X, seconds), GlideAxis(back.Y, ref velocity.Y, seconds));
        Move(move, clamp: movement == ScrollMovement.Clamped);
    }

    private float GlideAxis(float back, ref float speed, float seconds)
    {
        if (movement == ScrollMovement.Elastic && back != 0)
        {
            var way = Spring.Step(0, back, ref speed, elasticity, seconds);
            speed = Math.Abs(speed) < 1 && Math.Abs(back - way) < 0.5f ? 0 : speed;
            return speed == 0 ? back : way;
        }

        speed = inertia ? speed * MathF.Pow(decelerationRate, seconds) : 0;
        speed = Math.Abs(speed) < 1 ? 0 : speed;
        return speed * seconds;
    }

    /// <summary>Answers whether the content moved.</summary>
    private bool Move(Vector2 way, bool clamp)
    {
        if (clamp)
        {
            var (view, whole) = Measure();
            way += Beyond(view, whole, way);
        }

        if (way.LengthSquared() < 1e-6f)
        {
            return false;
        }

        content!.AnchoredPosition += way;
        return true;
    }

    /// <summary>The window and the content, both in the viewport's space. A small content counts as large as the window.</summary>
    private (Rect View, Rect Content) Measure()
    {
        var view = Viewport.Rect;
        if (content == null)
        {
            return (view, view);
        }

        var whole = InViewport(content!);
        var missing = Vector2.Max(view.Size - whole.Size, Vector2.Zero);
        return (view, new Rect(whole.Min - missing * content!.Pivot, whole.Size + missing));
    }

    private Rect InViewport(RectTransform element) =>
        Matrix3x2.Invert(Viewport.ToScreen, out var inverse) ? Rect.Around(element.Rect, element.ToScreen * inverse) : default;

    /// <summary>The way back for a content that, moved so far, would leave a gap at an end.</summary>
    private Vector2 Beyond(Rect view, Rect whole, Vector2 move)
    {
        return new Vector2(
            horizontal ? Axis(view.Min.X - whole.Min.X - move.X, view.Max.X - whole.Max.X - move.X) : 0,
            vertical ? Axis(view.Min.Y - whole.Min.Y - move.Y, view.Max.Y - whole.Max.Y - move.Y) : 0);

        static float Axis(float atStart, float atEnd) => atEnd > 0.001f ? atEnd : atStart < -0.001f ? atStart : 0;
    }

    private void Tell()
    {
        if (content == null)
        {
            return;
        }

        var now = (Viewport.Rect, InViewport(content!));
        if (now == told)
        {
            return;
        }

        told = now;
        var place = NormalizedPosition;
        var (view, whole) = Measure();
        Move(horizontalBar, place.X, view.Width / Math.Max(whole.Width, 1));
        Move(verticalBar, place.Y, view.Height / Math.Max(whole.Height, 1));
        changed.Invoke(place);
    }
}
