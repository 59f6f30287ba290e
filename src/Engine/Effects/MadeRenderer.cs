using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Geometry that is made anew for each picture: particles, lines, trails. The drawing puts all of it that shares a material into one mesh, so
/// that hundreds cost one call.
/// </summary>
public abstract class MadeRenderer : Renderer
{
    private Mesh? mesh;

    /// <summary>Serves who draws it alone. It is in the world's space already.</summary>
    public sealed override Mesh? MeshFor(Camera camera)
    {
        mesh ??= new Mesh { Name = GetType().Name };
        mesh.Clear();
        AddTo(mesh, camera);
        mesh.Apply(measure: false);
        return mesh.Positions.Count > 0 ? mesh : null;
    }

    /// <summary>Adds places in the world, colours and the first set of texture coordinates.</summary>
    public abstract void AddTo(Mesh mesh, Camera camera);

    /// <summary>Where its own points stand in the world.</summary>
    public abstract Matrix4x4 Space { get; }

    public sealed override Matrix4x4 Placement => Matrix4x4.Identity;
}
