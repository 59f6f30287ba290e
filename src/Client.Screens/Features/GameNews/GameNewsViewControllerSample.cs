/*
 * Builds a context with five made-up articles, numbered 1 to 5, each starting as many days ago as
 * its id says.
 */
using System;
using System.Linq;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.Orvex.GameNews;

/// <summary>All articles that there are texts for.</summary>
public sealed class GameNewsViewControllerSample : ScreenSample
{
    public override object Make() => new GameNewsContext { AllKnownNews = [.. Enumerable.Range(1, 5).Select(Article)] };

    static GameNewsModel Article(int id)
    {
        // Only article 5 is important and pinned, so both looks appear; 1 and 4 share the default
        // picture.
        var article = new GameNewsModel();
        article.MergeFrom(new GameNewsModel
        {
            NewsId = id, Important = id == 5, Pinned = id == 5, UserName = "Commander", StartDate = Timestamp.FromDateTime(DateTimeUtils.UtcNow - TimeSpan.FromDays(id)),
            Metadata = new GameNewsMetadata { AssetId = id switch { 2 => "crane", 3 => "soup", 5 => "stopped_clocks", _ => "game_news_image_1" } }
        });
        return article;
    }
}
