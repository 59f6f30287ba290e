/*
 * Looks up in a settings asset how many bytes the ships' models may take on a device of a given
 * memory size. The first lookup loads the asset, drops rows with unknown buckets and sorts the
 * rest; the evaluation relies on both steps. The loaded asset and its flag are static and so
 * shared by all callers.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>How much memory the ships of a system may take, by what the device has.</summary>
public class SystemViewShipMemoryThreshold : SettingsAsset
{
    public const string SystemViewMemoryThresholdAssetPath = "SystemViewMemoryThresholdDefault";

    const long Mebibyte = 1 << 20;
    const long None = -1;

    static readonly Dictionary<MemoryBucket, long> MemoryBucketValues = new()
    {
        [MemoryBucket.mb1024] = 1024, [MemoryBucket.mb2048] = 2048, [MemoryBucket.mb3072] = 3072, [MemoryBucket.mb4096] = 4096,
        [MemoryBucket.mb6144] = 6144, [MemoryBucket.mb8192] = 8192,
    };

    static SystemViewShipMemoryThreshold? _instance;
    static bool _wasInitialized;

    [Stored] List<Row> _memoryThresholds = new();

    public class Row
    {
        /// <summary>The largest device that this row is for.</summary>
        [Stored] public MemoryBucket DeviceMemoryThreshold;

        /// <summary>Megabytes that the ships' models may take.</summary>
        [Stored] public long ShipMemoryThreshold;
    }

    /// <summary>Bytes, or -1 for no limit.</summary>
    public static long GetThresholdForDeviceMemory(long deviceMemoryMegabytes)
    {
        if (!_wasInitialized)
            LoadAndInit();
        if (_instance != null)
            return _instance.EvaluateThresholdForDeviceMemory(deviceMemoryMegabytes);
        Debug.LogErrorFormat("{0}::GetMemoryThreshold() - Config not found in resources '{1}'", nameof(SystemViewShipMemoryThreshold), SystemViewMemoryThresholdAssetPath);
        return None;
    }

    public static void LoadAndInit()
    {
        // Set before the load and kept even if nothing is found, so later lookups do not load
        // again; they log the error and return -1.
        _wasInitialized = true;
        _instance = PackagedResources.Load<SystemViewShipMemoryThreshold>(SystemViewMemoryThresholdAssetPath);
        if (_instance != null)
            _instance.EnsureThresholdsAreValid();
    }

    public long EvaluateThresholdForDeviceMemory(long deviceMemoryMegabytes)
    {
        if (_memoryThresholds is not { Count: > 0 })
            return None;
        // Rows are in rising order, so the first one that holds the device is the closest. With
        // rows for 2048 and 4096, a device of 3000 MB takes the second, and so does one of 8000
        // MB, as the last row serves all larger devices.
        Row row = _memoryThresholds.Find(row => MemoryBucketValues[row.DeviceMemoryThreshold] >= deviceMemoryMegabytes) ?? _memoryThresholds[^1];
        // Rows are in megabytes, callers get bytes: 300 becomes 314,572,800.
        return row.ShipMemoryThreshold * Mebibyte;
    }

    public void EnsureThresholdsAreValid()
    {
        if (_memoryThresholds == null)
        {
            Debug.LogErrorFormat("{0}::EnsureThresholdsAreValid() - thresholds are null!", nameof(SystemViewShipMemoryThreshold));
            return;
        }
        // The removal runs once, in the initialiser; the loop only logs one error for each dropped
        // row. It must come before the sorting, whose dictionary lookup throws on an unknown
        // bucket.
        for (int removed = _memoryThresholds.RemoveAll(row => !MemoryBucketValues.ContainsKey(row.DeviceMemoryThreshold)); removed > 0; removed--)
            Debug.LogErrorFormat("{0}::EnsureThresholdsAreValid() - Removed invalid memory bucket!", nameof(SystemViewShipMemoryThreshold));
        _memoryThresholds = _memoryThresholds.OrderBy(row => MemoryBucketValues[row.DeviceMemoryThreshold]).ToList();
    }
}
