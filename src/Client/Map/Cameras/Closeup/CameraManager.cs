using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>
/// Flies a close-up camera, which hangs below it, to where another one stands, and turns it to a point on the way. It ends up where that point is,
/// so that the <see cref="OrbitalCamera"/> beside it then turns the view around it.
/// </summary>
public class CameraManager : Behaviour
{
    [Stored] public Camera MainCamera;

    /// <summary>Keeps the place to come back to.</summary>
    [Stored] public Camera OriginalCameraPosition;

    /// <summary>Shares of the way in a second.</summary>
    [Stored] public float lerpSpeed = 0.1f;
    [Stored] Curve _lerpCurve = Curve.EaseInOut(0, 0, 1, 1);
    [Stored] Curve _fovCurve = Curve.EaseInOut(0, 0, 1, 1);

    /// <summary>How far the camera has turned to the point.</summary>
    [Stored] Curve _lookatCurve = Curve.EaseInOut(0, 0, 1, 1);

    OrbitalCamera? _ultimateOrbitCamera;
    CameraConstraints? _cameraConstraints;
    float _time;
    bool _isTransitionComplete = true;
    bool _reverse;
    bool _goingBackLerp;
    View _initial;
    View _target;
    Vector3 _initialManagerPosition;
    Vector3? _targetLookAtPosition;

    public event Action? OnComplete;

    /// <param name="targetCenterPoint">What to turn to on the way; null for nothing.</param>
    /// <param name="cameraConstraints">How far the view may be turned there.</param>
    /// <param name="updateOrigCam">Comes back later to where the camera is now.</param>
    public void SetTarget(Camera targetCamera, Vector3? targetCenterPoint, CameraConstraints? cameraConstraints, bool updateOrigCam)
    {
        _initial = View.Of(MainCamera);
        if (updateOrigCam)
            UpdateOriginalCamera(MainCamera);
        _cameraConstraints = cameraConstraints;
        _initialManagerPosition = Transform.Position;
        Transform.Rotation = Quaternion.Identity;
        _targetLookAtPosition = targetCenterPoint;
        _target = View.Of(targetCamera);
    }

    /// <param name="reverse">Runs the curves from their ends.</param>
    /// <param name="goingBackLerp">Turns from the point to the target's own direction, too.</param>
    public void StartLerp(bool reverse, bool goingBackLerp)
    {
        Clear();
        (_reverse, _goingBackLerp) = (reverse, goingBackLerp);
    }

    /// <summary>Turns away from the point, to where the target looks.</summary>
    public void LerpFromLookAt()
    {
        _initial = View.Of(MainCamera);
        _target.FieldOfView = _initial.FieldOfView;
        StartLerp(reverse: false, goingBackLerp: false);
        _targetLookAtPosition = null;
    }

    /// <summary>Flies the way again.</summary>
    public void Clear() => (_time, _isTransitionComplete) = (0, false);

    public void UpdateOriginalCamera(Camera newCam)
    {
        var view = View.Of(newCam);
        (OriginalCameraPosition.Transform.Position, OriginalCameraPosition.Transform.Rotation) = (view.Position, view.Rotation);
        OriginalCameraPosition.FieldOfView = view.FieldOfView;
    }

    protected override void OnCreated() => _ultimateOrbitCamera = GetComponent<OrbitalCamera>();

    protected override void OnLateUpdate()
    {
        if (_isTransitionComplete)
            return;

        _time = Math.Clamp(_time + Clock.Delta * lerpSpeed, 0, 1);
        var at = _reverse ? 1 - _time : _time;
        Fly(_lerpCurve.At(at), _lookatCurve.At(at));
        MainCamera.FieldOfView = float.Lerp(_initial.FieldOfView, _target.FieldOfView, _fovCurve.At(at));
        if (_time < 1)
            return;

        _isTransitionComplete = true;
        OnComplete?.Raise();
        if (_ultimateOrbitCamera != null && _cameraConstraints != null)
            _ultimateOrbitCamera.UpdateCameraConstraints(_cameraConstraints);
    }

    void Fly(float way, float turn)
    {
        var share = Math.Clamp(way, 0, 1);
        if (_targetLookAtPosition is { } center)
            Transform.Position = Vector3.Lerp(_initialManagerPosition, center, share);
        if (Transform.Rotation != Quaternion.Identity)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Quaternion.Identity, way);

        var camera = MainCamera.Transform;
        camera.Position = Vector3.Lerp(_initial.Position, _target.Position, share);
        if (_targetLookAtPosition is not { } point)
        {
            camera.Rotation = Quaternion.Slerp(_initial.Rotation, _target.Rotation, turn);
            return;
        }

        var look = Turns.Look(point - camera.Position);
        camera.Rotation = Quaternion.Slerp(_initial.Rotation, _goingBackLerp ? Quaternion.Slerp(look, _target.Rotation, way) : look, turn);
    }

    record struct View(Vector3 Position, Quaternion Rotation, float FieldOfView)
    {
        public static View Of(Camera camera) => new(camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView);
    }
}
