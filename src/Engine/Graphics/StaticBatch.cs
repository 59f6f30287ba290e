using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>Joins meshes that never move, so that all of one material are drawn in one call.</summary>
public static class StaticBatch
{
    /// <summary>Below the root stands one object for each material; the original renderers are switched off.</summary>
    public static void Combine(IEnumerable<SceneObject> objects, SceneObject root)
    {
        var pieces = objects.Where(static o => o != null).SelectMany(static o => o.GetComponents<MeshRenderer>())
            .Where(static r => r.IsActiveAndEnabled && r.Mesh != null && r.SharedMaterials.Length == 1 && !r.HasValues && r.SharedMaterial != null);
        foreach (var group in pieces.GroupBy(static r => (r.SharedMaterial, r.SceneObject.Layer, Lists: ListsOf(r.Mesh!))).Where(static g => g.Skip(1).Any()).ToList())
        {
            var whole = new Mesh { Name = "static" };
            var toRoot = root.Transform.WorldToLocal;
            foreach (var piece in group)
            {
                whole.Append(piece.Mesh!, piece.Transform.LocalToWorld * toRoot);
                piece.Enabled = false;
            }

            whole.Apply();
            var joined = new SceneObject(whole.Name) { Layer = group.Key.Layer };
            joined.Transform.SetParent(root.Transform, false);
            var renderer = joined.AddComponent<MeshRenderer>();
            renderer.Mesh = whole;
            renderer.SharedMaterial = group.Key.SharedMaterial;
        }
    }

    private static (bool, bool, bool, bool) ListsOf(Mesh mesh) => (mesh.Normals.Count > 0, mesh.Tangents.Count > 0, mesh.Colors.Count > 0, mesh.Uv[0].Count > 0);
}
