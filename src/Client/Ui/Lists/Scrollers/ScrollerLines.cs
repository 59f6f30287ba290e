using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>
/// Where the lines of a scrolled list lie: one element a line in a column, several in a grid. A group begins a new line, below
/// its header. Distances count from where the first header or line begins; they are exact for lists of any length.
/// </summary>
public sealed class ScrollerLines
{
    readonly List<Section> _sections = [];
    int _elements;
    int _perLine = 1;
    double _lineSize = 1;
    double _headerSize;
    int _firstWithHeader;

    /// <summary>The header lies at the start; a section without one is what comes before the first group.</summary>
    readonly record struct Section(int FirstElement, int FirstLine, double Start, double FirstLineStart);

    public int Count { get; private set; }
    public double Length { get; private set; }

    /// <param name="groups">The first element of each and what its header shows, in their order.</param>
    public void Arrange(int elements, int perLine, float lineSize, float headerSize, IList<SimpleTuple<int, object>> groups)
    {
        (_elements, _perLine, _lineSize, _headerSize) = (elements, Math.Max(perLine, 1), lineSize, headerSize);
        _sections.Clear();
        Count = 0;
        Length = 0;
        var hasGroups = groups is { Count: > 0 };
        _firstWithHeader = hasGroups && groups[0].First <= 0 ? 0 : 1;
        if (_firstWithHeader == 1)
            AddSection(0, hasGroups ? groups[0].First : elements, 0);
        for (var i = 0; hasGroups && i < groups.Count; i++)
            AddSection(groups[i].First, i + 1 < groups.Count ? groups[i + 1].First : elements, headerSize);
    }

    public double StartOf(int line)
    {
        var section = _sections[Find(line, static s => s.FirstLine)];
        return section.FirstLineStart + (line - section.FirstLine) * _lineSize;
    }

    /// <summary>The line at a distance; that below it where a header lies.</summary>
    public int LineAt(double distance)
    {
        if (Count == 0)
            return 0;

        var index = Find(distance, static s => s.Start);
        var section = _sections[index];
        var last = (index + 1 < _sections.Count ? _sections[index + 1].FirstLine : Count) - 1;
        var line = section.FirstLine + Math.Max(0, (distance - section.FirstLineStart) / _lineSize);
        return (int)Math.Min(line, Math.Max(last, 0));
    }

    public int LineOf(int element)
    {
        var section = _sections[Find(element, static s => s.FirstElement)];
        return section.FirstLine + (element - section.FirstElement) / _perLine;
    }

    public (int First, int Count) ElementsOf(int line)
    {
        var index = Find(line, static s => s.FirstLine);
        var section = _sections[index];
        var first = section.FirstElement + (line - section.FirstLine) * _perLine;
        var end = index + 1 < _sections.Count ? _sections[index + 1].FirstElement : _elements;
        return (first, Math.Clamp(end - first, 0, _perLine));
    }

    public double StartOfHeader(int header) => _sections[header + _firstWithHeader].Start;

    /// <summary>The last header that begins before a distance, or the first one.</summary>
    public int HeaderAt(double distance) => Math.Max(0, Find(distance, static s => s.Start) - _firstWithHeader);

    /// <summary>How many headers at most can be seen at once through a window of a length.</summary>
    public int MostHeadersWithin(double length)
    {
        var most = 0;
        for (int first = _firstWithHeader, last = first; last < _sections.Count; last++)
        {
            while (_sections[last].Start - _sections[first].Start > length + _headerSize)
                first++;
            most = Math.Max(most, last - first + 1);
        }

        return most;
    }

    void AddSection(int first, int end, double headerSize)
    {
        _sections.Add(new Section(first, Count, Length, Length + headerSize));
        var lines = (Math.Max(end - first, 0) + _perLine - 1) / _perLine;
        Count += lines;
        Length += headerSize + lines * _lineSize;
    }

    /// <summary>The last section that begins at or before a value; the first when none does.</summary>
    int Find(double value, Func<Section, double> start)
    {
        var (low, high) = (0, _sections.Count - 1);
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (start(_sections[middle]) <= value)
                low = middle;
            else
                high = middle - 1;
        }

        return low;
    }
}
