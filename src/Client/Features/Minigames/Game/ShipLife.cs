using Vantro.Orvex.Minigames.Game.Utils;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>What is left of a ship. Its hull is safe until the shield is gone.</summary>
public class ShipLife : Behaviour
{
    [Stored] HealthBarEffect _shieldBarEffect;
    [Stored] HealthBarEffect _hpBarEffect;
    [Stored] bool _isPlayer;

    float _hull;
    float _whole;

    public float HealthPoints { get; private set; }

    /// <summary>Below 0 when the last hit went through the shield.</summary>
    public float ShieldPoints { get; private set; }

    /// <summary>What is left of hull and shield together, from 0 to 1.</summary>
    public float ShareLeft => _whole > 0 ? (System.Math.Max(HealthPoints, 0) + System.Math.Max(ShieldPoints, 0)) / _whole : 0;

    /// <summary>How much of the hull is left, from 0 to 1.</summary>
    public float HullLeft => _hull > 0 ? System.Math.Max(HealthPoints, 0) / _hull : 0;

    public void Initialize(float healthPoints, float shieldPoints)
    {
        (HealthPoints, ShieldPoints) = (healthPoints, shieldPoints);
        (_hull, _whole) = (healthPoints, healthPoints + shieldPoints);
        _hpBarEffect.Initialize(healthPoints);
        _shieldBarEffect.Initialize(shieldPoints);
    }

    public bool HasHealthPoints() => HealthPoints > 0;
    public bool HasShieldPoints() => ShieldPoints > 0;
    public bool IsAlive() => HasHealthPoints() || HasShieldPoints();

    public void DamageShip(float damage)
    {
        if (HasShieldPoints())
        {
            ShieldPoints -= damage;
            _shieldBarEffect.Hit(ShieldPoints, OnHitCompletedCallback);
            CheckOverwhelmingDamage();
            MinigameEvents.TriggerShipShieldPointsDepleted(damage, _isPlayer);
        }
        else if (HasHealthPoints())
        {
            HealthPoints -= damage;
            _hpBarEffect.Hit(HealthPoints, OnHitCompletedCallback);
            MinigameEvents.TriggerShipHealthPointsDepleted(damage, _isPlayer);
        }
    }

    /// <summary>What the shield couldn't hold goes to the hull.</summary>
    void CheckOverwhelmingDamage()
    {
        if (ShieldPoints < 0)
            DamageShip(-ShieldPoints);
    }

    void OnHitCompletedCallback()
    {
        if (_isPlayer)
            MinigameEvents.TriggerPlayerShipLifeUpdated();
        else
            MinigameEvents.TriggerEnemyShipLifeUpdated();
    }
}
