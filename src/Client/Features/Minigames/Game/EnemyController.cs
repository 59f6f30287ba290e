using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>The other ship: it fires again and again, each time when the player has seen what the last volley did.</summary>
public class EnemyController : Behaviour
{
    /// <summary>From the middle of a part to its surface, in the measures of the hull.</summary>
    const float Depth = 1.6f;

    [Stored] ShipFxHandle _fxHandle;
    [Stored] ShipBob _shipBob;

    /// <summary>Blackens the hull where a part is gone, and is off until then.</summary>
    [Stored] ShipDamageSetter _burns;

    /// <summary>Plays its end.</summary>
    [Stored] AnimatorController _controller;
    [Stored] Transform _firstWeaponPoint;
    [Stored] Transform _secondWeaponPoint;

    /// <summary>Where its parts are, the first one first, and what burns there when they are gone.</summary>
    [Stored] List<Transform> _aimTargetPositions = [];
    [Stored] List<SceneObject> _damageVfx = [];

    float _attackTime;
    float _timer;
    bool _canAttack;
    WeaponSettings? _enemyWeapon;

    public ShipSettings.ShipType Type { get; private set; }
    public Transform FirstWeaponPoint => _firstWeaponPoint;
    public Transform SecondWeaponPoint => _secondWeaponPoint;
    public ShipFxHandle FxHandle => _fxHandle;
    static GameManager Game => GameManager.Instance;

    protected override void OnStarted()
    {
        _fxHandle.SetupWithoutPlayerData();
        MinigameEvents.PlayerShipLifeUpdatedEvent += OnLifeUpdated;
        MinigameEvents.AimTargetDestroyedEvent += OnAimTargetDestroyed;
        MinigameEvents.ShipHealthPointsDepletedEvent += OnHullHit;
    }

    protected override void OnUpdate()
    {
        if (!_canAttack || !IsEnemyAttacker() || !Game.IsPlaying())
            return;
        _timer -= Clock.Delta;
        if (_timer > 0)
            return;
        _canAttack = false;
        Game.DamagingSystem!.DamagePlayer(_enemyWeapon!.Damage, _enemyWeapon.GetRandomMultiplier());
    }

    public void Initialize(StageSettings stageSettings)
    {
        (_attackTime, Type) = (stageSettings.GameSettings.EnemyAttackTime, stageSettings.GameSettings.EnemyShip.Type);
        SetWeapon(stageSettings);
        if (IsEnemyAttacker())
            SetCanAttack();
    }

    public void SetWeapon(StageSettings stageSettings)
    {
        _enemyWeapon = stageSettings.GameSettings.EnemyShip.GetFirstWeapon();
        if (_enemyWeapon == null)
            Debug.LogError("No weapons found. Please attach a weapon to the enemy configuration.");
    }

    /// <summary>Lets the ship sway from where it is now.</summary>
    public void InitializeMovement() => _shipBob.StartBobbing(MinigamesManager.Instance.StageLoader.CurrentLoadedStage!.GameSettings.EnemyShip.Sway);

    public void SetCanAttack() => (_canAttack, _timer) = (true, _attackTime);
    public bool IsEnemyAttacker() => _enemyWeapon is { Damage: > 0 };
    public ProjectileSettings? GetEnemyProjectiles() => _enemyWeapon?.ProjectileSettings;
    public float GetAttackTime() => _attackTime;
    public float GetTimer() => _timer;

    /// <summary>What the player aims at.</summary>
    public Transform GetHitTargetPoint() => Game.AimTargetsController is { SelectedTarget: { } target } ? target.GetWorldPosition() : _firstWeaponPoint;

    public void ShowExplodeAnimation()
    {
        _shipBob.StopBobbing();
        SceneObject.AddComponent<Animator>().Controller = _controller;
    }

    void OnLifeUpdated()
    {
        if (IsEnemyAttacker())
            SetCanAttack();
    }

    void OnHullHit(float damage, bool onPlayer)
    {
        if (!onPlayer)
            _fxHandle.SetupWithoutPlayerData(health: Game.HeaderController.EnemyLife.HullLeft);
    }

    void OnAimTargetDestroyed(long shipId, int aimTargetId, int destroyedTargetsCount)
    {
        if (destroyedTargetsCount > _damageVfx.Count || aimTargetId > _aimTargetPositions.Count)
            return;

        _burns.Enabled = true;
        // On the side that the player sees: the hull would hide a fire within it.
        var part = _aimTargetPositions[aimTargetId - 1];
        var eye = CameraUtility.CurrentPrimaryCamera;
        var toEye = eye != null ? Vector3.Normalize(eye.Transform.Position - part.Position) : default;
        _damageVfx[aimTargetId - 1].Transform.Position = part.Position + toEye * Depth * part.WorldScale.X;
    }
}
