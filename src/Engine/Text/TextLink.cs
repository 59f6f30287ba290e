namespace Vantro.Engine.Text;

/// <summary>A part of a text that can be clicked.</summary>
/// <param name="Id">What the link's tag names; it comes from the text and is trusted with nothing.</param>
public readonly record struct TextLink(string Id, int Start, int End);
