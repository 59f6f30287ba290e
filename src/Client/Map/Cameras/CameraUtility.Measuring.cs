using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>How large things are on the screen, and whether they are in view.</summary>
public static partial class CameraUtility
{
    const int CornerCount = 8;

    /// <summary>Margins as shares of the view. Whoever frames sets them first; they hold until the next.</summary>
    public static float PaddingLeft { get; set; }
    public static float PaddingRight { get; set; }
    public static float PaddingTop { get; set; }
    public static float PaddingBottom { get; set; }

    /// <summary>Measures in pixels.</summary>
    public static void GetScreenSpaceBounds(Bounds bounds, Camera camera, out float screenHeight, out float screenWidth)
    {
        Span<Vector3> corners = stackalloc Vector3[CornerCount];
        FillCorners(bounds, corners);
        foreach (ref var corner in corners)
            corner = camera.WorldToScreen(corner);
        (screenWidth, screenHeight) = (Around(corners).Width, Around(corners).Height);
    }

    /// <summary>The size in pixels of points of an object's own space.</summary>
    /// <returns>Their middle on the screen.</returns>
    public static Vector2 GetScreenSpaceSize(Transform parent, List<Vector3> localSpacePointList, Camera camera, out float screenHeight, out float screenWidth)
    {
        var points = localSpacePointList.ConvertAll(point => camera.WorldToScreen(parent.Point(point)));
        var area = Around(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points));
        (screenWidth, screenHeight) = (area.Width, area.Height);
        return area.Center;
    }

    /// <summary>Where to look so that the box stands in the middle of what the margins leave.</summary>
    public static Vector3 GetWorldSpaceLookatPoint(Bounds bounds, Camera camera, out float worldHeight, out float worldWidth)
    {
        Span<Vector3> corners = stackalloc Vector3[CornerCount];
        FillCorners(bounds, corners);
        ToViewport(camera, corners);
        return FindLookatPoint(corners, camera.WorldToViewport(bounds.Center).Z, camera, out worldHeight, out worldWidth);
    }

    /// <param name="pointList">Points of the view, as shares of its size, with their distance.</param>
    public static Vector3 GetWorldSpaceLookatPoint(ReadOnlySpan<Vector3> pointList, Camera camera, out float worldHeight, out float worldWidth)
    {
        var depth = 0f;
        foreach (var point in pointList)
            depth += point.Z / pointList.Length;
        return FindLookatPoint(pointList, depth, camera, out worldHeight, out worldWidth);
    }

    /// <summary>False only when all of it is in view.</summary>
    public static bool IsAABBOutsideCameraFrustum(Camera c, Bounds bounds)
    {
        Span<Vector3> corners = stackalloc Vector3[CornerCount];
        FillCorners(bounds, corners);
        ToViewport(c, corners);
        foreach (var corner in corners)
        {
            if (corner.X is < 0 or > 1 || corner.Y is < 0 or > 1 || corner.Z < c.Near || corner.Z > c.Far)
                return true;
        }

        return false;
    }

    public static bool IsAABBOutsideCameraFrustum(Camera c, ReadOnlySpan<Bounds> bounds) => IsAABBOutsideCameraFrustum(c, CalculateBounds(bounds));

    static Vector3 FindLookatPoint(ReadOnlySpan<Vector3> points, float depth, Camera camera, out float worldHeight, out float worldWidth)
    {
        var area = Around(points);
        var middle = area.Center - new Vector2(PaddingLeft - PaddingRight, PaddingBottom - PaddingTop) / 2;
        worldHeight = Vector3.Distance(At(middle.X, area.Min.Y), At(middle.X, area.Max.Y));
        worldWidth = Vector3.Distance(At(area.Min.X, middle.Y), At(area.Max.X, middle.Y));
        return At(middle.X, middle.Y);

        Vector3 At(float x, float y) => camera.ViewportToWorld(new Vector3(x, y, depth));
    }

    static Rect Around(ReadOnlySpan<Vector3> points)
    {
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        return new Rect(new Vector2(min.X, min.Y), new Vector2(max.X - min.X, max.Y - min.Y));
    }

    static void FillCorners(Bounds box, Span<Vector3> corners)
    {
        for (var i = 0; i < CornerCount; i++)
            corners[i] = box.Center + box.Extents * new Vector3((i & 1) == 0 ? -1 : 1, (i & 4) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 1);
    }

    static void ToViewport(Camera camera, Span<Vector3> points)
    {
        foreach (ref var point in points)
            point = camera.WorldToViewport(point);
    }
}
