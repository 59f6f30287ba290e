namespace Vantro.Engine.Text;

/// <summary>What picks the face and the glyphs of a run.</summary>
/// <param name="Font">Name of a font family of the game, as "ui" or "heading".</param>
/// <param name="Language">Language tag of the game's language: it decides between Japanese, Korean and Chinese forms.</param>
/// <param name="TabularFigures">Digits of one width, so that counting numbers stand still.</param>
public readonly record struct ShapeStyle(string Font, FontStyle Style, string Language, bool TabularFigures = false);
