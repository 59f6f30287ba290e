using System;
using System.Collections;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using OrvexLib.Videos.Events;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.AssetBundles;
using Vantro.Client.Audio;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using Xunit;
using VisitedSystems = Orvex.LocalServer.Galaxy.VisitedSystems;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Game.Tests.Client;

/// <summary>What a player hears, and when.</summary>
[Collection("one client")]
public sealed class AudioEventTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public AudioEventTests() => _bench.ArriveAtHome();

    private static AudioSwitch Music => (AudioSwitch)AudioManager.Instance!.Find("Places")!;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachPlaceHasItsMusicAndTheLastOfSeveralCounts()
    {
        Assert.Contains(Music.Current, new[] { "Inside", "Outside" });
        foreach (var (gameEvent, piece) in new[]
        {
            (GameEvents.MUSIC_THEME, "Galaxy"), (GameEvents.MUSIC_FACTIONS_NAV_NEUTRAL, "System"), (GameEvents.MUSIC_FACTIONS_NAV_SOLVANE, "Pilgrim"),
            (GameEvents.UI_BATTLE_BATTLE_START, "Fight"), (GameEvents.MUSIC_STARBASE_INTERIOR_PEACEFUL, "Inside")
        })
        {
            Post(gameEvent);
            _bench.StepUntil(() => Music.Current == piece);
        }

        // Back and forth before the first has faded out, and then three at once.
        _bench.Pass(5);
        Post(GameEvents.MUSIC_THEME);
        _bench.Pass(0.5f);
        Post(GameEvents.MUSIC_STARBASE_INTERIOR_PEACEFUL);
        _bench.Pass(6);
        Assert.Equal("Inside", Playing());

        Post(GameEvents.MUSIC_THEME);
        Post(GameEvents.MUSIC_FACTIONS_NAV_AMARYN);
        Post(GameEvents.MUSIC_FACTIONS_NAV_THREAT_3);
        _bench.Pass(6);
        Assert.Equal("Danger", Playing());
        Assert.True(AudioManager.Instance!.Find("Hunted")!.IsActive);
    }

    [Fact]
    public void WhoComesBackToTheStationHearsIt()
    {
        _bench.OpenMapAtHome();
        Assert.DoesNotContain(Music.Current, new[] { "Inside", "Outside" });
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(static () => Music.Current == "Outside");

        _bench.Go(SectionID.Starbase_Interior);
        _bench.StepUntil(static () => Hums() == 1);
        _bench.Go(SectionID.Starbase_ModuleDetails, ModuleIDConsts.RefineryModuleId);
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(3);
        Assert.Equal(("Inside", 1), (Music.Current, Hums()));

        _bench.Go(SectionID.Shop_List);
        _bench.StepUntil(static () => Hums() == 0);
        _bench.Go(SectionID.Starbase_Interior);
        _bench.StepUntil(static () => Hums() == 1);

        static int Hums() => Scenes.FindAll<AudioSound>().Where(static sound => sound.Name == "hum")
            .Sum(static sound => ((ICollection)typeof(AudioSound).GetField("voices", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(sound)!).Count);
    }

    [Fact]
    public void WhomAFactionHuntsHearsItInItsHeart()
    {
        const long heart = 1008;
        _bench.Control("give standing 1 0");
        _bench.Server.Get<VisitedSystems>().Visit(_bench.Server.Get<AccountBook>().People().Single(), heart);
        _bench.Control("give resource 2 1");
        _bench.StepUntil(static () => GalaxyNode.Galaxy.GetGalaxyNodeWithId(heart).IsViewable);
        _bench.OpenMap(new NodeAddress(heart));
        _bench.StepUntil(static () => AudioManager.Instance!.Find("Hunted")!.IsActive);
    }

    [Fact]
    public void AFanfareThatNobodyHeardIsOver()
    {
        MusicController.Instance.Mute = true;
        MusicController.PlayMoment("Victory");
        _bench.Pass(1);
        MusicController.Instance.Mute = false;
        _bench.Pass(1);
        Assert.False(AudioManager.Instance!.Find("Moments")!.IsActive);
    }

    [Fact]
    public void MusicIsSilentDuringAFilmAndThenAsBeforeAndTheChoiceOfThePlayerStays()
    {
        Post(GameEvents.MUSIC_THEME);
        _bench.Pass(6);
        SimpleVideoPlayerStaticEvents.OnVideoStartedEvent.Raise();
        _bench.Pass(4);
        Assert.Equal("", Playing());
        Assert.False(MusicController.Instance.Mute);
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent.Raise();
        _bench.Pass(1);
        Assert.Equal("Galaxy", Playing());

        // What the place asks for meanwhile waits.
        SimpleVideoPlayerStaticEvents.OnVideoStartedEvent.Raise();
        Post(GameEvents.MUSIC_FACTIONS_NAV_NEUTRAL);
        _bench.Pass(4);
        Assert.Equal("", Playing());

        // The game is closed in the middle of it.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(4);
        Assert.NotEqual("", Playing());
        AudioManager.Instance!.Post("film_beginning");
        Assert.True(FilmVolume() > 0);
        MusicController.Instance.Mute = true;
        Assert.Equal(0, FilmVolume());
        SimpleVideoPlayerStaticEvents.OnVideoStartedEvent.Raise();
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent.Raise();
        _bench.Pass(4);
        Assert.Equal("", Playing());
        MusicController.Instance.Mute = false;
        _bench.Pass(1);
        Assert.NotEqual("", Playing());

        static float FilmVolume() => AudioManager.Instance!.Find("beginning")!.VolumeInTree;
    }

    [Fact]
    public void WhereAPieceCannotBeHadTheOneBeforeGoesOn()
    {
        var lost = Music.SceneObject.Find("Karsk")!.GetComponent<MusicResource>()!.Resource;
        typeof(AssetBundleResource).GetField("_editorGuid", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(lost, "sounds/music/Lost");
        Post(GameEvents.MUSIC_THEME);
        _bench.Pass(6);
        _bench.ExpectAnyErrors();
        Post(GameEvents.MUSIC_FACTIONS_NAV_AMARYN);
        _bench.Pass(6);
        Assert.Equal("Galaxy", Playing());
        Post(GameEvents.MUSIC_FACTIONS_NAV_NEUTRAL);
        _bench.Pass(6);
        Assert.Equal("System", Playing());
    }

    [Theory]
    [InlineData(GameEvents.UI_NAVIGATION_TAP_SYSTEM, "select")]
    [InlineData(GameEvents.STARBASE_MODULE_SELECTED, "select")]
    [InlineData(GameEvents.UI_NAVIGATION_TRAVEL_START, "course")]
    [InlineData(GameEvents.UI_NAVIGATION_FLEET_EXIT_SYSTEM, "warp")]
    [InlineData(GameEvents.TOASTS_SHOW_VICTORY, "won")]
    public void WhatHappensIsHeard(GameEvents gameEvent, string sound)
    {
        Post(gameEvent);
        Assert.True(AudioManager.Instance!.Find(sound)!.IsActive);
    }

    /// <summary>A step from one sample to the next that is large against the whole is heard as a crack, and a loud one would cover the music.</summary>
    [Fact]
    public void SmallSoundsBeginSoftlyAndLieNearTheMusic()
    {
        foreach (var sound in AudioManager.Instance!.Find("FabricEventManager_CommonAudioGroupComponent")!.GetComponentsInChildren<AudioSound>())
        {
            var samples = sound.Sound!.Make().Samples;
            var peak = samples.Max(MathF.Abs);
            var steepest = Enumerable.Range(2, 286).Max(i => MathF.Abs(samples[i] - samples[i - 2]));
            Assert.True(steepest < peak * 0.2f, $"{sound.Name} begins with a crack: {steepest / peak:P0}");
            Assert.InRange(Loudness.Of(samples).Loudest, -45, -21);
        }
    }

    private static void Post(GameEvents gameEvent) => Hub.Events.EventMessenger.PostEvent(gameEvent, null);

    private static string Playing() => string.Join(' ', Music.GetComponentsInChildren<AudioSound>().Where(static piece => piece.IsActive).Select(static piece => piece.Name));
}
