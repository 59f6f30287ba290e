/*
 * Films a mix of two other providers, weighted by a ratio that a driver moves between 0 and 1.
 * UpdateInputData runs both and reads the driver's delta, UpdateConstrains applies it to the
 * ratio, and UpdateCameraFrame mixes the two frames, so they need that order. Being put in use and
 * being reset are passed on to both providers.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>A view between two others. Two fingers lead from the one to the other.</summary>
public class BlendFrameProvider : FrameProvider, INormalizedLODValue
{
    /// <summary>Filmed at a ratio of 0.</summary>
    [Stored] FrameProvider _sourceFrameProvider;

    /// <summary>Filmed at a ratio of 1.</summary>
    [Stored] FrameProvider _targetFrameProvider;
    [Stored] float _blendRatio;
    [Stored] Curve _blendCurve = new(Ease.Linear);
    [Stored] float _softLimitMin;
    [Stored] float _softLimitMax = 1;
    [Stored] float _softLimitStrenght = 1;

    /// <summary>Seconds, about, until the view is back within its limits.</summary>
    [Stored] float _softLimitResetDuration = 1;

    readonly EditableCameraFrame _blendedCameraFrame = new();
    CameraFrame? _sourceFrame;
    CameraFrame? _targetFrame;
    BlendDriver? _blendDriver;
    float _blendRatioDelta;
    float _blendRatioVelocity;

    /// <summary>
    /// The plain ratio, before the blend curve bends it.
    /// </summary>
    public float NormalizedLOD => _blendRatio;

    public override UpdateType UpdateType => UpdateType.Primary;
    public override CameraFrame PrimaryCameraFrame => _blendedCameraFrame;
    public override CameraFrame? SecondaryCameraFrame => null;

    /// <summary>
    /// At a ratio of exactly 0 or 1 only the provider that is seen has to be done; at 0.5 both have
    /// to.
    /// </summary>
    public override bool Completed => _blendRatio == 0 ? _sourceFrameProvider.Completed
        : (_blendRatio == 1 || _sourceFrameProvider.Completed) && _targetFrameProvider.Completed;

    public override bool FrameProviderInUse
    {
        get => base.FrameProviderInUse;
        set
        {
            // The base still holds the old value here, and comparing with it keeps a repeated set
            // from adding the recognizer twice.
            if (_blendDriver != null && value != base.FrameProviderInUse)
            {
                if (value)
                    _blendDriver.AddReconizer();
                else
                    _blendDriver.RemoveReconizer();
            }

            base.FrameProviderInUse = value;
            _sourceFrameProvider.FrameProviderInUse = value;
            _targetFrameProvider.FrameProviderInUse = value;
        }
    }

    public override void ResetProvider(ResetMethod method)
    {
        _sourceFrameProvider.ResetProvider(method);
        _targetFrameProvider.ResetProvider(method);
        base.ResetProvider(method);
    }

    /// <summary>The first one holds until it is released.</summary>
    public void RegisterDriver(BlendDriver driver)
    {
        if (driver == null || _blendDriver != null)
            return;

        _blendDriver = driver;
        if (FrameProviderInUse)
            driver.AddReconizer();
    }

    public void ReleaseDriver(BlendDriver driver)
    {
        if (driver != _blendDriver)
            return;

        driver.RemoveReconizer();
        _blendDriver = null;
    }

    protected override void UpdateInputData(Camera? primaryCamera)
    {
        // Both are updated whatever the ratio, and before their frames are read, so that the mix
        // is made of this update's frames.
        _sourceFrameProvider.UpdateProvider(primaryCamera);
        _targetFrameProvider.UpdateProvider(primaryCamera);
        _blendRatioDelta = _blendDriver == null ? 0 : _blendDriver.BlendRatioDelta;
        (_sourceFrame, _targetFrame) = (_sourceFrameProvider.PrimaryCameraFrame, _targetFrameProvider.PrimaryCameraFrame);
    }

    protected override void UpdateConstrains(Camera? primaryCamera)
    {
        if (_softLimitMin > 0 || _softLimitMax < 1)
        {
            // With limits of 0.2 and 0.8 the soft edges reach from 0.2 down to 0 and from 0.8 up
            // to 1. Limits of 0 and 1 leave no room for an edge, so the plain clamp below does.
            _blendRatio = MathUtils.SoftLimitedSpring(_blendDriver != null && _blendDriver.Controlled, _blendRatio, _blendRatioDelta,
                _softLimitMin, 0, _softLimitMax, 1, ref _blendRatioVelocity, _softLimitStrenght, _softLimitResetDuration);
            return;
        }

        _blendRatio = Math.Clamp(_blendRatio + _blendRatioDelta, 0, 1);
        // Keeps the speed current, as the spring is handed it if the limits are narrowed later.
        _blendRatioVelocity = Clock.Delta > 0 ? _blendRatioDelta / Clock.Delta : 0;
    }

    protected override void UpdateCameraFrame(Camera? primaryCamera)
    {
        if (_sourceFrame == null || _targetFrame == null)
            return;

        // A curve may overshoot, and a weight outside 0 to 1 would carry the view beyond the two
        // frames.
        var w = Math.Clamp(_blendCurve.At(_blendRatio), 0, 1);
        _blendedCameraFrame.Position = Vector3.Lerp(_sourceFrame.Position, _targetFrame.Position, w);
        // Lerp takes the shorter way round and returns a unit quaternion.
        _blendedCameraFrame.Rotation = Quaternion.Lerp(_sourceFrame.Rotation, _targetFrame.Rotation, w);
        _blendedCameraFrame.NearClipPlane = float.Lerp(_sourceFrame.NearClipPlane, _targetFrame.NearClipPlane, w);
        _blendedCameraFrame.FarClipPlane = float.Lerp(_sourceFrame.FarClipPlane, _targetFrame.FarClipPlane, w);
        _blendedCameraFrame.FOV = float.Lerp(_sourceFrame.FOV, _targetFrame.FOV, w);
    }
}
