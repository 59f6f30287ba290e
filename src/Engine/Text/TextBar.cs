namespace Vantro.Engine.Text;

/// <summary>A filled rectangle that belongs to a text: a mark behind it, or a line under or through it.</summary>
/// <param name="Color">0xRRGGBBAA from the text's own tags, or null for the element's colour.</param>
public readonly record struct TextBar(TextRect Area, uint? Color, bool Behind);
