namespace Vantro.Orvex.TerritoryCapture;

public sealed class ContributionLeaderboardViewControllerSample : ScreenSample
{
    public override object Make() => new LeaderboardMainViewControllerSample().Make();
}
