namespace Vantro.Orvex.WaveDefense.ViewController;

/// <summary>How a wave defense ended, and what was given for each wave that was held.</summary>
public class WaveDefenseFinalRewardsViewController : AnimatedRewardsScreenViewController
{
    /// <summary>{0} of {1} waves.</summary>
    [Stored] TextLocalizer _wavesCountLocalizer;
    [Stored] Animator _screenAnimator;

    AnimatorParameterInfo _resultAnimParam;
    WaveDefenseEndData? _waveDefenseEndData;

    public enum Result
    {
        None, Defeat, Victory, FullDefeat
    }

    static WaveDefenseManager Waves => WaveDefenseManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _resultAnimParam = new AnimatorParameterInfo(_screenAnimator, "Result", rebindAnimator: true);
    }

    protected override System.Collections.Generic.List<InventoryItem> Rewards => Waves.GetLastWaveDefenseEndData()?.Rewards ?? [];

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _waveDefenseEndData = Waves.GetLastWaveDefenseEndData();
        if (_waveDefenseEndData != null)
            _wavesCountLocalizer.SetTextParameters(_waveDefenseEndData.WavesDefeated, _waveDefenseEndData.TotalWavesCount);
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (_waveDefenseEndData != null)
            _screenAnimator.SetParameter(_resultAnimParam, (int)(_waveDefenseEndData.IsVictory ? Result.Victory : _waveDefenseEndData.WavesDefeated < 1 ? Result.FullDefeat : Result.Defeat));
    }

    /// <summary>The server has given everything already.</summary>
    protected override void OnCollectClicked() => Waves.TriggerClaim();
}
