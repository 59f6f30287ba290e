/*
 * Lets code swap whole limits of an orbit: a new object counts for this asset alone, while changes
 * inside one reach assets that share it through Constraint().
 */
namespace Vantro.Client.CameraController;

public class EditableOrbitConstraint : OrbitConstraint
{
    public new FloatData Elevation { get => _elevation; set => _elevation = value; }
    public new FloatData Rotation { get => _rotation; set => _rotation = value; }
    public new FloatData Roll { get => _roll; set => _roll = value; }
    public new FloatData Radius { get => _radius; set => _radius = value; }
    public new Vector3Data TargetOffset { get => _targetOffset; set => _targetOffset = value; }
    public new FloatData TargetRadius { get => _targetRadius; set => _targetRadius = value; }
}
