using System;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>How many layers of the interface lie over each place of the screen, on a grid of cells a few pixels wide.</summary>
public sealed class OverdrawMap
{
    int[] _layers = [];

    public int Width { get; private set; }
    public int Height { get; private set; }

    public ReadOnlySpan<int> Layers => _layers.AsSpan(0, Width * Height);

    /// <summary>Layers at each place: of all places, and the more of those that anything lies on the more of the screen is covered.</summary>
    public float Factor
    {
        get
        {
            var (sum, covered) = (0f, 0f);
            foreach (var layers in Layers)
            {
                sum += layers;
                covered += layers > 0 ? 1 : 0;
            }

            return covered == 0 ? 0 : float.Lerp(sum / Layers.Length, sum / covered, covered / Layers.Length);
        }
    }

    /// <param name="cell">Its width in pixels.</param>
    public void Measure(DrawList drawn, Vector2 screen, int cell)
    {
        (Width, Height) = ((int)MathF.Ceiling(screen.X / cell), (int)MathF.Ceiling(screen.Y / cell));
        if (_layers.Length < Width * Height)
            _layers = new int[Width * Height];
        Array.Clear(_layers);
        foreach (var command in drawn.Commands)
        {
            if (command.Text is { Layout.Area: var area } text)
                Add(Rect.Around(Rect.Between(new Vector2(area.Left, area.Bottom), new Vector2(area.Right, area.Top)), text.Placement), command.Clip, cell);
            for (var i = command.First; i < command.First + command.Count; i += 4)
                AddQuad(drawn.Vertices.Slice(i, 4), command.Clip, cell);
        }
    }

    /// <summary>Nearly all of them stand upright.</summary>
    void AddQuad(ReadOnlySpan<UiVertex> quad, Rect? clip, int cell)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in quad)
        {
            var at = new Vector2(vertex.Position.X, vertex.Position.Y);
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }

        Add(Rect.Between(min, max), clip, cell);
    }

    /// <summary>A cell counts when its middle is covered.</summary>
    void Add(Rect area, Rect? clip, int cell)
    {
        if (clip is { } seen)
            area = area.Intersect(seen);
        var (left, right) = (Math.Max((int)MathF.Round(area.Min.X / cell), 0), Math.Min((int)MathF.Round(area.Max.X / cell), Width));
        for (var y = Math.Max((int)MathF.Round(area.Min.Y / cell), 0); y < Math.Min((int)MathF.Round(area.Max.Y / cell), Height); y++)
        {
            for (var x = left; x < right; x++)
                _layers[y * Width + x]++;
        }
    }
}
