using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Audio;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Input;
using Vantro.Orvex.BulkDownloader;
using Vantro.Orvex.Videos;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The film of the beginning, where the machine can show it.</summary>
[Collection("one client")]
public sealed class FilmTests : IDisposable
{
    private readonly PlayBench _bench = new();

    public FilmTests()
    {
        VideoPlayer.FilmReader = FilmFile.Read;
        _bench.TellsTheBeginning = true;
    }

    public void Dispose()
    {
        VideoPlayer.FilmReader = null;
        _bench.Dispose();
    }

    [Fact]
    public void ANewPlayerSeesItOnceAndCanSkipIt()
    {
        _bench.Restart("MasterScene", static _ => Preferences.Delete(IntroVideoDirector.IntroVideoSeenKey));
        _bench.Await(SectionID.IntroVideo);
        _bench.StepUntil(() => _bench.Shows("controls/skip"));
        Assert.True(Hub.VideoPlayerManager.IsVideoPlaying);
        _bench.Pass(1);
        Assert.NotNull(_bench.Find("film").GetComponent<Vantro.Engine.Ui.RawImage>()!.Texture);
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains('{', StringComparison.Ordinal));
        _bench.StepUntil(static () => !BulkDownloadHelper.IsBulkDownloadNeeded());

        // Whoever closed the game in the middle of it sees it again.
        _bench.Restart("MasterScene");
        _bench.Await(SectionID.IntroVideo);
        _bench.StepUntil(() => _bench.Shows("controls/skip"));
        _bench.Pass(1);
        _bench.Click("controls/skip");
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.False(Hub.VideoPlayerManager.IsVideoPlaying);
        Assert.True(IntroVideoDirector.IsIntroVideoSeen());
    }

    /// <summary>Somebody's system speaks another language than they do. The film rests while they look for their own, and begins anew in it.</summary>
    [Fact]
    public void WhoCantReadItsWordsChoosesHisLanguage()
    {
        _bench.Restart("MasterScene", static _ => Preferences.Delete(IntroVideoDirector.IntroVideoSeenKey));
        _bench.Await(SectionID.IntroVideo);
        _bench.Click("controls/wheel");
        _bench.StepUntil(() => _bench.Texts.Contains("Language"));
        _bench.Pass(30);
        Assert.False(Hub.VideoPlayerManager.IsVideoPlaying);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => Hub.VideoPlayerManager.IsVideoPlaying);
        Assert.Equal(SectionID.IntroVideo, Hub.SectionManager.CurrentSection);

        _bench.Click("controls/wheel");
        foreach (var words in new[] { "Language", "Français", "YES" })
        {
            _bench.StepUntil(() => _bench.Texts.Contains(words));
            _bench.Pass(1);
            _bench.ClickText(words);
        }

        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.Await(SectionID.IntroVideo);
        _bench.StepUntil(() => _bench.Shows("controls/skip"));
        Assert.Equal("PASSER", _bench.TextOf("controls/skip"));
        _bench.Click("controls/skip");
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void ItsWordsWaitWithItWhileTheWindowIsAwayAndEscapeSkipsIt()
    {
        _bench.Restart("MasterScene", static _ => Preferences.Delete(IntroVideoDirector.IntroVideoSeenKey));
        _bench.Await(SectionID.IntroVideo);
        _bench.StepUntil(() => _bench.Shows("controls/skip"));
        _bench.Pass(2);
        Loop.Pause(true);
        _bench.Pass(10);
        Loop.Pause(false);
        _bench.Pass(1);
        Assert.Equal(1, _bench.Find("words/first").GetComponent<Vantro.Engine.Ui.CanvasGroup>()!.Alpha);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void ItEndsWhenThePlayerIsLedElsewhere()
    {
        _bench.Restart("MasterScene", static _ => Preferences.Delete(IntroVideoDirector.IntroVideoSeenKey));
        _bench.Await(SectionID.IntroVideo);
        _bench.StepUntil(static () => Hub.VideoPlayerManager.IsVideoPlaying && MusicController.Instance.DeviceHasMusicPlaying);
        _bench.Go(SectionID.Starbase_Exterior);
        Assert.False(Hub.VideoPlayerManager.IsVideoPlaying);
        Assert.False(MusicController.Instance.DeviceHasMusicPlaying);
    }

    [Theory]
    [InlineData("answer /videos 503")]
    [InlineData("stall /videos")]
    public void AFilmThatCantBeHadKeepsNobodyUp(string fault)
    {
        _bench.Control(fault);
        _bench.Restart("MasterScene", static _ => Preferences.Delete(IntroVideoDirector.IntroVideoSeenKey));
        _bench.Await(SectionID.IntroVideo);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.Pass(1);
        _bench.Press(Key.Enter);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>A film that begins by itself after an absence was taken for a fault.</summary>
    [Theory]
    [InlineData("YES", SectionID.CutsceneVideo)]
    [InlineData("NO", SectionID.Starbase_Interior)]
    public void TheFilmOfAnEventBeginsOnlyForWhoWantsIt(string answer, SectionID place)
    {
        _bench.TellsTheBeginning = false;
        _bench.Restart("MasterScene");
        _bench.Control("event old_film begin 0 90000");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => OrvexApp.Service<TournamentService>().TryGetCategory(EventCategories.Cutscenes, out var films) && films.Count > 0);
        _bench.Go(SectionID.Starbase_Interior);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith("Shall I run it?", StringComparison.Ordinal)));
        Assert.Contains("An Old Reel", _bench.Texts);
        Assert.False(Hub.VideoPlayerManager.IsVideoPlaying);
        _bench.Pass(1);
        _bench.ClickText(answer);
        _bench.Pass(2);
        Assert.Equal(place, Hub.SectionManager.CurrentSection);
        if (place == SectionID.CutsceneVideo)
            _bench.StepUntil(() => _bench.Shows("words/first") && _bench.Find("words/first").GetComponent<Vantro.Engine.Ui.CanvasGroup>()!.Alpha > 0, 3);
    }
}
