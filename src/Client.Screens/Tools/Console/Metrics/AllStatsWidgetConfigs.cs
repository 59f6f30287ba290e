/*
 * Sets the label, the bar maximum and the highest tolerable value of each number that gets a
 * widget. The constructor fills All, and StatsGridController walks it at its start to make one
 * widget per entry, after putting its own memory limits in place. StatsGridMetricCapturer then
 * sends values by the same StatsType. A type without an entry gets no widget, and values sent for
 * it are dropped.
 */
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>All numbers that are watched, in the order in which they are shown.</summary>
public class AllStatsWidgetConfigs
{
    public enum StatsType
    {
        TotalMemory, TexturesCount, TexturesRAMUsage, AssetBundlesLoadedCount, AssetBundlesLoadingCount, AssetBundlesUnloadingCount,
        AssetBundlesRAMUsage, ObjectCount, MeshCount, MaterialCount, BehaviourCount, AnimClipsCount, AudioClipsCount, AssetBundleCount,
        AssetBundleRequestCount, AnimatorCount, CanavasRendererCount, RectTransformCount, ShaderCount, FontCount, SpriteCount,
        ParticleSystemCount, CameraCount, GameObjectCount, LoggedExceptionsCount, LoggedErrorCount, WWWCacheOccupied, WWWDownloadedMBs,
        WWWAvgDownloadSpeedKBs
    }

    /// <summary>
    /// Open for changes, but StatsGridController copies the numbers into its widgets when it
    /// starts, so a later change here doesn't reach them.
    /// </summary>
    public readonly Dictionary<StatsType, StatsWidgetConfig> All = [];

    public AllStatsWidgetConfigs()
    {
        // The 370 is replaced by the device's system memory before the widget is made, and the 150
        // of TexturesRAMUsage by 0.3 times that memory.
        Add(StatsType.TotalMemory, "Total Mem", 700, 370);
        Add(StatsType.TexturesCount, "# Textures", 1800, 1300);
        Add(StatsType.TexturesRAMUsage, "~TextureRAM", 500, 150);
        // With 16 and 4, four loading bundles are still fine and five are too many; the limit line
        // stands at a quarter of the bar range.
        Add(StatsType.AssetBundlesLoadingCount, "# AssetB Loading", 16, 4);
        Add(StatsType.AssetBundlesLoadedCount, "# AssetB Loaded", 400, 350);
        Add(StatsType.AssetBundlesUnloadingCount, "# AssetB Unloading", 20, 4);
        Add(StatsType.ObjectCount, "# Objects", 200000, 170000);
        Add(StatsType.MeshCount, "# Meshes", 1000, 800);
        Add(StatsType.MaterialCount, "# Materials", 5000, 4000);
        Add(StatsType.BehaviourCount, "# Behav", 1000, 800);
        Add(StatsType.AnimClipsCount, "# AnimClip", 1000, 800);
        Add(StatsType.AudioClipsCount, "# AudioClip", 1000, 800);
        Add(StatsType.AssetBundleCount, "# Bundle", 1000, 800);
        Add(StatsType.AssetBundleRequestCount, "# BundReq", 10, 5);
        Add(StatsType.AnimatorCount, "# Animator", 3200, 2500);
        Add(StatsType.CanavasRendererCount, "# CanvRend", 18000, 13500);
        Add(StatsType.RectTransformCount, "# RectTrans", 30000, 22000);
        Add(StatsType.ShaderCount, "# Shaders", 700, 200);
        Add(StatsType.FontCount, "# Fonts", 50, 35);
        Add(StatsType.SpriteCount, "# Sprites", 1000, 800);
        Add(StatsType.ParticleSystemCount, "# Particle", 500, 150);
        Add(StatsType.CameraCount, "# Cams", 300, 150);
        Add(StatsType.GameObjectCount, "# GOs", 8000, 5000);
        Add(StatsType.LoggedExceptionsCount, "# Exceptions", 50, 5);
        Add(StatsType.LoggedErrorCount, "# Errors", 100, 10);
        Add(StatsType.WWWCacheOccupied, "WWWCache", 2000, 1000);
        Add(StatsType.WWWDownloadedMBs, "WWW DL MBs", 2000, 300);
        Add(StatsType.WWWAvgDownloadSpeedKBs, "WWW Avg KB/s", 500, 400);
    }

    void Add(StatsType type, string label, float barMaximum, float tolerance) => All.Add(type, new StatsWidgetConfig
    {
        StatsTypeID = type, MainLabel = label, MaxBarDisplayValue = barMaximum, MaxTolerableValue = tolerance
    });
}
