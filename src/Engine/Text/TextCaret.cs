using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>Where a caret stands: its foot and its height.</summary>
public readonly record struct TextCaret(Vector2 Foot, float Height);
