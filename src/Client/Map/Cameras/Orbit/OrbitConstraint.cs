namespace Vantro.Client.CameraController;

/// <summary>Limits of an orbit. The last two are for the point that it goes around.</summary>
public class OrbitConstraint : Constraint
{
    [Stored] protected FloatData _elevation = new();
    [Stored] protected FloatData _rotation = new();
    [Stored] protected FloatData _roll = new();
    [Stored] protected FloatData _radius = new();
    [Stored] protected Vector3Data _targetOffset = new();
    [Stored] protected FloatData _targetRadius = new();

    public FloatData Elevation => _elevation;
    public FloatData Rotation => _rotation;
    public FloatData Roll => _roll;
    public FloatData Radius => _radius;
    public Vector3Data TargetOffset => _targetOffset;
    public FloatData TargetRadius => _targetRadius;

    /// <summary>Takes over the other's limits; later changes of them hold for both.</summary>
    public void Constraint(OrbitConstraint? other)
    {
        if (other == null)
            return;

        (_elevation, _rotation, _roll) = (other._elevation, other._rotation, other._roll);
        (_radius, _targetOffset, _targetRadius) = (other._radius, other._targetOffset, other._targetRadius);
    }
}
