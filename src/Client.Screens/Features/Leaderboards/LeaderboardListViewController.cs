namespace Vantro.Orvex.Leaderboards;

/// <summary>The lists to choose from.</summary>
public class LeaderboardListViewController : ViewController<LeaderboardContext>, IDataContextProvider
{
    [Stored] BaseListContainer _leaderboardSelection = null!;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        m_context.DirtyFlagsObservable.Subscribe(HandleReactive, LeaderboardContext.DirtyFlagsConsts.SELECTION_LIST);
        HandleReactive(LeaderboardContext.DirtyFlagsConsts.SELECTION_LIST);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        m_context.DirtyFlagsObservable.Unsubscribe(HandleReactive);
        _leaderboardSelection.ClearContents();
        base.OnAboutToReleaseCanvasContext();
    }

    void HandleReactive(int flags)
    {
        if (m_context.LeaderboardList is { } leaderboards)
            _leaderboardSelection.ClearAndGenerateContents(this, leaderboards.ToList());
    }
}
