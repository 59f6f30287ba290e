namespace Vantro.Orvex.Universe;

/// <summary>Shows a flare's mesh, which its shader places in the picture.</summary>
public sealed class FlareRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    /// <summary>Light on the lens is there once, however many cameras make the picture: the first that sees it draws it.</summary>
    public bool IsOnLens { get; set; }

    public override Bounds Bounds => Mesh == null ? new(Transform.Position, default) : Mesh!.Bounds.Transformed(Transform.LocalToWorld);

    public override Mesh? MeshFor(Camera camera) => IsOnLens && FirstBeside(camera) != camera ? null : Mesh;

    Camera FirstBeside(Camera camera)
    {
        for (var i = 0; i < Camera.All.Count; i++)
        {
            var other = Camera.All[i];
            if (other.Target == camera.Target && !other.IsCovered && other.Sees(SceneObject.Layer))
                return other;
        }

        return camera;
    }
}
