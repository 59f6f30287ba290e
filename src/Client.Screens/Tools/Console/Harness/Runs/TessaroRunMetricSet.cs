using System.Collections.Generic;
using System.Linq;

namespace Halvane.Tessaro;

/// <summary>What was measured during a run. It is kept in a file, so that a run may begin anew with the game in its middle.</summary>
public sealed class TessaroRunMetricSet
{
    const string SavedMetricSet = "TessaroMetricSet.dat";

    static float? _runTimeOffset;

    public string runId = AutomationConfigProvider.RunId;
    public string metricName = "";
    public string clientId = AutomationConfigProvider.DeviceUdid;

    /// <summary>Seconds of the run.</summary>
    public List<float> sampleTimes = [];
    public List<float> sampleValues = [];

    /// <summary>How long the run had lasted before the game began anew in it.</summary>
    public static float CurrentRunTimeOffset =>
        _runTimeOffset ??= AutomationConfigProvider.AutomationRunNumber > 0 && Load() is { sampleTimes.Count: > 0 } saved ? saved.sampleTimes.Max() + 1 : 0;

    public static TessaroRunMetricSet? Load() => TessaroJson.Read<TessaroRunMetricSet>(Files.GetString(SavedMetricSet));

    public void Save() => Files.WriteToDisk(TessaroJson.Write(this), SavedMetricSet);

    /// <summary>Puts what was measured before this start of the game in front.</summary>
    public void Merge(TessaroRunMetricSet? previousSet)
    {
        if (previousSet is not { sampleTimes.Count: > 0, sampleValues.Count: > 0 } || previousSet.metricName != metricName)
            return;

        sampleTimes = [.. previousSet.sampleTimes.TakeWhile(IsMeasured), .. sampleTimes.Select(static time => IsMeasured(time) ? time + CurrentRunTimeOffset : time)];
        sampleValues = [.. previousSet.sampleValues.TakeWhile(IsMeasured), .. sampleValues];
    }

    public override string ToString() =>
        $"[MetricsSet metricName={metricName} runId={runId} clientId={clientId} #sampleTimes= {sampleTimes.Count} #sampleValues={sampleValues.Count}]";

    static DiskAccessor Files => new("");

    static bool IsMeasured(float sample) => sample > 0;
}
