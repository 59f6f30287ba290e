using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.GameNews;

/// <summary>Knows the news, and which of them the player has seen and read.</summary>
public class GameNewsManager : MonoSingleton<GameNewsManager>
{
    CachedService<GameNewsService> _gameNewsServiceCache;

    public GameNewsContext GameNewsContext { get; } = new();

    /// <summary>What developers can do.</summary>
    public GameNewsCheats Cheats { get; } = new();
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += GameSessionStartedEventHandler;
        LifecycleManagerEvents.GameSessionEndedEvent += GameSessionEndedEventHandler;
        NewFlags.InitialisedEvent += ShowWhatIsKnown;
    }

    /// <summary>Finds it, even if nobody can read it now.</summary>
    public bool TryGetNews(long newsId, [NotNullWhen(true)] out GameNewsModel? news) => (news = GameNewsContext.AllKnownNews?.Find(article => article.NewsId == newsId)) != null;

    public bool IsNewsSeen(GameNewsModel news) => NewFlagType.InGameNews.IsKnown(news.NewsId);

    public bool IsNewsRead(GameNewsModel news) => NewFlagType.InGameNews.IsSeen(news.NewsId);

    public void MarkNewsAsSeen(GameNewsModel news)
    {
        if (IsNewsSeen(news))
            return;

        NewFlagType.InGameNews.SetNew(news.NewsId);
        PurgeNewsNewFlagsCache();
        news.IsSeen = true;
        UpdatePipManager();
    }

    /// <summary>Whoever reads it has seen it, too.</summary>
    public void MarkNewsAsRead(GameNewsModel news)
    {
        MarkNewsAsSeen(news);
        if (IsNewsRead(news))
            return;

        NewFlagType.InGameNews.SetSeen(news.NewsId);
        news.IsRead = true;
        // Whoever reads for a while has an article of the last answer but one.
        if (TryGetNews(news.NewsId, out var newest))
            newest.IsRead = true;
    }

    /// <summary>Forgets articles that there are no more.</summary>
    public void PurgeNewsNewFlagsCache()
    {
        if (GameNewsContext.AllKnownNews is { } known && NewFlags.HasCategoryBeenCreated(NewFlagType.InGameNews))
            NewFlags.PurgeAllExcept(NewFlagType.InGameNews, known.Select(static article => (long)article.NewsId).ToHashSet(), null);
    }

    public void UpdatePipManager() => PipType.InGameNews.SetCount(GameNewsContext.NumberOfUnseenNews);

    public void OpenNewsLink(string link) => OrvexApp.Follow(link);

    void GameSessionStartedEventHandler()
    {
        _gameNewsServiceCache.Required.NewsReceivedEvent += NewsReceivedEventHandler;
        _gameNewsServiceCache.Required.NewsFailedEvent += NewsFailedEventHandler;
        _gameNewsServiceCache.Required.FetchGameNewsNow();
    }

    void GameSessionEndedEventHandler()
    {
        _gameNewsServiceCache.Required.NewsReceivedEvent -= NewsReceivedEventHandler;
        _gameNewsServiceCache.Required.NewsFailedEvent -= NewsFailedEventHandler;
        _gameNewsServiceCache.Required.StopInGameNewsFetch();
    }

    void NewsReceivedEventHandler(List<GameNewsModel> news)
    {
        var reader = LocalPlayer.Profile?.Name ?? "";
        news.ForEach(article => article.UserName = reader);
        // The service's own list is filled anew each time.
        GameNewsContext.AllKnownNews = [.. news];
        ShowWhatIsKnown();
    }

    void NewsFailedEventHandler() => GameNewsContext.IsUnreachable = GameNewsContext.AllKnownNews == null;

    /// <summary>The player's flags may come after the news.</summary>
    void ShowWhatIsKnown()
    {
        foreach (var article in GameNewsContext.AllKnownNews ?? [])
            (article.IsSeen, article.IsRead) = (IsNewsSeen(article), IsNewsRead(article));
        GameNewsContext.RefreshNews();
        UpdatePipManager();
    }
}
