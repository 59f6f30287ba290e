using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>One wish for a vehicle's way. All that are enabled on its object are weighed and added up.</summary>
public abstract class SteeringBehaviour : Behaviour
{
    [Stored] private float weight = 1;
    private Vehicle? vehicle;

    public float Weight { get => weight; set => weight = value; }

    /// <summary>The force of the last tick, without its weight.</summary>
    public Vector3 Force { get; private set; }

    public Vehicle Vehicle => vehicle != null ? vehicle! : vehicle = GetComponent<Vehicle>()
        ?? throw new InvalidOperationException($"\"{Name}\" steers, but is no vehicle.");

    /// <summary>No force was left: it is where it wants to be. Told once until there is a new aim.</summary>
    public event Action<SteeringBehaviour>? Arrived;

    protected bool ReportedArrival { get; set; }

    protected abstract Vector3 CalculateForce();

    internal Vector3 Steer()
    {
        Force = CalculateForce();
        if (Force != Vector3.Zero)
        {
            ReportedArrival = false;
        }
        else if (!ReportedArrival)
        {
            ReportedArrival = true;
            Arrived?.Raise(this);
        }

        return Force * weight;
    }
}
