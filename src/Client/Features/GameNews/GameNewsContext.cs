using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.GameNews;

/// <summary>The news as the player can read them now. Everybody who shows some of it shares this one.</summary>
public class GameNewsContext : IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int NEWS_LIST = 1;
    }

    /// <summary>Stands for no article.</summary>
    public const long None = -1;

    readonly List<GameNewsModel> _filteredNewsItems = [];
    List<GameNewsModel>? _allKnownNews;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>All news, also those whose time has not come yet, or is over; null before the first answer.</summary>
    public List<GameNewsModel>? AllKnownNews
    {
        get => _allKnownNews;
        set
        {
            _allKnownNews = value;
            RefreshNews();
        }
    }

    /// <summary>The first answer didn't come, and is asked for again by itself.</summary>
    public bool IsUnreachable { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.NEWS_LIST); }

    /// <summary>Pinned ones first, then the most urgent, then the newest.</summary>
    public IReadOnlyList<GameNewsModel> FilteredNewsItems => _filteredNewsItems;

    /// <summary>The news with which the screen opens.</summary>
    public long SelectedNewsId { get; set; }

    public bool HasUnreadNews => _filteredNewsItems.Exists(static article => !article.IsRead);
    public bool HasUnreadImportantNews => _filteredNewsItems.Exists(static article => article is { IsRead: false, Important: true });
    public int NumberOfUnseenNews => CheckNumberOfUnseenNews(false);
    public int NumberOfUnseenPlcNews => CheckNumberOfUnseenNews(true);
    public bool HasUnseenNews => NumberOfUnseenNews > 0;
    public bool HasUnseenPlcNews => NumberOfUnseenPlcNews > 0;

    /// <param name="checkPlcNewsOnly">Only those for players who have come to a certain point of their game.</param>
    public int CheckNumberOfUnseenNews(bool checkPlcNewsOnly) =>
        _filteredNewsItems.Count(article => (article.IsPlayerlifecycle || !checkPlcNewsOnly) && !NewFlagType.InGameNews.IsKnown(article.NewsId));

    public void RefreshNews()
    {
        var now = DateTimeUtils.UtcNow;
        _filteredNewsItems.Clear();
        _filteredNewsItems.AddRange((_allKnownNews ?? []).Where(article => !(article.StartDate?.ToDateTime() > now) && !(article.EndDate?.ToDateTime() < now)));
        _filteredNewsItems.Sort(static (a, b) => SortingPredicates.InGameNewsAscending(a, b));
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.NEWS_LIST);
    }
}
