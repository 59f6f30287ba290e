/*
 * Fires one volley at a time, shot by shot, from a source to a target. Initialize gives it the
 * projectile settings and weapons, SetupData says who is attacked, and StartCombat sets the source
 * and target that let OnUpdate fire. Each shot but the last raises a hit event, and the last one
 * raises the end of the volley through StopFire. An auxiliary one spawns its shots but raises no
 * events.
 */
using System.Numerics;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Fires volleys. What they do to the ship that is hit counts from their last shot on.</summary>
public class CombatTarget : Behaviour
{
    [Stored] CombatSpawner _spawner;
    [Stored] int _battleId;

    /// <summary>Fires only for show, beside another one.</summary>
    [Stored] bool _isAuxiliarTarget;

    /// <summary>How its ship ends.</summary>
    [Stored(Optional = true)] CombatSpawnableConfig? _spawnableConfig;

    double _lastFireChange;
    IBattleTarget? _source;
    IBattleTarget? _target;
    int _fireCount;
    bool _isAttackingPlayer;

    /// <summary>The player may choose the other weapon while this volley flies.</summary>
    bool _isLight;
    ProjectileSettings? _settings;
    WeaponSet[] _enemyWeapons = [];
    WeaponSet? _lightWeapon;
    WeaponSet? _heavyWeapon;

    /// <summary>Goes on while the game is paused: shots that have left can't stop.</summary>
    protected override void OnUpdate()
    {
        // The delay is in milliseconds, the clock in seconds. StartCombat sets the clock mark, so
        // even the first shot waits one delay.
        if (!CanFire() || _settings == null || (Clock.UnscaledTime - _lastFireChange) * 1000 <= _settings.DelayBetweenFiring)
            return;

        Fire();
        // With a count of 3 and a delay of 200, shots leave a little after 200, 400 and 600 ms:
        // the first two raise the hit event, the third ends the volley. A count of 0 still fires
        // once, as the check follows the shot.
        if (_settings.MaxFiringCount <= _fireCount)
        {
            StopFire();
            return;
        }

        TriggerFireHitEvent();
        _lastFireChange = Clock.UnscaledTime;
    }

    public void Initialize(ProjectileSettings? settings, WeaponSet[] fleetWeapons) => (_settings, _enemyWeapons) = (settings, fleetWeapons);

    public void Initialize(ProjectileSettings? settings, WeaponSet? lightWeapon, WeaponSet? heavyWeapon) =>
        (_settings, _lightWeapon, _heavyWeapon) = (settings, lightWeapon, heavyWeapon);

    public void SetupData(bool isAttackingPlayer) => _isAttackingPlayer = isAttackingPlayer;

    /// <summary>
    /// Replaces a volley that is still firing, whose end is then never raised. SetupData has to be
    /// called before the first shot, since GetWeapon picks the side by it.
    /// </summary>
    public void StartCombat(IBattleTarget source, IBattleTarget target)
    {
        _spawner.Initialize(_battleId);
        (_lastFireChange, _source, _target, _fireCount) = (Clock.UnscaledTime, source, target, 0);
        _isLight = GameManager.Instance.WeaponsController.IsLightWeaponInUse();
    }

    public bool CanFire() => _source != null && _target != null;

    public void Fire()
    {
        // Counts even when there is no weapon to show, so that the volley still reaches its end
        // and raises it.
        _fireCount++;
        if (GetWeapon() is not { } weapon)
            return;
        TriggerFireEvent();
        _spawner.Fire(_source!.ID, weapon, _source, _target, HitType.Hit, false);
    }

    public void StopFire()
    {
        (_source, _target, _fireCount) = (null, null, 0);
        // Raised after the fields are cleared, so a volley that a listener starts here isn't wiped
        // out.
        if (!_isAuxiliarTarget)
            MinigameEvents.TriggerEndedFire(_isLight, _isAttackingPlayer);
    }

    /// <summary>Null when it can't be seen.</summary>
    public WeaponTier? GetWeapon()
    {
        // Drawn anew for each shot, so one enemy volley can mix several weapon sets.
        var set = _isAttackingPlayer ? GetRandomEnemyWeaponSet() : GetPlayerSelectedWeaponSet();
        return set == null ? null : set.GetWeaponForTier(_settings?.WeaponTier ?? 0);
    }

    public WeaponSet? GetPlayerSelectedWeaponSet() => _isLight ? _lightWeapon : _heavyWeapon;
    public WeaponSet? GetRandomEnemyWeaponSet() => _enemyWeapons.Length == 0 ? null : _enemyWeapons[Chance.Source.Next(_enemyWeapons.Length)];

    public void TriggerFireEvent()
    {
        if (!_isAuxiliarTarget)
            MinigameEvents.TriggerStartedFire(_isLight, _isAttackingPlayer);
    }

    public void TriggerFireHitEvent()
    {
        if (!_isAuxiliarTarget)
            MinigameEvents.TriggerFireHit(_isLight, _isAttackingPlayer);
    }

    /// <summary>
    /// Unlike StopFire, this breaks the volley off without raising its end.
    /// </summary>
    public void Release()
    {
        (_source, _target, _fireCount) = (null, null, 0);
        _spawner.Release();
    }

    public void Explode(long id, Vector3 position, Quaternion rotation)
    {
        if (_spawnableConfig == null)
            return;
        _spawner.Initialize(_battleId);
        _spawner.SetupDefaultShipPoolConfigs(id, _spawnableConfig, 1);
        _spawner.ExplodeShip(id, position, rotation);
    }
}
