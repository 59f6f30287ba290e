using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>What the shader of a hull is told of its burnt spots: the middle of each, and its radius.</summary>
public class SphereDamage
{
    /// <summary>Whether there has been any.</summary>
    public bool setup;
    public Vector4 sphere1Location;
    public Vector4 sphere2Location;
    public float noiseMultiply;
    public float noiseDetail;
    public Color damageFireColor;
}
