#nullable disable
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>What the system knows of this device and of the memory that the game takes.</summary>
public class NativeStatsWrapper
{
    static NativeStatsWrapper _instance;

    public static NativeStatsWrapper Instance => _instance ??= new NativeStatsWrapper();

    /// <summary>One object, which changes with each <see cref="TrackMemory"/>.</summary>
    public MemStamp LastTrackedMemory { get; } = new();

    /// <summary>Phones name these three; a desktop has none that rules could go by.</summary>
    public string DeviceChipset => "";
    public string DeviceBoard => "";
    public string DeviceDesign => "";

    public void TrackMemory()
    {
        LastTrackedMemory.hasMeasurement = true;
        LastTrackedMemory.appMemoryUsageInMB = DeviceInfo.UsedMemory;
        LastTrackedMemory.appMemoryUsageInKB = DeviceInfo.UsedMemory * 1024;
    }

    public class MemStamp
    {
        public bool hasMeasurement;
        public int appMemoryUsageInKB;
        public float appMemoryUsageInMB;
    }
}
