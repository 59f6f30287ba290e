/*
 * Turns facts about the device and a supplied configuration into a quality level and memory
 * limits. DetectQuality gathers the facts and passes them to DetectQualityForHardware, which walks
 * the rules in order and then falls back on memory and the configured default. The same rule
 * matcher serves the memory rules behind the unload threshold. QualityConfig must be set before
 * detection: without it an untouched SettingsConfig comes back, and the memory limits come from
 * the constants.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>Chooses a quality level by the server's rules and what is known of the device.</summary>
public class HardwareAnalyzer
{
    /// <summary>
    /// Marks a threshold as not set: in the RAM configuration it turns that test off, and as an
    /// unload threshold it means no limit.
    /// </summary>
    const int RAMThresholdNone = -1;
    const int DefaultLowMemoryModeThreshold = 1536;
    /// <summary>
    /// Used only while there is no QualityConfig; the caller's low-memory flag chooses between this
    /// and the next one.
    /// </summary>
    const int DefaultLowMemUnloadThreshold = 449;
    const int DefaultHighMemUnloadThreshold = 1249;

    public float NoExceedMemoryThreshold { get; set; }
    public string MatchedGPUID { get; set; } = "";
    public string MatchedGPUChip { get; set; } = "";
    public string MatchedGPUBoard { get; set; } = "";
    /// <summary>
    /// Holds the type of the last rule that matched, even if that rule gave Auto and the memory
    /// decided the level. Without a match it stays as it was.
    /// </summary>
    public RuleType DecidingQualityRule { get; set; } = RuleType.GPU;
    public string QualityOverrideMatch { get; set; } = "(None)";
    public QualityConfig? QualityConfig { get; set; }

    /// <summary>Megabytes; less than that means care.</summary>
    public int LowDeviceMemoryThreshold => QualityConfig == null ? DefaultLowMemoryModeThreshold : QualityConfig.RAMConfig.LowMemoryModeThreshold;

    public bool IsDeviceInLowMemoryList => false;

    public SettingsConfig DetectQuality()
    {
        NoExceedMemoryThreshold = RAMThresholdNone;
        NativeStatsWrapper native = NativeStatsWrapper.Instance;
        return DetectQualityForHardware(DeviceInfo.Model, DeviceInfo.GraphicsName, native.DeviceBoard, native.DeviceChipset, DeviceInfo.GraphicsVersion,
            DeviceInfo.SystemMemory);
    }

    /// <summary>The first rule that names a level decides, then the memory, then the default.</summary>
    public SettingsConfig DetectQualityForHardware(string deviceModel, string gfxDeviceName, string deviceBoard, string deviceChipset, string apiVersion,
        int deviceRam)
    {
        var result = new SettingsConfig();
        if (QualityConfig == null)
            return result;
        foreach (RuleConfig rule in QualityConfig.Rules)
        {
            // Only a level other than Auto ends the search. A matching rule with Auto lets the
            // next ones try, and its resolution and unload threshold last until another match
            // replaces them. If none does, they are returned together with a level taken from the
            // memory or the default.
            if (result.Quality != QualityManagerSetting.Auto)
                break;
            if (!CheckRuleConfig(rule, deviceModel, gfxDeviceName, deviceBoard, deviceChipset, apiVersion))
                continue;
            (MatchedGPUID, MatchedGPUChip, MatchedGPUBoard) = (gfxDeviceName, deviceChipset, deviceBoard);
            DecidingQualityRule = rule.RuleType;
            // A copy: what is added below must not change the rule.
            result = new SettingsConfig { Quality = rule.Settings.Quality, Resolution = rule.Settings.Resolution, UnloadThreshold = rule.Settings.UnloadThreshold };
        }
        if (result.Quality == QualityManagerSetting.Auto)
            result.Quality = CheckDeviceMemory(deviceRam, QualityConfig.RAMConfig);
        if (result.Quality == QualityManagerSetting.Auto)
            result.Quality = QualityConfig.DefaultQuality;
        return result;
    }

    /// <summary>
    /// The rule's type picks both the device fact and the way to compare it. A type not listed here
    /// matches nothing, so its rule is skipped.
    /// </summary>
    public static bool CheckRuleConfig(RuleConfig rule, string deviceModel, string gfxDeviceName, string deviceBoard, string deviceChipset, string apiVersion) =>
        rule.RuleType switch
        {
            RuleType.DeviceModel => CheckRuleOptions(rule.Options, deviceModel, EndsWithValidator),
            RuleType.GPU => CheckRuleOptions(rule.Options, gfxDeviceName, EqualValidator),
            RuleType.APIVersion => CheckRuleOptions(rule.Options, apiVersion, StartsWithValidator),
            RuleType.Chipset => CheckSplitRuleOptions(rule.Options, gfxDeviceName, deviceBoard, deviceChipset),
            _ => false,
        };

    /// <summary>
    /// One fitting option is enough; an empty list fits no device.
    /// </summary>
    public static bool CheckRuleOptions(List<string> options, string deviceValue, Func<string, string, bool> validator) =>
        options.Exists(option => validator(deviceValue, option));

    /// <summary>An option lists values by commas; an empty one fits all.</summary>
    public static bool CheckSplitRuleOptions(List<string> options, params string[] deviceValues) => options.Exists(option =>
    {
        // Position counts: graphics name, board, chipset. "A,,C" accepts any board, "A" tests the
        // graphics name alone because Zip stops at the shorter side, and a fourth part rules the
        // option out.
        string[] parts = option.Split(',', StringSplitOptions.TrimEntries);
        return parts.Length <= deviceValues.Length && parts.Zip(deviceValues, (part, value) => part == "" || part == value.Trim()).All(fits => fits);
    });

    public static bool EqualValidator(string deviceValue, string option) => deviceValue == option;
    public static bool EndsWithValidator(string deviceValue, string option) => option.EndsWith(deviceValue, StringComparison.Ordinal);
    public static bool StartsWithValidator(string deviceValue, string option) => deviceValue.StartsWith(option, StringComparison.Ordinal);

    /// <summary>
    /// HD is tested first and includes its bound, while LD excludes its own. With HD at 4096 and LD
    /// at 2048, 4096 gives HD, 2047 gives LD, and 2048 gives Auto, which leaves the choice to the
    /// default level.
    /// </summary>
    public static QualityManagerSetting CheckDeviceMemory(int deviceRam, RAMConfig ramConfig) =>
        ramConfig.QualityThresholdHD != RAMThresholdNone && deviceRam >= ramConfig.QualityThresholdHD ? QualityManagerSetting.HD
        : ramConfig.QualityThresholdLD != RAMThresholdNone && deviceRam < ramConfig.QualityThresholdLD ? QualityManagerSetting.LD
        : QualityManagerSetting.Auto;

    /// <summary>
    /// Rounds up to the next bucket: 3000 falls into mb3072, and everything above 6144 into mb8192.
    /// </summary>
    public static MemoryBucket GetMemoryBucket(long memory) => memory switch
    {
        <= 1024 => MemoryBucket.mb1024,
        <= 2048 => MemoryBucket.mb2048,
        <= 3072 => MemoryBucket.mb3072,
        <= 4096 => MemoryBucket.mb4096,
        <= 6144 => MemoryBucket.mb6144,
        _ => MemoryBucket.mb8192,
    };

    /// <summary>Megabytes in use above which sections let go of their assets; -1 for never.</summary>
    public int CheckUnloadThreshold(int memorySize, bool isLowMemoryDevice) =>
        QualityConfig != null ? CheckUnloadThreshold(memorySize, QualityConfig)
        : isLowMemoryDevice ? DefaultLowMemUnloadThreshold : DefaultHighMemUnloadThreshold;

    public static int CheckUnloadThreshold(int memorySize, QualityConfig qualityConfig)
    {
        NativeStatsWrapper native = NativeStatsWrapper.Instance;
        RuleConfig? rule = qualityConfig.MemoryRules?.Find(rule => CheckRuleConfig(
            rule, DeviceInfo.Model, DeviceInfo.GraphicsName, native.DeviceBoard, native.DeviceChipset, DeviceInfo.GraphicsVersion));
        // A matching rule wins outright, even with -1; the table below is then not consulted.
        if (rule != null)
            return rule.Settings.UnloadThreshold;
        MemoryBucket bucket = GetMemoryBucket(memorySize);
        // Only the exact bucket counts. A device with 3000 MB looks for mb3072, and if that entry
        // is missing it gets -1, not a neighbour's value.
        return qualityConfig.AndroidNativeMemoryThresholds?.Find(entry => entry.memoryBucket == bucket)?.UnloadThreshold ?? RAMThresholdNone;
    }
}
