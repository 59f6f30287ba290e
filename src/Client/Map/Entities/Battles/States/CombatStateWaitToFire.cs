/*
 * Waits out a pause drawn between two limits, then either fires one shot and draws the next pause,
 * or passes on to CombatStateFiring when bursts are configured. After a burst a new instance is
 * entered, so the pause counts from the burst's end.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>The time until the next shot or burst.</summary>
public class CombatStateWaitToFire(StateMachineManager manager) : CombatWeaponState(manager)
{
    double _delayBetweenFiring = 500;

    public override string Name => nameof(CombatStateWaitToFire);

    public override void OnEnter()
    {
        if (BattleSettings == null && (Fleet == null || Fleet.NavigationBattleVehicle == null))
        {
            HalvanePlatform.LeaveErrorReportingBreadcrumb("CombatStateWaitToFire::OnEnter Fleet is null.");
            return;
        }

        TakeDefaultSettings();
        ComputeDelay();
        MarkChange();
        Start();
    }

    public override void OnTicked()
    {
        // OnExit clears Target, so a tick that comes after leaving ends here.
        if (Target == null || BattleEntity == null || !IsStationCombat && (Fleet == null || Fleet.Data == null || BattleEntity.Data == null) || SinceChange <= _delayBetweenFiring)
            return;

        MarkChange();
        if (BurstFiringCount > 1)
        {
            ChangeTo(new CombatStateFiring(Manager));
            return;
        }

        if (IsStationCombat)
            BattleEntity.StationShotFired(StationCombatConfig, Station, Target);
        else
            BattleEntity.FleetShotFired(Fleet, Target);
        ComputeDelay();
    }

    void ComputeDelay()
    {
        // Without settings the pause stays at 500 ms; with 700 and 1300, a dice value of 0.5 gives
        // 1000.
        if (BattleSettings.OrNull() is { } settings)
            _delayBetweenFiring = IsStationCombat
                ? Between(settings.StationDelayBetweenFiring, settings.StationDelayBetweenFiringMax)
                : Between(settings.ShipDelayBetweenFiring, settings.ShipDelayBetweenFiringMax);
    }
}
