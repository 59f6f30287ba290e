/*
 * Turns the events of the duel into sound cues and plays the music that goes with the enemy's
 * ship. Initialize fetches GameManager and joins the events, and from then on each listener picks
 * one cue from the event's arguments and posts it through PlaySound. Enemy shots and target hits
 * also ask GameManager for the enemy's type or the chosen weapon. GameManager starts the music and
 * calls ResetMusic when the duel ends or is left.
 */
using static Vantro.Orvex.Minigames.ShipSettings;
using static Vantro.Orvex.Minigames.WeaponSettings;
using WeaponType = Vantro.Orvex.Minigames.WeaponSettings.WeaponType;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Lets one hear the duel: a cue for each thing that happens in it, and the music of whoever one fights.</summary>
public class MinigameSoundManager : MonoSingleton<MinigameSoundManager>
{
    GameManager Game { get => Late.Of(field); set; }

    protected override void Initialize()
    {
        // Set before the listeners join, because those for enemy shots and target hits read it.
        Game = GameManager.Instance;
        AddListeners();
    }

    protected override void OnDestroyed() => RemoveListeners();

    /// <summary>
    /// Must match RemoveListeners line by line: the events are static, and one that is missing
    /// there would go on calling this object after it is destroyed.
    /// </summary>
    public void AddListeners()
    {
        MinigameEvents.WeaponSelectedEvent += OnWeaponSelected;
        MinigameEvents.WeaponAlreadySelectedEvent += OnWeaponAlreadySelected;
        MinigameEvents.AimTargetSelectedStateEnterEvent += OnTargetSelected;
        MinigameEvents.AttackPrecisionDoneEvent += OnAttackPrecisionDone;
        MinigameEvents.StartedFireEvent += OnStartedFire;
        MinigameEvents.FireHitEvent += OnFireHit;
        MinigameEvents.TargetHitStartedEvent += OnTargetHitStarted;
        MinigameEvents.TargetDestroyedEvent += OnTargetDestroyed;
        MinigameEvents.PlayerShipLifeUpdatedEvent += OnPlayerShipLifeUpdated;
        MinigameEvents.OpenEndGameEvent += OnOpenEndGame;
    }

    public void RemoveListeners()
    {
        MinigameEvents.WeaponSelectedEvent -= OnWeaponSelected;
        MinigameEvents.WeaponAlreadySelectedEvent -= OnWeaponAlreadySelected;
        MinigameEvents.AimTargetSelectedStateEnterEvent -= OnTargetSelected;
        MinigameEvents.AttackPrecisionDoneEvent -= OnAttackPrecisionDone;
        MinigameEvents.StartedFireEvent -= OnStartedFire;
        MinigameEvents.FireHitEvent -= OnFireHit;
        MinigameEvents.TargetHitStartedEvent -= OnTargetHitStarted;
        MinigameEvents.TargetDestroyedEvent -= OnTargetDestroyed;
        MinigameEvents.PlayerShipLifeUpdatedEvent -= OnPlayerShipLifeUpdated;
        MinigameEvents.OpenEndGameEvent -= OnOpenEndGame;
    }

    /// <summary>
    /// Ends the cues only; the music is brought back by ResetMusic.
    /// </summary>
    public void Reset() => RemoveListeners();

    public static void PlaySound(GameEvents gameEvent, object? data) => gameEvent.Post(data);

    public void PlayMusic(ShipType shipType)
    {
        // A Standard ship shares the music of Amaryn. Varkesh isn't named, as it falls to the last
        // case together with any type added later.
        var (theme, threat) = shipType switch
        {
            ShipType.Standard or ShipType.Amaryn => (GameEvents.MUSIC_FACTIONS_NAV_AMARYN, GameEvents.MUSIC_FACTIONS_NAV_AMN_THREAT_3),
            ShipType.Solvane => (GameEvents.MUSIC_FACTIONS_NAV_SOLVANE, GameEvents.MUSIC_FACTIONS_NAV_SLN_THREAT_3),
            _ => (GameEvents.MUSIC_FACTIONS_NAV_VARKESH, GameEvents.MUSIC_FACTIONS_NAV_VKS_THREAT_3)
        };
        // Both are posted, the theme first and the threat on top of it.
        PlaySound(theme, null);
        PlaySound(threat, null);
    }

    /// <summary>Brings back the music of the place where the player was before.</summary>
    public static void ResetMusic() => NavigationSoundMusicManager.PlayMusicOfPlace();

    /// <summary>
    /// Reads as two pairs: startFire chooses between shot and hit, isLightWeapon between light and
    /// heavy. So (false, true) gives the hit of a light weapon.
    /// </summary>
    public static void ManagePlayerFireSFX(bool startFire, bool isLightWeapon) => PlaySound(
        startFire ? isLightWeapon ? GameEvents.MINIGAMES_VFX_PLAYER_LIGHT_SHOOTS : GameEvents.MINIGAMES_VFX_PLAYER_HEAVY_SHOOTS
        : isLightWeapon ? GameEvents.MINIGAMES_VFX_PLAYER_LIGHT_SHOT_HIT : GameEvents.MINIGAMES_VFX_PLAYER_HEAVY_SHOT_HIT, null);

    /// <summary>
    /// Whatever isn't Light sounds heavy.
    /// </summary>
    static void PlayUse(Weapon weapon) => PlaySound(weapon.Type == WeaponType.Light ? GameEvents.MINIGAMES_UI_USE_LIGHT_WEAPON : GameEvents.MINIGAMES_UI_USE_HEAVY_WEAPON, null);

    static void OnWeaponSelected(Weapon weapon)
    {
        // A weapon that is cooling down can still be chosen, but sounds different.
        if (weapon.IsWeaponOnCooldown())
            PlaySound(GameEvents.MINIGAMES_UI_USE_WEAPON_ON_COOLDOWN, null);
        else
            PlayUse(weapon);
    }

    /// <summary>
    /// Doesn't ask for the cooldown: tapping the chosen weapon again gives its usual sound.
    /// </summary>
    static void OnWeaponAlreadySelected(Weapon weapon) => PlayUse(weapon);

    static void OnTargetSelected(bool onCooldown) => PlaySound(onCooldown ? GameEvents.MINIGAMES_UI_CLICK_TARGET_ON_COOLDOWN : GameEvents.MINIGAMES_UI_CLICK_TARGET, null);

    /// <summary>
    /// Perfect has no case of its own, so any value beyond the three named here sounds perfect too.
    /// </summary>
    static void OnAttackPrecisionDone(AttackPrecision precision) => PlaySound(precision switch
    {
        AttackPrecision.Good => GameEvents.MINIGAMES_UI_QTE_GOOD_RESULT,
        AttackPrecision.Bad => GameEvents.MINIGAMES_UI_QTE_BAD_RESULT,
        AttackPrecision.Miss => GameEvents.MINIGAMES_UI_QTE_MISSED_RESULT,
        _ => GameEvents.MINIGAMES_UI_QTE_PERFECT_RESULT
    }, null);

    void OnStartedFire(bool lightWeapon, bool attackPlayer) => PlayFire(true, lightWeapon, attackPlayer);
    void OnFireHit(bool lightWeapon, bool attackPlayer) => PlayFire(false, lightWeapon, attackPlayer);

    /// <summary>
    /// Only the player has separate cues for shot and hit. For the enemy startFire is ignored, and
    /// both events give the same cue, chosen by the type of its ship.
    /// </summary>
    void PlayFire(bool startFire, bool lightWeapon, bool attackPlayer)
    {
        if (!attackPlayer)
        {
            ManagePlayerFireSFX(startFire, lightWeapon);
            return;
        }

        // Needs the EnemyController that GameManager finds during SetupStageData, so no enemy may
        // fire before that. Standard is left to the last case.
        PlaySound(Game.EnemyController!.Type switch
        {
            ShipType.Solvane => GameEvents.MINIGAMES_VFX_SLN_ENEMY_SHOOTS,
            ShipType.Varkesh => GameEvents.MINIGAMES_VFX_VKS_ENEMY_SHOOTS,
            ShipType.Amaryn => GameEvents.MINIGAMES_VFX_AMN_ENEMY_SHOOTS,
            _ => GameEvents.MINIGAMES_VFX_STD_ENEMY_SHOOTS
        }, null);
    }

    /// <summary>
    /// The event doesn't name the weapon, so the one chosen at this moment is taken.
    /// </summary>
    void OnTargetHitStarted(int targetId, float damage, bool destroyed) => PlayUse(Game.WeaponsController.SelectedWeapon);
    static void OnTargetDestroyed() => PlaySound(GameEvents.MINIGAMES_TARGET_DESTROYED, null);
    static void OnPlayerShipLifeUpdated() => PlaySound(GameEvents.MINIGAMES_VFX_GLITH_EFFECT, null);

    /// <summary>
    /// The score matters only for a victory: a defeat sounds like one with any score, and a victory
    /// below or beside Perfect is a plain success.
    /// </summary>
    static void OnOpenEndGame(bool win, int score) => PlaySound(!win ? GameEvents.MINIGAMES_UI_ENDGAME_DEFEAT
        : score == (int)ScoringSystem.ScoringType.Perfect ? GameEvents.MINIGAMES_UI_ENDGAME_PERFECT : GameEvents.MINIGAMES_UI_ENDGAME_SUCCESS, null);
}
