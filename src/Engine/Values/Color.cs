/*
 * Holds a colour as four floats and converts it to and from bytes, hex text and hue, saturation
 * and value. The operators leave channels unlimited, so values above 1 survive arithmetic. Packed
 * and ToString go through Byte, which cuts them to the range from 0 to 1.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A colour with straight alpha. Channels above 1 are allowed and glow.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);

    public static Color Black => new(0, 0, 0);

    public static Color Clear => new(0, 0, 0, 0);

    /// <summary>Red in the lowest byte, alpha in the highest: four bytes in the order R, G, B, A.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    public static implicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Scales alpha too; WithAlpha changes alpha alone.
    /// </summary>
    public static Color operator *(Color c, float f) => new(c.R * f, c.G * f, c.B * f, c.A * f);

    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads 0xRRGGBBAA.</summary>
    public static Color FromRgba(uint rgba) => FromBytes((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);

    /// <summary>Reads "#RGB", "#RGBA", "#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        // More than eight digits overflow the uint and fail here; other wrong lengths fail in the
        // switch, which counts the # as well.
        if (!text.StartsWith("#") || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var v))
        {
            return false;
        }

        switch (text.Length)
        {
            case 4:
                // Dividing by 15 equals doubling the digit: in "#F80" the 8 gives 8 / 15, the same
                // as 0x88 / 255.
                color = new((v >> 8 & 15) / 15f, (v >> 4 & 15) / 15f, (v & 15) / 15f);
                return true;
            case 5:
                color = new((v >> 12 & 15) / 15f, (v >> 8 & 15) / 15f, (v >> 4 & 15) / 15f, (v & 15) / 15f);
                return true;
            case 7:
                color = FromBytes((byte)(v >> 16), (byte)(v >> 8), (byte)v);
                return true;
            case 9:
                color = FromBytes((byte)(v >> 24), (byte)(v >> 16), (byte)(v >> 8), (byte)v);
                return true;
            default:
                return false;
        }
    }

    public static Color Lerp(Color a, Color b, float t) => Vector4.Lerp(a, b, Math.Clamp(t, 0, 1));

    public static Color FromHsv(float hue, float saturation, float value, float alpha = 1)
    {
        // The offsets 5, 3 and 1 shift one curve for red, green and blue. Hue 0 at full saturation
        // and value gives 1, 0, 0, and a hue above 1 wraps round.
        return new(Channel(5), Channel(3), Channel(1), alpha);

        float Channel(int n)
        {
            var k = (n + hue * 6) % 6;
            return value - value * saturation * Math.Clamp(Math.Min(k, 4 - k), 0, 1);
        }
    }

    /// <summary>Hue, saturation and value, each from 0 to 1.</summary>
    public Vector3 ToHsv()
    {
        var max = Math.Max(R, Math.Max(G, B));
        var span = max - Math.Min(R, Math.Min(G, B));
        // Greys have no hue, and the divisions below need a span above 0.
        if (span <= 0)
        {
            return new(0, 0, max);
        }

        // The strongest channel picks the third of the circle. For (1, 0, 0.5) the result is -0.5,
        // which wraps to 5.5 and gives about 0.92.
        var hue = max == R ? (G - B) / span : max == G ? 2 + (B - R) / span : 4 + (R - G) / span;
        return new((hue < 0 ? hue + 6 : hue) / 6, span / max, max);
    }

    public Color WithAlpha(float alpha) => new(R, G, B, alpha);

    /// <summary>
    /// Packed has red in its lowest byte, so the bytes are turned to print red first: opaque green
    /// becomes "#00FF00FF", which TryParse reads.
    /// </summary>
    public override string ToString() => $"#{System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(Packed):X8}";

    /// <summary>
    /// The cast cuts off decimals, so adding 0.5 rounds to the nearest. The clamp keeps a channel
    /// within its own byte in Packed.
    /// </summary>
    private static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
}
