using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Finds the ship of a fleet that is meant by a point of the screen.</summary>
public class FleetSelector : Behaviour
{
    public int SelectedShipIndex { get; set; }

    /// <summary>A point alone means no ship.</summary>
    public SceneObject ClosestShip(Vector2 touchPosition) => null;

    /// <param name="closestShip">The answer, unless one of the ships is nearer.</param>
    public SceneObject ClosestShipInFleet(Vector2 screenPosition, SceneObject closestShip, List<OnScreenShip> ships)
    {
        SelectedShipIndex = 0;
        var nearest = DistanceTo(closestShip);
        for (var i = 0; i < ships.Count; i++)
        {
            if (!ships[i].IsActive || DistanceTo(ships[i].ShipObject) is var distance && distance >= nearest)
                continue;

            (closestShip, nearest, SelectedShipIndex) = (ships[i].ShipObject, distance, i);
        }

        return closestShip;

        float DistanceTo(SceneObject ship)
        {
            if (ship == null)
                return float.MaxValue;

            var point = CameraUtility.CurrentPrimaryCamera.WorldToScreen(ship.Transform.Position);
            return Vector2.Distance(screenPosition, new Vector2(point.X, point.Y));
        }
    }
}
