/*
 * Collects figures about device, quality, memory, logging, textures, network and frames, each
 * group written by its own method into a map that the caller owns. The groups can be called
 * singly; PushSummaryToStorage runs six of them on a map of its own, adds the boot time and writes
 * the result as JSON. Most groups only read, but MemorySummary clears the tracked memory and
 * FrameTiming the recording, so a second call no longer finds the same measurements.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Puts all that the client knows of its device and of itself into one map of names and values. A later value replaces an earlier one.</summary>
public static class StatsAsDictionary
{
    /// <summary>
    /// DeviceFigures writes the summary under this name and sends the file of the same name, so
    /// both must use this constant.
    /// </summary>
    public const string SummaryFile = "hardware_profile.json";

    const int MaxValueLength = 128;
    const string lowMemoryModeKey = "low_memory_mode";
    const string bootTimeKey = "boot_time";
    const int BytesPerMB = 1 << 20;

    /// <summary>
    /// Used again by each PushSummaryToStorage call, and held by nothing else; the other methods
    /// see it only as their argument.
    /// </summary>
    static readonly Dictionary<string, object> _dataToPush = [];

    static Reporting Reporting => Hub.Reporting;
    static QualityManager Quality => QualityManager.Instance;

    /// <summary>Writes the whole map into a file of the data folder.</summary>
    /// <returns>Its path.</returns>
    public static string PushSummaryToStorage(string filename)
    {
        // QualityProfile leaves some keys out under the Auto setting. Without clearing, their
        // values from an earlier call would be written again.
        _dataToPush.Clear();
        HardwareProfile(_dataToPush);
        QualityProfile(_dataToPush);
        MemorySummary(_dataToPush);
        LoggingSummary(_dataToPush);
        TextureSummary(_dataToPush);
        NetworkSummary(_dataToPush);
        // The current time less the seconds that the clock has run gives the moment at which it
        // stood at zero: 1000 less 40 is 960. The fraction of the running time is cut off before
        // the subtraction.
        _dataToPush.TryAdd(bootTimeKey, (int)(Clock.Source.GetUtcNow().ToUnixTimeSeconds() - (long)Clock.RealTime));
        return new DiskAccessor("").WriteToDisk(JsonParse.ToJson(_dataToPush, true), filename);
    }

    public static void HardwareProfile(Dictionary<string, object> map)
    {
        var (native, hardware) = (NativeStatsWrapper.Instance, Reporting.HardwareStats);
        map["deviceType"] = "Desktop";
        // The quality setting stands before the model, so the same device gives different values
        // under different settings.
        map["deviceModel"] = $"{Quality.QualitySetting}_{DeviceInfo.Model}";
        map["deviceModelShort"] = hardware.DeviceModel;
        map["deviceChipset"] = native.DeviceChipset;
        map["deviceDesign"] = native.DeviceDesign;
        map["deviceBoard"] = native.DeviceBoard;
        map["deviceFingerprint"] = SafeTruncateValue(native.DeviceFingerprint);
        map["procType"] = DeviceInfo.Processor;
        map["procCount"] = DeviceInfo.ProcessorCount;
        map["systemMemSize"] = DeviceInfo.SystemMemory;
        map["systemMemBucket"] = hardware.DeviceMemoryBucketAsString;
        map["OS"] = DeviceInfo.OperatingSystem;
        map["OSShort"] = hardware.OSShortname;
        map["gfxMemSize"] = DeviceInfo.GraphicsMemory;
        map["gpu"] = DeviceInfo.GraphicsName;
        map["gfxDeviceVend"] = DeviceInfo.GraphicsVendor;
        map["ImageEffects"] = true;
        map["graphicsDeviceVersion"] = SafeTruncateValue(DeviceInfo.GraphicsVersion);
        map["screenDPI"] = Screen.Dpi;
        map["screenWidth"] = Screen.Width;
        map["screenHeight"] = Screen.Height;
    }

    public static void QualityProfile(Dictionary<string, object> map)
    {
        var (quality, analyzer) = (Quality, Quality.HardwareAnalyzer);
        map["MatchedGPUVendor"] = analyzer.MatchedGPUBoard;
        map["MatchedGPUID"] = analyzer.MatchedGPUID;
        map["MatchedGPUChip"] = analyzer.MatchedGPUChip;
        map["QualityOverrideMatch"] = analyzer.QualityOverrideMatch;
        map["DetectedTier"] = quality.DetectedGraphicsTier.ToString();
        map["QualityRule"] = analyzer.DecidingQualityRule.ToString();
        // Under Auto the map gets no chosen quality, low memory mode or resolution. The detected
        // tier and the rule above are written in either case, so a reader must expect the later
        // keys to be absent.
        if (quality.QualitySetting == QualityManagerSetting.Auto)
            return;

        map["device_quality"] = quality.QualitySetting.ToString();
        map[lowMemoryModeKey] = quality.IsLowMemoryDevice;
        // The same setting as device_quality, but as the enum value instead of its text.
        map["qualitySetting"] = quality.QualitySetting;
        map["chosenResolution"] = quality.ResolutionScale;
    }

    /// <summary>Takes the last measurement of the memory with it.</summary>
    public static void MemorySummary(Dictionary<string, object> map)
    {
        var native = NativeStatsWrapper.Instance;
        map["MonoHeapReservedInMB"] = native.MonoHeapReservedInMB;
        map["MonoHeapUsageInMB"] = native.MonoHeapUsedInMB;
        map["AppReservedInMB"] = native.AppReservedInMB;
        map["AppUsedInKB"] = (float)native.LastTrackedMemory.appMemoryUsageInKB;
        // One value under two names; whoever changes it must keep both keys equal.
        map["AppUsedInMB"] = map["MemoryUsageInMB"] = native.LastTrackedMemory.appMemoryUsageInMB;
        map["HasMemoryMeasures"] = native.LastTrackedMemory.hasMeasurement;
        // Must stay last, because the three measurements above are read from what this clears.
        native.ClearTrackedMemory();
    }

    public static void LoggingSummary(Dictionary<string, object> map)
    {
        var logged = Reporting.LoggingStats;
        map["LogErrorCount"] = logged.ErrorsCount;
        map["LogExceptCount"] = logged.ExceptionsCount;
        map["LogMsgCount"] = logged.MsgCount;
    }

    public static void TextureSummary(Dictionary<string, object> map)
    {
        map["TextureCount"] = Reporting.TextureStats.TexturesCount;
        map["TextureGuessedMB"] = Reporting.TextureStats.GuessTextureMemoryUsageInMB;
    }

    public static void NetworkSummary(Dictionary<string, object> map)
    {
        // The cast comes before the division, so that parts of a megabyte survive: 1,572,864 bytes
        // give 1.5, where whole numbers would give 1.
        map["WWWDownMB"] = (float)Reporting.NetworkingStats.WwwRequestDownloadedBytes / BytesPerMB;
        map["WWWReqCount"] = Reporting.NetworkingStats.WwwRequestsCount;
    }

    /// <summary>Adds the figures, and ends with an empty recording.</summary>
    /// <param name="map">Gets the values.</param>
    /// <param name="hitchThreshold">So many times the average is a hitch.</param>
    public static void FrameTiming(Dictionary<string, object> map, float hitchThreshold)
    {
        var frames = Reporting.FrameTimings;
        // The average is needed first, since a hitch is measured against it: with an average of
        // 0.02 and a threshold of 2, the limit is 0.04.
        var average = frames.FrameTimeMeasures.CalculateAvg();
        frames.FrameTimeMeasures.CalculateHitches(average, hitchThreshold, out var worst, out var count);
        map["HasFrameMeasures"] = frames.HasRecording;
        map["TotalFrameTimeAvg"] = frames.TotalTimes.CalculateAvg();
        map["RenderFrameTimeAvg"] = frames.RenderTimes.CalculateAvg();
        map["ScriptFrameTimeAvg"] = frames.ScriptTimes.CalculateAvg();
        map["FrameTimeAvg"] = average;
        // An average of zero, as with nothing recorded, gives 0 instead of a division by zero;
        // 0.02 gives 50.
        map["avg_fps"] = average == 0 ? 0 : 1 / average;
        map["HitchCount"] = count;
        // Multiplies by a thousand and cuts, without rounding, to one decimal: 0.03456 becomes 345
        // and then 34.5.
        map["WorstHitch"] = (int)(worst * 10_000) / 10f;
        // Comes after all the reading, so that the next recording starts empty and the figures
        // here are complete.
        frames.ClearRecording();
    }

    public static void AproxFPS(Dictionary<string, object> map)
    {
        // Frames per second as one over the length of a frame: 0.02 seconds give 50. The smoothed
        // length gives a steadier figure than that of the last frame.
        map["AproxFPSSmoothed"] = 1 / Clock.SmoothDelta;
        map["AproxFPSDelta"] = 1 / Clock.Delta;
    }

    /// <summary>
    /// Min keeps the range inside the text: 40 letters stay as they are, 300 are cut to 128. A
    /// fixed end of 128 would throw for shorter texts.
    /// </summary>
    static string SafeTruncateValue(string value) => value[..Math.Min(value.Length, MaxValueLength)];
}
