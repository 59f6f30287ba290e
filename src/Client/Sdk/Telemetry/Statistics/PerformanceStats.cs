using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Client.Core;

/// <summary>Gathers measurements under their names and sends them to a service that draws curves of them.</summary>
public partial class PerformanceStats
{
    public const string MetricDurationLoginPlatform = "orvex.client.timePlatformLogin";
    public const string MetricDurationLoginToStarbase = "orvex.client.timeLoginToStarbase";
    public const string MetricValueHeapSize = "orvex.client.heapSize";
    public const string MetricValueHeapSizeMax = "orvex.client.heapSizeMax";
    public const string MetricValueMemorySize = "orvex.client.memorySize";
    public const string MetricValueMemorySizeMax = "orvex.client.memorySizeMax";
    public const string MetricValueFrameTimeUpdate = "orvex.client.frameTimeUpdate";
    public const string MetricValueFrameTimeRender = "orvex.client.frameTimeRender";
    public const string MetricValueFrameTimeTotal = "orvex.client.frameTimeTotal";
    public const string MetricValueRequestTime = "orvex.client.requestTime";

    const float SecondsBetweenSends = 30;
    const string Path = "/v1/metrics";

    readonly List<Measurement> _measurements = new();

    /// <summary>Which measurement the next value of a name joins.</summary>
    readonly Dictionary<string, Measurement> _measurementsLookup = new();
    readonly string _memoryBucket = GetDeviceMemoryBucket(DeviceInfo.SystemMemory);

    /// <summary>The source of intervals, which may outlast a scene.</summary>
    string _source = "orvex.client.editor.testSource";

    public bool IsTracking { get; set; }

    /// <summary>Groups the values by where they come from.</summary>
    public string DetailedSource =>
        $"{SourceOf(_memoryBucket)}.{(SceneManagement.SceneTransitionManager.Initialized ? Hub.SceneTransition.Manager.ActiveSceneName : "N/A")}";
    static Model Model => Hub.Model;

    /// <param name="memory">In MB.</param>
    public static string GetDeviceMemoryBucket(int memory) => memory switch
    {
        <= 512 => "512mb",
        <= 1024 => "1024mb",
        <= 2048 => "2048mb",
        <= 3072 => "3072mb",
        <= 4096 => "4096mb",
        _ => memory + "mb"
    };

    public void StartTracking()
    {
        if (string.IsNullOrEmpty(Model.ServerInfo.EnvironmentName))
        {
            Debug.LogError("Reporting :: PerformanceStats :: Model.ServerInfo.EnvironmentName is null, can't start!");
            return;
        }

        if (IsTracking || SdkHosts.Metrics == "")
            return;

        IsTracking = true;
        _source = SourceOf(_memoryBucket);
        GatherAndSend().RunApart();
    }

    public void AddOneShotSample(string name, double value)
    {
        if (_measurementsLookup.TryGetValue(name, out var known))
            known.AddValue(value);
        else
            Add(new Measurement { Name = name, Value = value, Source = DetailedSource, Completed = true });
    }

    public void ProcessNewFrameTimes(double total, double update, double render)
    {
        AddOneShotSample(MetricValueFrameTimeTotal, total);
        AddOneShotSample(MetricValueFrameTimeRender, render);
        AddOneShotSample(MetricValueFrameTimeUpdate, update);
    }

    public void StartDiffSample(string name) => StartDiffSample(name, Clock.RealTime);

    /// <summary>Begins an interval, or begins it anew.</summary>
    public void StartDiffSample(string name, double value)
    {
        if (_measurementsLookup.TryGetValue(name, out var known))
            known.Value = value;
        else
            Add(new Measurement { Name = name, Value = value, Source = _source });
    }

    public void EndDiffSample(string name) => EndDiffSample(name, Clock.RealTime);

    public void EndDiffSample(string name, double value)
    {
        if (!_measurementsLookup.Remove(name, out var known))
            return;

        known.Value = value - known.Value;
        known.Completed = true;
    }

    public string GetAllJSONData() => JsonParse.ToJson(
        new Dictionary<string, object> { ["gauges"] = _measurements.Where(static measurement => measurement.Completed).Select(MeasurementToDictionary).ToList() },
        formatted: true);

    public static Dictionary<string, object> MeasurementToDictionary(Measurement measurement)
    {
        var gauge = new Dictionary<string, object> { ["source"] = measurement.Source, ["name"] = measurement.Name };
        if (!measurement.HasMultipleValues)
        {
            gauge["value"] = measurement.Value;
            return gauge;
        }

        gauge["count"] = measurement.Count;
        gauge["sum"] = measurement.Sum;
        gauge["max"] = measurement.Max;
        gauge["min"] = measurement.Min;
        gauge["sum_squares"] = measurement.SumSquared;
        return gauge;
    }

    static string SourceOf(string memoryBucket) => $"orvex.client.{Model.ServerInfo.EnvironmentName}.{AppInfo.Platform}.{memoryBucket}";

    void Add(Measurement measurement)
    {
        _measurements.Add(measurement);
        _measurementsLookup.Add(measurement.Name, measurement);
    }

    IEnumerator GatherAndSend()
    {
        while (IsTracking)
        {
            yield return SecondsBetweenSends;
            if (_measurements.Count == 0)
                continue;

            using var request = Write();
            ForgetCompleted();
            yield return request.SendWebRequest();
            if (request.error == null)
                continue;

            IsTracking = false;
            Debug.LogErrorFormat("Reporting :: PerformanceStats :: ERROR {0}", request.error);
        }
    }

    HalvaneWebRequest Write()
    {
        var address = new UriBuilder(SdkHosts.Metrics + Path);
        var account = Uri.UnescapeDataString($"{address.UserName}:{address.Password}");
        (address.UserName, address.Password) = ("", "");
        var request = new HalvaneWebRequest(address.Uri.AbsoluteUri, "POST") { uploadData = Encoding.UTF8.GetBytes(GetAllJSONData()) };
        request.SetRequestHeader("Content-Type", "application/json");
        request.SetRequestHeader("Authorization", "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(account)));
        return request;
    }

    /// <summary>Only intervals that still run go on into the next period.</summary>
    void ForgetCompleted()
    {
        _measurements.RemoveAll(static measurement => measurement.Completed);
        _measurementsLookup.Clear();
        foreach (var open in _measurements)
            _measurementsLookup.Add(open.Name, open);
    }
}
