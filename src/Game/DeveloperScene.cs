/*
 * Puts together a scene from code alone: the panel, stars, a sun, a turning planet with a swarm
 * around it, one ship for each hull of the ship yard, and the camera. Fixed seeds and positions
 * give the same arrangement at each start.
 */
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Game;

/// <summary>What the window shows while there is no content to load: a planet under a quiet sky.</summary>
internal static class DeveloperScene
{
    public static void Build()
    {
        Clock.TargetFrameRate = 60;
        DeveloperPanel.Build();
        Surroundings.AmbientLight = new Color(0.10f, 0.13f, 0.20f);
        StarField.Create(seed: 7);

        var sun = new SceneObject("sun") { Tag = "Sun" };
        sun.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(-1.25f, 0.22f, 0);
        var light = sun.AddComponent<Light>();
        light.Color = new Color(1, 0.97f, 0.92f);
        light.Intensity = 1.9f;

        var surface = new Material(Shader.Find("planet-map")!);
        surface.Values.SetFloat("_Seed", 11);
        var planet = Planet.Create("planet", surface, new Color(0.30f, 0.56f, 0.95f));
        planet.Transform.LocalScale = new Vector3(10);
        planet.Transform.Position = new Vector3(9, -3, 34);
        planet.AddComponent<Turning>();

        var swarm = new SceneObject("swarm");
        // Takes the planet's position, so the planet has to be placed first. It is copied once and
        // isn't a child, so moving the planet later leaves the swarm behind.
        swarm.Transform.Position = planet.Transform.Position;
        swarm.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(0, 0.22f, 0.3f);
        swarm.AddComponent<Swarm>().Fill(2000, seed: 3);

        // Each ship stands further right, lower and deeper than the one before: the first at
        // (-3.2, -1.3, 7.5), the second at (-0.6, -1.55, 8.5).
        for (var i = 0; i < ShipYard.Hulls.Count; i++)
        {
            var ship = new SceneObject(ShipYard.Hulls[i].Name);
            ship.Transform.Position = new Vector3(-3.2f + i * 2.6f, -1.3f - i * 0.25f, 7.5f + i);
            ship.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(-2.2f + 1.2f * i, -0.25f, 0.12f);
            ship.Transform.LocalScale = new Vector3(0.21f);
            var renderer = ship.AddComponent<DetailRenderer>();
            renderer.Meshes = [ShipYard.Hulls[i].MeshOf(0)];
            renderer.SharedMaterial = new Material(Shader.Find("hull")!);
        }

        // Gets no position or rotation here, so the places above have to suit where a new object
        // starts.
        var eye = new SceneObject("camera") { Tag = "MainCamera" };
        var camera = eye.AddComponent<Camera>();
        camera.FieldOfView = 45;
        camera.Far = 4000;
    }
}
