/*
 * Keeps a running total of bytes that callers raise and lower, and compares it with the limit from
 * QualityManager. Reaching the limit sets IsSectionThresholdExceeded and raises the event once;
 * falling below it clears the flag, so that the next crossing is reported again. The platform
 * config can switch the checks off and on, but the total is kept either way. Callers have to give
 * back the same size they added, or the total drifts.
 */
using System;

namespace Vantro.Orvex.Navigation.Managers;

/// <summary>Adds up the memory of the ships that a system shows, and says when the device has no room for more.</summary>
public sealed class SystemSectionMemoryManager : IDisposable
{
    const long NoThreshold = -1;
    const long BytesInMegabyte = 1048576;

    static SystemSectionMemoryManager? _instance;

    SystemSectionMemoryManager()
    {
        // The flag starts as true, so this first call sees no change from off to on and runs no
        // check from within the constructor.
        UpdateThresholdChecksEnabledFlag();
        PlatformEvents.PlatformConfigUpdatedEvent += UpdateThresholdChecksEnabledFlag;
    }

    public static SystemSectionMemoryManager Instance => _instance ??= new SystemSectionMemoryManager();

    public HubEvent SectionMemoryThresholdReachedEvent;

    public long TotalSectionMemoryInBytes { get; private set; }
    public bool ThresholdChecksEnabled { get; private set; } = true;

    /// <summary>Whether there is too much, until enough was freed again.</summary>
    public bool IsSectionThresholdExceeded { get; private set; }

    public void IncreaseRuntimeUsage(long runtimeSizeInBytes)
    {
        TotalSectionMemoryInBytes += runtimeSizeInBytes;
        DoSectionMemoryThresholdCheck();
    }

    public void DecreaseRuntimeUsage(long runtimeSizeInBytes)
    {
        TotalSectionMemoryInBytes -= runtimeSizeInBytes;
        // The &= can only clear the flag, never set it. With a limit of 100, going from 120 to 100
        // keeps it and going to 99 clears it.
        IsSectionThresholdExceeded &= TotalSectionMemoryInBytes >= QualityManager.Instance.SystemViewMemoryThresholdBytes;
    }

    public void DoSectionMemoryThresholdCheck()
    {
        var threshold = QualityManager.Instance.SystemViewMemoryThresholdBytes;
        if (!ThresholdChecksEnabled || threshold == NoThreshold || IsSectionThresholdExceeded || TotalSectionMemoryInBytes < threshold)
            return;

        Debug.LogErrorFormat("{0}:: System View Section Memory Threshold Exceeded! Section Memory: {1:0.##}mb. Threshold: {2:0.##}mb",
            nameof(SystemSectionMemoryManager), TotalSectionMemoryInBytes / BytesInMegabyte, threshold / BytesInMegabyte);
        // Set before the event is raised, so a listener that adds memory can't raise it again, and
        // one that frees enough leaves the flag cleared.
        IsSectionThresholdExceeded = true;
        TriggerSectionMemoryThresholdReachedEvent();
    }

    public void TriggerSectionMemoryThresholdReachedEvent() => SectionMemoryThresholdReachedEvent.Raise();

    public void UpdateThresholdChecksEnabledFlag()
    {
        var wasEnabled = ThresholdChecksEnabled;
        if (GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig is { } features)
        {
            ThresholdChecksEnabled = features.SystemMemoryThresholdEnabled;
        }
        else
        {
            ThresholdChecksEnabled = true;
            Debug.LogErrorFormat("{0}::UpdateThresholdChecksEnabledFlag - Unable to get Platform Configs. Setting ThresholdChecksEnabled to true",
                nameof(SystemSectionMemoryManager));
        }

        // The total went on counting while the checks were off, so it may be over the limit
        // already.
        if (ThresholdChecksEnabled && !wasEnabled)
            DoSectionMemoryThresholdCheck();
    }

    public void Dispose()
    {
        SectionMemoryThresholdReachedEvent = default;
        PlatformEvents.PlatformConfigUpdatedEvent -= UpdateThresholdChecksEnabledFlag;
    }
}
