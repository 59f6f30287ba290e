/*
 * Evaluates a value over time from keys, or from a named Ease between 0 and 1. The constructor
 * sorts the keys once and nothing changes them later. The factories and TryParse only work out
 * keys and slopes, while At does the evaluation: first the limits, then the Ease, then a cubic
 * between two neighbouring keys.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;

namespace Vantro.Engine;

/// <summary>
/// A smooth curve through keys. Outside its keys it holds the end values, at infinity too. As text the name of an
/// <see cref="Ease"/>, a number, or keys as "0:1 0.5:3 1:0".
/// </summary>
public sealed class Curve : IParsable<Curve>
{
    /// <summary>
    /// In order of time, which At relies on; keys with equal times stay in the order given.
    /// </summary>
    private readonly CurveKey[] keys;
    private readonly Ease? ease;

    /// <summary>Keys with equal times make a step.</summary>
    public Curve(params IEnumerable<CurveKey> keys) => this.keys = keys.OrderBy(static k => k.Time).ToArray();

    /// <summary>From 0 to 1 in one second.</summary>
    public Curve(Ease ease) : this(new CurveKey(0, 0), new CurveKey(1, 1)) => this.ease = ease;

    public IReadOnlyList<CurveKey> Keys => keys;

    /// <summary>
    /// Counted from time 0 and not from the first key: keys at 2 and 5 give 5.
    /// </summary>
    public float Duration => keys.Length == 0 ? 0 : keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    /// <summary>A straight line from the first point to the second.</summary>
    public static Curve Line(float time0, float value0, float time1, float value1)
    {
        var slope = time1 == time0 ? 0 : (value1 - value0) / (time1 - time0);
        return new(new CurveKey(time0, value0, slope, slope), new CurveKey(time1, value1, slope, slope));
    }

    /// <summary>Goes from the first point to the second, slow at both ends.</summary>
    public static Curve EaseInOut(float time0, float value0, float time1, float value1) =>
        new(new CurveKey(time0, value0), new CurveKey(time1, value1));

    /// <summary>Through the points without bulging past any of them.</summary>
    public static Curve Through(params (float Time, float Value)[] points)
    {
        // Slope looks at neighbours by index before the constructor sorts, so the points have to
        // come in order of time.
        return new(points.Select((p, i) => new CurveKey(p.Time, p.Value, Slope(i), Slope(i))));

        float Slope(int i)
        {
            if (i == 0 || i == points.Length - 1)
            {
                return 0;
            }

            var ((t0, v0), (t1, v1), (t2, v2)) = (points[i - 1], points[i], points[i + 1]);
            var (a, b) = ((v1 - v0) / (t1 - t0), (v2 - v1) / (t2 - t1));
            // The harmonic mean leans to the gentler side: 1 and 3 give 1.5. Where the direction
            // turns or a side is flat, 0 keeps the curve from overshooting.
            return a * b > 0 ? 2 * a * b / (a + b) : 0;
        }
    }

    public static Curve Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var curve) ? curve : throw new FormatException($"'{s}' is no curve.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Curve curve)
    {
        curve = null;
        var parts = s?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        // Enum.TryParse takes digits as well, so without the last check "1" would not be read as a
        // constant.
        if (parts.Length == 1 && Enum.TryParse<Ease>(parts[0], ignoreCase: true, out var ease) && !char.IsDigit(parts[0][0]))
        {
            curve = new(ease);
            return true;
        }

        var points = new (float, float)[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            // Without a colon this is -1, so the whole part is read as the value at time 0. That
            // is allowed only for a single part.
            var at = parts[i].IndexOf(':');
            var time = 0f;
            if (at >= 0 && !float.TryParse(parts[i].AsSpan(0, at), NumberStyles.Float, CultureInfo.InvariantCulture, out time)
                || !float.TryParse(parts[i].AsSpan(at + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                || at < 0 && parts.Length > 1)
            {
                return false;
            }

            points[i] = (time, value);
        }

        curve = Through(points);
        return points.Length > 0;
    }

    public float At(float time)
    {
        if (keys.Length == 0)
        {
            return 0;
        }

        // Written as a negation so that NaN ends here too.
        if (!(time > keys[0].Time))
        {
            return keys[0].Value;
        }

        if (time >= keys[^1].Time)
        {
            return keys[^1].Value;
        }

        if (ease is { } named)
        {
            return Easing.At(named, time);
        }

        var i = 1;
        // Ends in bounds, as time is below the last key's. Passing equal times gives a step its
        // later value and keeps the span above 0.
        while (keys[i].Time <= time)
        {
            i++;
        }

        var (a, b) = (keys[i - 1], keys[i]);
        // An infinite slope holds the earlier value until the next key.
        if (float.IsInfinity(a.OutSlope) || float.IsInfinity(b.InSlope))
        {
            return a.Value;
        }

        var span = b.Time - a.Time;
        var t = (time - a.Time) / span;
        var (t2, t3) = (t * t, t * t * t);
        // Cubic Hermite form; span turns slopes per time into slopes per t. From 0 to 1 with flat
        // slopes, t = 0.25 gives 0.15625.
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.InSlope;
    }
}
