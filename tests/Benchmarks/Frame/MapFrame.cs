/*
 * Keeps 4,000 ships with names flying while 20 of them are replaced in each frame, and reports
 * time, bytes and the share of the loop's phases. Measure prepares both templates before Add
 * copies them, fills the queue and runs once to warm up, then hooks a PhaseTime into each phase
 * and runs again. A ship's Flight moves it, puts its label over it and destroys the label along
 * with it.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Frame;

/// <summary>
/// What a frame over the galaxy costs the engine, without its drawing: ships that fly, names that follow them, a ray under the mouse, and
/// ships that come and go all the time.
/// </summary>
public sealed class MapFrame : IMeasurement
{
    const int Frames = 200;
    const int Ships = 4000;
    const int Newcomers = 20;

    readonly Queue<SceneObject> ships = [];
    readonly SceneObject template = SceneObject.NewTemplate("ship");
    readonly SceneObject names = SceneObject.NewTemplate("name", ui: true);
    Transform galaxy = null!;
    Transform canvas = null!;
    int made;

    public string Name => "4,000 flying ships with their names, 20 of them new in each frame";

    public string Measure()
    {
        Loop.Begin();
        galaxy = new SceneObject("galaxy").Transform;
        canvas = new SceneObject("canvas", ui: true).Transform;
        canvas.SceneObject.AddComponent<Canvas>();
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        template.AddComponent<MeshRenderer>();
        template.AddComponent<SphereCollider>();
        template.AddComponent<Flight>();
        names.AddComponent<Label>().Wrap = false;
        while (ships.Count < Ships)
            Add();
        Run(camera);
        // Made only after the warm-up, so that they hold the second run alone. ToArray matters:
        // left lazy, each enumeration would make and register new ones.
        var phases = Enum.GetValues<FramePhase>().Select(phase => new PhaseTime(phase)).ToArray();
        long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
        Run(camera);
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames;
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
        Loop.End();
        Array.ForEach(phases, phase => phase.Dispose());
        return $"{bytes} bytes and {time:F2} ms a frame ({string.Join(", ", phases.Where(phase => phase.Milliseconds >= 0.01))})";
    }

    void Run(Camera camera)
    {
        for (int i = 0; i < Frames; i++)
        {
            // 20 a frame over 200 frames is 4,000, so a run replaces every ship once, the oldest
            // first.
            for (int k = 0; k < Newcomers; k++)
            {
                EngineObject.Destroy(ships.Dequeue());
                Add();
            }
            Collider.Cast(camera.ScreenRay(new(500, 500)));
            Loop.Step(1 / 60f);
        }
    }

    void Add()
    {
        // The number wraps round, so a new ship takes the place of the one just destroyed. Number
        // 165 stands at x = 165 % 80 - 40 = -35 and y = 165 / 80 - 25 = -23.
        int i = made++ % Ships;
        SceneObject ship = EngineObject.Instantiate(template, galaxy);
        ship.Transform.LocalPosition = new(i % 80 - 40, i / 80 - 25, 20);
        var name = EngineObject.Instantiate(names, canvas).GetComponent<Label>()!;
        name.Text = $"Ship {i}";
        ship.GetComponent<Flight>()!.Label = name;
        ships.Enqueue(ship);
    }

    /// <summary>What a phase takes of a frame: the time from the end of the one before it.</summary>
    sealed class PhaseTime : IDisposable
    {
        /// <summary>
        /// Shared by all the phases: each measures from the mark that the one before it left.
        /// </summary>
        static long last;

        readonly FramePhase phase;
        long ticks;

        public PhaseTime(FramePhase phase)
        {
            this.phase = phase;
            Loop.Add(phase, Note);
        }

        public double Milliseconds => ticks * 1000.0 / Stopwatch.Frequency / Frames;

        public override string ToString() => $"{phase} {Milliseconds:F2}";

        public void Dispose() => Loop.Remove(phase, Note);

        void Note()
        {
            long now = Stopwatch.GetTimestamp();
            // Results only sets the mark, and what passed since the last one counts for no phase.
            ticks += phase == FramePhase.Results ? 0 : now - last;
            last = now;
        }
    }

    sealed class Flight : Behaviour
    {
        public Label? Label;

        protected override void OnUpdate() => Transform.LocalPosition += new Vector3(0, 0, Clock.Delta * 0.1f);

        protected override void OnLateUpdate()
        {
            Vector3 place = Camera.Main!.WorldToScreen(Transform.Position);
            // Taking off half the screen's size turns a point in the middle of the screen into (0,
            // 0).
            Label!.UiTransform!.AnchoredPosition = new Vector2(place.X, place.Y) - Screen.Size / 2;
        }

        /// <summary>
        /// The label hangs under the canvas and not under the ship, so it has to be destroyed by
        /// hand, or 20 more would stay behind in each frame.
        /// </summary>
        protected override void OnDestroyed() => Destroy(Label!.SceneObject);
    }
}
