/*
 * Reads memory, download, log and object numbers and passes each to the grid's widget of the same
 * StatsType. OnLateUpdate calls CaptureCurrentMetrics when automatic tracking is on and the
 * interval is over; other code can call it directly. OnStarted hides the widgets whose numbers
 * aren't measured. The grid has to have started before, since it ignores types it has no widget
 * for.
 */
using System.Linq;
using static Vantro.Client.Tools.AllStatsWidgetConfigs;

namespace Vantro.Client.Tools;

/// <summary>Measures what the game uses, every few seconds or when it is told to.</summary>
public class StatsGridMetricCapturer : Behaviour
{
    /// <summary>
    /// Floats, so that dividing bytes keeps the fraction: 1572864 bytes are 1.5 MB.
    /// </summary>
    const float BytesPerKB = 1 << 10;
    const float BytesPerMB = 1 << 20;

    /// <summary>Kinds of values that nobody counts.</summary>
    static readonly StatsType[] Unknown =
    [
        StatsType.AssetBundlesUnloadingCount, StatsType.AnimClipsCount, StatsType.AssetBundleRequestCount, StatsType.FontCount
    ];

    /// <summary>Counted while developers watch all living objects.</summary>
    static readonly StatsType[] Watched =
        [StatsType.MeshCount, StatsType.MaterialCount, StatsType.AudioClipsCount, StatsType.AssetBundleCount, StatsType.ShaderCount, StatsType.SpriteCount];

    [Stored] float _refreshIntervalInSeconds = 2;
    [Stored] StatsGridController _grid;
    [Stored] bool _automatic = true;

    double _lastTimestamp;

    public bool AutomaticTracking { get => _automatic; set => _automatic = value; }

    protected override void OnStarted()
    {
        _lastTimestamp = Clock.RealTime;
        // The Watched kinds are hidden just here; when watching begins later, their widgets get
        // values but stay hidden until someone shows them.
        foreach (var type in LivingObjects.IsWatched ? Unknown : [.. Unknown, .. Watched])
            _grid.SetGraphvisibility(type, false);
    }

    protected override void OnLateUpdate()
    {
        if (!_automatic || Clock.RealTime - _lastTimestamp < _refreshIntervalInSeconds)
            return;
        // Set to the present time, not moved on by one interval, so a long pause leads to one
        // capture and not several. A direct call of CaptureCurrentMetrics doesn't move it.
        _lastTimestamp = Clock.RealTime;
        CaptureCurrentMetrics();
    }

    public void CaptureCurrentMetrics()
    {
        var counted = Hub.Reporting;
        var bundles = Hub.AssetBundles.AssetBundleManager.GetStats();
        Add(StatsType.TotalMemory, DeviceInfo.UsedMemory);
        Add(StatsType.TexturesCount, counted.TextureStats.TexturesCount);
        Add(StatsType.TexturesRAMUsage, counted.TextureStats.GuessTextureMemoryUsageInFloatMB);
        Add(StatsType.AssetBundlesLoadedCount, bundles.BundlesLoadedCount);
        Add(StatsType.AssetBundlesLoadingCount, bundles.BundlesLoadingCount);
        Add(StatsType.LoggedExceptionsCount, counted.LoggingStats.ExceptionsCount);
        Add(StatsType.LoggedErrorCount, counted.LoggingStats.ErrorsCount);
        Add(StatsType.WWWDownloadedMBs, counted.NetworkingStats.WwwRequestDownloadedBytes / BytesPerMB);
        Add(StatsType.WWWCacheOccupied, counted.NetworkingStats.WWWCacheOccupied / BytesPerMB);
        Add(StatsType.WWWAvgDownloadSpeedKBs, counted.NetworkingStats.AverageConnectionSpeed / BytesPerKB);
        CountObjects();
        if (LivingObjects.IsWatched)
            CountKinds();
    }

    void CountObjects()
    {
        var parts = Scenes.FindAll<Component>(true);
        var objects = parts.Count(static part => part is Transform);
        // A scene object has one Transform, so objects is their number, and the sum counts objects
        // and components together: 3 objects with 5 components in all, Transforms included, give
        // 8.
        Add(StatsType.ObjectCount, parts.Count + objects);
        Add(StatsType.GameObjectCount, objects);
        Add(StatsType.RectTransformCount, parts.Count(static part => part is RectTransform));
        // Goes by the assembly that the component's class comes from, not by whether it derives
        // from Behaviour.
        Add(StatsType.BehaviourCount, parts.Count(static part => ClientCode.Assemblies.Contains(part.GetType().Assembly)));
        Add(StatsType.AnimatorCount, parts.Count(static part => part is Animator));
        // Subclasses count as well, BarGraphUI among them, so these widgets can raise the number
        // themselves.
        Add(StatsType.CanavasRendererCount, parts.Count(static part => part is Graphic));
        Add(StatsType.ParticleSystemCount, parts.Count(static part => part is ParticleSystem));
        Add(StatsType.CameraCount, parts.Count(static part => part is Camera));
    }

    void CountKinds()
    {
        InstantiationStats.GetKestraObjectsCountStats(out var counted);
        Add(StatsType.MeshCount, counted.Meshes);
        Add(StatsType.MaterialCount, counted.Materials);
        Add(StatsType.AudioClipsCount, counted.AudioClips);
        Add(StatsType.AssetBundleCount, counted.AssetBundle);
        Add(StatsType.ShaderCount, counted.Shader);
        Add(StatsType.SpriteCount, counted.Sprite);
    }

    void Add(StatsType type, float value)
    {
        // Without a widget the value is dropped. Whether the widget is shown isn't asked.
        if (_grid.GetWidgetController(type) is { } widget)
            widget.AddValue(value, true);
    }
}
