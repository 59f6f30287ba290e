using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.Meshes;
using Vantro.Client.ShadowVolumes;
using Vantro.Engine;
using Xunit;

namespace Orvex.Client.Tests.Map;

/// <summary>Meshes and points that are made of other meshes.</summary>
public sealed class MadeMeshTests
{
    static readonly Vector3[] Cube = [.. from x in new[] { -1f, 1 } from y in new[] { -1f, 1 } from z in new[] { -1f, 1 } select new Vector3(x, y, z)];

    [Fact]
    public void AHullIsClosedAndLeavesOutWhatLiesInside()
    {
        // The first four points lie on one side, and one is inside.
        List<Vector3> points = [.. Cube, new(0.2f, 0.1f, 0)];
        var corners = SimpleConvexHull.Process(points)!;
        Assert.Equal(12 * 3, corners.Count);
        Assert.DoesNotContain(8, corners);
        var edges = Enumerable.Range(0, corners.Count).Select(i => (corners[i], corners[i % 3 == 2 ? i - 2 : i + 1])).ToHashSet();
        Assert.All(edges, edge => Assert.Contains((edge.Item2, edge.Item1), edges));

        Assert.Null(SimpleConvexHull.Process(Cube[..4]));
        Assert.Equal(12, SimpleConvexHull.Process([default, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])!.Count);
    }

    [Fact]
    public void FewPointsKeepTheOutlineOfMany()
    {
        var ball = Sphere.OfDetail(8).Positions;
        var before = ball.ToArray();
        var points = GenerateSilhouettePoints.ProcessToPointCloud(ball, 20, 20);
        Assert.InRange(points.Count, 10, 20);
        Assert.All(points, static point => Assert.Equal(1, point.Length(), 3));
        Assert.Equal(before, ball);
        Assert.Empty(KMeansClustering.Process([], 5, 3));
    }

    [Theory]
    [InlineData(0, 13, 8)]
    [InlineData(1, 27, 32)]
    [InlineData(4, 1063, 2048)]
    [InlineData(7, 13, 8)]
    public void ABallWithAMapLooksOutwardsEverywhere(int subdivisions, int corners, int triangles)
    {
        var ball = new SceneObject("ball");
        ball.AddComponent<OctahedronSphere>().Generate(subdivisions);
        var mesh = ball.GetComponent<MeshRenderer>()!.Mesh!;
        Assert.Equal((corners, triangles * 3), (mesh.Positions.Count, mesh.Triangles.Count));
        for (var i = 0; i < mesh.Triangles.Count; i += 3)
        {
            var (a, b, c) = (mesh.Positions[mesh.Triangles[i]], mesh.Positions[mesh.Triangles[i + 1]], mesh.Positions[mesh.Triangles[i + 2]]);
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), a + b + c) > 0);
        }

        EngineObject.DestroyNow(ball);
    }

    [Fact]
    public void AShadowHasABandAlongEachEdgeAndAnOpenBodyABack()
    {
        var cube = new Mesh { Name = "cube" };
        cube.Positions.AddRange(Cube);
        cube.Triangles.AddRange(SimpleConvexHull.Process(Cube)!);
        var closed = ShadowMeshCreator.CalculateShadowMesh(cube, cube.Triangles, 2)!;
        Assert.Equal((36, 36 + 18 * 6), (closed.Positions.Count, closed.Triangles.Count));
        Assert.Equal(new Vector3(4), closed.Bounds.Size);

        var plate = new Mesh();
        plate.Positions.AddRange([new(0, 0, 0), new(0, 1, 0), new(1, 1, 0), new(1, 0, 0)]);
        plate.Triangles.AddRange([0, 1, 2, 0, 2, 3]);
        var open = ShadowMeshCreator.CalculateShadowMesh(plate, plate.Triangles, 2)!;
        Assert.Equal((12, 12 + 6 * 6), (open.Positions.Count, open.Triangles.Count));
        foreach (var shadow in new[] { closed, open })
            AssertSealed(shadow);

        using var pool = new ShadowVolumeMeshPool();
        var shared = pool.GetMesh(cube, static mesh => mesh.Triangles);
        Assert.Same(shared, pool.GetMesh(cube, static mesh => mesh.Triangles));
        pool.ReleaseMesh(cube);
        Assert.Equal(1, pool.Count);
        pool.ReleaseMesh(cube);
        Assert.Equal(0, pool.Count);
    }

    /// <summary>Light leaks through an edge that only one triangle has.</summary>
    static void AssertSealed(Mesh mesh)
    {
        var ways = new Dictionary<(int, int), int>();
        for (var i = 0; i < mesh.Triangles.Count; i++)
        {
            var (from, to) = (mesh.Triangles[i], mesh.Triangles[i % 3 == 2 ? i - 2 : i + 1]);
            var (key, way) = from < to ? ((from, to), 1) : ((to, from), -1);
            ways[key] = ways.GetValueOrDefault(key) + way;
        }

        // A band is open at its two ends, which have no length.
        Assert.All(ways.Where(edge => edge.Value != 0), edge => Assert.Equal(mesh.Positions[edge.Key.Item1], mesh.Positions[edge.Key.Item2]));
    }

    [Fact]
    public void CombinedMeshesKeepTheirPlacesAndMaterials()
    {
        var shader = new Shader { Name = "plain" };
        var (red, blue) = (new Material(shader), new Material(shader));
        var root = new SceneObject("root");
        var ball = Sphere.OfDetail(4);
        foreach (var (material, x) in new[] { (red, 0f), (blue, 5f), (red, 10f) })
        {
            var part = new SceneObject("part");
            part.Transform.SetParent(root.Transform, false);
            part.Transform.LocalPosition = new Vector3(x, 0, 0);
            var renderer = part.AddComponent<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterial) = (ball, material);
        }

        root.AddComponent<CombineChildren>().GenerateCombinedMeshes();
        var shown = Assert.Single(root.GetComponentsInChildren<MeshRenderer>(), static renderer => renderer.Enabled);
        Assert.Equal([red, blue], shown.SharedMaterials);
        Assert.Equal([ball.Triangles.Count * 2, ball.Triangles.Count], shown.Mesh!.Parts.Select(static part => part.Count));
        Assert.Equal((-1f, 11f), (MathF.Round(shown.Mesh.Bounds.Min.X, 3), MathF.Round(shown.Mesh.Bounds.Max.X, 3)));
        EngineObject.DestroyNow(root);
    }
}
