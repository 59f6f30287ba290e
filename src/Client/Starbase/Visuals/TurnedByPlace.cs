using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>Turns an object around its height, at each place in another way: equal ones side by side don't look alike.</summary>
public class TurnedByPlace : Behaviour
{
    protected override void OnStarted()
    {
        var place = Transform.Position;
        Transform.LocalRotation = Turns.FromDegrees(Vector3.UnitY * (place.X * 0.37f + place.Z * 0.73f));
    }
}
