/*
 * Sets a ship circling its target on entry, and does nothing unless both fleets are known. Without
 * settings the vehicle keeps its earlier tuning but is steered all the same.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Two ships circle each other until the battle ends.</summary>
public class ShipVersusShipBattleCombatState : IState
{
    public NavigationFleetEntity? FleetEntity { get; set; }
    public NavigationFleetEntity? TargetEntity { get; set; }
    public Vector3 CombatStartPosition { get; set; }
    public NavigationBattleVehicleSettings? NavBattleSettings { get; set; }

    public string Name => nameof(ShipVersusShipBattleCombatState);

    public void OnEnter()
    {
        if (FleetEntity == null || TargetEntity == null)
            return;

        if (NavBattleSettings.OrNull() is { } settings)
        {
            FleetEntity.NavigationBattleVehicle.Tune(settings.ShipCombatSpeed, settings.ShipTurnTime);
            // Tether and tangent share one distance, 22 by default.
            FleetEntity.SteerForTether.MaximumDistance = FleetEntity.SteerForTangent.TangentDistance = settings.ShipTetherDistance;
        }

        FleetEntity.EnableSteeringForTangentWithTether(TargetEntity.SceneObject, TargetEntity.NavigationBattleVehicle, CombatStartPosition);
    }

    /// <summary>
    /// The steering stays on when this state is left, until something else stops or replaces it.
    /// </summary>
    public void OnExit()
    {
    }
}
