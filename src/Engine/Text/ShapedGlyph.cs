namespace Vantro.Engine.Text;

/// <summary>A glyph as the font gives it, measured in parts of the font size.</summary>
/// <param name="Character">Index of the first character that the glyph stands for.</param>
public readonly record struct ShapedGlyph(int Face, uint Glyph, int Character, float Advance, float OffsetX, float OffsetY);
