/*
 * Fires the first shot of a burst on entry and the others from OnTicked, then hands over to a new
 * CombatStateWaitToFire. Each burst gets its own instance, which is why the shot count is never
 * reset.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>Several shots of one weapon, one right after the other.</summary>
public class CombatStateFiring(StateMachineManager manager) : CombatWeaponState(manager)
{
    double _delayBetweenBursts = 50;
    int _burstsFired;
    WeaponTier? _chosenWeapon;

    public override string Name => nameof(CombatStateFiring);

    public override void OnEnter()
    {
        TakeDefaultSettings();
        if (BattleSettings.OrNull() is { } settings)
            _delayBetweenBursts = IsStationCombat ? settings.StationDelayBetweenBurstFiring : settings.ShipDelayBetweenBurstFiring;
        // Chosen once, so that the whole burst comes from the same weapon.
        _chosenWeapon = IsStationCombat ? NavigationBattleEntity.WeaponOf(StationCombatConfig) : NavigationBattleEntity.ChooseWeapon(Fleet);
        Fire();
        MarkChange();
        Start();
    }

    public override void OnTicked()
    {
        if (SinceChange <= _delayBetweenBursts)
            return;

        Fire();
        // With a count of 3, OnEnter fires one shot and two later ticks fire the rest.
        if (_burstsFired >= BurstFiringCount)
            ChangeTo(new CombatStateWaitToFire(Manager));
        else
            MarkChange();
    }

    void Fire()
    {
        _burstsFired++;
        if (IsStationCombat)
            BattleEntity.StationShotFired(StationCombatConfig, Station, Target, _chosenWeapon);
        else
            BattleEntity.FleetShotFired(Fleet, Target, _chosenWeapon);
    }
}
