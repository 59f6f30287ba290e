/*
 * Holds the points that shots leave from and go to, and hands them to three CombatTargets, which
 * do the firing. SetupCombatEntities comes first in a duel: it gives the targets their projectiles
 * and weapons and creates the entities. AttackPlayer and AttackEnemy then start volleys between
 * those entities, and ReleaseCombat drops them. What a volley costs is worked out in
 * DamagingSystem, which calls both attack methods.
 */
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Sends volleys from one ship to the other.</summary>
public class CombatManager : MonoSingleton<CombatManager>
{
    public const int PlayerCombatId = 0;
    public const int EnemyDefenseCombatId = 1;
    public const int EnemyAttackFirstWeaponCombatId = 2;
    public const int EnemyAttackSecondWeaponCombatId = 3;
    public const int PlayerAttackFirstWeaponCombatId = 4;
    public const int PlayerAttackSecondWeaponCombatId = 5;

    [Stored] CombatTarget _playerTarget;
    [Stored] CombatTarget _enemyFirstWeaponTarget;
    [Stored] CombatTarget _enemySecondWeaponTarget;

    /// <summary>Where the enemy's shots land.</summary>
    [Stored] Transform _playerPosition;
    [Stored] Transform _playerAttackFirstWeaponPosition;
    [Stored] Transform _playerAttackSecondWeaponPosition;

    /// <summary>Lights up around the enemy when a shot does nothing.</summary>
    [Stored] ParticleSystem _shieldBubble;

    /// <summary>Seconds that the shield takes to appear.</summary>
    [Stored] float _shieldAppearTime = 0.3f;

    /// <summary>One for each stage, in their order.</summary>
    [Stored(Optional = true)] List<ProjectileWeaponSet> _weaponSets = [];

    /// <summary>
    /// Null until SetupCombatEntities has run, and again after ReleaseCombat.
    /// </summary>
    CombatEntity? _playerEntity;
    CombatEntity? _enemyHitEntity;
    CombatEntity? _enemyFirstWeaponEntity;
    CombatEntity? _enemySecondWeaponEntity;
    CombatEntity? _playerAttackFirstWeaponEntity;
    CombatEntity? _playerAttackSecondWeaponEntity;
    Routine? _showingShield;

    static EnemyController Enemy => Game.EnemyController!;
    static GameManager Game => GameManager.Instance;

    protected override void Initialize() => MinigameEvents.GameOverEvent += OnCombatEnded;

    protected override void OnDestroyed() => MinigameEvents.GameOverEvent -= OnCombatEnded;

    /// <summary>
    /// Also ends the listening for the end of the duel, which only Initialize starts, and stops a
    /// shield that still waits to appear.
    /// </summary>
    public void Reset()
    {
        MinigameEvents.GameOverEvent -= OnCombatEnded;
        ReleaseCombat();
        StopRoutine(_showingShield);
        _showingShield = null;
    }

    public void ReleaseCombat()
    {
        _playerEntity = _enemyHitEntity = _enemyFirstWeaponEntity = _enemySecondWeaponEntity = _playerAttackFirstWeaponEntity = _playerAttackSecondWeaponEntity = null;
        _playerTarget.Release();
        _enemyFirstWeaponTarget.Release();
        _enemySecondWeaponTarget.Release();
    }

    /// <summary>
    /// The enemy must have its weapon by now. Without one GetEnemyProjectiles gives null, and a
    /// CombatTarget without settings never fires.
    /// </summary>
    public void SetupCombatEntities(int selectedStage)
    {
        SetupProjectiles(selectedStage);
        _playerEntity = new CombatEntity(PlayerCombatId, _playerPosition);
        _playerAttackFirstWeaponEntity = new CombatEntity(PlayerAttackFirstWeaponCombatId, _playerAttackFirstWeaponPosition);
        _playerAttackSecondWeaponEntity = new CombatEntity(PlayerAttackSecondWeaponCombatId, _playerAttackSecondWeaponPosition);
        // One entity serves for all parts of the enemy: AttackEnemy moves it to the part that is
        // shot at.
        _enemyHitEntity = new CombatEntity(EnemyDefenseCombatId, Enemy.GetHitTargetPoint());
        SetEnemyWeaponPoints();
    }

    public void SetupProjectiles(int selectedStage)
    {
        var set = GetStageWeaponSets(selectedStage);
        var enemyProjectiles = Enemy.GetEnemyProjectiles();
        _enemyFirstWeaponTarget.Initialize(enemyProjectiles, set.EnemyWeapons);
        _enemySecondWeaponTarget.Initialize(enemyProjectiles, set.EnemyWeapons);
        _playerTarget.Initialize(Game.WeaponsController.GetPlayerProjectiles(), set.PlayerLightWeapon, set.PlayerHeavyWeapon);
    }

    /// <summary>
    /// An entity reads its transform anew each time, so it follows a swaying ship. If the enemy
    /// gets other weapon points, this has to run again, and a volley already under way keeps the
    /// entity it started with.
    /// </summary>
    public void SetEnemyWeaponPoints()
    {
        _enemyFirstWeaponEntity = new CombatEntity(EnemyAttackFirstWeaponCombatId, Enemy.FirstWeaponPoint);
        _enemySecondWeaponEntity = new CombatEntity(EnemyAttackSecondWeaponCombatId, Enemy.SecondWeaponPoint);
    }

    /// <summary>
    /// Stages count from 0: with three sets, 0 to 2 find theirs, while -1 or 3 logs an error and
    /// gets an empty set instead of an exception.
    /// </summary>
    public ProjectileWeaponSet GetStageWeaponSets(int selectedStage)
    {
        if (selectedStage >= 0 && selectedStage < _weaponSets.Count)
            return _weaponSets[selectedStage];
        Debug.LogError("No weapon sets found for this stage.");
        return new ProjectileWeaponSet();
    }

    public void AttackPlayer()
    {
        // After ReleaseCombat there is nothing to shoot from or at, so the call does nothing.
        if (_playerEntity == null || _enemyFirstWeaponEntity == null)
            return;
        _enemyFirstWeaponTarget.SetupData(true);
        _enemyFirstWeaponTarget.StartCombat(_enemyFirstWeaponEntity, _playerEntity);
        if (_enemySecondWeaponEntity == null)
            return;
        _enemySecondWeaponTarget.SetupData(true);
        _enemySecondWeaponTarget.StartCombat(_enemySecondWeaponEntity, _playerEntity);
    }

    /// <param name="target">Where on the enemy.</param>
    /// <param name="missed">Its shield holds.</param>
    public void AttackEnemy(Transform target, bool missed)
    {
        _playerTarget.SetupData(false);
        if (missed)
            HandleMissedShot();
        // A null target leaves the entity where it was. A volley that is still firing holds this
        // same object, so its remaining shots would turn to the new part too.
        _enemyHitEntity!.ChangeTarget(target);
        // StartCombat asks for the weapon in use within this same call, so the point that fires
        // and the weapon that is seen belong together.
        _playerTarget.StartCombat(IsLightWeaponInUse() ? _playerAttackFirstWeaponEntity! : _playerAttackSecondWeaponEntity!, _enemyHitEntity);
    }

    public static bool IsLightWeaponInUse() => Game.WeaponsController.IsLightWeaponInUse();

    public void HandleMissedShot()
    {
        // A new miss starts the wait afresh: with 0.3 seconds to appear and a second miss 0.2
        // seconds after the first, the bubble plays once, 0.5 seconds after the first.
        StopRoutine(_showingShield);
        _showingShield = StartRoutine(ShowShield());
    }

    IEnumerator ShowShield()
    {
        yield return _shieldAppearTime;
        _shieldBubble.Play();
        _showingShield = null;
    }

    static void OnCombatEnded(bool win, int score, bool skipping)
    {
        // The enemy blows up only when the player wins; a defeat shows nothing here.
        if (!win)
            return;
        Enemy.ShowExplodeAnimation();
        GameEvents.MINIGAMES_VFX_SHIP_DEFEATED.Post(0L);
    }
}
