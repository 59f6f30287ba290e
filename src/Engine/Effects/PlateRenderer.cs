using System.Numerics;

namespace Vantro.Engine;

/// <summary>A square that its shader turns to the camera: glows, coronas, flares. Its corners lie at -1 and 1.</summary>
public sealed class PlateRenderer : Renderer
{
    private static readonly Mesh Square = MakeSquare();

    /// <summary>How far the shader draws from the middle, in the object's own units.</summary>
    [Stored] private float reach = 1;

    public float Reach { get => reach; set => reach = value; }

    public override Bounds Bounds => new Bounds(default, new Vector3(reach * 2)).Transformed(Transform.LocalToWorld);

    public override Mesh? MeshFor(Camera camera) => Square;

    private static Mesh MakeSquare()
    {
        var mesh = new Mesh { Name = "plate" };
        Quads.Add(mesh, default, Vector3.UnitX, Vector3.UnitY, Color.White);
        mesh.Apply();
        return mesh;
    }
}
