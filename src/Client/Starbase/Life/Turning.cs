using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>Turns for ever.</summary>
public class Turning : Behaviour
{
    /// <summary>Degrees a second around each of its axes.</summary>
    [Stored] Vector3 _speed = new(0, 6, 0);

    protected override void OnUpdate() => Transform.LocalRotation *= Turns.FromDegrees(_speed * Clock.Delta);
}
