/*
 * Pushes forward by what Speed lacks, but decides by TargetSpeed: with a minimum of 4 and both at
 * 1, by 3.
 */
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Never lets the vehicle hang about.</summary>
public sealed class SteerForMinimumSpeed : SteeringBehaviour
{
    [Stored] private float minimumSpeed = 4;

    protected override Vector3 CalculateForce() =>
        Vehicle.TargetSpeed < minimumSpeed ? Vehicle.Transform.Forward * (minimumSpeed - Vehicle.Speed) : Vector3.Zero;
}
