using System;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.BulkDownloader;
using Vantro.Orvex.SlideShow;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What a player sees at the very first start, and never again.</summary>
[Collection("one client")]
public sealed class BeginningTests : IDisposable
{
    private readonly PlayBench _bench = new();

    public void Dispose() => _bench.Dispose();

    /// <summary>The game begins all the same, and nobody is told that all is there.</summary>
    [Fact]
    public void WhatCouldNotBeFetchedIsStillToCome()
    {
        _bench.Tolerate("Error downloading bundle");
        _bench.Tolerate("pre-download failed");
        _bench.Tolerate("can't be loaded");
        _bench.Control("answer /looks 503");
        Begin();
        _bench.StepUntil(BulkDownloadHelper.IsBulkDownloadDone, 120);
        _bench.Pass(1);
        Assert.Matches(@"^\d+(\.\d)? MB to go$", _bench.TextOf("download/start"));
        Assert.Equal((1, 0), (Opacity("start"), Opacity("complete")));
        _bench.Control("heal");

        // A game that asks first takes no for an answer, and asks again at the next start.
        var screen = Scenes.FindAny<BulkDownloadViewController>()!;
        typeof(BulkDownloadViewController).GetField("_promptContext", BindingFlags.NonPublic | BindingFlags.Instance)!
            .SetValue(screen, MessageBoxContext.Question(new LocaleTextContext("Fetch it all?", ""), new LocaleTextContext("It is large.", ""), static () => { }));
        screen.ShowPromptOrStartDownload(true);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.Pass(1);
        _bench.Click(((RectTransform)Scenes.FindAll<Label>().First(static label => label.Layout.Text == "NO").Transform).ScreenRect.Center);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);

        float Opacity(string line) => _bench.Find($"download/{line}").GetComponent<Label>()!.Color.A;
    }

    [Fact]
    public void ANewPlayerReadsHowItBeganWhileTheRestOfTheGameComesIn()
    {
        Begin();
        Assert.False(_bench.Shows("loadingScreen"));
        foreach (var words in new[] { "hundred years", "never fell silent", "reopen the routes" })
        {
            _bench.StepUntil(BulkDownloadHelper.IsBulkDownloadDone);
            _bench.StepUntil(() => _bench.TextOf("stage/text").Contains(words, StringComparison.Ordinal) && PlayBench.TakesClicks(_bench.Find("tap")));
            Assert.NotNull(_bench.Find("stage/picture").GetComponent<Image>()!.ShownSprite);
            if (words == "hundred years")
            {
                _bench.StepUntil(() => EventSystem.Current!.Selected == _bench.Find("tap"));
                _bench.Press(Key.Enter);
            }
            else
            {
                _bench.Click("tap");
            }
        }

        _bench.ArriveAtHome();
        Assert.False(BulkDownloadHelper.IsBulkDownloadNeeded());
        Assert.False(_bench.Shows("download/progress"));

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains("hundred years", StringComparison.Ordinal));
    }

    private void Begin()
    {
        _bench.TellsTheBeginning = true;
        _bench.Restart("MasterScene", static _ =>
        {
            Preferences.Delete(SlideShowDirector.SlideShowSeenKey);
            Preferences.Delete(BulkDownloadHelper.BulkDownloadAllowedKey);
        });
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.SlideShow && !Hub.SectionManager.IsSectionChangeInProgress, 60);
    }
}
