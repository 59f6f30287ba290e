/*
 * Packs numbers, vectors, colours and switches into one Vector4, so that a key can hold a value of
 * each kind in the same type. The implicit conversions do the packing, and TryParse goes through
 * them for single values, so text and code give the same result. Home carries only its flag and
 * zeros, so IsHome has to be looked at before Value.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// A value of an animated property: a number, up to four numbers with commas, a colour, true, false, or "home" for what
/// the template says.
/// </summary>
public readonly record struct AnimationValue(Vector4 Value, bool IsHome = false) : IParsable<AnimationValue>
{
    public static AnimationValue Home => new(default, true);

    /// <summary>
    /// Fills all four components, where the vectors below pad with zeros; true therefore becomes
    /// (1, 1, 1, 1).
    /// </summary>
    public static implicit operator AnimationValue(float v) => new(new Vector4(v));

    public static implicit operator AnimationValue(Vector2 v) => new(new Vector4(v, 0, 0));

    public static implicit operator AnimationValue(Vector3 v) => new(new Vector4(v, 0));

    public static implicit operator AnimationValue(Color c) => new(c);

    public static implicit operator AnimationValue(bool b) => b ? 1 : 0;

    public static AnimationValue Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var value) ? value : throw new FormatException($"'{s}' is no animated value.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out AnimationValue value)
    {
        value = default;
        switch (s)
        {
            case null or "":
                return false;
            case "home":
                value = Home;
                return true;
            case "true" or "false":
                value = s == "true";
                return true;
        }

        // Asked before the split, so a text that Color accepts is not read as numbers.
        if (Color.TryParse(s, out var color))
        {
            value = color;
            return true;
        }

        var parts = s.Split(',');
        var numbers = default(Vector4);
        for (var i = 0; i < parts.Length; i++)
        {
            // The count is tested first, as a fifth part would index past the vector's end.
            if (i > 3 || !float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out var n))
            {
                return false;
            }

            numbers[i] = n;
        }

        // "2" gives (2, 2, 2, 2), but "2,3" gives (2, 3, 0, 0).
        value = parts.Length == 1 ? numbers.X : new AnimationValue(numbers);
        return true;
    }
}
