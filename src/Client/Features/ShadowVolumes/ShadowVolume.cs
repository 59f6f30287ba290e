using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.ShadowVolumes;

/// <summary>Lets the body on its object cast a sharp shadow, where a <see cref="ShadowVolumeRenderer"/> draws such.</summary>
public class ShadowVolume : Behaviour
{
    /// <summary>What is drawn up to here hides what lies behind it.</summary>
    const int LastSolidQueue = 2500;

    static Material? material;

    Mesh? _reference;
    ShadowVolumeMeshPool? _pool;
    MeshRenderer? _shadow;

    protected override void OnUpdate()
    {
        if (ShadowVolumeRenderer.Instance.OrNull() is not { } shadows)
        {
            if (_shadow != null)
                _shadow.Enabled = false;
            return;
        }

        // A hull has no mesh before a worker has built it, and may get another one. Another camera has its own shadows.
        if (ReferenceMesh() is var reference && (reference != _reference || shadows.Pool != _pool))
            UpdateShadowMesh(shadows, reference);
        if (_shadow != null)
            _shadow.Enabled = shadows.RenderShadows;
    }

    protected override void OnDestroyed()
    {
        if (_reference != null)
            _pool!.ReleaseMesh(_reference);
        if (_shadow != null)
            Destroy(_shadow.SceneObject);
    }

    void UpdateShadowMesh(ShadowVolumeRenderer shadows, Mesh? reference)
    {
        if (_reference != null)
            _pool!.ReleaseMesh(_reference);
        (_reference, _pool) = (reference, shadows.Pool);
        if (_shadow == null)
        {
            var child = new SceneObject("Shadow") { Layer = SceneObject.Layer };
            child.Transform.SetParent(Transform, false);
            _shadow = child.AddComponent<MeshRenderer>();
            if (material == null && Shader.Find("shadow-volume") is { } shader)
                material = new Material(shader);
            _shadow.SharedMaterial = material;
        }

        _shadow.Mesh = reference == null ? null : shadows.Pool.GetMesh(reference, FindCorners);
    }

    /// <summary>The mesh that gives the outline. Where there are several, the second has that of the first with far fewer corners.</summary>
    Mesh? ReferenceMesh() => GetComponent<Renderer>() switch
    {
        DetailRenderer { Meshes: { Length: > 0 } meshes } => meshes[System.Math.Min(1, meshes.Length - 1)],
        MeshRenderer plain => plain.Mesh.OrNull(),
        _ => null
    };

    /// <summary>The corners of parts with a solid material. Lights cast no shadow.</summary>
    IReadOnlyList<int> FindCorners(Mesh mesh)
    {
        var materials = GetComponent<Renderer>()!.SharedMaterials;
        return mesh.Parts.Where((_, part) => part >= materials.Length || materials[part] is not { Queue: > LastSolidQueue }).SelectMany(static part => part).ToList();
    }
}
