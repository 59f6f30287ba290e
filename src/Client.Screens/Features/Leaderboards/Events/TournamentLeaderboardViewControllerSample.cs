namespace Vantro.Orvex.Tournaments;

public sealed class TournamentLeaderboardViewControllerSample : ScreenSample
{
    public override object Make() => new LeaderboardMainViewControllerSample().Make();
}
