/*
 * Drives the rig's sky camera from the frame of the scene's view and decides which camera fills
 * the background. The render mode sets up both cameras when it changes, while Update copies
 * rotation and field of view and applies the stored zoom. Without a sky camera both do nothing to
 * the cameras.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Lets the camera of the sky look where the scene's camera looks.</summary>
public class SkyCamController(CameraController rig)
{
    public const float MaxSkyCameraZoomLevel = 0.25f;

    /// <summary>The sky is drawn before the cameras of the scenes.</summary>
    const int _normalOrder = -2;

    public static readonly int SkyCameraLayerAll = Layers.Mask(BuildingBlock.UniverseSkyLayer, BuildingBlock.UniverseBodyLayer);

    SkyCameraRenderMode _currentRenderMode;
    float _skyCameraNormalisedZoomLevel;

    Camera? Sky => rig.SkyCamera == null ? null : rig.SkyCamera.Camera;

    /// <summary>Takes 0 to 1: moves the camera along its way, so that near things come nearer.</summary>
    public void UpdateSkyCameraZoomLevel(float normalisedZoomLevel) => _skyCameraNormalisedZoomLevel = normalisedZoomLevel * MaxSkyCameraZoomLevel;

    public void ResetSkyCameraZoomLevel() => _skyCameraNormalisedZoomLevel = 0;

    public void UpdateSkyCameraRenderMode(SkyCameraRenderMode mode)
    {
        _currentRenderMode = mode;
        var sky = Sky;
        if (sky == null)
            return;

        var isNormal = mode == SkyCameraRenderMode.Normal;
        if (rig.PrimaryCamera != null)
            rig.PrimaryCamera.Clear = isNormal ? CameraClear.Depth : CameraClear.Sky;
        // In normal mode the primary camera clears only depth, which keeps the sky drawn before
        // it. Otherwise the sky camera has an empty mask and draws nothing, and the primary camera
        // clears to the painted sky.
        sky.Clear = isNormal ? CameraClear.Depth : CameraClear.Nothing;
        sky.CullingMask = isNormal ? SkyCameraLayerAll : 0;
        sky.Depth = _normalOrder;
    }

    public void Update(CameraFrame frame)
    {
        var sky = Sky;
        if (sky == null)
            return;

        // Repeated here so that a primary camera that came after the mode was set gets its clear
        // setting too.
        if (rig.PrimaryCamera != null)
            rig.PrimaryCamera.Clear = _currentRenderMode == SkyCameraRenderMode.Normal ? CameraClear.Depth : CameraClear.Sky;
        sky.SceneObject.SetActive(true);
        sky.FieldOfView = frame.FOV;
        // The scene camera's position is left out, so only the zoom moves the sky. Full zoom is
        // stored as 0.25, which puts the camera at z = 25 for a zoomFactor of 100.
        sky.Transform.Position = new Vector3(0, 0, rig.SkyCamera!.zoomFactor * Math.Clamp(_skyCameraNormalisedZoomLevel, 0, 1));
        sky.Transform.Rotation = frame.Rotation;
    }
}
