using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>A smooth curve through keys. Outside its keys it holds the end values, at infinity too.</summary>
public sealed class Curve
{
    private readonly CurveKey[] keys;

    /// <summary>Keys with equal times make a step.</summary>
    public Curve(params IEnumerable<CurveKey> keys) => this.keys = keys.OrderBy(static k => k.Time).ToArray();

    public IReadOnlyList<CurveKey> Keys => keys;

    public float Duration => keys.Length == 0 ? 0 : keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    /// <summary>A straight line from the first point to the second.</summary>
    public static Curve Line(float time0, float value0, float time1, float value1)
    {
        var slope = time1 == time0 ? 0 : (value1 - value0) / (time1 - time0);
        return new(new CurveKey(time0, value0, slope, slope), new CurveKey(time1, value1, slope, slope));
    }

    /// <summary>From the first point to the second, slow at both ends.</summary>
    public static Curve EaseInOut(float time0, float value0, float time1, float value1) =>
        new(new CurveKey(time0, value0), new CurveKey(time1, value1));

    public float At(float time)
    {
        if (keys.Length == 0)
        {
            return 0;
        }

        if (!(time > keys[0].Time))
        {
            return keys[0].Value;
        }

        if (time >= keys[^1].Time)
        {
            return keys[^1].Value;
        }

        var i = 1;
        while (keys[i].Time <= time)
        {
            i++;
        }

        var (a, b) = (keys[i - 1], keys[i]);
        if (float.IsInfinity(a.OutSlope) || float.IsInfinity(b.InSlope))
        {
            return a.Value;
        }

        var span = b.Time - a.Time;
        var t = (time - a.Time) / span;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.InSlope;
    }
}
