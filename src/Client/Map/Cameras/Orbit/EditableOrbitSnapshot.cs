/*
 * Lets code write an orbit snapshot value by value instead of taking it from a provider. The
 * properties hide the read-only ones and write the same protected fields, so readers that hold an
 * OrbitSnapshot see the new values. Nothing is checked or clamped on the way in, and a later
 * Snapshot call can write over what was set.
 */
using System.Numerics;

namespace Vantro.Client.CameraController;

public class EditableOrbitSnapshot : OrbitSnapshot
{
    public new float ElevationAngle { get => _elevationAngle; set => _elevationAngle = value; }
    public new float RotationAngle { get => _rotationAngle; set => _rotationAngle = value; }
    public new float RollAngle { get => _rollAngle; set => _rollAngle = value; }
    public new float Radius { get => _radius; set => _radius = value; }
    public new float Near { get => _near; set => _near = value; }
    public new float Far { get => _far; set => _far = value; }
    public new float FieldOfView { get => _fieldOfView; set => _fieldOfView = value; }
    public new Vector3 PivotPositionOffset { get => _pivotPositionOffset; set => _pivotPositionOffset = value; }
    public new Quaternion PivotRotationOffset { get => _pivotRotationOffset; set => _pivotRotationOffset = value; }
    public new Vector3 TargetPositionOffset { get => _targetPositionOffset; set => _targetPositionOffset = value; }
    public new Quaternion TargetRotationOffset { get => _targetRotationOffset; set => _targetRotationOffset = value; }
}
