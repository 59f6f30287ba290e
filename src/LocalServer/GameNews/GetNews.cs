using System;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.GameNews;

/// <summary>What hangs on the notice board for this player.</summary>
[Route("GET /accounts/v1/news/{account}")]
internal sealed class GetNews(Platform platform, NewsBook book, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var (player, now) = (accounts.Find(call.Path["account"])!, Platform.Clock.Now);
        var articles = player.IsNewAt(now)
            ? []
            : book.All.Select(article => (Article: article, Time: article.For(WireTime.Read(player.Created), now))).Where(news => news.Time.Start <= now && news.Time.End > now);
        return Record(EntityGroup.Types.Type.GameNews, new GameNewsHolder { NewsItems = { articles.Select(static news => Describe(news.Article, news.Time)) } }).Cached();
    }

    private static GameNewsModel Describe(Article article, (DateTime Start, DateTime End) time) => new()
    {
        NewsId = article.Id,
        Pinned = article.IsPinned,
        Important = article.IsImportant,
        StartDate = Timestamp.FromDateTime(time.Start),
        EndDate = Timestamp.FromDateTime(time.End),
        Metadata = new GameNewsMetadata { AssetId = article.Picture, AssetFilename = article.File },
        IsPlayerlifecycle = article.Opens == null,
    };
}
