using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Flies to a point, and tells once when it is there or has run into its target on the way.</summary>
public class SteerForPoint : SteeringBehaviour
{
    [Stored] Vector3 _targetPoint;
    [Stored] bool _considerVelocity;
    [Stored] bool _defaultToCurrentPosition;
    [Stored] float _acceptableDistance;

    IBattleTarget? _quarry;

    public Action<SceneObject>? CollisionCallback { get; set; }

    public bool ConsiderVelocity { get => _considerVelocity; set => _considerVelocity = value; }
    public float AcceptableDistance { get => _acceptableDistance; set => _acceptableDistance = value; }

    public Vector3 TargetPoint
    {
        get => _targetPoint;
        set
        {
            if (Vectors.AreEqual(_targetPoint, value))
                return;
            _targetPoint = value;
            ReportedArrival = false;
        }
    }

    public IBattleTarget? CollidableBattleTarget
    {
        get => _quarry;
        set
        {
            if (ReferenceEquals(_quarry, value))
                return;
            _quarry = value;
            ReportedArrival = false;
        }
    }

    /// <summary>Seconds until it is there, at full speed.</summary>
    public float PredictRoughTimeToCollision(Vector3 point) => Vehicle.MaxSpeed > 0 ? Vehicle.GetSeekVector(point, _considerVelocity).Length() / Vehicle.MaxSpeed : 0;

    protected override void OnStarted()
    {
        if (_defaultToCurrentPosition && _targetPoint == Vector3.Zero)
            Enabled = false;
    }

    protected override Vector3 CalculateForce()
    {
        if (!IsNear(_targetPoint, 0) && !(_quarry is { IsAlive: true } quarry && IsNear(quarry.Position, quarry.Radius)))
            return Vehicle.GetSeekVector(_targetPoint, _considerVelocity);

        var callback = CollisionCallback;
        CollisionCallback = null;
        callback?.Invoke(SceneObject);
        return Vector3.Zero;
    }

    bool IsNear(Vector3 place, float radius)
    {
        var reach = Vehicle.Radius + radius + _acceptableDistance;
        return Vector3.DistanceSquared(Vehicle.Position, place) <= reach * reach;
    }
}
