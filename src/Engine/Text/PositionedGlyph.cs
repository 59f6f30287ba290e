using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>A glyph in its place.</summary>
/// <param name="Origin">Its pen point on the baseline.</param>
/// <param name="Character">Index of the first character that it stands for.</param>
public readonly record struct PositionedGlyph(uint Glyph, Vector2 Origin, int Character);
