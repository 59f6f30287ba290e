using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Moves the picture's vanishing point, for a screen that covers a part of the view.</summary>
[Serializable]
public class FrameOffset
{
    /// <summary>A scale above 1 brings the view nearer.</summary>
    [Stored] public float FOVScale = 1;
    [Stored] public Vector2 Offset;

    /// <summary>For a window that stands upright, where it is another one.</summary>
    [Stored(Optional = true)] public Vector2? UprightOffset;

    public Vector2 OffsetNow => Screen.Width < Screen.Height ? UprightOffset ?? Offset : Offset;
}
