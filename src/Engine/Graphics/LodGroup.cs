using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Shows one of several levels of detail, by how large the object stands in the view.</summary>
public sealed class LodGroup : Behaviour
{
    private static readonly LiveSet<LodGroup> Live = new();

    [Stored] private LodLevel[] levels = [];
    [Stored] private float size = 1;

    public static IReadOnlyList<LodGroup> All => Live.Members;

    /// <summary>Above 1 everything keeps its finer levels longer.</summary>
    public static float Bias { get; set; } = 1;

    /// <summary>Finest first.</summary>
    public LodLevel[] Levels { get => levels; set => levels = value; }

    /// <summary>The object's height in its own space.</summary>
    public float Size { get => size; set => size = value; }

    /// <summary>Chooses the levels of all groups for the camera that is drawn next.</summary>
    public static void Choose(Camera camera)
    {
        foreach (var group in Live.Members)
        {
            group.Show(group.LevelFor(camera));
        }
    }

    /// <summary>The level for this camera; the number of levels when the object is too small for all.</summary>
    public int LevelFor(Camera camera)
    {
        var share = ShareOf(camera);
        var level = 0;
        while (level < levels.Length && share < levels[level].ScreenHeight)
        {
            level++;
        }

        return level;
    }

    /// <summary>How much of the view's height the object fills, times the <see cref="Bias"/>.</summary>
    public float ShareOf(Camera camera)
    {
        var scale = Transform.WorldScale;
        var height = size * Math.Max(Math.Abs(scale.X), Math.Max(Math.Abs(scale.Y), Math.Abs(scale.Z)));
        var view = camera.Orthographic
            ? camera.OrthographicSize * 2
            : 2 * Vector3.Distance(camera.Transform.Position, Transform.Position) * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        return height * Bias / Math.Max(view, 1e-6f);
    }

    protected override void OnEnabled() => Live.Add(this);

    protected override void OnDisabled()
    {
        Live.Remove(this);
        Show(-1);
    }

    /// <summary>Hides the renderers of the other levels; -1 shows all. A renderer may serve several levels.</summary>
    private void Show(int shown)
    {
        foreach (var level in levels)
        {
            foreach (var r in level.Renderers)
            {
                r.IsOutOfDetail = shown >= 0;
            }
        }

        if (shown >= 0 && shown < levels.Length)
        {
            foreach (var r in levels[shown].Renderers)
            {
                r.IsOutOfDetail = false;
            }
        }
    }
}
