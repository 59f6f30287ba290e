using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;

namespace Orvex.ContentPacker.Filming;

/// <summary>A film as its file describes it: shots, in each a painting over which the view moves, and what glows and flies there.</summary>
internal sealed class Film
{
    public required int Width { get; init; }

    public required int Height { get; init; }

    /// <summary>Pictures in a second of the film.</summary>
    public required int Rate { get; init; }

    public required IReadOnlyList<Shot> Shots { get; init; }

    /// <exception cref="InvalidDataException">Something is missing or can't be read.</exception>
    public static Film Read(XElement file) => new()
    {
        Width = (int)Number(file, "width"),
        Height = (int)Number(file, "height"),
        Rate = (int)Number(file, "rate"),
        Shots = file.Elements("shot").Select(static shot => new Shot(
            Number(shot, "seconds"), Text(shot, "picture"), Course(shot, "view"), Course(shot, "light"), GlowsOf(shot), ShipsOf(shot))).ToList(),
    };

    public const string FrontOfPoster = "front";

    /// <summary>A picture alone: its drawing stands in the file, or is named as a "picture", and what glows and flies there stands still. A second drawing lies over that.</summary>
    /// <exception cref="InvalidDataException">Something is missing or can't be read.</exception>
    public static Film ReadPoster(XElement file)
    {
        var (width, height) = ((int)Number(file, "width"), (int)Number(file, "height"));
        return new Film
        {
            Width = width,
            Height = height,
            Rate = 1,
            Shots = [new Shot(1, DrawingsOf(file).Count > 0 ? "" : Text(file, "picture"), Filming.Course.Parse($"{width / 2},{height / 2},1"), Filming.Course.Parse("1"), GlowsOf(file),
                ShipsOf(file)) { People = file.Elements("person").Select(static person => new Figure(Text(person, "key"), Course(person, "at"), Course(person, "size"))).ToList(),
                Front = DrawingsOf(file).Count > 1 ? FrontOfPoster : "" }],
        };
    }

    /// <summary>One or two.</summary>
    public static List<XElement> DrawingsOf(XElement poster) => poster.Elements().Where(static part => part.Name.LocalName == "svg").ToList();

    private static List<Glow> GlowsOf(XElement shot) =>
        shot.Elements("glow").Select(static glow => new Glow(Course(glow, "at"), Course(glow, "size"), Text(glow, "colour"), Course(glow, "strength"))).ToList();

    private static List<Ship> ShipsOf(XElement shot) =>
        shot.Elements("ship").Select(static ship => new Ship(Text(ship, "model"), Course(ship, "at"), Course(ship, "size"), Course(ship, "turn"), Text(ship, "jets"), (string?)ship.Attribute("light") is { } light ? Filming.Course.Parse(light) : null)).ToList();

    private static string Text(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw new InvalidDataException($"<{element.Name}> lacks \"{name}\".");

    private static float Number(XElement element, string name) => Course(element, name).At(0)[0];

    private static Course Course(XElement element, string name) => Filming.Course.Parse(Text(element, name));
}

/// <param name="Seconds">How long it lasts.</param>
/// <param name="Picture">The id of a painting.</param>
/// <param name="View">Middle of what is seen, in pixels of the painting, and how much larger than it is.</param>
/// <param name="Light">0 for a black picture.</param>
internal sealed record Shot(float Seconds, string Picture, Course View, Course Light, IReadOnlyList<Glow> Glows, IReadOnlyList<Ship> Ships)
{
    public IReadOnlyList<Figure> People { get; init; } = [];

    /// <summary>The id of a painting that lies over all of it, or nothing.</summary>
    public string Front { get; init; } = "";
}

internal sealed record Glow(Course At, Course Size, string Colour, Course Strength);

/// <param name="Size">Its length, in pixels of the painting.</param>
/// <param name="Turn">Degrees, against the clock.</param>
/// <param name="Jets">The colour of its engines; empty for what doesn't fly.</param>
/// <param name="Light">For what doesn't fly: 0 at night, when only its own lights shine, to 1 by day. Without it, it is day.</param>
internal sealed record Ship(string Model, Course At, Course Size, Course Turn, string Jets, Course? Light);

/// <summary>Somebody of content/faces.xml.</summary>
/// <param name="At">The middle of the figure's lower edge.</param>
/// <param name="Size">The figure's height, in pixels of the painting.</param>
internal sealed record Figure(string Key, Course At, Course Size);
