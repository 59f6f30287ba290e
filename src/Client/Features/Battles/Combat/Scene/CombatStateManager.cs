/*
 * Keeps the shields and health of ships up to date while a battle is replayed. Weapon hit events
 * reach WeaponHit, which hands attacks that did not miss to DamageShip; that posts further events
 * for the limits crossed and writes the new values to the ship. Listening lasts from OnCreated to
 * OnDestroyed. InitialiseShipState stores the fleets and starts a routine that announces their
 * ships as ready, the player's first.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>Takes hits off the ships of a replayed battle, and tells when one loses its shield, is badly damaged or falls out.</summary>
public class CombatStateManager : Behaviour
{
    static readonly float LOWDamageThreshold = 0.66f;
    static readonly float HEAVYDamageThreshold = 0.33f;

    readonly CombatFleet _playerFleet = new();
    readonly CombatFleet _enemyFleet = new();

    public void InitialiseShipState(List<CombatShip> playerFleet, List<CombatShip> enemyFleet)
    {
        (_playerFleet.FleetShips, _enemyFleet.FleetShips) = (playerFleet, enemyFleet);
        StartRoutine(FinishShipSetup());
    }

    public void DamageShip(AttackData attack)
    {
        if (attack.TargetedShip is not { } ship)
            return;

        // Shield and hull losses are separate, with no spill-over: 5 shields less 20 end at 0, and
        // health drops by HpDamage alone.
        var (shields, health) = (ship.ShipShields - attack.ShieldDamage, ship.ShipHealth - attack.HpDamage);
        if (ship.ShipShields > 0 && shields <= 0)
            GameEvents.BATTLE_SHIELD_DOWN.Post(attack);
        if (Crosses(LOWDamageThreshold))
            GameEvents.BATTLE_SHIP_LOW_DAMAGE.Post(attack);
        if (Crosses(HEAVYDamageThreshold))
            GameEvents.BATTLE_SHIP_HEAVY_DAMAGE.Post(attack);

        // Worked out before the new values are stored, so that a ship already at 0 is not reported
        // as disabled again.
        var isDisabled = ship.ShipHealth >= 1 && health <= 0;
        (ship.ShipShields, ship.ShipHealth) = (Math.Max(shields, 0), Math.Max(health, 0));
        if (!isDisabled)
            return;
        GameEvents.BATTLE_SHIP_DISABLED.Post(attack);
        GameEvents.SHIP_STOP_ENGINE.Post(new ShipEffectsData { CombatShip = ship });

        // True just for the hit that passes the limit: at 70 of 100 health, 10 damage goes from
        // 0.7 to 0.6 and crosses 0.66. A hit from 100 to 30 crosses both limits, so both events
        // are posted.
        bool Crosses(float threshold) => ship.MaxShipHealth > 0 && ship.ShipHealth / (float)ship.MaxShipHealth > threshold && health / (float)ship.MaxShipHealth <= threshold;
    }

    protected override void OnCreated()
    {
        GameEvents.BATTLE_KINETIC_WEAPON_HIT.Subscribe(WeaponHit);
        GameEvents.BATTLE_ENERGY_WEAPON_HIT.Subscribe(WeaponHit);
    }

    protected override void OnDestroyed()
    {
        GameEvents.BATTLE_KINETIC_WEAPON_HIT.Unsubscribe(WeaponHit);
        GameEvents.BATTLE_ENERGY_WEAPON_HIT.Unsubscribe(WeaponHit);
    }

    void WeaponHit(HashedGameEvent gameEvent, object? data)
    {
        if (data is not AttackData attack)
            return;
        if (attack.ShotMissed)
            Debug.LogError("WeaponHit: A MISSED weapon should not be calling back here");
        else
            DamageShip(attack);
    }

    /// <summary>Finishes one ship a frame: each makes its effects then.</summary>
    IEnumerator FinishShipSetup()
    {
        yield return null;
        foreach (var fleet in new[] { _playerFleet, _enemyFleet })
        {
            foreach (var ship in fleet.FleetShips ?? [])
            {
                GameEvents.SHIPSETUP_SHIP_READY.Post(ship);
                yield return null;
            }
        }
    }

    public class CombatFleet
    {
        public List<CombatShip>? FleetShips { get; set; }
    }
}
