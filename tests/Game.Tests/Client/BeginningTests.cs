using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.BulkDownloader;
using Vantro.Orvex.SlideShow;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What a player sees at his very first start, and never again.</summary>
[Collection("one client")]
public sealed class BeginningTests : IDisposable
{
    private readonly PlayBench _bench = new();

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ANewPlayerReadsHowItBeganWhileTheRestOfTheGameComesIn()
    {
        _bench.TellsTheBeginning = true;
        _bench.Restart("MasterScene", static _ =>
        {
            Preferences.Delete(SlideShowDirector.SlideShowSeenKey);
            Preferences.Delete(BulkDownloadHelper.BulkDownloadAllowedKey);
        });
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.SlideShow && !Hub.SectionManager.IsSectionChangeInProgress, 60);
        Assert.False(_bench.Shows("loadingScreen"));
        foreach (var words in new[] { "hundred years", "never fell silent", "open the ways" })
        {
            _bench.StepUntil(BulkDownloadHelper.IsBulkDownloadDone);
            _bench.StepUntil(() => _bench.TextOf("stage/text").Contains(words, StringComparison.Ordinal) && PlayBench.TakesClicks(_bench.Find("tap")));
            Assert.NotNull(_bench.Find("stage/picture").GetComponent<Image>()!.ShownSprite);
            _bench.Click("tap");
        }

        _bench.ArriveAtHome();
        Assert.False(BulkDownloadHelper.IsBulkDownloadNeeded());
        Assert.False(_bench.Shows("download/progress"));

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains("hundred years", StringComparison.Ordinal));
    }
}
