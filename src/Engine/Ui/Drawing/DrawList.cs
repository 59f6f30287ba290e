using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Ui;

/// <summary>All that the user interface shows in a frame, in the order in which it is drawn.</summary>
public sealed class DrawList
{
    private readonly List<UiVertex> vertices = [];
    private readonly List<DrawCommand> commands = [];
    private readonly List<DrawPass> passes = [];

    /// <summary>What the frame's last phase made. The same object in each frame.</summary>
    public static DrawList Current { get; } = new();

    /// <summary>Stays while the picture stays the same, so that nothing has to be sent to the graphics card again.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<UiVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);

    public ReadOnlySpan<DrawPass> Passes => CollectionsMarshal.AsSpan(passes);

    internal void Clear()
    {
        vertices.Clear();
        commands.Clear();
        passes.Clear();
        Version++;
    }

    internal void BeginPass(Camera? camera) => passes.Add(new DrawPass(camera, commands.Count, 0));

    /// <summary>Makes room for an element's vertices. Elements that are drawn alike become one command.</summary>
    internal Span<UiVertex> AddQuads(int count, Texture? texture, Material? material, Rect? clip)
    {
        var first = vertices.Count;
        CollectionsMarshal.SetCount(vertices, first + count);
        if (passes[^1].Count > 0 && commands[^1] is { Text: null, Icon: null } last && ReferenceEquals(last.Texture, texture)
            && ReferenceEquals(last.Material, material) && last.Clip == clip)
        {
            commands[^1] = last with { Count = last.Count + count };
        }
        else
        {
            Add(new DrawCommand { First = first, Count = count, Texture = texture, Material = material, Clip = clip });
        }

        return CollectionsMarshal.AsSpan(vertices)[first..];
    }

    internal void Add(in DrawCommand command)
    {
        commands.Add(command);
        passes[^1] = passes[^1] with { Count = passes[^1].Count + 1 };
    }
}
