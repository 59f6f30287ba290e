using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>The sky of deep space: faint clouds on a cube, and stars as sharp as the screen.</summary>
public static class StarField
{
    /// <summary>Stands on the plane in which the shader "nebula-map" paints most clouds.</summary>
    private static readonly Vector3 Band = Vector3.Normalize(new Vector3(0.28f, 0.86f, 0.42f));

    /// <summary>Every scene under the same sky shares its stars.</summary>
    private static readonly Dictionary<(int Seed, int Count), Mesh> Scattered = [];

    /// <summary>Puts the clouds behind all cameras that clear to the sky, and makes the stars an object of the scene.</summary>
    public static SceneObject Create(int seed, int count = 3400, int resolution = 512)
    {
        var clouds = new Material(Shader.Find("nebula-map")!);
        clouds.Values.SetFloat("_Seed", seed);
        var sky = new Material(Shader.Find("sky")!);
        Paintings.Get(clouds, resolution, resolution, picture => sky.MainTexture = picture, cube: true);
        Surroundings.Sky = sky;

        var stars = new SceneObject("stars");
        var renderer = stars.AddComponent<MeshRenderer>();
        if (Scattered.GetValueOrDefault((seed, count)) is not { IsDestroyed: false } mesh)
        {
            Scattered[(seed, count)] = mesh = Scatter(new Random(seed), count);
        }

        renderer.Mesh = mesh;
        renderer.SharedMaterial = new Material(Shader.Find("stars")!);
        return stars;
    }

    private static Mesh Scatter(Random random, int count)
    {
        var mesh = new Mesh { Name = "stars" };
        mesh.Positions.EnsureCapacity(count * 4);
        mesh.Colors.EnsureCapacity(count * 4);
        mesh.Uv[0].EnsureCapacity(count * 4);
        mesh.Uv[1].EnsureCapacity(count * 4);
        mesh.Triangles.EnsureCapacity(count * 6);
        ReadOnlySpan<Vector2> corners = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)];
        for (var i = 0; i < count; i++)
        {
            var place = i % 5 < 2 ? NearBand(random) : Direction(random);
            // Few are bright: each step down in size has many times more of them.
            var rank = MathF.Pow(random.NextSingle(), 9);
            var color = Hue(random.NextSingle()) * (0.10f + 1.5f * rank + 0.24f * random.NextSingle());
            var pace = 0.3f + random.NextSingle() * 1.4f;
            var first = mesh.Positions.Count;
            foreach (var corner in corners)
            {
                mesh.Positions.Add(place);
                mesh.Colors.Add(color);
                mesh.Uv[0].Add(new Vector4(corner, 0, 0));
                mesh.Uv[1].Add(new Vector4(1.0f + 4 * rank, pace, 2 + 5 * rank, 0));
            }

            mesh.Triangles.AddRange([first, first + 1, first + 2, first + 2, first + 3, first]);
        }

        // Stars are always around the camera, wherever it goes.
        mesh.Bounds = new Bounds(default, new Vector3(1e9f));
        mesh.Apply(measure: false);
        return mesh;
    }

    private static Vector3 Direction(Random random)
    {
        var z = random.NextSingle() * 2 - 1;
        var turn = random.NextSingle() * MathF.Tau;
        var r = MathF.Sqrt(1 - z * z);
        return new Vector3(r * MathF.Cos(turn), z, r * MathF.Sin(turn));
    }

    /// <summary>More of them stand where the clouds are.</summary>
    private static Vector3 NearBand(Random random)
    {
        var place = Direction(random);
        return Vector3.Normalize(place - Band * Vector3.Dot(place, Band) * (0.6f + 0.4f * random.NextSingle()));
    }

    private static Color Hue(float at) => at < 0.6f
        ? Color.Lerp(new(0.72f, 0.82f, 1), Color.White, at / 0.6f)
        : Color.Lerp(Color.White, new(1, 0.74f, 0.5f), (at - 0.6f) / 0.4f);
}
