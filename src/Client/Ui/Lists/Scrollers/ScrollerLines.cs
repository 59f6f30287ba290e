using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>
/// Where the lines of a scrolled list lie: one element a line in a column, several in a grid. A group begins a new line, below
/// its header, unless short ones share it. Distances count from where the first header or line begins; they are exact for lists of
/// any length.
/// </summary>
public sealed class ScrollerLines
{
    readonly List<Section> _sections = [];

    /// <summary>The first element of each.</summary>
    readonly List<int> _groups = [];
    int _elements;
    int _perLine = 1;
    double _lineSize = 1;
    double _headerSize;

    /// <summary>Headers lie at the start; a section without one is what comes before the first group.</summary>
    readonly record struct Section(int FirstElement, int FirstLine, int FirstGroup, double Start, double FirstLineStart);

    public int Count { get; private set; }
    public double Length { get; private set; }

    /// <param name="groups">The first element of each and what its header shows, in their order.</param>
    /// <param name="shareLines">Groups that fit into one line stand side by side.</param>
    public void Arrange(int elements, int perLine, float lineSize, float headerSize, IList<SimpleTuple<int, object>> groups, bool shareLines = false)
    {
        (_elements, _perLine, _lineSize, _headerSize) = (elements, Math.Max(perLine, 1), lineSize, headerSize);
        _sections.Clear();
        _groups.Clear();
        Count = 0;
        Length = 0;
        if (groups.Count == 0 || groups[0].First > 0)
            AddSection(0, groups.Count > 0 ? groups[0].First : elements, 0);
        for (var i = 0; i < groups.Count; i++)
        {
            var end = i + 1 < groups.Count ? groups[i + 1].First : elements;
            if (i == 0 || !shareLines || end - _sections[^1].FirstElement > _perLine)
                AddSection(groups[i].First, end, headerSize);
            _groups.Add(groups[i].First);
        }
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

    public double StartOfHeader(int header) => SectionOf(header).Start;

    /// <summary>A header reaches as far as the next one beside it.</summary>
    public (int First, int End) ColumnsOfHeader(int header)
    {
        var section = SectionOf(header);
        var isLast = header + 1 >= _groups.Count || SectionOf(header + 1) != section;
        return (_groups[header] - section.FirstElement, isLast ? _perLine : _groups[header + 1] - section.FirstElement);
    }

    /// <summary>The first of the last headers that begin before a distance, or the very first one.</summary>
    public int HeaderAt(double distance) => _sections[Find(distance, static s => s.Start)].FirstGroup;

    /// <summary>How many headers at most a window of a length needs: for those in sight, and those that have only just gone.</summary>
    public int MostHeadersWithin(double length)
    {
        var most = 0;
        for (int first = 0, last = 0; last < _sections.Count; last++)
        {
            while (first < last && _sections[last].Start - _sections[first].Start > length + _headerSize)
                first++;
            var end = last + 1 < _sections.Count ? _sections[last + 1].FirstGroup : _groups.Count;
            most = Math.Max(most, end - _sections[Math.Max(first - 1, 0)].FirstGroup);
        }

        return most;
    }

    Section SectionOf(int header) => _sections[Find(header, static s => s.FirstGroup)];

    void AddSection(int first, int end, double headerSize)
    {
        _sections.Add(new Section(first, Count, _groups.Count, Length, Length + headerSize));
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
