using System;
using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Picks a number by dragging a handle along a track.</summary>
public class Slider : Selectable, IDragHandler, IInitializeDragHandler
{
    [Stored] private float min;
    [Stored] private float max = 1;
    [Stored] private bool wholeNumbers;
    [Stored] private float value;
    [Stored] private SlideDirection direction;

    /// <summary>Stretched from the start to the value, inside its parent.</summary>
    [Stored(Optional = true)] private RectTransform? fill;

    /// <summary>Moved to the value, inside its parent.</summary>
    [Stored(Optional = true)] private RectTransform? handle;
    [Stored] private EngineEvent<float> changed = new();
    private float grabbed;

    /// <summary>Raised only when the value really changes, also by code.</summary>
    public EngineEvent<float> Changed => changed;

    public float Min
    {
        get => min;
        set
        {
            min = value;
            Set(this.value, tell: true);
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            Set(this.value, tell: true);
        }
    }

    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            Set(this.value, tell: true);
        }
    }

    public float Value { get => value; set => Set(value, tell: true); }

    public SlideDirection Direction { get => direction; set => direction = value; }

    public RectTransform? Fill { get => fill; set => fill = value; }

    public RectTransform? Handle { get => handle; set => handle = value; }

    /// <summary>The value as a share of the range.</summary>
    public float NormalizedValue
    {
        get => max == min ? 0 : (value - min) / (max - min);
        set => Value = min + (max - min) * Math.Clamp(value, 0, 1);
    }

    public void SetQuietly(float to) => Set(to, tell: false);

    public void OnInitializeDrag(PointerEvent e) => e.UseDragThreshold = false;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!CanDrag(e))
        {
            return;
        }

        // Grabbed beside its middle, the handle doesn't jump.
        var at = ShareAt(e.Position);
        grabbed = handle != null && handle!.ContainsScreenPoint(e.Position) ? at - NormalizedValue : 0;
        NormalizedValue = at - grabbed;
    }

    public void OnDrag(PointerEvent e)
    {
        if (CanDrag(e))
        {
            NormalizedValue = ShareAt(e.Position) - grabbed;
        }
    }

    public override void OnMove(MoveEvent e)
    {
        var along = direction.IsHorizontal ? e.Direction is MoveDirection.Left or MoveDirection.Right : e.Direction is MoveDirection.Up or MoveDirection.Down;
        if (!along || !IsInteractable())
        {
            base.OnMove(e);
            return;
        }

        var forward = e.Direction is MoveDirection.Right or MoveDirection.Up != direction.IsReversed != (direction.IsHorizontal && Fonts.ReadsFromRight);
        Value += (forward ? 1 : -1) * (wholeNumbers ? 1 : (max - min) / 10);
        e.Use();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Set(value, tell: false);
        Place();
    }

    private bool CanDrag(PointerEvent e) => e.Button == MouseButton.Left && IsActiveAndEnabled && IsInteractable();

    private float ShareAt(Vector2 screenPoint) =>
        direction.ShareOf((handle != null ? handle!.Parent : fill != null ? fill!.Parent : null) as RectTransform ?? UiTransform!, screenPoint);

    private void Set(float to, bool tell)
    {
        to = Math.Min(Math.Max(wholeNumbers ? MathF.Round(to) : to, min), Math.Max(min, max));
        if (to == value)
        {
            return;
        }

        value = to;
        Place();
        if (tell)
        {
            changed.Invoke(value);
        }
    }

    private void Place()
    {
        var share = NormalizedValue;
        var (from, to) = direction.IsReversed ? (1 - share, 1f) : (0f, share);
        if (fill != null)
        {
            fill!.AnchorMin = direction.IsHorizontal ? new Vector2(from, 0) : new Vector2(0, from);
            fill.AnchorMax = direction.IsHorizontal ? new Vector2(to, 1) : new Vector2(1, to);
        }

        if (handle != null)
        {
            var at = direction.IsReversed ? from : to;
            handle!.AnchorMin = direction.IsHorizontal ? new Vector2(at, 0) : new Vector2(0, at);
            handle.AnchorMax = direction.IsHorizontal ? new Vector2(at, 1) : new Vector2(1, at);
        }
    }
}
