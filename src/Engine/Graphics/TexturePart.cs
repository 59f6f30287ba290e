namespace Vantro.Engine;

/// <summary>A rectangle of a picture, in pixels from its lower left corner.</summary>
public readonly record struct TexturePart(int X, int Y, int Width, int Height);
