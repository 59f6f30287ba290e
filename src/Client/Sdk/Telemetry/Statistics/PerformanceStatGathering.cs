using System;
using System.Diagnostics;
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Measures the memory once a second while somebody gathers measurements.</summary>
public class PerformanceStatGathering : Behaviour
{
    const float _sampleRate = 1;

    double _lastSample;

    protected override void OnUpdate()
    {
        var stats = Hub.Reporting.PerformanceStats;
        if (!stats.IsTracking || Clock.RealTime - _lastSample <= _sampleRate)
            return;

        _lastSample = Clock.RealTime;
        using var process = Process.GetCurrentProcess();
        stats.AddOneShotSample(PerformanceStats.MetricValueHeapSize, GC.GetTotalMemory(false) >> 20);
        stats.AddOneShotSample(PerformanceStats.MetricValueHeapSizeMax, GC.GetGCMemoryInfo().TotalCommittedBytes >> 20);
        stats.AddOneShotSample(PerformanceStats.MetricValueMemorySize, DeviceInfo.UsedMemory);
        stats.AddOneShotSample(PerformanceStats.MetricValueMemorySizeMax, process.PrivateMemorySize64 >> 20);
    }
}
