using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Decides which of many labels are shown, so that none covers another: the more important ones first, and of equals those that are shown
/// already, so that nothing flickers while the view moves.
/// </summary>
public sealed class Declutter
{
    private static readonly Vector2 CellSize = new(96, 32);

    private Label[] labels = [];
    private ulong[] order = [];
    private Entry[] entries = [];
    private int[] cells = [];
    private int columns;
    private int rows;
    private int entryCount;

    public int Count { get; private set; }

    /// <summary>Begins a new frame.</summary>
    /// <param name="screen">What lies outside of it is never shown.</param>
    public void Begin(Vector2 screen)
    {
        Count = 0;
        (columns, rows) = ((int)MathF.Ceiling(screen.X / CellSize.X), (int)MathF.Ceiling(screen.Y / CellSize.Y));
        if (cells.Length < columns * rows)
        {
            cells = new int[columns * rows];
        }
    }

    /// <returns>The number by which to ask for the label.</returns>
    public int Add(Rect area, int importance, bool isShown)
    {
        if (Count == labels.Length)
        {
            Array.Resize(ref labels, Math.Max(64, Count * 2));
            Array.Resize(ref order, labels.Length);
        }

        labels[Count] = new Label(area, false);
        // The most important one sorts first.
        order[Count] = (ulong)(uint)(int.MaxValue - importance) << 32 | (isShown ? 0 : 1u << 31) | (uint)Count;
        return Count++;
    }

    public void Solve()
    {
        Array.Clear(cells, 0, columns * rows);
        entryCount = 0;
        Array.Sort(order, 0, Count);
        for (var i = 0; i < Count; i++)
        {
            ref var label = ref labels[(int)(order[i] & int.MaxValue)];
            label.IsShown = TryTake(label.Area);
        }
    }

    public bool IsShown(int label) => labels[label].IsShown;

    private bool TryTake(Rect area)
    {
        var (left, right) = ((int)MathF.Floor(area.Min.X / CellSize.X), (int)MathF.Floor(area.Max.X / CellSize.X));
        var (bottom, top) = ((int)MathF.Floor(area.Min.Y / CellSize.Y), (int)MathF.Floor(area.Max.Y / CellSize.Y));
        if (right < 0 || top < 0 || left >= columns || bottom >= rows)
        {
            return false;
        }

        (left, right) = (Math.Max(left, 0), Math.Min(right, columns - 1));
        (bottom, top) = (Math.Max(bottom, 0), Math.Min(top, rows - 1));
        for (var y = bottom; y <= top; y++)
        {
            for (var x = left; x <= right; x++)
            {
                for (var at = cells[y * columns + x]; at > 0; at = entries[at].Next)
                {
                    if (entries[at].Area.Overlaps(area))
                    {
                        return false;
                    }
                }
            }
        }

        for (var y = bottom; y <= top; y++)
        {
            for (var x = left; x <= right; x++)
            {
                if (++entryCount >= entries.Length)
                {
                    Array.Resize(ref entries, Math.Max(256, entries.Length * 2));
                }

                ref var first = ref cells[y * columns + x];
                entries[entryCount] = new Entry(area, first);
                first = entryCount;
            }
        }

        return true;
    }

    private record struct Label(Rect Area, bool IsShown);

    /// <param name="Next">The next one of the same cell; 0 for none.</param>
    private readonly record struct Entry(Rect Area, int Next);
}
