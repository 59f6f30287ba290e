/*
 * Carries the context that the waiting and firing states share while they alternate. Whoever
 * enters the first state has to fill in the properties beforehand, because OnEnter already reads
 * them; from then on ChangeTo copies them to each new instance.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>What a fleet or a station that fires has to know.</summary>
public abstract class CombatWeaponState(StateMachineManager manager) : CombatState(WeaponsQueue, WeaponsInterval, manager)
{
    public NavigationBattleEntity BattleEntity { get; set; } = null!;
    public NavigationFleetEntity? Fleet { get; set; }
    public IBattleTarget? Station { get; set; }
    public IBattleTarget? Target { get; set; }
    public NavigationBattleVehicleSettings? BattleSettings { get; set; }
    public SteeringCombatConfiguration? StationCombatConfig { get; set; }
    public bool IsStationCombat { get; set; }

    /// <summary>
    /// Without settings this is 1, which keeps the waiting state on single shots.
    /// </summary>
    protected int BurstFiringCount => BattleSettings.OrNull() is not { } settings ? 1 : IsStationCombat ? settings.StationBurstFiringCount : settings.ShipBurstFiringCount;

    public override void OnExit()
    {
        base.OnExit();
        (Target, Fleet) = (null, null);
    }

    /// <summary>Leaving a state forgets whom it was about; the next one has to know before.</summary>
    protected void ChangeTo(CombatWeaponState next)
    {
        (next.BattleEntity, next.Fleet, next.Station, next.Target) = (BattleEntity, Fleet, Station, Target);
        (next.BattleSettings, next.StationCombatConfig, next.IsStationCombat) = (BattleSettings, StationCombatConfig, IsStationCombat);
        Manager.ChangeState(next);
    }

    /// <summary>
    /// Fills in only what is missing, so settings given from outside win. It has to run before
    /// OnEnter reads BattleSettings, which may still be null afterwards.
    /// </summary>
    protected void TakeDefaultSettings()
    {
        if (BattleSettings == null && Fleet != null && Fleet.NavigationBattleVehicle != null)
            BattleSettings = Fleet.NavigationBattleVehicle.DefaultSettings;
    }
}
