namespace Vantro.Orvex.WaveDefense.ViewController;

public sealed class WaveDefenseFinalRewardsViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var rewards = SettingsAsset.Create<GenericRewardContext>();
        rewards.SetRewardItems([]);
        return rewards;
    }
}
