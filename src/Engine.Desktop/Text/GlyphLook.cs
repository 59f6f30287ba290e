namespace Vantro.Engine.Desktop.Text;

/// <summary>How a glyph's shape is drawn, in pixels. A rim or a glow is drawn first and in its own colour, then the plain glyph over it.</summary>
/// <param name="Rim">How far the shape grows to all sides.</param>
/// <param name="Blur">How softly it ends.</param>
public readonly record struct GlyphLook(byte Rim, byte Blur = 0);
