/*
 * Keeps a point at an offset from an object, or at a fixed place if there is none. ResetController
 * copies the stored settings into the current fields, UpdateTarget and FocusOnTarget then move the
 * current offset, and Position and Rotation are worked out at each read, so the point follows the
 * object.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>A point beside an object that it follows.</summary>
public class TransformTargetController : AbstractTargetController
{
    [Stored(Optional = true)] Transform? _targetTransform;
    [Stored] Vector3 _positionOffset;

    /// <summary>Degrees that the view is turned against the object.</summary>
    [Stored] Vector3 _rotationOffset;

    /// <summary>The offsets turn with the object.</summary>
    [Stored] bool _relativeOffset;

    Transform? _currentTarget;
    Vector3 _currentPositionOffset;
    Quaternion _currentRotationOffset = Quaternion.Identity;
    SoftLimit _softX;
    SoftLimit _softY;
    SoftLimit _softZ;

    public Transform? TargetTransform => _currentTarget;
    public Vector3 PositionOffset => _currentPositionOffset;

    public override Vector3 Position => _currentTarget == null ? _currentPositionOffset : _currentTarget.Position
        + (_relativeOffset ? Vector3.Transform(_currentPositionOffset, _currentTarget.Rotation) : _currentPositionOffset);

    public override Quaternion Rotation => _currentTarget != null && _relativeOffset
        ? _currentTarget.Rotation * _currentRotationOffset : _currentRotationOffset;

    public override void ResetController(ResetMethod method)
    {
        // Moving the view changes these copies and not the stored settings, so a reset finds them
        // again. The jump is immediate, whatever the method.
        _currentTarget = _targetTransform;
        _currentPositionOffset = _positionOffset;
        _currentRotationOffset = Turns.FromDegrees(_rotationOffset);
    }

    public override void UpdateTarget(Vector3 positionDelta, Quaternion rotationDelta, bool controlled)
    {
        // Without a constraint the point stays where it is, whereas a constraint with both limits
        // off lets it move freely. If both are on, the box goes first and the ball is not looked
        // at.
        if (_constraint == null)
            return;

        if (_constraint.TargetOffset is { Enabled: true } box)
            MoveInBox(positionDelta, controlled, box);
        else if (_constraint.TargetRadius is { Enabled: true } ball)
            MoveInBall(positionDelta, controlled, ball);
        else
            _currentPositionOffset += positionDelta;
    }

    public override void FocusOnTarget(Vector3 targetPos)
    {
        if (_relativeOffset)
        {
            Debug.LogError("FocusOnTarget is not implemented for relative offset", this);
            return;
        }

        var offset = _currentTarget == null ? targetPos : targetPos - _currentTarget.Position;
        _currentPositionOffset = _constraint == null ? offset
            : Vectors.Unit(offset) * Math.Clamp(offset.Length(), _constraint.TargetRadius.Min, _constraint.TargetRadius.Max);
    }

    protected override void OnStarted() => ResetController(ResetMethod.Instant);

    void MoveInBox(Vector3 delta, bool controlled, Constraint.Vector3Data box)
    {
        _currentPositionOffset = new Vector3(Axis(ref _softX, 0), Axis(ref _softY, 1), Axis(ref _softZ, 2));

        float Axis(ref SoftLimit soft, int axis) => soft.Move(_currentPositionOffset[axis], delta[axis], controlled, box.Min[axis], box.Max[axis],
            box.SoftPadding[axis], box.SoftStrenght, box.SoftResetDuration);
    }

    void MoveInBall(Vector3 delta, bool controlled, Constraint.FloatData ball)
    {
        // The limit acts on the distance, while the direction comes from the wanted place: from
        // (3, 0, 0) a move of (0, 4, 0) wants a length of 5, and a hard max of 4 makes it (2.4,
        // 3.2, 0).
        var wanted = _currentPositionOffset + delta;
        var (now, length) = (_currentPositionOffset.Length(), wanted.Length());
        if (ball.SoftPadding <= 0)
            length = Math.Clamp(length, ball.Min, ball.Max);
        else if (length >= now)
        {
            // A point at rest comes here too, its length being equal, so that the spring can draw
            // it back. A distance cannot be negative: a min of 1 with a padding of 2 ends at 0.
            var (min, max) = (MathF.Max(0, ball.Min), ball.Max);
            // The ball can borrow the X axis's speed, as one update moves the point in the box or
            // in the ball, not in both.
            length = Core.MathUtils.SoftLimitedSpring(controlled, now, length - now, min, MathF.Max(0, ball.Min - ball.SoftPadding), max,
                max + ball.SoftPadding, ref _softX.Velocity, ball.SoftStrenght, ball.SoftResetDuration);
        }

        _currentPositionOffset = Vectors.Unit(wanted) * length;
    }
}
