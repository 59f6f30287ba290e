/*
 * Shows a hint that follows the duel through static events. At the start it subscribes only if
 * there is a first minigame with no completed stage; otherwise it stays silent. Its handlers then
 * choose between two texts, one that asks for a target and one for when a target is selected, and
 * hold both back while the selected weapon is on cooldown. The first shot fades the hint out; the
 * second, or the end of the game, ends the guide.
 */
using System.Linq;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Tells players who have never won a duel what to do next, until their second shot: the first doesn't show yet that each wants a target of its own.</summary>
public class FirstDuelGuide : Behaviour
{
    const float FadeTime = 0.3f;

    [Stored] CanvasGroup _canvasGroup;
    [Stored] TextLocalizer _words;

    bool _hasFired;

    static WeaponsController Weapons => GameManager.Instance.WeaponsController;

    protected override void OnStarted()
    {
        if (MinigamesManager.Instance.GetFirstMinigame() is not { } game || game.Stages.Any(static stage => stage.IsCompleted()))
            return;
        MinigameEvents.GameStartedEvent += AskForTarget;
        MinigameEvents.GamePausedEvent += OnGamePaused;
        MinigameEvents.ScreenTouchedEvent += AskForTarget;
        MinigameEvents.WeaponSelectedEvent += OnWeaponSelected;
        MinigameEvents.AimTargetSelectedEvent += OnTargetSelected;
        MinigameEvents.TargetHitStartedEvent += OnFired;
        MinigameEvents.WeaponCooldownReadyEvent += OnLoaded;
        MinigameEvents.GameOverEvent += OnGameOver;
    }

    protected override void OnDestroyed() => Leave();

    /// <summary>
    /// Mirrors the list in OnStarted, as the static events would otherwise go on calling a
    /// destroyed guide. Taking off a handler that was never added does nothing, so this may run
    /// twice.
    /// </summary>
    void Leave()
    {
        MinigameEvents.GameStartedEvent -= AskForTarget;
        MinigameEvents.GamePausedEvent -= OnGamePaused;
        MinigameEvents.ScreenTouchedEvent -= AskForTarget;
        MinigameEvents.WeaponSelectedEvent -= OnWeaponSelected;
        MinigameEvents.AimTargetSelectedEvent -= OnTargetSelected;
        MinigameEvents.TargetHitStartedEvent -= OnFired;
        MinigameEvents.WeaponCooldownReadyEvent -= OnLoaded;
        MinigameEvents.GameOverEvent -= OnGameOver;
    }

    void Say(string words)
    {
        _words.SetContext(new LocaleTextContext(words, MinigamesLocaleSettings.MinigamesCategory));
        Fade(1);
    }

    void Fade(float opacity)
    {
        // A fade that is still running would pull the opacity its own way, so it is stopped first.
        Tweens.Kill(_canvasGroup);
        Tweens.Fade(_canvasGroup, opacity, FadeTime);
    }

    void End()
    {
        Leave();
        Fade(0);
    }

    void AskForTarget()
    {
        if (!Weapons.IsSelectedWeaponOnCooldown())
            Say("teach_target");
    }

    /// <summary>The dial has closed.</summary>
    void OnWeaponSelected(Weapon weapon) => AskForTarget();

    /// <inheritdoc cref="OnWeaponSelected"/>
    void OnGamePaused(bool isPaused) => AskForTarget();

    void OnLoaded(CooldownTimer timer)
    {
        if (timer == Weapons.SelectedWeapon.WeaponCooldownTimer)
            AskForTarget();
    }

    void OnTargetSelected(RectTransform targetTransform, int id)
    {
        if (!Weapons.IsSelectedWeaponOnCooldown())
            Say("teach_dial");
    }

    void OnFired(int targetId, float damage, bool destroyed)
    {
        // The first shot only sets the flag and hides the text, which can return once the weapon
        // is loaded; the second finds the flag set and unsubscribes.
        if (_hasFired)
            End();
        _hasFired = true;
        Fade(0);
    }

    void OnGameOver(bool win, int score, bool skipping) => End();
}
