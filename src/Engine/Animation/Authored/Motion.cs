using System;

namespace Vantro.Engine;

/// <summary>How something comes and goes; they can be joined.</summary>
[Flags]
public enum Motion
{
    None = 0,
    Fade = 1,

    /// <summary>Comes from the left, or leaves to it.</summary>
    Left = 2,
    Right = 4,
    Top = 8,
    Bottom = 16,
    Scale = 32,
}
