namespace Vantro.Client.Core;

[NotBuilt]
public class NativeStatsWrapper
{
    public static NativeStatsWrapper Instance { get; } = new();

    public MemorySample LastTrackedMemory => default;
    public string DeviceChipset => "";
    public string DeviceBoard => "";
    public string DeviceDesign => "";

    public void TrackMemory()
    {
    }

    public struct MemorySample
    {
        public int appMemoryUsageInKB;
    }
}
