using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>Lays out two fleets that face each other: each around its first ship, edge to edge, the others by turns on its left and right.</summary>
public static class ShipPositioner
{
    /// <summary>How much deeper each further ship of a side stands.</summary>
    const float ZIndent = -120;

    public static void PositionFleets(IList<CombatShip?>? playerFleetShips, IList<CombatShip?>? enemyFleetShips)
    {
        if (playerFleetShips?.FirstOrDefault() is not { } own || enemyFleetShips?.FirstOrDefault() is not { } enemy)
        {
            Debug.LogError("Fleet information not valid. Ship positioning aborted.");
            return;
        }

        PositionFleet(playerFleetShips, own, 1);
        PositionFleet(enemyFleetShips, enemy, -1);
    }

    /// <param name="right">1, or -1 for whoever looks the other way.</param>
    static void PositionFleet(IList<CombatShip?> ships, CombatShip first, float right)
    {
        var flagship = first.ShipObject.Transform;
        (flagship.LocalPosition, flagship.LocalRotation, flagship.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        var half = HalfWidth(first);
        PositionSide(ships, 1, -right, half);
        PositionSide(ships, 2, right, half);
    }

    /// <summary>A ship that is missing still takes its place in the depth.</summary>
    static void PositionSide(IList<CombatShip?> ships, int first, float side, float edge)
    {
        for (var i = first; i < ships.Count; i += 2)
        {
            if (ships[i] is not { } ship || ship.ShipObject == null)
                continue;

            var half = HalfWidth(ship);
            ship.ShipObject.Transform.LocalPosition = new Vector3(side * (edge + half), 0, ZIndent * ((i + 1) / 2));
            edge += half * 2;
        }
    }

    static float HalfWidth(CombatShip ship) => ship.ShipObject.GetComponent<Collider>()!.Bounds.Size.X / 2;
}
