namespace Vantro.Orvex.Minigames;

/// <summary>The game was closed in the middle of a duel. Whoever comes back is told, and a press begins it anew.</summary>
public class ToastDuelObserver : ToastObserver
{
    protected override void Listen() => MinigameEvents.MinigamesDataUpdatedEvent += OnMinigamesDataUpdated;

    void OnMinigamesDataUpdated()
    {
        if (MinigamesManager.Instance.BrokenOff is not { } stage)
            return;
        MinigameEvents.MinigamesDataUpdatedEvent -= OnMinigamesDataUpdated;
        EnqueueToast(new Toast(ToastState.Standard, _localeSettings.DuelBrokenOffContext, _localeSettings.DuelIconId, static _ => MinigamesManager.Instance.RepeatBrokenOff(),
            GameEvents.TOASTS_SHOW_NEUTRAL, stage)
        {
            SecondaryTextLocaleTextContext = _localeSettings.DuelBeginsAnewContext, Timeout = ToastTimeout.None, WaitsForLearners = true,
            IsStillTrue = static () => MinigamesManager.Instance.BrokenOff != null, Told = MinigamesManager.ForgetBrokenOff
        });
    }
}
