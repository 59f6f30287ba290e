using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Circles an object.</summary>
public class SteerForTangent : SteeringBehaviour
{
    [Stored] bool _considerMinDistance;
    [Stored] float _tangentDistance;

    /// <summary>From where on a ship doesn't circle, if it minds the distance.</summary>
    public float TangentDistance { get => _tangentDistance; set => _tangentDistance = value; }

    public SteerForTangentDirection SteerDirection { get; set; }
    public SceneObject? TargetObject { get; set; }

    public void RandomSteeringTangentDirection() => SteerDirection = SharedDice.Value < 0.5f ? SteerForTangentDirection.Left : SteerForTangentDirection.Right;

    protected override Vector3 CalculateForce()
    {
        if (TargetObject == null)
            return Vector3.Zero;

        var way = TargetObject.Transform.Position - Vehicle.Position;
        if (_considerMinDistance && way.LengthSquared() > _tangentDistance * _tangentDistance)
            return Vector3.Zero;
        return Vectors.Unit(SteerDirection == SteerForTangentDirection.Left ? new(way.Z, way.Y, -way.X) : new(-way.Z, way.Y, way.X)) * Vehicle.MaxSpeed;
    }
}
