/*
 * Runs a number from a start to an end along an easing curve and tells each step to a callback.
 * DoTween turns the elapsed time into a share of the duration, Evaluate picks the curve for it,
 * and Between maps the eased share onto the range. The curves come from In, Out and InOut, which
 * differ only in the power they are given.
 */
using System;
using System.Collections;

namespace Vantro.Client.UI;

/// <summary>Moves one value over some frames. The caller runs it as a routine.</summary>
public static class SimpleTweener
{
    /// <summary>
    /// A new name needs its own arm in Evaluate, or it runs as Linear.
    /// </summary>
    public enum TweenType
    {
        Linear, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic, EaseInQuart, EaseOutQuart, EaseInOutQuart
    }

    /// <summary>Goes by real time. It ends on the last value that it told, not on the end itself.</summary>
    public static IEnumerator DoTween(
        TweenType tweenType, float duration, float start, float end, Action<float> onValueUpdated, Action onTweenCompleted)
    {
        var value = 0f;
        // The share starts at 0 and stays below 1. With a duration of 1 and frames of 0.4 the
        // steps are 0, 0.4 and 0.8; at 1.2 the loop ends, and the value for 0.8 is told once more
        // before completion.
        for (var elapsed = 0f; elapsed < duration; elapsed += Clock.UnscaledDelta)
        {
            value = Evaluate(tweenType, start, end, elapsed / duration);
            onValueUpdated?.Invoke(value);
            yield return null;
        }

        onValueUpdated?.Invoke(value);
        onTweenCompleted?.Invoke();
    }

    /// <summary>
    /// Linear alone clamps its share. The other curves rely on the caller for a range of 0 to 1:
    /// EaseInQuad at 1.5 would go 2.25 times the way.
    /// </summary>
    public static float Linear(float start, float end, float val) => Between(start, end, Math.Clamp(val, 0, 1));
    public static float EaseInQuad(float start, float end, float val) => Between(start, end, In(val, 2));
    public static float EaseOutQuad(float start, float end, float val) => Between(start, end, Out(val, 2));
    public static float EaseInOutQuad(float start, float end, float val) => Between(start, end, InOut(val, 2));
    public static float EaseInCubic(float start, float end, float val) => Between(start, end, In(val, 3));
    public static float EaseOutCubic(float start, float end, float val) => Between(start, end, Out(val, 3));
    public static float EaseInOutCubic(float start, float end, float val) => Between(start, end, InOut(val, 3));
    public static float EaseInQuart(float start, float end, float val) => Between(start, end, In(val, 4));
    public static float EaseOutQuart(float start, float end, float val) => Between(start, end, Out(val, 4));
    public static float EaseInOutQuart(float start, float end, float val) => Between(start, end, InOut(val, 4));

    static float Evaluate(TweenType type, float start, float end, float val) => type switch
    {
        TweenType.EaseInQuad => EaseInQuad(start, end, val),
        TweenType.EaseOutQuad => EaseOutQuad(start, end, val),
        TweenType.EaseInOutQuad => EaseInOutQuad(start, end, val),
        TweenType.EaseInCubic => EaseInCubic(start, end, val),
        TweenType.EaseOutCubic => EaseOutCubic(start, end, val),
        TweenType.EaseInOutCubic => EaseInOutCubic(start, end, val),
        TweenType.EaseInQuart => EaseInQuart(start, end, val),
        TweenType.EaseOutQuart => EaseOutQuart(start, end, val),
        TweenType.EaseInOutQuart => EaseInOutQuart(start, end, val),
        _ => Linear(start, end, val)
    };

    static float Between(float start, float end, float share) => start + (end - start) * share;
    static float In(float val, int power) => MathF.Pow(val, power);
    /// <summary>
    /// In mirrored, fast first and slow at the end: at 0.5 with power 2 it has gone 0.75 of the
    /// way, where In has gone 0.25.
    /// </summary>
    static float Out(float val, int power) => 1 - MathF.Pow(1 - val, power);
    /// <summary>
    /// Two half-sized In curves, the second one mirrored, that meet at 0.5. With power 2, a share
    /// of 0.25 gives 0.125 and one of 0.75 gives 0.875.
    /// </summary>
    static float InOut(float val, int power) => val < 0.5f ? In(2 * val, power) / 2 : 1 - In(2 - 2 * val, power) / 2;
}
