/*
 * Copies the pose and field of view of a chosen camera into one frame object, which serves as both
 * the primary and the secondary frame. Clip planes and projection come from that camera only if
 * their switch is set or there is no primary camera; otherwise they are the primary camera's own.
 * Without a target the frame is disabled and keeps its last values.
 */
namespace Vantro.Client.CameraController;

/// <summary>Sees what another camera of the scene would see, as one that an animation moves.</summary>
public class CameraFrameProvider : FrameProvider
{
    [Stored(Optional = true)] Camera? _targetCamera;

    /// <summary>Takes the clip planes over too.</summary>
    [Stored] bool _useNearFarFields;

    /// <summary>Takes over whether the view is in perspective.</summary>
    [Stored] bool _controlProjection;

    readonly EditableCameraFrame _cameraFrame = new();

    public override UpdateType UpdateType => UpdateType.Primary;
    /// <summary>
    /// True as soon as a target is set; it does not wait for any movement to end.
    /// </summary>
    public override bool Completed => _targetCamera != null;
    public override CameraFrame PrimaryCameraFrame => _cameraFrame;
    public override CameraFrame SecondaryCameraFrame => _cameraFrame;

    public void SetTargetCamera(Camera? targetCamera)
    {
        _targetCamera = targetCamera;
        // Also set here, so that whoever reads the frame before the next update already finds the
        // right state.
        _cameraFrame.CameraEnabled = targetCamera != null;
    }

    protected override void UpdateCameraFrame(Camera? primaryCamera)
    {
        _cameraFrame.CameraEnabled = _targetCamera != null;
        if (_targetCamera == null)
            return;

        _cameraFrame.Position = _targetCamera.Transform.Position;
        _cameraFrame.Rotation = _targetCamera.Transform.Rotation;
        _cameraFrame.FOV = _targetCamera.FieldOfView;
        var depth = _useNearFarFields || primaryCamera == null ? _targetCamera : primaryCamera!;
        (_cameraFrame.NearClipPlane, _cameraFrame.FarClipPlane) = (depth.Near, depth.Far);
        var shape = _controlProjection || primaryCamera == null ? _targetCamera : primaryCamera!;
        (_cameraFrame.Orthographic, _cameraFrame.OrthographicSize) = (shape.Orthographic, shape.OrthographicSize);
    }
}
