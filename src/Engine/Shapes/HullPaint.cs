using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>What covers a part of a hull. Hulls only name it, so that a fleet of a hundred still looks like one.</summary>
/// <param name="Gloss">From 0, like chalk, to 1, like a mirror.</param>
/// <param name="Metal">How much its shine has its own colour.</param>
/// <param name="Plate">The length of a plate, or, below 0, the width of a solar cell.</param>
/// <param name="Accent">How much it takes the colour that the fleet gives to its ships.</param>
/// <param name="HasWindows">People live behind its sides.</param>
/// <param name="IsTower">They look out to the front and back too.</param>
/// <param name="Matter">What it is made of in place of plates.</param>
internal sealed record HullPaint(Color Color, float Gloss, float Metal, float Plate, float Accent = 0, bool HasWindows = false, bool IsTower = false, HullMatter Matter = HullMatter.Plates)
{
    private const float Shine = 2.4f;

    private static readonly Dictionary<string, HullPaint> Named = new()
    {
        ["plate"] = new(Color.FromRgba(0xA6AFB9FF), 0.50f, 0.10f, 1.1f),
        ["deck"] = new(Color.FromRgba(0xA6AFB9FF), 0.50f, 0.10f, 1.1f, HasWindows: true),
        ["rooms"] = new(Color.FromRgba(0xA6AFB9FF), 0.50f, 0.10f, 1.1f, HasWindows: true, IsTower: true),
        ["clay"] = new(Color.FromRgba(0x92786AFF), 0.35f, 0, 1.1f, HasWindows: true, IsTower: true),
        ["slate"] = new(Color.FromRgba(0x586C84FF), 0.45f, 0.10f, 1.1f, HasWindows: true, IsTower: true),
        ["teal"] = new(Color.FromRgba(0x2C7F88FF), 0.35f, 0, 0.9f),
        ["rust"] = new(Color.FromRgba(0xA04432FF), 0.35f, 0, 0.9f),
        ["steel"] = new(Color.FromRgba(0x6A7683FF), 0.55f, 0.55f, 0.8f),
        ["dark"] = new(Color.FromRgba(0x2C333DFF), 0.42f, 0.45f, 0.5f),
        ["accent"] = new(Color.White, 0.55f, 0.15f, 1.3f, Accent: 1),
        ["glass"] = new(Color.FromRgba(0x16283AFF), 0.92f, 0.30f, 0.6f),
        ["solar"] = new(Color.FromRgba(0x182852FF), 0.80f, 0.30f, -0.2f),
        ["stone"] = new(Color.FromRgba(0x8A8478FF), 0.22f, 0, 0.7f),
        ["paving"] = new(Color.FromRgba(0x8A8478FF), 0.18f, 0, 1.6f),
        ["concrete"] = new(Color.FromRgba(0xA8A499FF), 0.18f, 0, 1.6f),
        ["bark"] = new(Color.FromRgba(0x5A4634FF), 0.05f, 0, 1, Matter: HullMatter.Leaves),
        ["garden"] = new(Color.FromRgba(0x4C7A3AFF), 0.04f, 0, 2.4f, Matter: HullMatter.Grass),
        ["meadow"] = new(Color.FromRgba(0x3A6238FF), 0.04f, 0, 2.4f, Matter: HullMatter.Grass),
        ["leaves"] = new(Color.FromRgba(0x5E9A46FF), 0.10f, 0, 0.22f, Matter: HullMatter.Leaves),
        ["water"] = new(Color.FromRgba(0x1B5A78FF), 0.96f, 0.20f, 6, Matter: HullMatter.Water),
        ["crystal"] = new(Color.FromRgba(0xE0501CFF), 0.9f, 0, 1, Matter: HullMatter.Crystal),
        ["molten"] = new(Color.FromRgba(0xFF9A3CFF), 0, 0, 1, Matter: HullMatter.Molten),
    };

    /// <summary>How much it shines by itself.</summary>
    public float Glow { get; private init; }

    /// <param name="share">Of what it shines now.</param>
    public HullPaint Dimmed(float share) => this with { Glow = Glow * share };

    /// <summary>Reads one of the names, or a colour for what shines.</summary>
    /// <param name="livery">Other colours for some of the names.</param>
    public static HullPaint Parse(string text, IReadOnlyDictionary<string, Color>? livery = null)
    {
        if (Named.TryGetValue(text, out var paint))
        {
            return livery?.TryGetValue(text, out var other) == true ? paint with { Color = other } : paint;
        }

        return Color.TryParse(text, out var color) ? new HullPaint(color, 0, 0, 1) { Glow = Shine }
            : throw new FormatException($"\"{text}\" is no paint for hulls, but these are: {string.Join(", ", Named.Keys)}");
    }
}
