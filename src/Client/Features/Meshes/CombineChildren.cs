using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Meshes;

/// <summary>
/// Makes a few large meshes of the many small ones below it when the scene begins, so that they are drawn in few calls. For what never moves against
/// this object, and looks as its material does: values that a renderer has of its own are lost.
/// </summary>
public class CombineChildren : Behaviour
{
    /// <summary>Puts each material on an object of its own.</summary>
    [Stored] bool _splitByMaterial;
    [Stored] bool _generateAtRuntime = true;

    /// <summary>Each mesh stays below it. A single one that doesn't is left as it is.</summary>
    [Stored] int _maxVertsPerMesh = 65000;

    protected override void OnStarted()
    {
        if (_generateAtRuntime)
            GenerateCombinedMeshes();
    }

    /// <summary>What has come since the last time joins what was combined then.</summary>
    public void GenerateCombinedMeshes()
    {
        // Meshes with other lists, such as colours, can't be one.
        var groups = FindPieces().GroupBy(static piece => (piece.Material, piece.Lists)).GroupBy(static group => group.Key.Lists).SelectMany(static kind => kind);
        var wholes = new List<Whole>();
        foreach (var group in groups)
        {
            var whole = wholes.Count > 0 && !_splitByMaterial && wholes[^1].Lists == group.Key.Lists ? wholes[^1] : null;
            foreach (var piece in group)
            {
                if (whole == null || whole.Mesh.Positions.Count + piece.Mesh.Positions.Count >= _maxVertsPerMesh)
                    wholes.Add(whole = new Whole(piece.Lists));
                whole.Add(piece);
            }
        }

        for (var i = 0; i < wholes.Count; i++)
            Show(wholes[i], wholes.Count == 1 ? SceneObject : Part(i));
    }

    List<Piece> FindPieces()
    {
        var pieces = new List<Piece>();
        var toRoot = Transform.WorldToLocal;
        foreach (var renderer in GetComponentsInChildren<MeshRenderer>())
        {
            if (!renderer.IsActiveAndEnabled || renderer.Mesh.OrNull() is not { } mesh || mesh.Positions.Count >= _maxVertsPerMesh)
                continue;

            var placement = renderer.Transform.LocalToWorld * toRoot;
            // More materials than parts draw the last part again.
            pieces.AddRange(renderer.SharedMaterials.Select((material, i) => new Piece(mesh, Math.Min(i, mesh.Parts.Count - 1), material, placement)));
            renderer.Enabled = false;
        }

        return pieces;
    }

    SceneObject Part(int number)
    {
        var name = $"CombinedMeshObject{number}";
        if (SceneObject.Find(name) is { } known)
            return known;

        var part = new SceneObject(name) { Layer = SceneObject.Layer };
        part.Transform.SetParent(Transform, false);
        return part;
    }

    /// <summary>Shows a new mesh each time: the one that is there may be shared with others.</summary>
    static void Show(Whole whole, SceneObject place)
    {
        whole.Mesh.Apply();
        var renderer = place.GetOrAddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials, renderer.Enabled) = (whole.Mesh, whole.Materials.ToArray(), true);
    }

    readonly record struct Piece(Mesh Mesh, int Part, Material? Material, Matrix4x4 Placement)
    {
        /// <summary>A bit for each list that the mesh has.</summary>
        public int Lists
        {
            get
            {
                var mesh = Mesh;
                ReadOnlySpan<int> counts = [mesh.Normals.Count, mesh.Tangents.Count, mesh.Colors.Count, .. mesh.Uv.Select(static set => set.Count)];
                var lists = 0;
                foreach (var count in counts)
                    lists = lists << 1 | (count > 0 ? 1 : 0);
                return lists;
            }
        }
    }

    /// <summary>One mesh with a part for each material.</summary>
    sealed class Whole(int lists)
    {
        public int Lists { get; } = lists;
        public Mesh Mesh { get; } = new() { Name = "CombinedMesh" };
        public List<Material?> Materials { get; } = [];

        public void Add(in Piece piece)
        {
            if (Materials.Count == 0 || Materials[^1] != piece.Material)
                Materials.Add(piece.Material);
            Mesh.Append(piece.Mesh, piece.Placement, piece.Part, Materials.Count - 1);
        }
    }
}
