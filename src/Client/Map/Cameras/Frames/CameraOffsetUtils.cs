using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Projections whose middle isn't the middle of the screen. As all matrices here they are for row vectors.</summary>
public static class CameraOffsetUtils
{
    static readonly Rect WholeScreen = new(0, 0, 1, 1);

    public static Matrix4x4 SetVanishingPoint(Camera cam, Vector2 perspectiveOffset) => SetVanishingPoint(cam, perspectiveOffset, 1, WholeScreen);

    /// <summary>The camera's own projection, seen through a window that is moved and made smaller.</summary>
    /// <param name="perspectiveOffset">In units of the near plane.</param>
    /// <param name="viewport">The part of the screen in whose middle the camera's axis shall meet it.</param>
    public static Matrix4x4 SetVanishingPoint(Camera cam, Vector2 perspectiveOffset, float fovScale, Rect viewport)
    {
        var own = cam.Projection;
        var size = new Vector2(1 / own.M11, 1 / own.M22) * (2 * cam.Near / fovScale);
        var min = -size / 2 - perspectiveOffset / fovScale - (viewport.Center - new Vector2(0.5f)) * size;
        return PerspectiveOffCenter(min.X, min.X + size.X, min.Y, min.Y + size.Y, cam.Near, cam.Far);
    }

    public static Matrix4x4 PerspectiveOffCenterViewport(Camera camera, Rect viewport) => SetVanishingPoint(camera, Vector2.Zero, 1, viewport);

    public static Matrix4x4 PerspectiveOffCenter(float left, float right, float bottom, float top, float near, float far) => new(
        2 * near / (right - left), 0, 0, 0,
        0, 2 * near / (top - bottom), 0, 0,
        (right + left) / (right - left), (top + bottom) / (top - bottom), -(far + near) / (far - near), -1,
        0, 0, -2 * far * near / (far - near), 0);

    internal static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        var top = near * MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
        return PerspectiveOffCenter(-top * aspect, top * aspect, -top, top, near, far);
    }
}
