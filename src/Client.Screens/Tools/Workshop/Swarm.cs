using System;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Many ships in lanes around a place: what the busiest view of the game has to draw.</summary>
public sealed class Swarm : Behaviour
{
    [Stored] private int count = 2000;
    [Stored] private int seed = 3;
    [Stored] private string[] hulls = ["courier", "cruiser", "hauler"];
    [Stored] private float shipSize = 0.035f;
    [Stored] private float nearestLane = 13.2f;
    private Transform[] ships = [];
    private Orbit[] orbits = [];

    protected override void OnCreated()
    {
        if (GraphicsDevice.Current is null)
        {
            Enabled = false;
            return;
        }

        var random = new Random(seed);
        var meshes = Array.ConvertAll(hulls, name => PackagedResources.Require<Hull>("hulls/" + name));
        ships = new Transform[count];
        orbits = new Orbit[count];
        for (var i = 0; i < count; i++)
        {
            var hull = meshes[random.Next(meshes.Length)];
            var ship = new SceneObject(hull.Name);
            ship.Transform.SetParent(Transform, false);
            ship.Transform.LocalScale = new Vector3(shipSize);
            hull.Show(ship, finest: 1);
            ships[i] = ship.Transform;
            var lane = random.Next(7);
            orbits[i] = new Orbit(
                nearestLane + lane * 1.5f + random.NextSingle() * 0.7f, (lane % 3 - 1) * 0.16f + random.NextSingle() * 0.05f,
                random.NextSingle() * MathF.Tau, (lane % 2 == 0 ? 1 : -1) * (0.010f + random.NextSingle() * 0.006f));
        }
    }

    protected override void OnUpdate()
    {
        var time = (float)Clock.Time;
        for (var i = 0; i < ships.Length; i++)
        {
            var orbit = orbits[i];
            var (sin, cos) = MathF.SinCos(orbit.Start + time * orbit.Pace);
            ships[i].LocalPosition = new Vector3(cos, sin * orbit.Lean, sin) * orbit.Radius;
            ships[i].LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(-sin, cos) + (orbit.Pace > 0 ? 0 : MathF.PI));
        }
    }

    private readonly record struct Orbit(float Radius, float Lean, float Start, float Pace);
}
