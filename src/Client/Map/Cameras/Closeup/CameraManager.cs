#nullable enable
using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Client.CameraController;

/// <summary>Leads a camera from where it is to the place of another one, with an eye on something on the way.</summary>
public class CameraManager : Behaviour
{
    [Stored] public Camera MainCamera = null!;

    /// <summary>Keeps the place from which the last blend began.</summary>
    [Stored] public Camera OriginalCameraPosition = null!;

    /// <summary>The share of the blend that is done in a second.</summary>
    [Stored] float lerpSpeed = 0.1f;
    [Stored] Curve _lerpCurve = new(Ease.Linear);
    [Stored] Curve _fovCurve = new(Ease.Linear);
    [Stored] Curve _lookatCurve = new(Ease.Linear);

    OrbitalCamera? _ultimateOrbitCamera;
    CameraConstraints? _cameraConstraints;
    Pose _initial;
    Pose _target;
    Vector3 _initialManagerPosition;
    Vector3? _targetLookAtPosition;
    float _time;
    bool _isTransitionComplete = true;
    bool _reverse;
    bool _goingBackLerp;

    public Action? OnComplete { get; set; }

    public void SetTarget(Camera targetCamera, Vector3? targetCenterPoint, CameraConstraints? cameraConstraints, bool updateOrigCam)
    {
        _initial = Pose.Of(MainCamera);
        if (updateOrigCam)
            UpdateOriginalCamera(MainCamera);

        _cameraConstraints = cameraConstraints;
        _initialManagerPosition = Transform.Position;
        Transform.Rotation = Quaternion.Identity;
        _targetLookAtPosition = targetCenterPoint;
        _target = Pose.Of(targetCamera);
    }

    public void StartLerp(bool reverse, bool goingBackLerp)
    {
        Clear();
        (_reverse, _goingBackLerp) = (reverse, goingBackLerp);
    }

    /// <summary>Turns from what was looked at to where the target looks.</summary>
    public void LerpFromLookAt()
    {
        _initial = Pose.Of(MainCamera);
        _target = _target with { FieldOfView = _initial.FieldOfView };
        _targetLookAtPosition = null;
        StartLerp(false, false);
    }

    /// <summary>Begins the same blend anew.</summary>
    public void Clear() => (_time, _isTransitionComplete) = (0, false);

    public void UpdateOriginalCamera(Camera newCam)
    {
        OriginalCameraPosition.Transform.Position = newCam.Transform.Position;
        OriginalCameraPosition.Transform.Rotation = newCam.Transform.Rotation;
        OriginalCameraPosition.FieldOfView = newCam.FieldOfView;
    }

    protected override void OnCreated() => _ultimateOrbitCamera = GetComponent<OrbitalCamera>();

    protected override void OnLateUpdate()
    {
        if (_isTransitionComplete)
            return;

        _time = Math.Clamp(_time + Clock.Delta * lerpSpeed, 0, 1);
        var at = _reverse ? 1 - _time : _time;
        var share = _lerpCurve.At(at);
        if (_targetLookAtPosition is { } middle)
            Transform.Position = Vector3.Lerp(_initialManagerPosition, middle, Math.Clamp(share, 0, 1));
        if (Transform.Rotation != Quaternion.Identity)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Quaternion.Identity, share);

        var view = MainCamera.Transform;
        view.Position = Vector3.Lerp(_initial.Position, _target.Position, Math.Clamp(share, 0, 1));
        MainCamera.FieldOfView = float.Lerp(_initial.FieldOfView, _target.FieldOfView, _fovCurve.At(at));
        view.Rotation = _targetLookAtPosition is { } point
            ? LookAt(point, share, _lookatCurve.At(at))
            : Quaternion.Slerp(_initial.Rotation, _target.Rotation, share);
        if (_time < 1)
            return;

        _isTransitionComplete = true;
        OnComplete?.Invoke();
        if (_ultimateOrbitCamera != null && _cameraConstraints != null)
            _ultimateOrbitCamera.UpdateCameraConstraints(_cameraConstraints);
    }

    Quaternion LookAt(Vector3 point, float share, float lookShare)
    {
        var look = Turns.Look(point - MainCamera.Transform.Position);
        return Quaternion.Lerp(_initial.Rotation, _goingBackLerp ? Quaternion.Lerp(look, _target.Rotation, share) : look, lookShare);
    }

    readonly record struct Pose(Vector3 Position, Quaternion Rotation, float FieldOfView)
    {
        public static Pose Of(Camera camera) => new(camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView);
    }
}
