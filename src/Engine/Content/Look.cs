using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>The names that all files share for colours, measures and sets of attributes, so that the game looks of one piece.</summary>
public sealed partial class Look
{
    /// <summary>The file that holds the look.</summary>
    public const string Id = "look";

    private readonly Dictionary<string, Color> colors = [];
    private readonly Dictionary<string, float> measures = [];
    private readonly Dictionary<string, XElement> styles = [];

    public IReadOnlyDictionary<string, Color> Colors => colors;

    public static Look Read(AuthoredFile file, Action<ContentFault> report)
    {
        var look = new Look();
        foreach (var entry in file.Root.Elements())
        {
            var (name, value) = ((string?)entry.Attribute("name") ?? "", (string?)entry.Attribute("value") ?? "");
            var known = entry.Name.LocalName switch
            {
                "Color" => look.TryReadColor(value, out var color) && look.colors.TryAdd(name, color),
                "Measure" => float.TryParse(value, CultureInfo.InvariantCulture, out var measure) && look.measures.TryAdd(name, measure),
                "Style" => look.styles.TryAdd(name, entry),
                _ => false,
            };
            if (!known || name == "")
            {
                report(ContentFault.At(file.Path, entry, ContentError.WrongValue, $"<{entry.Name} name=\"{name}\"> is unknown, given twice or has a wrong value."));
            }
        }

        return look;
    }

    /// <summary>A name of the palette or a plain colour, and optionally its opacity: "accent 40%".</summary>
    public bool TryReadColor(string text, out Color color)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        color = default;
        if (parts.Length is 0 or > 2 || !colors.TryGetValue(parts[0], out color) && !Color.TryParse(parts[0], out color))
        {
            return false;
        }

        if (parts.Length == 2)
        {
            if (!parts[1].EndsWith('%') || !float.TryParse(parts[1].AsSpan(0, parts[1].Length - 1), CultureInfo.InvariantCulture, out var percent))
            {
                return false;
            }

            color = color.WithAlpha(color.A * percent / 100);
        }

        return true;
    }

    /// <summary>Puts plain values in the place of names: "$gap", "$gap*2", or "$accent" where a text contains more than a colour.</summary>
    public string Resolve(string text) => !text.Contains('$') ? text : Name().Replace(text, m =>
        measures.TryGetValue(m.Groups[1].Value, out var value)
            ? (value * (m.Groups[2].Success ? float.Parse(m.Groups[2].Value, CultureInfo.InvariantCulture) : 1)).ToString(CultureInfo.InvariantCulture)
            : colors.TryGetValue(m.Groups[1].Value, out var color) ? color.ToString() : m.Value);

    /// <summary>The attributes that the style stands for, those of the styles that it builds on last. Null when there is no such style.</summary>
    public IEnumerable<XAttribute>? Style(string name)
    {
        if (!styles.TryGetValue(name, out var style))
        {
            return null;
        }

        var own = style.Attributes().Where(static a => a.Name != "name" && a.Name != "like");
        return (string?)style.Attribute("like") is { } other ? own.Concat(Style(other) ?? []) : own;
    }

    // The x between a width and a height belongs to no name.
    [GeneratedRegex(@"\$([a-zA-Z]\w*?)(?:\*(\d+(?:\.\d+)?))?(?=x[\d$*]|\W|$)")]
    private static partial Regex Name();
}
