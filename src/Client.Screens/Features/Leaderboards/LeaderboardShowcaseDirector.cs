namespace Vantro.Orvex.Leaderboards;

/// <summary>Leads to one list, which the change brings. The way back leads to the same one.</summary>
public class LeaderboardShowcaseDirector : LeaderboardDirector
{
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        base.InitializeLocalContext(storage);
        if ((storage.LastTriggerArgs ?? storage.GetState(MySectionId) ?? _leaderboardContext.SelectedLeaderboard) is not ILeaderboard leaderboard)
            return _leaderboardContext;

        storage.SetState(MySectionId, leaderboard);
        Choose(leaderboard, (int)leaderboard.ParticipationType, _leaderboardContext.FirstPartOf(leaderboard));
        _leaderboardContext.UpdateInfoPopupDetails([leaderboard]);
        LeaderboardManager.Instance.FetchLeaderboardRank(leaderboard);
        return _leaderboardContext;
    }
}
