/*
 * Turns the time within a round into an eased share and hands it to an action.
 */
using System;

namespace Vantro.Engine;

/// <summary>Shows eased shares from 0 to 1.</summary>
public sealed class ValueTween(float duration, Action<float> show, Action? begin = null) : Tween
{
    private Ease ease = Ease.OutQuad;
    private Curve? curve;

    public override float Duration => duration;

    public ValueTween With(Ease value)
    {
        ease = value;
        return this;
    }

    public ValueTween With(Curve value)
    {
        // Once set, the curve is asked instead of the ease.
        curve = value;
        return this;
    }

    protected override void Begin() => begin?.Invoke();

    protected override void Show(float time)
    {
        // Without a length there is nothing to divide by, so the end shows at once.
        var share = duration > 0 ? time / duration : 1;
        show(curve?.At(share) ?? Easing.At(ease, share));
    }
}
