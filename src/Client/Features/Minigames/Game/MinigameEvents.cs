/*
 * Connects the parts of the duel through static events, each with a delegate for its arguments and
 * a Trigger method that hands them on unchanged. A volley runs from StartedFire over FireHit to
 * EndedFire, where HeaderController takes the life; GameOver leads GameManager to the result,
 * which it announces with OpenEndGame. Being static, the events outlast any scene, so a listener
 * stays joined until it is taken off.
 */
using static Vantro.Orvex.Minigames.WeaponSettings;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>
/// What happens in a duel; its parts know each other by this alone. Listeners are told at once, in the order in which they joined.
/// </summary>
public static class MinigameEvents
{
    public delegate void GameStartedDelegate();
    /// <summary>
    /// True when play stops, false when it goes on.
    /// </summary>
    public delegate void GamePausedDelegate(bool isPaused);
    /// <summary>
    /// GameManager casts score to ScoringType and counts a defeat as 0 for the stage. With skipping
    /// the result is shown without waiting for feedback or report.
    /// </summary>
    public delegate void GameOverDelegate(bool win, int score, bool skipping);
    public delegate void OpenEndGameDelegate(bool win, int score);
    /// <summary>
    /// In the three delegates of a volley attackPlayer tells the direction: true means that the
    /// enemy fires and the player is hit.
    /// </summary>
    public delegate void CombatStartedFireDelegate(bool lightWeapon, bool attackPlayer);
    public delegate void CombatEndedFireDelegate(bool lightWeapon, bool attackPlayer);
    public delegate void CombatFireHitDelegate(bool lightWeapon, bool attackPlayer);
    public delegate void AimTargetDestroyedDelegate(long shipId, int aimTargetId, int destroyedTargetsCount);
    public delegate void TargetDestroyedDelegate();
    /// <summary>
    /// The dial shows damage as its number, and destroyed decides which of its two animations
    /// follows the hit.
    /// </summary>
    public delegate void TargetHitStartedDelegate(int targetId, float damage, bool destroyed);
    public delegate void AttackPrecisionDoneDelegate(AttackPrecision precision);
    public delegate void TargetHitFinishedDelegate(int targetId);
    public delegate void ScreenTouchedDelegate();
    public delegate void WeaponSelectedDelegate(Weapon weapon);
    public delegate void WeaponAlreadySelectedDelegate(Weapon weapon);
    /// <summary>
    /// Carries the transform itself, since the dial is placed over it at the moment of the event.
    /// </summary>
    public delegate void AimTargetSelectedDelegate(RectTransform targetTransform, int id);
    public delegate void AimTargetSelectedStateEnterDelegate(bool onCooldown);
    public delegate void PlayerShipLifeUpdatedDelegate();
    public delegate void EnemyShipLifeUpdatedDelegate();
    public delegate void ShipHealthPointsDepletedDelegate(float damage, bool onPlayer);
    public delegate void ShipShieldPointsDepletedDelegate(float damage, bool onPlayer);
    public delegate void WeaponCooldownReadyDelegate(CooldownTimer cooldownTimer);

    // The game
    public static News<GameStartedDelegate> GameStartedEvent;
    /// <summary>
    /// GameManager raises it after its state has changed, and not at all once the duel is over.
    /// </summary>
    public static News<GamePausedDelegate> GamePausedEvent;
    /// <summary>
    /// Three things hang on it: GameManager ends the duel, a waiting victory report is dropped, and
    /// the dial closes.
    /// </summary>
    public static News<GameOverDelegate> GameOverEvent;
    /// <summary>
    /// Raised for victory and defeat alike, just before the end view is loaded.
    /// </summary>
    public static News<OpenEndGameDelegate> OpenEndGameEvent;

    // A volley: its first shot and each after it, each but the last, and its end, which is when it hurts
    public static News<CombatStartedFireDelegate> StartedFireEvent;
    public static News<CombatFireHitDelegate> FireHitEvent;
    /// <summary>
    /// HeaderController reads the damage from DamagingSystem while this is raised, so the figures
    /// must be in place before.
    /// </summary>
    public static News<CombatEndedFireDelegate> EndedFireEvent;

    // What the player aims at, and with what
    public static News<WeaponSelectedDelegate> WeaponSelectedEvent;
    public static News<WeaponAlreadySelectedDelegate> WeaponAlreadySelectedEvent;
    public static News<WeaponCooldownReadyDelegate> WeaponCooldownReadyEvent;
    /// <summary>
    /// Opens the dial, unless the chosen weapon is on cooldown or no dial has loaded yet.
    /// </summary>
    public static News<AimTargetSelectedDelegate> AimTargetSelectedEvent;
    public static News<AimTargetSelectedStateEnterDelegate> AimTargetSelectedStateEnterEvent;

    /// <summary>The player has tapped beside all targets, so none is aimed at.</summary>
    public static News<ScreenTouchedDelegate> ScreenTouchedEvent;
    /// <summary>
    /// Tells how good the aim was; MinigameSoundManager picks the cue for it.
    /// </summary>
    public static News<AttackPrecisionDoneDelegate> AttackPrecisionDoneEvent;
    /// <summary>
    /// Starts the countdown after which the dial closes by itself, so each hit has to raise it
    /// once.
    /// </summary>
    public static News<TargetHitStartedDelegate> TargetHitStartedEvent;
    public static News<TargetHitFinishedDelegate> TargetHitFinishedEvent;

    /// <summary>A part of the enemy is gone: which, and how many are gone by now.</summary>
    public static News<AimTargetDestroyedDelegate> AimTargetDestroyedEvent;
    public static News<TargetDestroyedDelegate> TargetDestroyedEvent;

    // The two ships. Their lives are up to date when the bars have come to rest.
    public static News<PlayerShipLifeUpdatedDelegate> PlayerShipLifeUpdatedEvent;
    public static News<EnemyShipLifeUpdatedDelegate> EnemyShipLifeUpdatedEvent;
    public static News<ShipHealthPointsDepletedDelegate> ShipHealthPointsDepletedEvent;
    public static News<ShipShieldPointsDepletedDelegate> ShipShieldPointsDepletedEvent;

    /// <summary>
    /// The lambda is static because there are no arguments to capture; those that pass arguments on
    /// need a closure for each call.
    /// </summary>
    public static void TriggerGameStarted() => GameStartedEvent.RaiseBy(static listener => listener());
    public static void TriggerGamePaused(bool isPaused) => GamePausedEvent.RaiseBy(listener => listener(isPaused));
    /// <summary>
    /// Returns only when the listeners have run, and whatever they raise runs in between. With
    /// skipping, GameManager raises OpenEndGame from inside its own listener, so the result is
    /// announced before listeners that joined GameOver after it are told.
    /// </summary>
    public static void TriggerGameOver(bool win, int score, bool skipping) => GameOverEvent.RaiseBy(listener => listener(win, score, skipping));
    public static void TriggerOpenEndGame(bool win, int score) => OpenEndGameEvent.RaiseBy(listener => listener(win, score));
    public static void TriggerStartedFire(bool lightWeapon, bool attackPlayer) => StartedFireEvent.RaiseBy(listener => listener(lightWeapon, attackPlayer));
    public static void TriggerFireHit(bool lightWeapon, bool attackPlayer) => FireHitEvent.RaiseBy(listener => listener(lightWeapon, attackPlayer));
    /// <summary>
    /// The life of the ship is already taken when this returns, as HeaderController does so in its
    /// listener.
    /// </summary>
    public static void TriggerEndedFire(bool lightWeapon, bool attackPlayer) => EndedFireEvent.RaiseBy(listener => listener(lightWeapon, attackPlayer));
    public static void TriggerWeaponSelected(Weapon weapon) => WeaponSelectedEvent.RaiseBy(listener => listener(weapon));
    public static void TriggerWeaponAlreadySelected(Weapon weapon) => WeaponAlreadySelectedEvent.RaiseBy(listener => listener(weapon));
    public static void TriggerWeaponCooldownReady(CooldownTimer cooldownTimer) => WeaponCooldownReadyEvent.RaiseBy(listener => listener(cooldownTimer));
    public static void TriggerAimTargetSelected(RectTransform targetTransform, int id) => AimTargetSelectedEvent.RaiseBy(listener => listener(targetTransform, id));
    public static void TriggerAimTargetSelectedStateEnter(bool onCooldown) => AimTargetSelectedStateEnterEvent.RaiseBy(listener => listener(onCooldown));
    public static void TriggerScreenTouched() => ScreenTouchedEvent.RaiseBy(static listener => listener());
    public static void TriggerAttackPrecisionDone(AttackPrecision precision) => AttackPrecisionDoneEvent.RaiseBy(listener => listener(precision));
    public static void TriggerTargetHitStarted(int targetId, float damage, bool destroyed) => TargetHitStartedEvent.RaiseBy(listener => listener(targetId, damage, destroyed));
    /// <summary>
    /// Passes only the target's number; damage and destruction were told when the hit started.
    /// </summary>
    public static void TriggerTargetHitFinished(int targetId) => TargetHitFinishedEvent.RaiseBy(listener => listener(targetId));
    public static void TriggerAimTargetDestroyed(long shipId, int aimTargetId, int destroyedTargetsCount) => AimTargetDestroyedEvent.RaiseBy(listener => listener(shipId, aimTargetId, destroyedTargetsCount));
    public static void TriggerTargetDestroyed() => TargetDestroyedEvent.RaiseBy(static listener => listener());
    public static void TriggerPlayerShipLifeUpdated() => PlayerShipLifeUpdatedEvent.RaiseBy(static listener => listener());
    public static void TriggerEnemyShipLifeUpdated() => EnemyShipLifeUpdatedEvent.RaiseBy(listener => listener());
    public static void TriggerShipHealthPointsDepleted(float damage, bool onPlayer) => ShipHealthPointsDepletedEvent.RaiseBy(listener => listener(damage, onPlayer));
    public static void TriggerShipShieldPointsDepleted(float damage, bool onPlayer) => ShipShieldPointsDepletedEvent.RaiseBy(listener => listener(damage, onPlayer));
}
