/*
 * Keeps the angles, distance and optics of an orbiting view and governs how it returns to its
 * initial snapshot. ResetProvider either jumps there or records a start, a target and a running
 * timer for a blend; moving the view along that blend and filling _cameraFrame is left to derived
 * classes. They also report the hand: OnDragStarted cancels whatever moves by itself, and
 * OnDragCompleted starts the countdown whose end triggers a slow reset. _resetSnapshotTarget tells
 * whether a blend is under way, so jumps and drags both clear it.
 */
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>A camera that circles one point and looks at another, and comes back to where it began when it is left alone.</summary>
public abstract class AbstractOrbitFrameProvider : FrameProvider
{
    /// <summary>
    /// This and the look target aren't optional: ResetProvider calls both without a null check.
    /// </summary>
    [Stored] AbstractTargetController _orbitPivot;
    [Stored] AbstractTargetController _lookTarget;
    [Stored(Optional = true)] OrbitSnapshot? _initialData;
    [Stored(Optional = true)] OrbitConstraint? _constraint;

    // Degrees.
    [Stored] protected float _elevationAngle;
    [Stored] protected float _rotationAngle;
    [Stored] protected float _rollAngle;
    [Stored] protected float _radius = 10;
    [Stored] protected float _near = 0.03f;
    [Stored] protected float _far = 1000;
    [Stored] protected float _fieldOfView = 56;
    [Stored] Vector2 _perspectiveOffset;

    /// <summary>Seconds after a drag until the view goes back; 0 to stay.</summary>
    [Stored] float _resetDelay;
    /// <summary>
    /// Left empty, a reset of this kind jumps instead of blending; the same holds for the fast one.
    /// </summary>
    [Stored(Optional = true)] Transition? _slowResetConfig;
    [Stored(Optional = true)] Transition? _fastResetConfig;

    protected float _elevationAngleDelta;
    protected float _rotationAngleDelta;
    protected float _rollAngleDelta;
    protected float _radiusDelta;
    protected Vector3 _targetOffsetDelta;
    protected readonly EditableCameraFrame _cameraFrame = new();
    /// <summary>
    /// Made on first use because a field initializer can't read _resetDelay, and the stored delay
    /// should count.
    /// </summary>
    protected Timer ResetTimer => field ??= new Timer(_resetDelay);
    protected readonly Timer _interpolationTimer = new(0);

    /// <summary>Where a running reset leads; null when none runs.</summary>
    protected OrbitSnapshot? _resetSnapshotTarget;
    /// <summary>
    /// One instance is reused, so each new blend overwrites the start of the one before.
    /// </summary>
    protected readonly OrbitSnapshot _resetSnapshotSource = SettingsAsset.Create<OrbitSnapshot>();
    protected Transition? _currentResetConfig;
    protected ResetMethod _currentResetMethod;

    /// <summary>
    /// An override changes what callers see, but ResetProvider still resets the stored fields and
    /// not these properties.
    /// </summary>
    public virtual AbstractTargetController? OrbitPivot => _orbitPivot;
    public virtual AbstractTargetController? LootTarget => _lookTarget;
    /// <summary>
    /// Setting it doesn't move the view; the next reset reads it. With null, a reset leaves angles
    /// and optics as they are.
    /// </summary>
    public OrbitSnapshot? InitialData { get => _initialData; set => _initialData = value; }
    public OrbitConstraint? Constraint { get => _constraint; set => _constraint = value; }
    /// <summary>
    /// These setters write straight through, without asking the constraint.
    /// </summary>
    public float ElevationAngle { get => _elevationAngle; set => _elevationAngle = value; }
    public float RotationAngle { get => _rotationAngle; set => _rotationAngle = value; }
    public float RollAngle { get => _rollAngle; set => _rollAngle = value; }
    public float Radius { get => _radius; set => _radius = value; }
    public float Near { get => _near; set => _near = value; }
    public float Far { get => _far; set => _far = value; }
    public float FieldOfView { get => _fieldOfView; set => _fieldOfView = value; }

    /// <summary>Serves those who make a projection of their own of this view.</summary>
    public Vector2 PerspectiveOffset { get => _perspectiveOffset; set => _perspectiveOffset = value; }

    public override UpdateType UpdateType => UpdateType.Primary;
    public override bool Completed => false;
    /// <summary>
    /// Both properties hand out the same live instance, so whoever needs a view that holds still
    /// has to copy it.
    /// </summary>
    public override CameraFrame PrimaryCameraFrame => _cameraFrame;
    public override CameraFrame SecondaryCameraFrame => _cameraFrame;

    public abstract void RegisterDriver(FrameProviderDriver driver);

    public abstract void ReleaseDriver(FrameProviderDriver driver);

    /// <summary>
    /// Does nothing unless overridden, so an orbit that can't be driven by single parameters may
    /// ignore such drivers.
    /// </summary>
    public virtual void RegisterDriver(FrameProviderDriver driver, OrbitControlParameter controlParameter)
    {
    }

    public virtual void ReleaseDriver(FrameProviderDriver driver, OrbitControlParameter controlParameter)
    {
    }

    /// <summary>Brings the view back to where it began. Only a slow or a fast way raises the event.</summary>
    public override void ResetProvider(ResetMethod resetMethod)
    {
        // Stays in force when there is no initial data: the two controllers are then reset
        // instantly, whatever was asked.
        _currentResetMethod = ResetMethod.Instant;
        if (_initialData != null)
        {
            _currentResetConfig = resetMethod switch
            {
                ResetMethod.Fast => _fastResetConfig,
                ResetMethod.Slow => _slowResetConfig,
                _ => null,
            };
            _currentResetMethod = resetMethod;
            // Null covers an instant reset as well as a fast or slow one without a transition.
            if (_currentResetConfig == null)
                JumpTo(_initialData!);
            else
                StartReset(_initialData!, _currentResetConfig!);
        }

        _orbitPivot.ResetController(_currentResetMethod);
        _lookTarget.ResetController(_currentResetMethod);
        // Loads the delay but doesn't call Start; in this class only OnDragCompleted does, so an
        // untouched view sets off no reset.
        ResetTimer.Reset(_resetDelay);
    }

    public void ResetProviderEditor() => ResetProvider(ResetMethod.Instant);

    protected override void OnStarted()
    {
        // The first placement has no earlier view to blend from, so it jumps.
        ResetProvider(ResetMethod.Instant);
        ResetTimer.DidCompleteEvent += () => ResetProvider(ResetMethod.Slow);
    }

    /// <summary>A hand takes over: what moves by itself stops.</summary>
    protected void OnDragStarted()
    {
        ResetTimer.Stop();
        _interpolationTimer.Stop();
        // Without this a blend would still count as running and could pull against the hand.
        _resetSnapshotTarget = null;
    }

    protected void OnDragCompleted()
    {
        // Reloading before the start gives each drag the full delay. With 5 seconds, a second drag
        // released 4 seconds after the first puts the return 5 seconds after that second release.
        ResetTimer.Reset(_resetDelay);
        ResetTimer.Start();
    }

    void JumpTo(OrbitSnapshot place)
    {
        (_elevationAngle, _rotationAngle, _rollAngle) = (place.ElevationAngle, place.RotationAngle, place.RollAngle);
        (_radius, _near, _far) = (place.Radius, place.Near, place.Far);
        (_fieldOfView, _perspectiveOffset) = (place.FieldOfView, place.PerspectiveOffset);
        // A turn left over from a drag would otherwise move the view off the place just set.
        _elevationAngleDelta = _rotationAngleDelta = _rollAngleDelta = 0;
        _interpolationTimer.Stop();
        _resetSnapshotTarget = null;
    }

    void StartReset(OrbitSnapshot place, Transition way)
    {
        // Taken from the view as it stands, so a reset that interrupts another goes on from there
        // and not from the older start.
        _resetSnapshotSource.Snapshot(this);
        _resetSnapshotTarget = place;
        // A transition of the Instant type has a duration of 0 but still comes this way, not
        // through JumpTo.
        _interpolationTimer.Reset(way.Duration);
        _interpolationTimer.Start();
    }
}
