using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Tints, fades and scales a control by its state.</summary>
public sealed class StateLook : Behaviour, ISelectableLook
{
    /// <summary>What is tinted; the graphic on the same object when empty.</summary>
    [Stored(Optional = true)] private Graphic? target;
    [Stored] private Color normal = Color.White;
    [Stored] private Color hovered = new(1.15f, 1.15f, 1.15f);
    [Stored] private Color pressed = new(0.85f, 0.85f, 0.85f);
    [Stored] private Color selected = new(1.15f, 1.15f, 1.15f);
    [Stored] private Color disabled = new(0.6f, 0.6f, 0.6f, 0.5f);

    /// <summary>Size of the whole control while it is pressed.</summary>
    [Stored] private float pressedScale = 1;

    /// <summary>Seconds of a change.</summary>
    [Stored] private float duration = 0.1f;
    private Color fromTint, toTint = Color.White;
    private float fromScale = 1, toScale = 1, progress = 1;

    public Graphic? Target { get => target != null ? target : GetComponent<Graphic>(); set => target = value; }

    public void Show(SelectableState state, bool instant)
    {
        (fromTint, fromScale) = (Target?.Tint ?? normal, Transform.LocalScale.X);
        toTint = state switch
        {
            SelectableState.Hovered => hovered,
            SelectableState.Pressed => pressed,
            SelectableState.Selected => selected,
            SelectableState.Disabled => disabled,
            _ => normal,
        };
        toScale = state == SelectableState.Pressed ? pressedScale : 1;
        // A press is answered at once; what follows may take its time.
        progress = instant || duration <= 0 || state == SelectableState.Pressed ? 1 : 0;
        Apply();
    }

    protected override void OnEnabled()
    {
        if (GetComponent<Selectable>() is { } control)
        {
            Show(control.State, instant: true);
        }
    }

    protected override void OnLateUpdate()
    {
        if (progress < 1)
        {
            progress = Math.Min(1, progress + Clock.UnscaledDelta / duration);
            Apply();
        }
    }

    private void Apply()
    {
        // Quick at first, then settling.
        var t = 1 - (1 - progress) * (1 - progress);
        if (Target is { } graphic)
        {
            graphic.Tint = Color.Lerp(fromTint, toTint, t);
        }

        if (pressedScale != 1)
        {
            var scale = float.Lerp(fromScale, toScale, t);
            Transform.LocalScale = new Vector3(new Vector2(scale), 1);
            if (Transform is RectTransform area)
            {
                // Towards its middle, wherever it is held.
                area.Shift = area.Rect.Center * (1 - scale);
            }
        }
    }
}
