using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;

namespace Vantro.Client.Core;

/// <summary>What the system knows of this device and of the memory that the game takes.</summary>
public class NativeStatsWrapper
{
    const string IsFirstLaunchKey = "isFirstLaunch";
    const string DeviceChipsetKey = "deviceChipset";
    const string DeviceDesignKey = "deviceDesign";
    const string DeviceBoardKey = "deviceBoard";
    const string DeviceFingerprintKey = "deviceFingerprint";
    const string HWFingerprintKey = "hwFingerprint";
    const float MB = 1 << 20;

    static NativeStatsWrapper? _instance;

    string _hwFingerprint = "";

    NativeStatsWrapper()
    {
        SetExtraHWStats();
        IsFirstLaunch = Preferences.GetInt(IsFirstLaunchKey, 1) != 0;
        Preferences.SetInt(IsFirstLaunchKey, 0);
    }

    public static NativeStatsWrapper Instance => _instance ??= new NativeStatsWrapper();

    public INativeStats NativeStats { get; } = new NativeStatsDesktop();

    /// <summary>One object, which changes with each <see cref="TrackMemory"/>.</summary>
    public MemStamp LastTrackedMemory { get; } = new();

    /// <summary>What is told of the device beyond the usual. Names that it hasn't got are left out.</summary>
    public Dictionary<string, string> ExtraStats { get; } = [];

    /// <summary>The game never ran on this device before.</summary>
    public bool IsFirstLaunch { get; }

    public string DeviceChipset { get; private set; } = "";
    public string DeviceDesign { get; private set; } = "";
    public string DeviceBoard { get; private set; } = "";
    public string DeviceFingerprint { get; private set; } = "";

    /// <summary>A mark that is the same for devices that are built alike; it says nothing of who plays.</summary>
    public string HWFingerprint => _hwFingerprint != "" ? _hwFingerprint : _hwFingerprint = Hash.CreateHash(Describe());

    public float MonoHeapReservedInMB => GC.GetGCMemoryInfo().TotalCommittedBytes / MB;
    public float MonoHeapUsedInMB => GC.GetTotalMemory(false) / MB;
    public float AppRealMemUsedInMB => NativeStats.AppMemoryUsageInKB / 1024f;
    public float AppMemoryFreeInMB => NativeStats.AppMemoryFreeInMB;

    /// <summary>Takes some milliseconds.</summary>
    public long AppReservedInMB
    {
        get
        {
            using var process = Process.GetCurrentProcess();
            return process.PrivateMemorySize64 >> 20;
        }
    }

    public void TrackMemory()
    {
        LastTrackedMemory.appMemoryUsageInKB = NativeStats.AppMemoryUsageInKB;
        LastTrackedMemory.appMemoryUsageInMB = LastTrackedMemory.appMemoryUsageInKB / 1024f;
        LastTrackedMemory.hasMeasurement = true;
    }

    public void ClearTrackedMemory()
    {
        if (LastTrackedMemory.hasMeasurement)
            (LastTrackedMemory.appMemoryUsageInMB, LastTrackedMemory.hasMeasurement) = (0, false);
    }

    /// <summary>Reads anew what the device is.</summary>
    public void SetExtraHWStats()
    {
        (DeviceChipset, DeviceDesign, DeviceBoard, DeviceFingerprint) =
            (NativeStats.DeviceChipset, NativeStats.DeviceDevice, NativeStats.DeviceBoard, NativeStats.DeviceFingerprint);
        _hwFingerprint = "";
        ExtraStats.Clear();
        Add(DeviceChipsetKey, DeviceChipset);
        Add(DeviceDesignKey, DeviceDesign);
        Add(DeviceBoardKey, DeviceBoard);
        Add(DeviceFingerprintKey, DeviceFingerprint);
        Add(HWFingerprintKey, HWFingerprint);

        void Add(string key, string value)
        {
            if (value != "")
                ExtraStats.Add(key, value);
        }
    }

    /// <summary>The screen counts, not the window, which has any size.</summary>
    string Describe() => string.Join('_', DeviceInfo.Model, Display.Current.Width, Display.Current.Height, Screen.Dpi.ToString(CultureInfo.InvariantCulture),
        DeviceInfo.Processor, DeviceInfo.ProcessorCount, DeviceInfo.SystemMemory, DeviceChipset, DeviceDesign, DeviceBoard, DeviceInfo.GraphicsVendor,
        DeviceInfo.GraphicsName, DeviceInfo.GraphicsMemory).Replace(' ', '_').Replace(',', '_');

    public class MemStamp
    {
        public bool hasMeasurement;
        public int appMemoryUsageInKB;
        public float appMemoryUsageInMB;
    }
}
