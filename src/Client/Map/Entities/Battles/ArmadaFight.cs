namespace Vantro.Orvex.Navigation;

/// <summary>
/// Lets anybody see who wins between an armada and a giant: either the giant is hit in one place by all, and loses a part of itself each time, or it fells
/// one attacker after another. Each of them has a battle of its own.
/// </summary>
public class ArmadaFight : Behaviour
{
    /// <summary>The share of the battle in which all attackers fall.</summary>
    const float Felling = 0.75f;

    /// <summary>Seconds for which the beams can be seen before what they strike bursts.</summary>
    const float Aiming = 0.15f;

    [Stored] NavigationBattleEntity _battle;
    [Stored] CombatSpawner _spawner;

    /// <summary>What decides it, from an attacker and from the giant.</summary>
    [Stored] WeaponTier _attack;
    [Stored] WeaponTier _defence;

    int _stage;

    /// <summary>The share of the battle from one fall to the next; 0 until the order is known.</summary>
    float _pause;
    bool _isAimedAt;

    protected override void OnUpdate()
    {
        if (_battle is not { Data.IsStrike: false, InjectedFleet: { } ship, InjectedOtherFleet: { IsArmadaAttackable: true } giant })
            Forget();
        else if (giant.HasLostBattle)
            Wound(ship, giant);
        else if (ship is { HasLostBattle: true, HasFallen: false, FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer })
            Fell(ship, giant);
    }

    /// <summary>The object shows another battle next.</summary>
    protected override void OnDisabled() => Forget();

    void Forget() => (_stage, _pause, _isAimedAt) = (0, 0, false);

    void Wound(NavigationFleetEntity ship, NavigationFleetEntity giant)
    {
        var wounds = giant.Wounds;
        if (wounds == null)
            return;

        var (left, duration) = (_battle.ShareLeft, _battle.Data.Duration);
        wounds.Show(left, duration);
        left -= Aiming / duration;
        if (GiantWounds.StageAt(left) is var stage && stage > _stage && GiantWounds.Since(stage, left, duration) < GiantWounds.Sudden)
            _spawner.Fire(ship.ID, _attack, ship, new BattleStationTarget(0, wounds.PlaceOf(stage), giant.Rotation, 0, giant.Forward), HitType.Hit, byPassShield: true);
        _stage = stage;
    }

    void Fell(NavigationFleetEntity ship, NavigationFleetEntity giant)
    {
        var left = _battle.ShareLeft;
        if (left > Felling)
            return;

        if (_pause == 0)
        {
            var attackers = giant.Attackers;
            _pause = Felling / attackers.Count;
            ship.FallsAt = Felling - _pause * (attackers.IndexOf(ship.ID) + 1);
        }

        if (!_isAimedAt && left <= ship.FallsAt + _pause)
        {
            _isAimedAt = true;
            giant.EnableSteeringForShipVersusShipCombat(ship, giant.Position);
            giant.ActivateWeapons(_battle);
        }

        // The last one falls with the end of the battle.
        if (ship.FallsAt < _pause / 2 || left > ship.FallsAt)
            return;

        var isSudden = (ship.FallsAt - left) * _battle.Data.Duration < GiantWounds.Sudden;
        if (isSudden)
            _spawner.Fire(giant.ID, _defence, giant, ship, HitType.Hit, byPassShield: true);
        _battle.FellAttacker(ship, isSudden);
    }
}
