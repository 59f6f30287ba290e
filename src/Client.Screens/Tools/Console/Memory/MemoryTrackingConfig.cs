namespace Vantro.Client.Tools;

/// <summary>What is done with the samples. Players' copies tell nobody, as they don't measure what the system counts.</summary>
public class MemoryTrackingConfig
{
    const string EnableManualTrackingKey = "native_tracking_enabled";

    /// <summary>Each sample is logged too.</summary>
    public bool PlatformLoggerEnabled { get; set; } = DeveloperTools.AreOn;

    /// <summary>Each sample is told, and not only a new peak.</summary>
    public bool InternalBuild { get; set; } = DeveloperTools.AreOn;
    public bool TrackingNativeMemory { get; set; } = DeveloperTools.AreOn;

    /// <summary>The platform decides it.</summary>
    public bool TrackingEnabled { get; set; }

    /// <summary>A run that others measure: nothing is compared.</summary>
    public bool InstrumentedRun { get; set; }
    public bool InstrumentedCleanup { get; set; }

    /// <summary>Whether a developer watches the memory while playing.</summary>
    public bool ManualTesting
    {
        get => Preferences.GetInt(EnableManualTrackingKey) == 1;
        set
        {
            if (InternalBuild && TrackingNativeMemory)
                Preferences.SetInt(EnableManualTrackingKey, value ? 1 : 0);
        }
    }

    public bool CleanupAssets => InstrumentedCleanup || ManualTesting;
}
