using Vantro.Engine;
using Vantro.OrvexServer.Events;
using static Vantro.Orvex.Minigames.WeaponSettings;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>
/// What happens in a duel; its parts know each other by this alone. Listeners are told at once, in the order in which they joined. Whoever joins twice
/// is told twice, so join and leave in hooks that belong together.
/// </summary>
public static class MinigameEvents
{
    public delegate void GameStartedDelegate();
    public delegate void GamePausedDelegate(bool isPaused);
    public delegate void GameOverDelegate(bool win, int score, bool skipping);
    public delegate void OpenEndGameDelegate(bool win, int score);
    public delegate void CombatStartedFireDelegate(bool lightWeapon, bool attackPlayer);
    public delegate void CombatEndedFireDelegate(bool lightWeapon, bool attackPlayer);
    public delegate void CombatFireHitDelegate(bool lightWeapon, bool attackPlayer);
    public delegate void AimTargetDestroyedDelegate(long shipId, int aimTargetId, int destroyedTargetsCount);
    public delegate void TargetDestroyedDelegate();
    public delegate void TargetHitStartedDelegate(int targetId, float damage, bool destroyed);
    public delegate void AttackPrecisionDoneDelegate(AttackPrecision precision);
    public delegate void TargetHitFinishedDelegate(int targetId);
    public delegate void ScreenTouchedDelegate();
    public delegate void WeaponSelectedDelegate(Weapon weapon);
    public delegate void WeaponAlreadySelectedDelegate(Weapon weapon);
    public delegate void AimTargetSelectedDelegate(RectTransform targetTransform, int id);
    public delegate void AimTargetSelectedStateEnterDelegate(bool onCooldown);
    public delegate void PlayerShipLifeUpdatedDelegate();
    public delegate void EnemyShipLifeUpdatedDelegate();
    public delegate void ShipHealthPointsDepletedDelegate(float damage, bool onPlayer);
    public delegate void ShipShieldPointsDepletedDelegate(float damage, bool onPlayer);
    public delegate void WeaponCooldownReadyDelegate(CooldownTimer cooldownTimer);

    // The game
    public static HubEvent GameStartedEvent;
    public static HubEvent<bool> GamePausedEvent;
    public static HubEvent<bool, int, bool> GameOverEvent;
    public static HubEvent<bool, int> OpenEndGameEvent;

    // A volley: its first shot and each after it, each but the last, and its end, which is when it hurts
    public static HubEvent<bool, bool> StartedFireEvent;
    public static HubEvent<bool, bool> FireHitEvent;
    public static HubEvent<bool, bool> EndedFireEvent;

    // What the player aims at, and with what
    public static HubEvent<Weapon> WeaponSelectedEvent;
    public static HubEvent<Weapon> WeaponAlreadySelectedEvent;
    public static HubEvent<CooldownTimer> WeaponCooldownReadyEvent;
    public static HubEvent<RectTransform, int> AimTargetSelectedEvent;
    public static HubEvent<bool> AimTargetSelectedStateEnterEvent;

    /// <summary>The player has tapped beside all targets, so none is aimed at.</summary>
    public static HubEvent ScreenTouchedEvent;
    public static HubEvent<AttackPrecision> AttackPrecisionDoneEvent;
    public static HubEvent<int, float, bool> TargetHitStartedEvent;
    public static HubEvent<int> TargetHitFinishedEvent;

    /// <summary>A part of the enemy is gone: which, and how many are gone by now.</summary>
    public static HubEvent<long, int, int> AimTargetDestroyedEvent;
    public static HubEvent TargetDestroyedEvent;

    // The two ships. Their lives are up to date when the bars have come to rest.
    public static HubEvent PlayerShipLifeUpdatedEvent;
    public static event EnemyShipLifeUpdatedDelegate? EnemyShipLifeUpdatedEvent;
    public static HubEvent<float, bool> ShipHealthPointsDepletedEvent;
    public static HubEvent<float, bool> ShipShieldPointsDepletedEvent;

    public static void TriggerGameStarted() => GameStartedEvent.Raise();
    public static void TriggerGamePaused(bool isPaused) => GamePausedEvent.Raise(isPaused);
    public static void TriggerGameOver(bool win, int score, bool skipping) => GameOverEvent.Raise(win, score, skipping);
    public static void TriggerOpenEndGame(bool win, int score) => OpenEndGameEvent.Raise(win, score);
    public static void TriggerStartedFire(bool lightWeapon, bool attackPlayer) => StartedFireEvent.Raise(lightWeapon, attackPlayer);
    public static void TriggerFireHit(bool lightWeapon, bool attackPlayer) => FireHitEvent.Raise(lightWeapon, attackPlayer);
    public static void TriggerEndedFire(bool lightWeapon, bool attackPlayer) => EndedFireEvent.Raise(lightWeapon, attackPlayer);
    public static void TriggerWeaponSelected(Weapon weapon) => WeaponSelectedEvent.Raise(weapon);
    public static void TriggerWeaponAlreadySelected(Weapon weapon) => WeaponAlreadySelectedEvent.Raise(weapon);
    public static void TriggerWeaponCooldownReady(CooldownTimer cooldownTimer) => WeaponCooldownReadyEvent.Raise(cooldownTimer);
    public static void TriggerAimTargetSelected(RectTransform targetTransform, int id) => AimTargetSelectedEvent.Raise(targetTransform, id);
    public static void TriggerAimTargetSelectedStateEnter(bool onCooldown) => AimTargetSelectedStateEnterEvent.Raise(onCooldown);
    public static void TriggerScreenTouched() => ScreenTouchedEvent.Raise();
    public static void TriggerAttackPrecisionDone(AttackPrecision precision) => AttackPrecisionDoneEvent.Raise(precision);
    public static void TriggerTargetHitStarted(int targetId, float damage, bool destroyed) => TargetHitStartedEvent.Raise(targetId, damage, destroyed);
    public static void TriggerTargetHitFinished(int targetId) => TargetHitFinishedEvent.Raise(targetId);
    public static void TriggerAimTargetDestroyed(long shipId, int aimTargetId, int destroyedTargetsCount) => AimTargetDestroyedEvent.Raise(shipId, aimTargetId, destroyedTargetsCount);
    public static void TriggerTargetDestroyed() => TargetDestroyedEvent.Raise();
    public static void TriggerPlayerShipLifeUpdated() => PlayerShipLifeUpdatedEvent.Raise();
    public static void TriggerEnemyShipLifeUpdated() => EnemyShipLifeUpdatedEvent?.RaiseBy(listener => listener());
    public static void TriggerShipHealthPointsDepleted(float damage, bool onPlayer) => ShipHealthPointsDepletedEvent.Raise(damage, onPlayer);
    public static void TriggerShipShieldPointsDepleted(float damage, bool onPlayer) => ShipShieldPointsDepletedEvent.Raise(damage, onPlayer);
}
