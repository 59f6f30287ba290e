using System;

namespace Vantro.Client.Core;

/// <summary>Asks the runtime. What is free it knows since it last collected garbage.</summary>
public class NativeStatsDesktop : INativeStats
{
    /// <summary>The share of the device's memory that the game may take before it should load nothing large.</summary>
    const float SafeShare = 0.45f;

    public int AppMemoryFreeInMB => (int)((Memory.TotalAvailableMemoryBytes - Memory.MemoryLoadBytes) >> 20);
    public int AppMemoryUsageInKB => (int)(Environment.WorkingSet >> 10);
    public int AppMemoryUsageInMB => DeviceInfo.UsedMemory;
    public bool SafeToAlloc => AppMemoryFreeInMB > AppMemoryThresholdInMB && AppMemoryUsageInMB < SafeShare * DeviceInfo.SystemMemory;
    public int AppHeapUsed => (int)(GC.GetTotalMemory(false) >> 10);
    public int AppMemoryThresholdInMB => (int)((Memory.TotalAvailableMemoryBytes - Memory.HighMemoryLoadThresholdBytes) >> 20);

    // Phones have these names; a desktop has none that rules could go by.
    public string DeviceChipset => "";
    public string DeviceBoard => "";
    public string DeviceDevice => "";
    public string DeviceFingerprint => "";

    static GCMemoryInfo Memory => GC.GetGCMemoryInfo();
}
