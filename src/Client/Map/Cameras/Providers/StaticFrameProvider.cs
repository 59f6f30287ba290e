/*
 * Hands out one stored frame for both cameras, with a stored choice of which cameras it is for.
 * Only the start changes the frame, and only if it is relative to the object; later moves of the
 * object are not followed.
 */
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>A view that never moves.</summary>
public class StaticFrameProvider : FrameProvider
{
    [Stored] EditableCameraFrame _cameraFrame = new();
    [Stored] UpdateType _updateType;

    /// <summary>The frame stands relative to this object.</summary>
    [Stored] bool _useLocalTransform;

    public override UpdateType UpdateType => _updateType;
    public override bool Completed => false;
    public override CameraFrame PrimaryCameraFrame => _cameraFrame;
    public override CameraFrame SecondaryCameraFrame => _cameraFrame;

    protected override void OnStarted()
    {
        if (!_useLocalTransform)
            return;

        // Overwrites the local values, so this must run once. An unturned object at (10, 0, 0)
        // with a frame at (0, 5, 0) gives (10, 5, 0).
        _cameraFrame.Position = Transform.Position + Vector3.Transform(_cameraFrame.Position, Transform.Rotation);
        _cameraFrame.Rotation = Transform.Rotation * _cameraFrame.Rotation;
    }
}
