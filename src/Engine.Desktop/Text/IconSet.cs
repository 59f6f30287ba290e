/*
 * Loads one-colour vector icons from an XML list and keeps each as a single merged path. Read
 * takes the name and size of an icon, unites its filled paths and stroke outlines into one shape
 * and stores that at the next free index. Callers turn a name into the index with TryFind and
 * fetch the shape by it. The set owns the shapes, which are valid until Dispose.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Xml.Linq;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Text;

/// <summary>The game's icons as shapes of one colour. Each is a square.</summary>
public sealed class IconSet : IDisposable
{
    /// <summary>
    /// Values are positions in icons. Nothing is removed from either, so an index can serve as a
    /// key for painted icons.
    /// </summary>
    private readonly Dictionary<string, int> indices = [];
    private readonly List<(SKPath Shape, float Size, bool IsArrow)> icons = [];

    /// <summary>Reads a list of icons; what an icon contains are the path elements of an SVG picture.</summary>
    public static IconSet Read(Stream xml)
    {
        var set = new IconSet();
        foreach (var icon in XDocument.Load(xml).Root!.Elements("icon"))
        {
            var name = (string?)icon.Attribute("name") ?? throw new InvalidDataException("An icon has no name.");
            var size = (float?)icon.Attribute("size") ?? throw new InvalidDataException($"The icon '{name}' has no size.");
            // Taken before the shape is added, the count is the shape's own index. A repeated name
            // throws here.
            set.indices.Add(name, set.icons.Count);
            set.icons.Add((ReadShape(icon, name), size, (bool?)icon.Attribute("arrow") ?? false));
        }

        return set;
    }

    public IEnumerable<string> Names => indices.Keys;

    public bool Contains(string name) => indices.ContainsKey(name);

    public void Dispose()
    {
        foreach (var (shape, _, _) in icons)
        {
            shape.Dispose();
        }
    }

    internal bool TryFind(string name, out int index) => indices.TryGetValue(name, out index);

    internal (SKPath Shape, float Size, bool IsArrow) this[int index] => icons[index];

    private static SKPath ReadShape(XElement icon, string name)
    {
        var whole = new SKPath();
        foreach (var element in icon.Descendants())
        {
            // Descendants also yields what a group contains, and Inherited reads the group's
            // attributes, so the group itself adds nothing.
            if (element.Name == "g")
            {
                continue;
            }

            if (element.Name != "path")
            {
                throw new InvalidDataException($"The icon '{name}' has a <{element.Name}>; only paths can be drawn.");
            }

            using var path = SKPath.ParseSvgPathData((string?)element.Attribute("d") ?? "")
                ?? throw new InvalidDataException($"The icon '{name}' has a path that cannot be read.");
            // As in SVG, a missing fill means filled, while a missing stroke means none. The
            // colours themselves are dropped.
            if (Inherited(element, "fill") != "none")
            {
                whole.Op(path, SKPathOp.Union, whole);
            }

            if (Inherited(element, "stroke") is not (null or "none"))
            {
                using var line = Outline(path, element);
                whole.Op(line, SKPathOp.Union, whole);
            }
        }

        return whole;
    }

    private static SKPath Outline(SKPath path, XElement element)
    {
        // Turns the stroke into an area that can be united with the fills; without a given width
        // it is 1 unit wide.
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = float.Parse(Inherited(element, "stroke-width") ?? "1", CultureInfo.InvariantCulture),
            StrokeCap = Inherited(element, "stroke-linecap") == "round" ? SKStrokeCap.Round : SKStrokeCap.Butt,
            StrokeJoin = Inherited(element, "stroke-linejoin") == "round" ? SKStrokeJoin.Round : SKStrokeJoin.Miter,
        };
        return pen.GetFillPath(path);
    }

    /// <summary>
    /// The nearest value wins; the search goes on past the icon to the root of the list.
    /// </summary>
    private static string? Inherited(XElement? element, string attribute)
    {
        for (; element != null; element = element.Parent)
        {
            if (element.Attribute(attribute) is { } found)
            {
                return found.Value;
            }
        }

        return null;
    }
}
