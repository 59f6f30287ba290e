using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A small generator with its own state: the same seed gives the same numbers on every machine.</summary>
public struct Dice(int seed)
{
    // Spread, so that neighbouring seeds don't start alike.
    private ulong state = unchecked((ulong)seed * 0x9E3779B97F4A7C15 + 0xD1B54A32D192ED03);

    /// <summary>From 0 to 1, both ends included.</summary>
    public float Value => (Next() >> 40) / (float)0xFFFFFF;

    /// <summary>Without the upper end.</summary>
    public int Range(int from, int to) => to > from ? from + (int)((Next() >> 32) * (ulong)((long)to - from) >> 32) : from;

    /// <summary>A number from one end to the other; both can come up.</summary>
    public float Range(float from, float to) => from + (to - from) * Value;

    public float In(FloatRange range) => range.At(Value);

    public Vector3 OnSphere()
    {
        var z = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        var r = MathF.Sqrt(Math.Max(0, 1 - z * z));
        return new(r * cos, r * sin, z);
    }

    public Vector3 InSphere() => OnSphere() * MathF.Cbrt(Value);

    public Vector2 InCircle()
    {
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Value);
    }

    public Quaternion Rotation() => Quaternion.CreateFromAxisAngle(OnSphere(), Range(0, MathF.Tau));

    private ulong Next()
    {
        state += 0x9E3779B97F4A7C15;
        var z = (state ^ state >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return z ^ z >> 31;
    }
}
