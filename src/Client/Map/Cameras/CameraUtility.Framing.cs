using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Client.Core;

/// <summary>Puts cameras where they see a thing whole.</summary>
public static partial class CameraUtility
{
    const float StartDistance = 500;

    static List<Vector3> _activePointCloud = new();

    public static void FocusCameraOnGameObject(Camera c, SceneObject go) => FocusCameraOnBounds(c, [CalculateBounds(go, true)]);

    /// <summary>Looks from the side on which the camera stands, so near that a ball around the boxes just fits.</summary>
    public static void FocusCameraOnBounds(Camera c, ReadOnlySpan<Bounds> bounds)
    {
        var box = CalculateBounds(bounds);
        var radius = box.Extents.Length();
        c.Transform.Position = box.Center + Vectors.Unit(c.Transform.Position - box.Center) * (radius / MathF.Sin(HalfFittingAngle(c)));
        if (c.Orthographic)
            c.OrthographicSize = radius;
        c.Transform.Rotation = Turns.Look(box.Center - c.Transform.Position, c.Transform.Up);
    }

    /// <summary>Keeps the camera's direction, and fills the view between the margins.</summary>
    /// <param name="stepSize">How far the first of the steps moves the camera; they get smaller.</param>
    /// <param name="usePointCloud">Fits the points last given instead of the box.</param>
    /// <param name="calcInWorldSpace">Fits them against the sides of the view in space rather than on the screen.</param>
    public static void FocusCameraOnBoundsScreenSpace(Camera c, Bounds bounds, int iterations, float stepSize, bool usePointCloud, bool calcInWorldSpace)
    {
        var view = c.Transform;
        view.Position = bounds.Center - view.Forward * StartDistance;
        var (center, size) = MeasureFrom(view, bounds);
        var half = MathF.Max(size.X, size.Y) / 2;
        view.Position = center + Vectors.Unit(view.Position - center) * (half / MathF.Sin(HalfFittingAngle(c)));
        view.Position -= view.Forward * (stepSize * iterations * 0.1f);
        if (c.Orthographic)
        {
            c.OrthographicSize = half;
            return;
        }

        if (calcInWorldSpace)
        {
            TryToFitInCameraFrustumWorldSpace(c, bounds, stepSize, iterations, usePointCloud);
        }
        else
        {
            for (var step = 1; step <= iterations; step++)
                TryToFitInCameraFrustum(c, bounds, stepSize * (1 - 0.99f * step / iterations), usePointCloud);
        }

        view.Position -= view.Forward * stepSize;
    }

    /// <param name="pointCloud">In the world. It is kept until the next.</param>
    public static void FocusCameraOnBoundsScreenSpace(Camera c, Bounds bounds, List<Vector3> pointCloud, int iterations, float stepSize, bool calcInWorldSpace)
    {
        _activePointCloud = pointCloud;
        FocusCameraOnBoundsScreenSpace(c, bounds, iterations, stepSize, usePointCloud: true, calcInWorldSpace);
    }

    /// <summary>One step towards the place from which the thing fills the view.</summary>
    public static void TryToFitInCameraFrustum(Camera c, Bounds bounds, float stepSize, bool usePointCloud)
    {
        var view = c.Transform;
        Span<Vector3> points = new Vector3[usePointCloud ? _activePointCloud.Count : CornerCount];
        if (usePointCloud)
        {
            CollectionsMarshal.AsSpan(_activePointCloud).CopyTo(points);
            ToViewport(c, points);
        }

        var middle = usePointCloud ? GetWorldSpaceLookatPoint(points, c, out _, out _) : GetWorldSpaceLookatPoint(bounds, c, out _, out _);
        var (right, up, forward, off) = (view.Right, view.Up, view.Forward, view.Position - middle);
        view.Position -= (right * MathF.Sign(Vector3.Dot(off, right)) + up * MathF.Sign(Vector3.Dot(off, up))) * stepSize;
        if (!usePointCloud)
        {
            FillCorners(bounds, points);
            ToViewport(c, points);
        }

        var (way, outside) = (Vector3.Zero, false);
        foreach (var point in points)
        {
            var left = point.X - PaddingLeft < 0;
            var beyond = point.X + PaddingRight > 1;
            var below = point.Y - PaddingBottom < 0;
            var above = point.Y + PaddingTop > 1;
            way += right * ((beyond ? 1 : 0) - (left ? 1 : 0)) + up * ((above ? 1 : 0) - (below ? 1 : 0));
            outside |= left || beyond || below || above || point.Z < c.Near;
        }

        view.Position += (way + (outside ? -forward : forward)) * stepSize;
    }

    /// <summary>Fits points only, against the sides of what the margins leave of the view.</summary>
    public static void TryToFitInCameraFrustumWorldSpace(Camera c, Bounds bounds, float stepSize, int iterations, bool usePointCloud)
    {
        if (!usePointCloud)
            return;

        var view = c.Transform;
        var (right, up, forward) = (view.Right, view.Up, view.Forward);
        var height = 2 * MathF.Tan(c.FieldOfView * MathF.PI / 360);
        var width = height * c.Aspect;
        // The way into the view from each side of it, through the camera.
        ReadOnlySpan<Vector3> inwards =
        [
            Vector3.Normalize(Vector3.Cross(up, Side(forward + right * (width * (PaddingLeft - 0.5f))))),
            Vector3.Normalize(Vector3.Cross(Side(forward + right * (width * (0.5f - PaddingRight))), up)),
            Vector3.Normalize(Vector3.Cross(Side(forward + up * (height * (PaddingBottom - 0.5f))), right)),
            Vector3.Normalize(Vector3.Cross(right, Side(forward + up * (height * (0.5f - PaddingTop)))))
        ];
        var nearest = Vector3.Dot(view.Position, forward) + c.Near;

        for (var i = 0; i < iterations; i++)
        {
            var (step, position, outside) = (stepSize * (1 - 0.99f * i / iterations), view.Position, false);
            var way = Vector3.Zero;
            foreach (var point in _activePointCloud)
            {
                foreach (var inward in inwards)
                {
                    if (Vector3.Dot(point - position, inward) > 0)
                        continue;
                    (way, outside) = (way - inward, true);
                }

                if (Vector3.Dot(point, forward) <= nearest)
                    (way, outside) = (way - forward, true);
            }

            view.Position += (way + (outside ? -forward * 0.5f : forward)) * step;
        }

        static Vector3 Side(Vector3 direction) => Vector3.Normalize(direction);
    }

    /// <summary>Where a camera with these angles would look to see the thing whole, and from how far.</summary>
    /// <param name="euler">In degrees.</param>
    public static void CalculateLookAtAndDistance(SceneObject target, Vector3 euler, float fieldOfView, out Vector3 worldLookatPoint, out float distance)
    {
        var bounds = CalculateBounds(target, true);
        var stepSize = MathUtils.Lerp(10, 100, Math.Clamp(bounds.Extents.Length() / 10000, 0, 1));
        var scratch = new SceneObject("calcCam");
        scratch.SetActive(false);
        var camera = scratch.AddComponent<Camera>();
        (camera.Near, camera.Far, camera.FieldOfView) = (0.3f, 10000, fieldOfView);
        camera.Transform.Position = bounds.Center + Vector3.UnitX * 100;
        camera.Transform.Rotation = Turns.FromDegrees(euler);
        FocusCameraOnBoundsScreenSpace(camera, bounds, 60, stepSize, usePointCloud: false, calcInWorldSpace: false);
        worldLookatPoint = GetWorldSpaceLookatPoint(bounds, camera, out _, out _);
        distance = Vector3.Distance(worldLookatPoint, camera.Transform.Position);
        EngineObject.Destroy(scratch);
    }

    /// <summary>How large a ship may be shown to fit into an area of the interface; 1 for one without a silhouette.</summary>
    public static float ComputeShipScale(SceneObject instance, RectTransform viewArea, float parentScale, Camera cameraToUse, out Vector3 centerPoint)
    {
        var points = instance.GetComponent<FramerFocus>()!.PointCloud.ConvertAll(instance.Transform.Point);
        var box = points.Count == 0 ? default : new Bounds(points[0], Vector3.Zero);
        foreach (var point in points)
            box = box.Including(point);
        centerPoint = box.Center;
        GetScreenSpaceBounds(box, cameraToUse, out var height, out var width);
        return height <= 0 || width <= 0 ? 1 : MathF.Min(viewArea.Size.Y * parentScale / height, viewArea.Size.X * parentScale / width);
    }

    /// <summary>Half of the narrower angle of view, in radians.</summary>
    static float HalfFittingAngle(Camera c)
    {
        var half = c.FieldOfView * MathF.PI / 360;
        return MathF.Min(half, MathF.Atan(MathF.Tan(half) * c.Aspect));
    }

    /// <summary>The middle and the size of the box as seen from there.</summary>
    static (Vector3 Center, Vector3 Size) MeasureFrom(Transform view, Bounds bounds)
    {
        Span<Vector3> corners = stackalloc Vector3[CornerCount];
        FillCorners(bounds, corners);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in corners)
        {
            var point = Vector3.Transform(corner - view.Position, Quaternion.Inverse(view.Rotation));
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        }

        return (view.Position + Vector3.Transform((min + max) / 2, view.Rotation), max - min);
    }
}
