using System.Collections;
using System.Collections.Generic;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Orvex.Game;

/// <summary>
/// The way to the game server's own service. Starts the sync of each game session, installs what answers a lost
/// session, and reports how the requests fare.
/// </summary>
public class GameManager : MonoSingleton<GameManager>
{
    /// <summary>Seconds between two reports.</summary>
    const float _metricsSleepTime = 60;

    /// <summary>Once in each start of the program, whatever else is begun anew.</summary>
    static bool _gameStartedEventSent;

    readonly Dictionary<string, HalvaneHTTPMetric> _metricStructs = new();
    CachedService<GameService> _cachedService;
    CachedService<PlatformRealtimeService> _platformChannel;
    Routine? _metricsFlush;

    public bool ServiceReady => _cachedService.Service != null;
    public GameState.GameStates State => _cachedService.Service?.State ?? GameState.GameStates.UNINITIALISED;

    public int PeriodicSyncInterval
    {
        get => _cachedService.Service?.PeriodicSyncInterval ?? 0;
        set => Service.PeriodicSyncInterval = value;
    }

    GameService Service => _cachedService.Required;
    static QualityManager Quality => QualityManager.Instance;
    static SectionManager Sections => Hub.SectionManager;
    static GsErrorHandler ErrorHandler => Hub.GsErrorHandler;

    public string? GetUserId() => Service.GetUserId();
    public string GetServerVersion() => Service.GetServerVersion();
    public void StartSync() => Service.StartSync();
    public void StartSync(int interval) => Service.StartSync(interval);
    public void ImmediateFullSync() => Service.ImmediateFullSync();

    public void CheckAccount(CallbackContainer<GameAccountState?> callbacks, CallbackErrorHandling errorHandling, SyncLevel syncLevel) =>
        Service.CheckAccount(callbacks, errorHandling, syncLevel);

    public void Sync(CallbackContainer<int> callback, SyncLevel level) =>
        Service.Sync(callback, level, RequestTimeoutTolerance.DEFAULT, null, CallbackErrorHandling.Ignore);

    public void StaticSync(CallbackContainer<int> callbacks, CallbackErrorHandling errorHandling) =>
        Service.StaticSync(callbacks, errorHandling);

    protected override void Initialize()
    {
        if (!_gameStartedEventSent)
            Sections.OnSectionChangeCompleted += SectionChangeCompletedHandler;
        _metricsFlush = MetricsFlush().RunApart();
    }

    protected override void OnQuit()
    {
        UnregisterEvents();
        base.OnQuit();
    }

    protected override void OnDestroyed()
    {
        UnregisterEvents();
        Hub.SafeGetCoroutine()?.SafeCheckStopCoroutine(ref _metricsFlush);
    }

    protected override void OnUpdate()
    {
        var timer = AbstractGPUFrameTimerManager.Instance;
        if (timer == null || !timer.IsSupported || Quality.QualitySetting == QualityManagerSetting.LD || Sections.IsSectionChangeInProgress)
            return;

        Quality.UpdateGPUTime((float)(timer.GetLastFrameTime() / 1000));
        if (Quality.CanPromptQuality && Quality.BelowTargetGPUTime())
            OpenQualityChangeUI();
    }

    /// <summary>The player is asked once: the question itself counts as the choice of the present quality.</summary>
    void OpenQualityChangeUI()
    {
        Quality.SetPlayerChosenQuality(Quality.QualitySetting);
        MessageBoxContext.Question(
            new LocaleTextContext("set_quality_title", "game_settings"), new LocaleTextContext("set_quality_body", "game_settings"), LowerGraphics).ShowInTurn();
    }

    static void LowerGraphics()
    {
        Quality.SetPlayerChosenQuality(QualityManagerSetting.LD);
        ScreenManager.Await(canGiveUp: false);
        Hub.App.Reload();
    }

    void SectionChangeCompletedHandler(SectionStatus status)
    {
        if (_gameStartedEventSent || IsAppInitSection(status.CurrentSection))
            return;

        _gameStartedEventSent = true;
        Sections.OnSectionChangeCompleted -= SectionChangeCompletedHandler;
        AnalyticsPackage.AnalyticsPerformanceApi?.StartupComplete();
    }

    protected override void Listen()
    {
        UnregisterEvents();
        LifecycleManagerEvents.GameSessionStartedEvent += GameSessionStartedEventHandler;
        HTTPMetrics.RequestCompleted += RequestEnded;

        var lostSession = new InvalidSessionHandler();
        ErrorHandler.AddOverrideHandler((int)DefaultErrorCodes.INVALID_SESSION, "user_authentication", lostSession);
        ErrorHandler.AddOverrideHandler((int)DefaultErrorCodes.SERVER_WENT_BACK, "user_authentication", lostSession);
        ErrorHandler.AddOverrideHandler(InvalidSessionHandler.HasMoved, InvalidSessionHandler.TransferCategory, lostSession);
        ErrorHandler.AddOverrideHandler((int)DefaultErrorCodes.USER_INCONSISTENT, "player_consistency", lostSession);
        ErrorHandler.AddOverrideHandler((int)DefaultErrorCodes.DUPLICATE_REQUEST, "default", new DuplicateRequestErrorHandler());
    }

    void UnregisterEvents()
    {
        HTTPMetrics.RequestCompleted -= RequestEnded;
    }

    void GameSessionStartedEventHandler()
    {
        StartSync();
        Service.StartGameRTC();
        _platformChannel.Service?.Start(GetUserId());
    }

    void RequestEnded(HttpResponse response)
    {
        // Ids in the address are nobody's business, and would make a path of every request.
        var path = SecretMask.Apply(response.Request.RawPath).Split('?')[0];
        if (!_metricStructs.TryGetValue(path, out var metric))
            _metricStructs.Add(path, metric = new HalvaneHTTPMetric { Path = path });

        var measured = response.Metrics;
        metric.Root = response.Request.ROOT_URL.Split('?')[0];
        metric.Count++;
        metric.TotalTime = (float)(measured.EndTime - measured.StartTime).TotalSeconds;
        metric.UploadedBytes += measured.UploadedBytes;
        metric.DownloadedBytes += measured.DownloadedBytes;
        if (measured.IsError)
            metric.Errors++;
    }

    IEnumerator MetricsFlush()
    {
        while (Loop.IsPlaying)
        {
            foreach (var metric in _metricStructs.Values)
                Hub.AnalyticsSystem.PostHTTPEvent(AnalyticsTarget.Halvane, metric.Root, metric.Path, metric);
            _metricStructs.Clear();
            if (AbstractGPUFrameTimerManager.Instance is var timer && timer != null && timer.IsSupported)
                Hub.AnalyticsSystem.PostPerformanceEvent(AnalyticsTarget.Halvane, Quality.MedianGPUTime());
            yield return _metricsSleepTime;
        }
    }
}
