/*
 * Builds the stars of the backdrop as generated meshes, and scatters copies of the large stars and
 * trails. UpdateStarfield makes sixteen parts that share one material; each part draws clusters,
 * and each cluster adds its stars as triangles. UpdateExtras draws from the same shared dice
 * without seeding them, so it has to run after the starfield for a seed to give the same sky.
 * UpdateStars then only shifts the material, and DestroyStars frees what was generated.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Universe;

public partial class Backdrop
{
    const string PartName = "Starfield";
    const int PartsAcross = 4;
    const int MostInCluster = 5;

    /// <summary>Turns the size that is authored into that on the sphere.</summary>
    const float StarSizeDivisor = 1250;

    readonly List<MeshRenderer> _starQuadrants = new();
    readonly List<SceneObject> _extras = new();
    Material? _starMaterial;
    SceneObject? _bigStarTemplate;
    SceneObject? _conTrailTemplate;

    static int SkyDetail => GameSettingsManager.Instance.GetSetting<SkySphereTesselationUserSetting>().Get();

    /// <summary>
    /// Counts clusters rather than stars, for all parts together. A setting of 1000 with a
    /// multiplier of 1 gives 1000 / 16 = 62 for a part.
    /// </summary>
    int MaxStars => GameSettingsManager.Instance.GetSetting<StarfieldStarsCountUserSetting>().Get() * (IsInSystemView ? maxStarsMultiplier : 4);

    void UpdateStarfield()
    {
        DestroyStars();
        if (Shader.Find("Hidden/Universe/Starfield") is not { } shader)
            return;

        _starMaterial = new Material(shader);
        for (var x = 0; x < PartsAcross; x++)
        {
            for (var y = 0; y < PartsAcross; y++)
                _starQuadrants.Add(MakeStarsPart(x, y, PartsAcross, PartsAcross));
        }
    }

    MeshRenderer MakeStarsPart(int x, int y, int maxX, int maxY)
    {
        // Seeding for each part makes it independent of what was drawn before. Parts with the same
        // x + y draw the same series, but spread it over different patches.
        SharedDice.Seed(x + y + seed);
        var part = new SceneObject($"{PartName}{x}_{y}");
        part.Transform.SetParent(Transform, false);
        var mesh = new Mesh { Name = $"StarPart_{Name}(Generated)" };
        for (var left = MaxStars / (maxX * maxY); left > 0; left--)
        {
            // The pitch is the angle from the pole, and its sine the relative size of the circle
            // at that height. For x = 0 it runs from 0 to 90 degrees; for x = 2 and 3 the sine is
            // negative, and AddCluster drops the cluster.
            var pitch = 360 * SharedDice.Range((float)x / maxX, (float)(x + 1) / maxX);
            var yaw = 360 * SharedDice.Range((float)y / maxY, (float)(y + 1) / maxY);
            AddCluster(mesh, Vector3.Transform(Vector3.UnitY, Turns.FromDegrees(new Vector3(pitch, yaw, 0))), MathF.Sin(float.DegreesToRadians(pitch)));
        }

        mesh.Apply();
        var renderer = part.AddComponent<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = _starMaterial;
        return renderer;
    }

    /// <summary>Stars stand in small chains, denser where the noise is high, and evenly from pole to pole.</summary>
    void AddCluster(Mesh mesh, Vector3 place, float share)
    {
        // The second half of the circle covers the sphere once more.
        if (share < 0)
            return;

        // The root is undone by the squaring below, so the count grows evenly with share. At the
        // equator a noise of 0 gives 0.5, squared 0.25: with fewest at 0 that is 1.25, rounded to
        // 1 star, and with fewest at 1 it is 2.
        var density = (0.5f + 0.5f * (float)NoiseUtils.GradientCoherentNoise3D(place.X, place.Y, place.Z, seed)) * MathF.Sqrt(share);
        var fewest = SharedDice.Range(0, 2);
        var count = (int)MathF.Round(float.Lerp(fewest, MostInCluster, Math.Clamp(density * density, 0, 1)), MidpointRounding.AwayFromZero);
        for (; count > 0; count--)
        {
            // Starts from the star before, which makes the chain. The place is then put back on
            // the unit sphere and drawn in to between 0.5 and 0.8 of its radius.
            place += new Vector3(SharedDice.Range(-0.075f, 0.035f), SharedDice.Range(-0.025f, 0.065f), SharedDice.Range(-0.04f, 0.07f));
            place = Vector3.Normalize(place);
            place -= place * SharedDice.Range(0.2f, 0.5f);
            AddStar(mesh, place);
        }
    }

    void AddStar(Mesh mesh, Vector3 place)
    {
        // The default sizes, 0.5 to 1.1, become 0.0004 to 0.00088.
        var size = SharedDice.Range(minStarSize, maxStarSize) / StarSizeDivisor;
        var color = MathUtils.PickWeighted(starfieldColorPalette)?.color ?? Color.White;
        color = color with { A = 0.5f + 0.5f * Perlin.Noise(place * 10) };
        var first = mesh.Positions.Count;
        for (var corner = 0; corner < 3; corner++)
        {
            // All three corners share one place, so the triangle has no area in the mesh; the
            // corner's number and the size go to the shader in the first UV.
            mesh.Positions.Add(place);
            mesh.Colors.Add(color);
            mesh.Uv[0].Add(new Vector4(corner, size, 0, 0));
            mesh.Triangles.Add(first + corner);
        }
    }

    /// <summary>Copies of the large stars and of the trails, each turned anywhere.</summary>
    void UpdateExtras()
    {
        _extras.ForEach(static extra => Destroy(extra));
        _extras.Clear();
        Copy(_bigStarTemplate, bigStarsCount);
        Copy(_conTrailTemplate, conTrailsCount);

        void Copy(SceneObject? template, int count)
        {
            for (; template != null && count > 0; count--)
            {
                var copy = Instantiate(template!, Transform);
                // The template was switched off in CollectComponents, and its copy starts out the
                // same.
                copy.SetActive(true);
                copy.Transform.LocalPosition = Vector3.Zero;
                copy.Transform.Rotation = Turns.FromDegrees(new Vector3(SharedDice.Range(0f, 360f), SharedDice.Range(0f, 360f), SharedDice.Range(0f, 360f)));
                _extras.Add(copy);
            }
        }
    }

    void UpdateStars(Vector2 shift)
    {
        if (_starMaterial != null)
            _starMaterial.Values.SetVector("_ParallaxOffset", new Vector4(shift * OverlayMainParallaxStrength, 0, 0));
    }

    void DestroyStars()
    {
        foreach (var part in _starQuadrants)
        {
            if (part == null)
                continue;

            // The mesh is reached through its renderer, so it goes before the object does.
            DestroyNow(part.Mesh);
            Destroy(part.SceneObject);
        }

        _starQuadrants.Clear();
        DestroyNow(_starMaterial);
    }
}
