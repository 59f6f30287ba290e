using System;

namespace Vantro.Engine;

/// <summary>Clouds among the stars of a galaxy, each region in its own colour.</summary>
public static class CloudField
{
    private static readonly int PictureId = NameHash.Of("_CloudField");

    /// <summary>No clouds: what a material shows until its own are painted.</summary>
    public static Texture None { get; } = Texture.OfColor(Color.Black);

    /// <summary>Gives the material a picture of them, some frames later on a weak machine. Whatever else lies among them finds it as "_CloudField".</summary>
    /// <param name="realms">Colours for parts of the galaxy, as strong as their alpha; null for none.</param>
    public static void Paint(Material material, int seed, Texture? realms = null, int resolution = 2048)
    {
        var clouds = new Material(Shader.Find("galaxy-clouds-map")!);
        clouds.Values.SetFloat("_Seed", seed);
        if (realms != null)
        {
            clouds.Values.SetTexture("_Realms", realms);

            // Paintings are known by their numbers.
            clouds.Values.SetFloat("_RealmsKey", NameHash.Of(Convert.ToHexString(realms.Data)) & 0xFFFFFF);
        }

        // Even from the farthest they are seen larger than they are painted.
        Paintings.Get(clouds, resolution, resolution, picture =>
        {
            material.MainTexture = picture;
            Shader.Globals.SetTexture(PictureId, picture);
        }, mips: false);
    }

    /// <summary>How many of the scene's pixels lie along the side of a texel; none until there is a picture.</summary>
    /// <param name="distance">From the camera to the clouds.</param>
    /// <param name="extent">Half of their width.</param>
    public static float PixelsOfTexel(Camera camera, float distance, float extent) => Shader.Globals.GetTexture(PictureId) is { } picture
        ? extent * camera.PixelRect.Height * Quality.SceneScale * camera.Projection.M22 / (picture.Width * distance) : 0;
}
