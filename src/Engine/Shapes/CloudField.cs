namespace Vantro.Engine;

/// <summary>Clouds among the stars of a galaxy, each region in its own colour.</summary>
public static class CloudField
{
    /// <summary>Gives the material a picture of them, some frames later on a weak machine.</summary>
    public static void Paint(Material material, int seed, int resolution = 2048)
    {
        var clouds = new Material(Shader.Find("galaxy-clouds-map")!);
        clouds.Values.SetFloat("_Seed", seed);
        Paintings.Get(clouds, resolution, resolution, picture => material.MainTexture = picture);
    }
}
