using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>Where a caret stands: its foot and its height.</summary>
/// <param name="ReadsFromRight">Whether its line does, as in Arabic.</param>
public readonly record struct TextCaret(Vector2 Foot, float Height, bool ReadsFromRight = false);
