using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Tells when the player's state is fetched.</summary>
public partial class GameService
{
    public static readonly string SYNC_TASK_KEY = "sync";

    const int RtcSyncInterval = 60;

    List<CallbackContainer<int>> _pendingSyncCallbacks = new();
    bool _fullSyncCompleted;
    bool _syncRunning;
    bool _doSyncAfterSyncCompletes;
    int _periodicSyncInterval = NotStarted;
    bool _rtcDisconnected;
    DateTime _rtcDisconnectTime;

    /// <summary>Seconds without pushes after which only a full sync tells what was missed.</summary>
    public static int SuspendSyncTimeout { get; set; } = 60;

    public int PeriodicSyncInterval { get => _periodicSyncInterval; set => _periodicSyncInterval = value; }

    /// <summary>
    /// Is passed over in silence before the static sync and, but for a full one, before the first full sync. Regular syncs
    /// without a body share a request while one is out.
    /// </summary>
    public void Sync(CallbackContainer<int> callbacks, SyncLevel level, RequestTimeoutTolerance timeoutPolicy, string? body, CallbackErrorHandling errorHandling) =>
        TrySync(callbacks, level, timeoutPolicy, body, errorHandling);

    public void StartSync() => StartSync(RtcSyncInterval);

    public void StartSync(int interval)
    {
        if (IsStopped)
            return;

        _periodicSyncInterval = interval;
        Scheduler.AddPeriodicTask(SYNC_TASK_KEY, interval, new Scheduler.ScheduledTaskDelegate(HandleSync), false);
    }

    public void StopSync() => Scheduler.ClearTask(SYNC_TASK_KEY);

    public void ScheduleSync(DateTime executionTime) => Scheduler.ScheduleTask(SYNC_TASK_KEY, executionTime, HandleSync);

    public void ScheduleSyncForNow() => ScheduleSync(DateTimeFactory.UtcNow);

    /// <summary>The periodic sync waits until it is over.</summary>
    public void ImmediateFullSync()
    {
        var interval = _periodicSyncInterval;
        StopSync();
        if (!TrySync(new CallbackContainer<int>(_ => Resume(), _ => Resume()), SyncLevel.Full, RequestTimeoutTolerance.REALLY_REALLY_LONG, null, CallbackErrorHandling.Ignore))
            Resume();

        void Resume()
        {
            if (interval != NotStarted)
                StartSync(interval);
        }
    }

    public void HandleSync(Action callback)
    {
        var callbacks = new CallbackContainer<int>(_ => callback(), _ => callback());
        if (!TrySync(callbacks, SyncLevel.Regular, RequestTimeoutTolerance.DEFAULT, null, CallbackErrorHandling.Ignore))
            callback(); // or the scheduler takes it for running, and never starts another
    }

    public void HandleOnRTCDataReceived(RealtimeDataPayload data) => JsonParser.Parse<RTCSyncCommandData>(data.Data, HandleOnRTCDataReceived);

    /// <summary>A player on the way to another server has no session here any more, and a refused request would stop all others.</summary>
    public void HandleOnRTCDataReceived(RTCSyncCommandData? syncData)
    {
        if (!IsStopped && syncData != null)
            Sync(_defaultSyncCallbackContainer, syncData.SyncLevel, RequestTimeoutTolerance.DEFAULT, null, CallbackErrorHandling.Ignore);
    }

    public void StartGameRTC()
    {
        var channel = Services.GetService<RealtimeService>();
        if (channel == null || _userId == null)
            return;

        if (Dispatcher.Config.Endpoints.TryGetValue(GameServerEndpoints.GAME_SERVER_GATEWAY_KEY, out var endpoint))
            channel.Initialise(endpoint, _userId, RealtimeService.WEBSOCKET_IDENTIFIER);
        else
            Debug.LogError("There is no address for the game server's pushes.");
    }

    /// <summary>What the server pushes while the channel is down is lost, so it is fetched.</summary>
    public void PersistentConnectionStateChangedEventHandler(WebSocketsBase service, GSPersistentConnectionState state)
    {
        if (service != Services.GetService<RealtimeService>())
            return;

        switch (state)
        {
            case GSPersistentConnectionState.Disconnected or GSPersistentConnectionState.Disconnecting:
                if (!_rtcDisconnected)
                    ScheduleSyncForNow();
                _rtcDisconnected = true;
                _rtcDisconnectTime = DateTimeUtils.UtcNow;
                break;
            case GSPersistentConnectionState.Connected when _rtcDisconnected:
                _rtcDisconnected = false;
                if ((DateTimeUtils.UtcNow - _rtcDisconnectTime).TotalSeconds > SuspendSyncTimeout)
                    ImmediateFullSync();
                else
                    ScheduleSyncForNow();
                break;
        }
    }

    /// <summary>False when the sync may not be sent yet; then nobody is called back.</summary>
    public bool TrySync(CallbackContainer<int> callbacks, SyncLevel level, RequestTimeoutTolerance timeoutPolicy, string? body, CallbackErrorHandling errorHandling)
    {
        if (!_staticSyncCompleted || !_fullSyncCompleted && level != SyncLevel.Full)
            return false;

        ErrorReporter?.LeaveBreadcrumb($"Requesting a level {level} Sync from URL {GameServerEndpoints.GAME_SERVER_URL_KEY}");
        var isMerged = level == SyncLevel.Regular && string.IsNullOrEmpty(body);
        if (isMerged)
        {
            _pendingSyncCallbacks.Add(callbacks);
            if (_syncRunning)
                return _doSyncAfterSyncCompletes = true;
            _syncRunning = true;
        }

        var request = Dispatcher.PostToGame(GameServerEndpoints.SYNC, level);
        request.TimeoutPolicy = timeoutPolicy;
        request.MaxRetries = HttpRequest.DEFAULT_NUM_RETRIES;
        request.OnRetry = callbacks.OnRetry;
        if (level == SyncLevel.Full)
            request.NeededRecords = [(int)EntityGroup.Types.Type.Json];
        if (!string.IsNullOrEmpty(body))
            request.Body = body;

        var timeBefore = _lastSyncServerTime;
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            List<CallbackContainer<int>> waiting = isMerged ? TakePendingCallbacks() : [callbacks];
            if (succeeded)
            {
                _fullSyncCompleted |= level == SyncLevel.Full;
                _state.Start();
                if (_lastSyncServerTime != timeBefore)
                    MeasureClock(request.Travel);
                GameEvents.TriggerOnSyncCompleteEvent();
                waiting.AnswerAll(static caller => caller.OnSuccess?.Invoke(1));
            }
            else
            {
                var error = Errors.FetchError(request.Uid);
                waiting.AnswerAll(caller => caller.OnError?.Invoke(error));
            }

            if (!_doSyncAfterSyncCompletes)
                return;
            _doSyncAfterSyncCompletes = false;
            Sync(_defaultSyncCallbackContainer, SyncLevel.Regular, RequestTimeoutTolerance.DEFAULT, null, CallbackErrorHandling.Ignore);
        }, null, errorHandling);
        return true;
    }

    /// <summary>What the reply waited for, frames and parsers, would count as its way back.</summary>
    void MeasureClock((long Sent, long Answered) travel)
    {
        var now = Clock.Source.GetUtcNow().UtcDateTime;
        DateTimeUtils.UpdateServerTime(now - Clock.Source.GetElapsedTime(travel.Sent), _lastSyncServerTime, _lastSyncServerTime, now - Clock.Source.GetElapsedTime(travel.Answered));
    }

    /// <summary>Whoever asks while these are called waits for the next sync.</summary>
    List<CallbackContainer<int>> TakePendingCallbacks()
    {
        var taken = _pendingSyncCallbacks;
        _pendingSyncCallbacks = new List<CallbackContainer<int>>();
        _syncRunning = false;
        return taken;
    }

    void ListenForSyncCommands() => Services.GetService<RealtimeService>()?.RegisterDataByTargetListener(SYNC_TASK_KEY, HandleOnRTCDataReceived);
}
