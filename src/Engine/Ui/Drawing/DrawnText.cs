using System.Numerics;
using Vantro.Engine.Text;

namespace Vantro.Engine.Ui;

/// <summary>A text on the screen. The renderer turns its glyphs into quads and may keep them until <see cref="Version"/> changes.</summary>
public sealed class DrawnText
{
    public TextLayout Layout { get; } = new();

    /// <summary>Turns the layout's units, counted from its box's upper left corner, into pixels of the screen.</summary>
    public Matrix3x2 Placement { get; internal set; } = Matrix3x2.Identity;

    /// <summary>Pixels a unit while nothing grows: the size at which glyphs are painted.</summary>
    public float Scale { get; internal set; } = 1;

    /// <summary>The colour of all glyphs that have none of their own. Its alpha counts for those too.</summary>
    public Color32 Color { get; internal set; }

    /// <summary>How far a rim or glow behind the glyphs reaches, and how softly it ends, in pixels. None when both are 0.</summary>
    public byte Rim { get; internal set; }

    public byte Blur { get; internal set; }

    public Color32 RimColor { get; internal set; }

    /// <summary>Bends the text: a placement for each of the layout's glyphs, applied before <see cref="Placement"/>. Null for a straight one.</summary>
    public Matrix3x2[]? Warp { get; internal set; }

    /// <summary>Grows with each change of anything here, the layout included.</summary>
    public int Version { get; internal set; }
}
