namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Leads to the ranking of the members by what they have put into the bank of their alliance this month.</summary>
public class TerritoryContributionLeaderboardSectionDirector : LeaderboardDirector
{
    [Stored] TournamentTerm _term = TournamentTerm.Monthly;
    [Stored] TournamentGroupName _leaderboardGroupname = TournamentGroupName.AllianceBankContribution;

    /// <summary>Null without an alliance, and while the rankings aren't there.</summary>
    ILeaderboard? Leaderboard => LocalPlayer.Alliance != null && LeaderboardManager.Instance.TryGetLeaderboards(TournamentSource.Alliance, _term, out var all)
        ? all.Find(leaderboard => leaderboard.TournamentGroupName == _leaderboardGroupname) : null;

    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
        return Say(Leaderboard == null ? CheckFeedback.NotOk : CheckFeedback.Ok, ref answer);
    }

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        base.InitializeLocalContext(storage);
        if (Leaderboard is not { } leaderboard)
            return _leaderboardContext;

        Choose(leaderboard, (int)TournamentSource.Alliance, ParticipantList.AllianceMember);
        _leaderboardContext.UpdateInfoPopupDetails([leaderboard]);
        LeaderboardManager.Instance.FetchAllianceLeaderboardRanks(leaderboard);
        return _leaderboardContext;
    }
}
