namespace Vantro.Orvex.Leaderboards;

/// <summary>Leads to a screen of rankings. From their lists the way back leads out of them, from one list to wherever the player has come from.</summary>
public class LeaderboardDirector : SectionDirectorLoadAndShow
{
    static readonly SectionID[] _rankings = [SectionID.Leaderboard_General, SectionID.Leaderboard_Alliances, SectionID.Leaderboard_Details];

    protected LeaderboardContext _leaderboardContext = null!;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        _leaderboardContext = LeaderboardManager.Instance.GetSharedContext();
        _leaderboardContext.IsPreparingData = true;
        return _leaderboardContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        FillList();
        _leaderboardContext.IsPreparingData = false;
        return true;
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history) =>
        status.CurrentSection != MySectionId || MySectionId == SectionID.Leaderboard_Details ? base.GoBackBehaviour(status, history) : history.PopToLastThatIsNot(_rankings);

    /// <summary>For screens that show several rankings.</summary>
    protected virtual void FillList()
    {
    }

    /// <summary>The screen hears of all of it at once.</summary>
    protected void Choose(ILeaderboard leaderboard, int tab, ParticipantList rows)
    {
        _leaderboardContext.DirtyFlagsObservable.EnableImmediateMode = false;
        (_leaderboardContext.SelectedTabIndex, _leaderboardContext.SelectedLeaderboard, _leaderboardContext.ActiveRankList) = (tab, leaderboard, rows);
        _leaderboardContext.DirtyFlagsObservable.EnableImmediateMode = true;
    }
}
