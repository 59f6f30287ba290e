/*
 * Marks the areas whose look differs from the frame before. Find works in two ways: new vertices
 * are compared quad by quad with a copy kept from the last comparison, while the textures of the
 * runs are checked at each call, because their content can change under quads that stay as they
 * are. Where runs can't be paired, an area larger than any window is marked instead. Four vertices
 * in a row make a quad throughout, so offsets and counts of runs must be multiples of four.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>Finds the parts of the window where the user interface looks different from the frame before.</summary>
internal sealed class UiChanges
{
    private static readonly Rect Everything = new(Vector2.Zero, new Vector2(1e6f));

    private UiVertex[] last = [];
    private UiRun[] lastRuns = [];
    /// <summary>
    /// The array grows ahead of need, so that only this many of its entries belong to the last
    /// comparison.
    /// </summary>
    private int runCount;
    private int pictures;

    /// <param name="isNew">False while vertices and runs are still those of the last call.</param>
    public void Find(ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<UiRun> runs, bool isNew, ChangedAreas areas)
    {
        if (isNew)
        {
            Compare(vertices, runs, areas);
        }

        // Runs without a texture enter the hash as null, so that the number and order of runs
        // count as well as the versions.
        var seen = 0;
        foreach (ref readonly var run in runs)
        {
            seen = HashCode.Combine(seen, run.Texture?.Version);
            // What a camera or a shader of its own paints may change at any time.
            if (run.Material is not null || run.Texture is RenderTexture)
            {
                Include(areas, vertices.Slice(run.First, run.Count));
            }
        }

        if (seen != pictures)
        {
            pictures = seen;
            areas.Add(Everything);
        }
    }

    /// <summary>
    /// Adds the upright box around each quad, also around a turned one. Corners from 10 to 20 give
    /// an area from 9 to 21.
    /// </summary>
    private static void Include(ChangedAreas areas, ReadOnlySpan<UiVertex> quads)
    {
        for (var i = 0; i < quads.Length; i += 4)
        {
            var (min, max) = (Flat(quads[i]), Flat(quads[i]));
            for (var k = 1; k < 4; k++)
            {
                min = Vector2.Min(min, Flat(quads[i + k]));
                max = Vector2.Max(max, Flat(quads[i + k]));
            }

            // A pixel more on each side holds soft edges.
            areas.Add(Rect.Between(min - Vector2.One, max + Vector2.One));
        }
    }

    private static Vector2 Flat(in UiVertex vertex) => new(vertex.Position.X, vertex.Position.Y);

    /// <summary>
    /// Looks at raw bytes, so that another colour or texture coordinate counts as much as a move.
    /// </summary>
    private static bool Equal(ReadOnlySpan<UiVertex> a, ReadOnlySpan<UiVertex> b) =>
        MemoryMarshal.AsBytes(a).SequenceEqual(MemoryMarshal.AsBytes(b));

    private void Compare(ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<UiRun> runs, ChangedAreas areas)
    {
        if (!AreAlike(runs, lastRuns.AsSpan(0, runCount)))
        {
            areas.Add(Everything);
        }
        else
        {
            // Each alone: the same quad in another run shows another picture.
            for (var i = 0; i < runs.Length; i++)
            {
                // Each side is sliced with its own offsets, since AreAlike lets First and Count
                // differ.
                Compare(vertices.Slice(runs[i].First, runs[i].Count), last.AsSpan(lastRuns[i].First, lastRuns[i].Count), areas);
            }
        }

        Remember(vertices, runs);
    }

    private static void Compare(ReadOnlySpan<UiVertex> now, ReadOnlySpan<UiVertex> old, ChangedAreas areas)
    {
        if (old.Length == now.Length)
        {
            for (var i = 0; i < old.Length; i += 4)
            {
                if (!Equal(now.Slice(i, 4), old.Slice(i, 4)))
                {
                    // Both places change: the new one gets the quad, and the old one shows again
                    // what lay behind it.
                    Include(areas, now.Slice(i, 4));
                    Include(areas, old.Slice(i, 4));
                }
            }

            return;
        }

        // Quads that came or went move all behind them, so that equal ones are looked for from both ends.
        int start = 0, end = 0, shorter = Math.Min(old.Length, now.Length);
        while (start < shorter && Equal(now.Slice(start, 4), old.Slice(start, 4)))
        {
            start += 4;
        }

        // The limit keeps a quad from being matched from both ends, which would make the ranges
        // below cross.
        while (end < shorter - start && Equal(now.Slice(now.Length - end - 4, 4), old.Slice(old.Length - end - 4, 4)))
        {
            end += 4;
        }

        Include(areas, now[start..^end]);
        Include(areas, old[start..^end]);
    }

    private static bool AreAlike(ReadOnlySpan<UiRun> a, ReadOnlySpan<UiRun> b)
    {
        if (a.Length != b.Length)
        {
            return false;
        }

        for (var i = 0; i < a.Length; i++)
        {
            if (a[i].Kind != b[i].Kind || !ReferenceEquals(a[i].Texture, b[i].Texture) || !ReferenceEquals(a[i].Material, b[i].Material))
            {
                return false;
            }
        }

        return true;
    }

    private void Remember(ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<UiRun> runs)
    {
        if (last.Length < vertices.Length)
        {
            last = new UiVertex[vertices.Length * 2];
        }

        if (lastRuns.Length < runs.Length)
        {
            lastRuns = new UiRun[runs.Length * 2];
        }

        // The spans belong to the caller, who may refill them before the next comparison, so their
        // content is copied.
        vertices.CopyTo(last);
        runs.CopyTo(lastRuns);
        runCount = runs.Length;
    }
}
