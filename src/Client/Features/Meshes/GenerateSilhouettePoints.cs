using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Meshes;

/// <summary>Finds the few points of a model by which a camera can frame it.</summary>
public static class GenerateSilhouettePoints
{
    const int MaxVertCount = 20;
    const int IterationCount = 20;

    /// <summary>Gives them to the object's <see cref="FramerFocus"/>, in the object's own space.</summary>
    public static void Process(SceneObject model)
    {
        var focus = model.GetOrAddComponent<FramerFocus>();
        focus.PointCloud.Clear();
        focus.PointCloud.AddRange(ProcessToPointCloud(FindPoints(model), MaxVertCount, IterationCount));
    }

    /// <summary>Empty for what has no volume.</summary>
    public static List<Vector3> ProcessToPointCloud(IReadOnlyList<Vector3> points, int maxVertCount, int iterations) =>
        SimpleConvexHull.FindCorners(KMeansClustering.Process(SimpleConvexHull.FindCorners(points), maxVertCount, iterations));

    static List<Vector3> FindPoints(SceneObject model)
    {
        var points = new HashSet<Vector3>();
        foreach (var renderer in model.GetComponentsInChildren<Renderer>())
        {
            var toModel = renderer.Transform.LocalToWorld * model.Transform.WorldToLocal;
            if (MeshOf(renderer) is { } mesh)
                points.UnionWith(mesh.Positions.Select(point => Vector3.Transform(point, toModel)));
        }

        return points.ToList();
    }

    /// <summary>The simplest of several has the same outline.</summary>
    static Mesh? MeshOf(Renderer renderer) => renderer switch
    {
        DetailRenderer { Meshes: [.., var simplest] } => simplest,
        MeshRenderer plain => plain.Mesh.OrNull(),
        _ => null
    };
}
