using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Makes planets: a ball with a painted surface inside a shell of air.</summary>
public static class Planet
{
    private const float AirSize = 1.25f;

    /// <summary>A planet that appears when its surface is painted, which may take some frames.</summary>
    /// <param name="surface">
    /// A material of the shader "planet-map" with the planet's colours, seas and air; its keyword GAS makes a giant. A few are in
    /// the content as "planets/...".
    /// </param>
    /// <param name="resolution">Pixels for a quarter of the way around: about as many as the planet is high on the screen. With far more it glitters.</param>
    public static SceneObject Create(string name, Material surface, int resolution = 1024)
    {
        var air = surface.Values.GetColor("_Air");
        var ground = new Material(Shader.Find("planet")!);
        ground.Values.SetColor("_Air", air);
        var planet = new SceneObject(name);
        Show(planet, ground, 32, 16, 8);

        var glow = new Material(Shader.Find("air")!);
        glow.Values.SetColor("_Air", air);
        var shell = new SceneObject("air");
        shell.Transform.SetParent(planet.Transform, false);
        shell.Transform.LocalScale = new Vector3(AirSize);
        Show(shell, glow, 12, 8, 5);

        // Painted one map after the other, so that no frame gets both.
        planet.SetActive(false);
        Paint(surface, resolution, relief: false, colors =>
        {
            ground.MainTexture = colors;
            Paint(surface, resolution, relief: true, relief =>
            {
                ground.Values.SetTexture("_Relief", relief);
                if (planet != null)
                {
                    planet.SetActive(true);
                }
            });
        });
        return planet;
    }

    private static void Show(SceneObject o, Material material, params int[] details)
    {
        var renderer = o.AddComponent<DetailRenderer>();
        renderer.Meshes = Array.ConvertAll(details, Sphere.OfDetail);
        renderer.SharedMaterial = material;
    }

    private static void Paint(Material surface, int resolution, bool relief, Action<Texture> show)
    {
        surface.SetKeyword("RELIEF", relief);
        Paintings.Get(surface, resolution * 3, resolution * 2, show);
    }
}
