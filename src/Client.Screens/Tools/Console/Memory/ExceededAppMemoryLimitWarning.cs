using System;
using System.Globalization;

namespace Vantro.Client.Tools;

/// <summary>A red strip over the game for developers who watch its memory: the game takes more than the device can bear, or a section more than it used to.</summary>
public sealed class ExceededAppMemoryLimitWarning : Behaviour
{
    const double Pace = 1;
    const int BytesPerMB = 1_000_000;

    [Stored] SceneObject _strip;
    [Stored] Label _words;

    double _nextLook;

    protected override void OnUpdate()
    {
        if (Clock.RealTime < _nextLook)
            return;

        _nextLook = Clock.RealTime + Pace;
        var listener = MemorySectionListener.Instance;
        var warning = listener.DisplayError ? listener.ErrorString : listener.MemoryTrackingConfig.ManualTesting ? Check() : "";
        _strip.SetActive(warning != "");
        _words.Text = warning.TrimEnd();
    }

    static string Check()
    {
        var native = NativeStatsWrapper.Instance;
        var (used, budget) = (native.AppRealMemUsedInMB, QualityManager.Instance.HardwareAnalyzer.NoExceedMemoryThreshold);
        return (budget > 0 ? used <= budget : native.NativeStats.SafeToAlloc) ? ""
            : string.Create(CultureInfo.InvariantCulture, $">> App using {used:0} MB <<      GC-TotalMem is {GC.GetTotalMemory(false) / BytesPerMB} MB");
    }
}
