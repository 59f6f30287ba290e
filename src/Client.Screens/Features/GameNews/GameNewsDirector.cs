namespace Vantro.Orvex.GameNews;

/// <summary>Opens the news, with the article whose id was asked for.</summary>
public class GameNewsDirector : SectionDirectorLoadAndShow
{
    static GameNewsManager News => GameNewsManager.Instance;

    protected override object InitializeLocalContext(SectionStorage storage) => News.GameNewsContext;

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;
        var news = News;
        news.GameNewsContext.SelectedNewsId = storage.LastTriggerArgs is long wanted && news.TryGetNews(wanted, out _) ? wanted : GameNewsContext.None;
        return Say(CheckFeedback.Ok, ref answer);
    }

    /// <summary>Whoever follows a link out of an article comes back to it.</summary>
    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, News.GameNewsContext.SelectedNewsId);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
