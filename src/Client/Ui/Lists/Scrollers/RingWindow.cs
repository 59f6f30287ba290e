using System;

namespace Vantro.Client.UI;

/// <summary>
/// The run of a long row that a few views show: entry i always lies in slot i mod <see cref="Size"/>, so a move binds only what
/// the window gains.
/// </summary>
public struct RingWindow
{
    bool _isBound;

    public int First { get; private set; }
    public int Size { get; private set; }

    /// <summary>Forgets what is bound, so that the next move binds everything.</summary>
    public void Reset(int size) => (_isBound, First, Size) = (false, 0, size);

    public readonly int SlotOf(int entry) => entry % Size;

    /// <summary>Moves as near to a first entry as the row allows, and answers which entries came in.</summary>
    public (int From, int To) MoveTo(int first, int count)
    {
        first = Math.Max(0, Math.Min(first, count - Size));
        var way = first - First;
        var gained = !_isBound || Math.Abs(way) >= Size ? (first, first + Size)
            : way >= 0 ? (First + Size, first + Size)
            : (first, First);
        (_isBound, First) = (true, first);
        return gained;
    }
}
