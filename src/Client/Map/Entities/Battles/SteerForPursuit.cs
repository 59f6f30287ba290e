using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Chases a target to where that will be, and tells once when it has it.</summary>
public class SteerForPursuit : SteeringBehaviour
{
    /// <summary>The cosine of 45 degrees: nearer to an axis counts as along it.</summary>
    const float Along = 0.707f;

    /// <summary>Goes by where the quarry is (behind, aside, ahead) and which way it flies (towards, across, away).</summary>
    static readonly float[,] TimeFactors = { { 2, 2, 0.5f }, { 4, 0.8f, 1 }, { 0.85f, 1.8f, 4 } };

    [Stored] float _acceptableDistance;
    [Stored] bool _slowDownOnApproach;
    [Stored] float _maxPredictionTime = 5;

    IBattleTarget? _quarry;

    public Action<SceneObject>? CollisionCallback { get; set; }

    public IBattleTarget? Quarry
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

    /// <inheritdoc cref="SteerForPoint.PredictRoughTimeToCollision"/>
    public float PredictRoughTimeToCollision(Vector3 point) => Vehicle.MaxSpeed > 0 ? Vehicle.GetSeekVector(point).Length() / Vehicle.MaxSpeed : 0;

    protected override Vector3 CalculateForce()
    {
        if (_quarry is not { IsAlive: true })
        {
            Enabled = false;
            return Vector3.Zero;
        }

        var offset = _quarry.Position - Vehicle.Position;
        var distance = offset.Length();
        if (distance <= Vehicle.Radius + _quarry.Radius + _acceptableDistance)
        {
            var callback = CollisionCallback;
            CollisionCallback = null;
            callback?.Invoke(SceneObject);
            return Vector3.Zero;
        }

        var forward = Vehicle.Transform.Forward;
        var factor = TimeFactors[Class(Vector3.Dot(offset / distance, forward)), Class(Vector3.Dot(forward, _quarry.Forward))];
        var time = Vehicle.Speed > 0 ? Math.Min(distance / Vehicle.Speed * factor, _maxPredictionTime) : _maxPredictionTime;
        return Vehicle.GetSeekVector(_quarry.PredictFuturePosition(time), _slowDownOnApproach);
    }

    static int Class(float cosine) => cosine < -Along ? 0 : cosine > Along ? 2 : 1;
}
