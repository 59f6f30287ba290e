/*
 * Works out what an attack will cost, keeps the result in its properties and has CombatManager
 * fire the volley that shows it. The player's way leads from Attack through DamageEnemy, the
 * enemy's through DamagePlayer. The properties hold only the latest attack of each side, and a new
 * one overwrites them.
 */
using System;
using static Vantro.Orvex.Minigames.WeaponSettings;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>What the attacks that are under way will do. They hurt when their last shot is fired.</summary>
public sealed class DamagingSystem : IDisposable
{
    float _enemyTargetsDefense;

    public int HitTargetId { get; private set; }
    public float PlayerHitDamage { get; private set; }
    public float EnemyHitDamage { get; private set; }

    /// <summary>What every hit on the enemy loses.</summary>
    public void SetEnemyDefenses(float targetsDefense) => _enemyTargetsDefense = targetsDefense;

    /// <summary>A miss never heals.</summary>
    public float GetPlayerDamage(float baseWeaponDamage, float multiplier) => Math.Max(baseWeaponDamage * multiplier - _enemyTargetsDefense, 0);
    public static float GetEnemyDamage(float baseWeaponDamage, float randomMultiplier) => baseWeaponDamage * randomMultiplier;

    /// <summary>Fires the chosen weapon at the chosen target.</summary>
    public void Attack(AttackPrecision attackPrecision)
    {
        var (target, weapon) = (GameManager.Instance.AimTargetsController!.SelectedTarget, GameManager.Instance.WeaponsController.SelectedWeapon);
        var multiplier = weapon.GetDamageMultiplier(attackPrecision);
        MinigameEvents.TriggerAttackPrecisionDone(attackPrecision);
        DamageEnemy(target, weapon.Damage, multiplier);
    }

    public void DamageEnemy(AimTarget? target, float baseDamage, float multiplier)
    {
        // Without a target nothing is fired, and HitTargetId and PlayerHitDamage keep the values
        // of the attack before.
        if (target == null)
        {
            Debug.LogError("Target is null. Something weird happened.");
            return;
        }

        // Base 10, multiplier 1.5 and defense 3 make 12. A part with 8 left takes 8, and as 12 is
        // at least 8, the event says that it is destroyed. With a defense of 15 or more the damage
        // is 0, which counts as a miss and brings up the shield.
        var damage = GetPlayerDamage(baseDamage, multiplier);
        (HitTargetId, PlayerHitDamage) = (target.Id, Math.Min(damage, target.Hp));
        CombatManager.Instance.AttackEnemy(target.GetWorldPosition(), PlayerHitDamage == 0);
        MinigameEvents.TriggerTargetHitStarted(HitTargetId, PlayerHitDamage, damage >= target.Hp);
    }

    public void DamagePlayer(float baseDamage, float multiplier)
    {
        // No defense is taken off here, unlike for hits on the enemy.
        EnemyHitDamage = GetEnemyDamage(baseDamage, multiplier);
        CombatManager.Instance.AttackPlayer();
    }

    public void Dispose() => (HitTargetId, PlayerHitDamage, EnemyHitDamage, _enemyTargetsDefense) = (0, 0, 0, 0);
}
