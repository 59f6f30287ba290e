using Vantro.Client.UI;
using Vantro.Orvex.Leaderboards;

namespace Vantro.Orvex.Tournaments;

public sealed class TournamentLeaderboardViewControllerSample : ScreenSample
{
    public override object Make() => new LeaderboardMainViewControllerSample().Make();
}
