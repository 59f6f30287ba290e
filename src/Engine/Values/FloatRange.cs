/*
 * Holds two ends and blends between them by a share. Parse goes through TryParse, which reads
 * numbers in the invariant culture, so a decimal point works on every machine.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Engine;

/// <summary>A number somewhere between two others. As text "2" or "1..3".</summary>
public readonly record struct FloatRange(float Min, float Max) : IParsable<FloatRange>
{
    public static implicit operator FloatRange(float v) => new(v, v);

    public static FloatRange Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var range) ? range : throw new FormatException($"'{s}' is no range of numbers.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out FloatRange range)
    {
        range = default;
        var at = s?.IndexOf("..", StringComparison.Ordinal) ?? -1;
        // Without ".." both ends read the same text, so "2" becomes 2 to 2; null fails in the
        // number parsing below.
        var (first, last) = at < 0 ? (s, s) : (s![..at], s[(at + 2)..]);
        if (!float.TryParse(first, NumberStyles.Float, CultureInfo.InvariantCulture, out var min)
            || !float.TryParse(last, NumberStyles.Float, CultureInfo.InvariantCulture, out var max))
        {
            return false;
        }

        range = new(min, max);
        return true;
    }

    /// <summary>
    /// The share isn't clamped: for 1..3, 0.5 gives 2 and 1.5 gives 4.
    /// </summary>
    public float At(float share) => Min + (Max - Min) * share;
}
