using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Keeps an object whole in its camera's view, from the side that is wanted, and glides there whenever something changes.</summary>
public class FrameGameObject : Behaviour
{
    // Shares and units by which an object may change before it is measured again.
    const float SizeTolerance = 0.1f;
    const float PlaceTolerance = 5;

    // With more points than these fewer have to do.
    const int MostPoints = 50;
    const int FewerPoints = 25;

    [Stored(Optional = true)] SceneObject? _targetGameObject;

    /// <summary>Seconds, about, of each way.</summary>
    [Stored] float _smoothing = 0.5f;
    [Stored] int _iterations = 40;
    [Stored] float _stepSize = 15;

    /// <summary>Fits the object's <see cref="FramerFocus"/> points instead of its box.</summary>
    [Stored] bool _forceUsePointCloud;

    /// <summary>Degrees that the camera is turned by.</summary>
    [Stored] Vector3 _desiredEuler;
    [Stored] float _desiredFOV = 60;

    /// <summary>The camera has arrived when the square of its way is shorter.</summary>
    [Stored] float _frameCompleteThreshold = 50;

    // Left, right, top and bottom, in pixels.
    Vector4 _padding;
    Camera Camera => Beside(ref field);

    // Stands where the camera has to go, as if the object were at the origin, and shows nothing.
    Camera _measuring = null!;
    Bounds _measured;
    Vector3 _lookAt;
    Vector3 _currentLookAt;
    Vector3 _lookAtVelocity;
    Vector3 _velocity;
    float _zoomVelocity;
    bool _isStale = true;
    bool _hasArrived;

    /// <summary>Raised with each arrival.</summary>
    public event Action? FramingComplete;

    public SceneObject? Target { get => _targetGameObject; set => (_targetGameObject, _isStale) = (value, true); }
    public float SmoothTime { get => _smoothing; set => _smoothing = value; }

    public Vector3 DesiredEulerAngles
    {
        get => _desiredEuler;
        set
        {
            _isStale |= value != _desiredEuler;
            _desiredEuler = value;
        }
    }

    /// <summary>Pixels that stay free at each side.</summary>
    public void SetPadding(float top, float left, float right, float bottom) => (_padding, _isStale) = (new Vector4(left, right, top, bottom), true);

    protected override void OnCreated()
    {
        _currentLookAt = Transform.Position + Transform.Forward * ((Camera.Near + Camera.Far) / 2);
        var measuring = new SceneObject("CamTarget");
        measuring.SetActive(false);
        _measuring = measuring.AddComponent<Camera>();
    }

    protected override void OnDestroyed() => Destroy(_measuring.SceneObject);

    protected override void OnLateUpdate()
    {
        if (_targetGameObject == null)
            return;

        var place = _targetGameObject.Transform.Position;
        var box = CameraUtility.CalculateBounds(_targetGameObject, true);
        box = new Bounds(box.Center - place, box.Size);
        if (box.Size == Vector3.Zero)
            return;

        var growth = _measured.Extents.Length() / box.Extents.Length();
        if (_isStale || MathF.Abs(growth - 1) > SizeTolerance || Vector3.Distance(_measured.Center, box.Center) > PlaceTolerance)
            Measure(box, place);
        Follow(place);
    }

    void Measure(Bounds box, Vector3 place)
    {
        (_measured, _isStale) = (box, false);
        (CameraUtility.PaddingLeft, CameraUtility.PaddingRight) = (_padding.X / Screen.Width, _padding.Y / Screen.Width);
        (CameraUtility.PaddingTop, CameraUtility.PaddingBottom) = (_padding.Z / Screen.Height, _padding.W / Screen.Height);
        (_measuring.Near, _measuring.Far, _measuring.Aspect, _measuring.FieldOfView) = (Camera.Near, Camera.Far, Camera.Aspect, _desiredFOV);
        var view = _measuring.Transform;
        view.Rotation = Turns.FromDegrees(_desiredEuler);

        // Large things are fitted in larger steps.
        var step = 3 * _stepSize * MathUtils.Lerp(1, 10, Math.Clamp(box.Extents.Length() / Camera.Far, 0, 1));
        var points = _forceUsePointCloud ? GetPoints(place) : [];
        if (points.Count > 0)
            CameraUtility.FocusCameraOnBoundsScreenSpace(_measuring, box, points, _iterations, step, calcInWorldSpace: false);
        else
            CameraUtility.FocusCameraOnBoundsScreenSpace(_measuring, box, _iterations, step, usePointCloud: false, calcInWorldSpace: false);
        var middle = CameraUtility.GetWorldSpaceLookatPoint(box, _measuring, out _, out _);
        _lookAt = view.Position + view.Forward * Vector3.Distance(view.Position, middle);
    }

    List<Vector3> GetPoints(Vector3 place)
    {
        var points = new List<Vector3>();
        foreach (var focus in _targetGameObject!.GetComponentsInChildren<FramerFocus>())
        {
            if (focus.Enabled)
                points.AddRange(focus.PointCloud.ConvertAll(point => focus.Transform.Point(point) - place));
        }

        return points.Count > MostPoints ? KMeansClustering.Process(points, FewerPoints, 15) : points;
    }

    void Follow(Vector3 place)
    {
        var goal = _measuring.Transform.Position + place;
        _currentLookAt = Vectors.SmoothDamp(_currentLookAt, _lookAt + place, ref _lookAtVelocity, _smoothing, Clock.Delta);
        Transform.Position = Vectors.SmoothDamp(Transform.Position, goal, ref _velocity, _smoothing, Clock.Delta);
        Transform.Rotation = Turns.Look(_currentLookAt - Transform.Position);
        Camera.FieldOfView = Vectors.SmoothDamp(Camera.FieldOfView, _desiredFOV, ref _zoomVelocity, _smoothing, Clock.Delta);

        var hadArrived = _hasArrived;
        _hasArrived = Vector3.DistanceSquared(Transform.Position, goal) <= _frameCompleteThreshold;
        if (_hasArrived && !hadArrived)
            FramingComplete?.Raise();
    }
}
