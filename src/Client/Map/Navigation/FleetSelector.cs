using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Finds the ship of a fleet that the player points at.</summary>
public class FleetSelector : Behaviour
{
    /// <summary>The place in its fleet of the ship found last.</summary>
    public int SelectedShipIndex { get; set; }

    /// <param name="closestShip">Stays the answer when no active ship is seen nearer to the place; may be null.</param>
    public SceneObject? ClosestShipInFleet(Vector2 screenPosition, SceneObject? closestShip, IReadOnlyList<OnScreenShip> ships)
    {
        SelectedShipIndex = 0;
        var nearest = closestShip == null ? float.MaxValue : DistanceTo(closestShip);
        for (var i = 0; i < ships.Count; i++)
        {
            if (!ships[i].IsActive || DistanceTo(ships[i].ShipObject) is var distance && distance >= nearest)
                continue;

            (closestShip, nearest, SelectedShipIndex) = (ships[i].ShipObject, distance, i);
        }

        return closestShip;

        float DistanceTo(SceneObject ship)
        {
            var seen = CameraUtility.CurrentPrimaryCamera.WorldToScreen(ship.Transform.Position);
            return Vector2.Distance(screenPosition, new Vector2(seen.X, seen.Y));
        }
    }
}
