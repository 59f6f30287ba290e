using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>Colours along a way from 0 to 1.</summary>
public sealed class Gradient
{
    private readonly (float Place, Color Color)[] stops;

    public Gradient(params IEnumerable<(float Place, Color Color)> stops) => this.stops = stops.OrderBy(static s => s.Place).ToArray();

    public Gradient(Color from, Color to) : this((0, from), (1, to))
    {
    }

    public IReadOnlyList<(float Place, Color Color)> Stops => stops;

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
        return Color.Lerp(a.Color, b.Color, (place - a.Place) / (b.Place - a.Place));
    }
}
