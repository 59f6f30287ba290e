namespace Vantro.Client.VFX;

/// <summary>Draws what another renderer draws once more, with other materials.</summary>
public static class ModelCover
{
    /// <returns>Null for what isn't made of meshes. It lies below the other one, and goes with it.</returns>
    public static DetailRenderer? Lay(Renderer over, Material?[] materials)
    {
        Mesh[]? meshes = over switch
        {
            DetailRenderer detail => detail.Meshes,
            MeshRenderer { Mesh: { } mesh } => [mesh],
            _ => null
        };
        if (meshes == null)
            return null;

        var cover = new SceneObject("cover") { Layer = over.SceneObject.Layer };
        cover.Transform.SetParent(over.Transform, false);
        var copy = cover.AddComponent<DetailRenderer>();
        (copy.Meshes, copy.Materials) = (meshes, materials);
        return copy;
    }
}
