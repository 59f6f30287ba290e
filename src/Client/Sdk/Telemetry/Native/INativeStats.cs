namespace Vantro.Client.Core;

/// <summary>What only the system can tell of the device, and of the memory that is left to the game.</summary>
public interface INativeStats
{
    int AppMemoryFreeInMB { get; }
    int AppMemoryUsageInKB { get; }
    int AppMemoryUsageInMB { get; }

    /// <summary>Whether something large may be loaded now.</summary>
    bool SafeToAlloc { get; }

    /// <summary>Kilobytes that the program's heap uses.</summary>
    int AppHeapUsed { get; }

    /// <summary>The system counts as short of memory with less left than this.</summary>
    int AppMemoryThresholdInMB { get; }

    string DeviceChipset { get; }
    string DeviceBoard { get; }
    string DeviceDevice { get; }
    string DeviceFingerprint { get; }
}
