using System.Numerics;

namespace Vantro.Orvex.Universe;

static class MaterialExtensions
{
    /// <summary>Sets a texture, and how often and from where it is laid over the surface: shaders read that as the name with "_ST".</summary>
    public static void SetTexture(this Material material, string name, Texture? texture, Vector2 scale, Vector2 offset)
    {
        material.Values.SetTexture(name, texture);
        material.Values.SetVector(name + "_ST", new Vector4(scale, offset.X, offset.Y));
    }
}
