using System;
using System.Numerics;

namespace Vantro.Orvex.Cursor;

/// <summary>A picture for the mouse, and the pixel of it that points, counted from its upper left corner.</summary>
[Serializable]
public class CursorDefinition
{
    [Stored] public Texture Texture = null!;
    [Stored] public Vector2 Hotspot;
}
