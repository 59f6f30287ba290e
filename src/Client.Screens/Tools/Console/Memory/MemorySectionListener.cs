using System;
using System.Collections.Generic;
using LogLevel = Vantro.Log.LogLevel;

namespace Vantro.Client.Tools;

/// <summary>Measures the memory whenever a section has come, reports it, and compares it with what that section used to take.</summary>
public class MemorySectionListener : MonoSingleton<MemorySectionListener>
{
    const float _eventCooldown = 30;
    const int BytesPerMB = 1 << 20;

    double _lastEventTime;
    long _peakNativeMeasure;
    long _previousPeakNativeMeasure;
    bool _hitNewPeakMemory;
    bool _receivedMemoryWarning;
    bool _hwProfileSynced;
    MemorySectionReference? _memorySectionReference;

    /// <summary>A new peak; to developers every sample.</summary>
    public static HubEvent<MemoryProfileSampleKey, MemoryProfileSampleValue> SampleRecordedEvent;

    public MemoryTrackingConfig MemoryTrackingConfig { get; } = new();

    /// <summary>All of this run, by section.</summary>
    public MemoryProfileSampleGroup Samples { get; } = new();
    public MemoryProfileSampleKey PeakSampleKey { get; private set; }
    public MemoryProfileSampleValue PeakSampleValue { get; private set; }

    /// <summary>What is wrong with the last sample. Nothing is measured as long as it is shown.</summary>
    public string ErrorString => _memorySectionReference?.ErrorString ?? "";
    public bool DisplayError => ErrorString != "";
    static SectionManager Sections => Hub.SectionManager;

    static bool IsDue(double since) => Clock.Time - since >= _eventCooldown;

    protected override void Initialize()
    {
        if (MemoryTrackingConfig is { InternalBuild: true, InstrumentedRun: false })
            _memorySectionReference = new MemorySectionReference();
        PlatformEvents.PlatformConfigUpdatedEvent += OnPlatformConfigUpdatedEvent;
        LifecycleManagerEvents.DidReceiveMemoryWarningEvent += LowMemoryCallback;
    }

    public void SetEnabled(bool enabled)
    {
        Sections.OnEnterSection -= OnEnterSection;
        MemoryTrackingConfig.TrackingEnabled = enabled;
        if (enabled)
            Sections.OnEnterSection += OnEnterSection;
    }

    /// <summary>Tells of the highest sample so far, which the event has told of before somebody listened.</summary>
    public void RefreshLastSample(Action<MemoryProfileSampleKey, MemoryProfileSampleValue>? handler) => handler?.Invoke(PeakSampleKey, PeakSampleValue);

    /// <summary>From now on this run is what later ones are compared with.</summary>
    public void KeepAsBaseline() => _memorySectionReference?.Keep(Samples);

    public void RecordSample(MemoryProfileSampleKey key, MemoryProfileSampleValue value)
    {
        Samples.AddSample(key, value);
        if (MemoryTrackingConfig.PlatformLoggerEnabled)
        {
            var one = new MemoryProfileSampleGroup();
            one.AddSample(key, value);
            PlatformLogger.Log(LogLevel.Debug, "MemoryOutput:" + one.ToJson());
        }

        if (value.UsedNative > _peakNativeMeasure)
        {
            (_peakNativeMeasure, _hitNewPeakMemory) = (value.UsedNative, true);
            (PeakSampleKey, PeakSampleValue) = (key, value);
        }

        if (TakeTurn())
            SendAnalyticsEvent(key, value);
        if (_hitNewPeakMemory)
            SampleRecordedEvent.Raise(key, value);
    }

    void OnPlatformConfigUpdatedEvent()
    {
        var features = GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig;
        SetEnabled(MemoryTrackingConfig.InternalBuild || features?.TrackMemoryInRelease != false);
        if (_memorySectionReference != null && features != null)
            _memorySectionReference.BaselineMult = features.BaselineMultiplier;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && !DisplayError)
            Evaluate(status.CurrentSection, phase);
        return CheckFeedback.Ignore;
    }

    void Evaluate(SectionID section, SectionEnterPhases phase)
    {
        var key = new MemoryProfileSampleKey();
        var value = new MemoryProfileSampleValue();
        key.Populate(section, phase);
        value.Populate(MemoryTrackingConfig);
        RecordSample(key, value);
        _memorySectionReference?.CompareAgainstReference(key, value);
        if (MemoryTrackingConfig.ManualTesting)
            _memorySectionReference?.CompareAgainstThreshold(value);
    }

    /// <summary>A warning that wasn't reported yet stays the one that is.</summary>
    void LowMemoryCallback()
    {
        if (_receivedMemoryWarning)
            return;
        (_previousPeakNativeMeasure, _peakNativeMeasure, _receivedMemoryWarning) = (_peakNativeMeasure, 0, true);
    }

    /// <summary>Players tell of new peaks, and not too often.</summary>
    bool TakeTurn()
    {
        if (MemoryTrackingConfig.InternalBuild)
            return true;
        if (!MemoryTrackingConfig.TrackingNativeMemory || !_hitNewPeakMemory || !IsDue(_lastEventTime))
            return false;
        _hitNewPeakMemory = false;
        return true;
    }

    void SendAnalyticsEvent(MemoryProfileSampleKey key, MemoryProfileSampleValue value)
    {
        _lastEventTime = Clock.Time;
        var trackData = new Dictionary<string, object?>
        {
            ["section_id"] = key.SectionID,
            ["enter_phase"] = (int)key.EnterPhase + 1,
            ["device_quality"] = QualityManager.Instance.QualitySetting.ToString(),
            ["low_memory_mode"] = key.LowMemoryMode,
            ["module_count"] = key.ModuleCount,
            ["debug"] = key.Debug,
            ["interior_loaded"] = key.InteriorLoaded
        };
        if (_receivedMemoryWarning)
        {
            trackData["received_warning"] = true;
            trackData["previous_peak"] = _previousPeakNativeMeasure;
            (_previousPeakNativeMeasure, _receivedMemoryWarning) = (0, false);
        }

        if (MemoryTrackingConfig.CleanupAssets)
            trackData["cleanup_assets"] = true;
        if (MemoryTrackingConfig.ManualTesting && !_hwProfileSynced)
        {
            // What was measured says little without the machine on which it was.
            StatsAsDictionary.PushSummaryToStorage(StatsAsDictionary.SummaryFile);
            _hwProfileSynced = true;
        }

        if (MemoryTrackingConfig.TrackingNativeMemory)
            trackData["used_native"] = value.UsedNative;
        if (key.Debug)
        {
            trackData["used_total"] = value.UsedTotal / BytesPerMB;
            trackData["mono_used_total"] = value.MonoUsedTotal / BytesPerMB;
            trackData["graphics_driver"] = value.GraphicsDriver / BytesPerMB;
        }

        AnalyticsPackage.AnalyticsEventApi?.TrackCustomEvent("memory_sampled", trackData, EventPriority.High);
    }
}
