using System;

namespace Vantro.Client.Utils;

/// <summary>A colour by hue (a share of the full turn), saturation and brightness.</summary>
[Serializable]
public struct ColorHSB(float h, float s, float b, float a = 1)
{
    [Stored] public float h = h;
    [Stored] public float s = s;
    [Stored] public float b = b;
    [Stored] public float a = a;

    public ColorHSB(Color col) : this(0, 0, 0) => this = FromColor(col);

    public static ColorHSB FromColor(Color color)
    {
        var hsv = color.ToHsv();
        return new ColorHSB(hsv.X, hsv.Y, hsv.Z, color.A);
    }

    public static Color ToColor(ColorHSB hsbColor) => hsbColor.ToColor();

    public readonly Color ToColor() => Color.FromHsv(h, s, b, a);

    /// <summary>Fading from or to black or grey keeps the hue of the coloured end.</summary>
    public static ColorHSB Lerp(ColorHSB from, ColorHSB to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        var (hue, saturation) = (from.b, to.b) switch
        {
            (0, _) => (to.h, to.s),
            (_, 0) => (from.h, from.s),
            _ => (LerpHue(from, to, t), MathUtils.Lerp(from.s, to.s, t))
        };
        return new ColorHSB(hue, saturation, MathUtils.Lerp(from.b, to.b, t), MathUtils.Lerp(from.a, to.a, t));
    }

    public override readonly string ToString() => $"H:{h} S:{s} B:{b}";

    static float LerpHue(ColorHSB from, ColorHSB to, float t)
    {
        if (from.s == 0)
            return to.h;
        if (to.s == 0)
            return from.h;

        // The shorter way round.
        var way = to.h - from.h;
        var hue = from.h + (way - MathF.Round(way)) * t;
        return hue - MathF.Floor(hue);
    }
}
