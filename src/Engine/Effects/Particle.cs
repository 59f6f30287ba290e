using System.Numerics;

namespace Vantro.Engine;

public struct Particle
{
    /// <summary>The place in the system's own space, or in the world when it simulates there.</summary>
    public Vector3 Position;
    public Vector3 Velocity;
    public Color Color;
    public float Size;

    /// <summary>In radians.</summary>
    public float Turn;
    public float TurnSpeed;
    public float Age;
    public float Lifetime;
}
