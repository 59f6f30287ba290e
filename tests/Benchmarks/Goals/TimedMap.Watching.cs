using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Numerics;
using System.Threading;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Goals;

/// <summary>
/// What comes of a click, at the pace of the game's window: a picture thirty times a second, and short frames between them while something is on
/// its way. Time is that of the processor, so that other programs don't count, nor how long a server thinks.
/// </summary>
sealed partial class TimedMap
{
    const double PictureTime = 1000 * FrameTime;

    static readonly TimeSpan s_answerTime = TimeSpan.FromSeconds(1);

    public override void WaitForSpareWork()
    {
        const double little = 20;
        while (SpareTime.Use())
            Run(1);
        for (double before = double.MinValue; WorkersTime() - before > little; Thread.Sleep(500))
            before = WorkersTime();
    }

    public override Opening Watch(Action act)
    {
        const double longEnough = 1000;
        const int atRest = 8;
        var before = Sight.OfThisFrame();
        var screens = Scenes.FindAll<CanvasController>().ToHashSet();
        var pictures = new List<(double At, double Drawing, Sight Sight)>();
        Draw();
        act();
        // As the window does it.
        var answer = new PressAnswer();
        answer.Press();
        double now = 0, last = -PictureTime;
        Step();
        // Or else its tip comes up a while later.
        InputQueue.Push(InputEvent.MouseMove(Vector2.One));
        for (double due = PictureTime; now < longEnough;)
        {
            while (!answer.Stands && Loop.FrameTime.TotalMilliseconds is var rest && now + rest < due)
            {
                Rest(rest);
                Step();
            }

            if (!answer.Stands)
                Rest(Math.Max(0, due - now));
            due = now + PictureTime;
            Step();
            pictures.Add((now, Draw(), Sight.OfThisFrame()));
            answer.Show();
        }

        var added = Sight.FindNew(before, [.. pictures.TakeLast(atRest).Select(picture => picture.Sight)]);
        if (added.Count == 0)
            throw new InvalidOperationException("Nothing has opened.");

        int full = pictures.FindLastIndex(picture => !added.TrueForAll(thing => picture.Sight.Shows(thing))) + 1;
        double usual = DrawingAtRest(screens);
        var way = pictures.Take(full + 1).ToList();
        return new Opening(way[^1].At + way.Sum(picture => Math.Max(0, picture.Drawing - usual)), way[^1].At + way.Sum(picture => picture.Drawing), usual,
            way.Select((picture, i) => picture.At - (i == 0 ? 0 : way[i - 1].At) + Math.Max(0, picture.Drawing - usual)).Max(),
            full == 0 ? "" : added.Find(thing => !pictures[full - 1].Sight.Shows(thing)).Content.ToString()!);

        void Step()
        {
            double begun = ThreadClock.Now;
            answer.Step((float)(now - last) / 1000);
            last = now;
            now += ThreadClock.Now - begun;
        }

        void Rest(double time)
        {
            LetWorkersRun(time);
            now += time;
        }
    }

    /// <summary>Of all there is, moved and faded as little as can be told apart: what stands still isn't drawn again.</summary>
    double DrawingAtRest(HashSet<CanvasController> before)
    {
        const int tries = 10;
        var all = Scenes.FindAll<CanvasController>();
        var groups = all.Where(screen => !before.Contains(screen)).DefaultIfEmpty(all.LastOrDefault()).Select(screen => screen?.GetComponent<CanvasGroup>()).OfType<CanvasGroup>().ToList();
        var times = new double[tries];
        for (int i = 0; i < tries; i++)
        {
            foreach (var camera in Camera.All)
                camera.FieldOfView += i % 2 == 0 ? 0.01f : -0.01f;
            groups.ForEach(group => group.Alpha = i == tries - 1 ? 1 : 0.99f - 0.01f * (i % 2));
            Loop.Step(FrameTime);
            times[i] = Draw();
        }

        return times.Order().ElementAt(tries / 2);
    }

    double Draw()
    {
        double begun = ThreadClock.Now;
        window!.Draw();
        double time = ThreadClock.Now - begun;
        // What other threads still draw isn't the game's work.
        window.Finish();
        return time;
    }

    /// <summary>Until they have had that much time of the processor, or nothing is under way. The server may take what it likes.</summary>
    static void LetWorkersRun(double milliseconds)
    {
        double begun = WorkersTime();
        for (var watch = Stopwatch.StartNew(); !Vantro.Engine.Activity.IsIdle && (IsAsking || WorkersTime() - begun < milliseconds) && watch.Elapsed < s_answerTime;)
            Thread.Sleep(1);
    }

    static bool IsAsking => Vantro.Engine.Activity.Names.Any(name => name.Split(' ')[0] is "GET" or "POST" or "PUT" or "bundle");

    static double WorkersTime() => Process.GetCurrentProcess().TotalProcessorTime.TotalMilliseconds - ThreadClock.Now;
}
