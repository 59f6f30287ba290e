namespace Vantro.Engine.Text;

/// <summary>Glyphs next to each other that are drawn alike.</summary>
/// <param name="First">Index of the first one in <see cref="TextLayout.Glyphs"/>.</param>
/// <param name="Color">0xRRGGBBAA from the text's own tags, or null for the element's colour.</param>
public readonly record struct GlyphRun(int Face, float Size, int First, int Count, uint? Color);
