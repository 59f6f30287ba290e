using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.GameNews;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The notice board of the station.</summary>
[Collection("one client")]
public sealed class NewsTests : IDisposable
{
    private const int BoardID = 1;
    private const int CraneID = 2;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhoIsQuickerThanTheNewsWaitsForThem()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 100000");
        _bench.Control("delay /news/ 15");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.GameNews);
        Assert.True(_bench.Shows("coming"));
        Assert.DoesNotContain("No news. All ships are fine.", _bench.Texts);
        _bench.StepUntil(() => _bench.Shows("both/article"));
        Assert.False(_bench.Shows("coming"));
    }

    [Fact]
    public void NewsThatCannotBeHadAreSaidToBeAwayAndComeByThemselves()
    {
        _bench.Tolerate("/news/");
        _bench.Control("answer /news/ 503");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.GameNews);
        _bench.StepUntil(() => _bench.Shows("away"));
        Assert.False(_bench.Shows("coming"));
        _bench.Control("heal");
        _bench.StepUntil(() => _bench.Shows("both/article") || _bench.Shows("body/nothing"), 90);
        Assert.False(_bench.Shows("away"));
    }

    [Fact]
    public void AnArticleThatWasReadStaysRead()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 100000");
        _bench.StepUntil(() => _bench.Shows("news/unread"), seconds: 90);
        _bench.Click("screen/news");
        _bench.Await(SectionID.GameNews);
        _bench.Click(Scenes.FindAll<Label>().First(static label => label.Layout.Text.StartsWith("The board has pins again", StringComparison.Ordinal)));
        _bench.Pass(1);
        Assert.Contains(_bench.Texts, static text => text.StartsWith("Commander", StringComparison.Ordinal) && text.Contains("this is the notice board", StringComparison.Ordinal));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.True(_bench.Shows("news/unread"));

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("news/unread"), seconds: 90);
        _bench.Click("screen/news");
        _bench.Await(SectionID.GameNews);
        var articles = GameNewsManager.Instance.GameNewsContext.FilteredNewsItems;
        Assert.Equal([(BoardID, true), (CraneID, false)], articles.Where(static article => !article.Important).Select(static article => (article.NewsId, article.IsRead)).Order());
        _bench.Click(Scenes.FindAll<Label>().First(static label => label.Layout.Text.StartsWith("Crane Four is forty", StringComparison.Ordinal)));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.False(_bench.Shows("news/unread"));
    }
}
