using System;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>One spot of light of a <see cref="GPULensFlares"/>.</summary>
[Serializable]
public class LensFlareElement
{
    /// <summary>The shape of the flare, on black. Without one it is a round glow.</summary>
    [Stored(Optional = true)] public Texture? Texture;

    /// <summary>A colour whose alpha is the strength.</summary>
    [Stored] public Color Color = Color.White;

    /// <summary>0 at the source, 1 in the middle of the picture, 2 as far on its other side.</summary>
    [Stored] public float DistanceFromOrigin;
    [Stored] public Vector2 Size = Vector2.One;

    /// <summary>Turns with the line from the source to the middle.</summary>
    [Stored] public bool LookAtCenter;

    /// <summary>Fades as the source comes to the middle, where all elements meet.</summary>
    [Stored] public bool FadeAtCenter;

    /// <summary>The share by which it stays beside the source, across and up, in place of going towards the middle.</summary>
    [Stored] public Vector2 DirectionMask;

    /// <summary>How far beside the line it lies.</summary>
    [Stored] public float RotateAroundRadius;

    /// <summary>How much larger it gets while the source goes from the middle to the upper edge.</summary>
    [Stored] public Vector2 SizeGrow;

    /// <summary>How often it goes out and comes back on that way.</summary>
    [Stored] public float ScreenSpaceFadeFrequency;

    // How suddenly it fades towards the corners, and in the middle.
    [Stored] public float EdgePower = 0.4f;
    [Stored] public float CenterPower = 1;
}
