namespace Vantro.Orvex.Tournaments;

public sealed class TournamentDetailServerClashViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var clash = EventSamples.Clash();
        return new TournamentDetailServerClashContext { Event = clash, Leaderboard = clash };
    }
}
