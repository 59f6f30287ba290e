namespace Vantro.Client.CameraController;

/// <summary>How far a point may be moved from the object that it belongs to: along each axis, or in any direction.</summary>
public class PanConstraint : Constraint
{
    [Stored] Vector3Data _targetOffset = new();
    [Stored] FloatData _targetRadius = new();

    public Vector3Data TargetOffset => _targetOffset;
    public FloatData TargetRadius => _targetRadius;
}
