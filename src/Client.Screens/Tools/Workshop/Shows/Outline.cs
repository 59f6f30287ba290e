using System.Collections;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Marks the points by which a ship is framed, and draws the shape that they span.</summary>
public sealed class Outline : Behaviour
{
    const float MarkSize = 0.16f;

    [Stored] SceneObject _ship;
    [Stored] Material _lines;
    [Stored] Material _marks;

    protected override void OnStarted() => StartRoutine(Draw());

    IEnumerator Draw()
    {
        while (_ship.GetComponentInChildren<DetailRenderer>() is not { Meshes.Length: > 0 })
            yield return null;

        GenerateSilhouettePoints.Process(_ship);
        var points = _ship.GetComponent<FramerFocus>()!.PointCloud;
        var span = new Mesh { Name = "span" };
        span.Positions.AddRange(points);
        span.Triangles.AddRange(SimpleConvexHull.Process(points)!);
        span.MakeNormals();
        span.Apply();
        var shape = Add("span", span, _lines);
        shape.AddComponent<BarycentricCoords>();
        foreach (var (point, i) in points.Select(static (point, i) => (point, i)))
        {
            var mark = Add($"mark {i}", Sphere.OfDetail(4), _marks).Transform;
            (mark.LocalPosition, mark.LocalScale) = (point, new Vector3(MarkSize));
        }
    }

    SceneObject Add(string name, Mesh mesh, Material material)
    {
        var part = new SceneObject(name);
        part.Transform.SetParent(_ship.Transform, false);
        var renderer = part.AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, material);
        return part;
    }
}
