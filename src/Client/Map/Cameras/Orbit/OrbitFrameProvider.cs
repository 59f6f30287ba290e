/*
 * Turns driver movement into a camera frame that circles the pivot and looks at the target.
 * Registered drivers claim slots, one for each parameter. UpdateInputData reads their deltas,
 * UpdateConstrains adds those for the angles and radius within the limits, and UpdateCameraFrame
 * steps a running reset, moves the pivot, smooths the angles and places the camera. The three pass
 * their results on through fields, so they need to run in that order.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>The orbit that scenes place. Drivers turn, tilt and zoom it, and move the point in its middle.</summary>
public class OrbitFrameProvider : AbstractOrbitFrameProvider
{
    /// <summary>
    /// What the overloads without a parameter claim or free. Panning is left out, so a PanDriver
    /// gets its slot only when TargetOffset is asked for.
    /// </summary>
    const OrbitControlParameter Turning =
        OrbitControlParameter.ElevationAngle | OrbitControlParameter.RotationAngle | OrbitControlParameter.RollAngle | OrbitControlParameter.Radius;

    [Stored(Optional = true)] DampeningSettings? _dampeningSettings;

    /// <summary>The orbit turns with its middle.</summary>
    [Stored] bool _targetRelative;

    /// <summary>Drivers whose gestures are heard while the view is filmed.</summary>
    readonly List<FrameProviderDriver> _eventDrivers = new();

    OrbitDriver? _elevationDriver;
    OrbitDriver? _rotationDriver;
    OrbitDriver? _rollDriver;
    OrbitDriver? _radiusDriver;
    PanDriver? _targetOffsetDriver;
    /// <summary>
    /// Each value has a limit of its own, as the speed of its way back is kept there from frame to
    /// frame. The fields must not be readonly, or Move would change a copy and lose that speed.
    /// </summary>
    SoftLimit _softElevation;
    SoftLimit _softRotation;
    SoftLimit _softRoll;
    SoftLimit _softRadius;

    /// <summary>The angles as they are shown, smoothed.</summary>
    Vector3 _currentAngles;

    public override bool FrameProviderInUse
    {
        get => base.FrameProviderInUse;
        set
        {
            // Compared before the base takes the new value, so that setting the same value twice
            // does not add or remove recognizers twice.
            if (value != base.FrameProviderInUse)
                _eventDrivers.ForEach(value ? static driver => driver.AddReconizer() : static driver => driver.RemoveRecognizer());

            base.FrameProviderInUse = value;
            if (_targetOffsetDriver != null)
                _targetOffsetDriver.Interactable = value;
        }
    }

    Vector3 TargetAngles => new(_elevationAngle, _rotationAngle, _rollAngle);

    public override void RegisterDriver(FrameProviderDriver driver) => RegisterDriver(driver, Turning);

    public override void ReleaseDriver(FrameProviderDriver driver) => ReleaseDriver(driver, Turning);

    /// <summary>Each parameter belongs to the first driver that asks for it.</summary>
    public override void RegisterDriver(FrameProviderDriver driver, OrbitControlParameter controlParameter)
    {
        if (driver == null)
            return;

        if (!_eventDrivers.Contains(driver))
        {
            _eventDrivers.Add(driver);
            if (FrameProviderInUse)
                driver.AddReconizer();
        }

        // One driver may hold several slots or register again, but its drag events must be hooked
        // up once, so only the step from no slot to some slot counts.
        var wasHeld = Holds(driver);
        Take(ref _elevationDriver, OrbitControlParameter.ElevationAngle);
        Take(ref _rotationDriver, OrbitControlParameter.RotationAngle);
        Take(ref _rollDriver, OrbitControlParameter.RollAngle);
        Take(ref _radiusDriver, OrbitControlParameter.Radius);
        Take(ref _targetOffsetDriver, OrbitControlParameter.TargetOffset);
        if (!wasHeld && Holds(driver))
        {
            driver.DidStartDragEvent += OnDragStarted;
            driver.DidCompleteDragEvent += OnDragCompleted;
        }

        void Take<T>(ref T? slot, OrbitControlParameter parameter) where T : FrameProviderDriver
        {
            // A driver of the wrong kind casts to null and leaves the slot free for another.
            if ((controlParameter & parameter) != 0 && slot == null)
                slot = driver as T;
        }
    }

    public override void ReleaseDriver(FrameProviderDriver driver, OrbitControlParameter controlParameter)
    {
        if (_eventDrivers.Remove(driver))
            driver.RemoveRecognizer();

        var wasHeld = Holds(driver);
        // What the driver said last would go on moving the view.
        if (Drop(ref _elevationDriver, OrbitControlParameter.ElevationAngle))
            _elevationAngleDelta = 0;
        if (Drop(ref _rotationDriver, OrbitControlParameter.RotationAngle))
            _rotationAngleDelta = 0;
        if (Drop(ref _rollDriver, OrbitControlParameter.RollAngle))
            _rollAngleDelta = 0;
        if (Drop(ref _radiusDriver, OrbitControlParameter.Radius))
            _radiusDelta = 0;
        // Needs no clearing of its delta: with the slot empty, UpdateCameraFrame gives the pivot a
        // movement of zero.
        Drop(ref _targetOffsetDriver, OrbitControlParameter.TargetOffset);
        if (wasHeld && !Holds(driver))
        {
            driver.DidStartDragEvent -= OnDragStarted;
            driver.DidCompleteDragEvent -= OnDragCompleted;
        }

        bool Drop<T>(ref T? slot, OrbitControlParameter parameter) where T : FrameProviderDriver
        {
            if ((controlParameter & parameter) == 0 || !ReferenceEquals(slot, driver))
                return false;

            slot = null;
            return true;
        }
    }

    public override void ResetProvider(ResetMethod resetMethod)
    {
        base.ResetProvider(resetMethod);
        // Smoothing would otherwise glide on from the angles shown before the reset.
        _currentAngles = TargetAngles;
    }

    protected override void UpdateInputData(Camera? primaryCamera)
    {
        if (_elevationDriver != null)
            _elevationAngleDelta = _elevationDriver.ElevationDelta;
        if (_rotationDriver != null)
            _rotationAngleDelta = _rotationDriver.RotationDelta;
        if (_rollDriver != null)
            _rollAngleDelta = _rollDriver.RollDelta;
        if (_radiusDriver != null)
            _radiusDelta = _radiusDriver.RadiusDelta;
        if (_targetOffsetDriver != null)
            _targetOffsetDelta = _targetOffsetDriver.PositionDelta;
    }

    protected override void UpdateConstrains(Camera? primaryCamera)
    {
        if (Constraint == null)
        {
            _elevationAngle += _elevationAngleDelta;
            _rotationAngle += _rotationAngleDelta;
            _rollAngle += _rollAngleDelta;
            _radius += _radiusDelta;
            return;
        }

        _elevationAngle = _softElevation.Move(_elevationAngle, _elevationAngleDelta, IsDragged(_elevationDriver), Constraint.Elevation);
        _rotationAngle = _softRotation.Move(_rotationAngle, _rotationAngleDelta, IsDragged(_rotationDriver), Constraint.Rotation);
        _rollAngle = _softRoll.Move(_rollAngle, _rollAngleDelta, IsDragged(_rollDriver), Constraint.Roll);
        _radius = _softRadius.Move(_radius, _radiusDelta, IsDragged(_radiusDriver), Constraint.Radius);
    }

    protected override void UpdateCameraFrame(Camera? primaryCamera)
    {
        var (pivot, target) = (OrbitPivot!, LootTarget!);
        if (pivot == null || target == null)
            return;

        // Comes before the smoothing, so that the camera is placed with the reset's angles and
        // radius, which replace those changed by drivers.
        StepReset();
        // The pivot is updated even when nobody pans, so that soft limits can bring it back from
        // their edges.
        if (_targetOffsetDriver != null)
            pivot.UpdateTarget(_targetOffsetDelta, Quaternion.Identity, _targetOffsetDriver.Controlled);
        else
            pivot.UpdateTarget(Vector3.Zero, Quaternion.Identity, false);

        _currentAngles = _dampeningSettings == null ? TargetAngles : _dampeningSettings.SmoothRotation(_currentAngles, TargetAngles, Clock.Delta);
        var orbit = Turns.FromDegrees(_currentAngles);
        // The right-hand turn applies first, so the orbit's angles count from the pivot's own
        // axes.
        if (_targetRelative)
            orbit = pivot.Rotation * orbit;

        var (lastPosition, lastRotation) = (_cameraFrame.Position, _cameraFrame.Rotation);
        // At a radius of 5 and with no turn, the camera stands at the pivot plus (0, 0, -5).
        _cameraFrame.Position = pivot.Position + Vector3.Transform(new Vector3(0, 0, -_radius), orbit);
        // The pivot sets where the camera stands, the target where it looks. Taking the up
        // direction from the orbit is what lets roll tilt the picture.
        _cameraFrame.Rotation = Turns.Look(target.Position - _cameraFrame.Position, Vector3.Transform(Vector3.UnitY, orbit));
        _cameraFrame.DeltaPosition = lastPosition - _cameraFrame.Position;
        _cameraFrame.DeltaRotation = Quaternion.Inverse(lastRotation) * _cameraFrame.Rotation;
        _cameraFrame.Velocity = Clock.Delta > 0 ? _cameraFrame.DeltaPosition / Clock.Delta : Vector3.Zero;
        (_cameraFrame.NearClipPlane, _cameraFrame.FarClipPlane, _cameraFrame.FOV) = (_near, _far, _fieldOfView);
        // A camera whose object has never been shown has none yet.
        ResetTimer?.Update(Clock.Delta);
    }

    static bool IsDragged(FrameProviderDriver? driver) => driver != null && driver.Controlled;

    bool Holds(FrameProviderDriver driver) =>
        ReferenceEquals(driver, _elevationDriver) || ReferenceEquals(driver, _rotationDriver) || ReferenceEquals(driver, _rollDriver)
        || ReferenceEquals(driver, _radiusDriver) || ReferenceEquals(driver, _targetOffsetDriver);

    void StepReset()
    {
        if (_resetSnapshotTarget == null || _currentResetConfig == null)
            return;

        _interpolationTimer.Update(Clock.Delta);
        var (from, to) = (_resetSnapshotSource, _resetSnapshotTarget);
        // The timer's share is turned into time first: a Percent of 0.25 with a Duration of 2
        // passes 0.5 to the config.
        var share = _currentResetConfig.EvaluateNormalizedTime(_interpolationTimer.Percent * _currentResetConfig.Duration);
        // The end is counted from the start and may differ from the snapshot's number: if
        // Turns.Between gives 20 for 350 and 10, a share of 0.5 makes 360 and a share of 1 makes
        // 370, not 10.
        _elevationAngle = Turn(from.ElevationAngle, to.ElevationAngle);
        _rotationAngle = Turn(from.RotationAngle, to.RotationAngle);
        _rollAngle = Turn(from.RollAngle, to.RollAngle);
        _radius = float.Lerp(from.Radius, to.Radius, share);
        if (_interpolationTimer.Percent >= 1)
        {
            // Cleared before the event, so that a handler can start another reset without its
            // target being wiped.
            _resetSnapshotTarget = null;
            RaiseResetCompleted(_currentResetMethod);
        }

        float Turn(float start, float end) => start + Turns.Between(start, end) * share;
    }
}
