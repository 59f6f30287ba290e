namespace Vantro.Orvex.Tournaments;

/// <summary>The page of one event, which the argument names.</summary>
public class TournamentDetailDirector : SectionDirectorLoadAndShow
{
    TournamentDetailSectionViewControllerContext? _detail;

    /// <summary>Opens the event of the last visit.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        if ((storage.LastTriggerArgs as SceneArgs)?[TournamentDetailSceneArguments.Key] is TournamentDetailSceneArguments chosen)
            _detail = new TournamentDetailSectionViewControllerContext { SelectedEventId = chosen.SelectedEventId };
        else if (_detail == null)
            Debug.LogError("TournamentDetailDirector has illegal scene arguments");
        return _detail;
    }
}
