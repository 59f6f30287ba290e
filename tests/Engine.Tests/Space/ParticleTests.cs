/*
 * Checks particles, trails and lines by stepping the loop and then measuring counts, bounds and
 * the mesh made for a camera. The expected numbers follow from rate, lifetime and the length of
 * the steps.
 */
using System;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Space;

[Collection("engine")]
public sealed class ParticleTests : IDisposable
{
    public ParticleTests() => Loop.Begin(new SteppedTime());

    public void Dispose() => Loop.End();

    [Fact]
    public void Particles_are_born_at_their_rate_die_in_time_and_stay_behind_in_the_world()
    {
        var system = new SceneObject("sparks").AddComponent<ParticleSystem>();
        var camera = new SceneObject("camera").AddComponent<Camera>();
        (system.Rate, system.Lifetime, system.StartSpeed, system.ShapeSize) = (100, 0.5f, 0, default);
        for (var i = 0; i < 20; i++)
        {
            Loop.Step(0.1f);
        }

        // A rate of 100 a second and a life of 0.5 seconds keep about 50 alive. The range allows
        // for births and deaths that fall into whole steps of 0.1. Each particle is a square of
        // four corners.
        Assert.InRange(system.Count, 40, 60);
        Assert.Equal(system.Count * 4, system.MeshFor(camera)!.Positions.Count);

        system.SimulatesInWorld = true;
        system.Transform.Position = new(100, 0, 0);
        // The system has moved to X 100, but the particles born before are still around the
        // origin, and the bounds must take them in.
        Assert.True(system.Bounds.Contains(Vector3.Zero));
        system.Stop();
        // The ten steps last a second, twice a particle's life, so the last ones die within the
        // measured stretch. None of it may allocate.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++)
        {
            Loop.Step(0.1f);
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.False(system.IsAlive);

        // However long it has rested.
        system.Emit(3);
        Loop.Step(0.1f);
        Loop.Step(0.5f);
        Assert.Equal(0, system.Count);
        system.Play();
        Loop.Step(0.1f);
        Loop.Step(0.1f);
        // Two steps of 0.1 seconds give at most 20. More would mean that the pause had been made
        // up for with a burst.
        Assert.InRange(system.Count, 10, 20);
    }

    [Fact]
    public void A_trail_is_as_old_as_it_may_be_and_a_line_faces_the_camera()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.Position = new(0, 0, -10);
        var trail = new SceneObject("ship").AddComponent<TrailRenderer>();
        for (var i = 0; i < 30; i++)
        {
            trail.Transform.Position = new(i, 0, 0);
            Loop.Step(0.1f);
        }

        // The ship flies 10 units a second and ends at 29. A middle near 24 means that the trail
        // reaches back to about 19, which is one second.
        Assert.Equal(new Vector3(24, 0, 0), trail.Bounds.Center, static (a, b) => Vector3.Distance(a, b) < 1.1f);

        var line = new SceneObject("line").AddComponent<LineRenderer>();
        line.SetPoints([new(-1, 0, 0), new(1, 0, 0)]);
        line.Width = 2;
        Assert.Equal(4, line.MeshFor(camera)!.Positions.Count);
        // The line runs along X and is seen along Z, so its width of 2 spreads along Y, 1 to each
        // side.
        Assert.Equal(1, MathF.Abs(line.MeshFor(camera)!.Positions[0].Y), 1e-4f);
    }
}
