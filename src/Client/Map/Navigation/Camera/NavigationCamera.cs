using System;
using System.Collections;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationCamera : Behaviour
{
    public Camera SceneCamera => null;
    public NavigationZoom NavZoomCamera => null;

    public static bool CanMoveCamera() => false;

    public void SetSystemViewSizeData(float radius, Vector3 systemPos, NodeDepth depth)
    {
    }

    public void SetGalaxyViewSizeData(GalaxyExtents extents, NodeDepth depth)
    {
    }

    public void SetFocusPosition(Vector3 depthPosition)
    {
    }

    public void SetFocusPositionNow(Vector3 depthPosition)
    {
    }

    public void SetFocusPositionAndZoom(Vector3 depthPosition, ZoomLevels zoom)
    {
    }

    public void SetFocusPositionAndZoomToRatio(Vector3 depthPosition, NodeDepth depth)
    {
    }

    public void SnapToDistance(float targetDistance)
    {
    }

    public void CameraZoom(float targetDistance, bool force, Action callback)
    {
    }

    public IEnumerator AnimateToPoint(Vector3 position, Action callback) => null;
    public static float CustomLerp(float currentLerpTime, float lerpTime) => 0;
}
