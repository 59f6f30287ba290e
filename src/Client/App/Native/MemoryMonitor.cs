using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Reports from time to time how much memory the game takes.</summary>
public class MemoryMonitor : Behaviour
{
    public const float DEFAULT_MEMORY_REPORTING_INTERVAL = 60;

    float _samplingPeriod = DEFAULT_MEMORY_REPORTING_INTERVAL;
    double _periodEnd;

    public void Init(float samplingPeriod)
    {
        _samplingPeriod = samplingPeriod;
        Reset();
    }

    public void Reset() => _periodEnd = Clock.Time + _samplingPeriod;

    public void RecordAndReset()
    {
        TrackMemory();
        Reset();
    }

    public void TrackMemory()
    {
        var native = NativeStatsWrapper.Instance;
        native.TrackMemory();
        AnalyticsPackage.AnalyticsEventApi?.TrackCustomEvent("memory_tracked", new Dictionary<string, object?>(2)
        {
            ["mono_heap"] = (float)GC.GetTotalMemory(false),
            ["native"] = native.LastTrackedMemory.appMemoryUsageInMB
        }, EventPriority.High);
    }

    protected override void OnCreated() => Reset();

    protected override void OnUpdate()
    {
        if (Clock.Time > _periodEnd)
            RecordAndReset();
    }
}
