using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Lines that show where something is.</summary>
public static class GizmoExtensions
{
    /// <summary>The edges and diagonals of a rectangle as one line.</summary>
    public static Vector3[] DrawRect(Rect rect)
    {
        var (a, b, c, d) = (new Vector3(rect.Min, 0), new Vector3(rect.Max.X, rect.Min.Y, 0), new Vector3(rect.Max, 0), new Vector3(rect.Min.X, rect.Max.Y, 0));
        return [a, c, b, d, a, b, c, d];
    }

    /// <summary>What a camera sees, in its own space: the whole of it, and slices that are as strong as the curve is high there, the more where it is steep.</summary>
    public static IEnumerable<(Vector3[] Line, Color Colour)> DrawFrustumGizmoWithGradient(Camera camera, Curve curve, Color colour, float nearPlane, float farPlane, int maxSegmentCount)
    {
        var range = Math.Max(0, curve.Keys.Max(static key => key.Value)) - Math.Min(0, curve.Keys.Min(static key => key.Value));
        foreach (var (a, b) in curve.Keys.Zip(curve.Keys.Skip(1)))
        {
            var count = (int)float.Lerp(1, maxSegmentCount, Math.Clamp(Math.Abs(a.Value - b.Value) / range, 0, 1));
            for (var i = 0; count > 1 && i < count - 1; i++)
            {
                var (from, to) = (float.Lerp(a.Time, b.Time, (float)i / count), float.Lerp(a.Time, b.Time, (i + 1f) / count));
                yield return (Frustum(camera, DistanceAt(from), DistanceAt(to)), colour with { A = curve.At(from) });
            }
        }

        yield return (Frustum(camera, nearPlane, farPlane), colour);

        float DistanceAt(float time) => float.Lerp(nearPlane, farPlane, Math.Clamp(time, 0, 1));
    }

    /// <summary>Every edge once, some twice.</summary>
    static Vector3[] Frustum(Camera camera, float near, float far)
    {
        var (n, f) = (Corners(near), Corners(far));
        return [n[0], n[1], n[2], n[3], n[0], f[0], f[1], n[1], f[1], f[2], n[2], f[2], f[3], n[3], f[3], f[0]];

        Vector3[] Corners(float distance)
        {
            var height = distance * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
            var width = height * camera.Aspect;
            return [new(-width, -height, distance), new(width, -height, distance), new(width, height, distance), new(-width, height, distance)];
        }
    }
}
