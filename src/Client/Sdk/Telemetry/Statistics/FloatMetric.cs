using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Values of one kind and what can be said of all of them.</summary>
public class FloatMetric
{
    readonly List<float> _buffer = new();
    bool _sorted;

    public int ValueCount => _buffer.Count;
    public float MinValue => Sorted.Count == 0 ? 0 : _buffer[0];
    public float MaxValue => Sorted.Count == 0 ? 0 : _buffer[^1];

    List<float> Sorted
    {
        get
        {
            AssureItsSorted();
            return _buffer;
        }
    }

    public float this[int index]
    {
        get => _buffer[index];
        set => _buffer[index] = value;
    }

    public void AddValue(float value)
    {
        _buffer.Add(value);
        _sorted = false;
    }

    public void Clear()
    {
        _buffer.Clear();
        _sorted = false;
    }

    public void Reserve(int bufferMinSize) => _buffer.EnsureCapacity(bufferMinSize);

    public void AssureItsSorted()
    {
        if (!_sorted)
            _buffer.Sort();
        _sorted = true;
    }

    public float CalculateAvg() => Average(0, ValueCount - 1);

    /// <summary>Values so many times the average or longer, in the order in which they stand. The first one never counts.</summary>
    public void CalculateHitches(float avgFrameTime, float hitchThreshold, out float worstHitch, out int hitchCount)
    {
        (worstHitch, hitchCount) = (0, 0);
        for (var i = 1; i < _buffer.Count; i++)
        {
            if (_buffer[i] < avgFrameTime * hitchThreshold)
                continue;
            worstHitch = Math.Max(worstHitch, _buffer[i]);
            hitchCount++;
        }
    }

    /// <param name="percentile">From 0 to below 1.</param>
    public float CalcPercentile(float percentile) => Sorted.Count < 2 ? 0 : _buffer[(int)(_buffer.Count * percentile)];

    /// <summary>The average between two shares of the sorted values.</summary>
    public float CalcSubRangeAvg(float beginPercentage, float endPercentage)
    {
        if (Sorted.Count == 0)
            return 0;

        var begin = PlaceOf(beginPercentage);
        return _buffer.Count < 2 ? _buffer[begin] : Average(begin, Math.Max(0, PlaceOf(endPercentage) - 1));
    }

    int PlaceOf(float share) => Math.Max(0, (int)MathF.Round(_buffer.Count * share, MidpointRounding.AwayFromZero));

    float Average(int begin, int end)
    {
        var sum = 0f;
        for (var i = begin; i <= end; i++)
            sum += Sorted[i];
        return end < begin ? 0 : sum / (end - begin + 1);
    }
}
