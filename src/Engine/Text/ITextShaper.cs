using System.Collections.Generic;
using System.Text;

namespace Vantro.Engine.Text;

/// <summary>
/// Fonts as the layout sees them. All measures are parts of the font size, so that a text is shaped once for all sizes.
/// </summary>
public interface ITextShaper
{
    /// <summary>Changes when fonts or their order change; texts set before are then set anew.</summary>
    int Version { get; }

    bool HasCharacter(string font, Rune character);

    /// <summary>The face that gives a line its height where no glyph does.</summary>
    int MainFace(string font, FontStyle style);

    FontMetrics Metrics(int face);

    /// <summary>
    /// Appends the glyphs of <paramref name="length"/> characters from <paramref name="start"/>, in their order on the line
    /// from left to right. The text around them decides how letters join. Right to left, mirrored characters are mirrored.
    /// </summary>
    void Shape(string text, int start, int length, in ShapeStyle style, bool rightToLeft, List<ShapedGlyph> glyphs);
}
