/*
 * Tunes the vehicle for the flight home and then steers it to Destination, handing
 * ReachDestinationAction to the steering call. All the work happens on entry.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Whoever survives flies back to where the battle began.</summary>
public class ShipSteerToPointCombatState : IState
{
    const float DEFAULT_BATTLE_RETURN_TO_START_SPEED = 50;

    public Action<SceneObject>? ReachDestinationAction { get; set; }
    public required NavigationFleetEntity FleetEntity { get; set; }
    public Vector3 Destination { get; set; }
    public NavigationBattleVehicleSettings? NavBattleSettings { get; set; }

    public string Name => nameof(ShipSteerToPointCombatState);

    public void OnEnter()
    {
        var speed = NavBattleSettings != null ? NavBattleSettings.ShipReturnToStartingPositionSpeed : 0;
        // A speed of 0 or less counts as not set and becomes 50. A turn time of 0 makes the
        // vehicle face its course at once.
        FleetEntity.NavigationBattleVehicle.Tune(
            speed > 0 ? speed : DEFAULT_BATTLE_RETURN_TO_START_SPEED, NavBattleSettings != null ? NavBattleSettings.PostCombatShipTurnTime : 0);
        FleetEntity.SteerToPoint(Destination, ReachDestinationAction);
    }

    public void OnExit()
    {
    }
}
