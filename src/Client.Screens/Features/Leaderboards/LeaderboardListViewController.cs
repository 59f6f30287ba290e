namespace Vantro.Orvex.Leaderboards;

/// <summary>The lists to choose from.</summary>
public class LeaderboardListViewController : ViewController<LeaderboardContext>, IDataContextProvider
{
    [Stored] BaseListContainer _leaderboardSelection;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, HandleReactive, LeaderboardContext.DirtyFlagsConsts.SELECTION_LIST);
        HandleReactive(LeaderboardContext.DirtyFlagsConsts.SELECTION_LIST);
    }

    protected override void OnAboutToReleaseCanvasContext() => _leaderboardSelection.ClearContents();

    void HandleReactive(int flags)
    {
        if (m_context.LeaderboardList is { } leaderboards)
            _leaderboardSelection.ClearAndGenerateContents(this, leaderboards.ToList());
    }
}
