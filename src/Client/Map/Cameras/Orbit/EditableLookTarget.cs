/*
 * Lets code set a look target: the hiding properties write the base class's own fields, so a
 * holder that knows it as LookTarget sees the changes. A copy refers to the same transform.
 */
using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Client.CameraController;

[Serializable]
public class EditableLookTarget : LookTarget
{
    public EditableLookTarget()
    {
    }

    public EditableLookTarget(LookTarget other) =>
        (_targetTransform, _positionOffset, _relativeOffset) = (other.TargetTransform, other.PositionOffset, other.RelativeOffset);

    public new Transform? TargetTransform { get => _targetTransform; set => _targetTransform = value; }
    public new Vector3 PositionOffset { get => _positionOffset; set => _positionOffset = value; }
    public new bool RelativeOffset { get => _relativeOffset; set => _relativeOffset = value; }
}
