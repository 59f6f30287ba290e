/*
 * Passes the minigame's events on to the targets and keeps their states in step with one another.
 * A hit runs through three handlers: its start locks all targets, the end of the fire applies the
 * damage, and its finish unlocks them and updates the enemy's defenses. Choosing a weapon,
 * touching the screen or pausing drops the choice and resets the targets that still stand.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>The parts of the enemy that can be aimed at. At most one of them is chosen.</summary>
public class AimTargetsController : CanvasController
{
    [Stored] List<AimTarget> _targets = [];

    /// <summary>
    /// Null when nothing is chosen. Clearing it doesn't change the target itself, so the handlers
    /// here also reset or deselect the targets.
    /// </summary>
    public AimTarget? SelectedTarget { get; set; }
    static GameManager Game => GameManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        MinigameEvents.AimTargetSelectedEvent += OnTargetSelected;
        MinigameEvents.ScreenTouchedEvent += OnScreenTouched;
        MinigameEvents.WeaponSelectedEvent += OnWeaponSelected;
        MinigameEvents.WeaponCooldownReadyEvent += OnWeaponCooldownReady;
        MinigameEvents.TargetHitStartedEvent += OnTargetHitStarted;
        MinigameEvents.EndedFireEvent += OnEndedFire;
        MinigameEvents.TargetHitFinishedEvent += OnTargetHitFinished;
        MinigameEvents.GamePausedEvent += OnGamePaused;
        MinigameEvents.GameOverEvent += OnGameOver;
    }

    /// <summary>Messages don't hide it: a pause does.</summary>
    public override void SetShouldUpdate() => _shouldUpdate = false;

    public override void Initialize(StageSettings stageSettings)
    {
        base.Initialize(stageSettings);
        SelectedTarget = null;
        foreach (var target in _targets)
        {
            // Matched by id, so the order of the parts in the settings doesn't matter.
            var part = stageSettings.GameSettings.EnemyShip.AimTargets.Find(part => part.Id == target.Id);
            if (part == null)
                target.SceneObject.SetActive(false);
            else
                target.GetWorldPosition().LocalPosition = part.Place;
            // A target without a part gets zero defense, and so adds nothing to the total.
            target.Initialize(part?.Hp ?? 0, part?.Defense ?? 0);
        }

        TellDefenses();
    }

    public bool IsTargetSelected() => SelectedTarget != null;
    public int GetDestroyedTargetsCount() => _targets.Count(static target => target.IsTargetDestroyed());
    /// <summary>
    /// Standing parts with 5 and 3 give 8; once the second is destroyed, 5 remain.
    /// </summary>
    public float GetTotalDefenses() => _targets.Where(static target => !target.IsTargetDestroyed()).Sum(static target => target.Defense);

    void TellDefenses() => Game.DamagingSystem?.SetEnemyDefenses(GetTotalDefenses());

    void OnTargetSelected(RectTransform targetTransform, int id)
    {
        foreach (var target in _targets)
        {
            // The chosen target has already set its own state in OnClicked, so only the others are
            // changed.
            if (target.Id == id)
                SelectedTarget = target;
            else
                target.DeselectTarget();
        }
    }

    void OnScreenTouched()
    {
        SelectedTarget = null;
        _targets.ForEach(static target => target.ResetToDefault());
    }

    void OnWeaponSelected(Weapon weapon)
    {
        SelectedTarget = null;
        foreach (var target in _targets)
            target.OnWeaponSelected(weapon.IsWeaponOnCooldown());
    }

    void OnWeaponCooldownReady(CooldownTimer timer)
    {
        // The other weapon's timer must not wake the targets, whose look follows the selected
        // weapon.
        if (timer != Game.WeaponsController.SelectedWeapon.WeaponCooldownTimer)
            return;
        _targets.ForEach(static target => target.ResetToDefault());
        SelectedTarget = null;
    }

    void OnTargetHitStarted(int targetId, float damage, bool destroyed)
    {
        foreach (var target in _targets)
        {
            // Set on every target, so that none can be selected until the hit has finished.
            target.WaitForFireEnd = true;
            if (target.Id == targetId)
                target.OnTargetHitStarted();
            else
                target.Disable();
        }
    }

    void OnEndedFire(bool lightWeapon, bool attackPlayer)
    {
        // Only the player's fire harms a target. The damage comes from the damaging system at this
        // moment, and an id that matches no target does nothing.
        if (!attackPlayer && Game.DamagingSystem is { } damaging)
            _targets.Find(target => target.Id == damaging.HitTargetId)?.DamageTarget(damaging.PlayerHitDamage);
    }

    void OnTargetHitFinished(int targetId)
    {
        if (SelectedTarget != null && SelectedTarget.Id == targetId)
            SelectedTarget = null;
        foreach (var target in _targets)
        {
            // Cleared on every target, the hit one included, or it could not be selected again.
            target.WaitForFireEnd = false;
            // The hit target isn't reset here, because it does that itself after raising this
            // event.
            if (target.Id == targetId)
                target.OnTargetHitFinished();
            else
                target.ResetToDefault();
        }

        // After the loop, so that a part destroyed in it no longer counts.
        TellDefenses();
    }

    void OnGamePaused(bool isPaused)
    {
        SetInstantVisibility(!isPaused);
        if (!isPaused)
            return;
        SelectedTarget = null;
        foreach (var target in _targets)
        {
            // Needed during a cooldown, when the reset makes a target inactive without ending its
            // alert. With a ready weapon the reset starts a new one.
            target.StopAlert();
            target.ResetToDefault();
        }
    }

    void OnGameOver(bool win, int score, bool skipping) => SetVisibility(false, true);
}
