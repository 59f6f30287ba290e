namespace Vantro.Orvex.WaveDefense;

public sealed class HUDWaveDefenseViewControllerSample : ScreenSample
{
    public override object Make() => new HUDWaveDefenseContext { IsWaveDefenseSystem = true };
}
