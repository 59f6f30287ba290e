using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>
/// Turns the frame's draw list into few runs of quads: texts, icons and plain shapes of all kinds share one, and only a picture
/// or a material of its own needs another. What nothing drawn since covers joins an earlier run, so that the rows of a list
/// cost as many runs as one row.
/// </summary>
internal sealed class UiBatch(UiPainters? painters)
{
    private const float Far = 1e6f;
    private const int RunsLookedBackAt = 16;
    private const int PiecesLookedBackAt = 256;
    private static readonly Rect Everything = new(new Vector2(-Far), new Vector2(Far * 2));

    private readonly ConditionalWeakTable<DrawnText, TextQuads> texts = [];
    private readonly TextQuads? icons = painters is null ? null : new TextQuads(painters);
    private readonly List<UiRun> runs = [];
    private readonly List<(int First, int Count)> passes = [];
    private readonly List<Rect> areas = [];
    private readonly List<Piece> pieces = [];
    private readonly UiVertices vertices = new();
    private UiVertex[] sorted = [];
    private int version = -1;

    public ReadOnlySpan<UiVertex> Vertices => sorted.AsSpan(0, vertices.Count);

    public ReadOnlySpan<UiRun> Runs => CollectionsMarshal.AsSpan(runs);

    /// <summary>Those of the last picture. A frame that draws none may have made others since.</summary>
    public int PassCount => passes.Count;

    public ReadOnlySpan<UiRun> RunsOf(int pass) => CollectionsMarshal.AsSpan(runs).Slice(passes[pass].First, passes[pass].Count);

    public void Invalidate() => version = -1;

    /// <summary>Answers false when the picture is still that of the last call.</summary>
    public bool Update(DrawList list)
    {
        if (version == list.Version)
        {
            return false;
        }

        vertices.Clear();
        runs.Clear();
        areas.Clear();
        pieces.Clear();
        passes.Clear();
        painters?.Atlas.BeginFrame();
        foreach (var pass in list.Passes)
        {
            var first = runs.Count;
            foreach (ref readonly var command in list.Commands.Slice(pass.First, pass.Count))
            {
                Add(list, command, first);
            }

            passes.Add((first, runs.Count - first));
        }

        Sort();
        version = painters?.Atlas.LeftOut == true ? -1 : list.Version;
        return true;
    }

    private static Rect Whole(in Rect clip)
    {
        var (min, max) = (clip.Min, clip.Max);
        min = new Vector2(MathF.Round(min.X), MathF.Round(min.Y));
        return new Rect(min, Vector2.Max(Vector2.Zero, new Vector2(MathF.Round(max.X), MathF.Round(max.Y)) - min));
    }

    private static Rect Both(in Rect a, in Rect b) => Rect.Between(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max));

    private void Add(DrawList list, in DrawCommand command, int firstRun)
    {
        var clip = command.Clip is { } seen ? Whole(seen) : Everything;
        if (command.Text is { } text)
        {
            if (painters is not null)
            {
                if (!texts.TryGetValue(text, out var quads))
                {
                    texts.Add(text, quads = new TextQuads(painters));
                }

                Put(quads.Of(text), clip, quads.IsSharp ? UiRunKind.Shapes : UiRunKind.Moving, null, null, firstRun);
            }
        }
        else if (command.Icon is { } icon)
        {
            icons?.Clear();
            icons?.AddIcon(icon.Name, new TextRect(icon.Area.Min.X, icon.Area.Min.Y, icon.Area.Max.X, icon.Area.Max.Y), icon.Placement, icon.Color);
            Put(icons is null ? [] : icons.All, clip, icons?.IsSharp == true ? UiRunKind.Shapes : UiRunKind.Moving, null, null, firstRun);
        }
        else if (command.Texture is null && command.Material is null)
        {
            AddShapes(list.Vertices.Slice(command.First, command.Count), clip, firstRun);
        }
        else
        {
            var first = vertices.Count;
            Put(list.Vertices.Slice(command.First, command.Count), clip, UiRunKind.Picture, command.Texture, command.Material, firstRun);
            if (command.Material is null)
            {
                Mark(first, command.Texture!.IsPremultiplied || command.Texture is RenderTexture ? UiKind.PremultipliedPicture : UiKind.Picture);
            }
        }
    }

    /// <summary>
    /// Draws of a large shape only the edge as a shape. Its inside needs neither that nor a texture, and a border has none: with
    /// a screen full of panels that is most of all pixels.
    /// </summary>
    private void AddShapes(ReadOnlySpan<UiVertex> quads, in Rect clip, int firstRun)
    {
        for (var i = 0; i < quads.Length; i += 4)
        {
            var quad = quads.Slice(i, 4);
            var first = vertices.Count;
            if (!UiShape.TryFindInside(quad, out var inside))
            {
                Put(quad, clip, UiRunKind.Shapes, null, null, firstRun);
                Mark(first, UiKind.Plain);
                continue;
            }

            var (low, high) = (inside.Min, inside.Max);
            Put(quad, clip.Intersect(Rect.Between(new(-Far), new(Far, low.Y))), UiRunKind.Shapes, null, null, firstRun);
            Put(quad, clip.Intersect(Rect.Between(new(-Far, high.Y), new(Far))), UiRunKind.Shapes, null, null, firstRun);
            Put(quad, clip.Intersect(Rect.Between(new(-Far, low.Y), new(low.X, high.Y))), UiRunKind.Shapes, null, null, firstRun);
            Put(quad, clip.Intersect(Rect.Between(new(high.X, low.Y), new(Far, high.Y))), UiRunKind.Shapes, null, null, firstRun);
            Mark(first, UiKind.Plain);
            if (quad[0].Uv1.W == 0)
            {
                Put(quad, clip.Intersect(Rect.Between(low, high)), UiRunKind.Plain, null, null, firstRun);
            }
        }
    }

    private void Mark(int first, Vector4 kind)
    {
        foreach (ref var vertex in vertices.From(first))
        {
            vertex.Uv3 = kind;
        }
    }

    /// <summary>Adds what lies inside the clip.</summary>
    private void Put(ReadOnlySpan<UiVertex> quads, in Rect clip, UiRunKind kind, Texture? texture, Material? material, int firstRun)
    {
        var first = vertices.Count;
        var area = vertices.Add(quads, clip);
        var count = vertices.Count - first;
        if (count == 0)
        {
            return;
        }

        var run = FindRun(area, new UiRun(kind, 0, 0, texture, material), firstRun);
        var known = CollectionsMarshal.AsSpan(runs);
        known[run] = known[run] with { Count = known[run].Count + count };
        areas[run] = Both(areas[run], area);
        if (pieces.Count > 0 && pieces[^1].Run == run)
        {
            pieces[^1] = pieces[^1] with { Count = pieces[^1].Count + count, Area = Both(pieces[^1].Area, area) };
        }
        else
        {
            pieces.Add(new Piece(run, first, count, area));
        }
    }

    /// <summary>The earliest run that draws in the same way, if none after it lies under the area; otherwise a new one.</summary>
    private int FindRun(in Rect area, in UiRun wanted, int firstRun)
    {
        var found = -1;
        var known = CollectionsMarshal.AsSpan(runs);
        for (var i = runs.Count - 1; i >= Math.Max(firstRun, runs.Count - RunsLookedBackAt); i--)
        {
            ref readonly var run = ref known[i];
            if (run.Kind == wanted.Kind && ReferenceEquals(run.Texture, wanted.Texture) && ReferenceEquals(run.Material, wanted.Material))
            {
                found = i;
            }

            if (areas[i].Overlaps(area) && LiesUnder(i, area))
            {
                break;
            }
        }

        if (found < 0)
        {
            found = runs.Count;
            runs.Add(wanted);
            areas.Add(area);
        }

        return found;
    }

    /// <summary>Whether the run has drawn there; yes if that takes too long to find out.</summary>
    private bool LiesUnder(int run, in Rect area)
    {
        var end = Math.Max(0, pieces.Count - PiecesLookedBackAt);
        for (var i = pieces.Count - 1; i >= end; i--)
        {
            if (pieces[i].Run == run && pieces[i].Area.Overlaps(area))
            {
                return true;
            }
        }

        return end > 0;
    }

    /// <summary>Brings the vertices of each run together.</summary>
    private void Sort()
    {
        if (sorted.Length < vertices.Count)
        {
            sorted = new UiVertex[vertices.Count * 2];
        }

        var first = 0;
        foreach (ref var run in CollectionsMarshal.AsSpan(runs))
        {
            (run, first) = (run with { First = first, Count = 0 }, first + run.Count);
        }

        var known = CollectionsMarshal.AsSpan(runs);
        foreach (var piece in pieces)
        {
            ref var run = ref known[piece.Run];
            vertices.All.Slice(piece.First, piece.Count).CopyTo(sorted.AsSpan(run.First + run.Count));
            run = run with { Count = run.Count + piece.Count };
        }
    }

    /// <summary>Vertices that follow each other in the list and go to the same run.</summary>
    private readonly record struct Piece(int Run, int First, int Count, Rect Area);
}
