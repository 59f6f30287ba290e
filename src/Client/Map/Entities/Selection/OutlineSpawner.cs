using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vantro.Orvex.Navigation;

/// <summary>Draws an outline around a ship, from the simplest mesh that it has.</summary>
public class OutlineSpawner : Behaviour
{
    /// <summary>Ships of one hull share theirs, as long as there is one.</summary>
    static readonly ConditionalWeakTable<Mesh, Mesh> _processedMeshes = new();

    static Material? _material;

    SceneObject? _fleetMeshHighlight;
    bool _outlineEnabled;

    public bool OutlineEnabled
    {
        get => _outlineEnabled;
        set
        {
            _outlineEnabled = value;
            _fleetMeshHighlight.SetActiveWithNullCheck(value);
        }
    }

    /// <summary>The outline stays with its ship, which the next fleet may get.</summary>
    public void CleanupHostileHighlight() => OutlineEnabled = false;

    protected override void OnStarted()
    {
        if (GraphicsDevice.Current != null)
            StartRoutine(DuplicateMesh());
    }

    /// <summary>Makes the same shape with normals that point outwards also at hard edges, where the shape's own leave gaps.</summary>
    static Mesh AverageNormals(Mesh mesh)
    {
        var sums = new Dictionary<Vector3, Vector3>();
        for (var i = 0; i < mesh.Positions.Count; i++)
            sums[mesh.Positions[i]] = sums.GetValueOrDefault(mesh.Positions[i]) + mesh.Normals[i];

        var outline = new Mesh { Name = mesh.Name + " outline" };
        outline.Positions.AddRange(mesh.Positions);
        outline.Triangles.AddRange(mesh.Triangles);
        foreach (var place in mesh.Positions)
            outline.Normals.Add(Vectors.Unit(sums[place]));
        outline.Apply();
        return outline;
    }

    IEnumerator DuplicateMesh()
    {
        Mesh? source;
        while ((source = FindMesh()) == null)
            yield return null;

        var outline = _processedMeshes.GetValue(source, AverageNormals);
        if (_material == null)
            _material = PackagedResources.Load<Material>("Map/Marks/Outline");
        _fleetMeshHighlight = new SceneObject("outline_toggle") { Layer = SceneObject.Layer };
        _fleetMeshHighlight.Transform.SetParent(Transform, false);
        var renderer = _fleetMeshHighlight.AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (outline, _material);
        _fleetMeshHighlight.SetActive(_outlineEnabled);
    }

    /// <summary>Null until the ship is built.</summary>
    Mesh? FindMesh()
    {
        if (GetComponentInChildren<DetailRenderer>(true) is { Meshes: [.., var simplest] })
            return simplest;
        return GetComponentInChildren<MeshRenderer>(true).OrNull()?.Mesh;
    }
}
