/*
 * Keeps a colour as four floats and converts it to and from packed numbers, vectors and text. The
 * operators and constructors don't clamp, so parts may leave the range from 0 to 1.
 */
using System;
using System.Numerics;
using Vantro.Engine.Text;

namespace Vantro.Engine;

/// <summary>A colour with parts from 0 to 1, not multiplied by its alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);

    public static Color Black => new(0, 0, 0);

    public static Color Clear => default;

    /// <summary>From 0xRRGGBBAA.</summary>
    public static Color FromRgba(uint rgba) =>
        new((rgba >> 24) / 255f, (rgba >> 16 & 0xFF) / 255f, (rgba >> 8 & 0xFF) / 255f, (rgba & 0xFF) / 255f);

    /// <summary>Reads #RGB, #RGBA, #RRGGBB, #RRGGBBAA and the common names.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        var known = MarkupColor.TryRead(text, out var rgba);
        // Runs even when the text wasn't understood, so the colour means something only if the
        // result is true.
        color = FromRgba(rgba);
        return known;
    }

    /// <summary>
    /// A t outside 0 to 1 stops at the nearer end: 1.5 gives b.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) => new(Vector4.Lerp(a.ToVector(), b.ToVector(), Math.Clamp(t, 0, 1)));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector() => new(R, G, B, A);

    public uint ToRgba()
    {
        Color32 c = this;
        // A red of 128 or more makes the shifted int negative; the cast to uint keeps its bits.
        return (uint)(c.R << 24 | c.G << 16 | c.B << 8 | c.A);
    }

    private Color(Vector4 v) : this(v.X, v.Y, v.Z, v.W)
    {
    }
}
