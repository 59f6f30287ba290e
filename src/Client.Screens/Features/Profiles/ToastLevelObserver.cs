namespace Vantro.Orvex.HUD;

/// <summary>The player has reached a level. What else that brings is talked about after it.</summary>
public class ToastLevelObserver : ToastObserver
{
    protected override void Listen() => UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;

    void OnLevelChanged(int delta)
    {
        // At a start the level is new to the game only.
        if (delta <= 0 || !ToastManager.Instance.HasSessionStarted || LocalPlayer.Profile is not { } player)
            return;

        EnqueueOrCombineToast(new Toast(ToastState.LevelReached, _localeSettings.LevelReachedContext, _localeSettings.LevelReachedIconId,
            static _ => SectionID.PlayerProfile.Enter(LocalPlayer.Profile), GameEvents.TOASTS_SHOW_POSITIVE, player, player.Level)
        { ComesFirst = true, WaitsForLearners = true },
            waiting => waiting.UpdateToastParameters([player.Level]));
    }
}
