namespace Vantro.Engine.Desktop.Text;

/// <summary>What a picture in the atlas shows: a glyph of a face, or an icon under a face of its own, with all that changes its pixels.</summary>
internal readonly record struct AtlasKey(int Face, uint Glyph, ushort Size, byte Shift, GlyphLook Look);
