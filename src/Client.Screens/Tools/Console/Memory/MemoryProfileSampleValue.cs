using System;
using Newtonsoft.Json;

namespace Vantro.Client.Tools;

/// <summary>What the game took at one moment, in bytes but for the last.</summary>
public struct MemoryProfileSampleValue : ISampleValue<MemoryProfileSampleValue>
{
    [JsonIgnore] public int SampleCount { get; set; }
    public long UsedTotal;

    /// <summary>About: what the loaded pictures need.</summary>
    public long GraphicsDriver;
    public long MonoUsedTotal;

    /// <summary>What the operating system counts, in MB.</summary>
    public long UsedNative;

    public void Populate(MemoryTrackingConfig config)
    {
        SampleCount = 1;
        if (AppInfo.IsDebugBuild)
        {
            GraphicsDriver = (long)Hub.Reporting.TextureStats.GuessTextureMemoryUsageInMB << 20;
            UsedTotal = Environment.WorkingSet;
            MonoUsedTotal = GC.GetTotalMemory(false);
        }

        if (!config.TrackingNativeMemory)
            return;
        NativeStatsWrapper.Instance.TrackMemory();
        UsedNative = (long)NativeStatsWrapper.Instance.LastTrackedMemory.appMemoryUsageInMB;
    }

    public readonly MemoryProfileSampleValue Add(MemoryProfileSampleValue other)
    {
        var (mine, theirs) = (SampleCount, other.SampleCount);
        return new MemoryProfileSampleValue
        {
            SampleCount = mine + theirs, UsedTotal = Average(UsedTotal, other.UsedTotal), GraphicsDriver = Average(GraphicsDriver, other.GraphicsDriver),
            MonoUsedTotal = Average(MonoUsedTotal, other.MonoUsedTotal), UsedNative = Average(UsedNative, other.UsedNative)
        };

        long Average(long my, long their) => (mine * my + theirs * their) / (mine + theirs);
    }
}
