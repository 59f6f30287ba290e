/*
 * Holds the values that place an orbit's camera, so that a reset can glide from one such set to
 * another. The Snapshot methods fill it, from a live provider or from another snapshot, and
 * OrbitFrameProvider reads angles and radius from such sets while a reset runs. Both methods leave
 * it unchanged when given null.
 */
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>A place on an orbit, to come back to.</summary>
public class OrbitSnapshot : SettingsAsset
{
    /// <summary>
    /// Degrees, like the angles that OrbitFrameProvider hands to Turns.FromDegrees.
    /// </summary>
    [Stored] protected float _elevationAngle;
    [Stored] protected float _rotationAngle;
    [Stored] protected float _rollAngle;
    [Stored] protected float _radius;
    [Stored] protected float _near = 0.03f;
    [Stored] protected float _far = 1000;
    [Stored] protected float _fieldOfView = 56;
    [Stored] protected Vector2 _perspectiveOffset;
    [Stored] protected Vector3 _pivotPositionOffset;
    /// <summary>
    /// Set to Identity because the default of a Quaternion is all zeros, which does not stand for a
    /// rotation.
    /// </summary>
    [Stored] protected Quaternion _pivotRotationOffset = Quaternion.Identity;
    [Stored] protected Vector3 _targetPositionOffset;
    [Stored] protected Quaternion _targetRotationOffset = Quaternion.Identity;

    public float ElevationAngle => _elevationAngle;
    public float RotationAngle => _rotationAngle;
    public float RollAngle => _rollAngle;
    public float Radius => _radius;
    public float Near => _near;
    public float Far => _far;
    public float FieldOfView => _fieldOfView;
    public Vector2 PerspectiveOffset => _perspectiveOffset;
    public Vector3 PivotPositionOffset => _pivotPositionOffset;
    public Quaternion PivotRotationOffset => _pivotRotationOffset;
    public Vector3 TargetPositionOffset => _targetPositionOffset;
    public Quaternion TargetRotationOffset => _targetRotationOffset;

    public void Snapshot(AbstractOrbitFrameProvider? frameProvider)
    {
        if (frameProvider == null)
            return;

        (_elevationAngle, _rotationAngle, _rollAngle) = (frameProvider.ElevationAngle, frameProvider.RotationAngle, frameProvider.RollAngle);
        (_radius, _near, _far) = (frameProvider.Radius, frameProvider.Near, frameProvider.Far);
        (_fieldOfView, _perspectiveOffset) = (frameProvider.FieldOfView, frameProvider.PerspectiveOffset);
        // A provider without a pivot leaves the pivot values from before in place, and the same
        // goes for the target below. What is stored is the controller's Position, not its offset
        // from an object.
        if (frameProvider.OrbitPivot != null)
            (_pivotPositionOffset, _pivotRotationOffset) = (frameProvider.OrbitPivot.Position, frameProvider.OrbitPivot.Rotation);
        if (frameProvider.LootTarget != null)
            (_targetPositionOffset, _targetRotationOffset) = (frameProvider.LootTarget.Position, frameProvider.LootTarget.Rotation);
    }

    /// <summary>
    /// Copies plain values, so a later change of either snapshot does not touch the other.
    /// </summary>
    public void Snapshot(OrbitSnapshot? other)
    {
        if (other == null)
            return;

        (_elevationAngle, _rotationAngle, _rollAngle) = (other._elevationAngle, other._rotationAngle, other._rollAngle);
        (_radius, _near, _far) = (other._radius, other._near, other._far);
        (_fieldOfView, _perspectiveOffset) = (other._fieldOfView, other._perspectiveOffset);
        (_pivotPositionOffset, _pivotRotationOffset) = (other._pivotPositionOffset, other._pivotRotationOffset);
        (_targetPositionOffset, _targetRotationOffset) = (other._targetPositionOffset, other._targetRotationOffset);
    }
}
