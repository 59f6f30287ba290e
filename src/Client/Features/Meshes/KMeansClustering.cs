using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Meshes;

/// <summary>Lets few points stand for many. Of each group the outermost does so, which keeps the outline.</summary>
public static class KMeansClustering
{
    public static List<Vector3> Process(IReadOnlyList<Vector3> points, int maxClusters, int iterations)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(maxClusters);
        if (points.Count == 0)
            return [];

        var mean = points.Aggregate(Vector3.Zero, static (sum, point) => sum + point) / points.Count;
        var centred = points.Select(point => point - mean).ToList();
        // Many points are asked at even steps, so that the groups begin all over the shape.
        var centroids = Enumerable.Range(0, Math.Min(maxClusters, points.Count))
            .Select(i => centred[2 * maxClusters < points.Count ? MathUtils.LinearMap(i, 0, maxClusters, 0, points.Count - 1) : i]).ToList();
        for (var i = 0; i < iterations; i++)
            UpdateCentroids(centred, centroids);
        return centroids.ConvertAll(centroid => centroid + mean);
    }

    static void UpdateCentroids(List<Vector3> points, List<Vector3> centroids)
    {
        var groups = points.GroupBy(point => centroids.MinBy(centroid => Vector3.DistanceSquared(point, centroid))).ToList();
        for (var i = 0; i < groups.Count; i++)
            centroids[i] = groups[i].MaxBy(static point => point.LengthSquared());
    }
}
