/*
 * Pushes the vehicle at its MaxSpeed straight away from the spot that the menace reaches in
 * predictionTime seconds if it keeps its velocity; there is no force without a menace.
 */
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Keeps away from where another vehicle will be.</summary>
public sealed class SteerForEvasion : SteeringBehaviour
{
    [Stored(Optional = true)] private Vehicle? menace;
    [Stored] private float predictionTime = 2;
    [Stored] private float safetyDistance = 2;

    public Vehicle? Menace { get => menace; set => menace = value; }

    /// <summary>Without it the vehicle flees from however far.</summary>
    public bool ConsidersSafetyDistance { get; set; } = true;

    public float SafetyDistance { get => safetyDistance; set => safetyDistance = value; }

    protected override Vector3 CalculateForce()
    {
        if (menace == null)
        {
            return Vector3.Zero;
        }

        var away = Vehicle.Position - menace!.PredictFuturePosition(predictionTime);
        // Compares squares, which spares a root: a distance of 2 is tested as 4. Exactly on the
        // spot, Unit gives zero and so no push.
        return ConsidersSafetyDistance && away.LengthSquared() > safetyDistance * safetyDistance ? Vector3.Zero : Vectors.Unit(away) * Vehicle.MaxSpeed;
    }
}
