using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Something that moves by forces, as others see it: a place, a size, a way and a speed, with their limits.</summary>
public abstract class Vehicle : Behaviour
{
    [Stored] private Vector3 center;
    [Stored] private float radius = 1;
    [Stored] private float arrivalRadius = 0.25f;
    [Stored] private float maxSpeed = 1;
    [Stored] private float maxForce = 10;
    [Stored] private float mass = 1;
    [Stored] private float turnTime = 0.25f;
    [Stored] private float minSpeedForTurning = 0.1f;
    [Stored] private Vector3 allowedMovementAxes = Vector3.One;

    /// <summary>The middle of the body, in the object's own space.</summary>
    public Vector3 Center { get => center; set => center = value; }

    public float Radius { get => radius; set => radius = Math.Max(value, 0.01f); }

    /// <summary>Nearer than this counts as there.</summary>
    public float ArrivalRadius { get => arrivalRadius; set => arrivalRadius = Math.Max(value, 0.01f); }

    public float SquaredArrivalRadius => arrivalRadius * arrivalRadius;

    public float MaxSpeed { get => maxSpeed; set => maxSpeed = Math.Clamp(value, 0, float.MaxValue); }

    public float MaxForce { get => maxForce; set => maxForce = Math.Clamp(value, 0, float.MaxValue); }

    public float Mass { get => mass; set => mass = Math.Max(value, 0); }

    /// <summary>Seconds in which it turns most of the way.</summary>
    public float TurnTime { get => turnTime; set => turnTime = Math.Max(value, 0); }

    public float MinSpeedForTurning { get => minSpeedForTurning; set => minSpeedForTurning = value; }

    /// <summary>1 for axes of the world that it may move along, 0 for the others.</summary>
    public Vector3 AllowedMovementAxes { get => allowedMovementAxes; set => allowedMovementAxes = value; }

    public bool CanMove { get; set; } = true;

    public Vector3 Position => Transform.Point(center);

    public abstract float Speed { get; }

    /// <summary>What the forces ask for; the speed follows.</summary>
    public float TargetSpeed { get; protected set; }

    public abstract Vector3 Velocity { get; set; }

    /// <summary>Where the forces point it.</summary>
    public Vector3 OrientationVelocity { get; protected set; }

    public Vector3 PredictFuturePosition(float seconds) => Position + Velocity * seconds;

    /// <summary>The way to a target, or zero when it is reached.</summary>
    public Vector3 GetSeekVector(Vector3 target, bool considerVelocity = false)
    {
        var way = target - Position;
        return way.LengthSquared() <= SquaredArrivalRadius ? Vector3.Zero : considerVelocity ? way - Velocity : way;
    }
}
