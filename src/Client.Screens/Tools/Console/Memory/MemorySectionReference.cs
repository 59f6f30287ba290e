/*
 * Compares memory samples with a stored baseline and with the device's budget, and holds the
 * resulting warning as text for a limited time. The baseline is combined from the JSON files of
 * one folder, read at construction and again after Keep adds a file. Both comparisons end in Say,
 * which keeps one message, so a later warning replaces an earlier one.
 */
using System.IO;

namespace Vantro.Client.Tools;

/// <summary>Says for some seconds when a section takes more memory than it used to, or more than the device can bear.</summary>
public class MemorySectionReference
{
    const string nativeWarningFmt = "<color=yellow><b>WARNING: </b></color><color=white><b>Memory reading: <color=yellow>{0}MB</color>,  "
        + "exceeded budget ({1}MB) by <color=yellow>{2}MB</color></b></color>";
    const float ShownSeconds = 5;

    readonly string _folder = Path.Combine(AppInfo.DataFolder, "MemoryProfiles");
    MemoryProfileSampleGroup _sourceSamples = new();
    string _errorString = "";
    double _errorEnd;

    public MemorySectionReference() => Read();

    /// <summary>How much more than the baseline is too much.</summary>
    public float BaselineMult { get; set; } = 1.1f;

    public string ErrorString => Clock.Time < _errorEnd ? _errorString : "";

    /// <summary>What was measured so far is what later runs are compared with.</summary>
    public void Keep(MemoryProfileSampleGroup samples)
    {
        // The name goes down to the second, so another Keep within the same second overwrites the
        // first file.
        samples.Save(Path.Combine(_folder, $"{Clock.Source.GetUtcNow():yyyy-MM-dd_HH-mm-ss}.json"));
        Read();
    }

    public void CompareAgainstReference(MemoryProfileSampleKey key, MemoryProfileSampleValue sample)
    {
        if (!_sourceSamples.Samples.TryGetValue(key, out var usual))
            return;

        var errors = Compare("MonoUsedTotal", usual.MonoUsedTotal, sample.MonoUsedTotal) + Compare("GraphicsDriver", usual.GraphicsDriver, sample.GraphicsDriver)
            + Compare("UsedTotal", usual.UsedTotal, sample.UsedTotal);
        if (errors != "")
            Say(errors);
    }

    public void CompareAgainstThreshold(MemoryProfileSampleValue sample)
    {
        var budget = QualityManager.Instance.HardwareAnalyzer.NoExceedMemoryThreshold;
        if (budget > 0 && sample.UsedNative > budget)
            Say(string.Format(nativeWarningFmt, sample.UsedNative, budget, sample.UsedNative - budget));
    }

    /// <summary>
    /// The limit itself passes: with a baseline of 200 and a factor of 1.1 it is 220, so 230 gives
    /// a line. A baseline of 0 makes any current value above 0 too much.
    /// </summary>
    string Compare(string name, long baseline, long current) =>
        current > BaselineMult * baseline ? $"{name} Used is too high. Baseline {baseline} Current {current}\n" : "";

    void Say(string error) => (_errorString, _errorEnd) = (error, Clock.Time + ShownSeconds);

    void Read()
    {
        // Without the folder the group read before stays, which at first is an empty one.
        if (Directory.Exists(_folder))
            _sourceSamples = MemoryProfileSampleGroup.CombineFiles<MemoryProfileSampleGroup>(_folder);
    }
}
