namespace Vantro.Engine.Text;

/// <summary>A picture that stands in a text like a letter.</summary>
/// <param name="Color">As that of the letters around it; a picture with colours of its own leaves it out.</param>
public readonly record struct TextSprite(string Name, TextRect Area, uint? Color);
