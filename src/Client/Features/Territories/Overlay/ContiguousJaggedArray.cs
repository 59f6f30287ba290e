using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Lists of different lengths, all in one array. As text they are separated by semicolons, and what they hold by spaces.</summary>
public abstract class ContiguousJaggedArray<T>
{
    (int Offset, int Length)[] _subArrayPositions = [];
    T[] _data = [];

    public int Length => _subArrayPositions.Length;

    public ReadOnlySpan<T> this[int i] => _data.AsSpan(_subArrayPositions[i].Offset, _subArrayPositions[i].Length);

    protected void Populate(string text, Func<string, T> read)
    {
        var lists = text.Split(';').Select(list => list.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(read).ToArray()).ToArray();
        var (positions, offset) = (new List<(int, int)>(), 0);
        foreach (var list in lists)
        {
            positions.Add((offset, list.Length));
            offset += list.Length;
        }

        (_subArrayPositions, _data) = ([.. positions], [.. lists.SelectMany(static list => list)]);
    }
}
