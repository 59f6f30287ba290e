using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>What shows where the mouse is, in place of the system's arrow.</summary>
/// <param name="Picture">In <see cref="TextureFormat.ARGB32"/>, twice as large as it shows on a plain screen.</param>
/// <param name="Hotspot">The pixel of the picture that points, counted from its upper left corner.</param>
public sealed record MouseCursor(Texture Picture, Vector2 Hotspot);
