using System;
using System.Diagnostics;

namespace Vantro.Client.Core;

/// <summary>Measures the memory once a second while somebody gathers measurements.</summary>
public class PerformanceStatGathering : Behaviour
{
    const float _sampleRate = 1;

    /// <summary>Megabytes a second ago: to ask for it takes too long for a frame.</summary>
    static volatile int _reserved;

    double _lastSample;

    protected override void OnUpdate()
    {
        var stats = Hub.Reporting.PerformanceStats;
        if (!stats.IsTracking || Clock.RealTime - _lastSample <= _sampleRate)
            return;

        _lastSample = Clock.RealTime;
        stats.AddOneShotSample(PerformanceStats.MetricValueHeapSize, GC.GetTotalMemory(false) >> 20);
        stats.AddOneShotSample(PerformanceStats.MetricValueHeapSizeMax, GC.GetGCMemoryInfo().TotalCommittedBytes >> 20);
        stats.AddOneShotSample(PerformanceStats.MetricValueMemorySize, DeviceInfo.UsedMemory);
        if (_reserved > 0)
            stats.AddOneShotSample(PerformanceStats.MetricValueMemorySizeMax, _reserved);
        Vantro.Engine.Activity.RunUnseen("the memory of the process", static () =>
        {
            using var process = Process.GetCurrentProcess();
            _reserved = (int)(process.PrivateMemorySize64 >> 20);
        });
    }
}
