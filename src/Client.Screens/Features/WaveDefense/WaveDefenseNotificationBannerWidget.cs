namespace Vantro.Orvex.WaveDefense;

/// <summary>A wave comes, or the last of it is gone.</summary>
public class WaveDefenseNotificationBannerWidget : Widget
{
    static readonly int WaveDefenseBannerState = NameHash.Of("WaveDefenseBannerState");

    [Stored] Animator _animator;
    [Stored] WaveDefenseLocaleSettings _localeSettings;
    [Stored] TextLocalizer _waveNumberText;
    [Stored] TextLocalizer _waveDefensePhaseText;

    public override bool IsReactive { get; set; }

    public static bool EvaluateShowWavePhase(WaveDefenseData? waveDefenseData) =>
        waveDefenseData is { Status: WaveDefenseStatus.OnGoing, OngoingChallenge.WaveOngoingPhase: not WaveDefenseOnGoingPhase.None };

    protected override void OnEnabled() => RefreshAppearance();

    public override void RefreshAppearance()
    {
        var data = WaveDefenseManager.Instance.GetCurrentWaveDefense();
        if (!EvaluateShowWavePhase(data))
            return;

        var challenge = data!.OngoingChallenge!;
        var isComplete = challenge.WaveOngoingPhase == WaveDefenseOnGoingPhase.Complete;
        _waveNumberText.SetTextParameters(challenge.CurrentWave);
        _waveDefensePhaseText.SetContext(isComplete ? _localeSettings.WaveDefenseWavePhaseCompleteContext : _localeSettings.WaveDefenseWavePhaseIncomingContext);
        _animator.SetIntegerSafe(WaveDefenseBannerState, (int)challenge.WaveOngoingPhase);
    }
}
