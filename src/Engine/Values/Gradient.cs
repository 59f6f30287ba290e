/*
 * Keeps colour stops sorted by place and blends between the two neighbours of a requested place.
 * Text is read by TryParse, which hands its stops to the same sorting constructor as code does, so
 * they may be written in any order.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;

namespace Vantro.Engine;

/// <summary>Colours along a way from 0 to 1. As text "0:#FFF 0.7:#48F 1:#48F0", or colours alone, evenly spread.</summary>
public sealed class Gradient : IParsable<Gradient>
{
    private readonly (float Place, Color Color)[] stops;

    /// <summary>
    /// The sort is stable: two stops at one place keep their given order, which makes a hard edge
    /// there. At relies on the sorting.
    /// </summary>
    public Gradient(params IEnumerable<(float Place, Color Color)> stops) => this.stops = stops.OrderBy(static s => s.Place).ToArray();

    public Gradient(Color from, Color to) : this((0, from), (1, to))
    {
    }

    public IReadOnlyList<(float Place, Color Color)> Stops => stops;

    public static Gradient Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var gradient) ? gradient : throw new FormatException($"'{s}' is no gradient.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Gradient gradient)
    {
        gradient = null;
        var parts = s?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        var stops = new (float, Color)[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var at = parts[i].IndexOf(':');
            var place = parts.Length > 1 ? i / (parts.Length - 1f) : 0;
            // Without a colon, at is -1, so the whole part is the colour and the even place stays:
            // three parts get 0, 0.5 and 1.
            if (at >= 0 && !float.TryParse(parts[i].AsSpan(0, at), NumberStyles.Float, CultureInfo.InvariantCulture, out place)
                || !Color.TryParse(parts[i].AsSpan(at + 1), out var color))
            {
                return false;
            }

            stops[i] = (place, color);
        }

        gradient = new(stops);
        return stops.Length > 0;
    }

    public Color At(float place)
    {
        if (stops.Length == 0)
        {
            return Color.White;
        }

        var i = 0;
        while (i < stops.Length && stops[i].Place <= place)
        {
            i++;
        }

        if (i == 0 || i == stops.Length)
        {
            return stops[Math.Max(i - 1, 0)].Color;
        }

        var (a, b) = (stops[i - 1], stops[i]);
        // The loop ended with a.Place <= place < b.Place, so the divisor is above zero. Between 0
        // and 0.7, a place of 0.35 blends halfway.
        return Color.Lerp(a.Color, b.Color, (place - a.Place) / (b.Place - a.Place));
    }
}
