/*
 * Holds a frame's width limits and works out its place on the canvas on demand. A change of its
 * rect only marks the viewport dirty; the next read recalculates it and keeps the result until the
 * next change.
 */
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A part of the display with a width that it wants and one that it needs.</summary>
public class UIFrameComponent : Behaviour
{
    static readonly Rect DefaultViewport = new(0, 0, 1, 1);

    [Stored] float _minWidth = 250;
    [Stored] float _preferredWidth = 1920;

    bool _isDirty = true;
    Rect _viewport = DefaultViewport;

    public float MinWidth => _minWidth;
    public float PreferredWidth => _preferredWidth;
    public RectTransform CachedRect => UiTransform!;

    /// <summary>Where it lies, in shares of the topmost canvas.</summary>
    public Rect Viewport
    {
        get
        {
            RefreshViewport();
            return _viewport;
        }
    }

    public void RefreshViewport()
    {
        if (!_isDirty)
            return;

        _isDirty = false;
        // This result stays when no canvas lies above.
        _viewport = DefaultViewport;
        var canvas = Canvas.Above(Transform);
        if (canvas == null)
            return;

        var whole = canvas.Root.UiTransform!.ScreenRect;
        var own = CachedRect.ScreenRect;
        // Edges beyond the canvas are cut off at 0 or 1. On a canvas from 0 to 1920, a frame from
        // 480 to 1920 gets x 0.25 and width 0.75.
        var lower = Vector2.Clamp((own.Min - whole.Min) / whole.Size, Vector2.Zero, Vector2.One);
        var upper = Vector2.Clamp((own.Max - whole.Min) / whole.Size, Vector2.Zero, Vector2.One);
        _viewport = new Rect(lower.X, lower.Y, upper.X - lower.X, upper.Y - lower.Y);
    }

    protected override void OnCreated() => _isDirty = true;

    protected override void OnRectChanged() => _isDirty = true;
}
