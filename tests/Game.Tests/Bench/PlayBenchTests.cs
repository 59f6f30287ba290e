using System;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Threading;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;
using Xunit.Sdk;

namespace Orvex.Game.Tests.Bench;

[Collection("one client")]
public class PlayBenchTests
{
    [Fact]
    public void Plays_what_is_on_the_screen()
    {
        using var bench = new PlayBench();
        var clicks = 0;
        MakeButton("send").Clicked.Add(() => clicks++);
        bench.Step();
        bench.Click("panel/send");
        Assert.Equal(1, clicks);
        Assert.False(bench.Shows("panel/cancel"));
        Assert.Contains("One can click: send", Assert.ThrowsAny<XunitException>(() => bench.Click("cancel")).Message);
    }

    [Fact]
    public void An_error_fails_the_test_unless_it_was_announced()
    {
        var bench = new PlayBench();
        bench.Expect("lost");
        Log.Error("The fleet was lost.");
        bench.Step();
        Log.Error("The fleet was lost.");
        Assert.Contains("The fleet was lost", Assert.ThrowsAny<XunitException>(() => bench.Step()).Message);

        bench.Expect("never");
        Assert.Contains("never", Assert.ThrowsAny<XunitException>(bench.Dispose).Message);
    }

    [Fact]
    public void Waits_for_work_beside_the_frames()
    {
        using var bench = new PlayBench();
        var isDone = false;
        var work = Activity.Begin("a slow job");
        System.Threading.Tasks.Task.Delay(200).ContinueWith(_ =>
        {
            MainThread.Post(() => isDone = true);
            work.Dispose();
        });
        bench.Step();
        Assert.True(isDone);
    }

    [Fact]
    public void No_job_outlives_its_game()
    {
        var isWritten = false;
        using (new PlayBench())
        {
            var folder = Directory.CreateDirectory(AppInfo.DataFolder).FullName;
            Activity.RunUnseen("last words", () =>
            {
                Thread.Sleep(200);
                File.WriteAllText(Path.Combine(folder, "words"), "");
                isWritten = true;
            });
        }

        Assert.True(isWritten);
    }

    /// <summary>One object that still listens holds all of its game, and the tests of a process play a hundred.</summary>
    [Fact]
    public void An_ended_game_goes_when_the_next_one_is_played()
    {
        var first = Play();
        Play();
        GC.Collect();
        Assert.False(first.IsAlive, "Somebody still holds it.");

        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Play()
        {
            using var bench = new PlayBench("MasterScene");
            bench.ArriveAtHome();
            return new WeakReference(Hub.App);
        }
    }

    /// <summary>Every shared template stands in one scene; a name that is typed there shows in its list of fleets too.</summary>
    [Fact]
    public void The_workshop_opens_and_answers()
    {
        using var bench = new PlayBench("Workshop");
        bench.Pass(1);
        bench.Click("fleetName");
        bench.Type("Falcon");
        Assert.Equal(2, bench.Texts.Count(text => text == "Falcon"));
    }

    private static Button MakeButton(string name)
    {
        var canvas = new SceneObject("panel", ui: true);
        canvas.AddComponent<Canvas>();
        canvas.AddComponent<EventSystem>();
        canvas.AddComponent<StandardInputModule>();
        var o = new SceneObject(name, ui: true);
        o.Transform.SetParent(canvas.Transform, false);
        ((RectTransform)o.Transform).AnchoredPosition = new Vector2(200, 100);
        o.AddComponent<Box>();
        return o.AddComponent<Button>();
    }
}
