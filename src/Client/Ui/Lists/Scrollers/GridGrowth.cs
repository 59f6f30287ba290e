using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Few items fill the window of a grid: they are as large as they can be while all of them are seen at once.</summary>
public class GridGrowth
{
    /// <summary>None grows beyond that. Without it all keep the size of their template.</summary>
    [Stored] Vector2 _largest;

    /// <summary>Items take all the room that there is, whatever becomes of their proportions.</summary>
    [Stored] bool _stretches;

    /// <summary>The least and the most height of an item that stretches, in widths.</summary>
    [Stored] Vector2 _heights = new(0, float.PositiveInfinity);

    /// <summary>Few items stand where the list begins, below its heading, and not in the middle of its window.</summary>
    [Stored] bool _fromStart;

    /// <summary>The first of a few items is the large one: that many times as wide as the others, which stand in two lines beside it. 0 makes all equal.</summary>
    [Stored] float _lead;

    public float Lead => _lead;

    public bool IsFromStart => _fromStart;

    public bool IsEnabled => _largest != Vector2.Zero;

    /// <param name="cellWith">How much room each item has with so many columns.</param>
    public Vector2 SizeFor(int count, Func<int, Vector2> cellWith, Vector2 smallest)
    {
        var (growth, size) = (1f, smallest);
        for (var columns = 1; columns <= count; columns++)
        {
            var cell = cellWith(columns);
            var fits = MathF.Min(cell.X / smallest.X, cell.Y / smallest.Y);
            if (fits > growth)
                (growth, size) = (fits, _stretches ? Shaped(cell) : smallest * fits);
        }

        var most = _stretches ? _largest : smallest * MathF.Min(_largest.X / smallest.X, _largest.Y / smallest.Y);
        size = Vector2.Min(size, Vector2.Max(most, smallest));
        return new Vector2(MathF.Floor(size.X), MathF.Floor(size.Y));

        Vector2 Shaped(Vector2 cell) => new(_heights.X > 0 ? MathF.Min(cell.X, MathF.Max(cell.Y / _heights.X, smallest.X)) : cell.X, MathF.Min(cell.Y, MathF.Max(cell.X * _heights.Y, smallest.Y)));
    }

    /// <summary>How wide the others are beside a large first item; 0 if there is no room for one, or only one other. Both ends keep a gap, as badges hang over the edges.</summary>
    public float WidthBesideLead(int count, float smallest, float room, float spacing)
    {
        var columns = count / 2;
        var width = MathF.Floor((room - (columns + 2) * spacing) / (columns + _lead));
        return _lead > 0 && count > 2 && width >= smallest ? width : 0;
    }
}
