/*
 * Drops the stored flags of all known articles before it counts the unseen ones for the pip,
 * because that count reads the stored flags and not IsSeen on the articles.
 */
using System.Linq;

namespace Vantro.Orvex.GameNews;

/// <summary>What developers can do with the news, in the console.</summary>
public class GameNewsCheats
{
    public void MarkAllAsUnreadAndUnseen()
    {
        var context = GameNewsManager.Instance.GameNewsContext;
        var articles = context.AllKnownNews ?? [];
        NewFlagsManager.Instance.PurgeItems(NewFlagType.InGameNews, articles.Select(static article => (long)article.NewsId).ToList());
        articles.ForEach(static article => (article.IsSeen, article.IsRead) = (false, false));
        context.RefreshNews();
        PipType.InGameNews.SetCount(context.NumberOfUnseenNews, PipNotificationIconType.ExclamationMark);
    }
}
