namespace Vantro.Engine;

/// <summary>Shows one of several meshes, by the size that the object has on the screen. For things that come in thousands.</summary>
public sealed class DetailRenderer : Renderer
{
    /// <summary>Heights in pixels that are really drawn, below which the next simpler mesh serves.</summary>
    private static readonly float[] Steps = [80, 44];

    private Mesh[] meshes = [];

    /// <summary>From the finest to the simplest.</summary>
    public Mesh[] Meshes { get => meshes; set => meshes = value; }

    /// <summary>How large the parts are that one looks at, measured by those of a ship: less for a swarm of small things.</summary>
    public float Grain { get; set; } = 1;

    public override Bounds Bounds => meshes.Length == 0 ? new(Transform.Position, default) : meshes[0].Bounds.Transformed(Transform.LocalToWorld);

    public override Mesh? MeshFor(Camera camera)
    {
        var height = camera.PixelsOf(Bounds);
        var detail = 0;
        while (detail < meshes.Length - 1 && detail < Steps.Length && height * Grain < Steps[detail])
        {
            detail++;
        }

        return meshes.Length == 0 ? null : meshes[detail];
    }
}
