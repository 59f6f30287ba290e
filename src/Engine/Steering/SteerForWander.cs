using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Sways to the sides and up and down, as if it had a mind of its own.</summary>
public sealed class SteerForWander : SteeringBehaviour
{
    [Stored] private float latitudeSide = 2;
    [Stored] private float latitudeUp = 2;

    /// <summary>How much of the way may change from tick to tick.</summary>
    [Stored] private float smoothRate = 0.3f;
    private Vector2 sway;
    private Dice dice;

    protected override void OnCreated() => dice = new(InstanceId);

    protected override Vector3 CalculateForce()
    {
        var wish = new Vector2(dice.Range(-latitudeSide, latitudeSide), dice.Range(-latitudeUp, latitudeUp));
        sway = Vector2.Lerp(sway, wish, Math.Clamp(smoothRate, 0, 1));
        return Vehicle.Transform.Right * sway.X + Vehicle.Transform.Up * sway.Y;
    }
}
