using System.Numerics;
using Vantro.Engine;

namespace Vantro.Game;

/// <summary>Turns its object slowly around a leaning axis.</summary>
internal sealed class Turning : Behaviour
{
    private static readonly Quaternion Lean = Quaternion.CreateFromYawPitchRoll(0, 0.2f, 0.35f);

    public float RadiansPerSecond { get; set; } = 0.012f;

    protected override void OnUpdate() =>
        Transform.LocalRotation = Lean * Quaternion.CreateFromAxisAngle(Vector3.UnitY, (float)Clock.Time * RadiansPerSecond);
}
