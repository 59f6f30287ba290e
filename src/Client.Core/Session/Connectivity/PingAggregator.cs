using System;

namespace Vantro.Networking.Core;

/// <summary>The average of the latest round trips, in milliseconds.</summary>
public class PingAggregator
{
    /// <summary>0 is an empty place.</summary>
    readonly long[] _pingHistory;

    int _currentPingHistoryIndex;

    public PingAggregator(ushort pingHistorySize) => _pingHistory = new long[pingHistorySize];

    public long CurrentAveragePing { get; private set; }

    public void RegisterNewPing(long newPing)
    {
        if (newPing <= 0)
            return;
        _currentPingHistoryIndex %= _pingHistory.Length;
        _pingHistory[_currentPingHistoryIndex++] = newPing;
        CalculatePingAverage();
    }

    public void CalculatePingAverage()
    {
        long sum = 0, count = 0;
        foreach (long ping in _pingHistory)
        {
            sum += ping;
            count += ping > 0 ? 1 : 0;
        }
        CurrentAveragePing = sum / count;
    }

    public void Reset() => Array.Clear(_pingHistory);
}
