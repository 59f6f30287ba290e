namespace Vantro.Client.Core;

[NotBuilt]
public class NativeStatsWrapper
{
    public static NativeStatsWrapper Instance { get; } = new();

    public MemorySample LastTrackedMemory => default;

    public void TrackMemory()
    {
    }

    public struct MemorySample
    {
        public int appMemoryUsageInKB;
    }
}
