using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>
/// Knows how much the device can take and sets the client up for it. The level comes from the server's rules once, and is the
/// player's from then on.
/// </summary>
public partial class QualityManager
{
    const string PlayerChosenQualityPrefsKey = "QualityManager/PlayerChosenQuality";
    const string DetectedQualityPrefsKey = "QualityManager/DetectedQuality";
    const string _lowMemoryModeKey = "LowMemoryModeEnabled";
    const string ShaderKeywordPrefix = "SHADER_";
    const string SplitAlphaKeyword = "ETC1_EXTERNAL_ALPHA";
    const int ShaderLOD = 500;
    const int NoThreshold = -1;

    static QualityManager? _instance;

    CrashStatus? _crashStatusToPost;
    bool _isLowMemoryDevice;

    /// <summary>What the full screen had before a lower level made it coarser. Null while none has: a display may offer more than the desktop's own size.</summary>
    Resolution? _fullSize;

    public static QualityManager Instance => _instance ??= new QualityManager();
    public static bool Initialized => _instance != null;

    /// <summary>Forces care, whatever the device has.</summary>
    public static bool ForceLowMemoryMode
    {
        get => Preferences.GetInt(_lowMemoryModeKey) == 1;
        set => Preferences.SetInt(_lowMemoryModeKey, value ? 1 : 0);
    }

    public static int SettingsLength => Enum.GetValues<QualityManagerSetting>().Length;
    public static int SystemViewCacheAmount => Level is QualityManagerSetting.LD or QualityManagerSetting.MD ? 0 : 5;

    /// <summary>How many objects pools may make in a frame.</summary>
    public static int PoolInstatiationCountPerFrame => Level switch { QualityManagerSetting.HD => 6, QualityManagerSetting.MD => 5, _ => 4 };

    public HardwareAnalyzer HardwareAnalyzer { get; } = new();
    public HashSet<string> ShaderKeywords { get; } = new();
    public QualityResolutionOverride ResolutionOverride { get; private set; }

    /// <summary>Megabytes in use above which sections let go of their assets; -1 for never.</summary>
    public int UnloadThreshold { get; private set; } = NoThreshold;

    public long SystemViewMemoryThresholdBytes { get; private set; }
    public float ResolutionScale { get; private set; } = 1;

    /// <summary>What the graphics card was taken for before the level changed that.</summary>
    public GraphicsTier DetectedGraphicsTier { get; private set; }

    public Resolution DeviceResolution => Settings.GetSetting<ResolutionUserSetting>().Get();
    public bool IsLowMemoryDevice => _isLowMemoryDevice || ForceLowMemoryMode;
    public bool AllowPreload => !IsLowMemoryDevice;
    public bool AllowPreInstantiate => !IsLowMemoryDevice;

    /// <summary>The asset bundles of this level.</summary>
    public string BundleVariant => GetBundleVariantForSetting(QualitySetting);

    public QualityManagerSetting QualitySetting
    {
        get => Level;
        set => GameSettingsManager.QualitySetting.Set(value);
    }

    static QualityManagerSetting Level => GameSettingsManager.QualitySetting.Get();
    static NativeStatsWrapper Stats => NativeStatsWrapper.Instance;
    static GameSettingsManager Settings => GameSettingsManager.Instance;

    /// <summary>Prepares textures that keep their transparency in a second one.</summary>
    public static void SetupSplitAlpha()
    {
        Shader.GlobalKeywords.Add(SplitAlphaKeyword);
        Instance.ShaderKeywords.Add(SplitAlphaKeyword);
    }

    public string GetBundleVariantForSetting(QualityManagerSetting setting) => setting.ToString().ToLowerInvariant();

    /// <summary>The login has the server's rules.</summary>
    public void SetQualityConfig(QualityConfig qualityConfig)
    {
        SettingsConfig config = ResolveSettingsConfig(qualityConfig);
        UnloadThreshold = HardwareAnalyzer.CheckUnloadThreshold(DeviceInfo.SystemMemory, IsLowMemoryDevice);
        Hub.DownloadCacheManager.RefreshImageLimit();
        // The settings exist from here on, the level among them.
        _ = Settings;
        QualitySetting = config.Quality;
        ResolutionOverride = config.Resolution;
        UpdateQualitySetting();
        PostAnalytics();
    }

    /// <summary>The player decided, or was asked.</summary>
    public void SetPlayerChosenQuality(QualityManagerSetting setting)
    {
        SetAndUpdateQualitySetting(setting);
        Preferences.SetInt(PlayerChosenQualityPrefsKey, (int)setting);
        Preferences.Save();
        Hub.AssetBundles.AssetBundleManager.ActiveVariants = (AssetBundleVariants)BundleVariant;
    }

    public void SetAndUpdateQualitySetting(QualityManagerSetting setting)
    {
        QualitySetting = setting;
        UpdateQualitySetting();
    }

    public bool MemoryUsageWithinLimit()
    {
        Stats.TrackMemory();
        return UnloadThreshold == NoThreshold || Stats.LastTrackedMemory.appMemoryUsageInKB / 1024f < UnloadThreshold;
    }

    public void SetCrashStatus(CrashStatus status) => _crashStatusToPost = status;

    public void PostAnalytics()
    {
        NativeStatsWrapper native = Stats;
        Hub.AnalyticsSystem.PostHardwareDetectedEvent(AnalyticsTarget.Both, HardwareAnalyzer.MatchedGPUID, HardwareAnalyzer.MatchedGPUChip, Level.ToString(),
            native.DeviceChipset, native.DeviceBoard, native.DeviceDesign);
        if (_crashStatusToPost is not { } crash)
            return;
        Hub.AnalyticsSystem.PostCrashStatusEvent(AnalyticsTarget.Both, UnloadThreshold, crash.CrashDetected, crash.NumWarnings, crash.PeakMBUsed,
            crash.LowMemoryWarningTime, crash.RunningTime, crash.SessionTime);
        _crashStatusToPost = null;
    }

    /// <summary>A level that is stored counts; otherwise the rules do.</summary>
    SettingsConfig ResolveSettingsConfig(QualityConfig qualityConfig)
    {
        var config = new SettingsConfig();
        if (qualityConfig == null)
            return config;
        HardwareAnalyzer.QualityConfig = qualityConfig;
        try
        {
            if (Level == QualityManagerSetting.Auto)
                config = HardwareAnalyzer.DetectQuality();
            else
                config.Quality = Level;
            _isLowMemoryDevice = DeviceInfo.SystemMemory < HardwareAnalyzer.LowDeviceMemoryThreshold || HardwareAnalyzer.IsDeviceInLowMemoryList;
        }
        catch (Exception exception) when (exception is NullReferenceException or ArgumentNullException)
        {
            // Rules that lack a part must not keep the player out.
            config.Quality = QualityManagerSetting.LD;
        }
        RumSdkController.SetAppAttribute("zelk.quality.is_low_memory", IsLowMemoryDevice);
        return config;
    }
}
