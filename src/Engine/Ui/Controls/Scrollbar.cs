using System;
using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Shows which part of something long is seen, and moves it.</summary>
public sealed class Scrollbar : Selectable, IDragHandler, IInitializeDragHandler
{
    [Stored] private RectTransform? handle;
    [Stored] private SlideDirection direction = SlideDirection.Up;
    [Stored] private float value;
    [Stored] private float size = 0.2f;
    [Stored] private EngineEvent<float> changed = new();
    private float grabbed;

    public EngineEvent<float> Changed => changed;

    /// <summary>Place of the visible part, from 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            if (SetPlace(value, size))
            {
                changed.Invoke(this.value);
            }
        }
    }

    /// <summary>Share of the whole that is visible.</summary>
    public float Size { get => size; set => SetPlace(this.value, value); }

    public RectTransform? Handle { get => handle; set => handle = value; }

    public SlideDirection Direction { get => direction; set => direction = value; }

    public void OnInitializeDrag(PointerEvent e) => e.UseDragThreshold = false;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        var at = ShareAt(e.Position);
        var start = value * (1 - size);
        // A press beside the handle brings the handle there.
        grabbed = at >= start && at <= start + size ? at - start : size / 2;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (e.Button == MouseButton.Left && IsInteractable() && size < 1)
        {
            Value = (ShareAt(e.Position) - grabbed) / (1 - size);
        }
    }

    /// <summary>Follows what it belongs to, without telling.</summary>
    internal bool SetPlace(float place, float share)
    {
        (place, share) = (Math.Clamp(place, 0, 1), Math.Clamp(share, 0.05f, 1));
        if (place == value && share == size)
        {
            return false;
        }

        (value, size) = (place, share);
        Place();
        return true;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Place();
    }

    private float ShareAt(Vector2 screenPoint) => direction.ShareOf(handle != null && handle!.Parent is RectTransform track ? track : UiTransform!, screenPoint);

    private void Place()
    {
        if (handle == null)
        {
            return;
        }

        var start = value * (1 - size);
        start = direction.IsReversed ? 1 - size - start : start;
        handle!.AnchorMin = direction.IsHorizontal ? new Vector2(start, 0) : new Vector2(0, start);
        handle.AnchorMax = direction.IsHorizontal ? new Vector2(start + size, 1) : new Vector2(1, start + size);
    }
}
