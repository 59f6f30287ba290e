using System;

namespace Vantro.OrvexServer.Services;

/// <summary>Tests every few seconds whether the game server answers, and reports how all connections do.</summary>
public partial class ConnectivityService : GSService
{
    static readonly string CONNECTIVITY_TASK_KEY = "connectivity";

    static readonly int[] WatchedConnections =
        [DefaultConnectivityIDs.GAME_RTC, DefaultConnectivityIDs.PLATFORM_RTC, DefaultConnectivityIDs.GAME_SERVER];

    const int IntervalAfterPause = 10;

    readonly IHttpClient _simpleClient;
    ConnectivityReport _report = new();
    bool _connectivityTestInProgress;
    int _periodicConnectivityTestInterval;
    bool _allowReportUpdates;
    bool _connectionTestWasStarted;

    public ConnectivityService(ServerContext ctx) : base(ctx) => _simpleClient = ctx.Internals.NetworkClient;

    public int PeriodicConnectivityTestInterval
    {
        get => _periodicConnectivityTestInterval;
        set
        {
            _periodicConnectivityTestInterval = value;
            Scheduler.AddPeriodicTask(CONNECTIVITY_TASK_KEY, value, HandleConnectivityTest, true);
        }
    }

    /// <summary>Goes on changing.</summary>
    public ConnectivityReport GetLastConnectivityReport() => _report;

    public void ResetReportStatus() => _report.Status = ConnectivityStatus.NotTested;

    public void StartConnectionTest(int testIntervalSeconds)
    {
        _allowReportUpdates = true;
        _connectionTestWasStarted = true;
        PeriodicConnectivityTestInterval = testIntervalSeconds;
    }

    public void StopConnectionTest()
    {
        _allowReportUpdates = false;
        Scheduler.ClearTask(CONNECTIVITY_TASK_KEY);
    }

    public void HandleConnectivityTest(Action callback)
    {
        if (_connectivityTestInProgress)
            callback();
        else
            ConnectionTest(new CallbackContainer<ConnectivityReport>(_ => callback(), static _ => { }));
    }

    /// <summary>Succeeds whatever the outcome is; the report tells it.</summary>
    public void ConnectionTest(CallbackContainer<ConnectivityReport> callbacks)
    {
        LogState(DefaultConnectivityIDs.INTERNET_CONNECTIVITY, InternetReachability.Status != NetworkReachability.NotReachable);

        var request = Dispatcher.GetDefaultGetRequest(
            GameServerEndpoints.GAME_SERVER_URL_KEY, GameServerEndpoints.CONNECTIVITY_TEST, null, SyncLevel.None, RequestDispatcher.DataType.Unspecified);
        request.OnRetry = callbacks.OnRetry;

        var startedAt = Clock.RealTime;
        _connectivityTestInProgress = true;
        _simpleClient.ExecuteRequest(request, response =>
        {
            _connectivityTestInProgress = false;
            try
            {
                TakeAnswer(response, (float)(Clock.RealTime - startedAt));
            }
            finally
            {
                // Whoever listens to the report may fail; without this the scheduler would never test again.
                callbacks.OnSuccess?.Invoke(_report);
            }

            Announce();
        }, false);
    }

    public ConnectivityStatus UpdateConnectivityStatus(ConnectivityStatus status, bool success) => status switch
    {
        ConnectivityStatus.NotTested => success ? ConnectivityStatus.ConnectionSuccess : ConnectivityStatus.ConnectionFailure,
        ConnectivityStatus.ConnectionSuccess or ConnectivityStatus.ConnectionRepeatedSucess =>
            success ? ConnectivityStatus.ConnectionRepeatedSucess : ConnectivityStatus.ConnectionFailure,
        ConnectivityStatus.ConnectionFailure or ConnectivityStatus.ConnectionRepeatedFailure =>
            success ? ConnectivityStatus.ConnectionSuccess : ConnectivityStatus.ConnectionRepeatedFailure,
        _ => throw new ArgumentOutOfRangeException(nameof(status), status, null)
    };

    public void EvaluatePing(ConnectivityEvent connectivityEvent)
    {
        InfoOf(connectivityEvent.ID).CurrentAveragePing = connectivityEvent.GetData<AveragePingEventData>().CurrentAveragePing;
        Announce();
    }

    public void EvaluateConnectionState(ConnectivityEvent connectivityEvent)
    {
        ref var info = ref InfoOf(connectivityEvent.ID);
        info.HasUpdated = true;
        info.Connected = connectivityEvent.GetData<ConnectionStateConnectivityEventData>().State == ConnectionState.Connected;
        Announce();
    }

    public void EvaluateConnectionHealth(ConnectivityEvent connectivityEvent)
    {
        InfoOf(connectivityEvent.ID).IsSilent = connectivityEvent.GetData<ConnectionHealthConnectivityEventData>().State == ConnectionHealth.Unhealthy;
        Announce();
    }

    public void OnGameSessionInvalided() => _report.LoggedIn = false;

    public override void Stop() => StopConnectionTest();

    protected override void RegisterEvents(ServerContext ctx)
    {
        foreach (var id in WatchedConnections)
        {
            ConnectivityEvents.SubscribeToConnectivityEvent(id, ConnectivityEventDataType.AveragePing, EvaluatePing);
            ConnectivityEvents.SubscribeToConnectivityEvent(id, ConnectivityEventDataType.ConnectionState, EvaluateConnectionState);
            ConnectivityEvents.SubscribeToConnectivityEvent(id, ConnectivityEventDataType.ConnectionHealth, EvaluateConnectionHealth);
        }

        Hear(ref NetworkCoreEvents.OnGameSessionInvalidated, OnGameSessionInvalided);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        foreach (var id in WatchedConnections)
        {
            ConnectivityEvents.UnsubscribeToConnectivityEvent(id, ConnectivityEventDataType.AveragePing, EvaluatePing);
            ConnectivityEvents.UnsubscribeToConnectivityEvent(id, ConnectivityEventDataType.ConnectionState, EvaluateConnectionState);
            ConnectivityEvents.UnsubscribeToConnectivityEvent(id, ConnectivityEventDataType.ConnectionHealth, EvaluateConnectionHealth);
        }
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!_connectionTestWasStarted)
            return;

        if (paused)
            StopConnectionTest();
        else
            StartConnectionTest(IntervalAfterPause);
    }

    void TakeAnswer(HttpResponse response, float roundTripTime)
    {
        var succeeded = response.ResponseCode == 200;
        _report.RoundTripTimeSeconds = roundTripTime;
        _report.Reachability = InternetReachability.Status;

        var ping = ConnectivityEvent.Get<PingConnectivityEventData>(DefaultConnectivityIDs.GAME_SERVER, out var data);
        data.Ping = (float)(response.Metrics.EndTime - response.Metrics.StartTime).TotalMilliseconds;
        ConnectivityEvents.LogEvent(ping);
        LogState(DefaultConnectivityIDs.GAME_SERVER, succeeded);

        _report.Status = UpdateConnectivityStatus(_report.Status, succeeded);
        _report.LoggedIn = _report.LoggedIn || !string.IsNullOrEmpty(Services.GetService<GameService>()?.GetUserId());
    }

    static void LogState(int id, bool isConnected)
    {
        var state = ConnectivityEvent.Get<ConnectionStateConnectivityEventData>(id, out var data);
        data.State = isConnected ? ConnectionState.Connected : ConnectionState.Disconnected;
        ConnectivityEvents.LogEvent(state);
    }

    ref ConnectionInfo InfoOf(int id)
    {
        if (id == DefaultConnectivityIDs.GAME_RTC)
            return ref _report.GameRTC;
        if (id == DefaultConnectivityIDs.PLATFORM_RTC)
            return ref _report.PlatformRTC;
        return ref _report.GameServer;
    }

    void Announce()
    {
        if (_allowReportUpdates)
            ConnectivityEvents.TriggerConnectivityReportUpdatedEvent(_report);
    }
}
