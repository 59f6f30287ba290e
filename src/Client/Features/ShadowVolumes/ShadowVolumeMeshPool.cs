using System;
using System.Collections.Generic;

namespace Vantro.Client.ShadowVolumes;

/// <summary>Bodies of one mesh share the mesh of their shadow, which lives as long as somebody uses it.</summary>
public sealed class ShadowVolumeMeshPool : IDisposable
{
    const float Margin = 2;

    readonly Dictionary<Mesh, (Mesh Shadow, int Users)> _meshes = [];

    public int Count => _meshes.Count;

    /// <summary>Whoever gets one gives it back. Null for a body with too many corners.</summary>
    /// <param name="findCorners">Asked once for each mesh: which of its triangles cast a shadow.</param>
    public Mesh? GetMesh(Mesh reference, Func<Mesh, IReadOnlyList<int>> findCorners)
    {
        if (!_meshes.TryGetValue(reference, out var entry))
        {
            if (ShadowMeshCreator.CalculateShadowMesh(reference, findCorners(reference), Margin) is not { } made)
                return null;
            entry.Shadow = made;
        }

        entry.Users++;
        _meshes[reference] = entry;
        return entry.Shadow;
    }

    public void ReleaseMesh(Mesh reference)
    {
        if (!_meshes.TryGetValue(reference, out var entry))
            return;

        entry.Users--;
        if (entry.Users > 0)
        {
            _meshes[reference] = entry;
            return;
        }

        _meshes.Remove(reference);
        EngineObject.DestroyNow(entry.Shadow);
    }

    public void Dispose()
    {
        foreach (var (shadow, _) in _meshes.Values)
            EngineObject.DestroyNow(shadow);
        _meshes.Clear();
    }
}
