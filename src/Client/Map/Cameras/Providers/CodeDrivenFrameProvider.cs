/*
 * Holds a primary and a secondary frame that other code writes to directly through the public
 * fields. Its own update acts once: the first call copies the initial frame, if there is one, into
 * the primary frame. The secondary frame is left to the owner throughout.
 */
namespace Vantro.Client.CameraController;

/// <summary>A view that its owner moves.</summary>
public class CodeDrivenFrameProvider : FrameProvider
{
    public readonly EditableCameraFrame _primaryFrame = new();
    public readonly EditableCameraFrame _secondaryFrame = new();

    /// <summary>
    /// Only the reference is kept, so changes made to that frame before the first update still
    /// count.
    /// </summary>
    CameraFrame? _initialFrame;
    bool _initialized;

    public override UpdateType UpdateType => UpdateType.Primary;
    public override bool Completed => false;
    public override CameraFrame PrimaryCameraFrame => _primaryFrame;
    public override CameraFrame SecondaryCameraFrame => _secondaryFrame;

    /// <summary>Where it begins. Later than its first update this changes nothing.</summary>
    public void SetInitialFrame(CameraFrame startframe) => _initialFrame = startframe;

    protected override void UpdateCameraFrame(Camera? primaryCamera)
    {
        if (_initialized)
            return;

        _initialized = true;
        if (_initialFrame == null)
            return;

        // Replaces whatever the owner wrote to these values of the primary frame before the first
        // update.
        _primaryFrame.Position = _initialFrame.Position;
        _primaryFrame.Rotation = _initialFrame.Rotation;
        _primaryFrame.FOV = _initialFrame.FOV;
        _primaryFrame.NearClipPlane = _initialFrame.NearClipPlane;
        _primaryFrame.FarClipPlane = _initialFrame.FarClipPlane;
    }
}
