namespace Vantro.Engine.Text;

/// <summary>A picture that stands in a text like a letter.</summary>
/// <param name="Color">0xRRGGBBAA where the tag asks for a tint, otherwise none: the picture keeps its own colours.</param>
public readonly record struct TextSprite(string Name, TextRect Area, uint? Color);
