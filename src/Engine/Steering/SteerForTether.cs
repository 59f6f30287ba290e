/*
 * Pulls towards tetherPosition with a force as long as the part of the distance beyond
 * maximumDistance, so it sets in gently at the edge: 34 away with 30 allowed gives a force of
 * length 4.
 */
using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Pulls back to a place when the vehicle is too far from it.</summary>
public sealed class SteerForTether : SteeringBehaviour
{
    [Stored] private Vector3 tetherPosition;
    [Stored] private float maximumDistance = 30;

    public Vector3 TetherPosition { get => tetherPosition; set => tetherPosition = value; }

    public float MaximumDistance { get => maximumDistance; set => maximumDistance = Math.Clamp(value, 0, float.MaxValue); }

    protected override Vector3 CalculateForce()
    {
        var way = tetherPosition - Vehicle.Position;
        return way.Length() is var length && length > maximumDistance ? way / length * (length - maximumDistance) : Vector3.Zero;
    }
}
