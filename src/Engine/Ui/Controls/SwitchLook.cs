using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Slides the knob of a toggle to its other end, and fades in what shows that it is on.</summary>
public sealed class SwitchLook : Behaviour
{
    private static readonly Color Resting = new(0.68f, 0.72f, 0.78f);

    [Stored] private RectTransform? knob;
    [Stored] private Graphic? on;

    /// <summary>Seconds from one end to the other.</summary>
    [Stored] private float duration = 0.15f;
    private Toggle? toggle;
    private float place;

    protected override void OnEnabled()
    {
        toggle = GetComponent<Toggle>();
        place = toggle is { IsOn: true } ? 1 : 0;
        Show();
    }

    protected override void OnUpdate()
    {
        var target = toggle is { IsOn: true } ? 1f : 0f;
        if (place != target)
        {
            var step = duration > 0 ? Clock.UnscaledDelta / duration : 1;
            place = target > place ? Math.Min(place + step, 1) : Math.Max(place - step, 0);
            Show();
        }
    }

    private void Show()
    {
        var eased = place * place * (3 - 2 * place);
        if (knob != null)
        {
            knob!.AnchorMin = knob.AnchorMax = new Vector2(eased, 0.5f);
            if (knob.GetComponent<Graphic>() is { } face)
            {
                face.Tint = Color.Lerp(Resting, Color.White, eased);
            }
        }

        if (on != null)
        {
            on!.Tint = Color.White.WithAlpha(eased);
        }
    }
}
