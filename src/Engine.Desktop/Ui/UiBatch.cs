using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>
/// Turns the frame's draw list into as few runs of quads as its order allows: texts, icons and plain shapes of all kinds share
/// one, and only a picture or a material of its own starts another.
/// </summary>
internal sealed class UiBatch(UiPainters? painters)
{
    private readonly ConditionalWeakTable<DrawnText, TextQuads> texts = [];
    private readonly TextQuads? icons = painters is null ? null : new TextQuads(painters);
    private readonly List<UiRun> runs = [];
    private readonly List<(int First, int Count)> passes = [];
    private readonly UiVertices vertices = new();
    private int version = -1;

    public ReadOnlySpan<UiVertex> Vertices => vertices.All;

    public ReadOnlySpan<UiRun> RunsOf(int pass) => CollectionsMarshal.AsSpan(runs).Slice(passes[pass].First, passes[pass].Count);

    /// <summary>Answers false when the picture is still that of the last call.</summary>
    public bool Update(DrawList list)
    {
        if (version == list.Version)
        {
            return false;
        }

        vertices.Clear();
        runs.Clear();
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

        version = painters?.Atlas.LeftOut == true ? -1 : list.Version;
        return true;
    }

    private static Rect Whole(in Rect clip)
    {
        var (min, max) = (clip.Min, clip.Max);
        min = new Vector2(MathF.Round(min.X), MathF.Round(min.Y));
        return new Rect(min, Vector2.Max(Vector2.Zero, new Vector2(MathF.Round(max.X), MathF.Round(max.Y)) - min));
    }

    private void Add(DrawList list, in DrawCommand command, int firstRun)
    {
        var first = vertices.Count;
        if (command.Text is { } text)
        {
            if (painters is not null)
            {
                Put(texts.GetValue(text, _ => new TextQuads(painters)).Of(text), command.Clip);
            }
        }
        else if (command.Icon is { } icon)
        {
            icons?.Clear();
            icons?.AddIcon(icon.Name, new TextRect(icon.Area.Min.X, icon.Area.Min.Y, icon.Area.Max.X, icon.Area.Max.Y), icon.Placement, icon.Color);
            Put(icons is null ? [] : icons.All, command.Clip);
        }
        else
        {
            Put(list.Vertices.Slice(command.First, command.Count), command.Clip);
            if (command.Material is null)
            {
                var kind = command.Texture is null ? UiKind.Plain
                    : command.Texture.IsPremultiplied || command.Texture is RenderTexture ? UiKind.PremultipliedPicture : UiKind.Picture;
                foreach (ref var vertex in vertices.From(first))
                {
                    vertex.Uv3 = kind;
                }
            }
        }

        if (vertices.Count > first)
        {
            Run(command, first, firstRun);
        }
    }

    private void Put(ReadOnlySpan<UiVertex> quads, Rect? clip)
    {
        if (clip is { } rect)
        {
            vertices.Add(quads, Whole(rect));
        }
        else
        {
            vertices.Add(quads);
        }
    }

    private void Run(in DrawCommand command, int first, int firstRun)
    {
        var usesAtlas = command.Text is not null || command.Icon is not null;
        var isPlain = !usesAtlas && command.Texture is null && command.Material is null;
        if (runs.Count > firstRun)
        {
            ref var last = ref CollectionsMarshal.AsSpan(runs)[^1];
            var fits = isPlain ? last.Material is null
                : usesAtlas ? last.Material is null && last.Texture is null
                : ReferenceEquals(last.Texture, command.Texture) && ReferenceEquals(last.Material, command.Material);
            if (fits)
            {
                last = last with { Count = vertices.Count - last.First };
                return;
            }
        }

        runs.Add(new UiRun(first, vertices.Count - first, command.Texture, command.Material));
    }
}
