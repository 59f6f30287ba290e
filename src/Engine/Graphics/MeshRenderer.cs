namespace Vantro.Engine;

/// <summary>Shows a mesh at the object's place. Those with the same mesh and shared material can be drawn together.</summary>
public sealed class MeshRenderer : Renderer
{
    [Stored(Optional = true)] private Mesh? mesh;

    public Mesh? Mesh { get => mesh; set => mesh = value; }

    public override Bounds Bounds => mesh == null ? new(Transform.Position, default) : mesh!.Bounds.Transformed(Transform.LocalToWorld);

    public override Mesh? MeshFor(Camera camera) => mesh;
}
