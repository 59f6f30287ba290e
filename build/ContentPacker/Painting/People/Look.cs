using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Xml.Linq;
using SkiaSharp;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.People;

/// <summary>
/// How somebody looks: a line of content/faces.xml. Its attributes are the properties of this class; numbers are 1 or 0 for what is usual.
/// </summary>
internal sealed class Look
{
    private static readonly Dictionary<string, PropertyInfo> s_properties =
        typeof(Look).GetProperties().Where(property => property.CanWrite).ToDictionary(property => property.Name.ToLowerInvariant());

    /// <summary>The name of the pictures.</summary>
    public string Key { get; private set; } = "";

    /// <summary>The number by which the game knows the face of somebody without a name, and so without a line in people.csv.</summary>
    public string Id { get; private set; } = "";

    /// <summary>What the line says; it knows whether a picture is still true.</summary>
    public string Text { get; private init; } = "";

    /// <summary>Degrees: to the left of the picture, down, and to a shoulder.</summary>
    public float Turn { get; private set; } = 22;
    public float Nod { get; private set; }
    public float Tilt { get; private set; }

    /// <summary>1 looks at the viewer, 0 where the nose points.</summary>
    public float Gaze { get; private set; } = 0.9f;

    public float Age { get; private set; } = 35;

    /// <summary>0 for hard bones and strong brows, up to 1.</summary>
    public float Soft { get; private set; }

    /// <summary>The fat of the cheeks.</summary>
    public float Full { get; private set; }
    public float Build { get; private set; } = 1;
    public SKColor Skin { get; private set; }

    /// <summary>A look is sad at -1 and glad at 1.</summary>
    public float Mood { get; private set; }
    public float Stern { get; private set; }

    public HeadShape Head { get; private set; } = HeadShape.Oval;
    public EyeShape Eyes { get; private set; } = EyeShape.Almond;
    public SKColor Iris { get; private set; } = new(0x4A, 0x30, 0x20);
    public float Brows { get; private set; } = 1;
    public NoseShape Nose { get; private set; } = NoseShape.Straight;
    public MouthShape Mouth { get; private set; } = MouthShape.Even;

    public Hair Hair { get; private set; }
    public SKColor Tint { get; private set; }
    public Beard Beard { get; private set; }

    /// <summary>What the head wears.</summary>
    public Headgear On { get; private set; }

    /// <summary>Small things in the face, separated by spaces.</summary>
    public Marks Marks { get; private set; }

    public Wear Wear { get; private set; }
    public SKColor Cloth { get; private set; }
    public SKColor Trim { get; private set; }
    public Place At { get; private set; }

    public bool Has(Marks mark) => (Marks & mark) != 0;

    /// <exception cref="ContentException">Names the line of what can't be read.</exception>
    public static Look Read(XElement line, string file)
    {
        var look = new Look { Text = line.ToString(SaveOptions.DisableFormatting) };
        foreach (var attribute in line.Attributes())
        {
            if (!s_properties.TryGetValue(attribute.Name.LocalName, out var property))
                throw Fault(attribute, $"Faces have no '{attribute.Name}', but {string.Join(", ", s_properties.Keys)}.");
            property.SetValue(look, Parse(property.PropertyType, attribute.Value)
                ?? throw Fault(attribute, $"'{attribute.Value}' is no value for '{attribute.Name}', which takes {Choices(property.PropertyType)}."));
        }
        return look.Key != "" ? look : throw new ContentException(ContentFault.At(file, line, ContentError.WrongValue, "The face has no key."));

        ContentException Fault(XAttribute attribute, string message) => new(ContentFault.At(file, attribute, ContentError.WrongValue, message));
    }

    private static string Choices(Type type) =>
        type == typeof(float) ? "a number"
        : type == typeof(SKColor) ? "a colour such as #33405A"
        : string.Join(", ", type.IsEnum ? Enum.GetNames(type) : type.GetFields(BindingFlags.Public | BindingFlags.Static).Select(static shape => shape.Name));

    private static object? Parse(Type type, string text)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(float))
            return float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : null;
        if (type == typeof(SKColor))
            return SKColor.TryParse(text, out var color) ? color : null;
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace(' ', ','), out object? value) ? value : null;
        // Shapes have names: the static fields of their types.
        return type.GetField(text, BindingFlags.Public | BindingFlags.Static)?.GetValue(null);
    }
}

/// <summary>The bones: how wide the head is at four heights, and how long below the eyes.</summary>
internal sealed record HeadShape(float Forehead, float Cheeks, float Jaw, float Chin, float Length)
{
    public static readonly HeadShape
        Oval = new(1, 1, 0.97f, 0.95f, 1),
        Round = new(1.02f, 1.05f, 1.05f, 1.05f, 0.93f),
        Square = new(1.01f, 1.01f, 1.13f, 1.25f, 0.99f),
        Long = new(0.95f, 0.95f, 0.95f, 0.98f, 1.10f),
        Heart = new(1.04f, 1.03f, 0.88f, 0.78f, 0.98f),
        Broad = new(1.05f, 1.08f, 1.14f, 1.15f, 1.01f),
        Narrow = new(0.93f, 0.93f, 0.88f, 0.86f, 1.03f),
        Lean = new(0.98f, 1.03f, 0.90f, 0.95f, 1.06f);
}

/// <param name="Open">How far.</param>
/// <param name="Slant">By how much the outer corner is higher.</param>
/// <param name="Fold">How much of the lid hides below its fold.</param>
internal sealed record EyeShape(float Open, float Slant, float Fold, float Width, float Apart)
{
    public static readonly EyeShape
        Almond = new(1, 1.5f, 0.1f, 1, 0),
        Round = new(1.22f, 0, 0, 0.97f, 0.5f),
        Hooded = new(0.84f, -0.5f, 0.8f, 1, 0),
        Narrow = new(0.66f, 3, 0.9f, 1.06f, 1),
        Drooping = new(0.95f, -3, 0.4f, 1.02f, 0),
        Cat = new(0.95f, 4, 0.1f, 1.08f, 0.5f),
        Deep = new(0.86f, 0, 0.5f, 0.94f, -2),
        Wide = new(1.1f, 1, 0, 1.1f, 2);
}

/// <param name="Bridge">How far it stands out.</param>
/// <param name="Hump">The same halfway down; below 0 it is hollow.</param>
/// <param name="Tip">How much the tip points up.</param>
/// <param name="Ball">The size of the tip.</param>
internal sealed record NoseShape(float Length, float Wings, float Bridge, float Hump, float Tip, float Ball, float Bent = 0)
{
    public static readonly NoseShape
        Straight = new(1, 1, 1, 0, 0, 1),
        Hooked = new(1.08f, 1.02f, 1.15f, 6, -4, 0.95f),
        Snub = new(0.88f, 1.02f, 0.85f, -4, 4, 1.1f),
        Broad = new(0.97f, 1.42f, 0.82f, -1, 0, 1.3f),
        Long = new(1.17f, 1, 1.08f, 1, -1, 1),
        Fine = new(0.95f, 0.82f, 0.95f, -1, 1.5f, 0.8f),
        Round = new(1, 1.25f, 0.95f, -2, 1, 1.6f),
        Broken = new(1.03f, 1.15f, 1, 4, -1, 1.1f, 4);
}

/// <param name="Corner">By how much its corners lie lower than its middle.</param>
internal sealed record MouthShape(float Width, float Upper, float Lower, float Corner = 0)
{
    public static readonly MouthShape
        Even = new(1, 1, 1),
        Full = new(1.02f, 1.4f, 1.4f),
        Thin = new(1.03f, 0.55f, 0.65f, 0.5f),
        Wide = new(1.22f, 0.9f, 1),
        Small = new(0.8f, 1.15f, 1.15f),
        Pout = new(0.88f, 0.85f, 1.5f, 1),
        Firm = new(1.1f, 0.5f, 0.95f, 1.5f),
        Bow = new(0.92f, 1.5f, 1.05f, -1);
}

internal enum Hair { None, Ring, Buzz, Crop, Swept, Parted, Quiff, Bob, Fringe, Long, Waves, Bun, Tail, Braid, Braids, Curls, Afro, Locs, Crest, Tousled }

internal enum Beard { None, Stubble, Short, Full, Long, Goatee, Moustache, Handlebar, Whiskers }

internal enum Headgear { None, Cap, FurCap, Beret, Turban, Scarf, Hood, Goggles, Headset, Helmet, Circlet, Beanie, Mask, Brim, Visor, Band, MailCap }

[Flags]
internal enum Marks { None = 0, Glasses = 1, Monocle = 2, Patch = 4, Scar = 8, Freckles = 16, Earring = 32, Paint = 64, Mole = 128, Blush = 256, Spectacles = 512 }

internal enum Wear { Station, Knit, Dock, Flight, Courier, Tunic, Greatcoat, Robe, Waistcoat, Cloak, Poncho, Leathers, Open, Court }

/// <summary>What stands behind the head: it tells of whom somebody is one.</summary>
internal enum Place { Station, Post, Sun, Lantern, Road, Moon, Gate, Door, Amber, Watch, Harvest, Planet }
