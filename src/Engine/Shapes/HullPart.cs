using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Engine;

/// <summary>A line of a hull's text, with the bands that follow it.</summary>
internal sealed record HullPart(string Kind, HullPaint Paint, HullOutline? Outline, float[][] Groups)
{
    public List<HullBand> Bands { get; } = [];

    /// <exception cref="FormatException">A line can't be read.</exception>
    public static List<HullPart> ParseAll(IEnumerable<string> lines, IReadOnlyDictionary<string, Color>? livery = null)
    {
        var parts = new List<HullPart>();
        foreach (var line in lines)
        {
            var part = Parse(line, livery);
            if (part.Kind != "band")
            {
                parts.Add(part);
            }
            else if (parts.Count > 0 && part.Groups.All(static ends => ends.Length == 2))
            {
                parts[^1].Bands.AddRange(part.Groups.Select(ends => new HullBand(ends[0], ends[1], part.Paint)));
            }
            else
            {
                throw new FormatException($"A band lies around the part above it, from one place to another, but this one is \"{line}\".");
            }
        }

        return parts;
    }

    private static HullPart Parse(string line, IReadOnlyDictionary<string, Color>? livery)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 3)
        {
            throw new FormatException($"A part of a hull has a kind, a paint and numbers, but this one is \"{line}\".");
        }

        var outline = char.IsLetter(words[2][0]) ? HullOutline.Parse(words[2]) : null;
        return new HullPart(words[0], HullPaint.Parse(words[1], livery), outline, [.. words.Skip(outline is null ? 2 : 3).Select(Numbers)]);
    }

    private static float[] Numbers(string group) => [.. group.Split(',').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
}
