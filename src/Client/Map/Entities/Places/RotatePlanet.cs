using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Turns a body steadily.</summary>
public class RotatePlanet : Behaviour
{
    /// <summary>Degrees a second around its own axes.</summary>
    [Stored] public Vector3 Speed;

    protected override void OnUpdate() => Transform.LocalRotation *= Turns.FromDegrees(Speed * Clock.Delta);
}
