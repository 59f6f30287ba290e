/*
 * Shows what is left of both ships and applies the damage of each volley. Initialize fills icons
 * and bars from the stage's settings. Later EndedFireEvent leads to OnEntityDamaged, which takes
 * the damage from DamagingSystem, lets the ShipLife of the ship that was hit work out what
 * remains, and copies that to CombatSystem. The ShipLife objects thus lead, and CombatSystem
 * follows them.
 */
using System.Numerics;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Both ships and what is left of them. A volley hurts here, at its end.</summary>
public class HeaderController : CanvasController
{
    /// <summary>Each ship's life stands on the side of the ship, whichever way one reads.</summary>
    [Stored] RectTransform _sides;
    [Stored] ShipLife _playerLife;
    [Stored] ShipLife _enemyLife;
    [Stored] ShipIconWidget _playerIconWidget;
    [Stored] ShipIconWidget _enemyIconWidget;

    public ShipLife PlayerLife => _playerLife;
    public ShipLife EnemyLife => _enemyLife;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Multiplies the width alone: a negative Side mirrors the row, so that the two lives
        // change places, while height and depth stay.
        _sides.LocalScale = new Vector3(Fonts.Side, 1, 1);
    }

    /// <summary>
    /// Bound to the end of a volley and not to its single hits, so a volley of several shots takes
    /// life only once.
    /// </summary>
    protected override void OnStarted() => MinigameEvents.EndedFireEvent += OnEntityDamaged;

    public override void Initialize(StageSettings stageSettings)
    {
        base.Initialize(stageSettings);
        SetupData(stageSettings.GameSettings.PlayerShip, stageSettings.GameSettings.EnemyShip);
    }

    public void SetupData(ShipSettings playerSettings, ShipSettings enemySettings)
    {
        SetupIconWidgets(playerSettings.ShipIcon, enemySettings.ShipIcon);
        _playerLife.Initialize(playerSettings.HullHp, playerSettings.ShieldHp);
        _enemyLife.Initialize(enemySettings.HullHp, enemySettings.ShieldHp);
    }

    public void SetupIconWidgets(string playerIcon, string enemyIcon)
    {
        _playerIconWidget.Initialize(playerIcon);
        _enemyIconWidget.Initialize(enemyIcon);
    }

    void OnEntityDamaged(bool usingLightWeapon, bool attackingPlayer)
    {
        // Shots may still be under way when the player leaves.
        if (GameManager.Instance is not { DamagingSystem: { } damaging, CombatSystem: { } combat })
            return;

        var analytics = MinigamesManager.Instance.MinigamesAnalyticsHelper;
        if (attackingPlayer)
        {
            // The names tell who deals the damage: what the enemy hits with is what the player
            // takes, for the statistics as for the bar.
            analytics.AnalyticsObject.AddDamageTaken(damaging.EnemyHitDamage);
            _playerLife.DamageShip(damaging.EnemyHitDamage);
            // Has to follow DamageShip; before it, CombatSystem would be given the points from
            // before the hit.
            combat.SetPlayerData(_playerLife.HealthPoints, _playerLife.ShieldPoints);
        }
        else
        {
            (usingLightWeapon ? analytics.LightWeaponContext : analytics.HeavyWeaponContext).AddDamageDone(damaging.PlayerHitDamage);
            _enemyLife.DamageShip(damaging.PlayerHitDamage);
            // As for the player: read after the damage, so CombatSystem holds what the enemy has
            // left.
            combat.SetEnemyData(_enemyLife.HealthPoints, _enemyLife.ShieldPoints);
        }
    }
}
