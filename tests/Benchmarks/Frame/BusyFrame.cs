/*
 * Fills a scene with widgets, labels and drifting ships, steps it through 600 frames, then through
 * 600 more, and reports the second run alone. The first run keeps compilation and other first-time
 * work out of the figures. Loop.Begin comes before anything is built, and Loop.End after the last
 * reading. The time is given per frame, the bytes as a total over all 600.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Frame;

/// <summary>What a frame of a full screen over a busy map costs the engine, without its drawing. The goal is to allocate nothing.</summary>
public sealed class BusyFrame : IMeasurement
{
    const int Frames = 600;

    readonly List<Label> labels = [];
    /// <summary>
    /// Made beforehand, so that a change of text in Run builds no string of its own that would
    /// count as the engine's.
    /// </summary>
    readonly string[] texts = [.. Enumerable.Range(0, 60).Select(static i => $"{i} seconds")];

    public string Name => "200 widgets, 20 labels that change each second, 2,000 moving objects";

    public string Measure()
    {
        Loop.Begin();
        Build();
        Run();
        long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
        Run();
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames;
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Loop.End();
        return $"{bytes} bytes in {Frames} frames, {time:F2} ms a frame";
    }

    void Build()
    {
        var canvas = new SceneObject("canvas", ui: true);
        canvas.AddComponent<Canvas>();
        var look = AnimatorController.Of(new VisibilityLayer { StartsVisible = true });
        for (int i = 0; i < 200; i++)
        {
            // Ten rows of twenty, 40 apart: widget 21 gets x = 21 % 20 * 40 - 400 = -360 and y =
            // 21 / 20 * 40 - 200 = -160.
            SceneObject widget = Add<Box>(canvas, new(i % 20 * 40 - 400, i / 20 * 40 - 200)).SceneObject;
            widget.AddComponent<CanvasGroup>();
            widget.AddComponent<Button>();
            widget.AddComponent<Animator>().Controller = look;
        }

        for (int i = 0; i < 20; i++)
            labels.Add(Add<Label>(canvas, new(0, i * 20 - 200)));

        var mesh = new Mesh();
        mesh.Positions.AddRange([new(0, 0, 0), new(0, 1, 0), new(1, 0, 0)]);
        mesh.Triangles.AddRange([0, 1, 2]);
        mesh.Apply();
        // Without a shader of that name the material stays null, and the ships are made all the
        // same.
        Material? material = Shader.Find("hull") is { } shader ? new Material(shader) : null;
        new SceneObject("camera").AddComponent<Camera>();
        for (int i = 0; i < 2000; i++)
        {
            var ship = new SceneObject("ship");
            var renderer = ship.AddComponent<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterial) = (mesh, material);
            ship.Transform.LocalPosition = new(i % 50 - 25, i / 50 - 20, 40);
            ship.AddComponent<Drift>();
        }
    }

    void Run()
    {
        for (int i = 0; i < Frames; i++)
        {
            // Sixty steps make a second of the loop's time, and i / 60 goes from 0 to 9. The
            // second run starts again at 0 after the 9 of the first, so there too each label gets
            // a text that differs.
            if (i % 60 == 0)
            {
                foreach (Label label in labels)
                    label.Text = texts[i / 60];
            }
            Loop.Step(1 / 60f);
        }
    }

    static T Add<T>(SceneObject canvas, Vector2 place) where T : Component, new()
    {
        var o = new SceneObject(typeof(T).Name, ui: true);
        o.Transform.SetParent(canvas.Transform, keepWorldPlace: false);
        ((RectTransform)o.Transform).AnchoredPosition = place;
        return o.AddComponent<T>();
    }

    sealed class Drift : Behaviour
    {
        protected override void OnUpdate() => Transform.LocalPosition += new Vector3(0, 0, Clock.Delta);
    }
}
