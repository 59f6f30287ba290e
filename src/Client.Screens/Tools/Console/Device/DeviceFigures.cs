using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>What reports of this copy of the game say of its device and of itself, and how even its frames are.</summary>
public sealed class DeviceFigures : Behaviour
{
    /// <summary>Times the average; a frame that takes longer is felt.</summary>
    const float HitchThreshold = 2;

    [Stored] FigureLines _lines;
    [Stored] Label _note;
    [Stored] Label _recording;
    [Stored] SceneObject _recorder;

    protected override void OnEnabled() => Refresh();

    protected override void OnDisabled() => Record(false);

    public void Refresh() => Show([]);

    /// <summary>The second press shows what was recorded since the first.</summary>
    public void ToggleRecording()
    {
        var wasOn = _recorder.ActiveSelf;
        Record(!wasOn);
        if (!wasOn)
            return;

        var frames = new Dictionary<string, object>();
        StatsAsDictionary.FrameTiming(frames, HitchThreshold);
        Show(frames);
    }

    public void Write() => _note.Text = "Written to " + StatsAsDictionary.PushSummaryToStorage(StatsAsDictionary.SummaryFile);

    /// <summary>Other developers get it, and the comparisons of objects that were written.</summary>
    public void Send()
    {
        Write();
        var sent = S3Uploader.Instance.PushFiles([Path.Combine(AppInfo.DataFolder, StatsAsDictionary.SummaryFile), .. new DiskAccessor("Leaks").ListFiles()], problem =>
        {
            if (!IsDestroyed && problem != null)
                _note.Text = $"Not everything was sent: {problem}";
        });
        _note.Text = $"Sent {sent} files to {S3Uploader.Instance.S3FileLocation}";
    }

    void Record(bool on)
    {
        _recorder.SetActive(on);
        _recording.Text = on ? "Stop" : "Record";
    }

    void Show(Dictionary<string, object> map)
    {
        StatsAsDictionary.AproxFPS(map);
        StatsAsDictionary.HardwareProfile(map);
        StatsAsDictionary.QualityProfile(map);
        StatsAsDictionary.MemorySummary(map);
        StatsAsDictionary.TextureSummary(map);
        StatsAsDictionary.LoggingSummary(map);
        StatsAsDictionary.NetworkSummary(map);
        map["isFirstLaunch"] = NativeStatsWrapper.Instance.IsFirstLaunch;
        foreach (var (name, value) in NativeStatsWrapper.Instance.ExtraStats)
            map[name] = value;
        _lines.Show(map.Where(static figure => figure.Value is not "")
            .Select(static figure => (figure.Key, (object?)(figure.Value is float number ? number.ToString("0.####", CultureInfo.InvariantCulture) : figure.Value))));
    }
}
