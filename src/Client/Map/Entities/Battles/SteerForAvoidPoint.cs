using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Flees from a point.</summary>
public class SteerForAvoidPoint : SteeringBehaviour
{
    [Stored] bool _considerMinDistance;
    [Stored] float _minDistanceForFear;

    public Vector3 TargetPoint { get; set; }
    public float MinDistanceForFear { get => _minDistanceForFear; set => _minDistanceForFear = value; }

    protected override Vector3 CalculateForce()
    {
        var away = Vehicle.Position - TargetPoint;
        return _considerMinDistance && away.LengthSquared() > _minDistanceForFear * _minDistanceForFear ? Vector3.Zero : Vectors.Unit(away) * Vehicle.MaxSpeed;
    }
}
