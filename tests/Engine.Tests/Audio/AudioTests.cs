using System;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Audio;

[Collection("engine")]
public sealed class AudioTests : IDisposable
{
    private readonly SceneObject root;
    private readonly AudioManager manager;

    public AudioTests()
    {
        Loop.Begin(new SteppedTime());
        Assert.Null(AudioManager.Instance);
        root = new SceneObject("Sounds");
        manager = root.AddComponent<AudioManager>();
    }

    public void Dispose()
    {
        Loop.End();
        Jobs.Await();
    }

    [Fact]
    public void An_event_reaches_a_sound_through_its_group_and_a_muted_group_is_silent()
    {
        var group = Add<AudioGroup>("Interface", root);
        var patch = new SoundPatch { Tones = [new() { Notes = "A4 - C#5:2", Beat = 0.05f }], EchoTime = 0.1f };
        var click = SceneObject.NewTemplate("click");
        click.AddComponent<AudioSound>().Sound = patch;
        click.AddComponent<AudioEventListener>().EventName = "ui_click";
        Assert.False(manager.Post("ui_click"));
        Assert.False(manager.LoadAsset(EngineObject.Instantiate(click), "Nowhere"));
        Scenes.Active.Roots.Where(static r => r.Name == "click").ToList().ForEach(EngineObject.DestroyNow);

        Assert.True(manager.LoadAsset(EngineObject.Instantiate(click), "Interface"));
        group.LoadAudio();
        Assert.True(SpinWait.SpinUntil(() => patch.Clip is not null, 60_000));
        Assert.True(manager.Post("ui_click"));
        Assert.True(Loudness() > 0.01f);

        group.IsMuted = true;
        Loop.Step(0.02f);
        Loudness();
        Assert.Equal(0, Loudness());

        Assert.True(manager.UnloadAsset("Interface_click"));
        Loop.Step(0.02f);
        Assert.False(manager.Post("ui_click"));
    }

    [Fact]
    public void A_balance_lowers_its_parts_for_a_while_and_a_number_steers_those_that_follow_it()
    {
        var engines = Add<AudioGroup>("Engines", root);
        var snapshot = new AudioSnapshot { Levels = [new() { Part = "Engines", Volume = 0.25f, Cutoff = 900 }] };
        snapshot.TransitionTo(0.1f);
        Loop.Step(0.05f);
        Assert.InRange(engines.VolumeInTree, 0.3f, 0.9f);
        Loop.Step(0.06f);
        Assert.Equal((0.25f, 900), (engines.VolumeInTree, engines.CutoffInTree));
        snapshot.Leave(0);
        Assert.Equal((1, 0), (engines.VolumeInTree, engines.CutoffInTree));

        var follower = engines.SceneObject.AddComponent<AudioParameter>();
        typeof(AudioParameter).GetField("parameter", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(follower, "thrust");
        typeof(AudioParameter).GetField("loudness", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(follower, Curve.Line(0, 0, 1, 1));
        manager.SetGlobalParameter("thrust", 0.5f);
        manager.SetGlobalParameter("other", 1);
        Assert.Equal(0.5f, engines.VolumeInTree, 0.001f);
    }

    [Fact]
    public void Music_goes_from_piece_to_piece_over_the_one_that_joins_them()
    {
        var music = Add<AudioSwitch>("Music", root);
        music.SceneObject.AddComponent<AudioEventListener>().EventName = "music";
        music.Transitions = [new() { From = "Title", Via = "Bridge", To = "Map" }];
        foreach (var (name, loops) in new[] { ("Title", true), ("Bridge", false), ("Map", true) })
        {
            var piece = Add<AudioSound>(name, music.SceneObject);
            (piece.Clip, piece.Loops) = (new AudioClip(new float[4800], 1), loops);
        }

        manager.Post("music", AudioAction.SetSwitch, "Title");
        Assert.Equal("Title", Playing());
        manager.Post("music", AudioAction.SetSwitch, "Map");
        Assert.Equal("Bridge", Playing());
        Assert.Equal("Map", Playing());
        manager.Post("", AudioAction.StopAll);
        Assert.Equal("", Playing());

        string Playing()
        {
            // Longer than a fade, and twice this is longer than a piece.
            Loudness(3000);
            Loop.Step(0.1f);
            return string.Join(' ', music.GetComponentsInChildren<AudioSound>().Where(static s => s.IsActive).Select(static s => s.Name));
        }
    }

    [Fact]
    public void Without_a_device_sounds_end_in_their_time_all_the_same()
    {
        var sound = Add<AudioSound>("Bell", root);
        sound.Clip = new AudioClip(new float[Mixer.Rate], 1);
        sound.Play();
        Loop.Step(0.5f);
        Assert.True(sound.IsActive);
        Loop.Step(0.6f);
        Assert.Equal((false, 0), (sound.IsActive, Mixer.VoiceCount));
    }

    [Fact]
    public void A_sound_from_before_there_was_a_device_is_heard_once_there_is_one()
    {
        var patch = new SoundPatch { Tones = [new() { Notes = "A4", Beat = 0.05f }] };
        Mixer.HasDevice = false;
        try
        {
            patch.Prepare();
            Assert.True(SpinWait.SpinUntil(() => patch.Clip is not null, 60_000));
        }
        finally
        {
            Mixer.HasDevice = true;
        }

        patch.Prepare();
        Assert.True(SpinWait.SpinUntil(() => patch.Clip is { } clip && clip.Samples.Any(static sample => sample != 0), 60_000));
    }

    [Fact]
    public void Who_remembers_a_sound_that_is_over_keeps_no_samples()
    {
        var (voice, samples) = Begin();
        Loop.Step(1);
        GC.Collect();
        Assert.Equal((true, false), (voice.IsDone, samples.IsAlive));

        [MethodImpl(MethodImplOptions.NoInlining)]
        static (Voice Voice, WeakReference Samples) Begin()
        {
            var clip = new AudioClip(new float[Mixer.Rate / 2], 1);
            return (Mixer.Play(clip), new WeakReference(clip));
        }
    }

    [Fact]
    public void What_sounds_when_the_game_ends_fades_out_instead_of_clicking()
    {
        Mixer.Play(new AudioClip([.. Enumerable.Repeat(0.5f, Mixer.Rate)], 1));
        Assert.Equal(0.5f, Loudness(), 0.001f);
        Loop.End();
        var rest = new float[Mixer.Rate / 10];
        Mixer.Render(rest);
        Assert.True(Enumerable.Range(2, rest.Length - 2).Max(i => MathF.Abs(rest[i] - rest[i - 2])) < 0.01f);
        Assert.Equal((true, 0f, 0), (rest[0] > 0.49f, rest[^1], Mixer.VoiceCount));
    }

    [Fact]
    public void A_loop_has_no_seam()
    {
        // What lies past the end comes back at the start.
        var patch = new SoundPatch { Length = 0.5f, Loops = true, EchoTime = 0.13f, Tones = [new() { Start = 0.3f, Attack = 0.2f, Release = 0.3f, Pitch = 200 }] };
        var samples = patch.Make().Samples;
        var largest = Enumerable.Range(2, samples.Length - 2).Max(i => MathF.Abs(samples[i] - samples[i - 2]));
        Assert.True(MathF.Abs(samples[0] - samples[^2]) <= largest * 1.05f);
        Assert.True(samples.Take(1000).Max() > 0.05f);
    }

    private static T Add<T>(string name, SceneObject parent) where T : AudioComponent, new()
    {
        var o = new SceneObject(name);
        o.Transform.SetParent(parent.Transform);
        return o.AddComponent<T>();
    }

    private static float Loudness(int frames = 480)
    {
        var buffer = new float[frames * 2];
        Mixer.Render(buffer);
        return buffer.Max(MathF.Abs);
    }
}
