using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>The memory that the game takes now, and what each section took when it came.</summary>
public sealed class MemoryFigures : Behaviour
{
    const double Pace = 1;

    [Stored] FigureLines _now;
    [Stored] FigureLines _sections;
    [Stored] Label _watching;
    [Stored] Label _note;

    double _nextLook;
    string _most = "";

    static MemorySectionListener Listener => MemorySectionListener.Instance;

    protected override void OnEnabled()
    {
        Hear(ref MemorySectionListener.SampleRecordedEvent, OnSampleRecorded);
        _nextLook = 0;
        _note.Text = "";
        Listener.RefreshLastSample(OnSampleRecorded);
        SayWhetherWatched();
    }

    protected override void OnUpdate()
    {
        if (Clock.RealTime < _nextLook)
            return;

        _nextLook = Clock.RealTime + Pace;
        var native = NativeStatsWrapper.Instance;
        _now.Show(
        [
            ("The game, as the system counts it", $"{native.AppRealMemUsedInMB:N0} MB"),
            ("Objects of the runtime", $"{native.MonoHeapUsedInMB:N0} of {native.MonoHeapReservedInMB:N0} MB"),
            ("The most so far", _most),
            ("Free on the device", $"{native.AppMemoryFreeInMB:N0} MB"),
            ("Something large may be loaded", native.NativeStats.SafeToAlloc ? "yes" : "no")
        ]);
    }

    /// <summary>Warnings stand over the game while the memory is watched.</summary>
    public void ToggleWatching()
    {
        Listener.MemoryTrackingConfig.ManualTesting = !Listener.MemoryTrackingConfig.ManualTesting;
        SayWhetherWatched();
    }

    public void KeepAsBaseline()
    {
        Listener.KeepAsBaseline();
        _note.Text = $"Later runs are compared with these {Listener.Samples.Samples.Count} sections too";
    }

    void SayWhetherWatched() => _watching.Text = Listener.MemoryTrackingConfig.ManualTesting ? "Stop warnings" : "Warn me";

    void OnSampleRecorded(MemoryProfileSampleKey key, MemoryProfileSampleValue value)
    {
        var peak = Listener.PeakSampleValue.UsedNative;
        _most = peak > 0 ? $"{peak:N0} MB in {Listener.PeakSampleKey.SectionID}" : "";
        ShowSections();
    }

    void ShowSections() => _sections.Show(Listener.Samples.Samples.OrderByDescending(static sample => sample.Value.UsedNative).Select(Tell));

    static (string Name, object? Value) Tell(KeyValuePair<MemoryProfileSampleKey, MemoryProfileSampleValue> sample) =>
        ($"{sample.Key.SectionID}{(sample.Key.InteriorLoaded ? ", interior" : "")}", $"{sample.Value.UsedNative:N0} MB   {sample.Value.SampleCount}x");
}
