using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>One spot of light of a <see cref="GPULensFlares"/>. Sizes are halves of the picture's height.</summary>
[Serializable]
public class LensFlareElement
{
    [Stored] public LensFlareShape Shape;

    /// <summary>Its alpha is the strength.</summary>
    [Stored] public Color Color = Color.White;

    /// <summary>0 at the source, 1 in the middle of the picture, 2 as far on its other side.</summary>
    [Stored] public float DistanceFromOrigin;
    [Stored] public Vector2 Size = Vector2.One;

    /// <summary>Turns with the line from the source to the middle.</summary>
    [Stored] public bool LookAtCenter;

    /// <summary>Fades as the source comes to the middle, where all elements meet.</summary>
    [Stored] public bool FadeAtCenter;
}
