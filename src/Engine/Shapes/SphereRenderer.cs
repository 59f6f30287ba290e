using System;

namespace Vantro.Engine;

/// <summary>Shows a ball with no more triangles than it needs to look round at its size on the screen.</summary>
public sealed class SphereRenderer : Renderer
{
    private const int Roughest = 4;

    /// <summary>From close up, as <see cref="Sphere.OfDetail"/> has it.</summary>
    public int Finest { get; set; } = Roughest;

    public override Bounds Bounds => Sphere.OfDetail(Roughest).Bounds.Transformed(Transform.LocalToWorld);

    public override Mesh? MeshFor(Camera camera)
    {
        // The flat sides lie below the ball by a third of its radius over the square of the detail: by less than half a pixel.
        var wanted = MathF.Sqrt(camera.PixelsOf(Bounds) / 2);
        var detail = Math.Min(Roughest, Finest);
        while (detail < Finest && detail < wanted)
        {
            detail *= 2;
        }

        return Sphere.OfDetail(detail);
    }
}
