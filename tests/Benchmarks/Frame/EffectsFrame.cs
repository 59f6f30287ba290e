/*
 * Draws 200 moving ships, each with a trail, sparks and a fixed course line, into an off-screen
 * window through the loop's Drawing phase. MakeShip sets up one ship; Run moves them all and steps
 * the loop. Measure calls Run twice and takes time and allocations from the second call, when the
 * trails have some length and first-time work is done.
 */
using System;
using System.Diagnostics;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;

namespace Orvex.Benchmarks.Frame;

/// <summary>Two hundred fleets under way, each with its trail, its course and its engine's sparks, drawn as on the map.</summary>
public sealed class EffectsFrame : IMeasurement
{
    const int Frames = 100;
    const int Fleets = 200;

    public string Name => "200 trails, 200 courses and 200 sparkling engines, drawn at 1280 by 720";

    public string Measure()
    {
        using var window = new DesktopWindow(new WindowOptions { Width = 1280, Height = 720, OffScreen = true });
        using var device = new GlDevice(window.Gl, null);
        Screen.SetSize(1280, 720);
        Loop.Begin();
        Loop.Add(FramePhase.Drawing, device.DrawFrame);
        new SceneObject("camera").AddComponent<Camera>().Far = 2000;
        Material beam = new(Shader.Find("beam")!), spark = new(Shader.Find("spark")!);
        var ships = new Transform[Fleets];
        for (int i = 0; i < Fleets; i++)
            ships[i] = MakeShip(i, beam, spark);

        Run(ships);
        long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
        Run(ships);
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames;
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
        string result = $"{time:F2} ms, {device.Calls} calls and {bytes} bytes a frame";
        Loop.Remove(FramePhase.Drawing, device.DrawFrame);
        Loop.End();
        return result;
    }

    static Transform MakeShip(int number, Material beam, Material spark)
    {
        var ship = new SceneObject("ship");
        // Ten rows of twenty, 12 apart and centred on the axis: ship 45 gets x = 5 * 12 - 114 =
        // -54 and y = 2 * 12 - 54 = -30.
        ship.Transform.Position = new Vector3(number % 20 * 12 - 114, number / 20 * 12 - 54, 180);
        var trail = ship.AddComponent<TrailRenderer>();
        (trail.SharedMaterial, trail.Width) = (beam, 0.8f);
        var course = new SceneObject("course").AddComponent<LineRenderer>();
        (course.SharedMaterial, course.Width) = (beam, 0.3f);
        course.SetPoints([ship.Transform.Position, ship.Transform.Position + new Vector3(30, 10, 0)]);
        var sparks = ship.AddComponent<ParticleSystem>();
        (sparks.SharedMaterial, sparks.Rate) = (spark, 12);
        return ship.Transform;
    }

    static void Run(Transform[] ships)
    {
        for (int i = 0; i < Frames; i++)
        {
            // A run moves each ship by 100 * 0.1 = 10 in x and 3 in y. After both runs it is (20,
            // 6) from its start, still short of its course's end at (30, 10).
            foreach (var ship in ships)
                ship.Position += new Vector3(0.1f, 0.03f, 0);
            Loop.Step(1 / 30f);
        }
    }
}
