using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Follows the one system that the player watches, the active one. What moves there is fetched when it becomes active, when the
/// server asks for it, and after pushes were lost.
/// </summary>
public partial class SystemService : GSService
{
    public const string SystemInfoTaskId = "system_dyn";

    const long NoSystem = -1;

    static readonly TimeSpan DelayAfterReconnect = TimeSpan.FromSeconds(1);

    bool _rtcDisconnected;
    bool _isFetching;
    long _fetchedSystem;
    bool _fetchAgain;
    Action? _waitForNextFetch;

    public SystemService(ServerContext ctx) : base(ctx) => ListenToPushes();

    /// <summary>-1 when none is watched.</summary>
    public long ActiveSystemId { get; private set; } = NoSystem;

    /// <summary>True from the moment a system becomes active until its content has come, or hasn't.</summary>
    public bool IsLoadingSystemData { get; private set; }

    /// <summary>Whether what comes in now is about a system that the player has left. The one on view is asked for next.</summary>
    public bool IsContentOutdated => _isFetching && _fetchedSystem != ActiveSystemId;

    GameWorldService GameWorldService => field ??= Services.GetRequiredService<GameWorldService>();
    AllianceContainerService AllianceContainerService => field ??= Services.GetRequiredService<AllianceContainerService>();

    public void SetActiveSystem(long systemId, bool clearStarbaseDataCache)
    {
        if (systemId == ActiveSystemId)
            return;

        ActiveSystemId = systemId;
        IsLoadingSystemData = true;
        RefreshActiveSystem();
        ForgetStarbases(clearStarbaseDataCache);
        SystemEvents.TriggerActiveSystemChangedEvent(systemId);
    }

    /// <param name="callback">Called when the answer has come, whatever it is.</param>
    public void RefreshActiveSystem(Action? callback = null)
    {
        if (ActiveSystemId == NoSystem)
            return;
        ClearScheduledSyncs();
        ScheduleSync(TimeSpan.Zero, callback);
    }

    /// <summary>The player looks elsewhere.</summary>
    /// <param name="triggerChange">Whether anybody hears that no system is active now.</param>
    public void DisableSystemWatch(bool triggerChange, bool clearStarbaseDataCache)
    {
        SystemEvents.TriggerStarbaseUpdatedEvent(ActiveSystemId, [], [.. _starbaseDataCache.Values]);
        ForgetStarbases(clearStarbaseDataCache);
        bool wasWatching = ActiveSystemId != NoSystem;
        if (wasWatching)
            Dispatcher.DispatchRequest(Ask(GameServerEndpoints.UNSUBSCRIBE_SYSTEM, ActiveSystemId), static _ => { }, null, CallbackErrorHandling.Ignore);

        ActiveSystemId = NoSystem;
        IsLoadingSystemData = false;
        ClearScheduledSyncs();
        if (triggerChange && wasWatching)
            SystemEvents.TriggerActiveSystemChangedEvent(NoSystem);
    }

    public bool TryGetAllianceStarbaseData(long targetAllianceId, [NotNullWhen(true)] out AllianceStarbaseData? allianceStarbaseData) =>
        AllianceContainerService.TryGetAllianceStarbaseData(targetAllianceId, out allianceStarbaseData);

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<PlayerBaseSlots>(HandlePlayerContainerUpdate);
        Hear(ref NetworkCoreEvents.PersistentConnectionStateChangedEvent, HandlePersistentConnectionStateChanged);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<PlayerBaseSlots>(HandlePlayerContainerUpdate);
    }

    protected override void Tick() => TickShields();

    PostRequest Ask(string path, long system) => Dispatcher.PostToGame(path, SyncLevel.None, new SystemRequest { SystemId = system });

    void ClearScheduledSyncs() => Scheduler.ClearTask(SystemInfoTaskId);

    /// <summary>The answer that is on its way may miss what happened since, so another one is fetched after it.</summary>
    void ScheduleSync(TimeSpan delay, Action? callback)
    {
        if (ActiveSystemId == NoSystem)
            return;
        if (_isFetching)
        {
            _fetchAgain = true;
            _waitForNextFetch += callback;
            return;
        }

        Scheduler.ScheduleTask(SystemInfoTaskId, DateTimeUtils.UtcNow + delay, onComplete => LoadDynamicSystemData(() =>
        {
            onComplete();
            callback?.Invoke();
        }));
    }

    void LoadDynamicSystemData(Action callback)
    {
        if (ActiveSystemId == NoSystem || IsStopped)
        {
            IsLoadingSystemData = false;
            callback();
            return;
        }

        long asked = _fetchedSystem = ActiveSystemId;
        _isFetching = true;
        var request = Ask(GameServerEndpoints.GET_DYNAMIC_NODES, asked);
        Dispatcher.DispatchRequest(request, success =>
        {
            _isFetching = false;
            if (!success)
                Debug.LogErrorFormat("Can't load system data: {0}", Errors.FetchError(request.Uid));
            if (asked == ActiveSystemId)
            {
                IsLoadingSystemData = false;
                if (success)
                    SystemEvents.TriggerDynamicNodesFetchedEvent();
            }

            callback();
            if (!_fetchAgain)
                return;
            var waiting = _waitForNextFetch;
            (_fetchAgain, _waitForNextFetch) = (false, null);
            RefreshActiveSystem(waiting);
        });
    }

    void ListenToPushes()
    {
        if (Services.GetService<RealtimeService>() is not { } realtime)
            return;
        realtime.RegisterDataByTargetListener("player_container:update", HandlePlayerContainerChange);
        realtime.RegisterDataByTargetListener("station_scan:update", HandleStationScanUpdate);
        realtime.RegisterDataByTargetListener("fetch_dynamic_nodes", HandleFetchDynamicCommand);
    }

    void HandleFetchDynamicCommand(RealtimeDataPayload payload)
    {
        if (!string.IsNullOrEmpty(payload.Data))
            JsonParser.Parse<SystemRequest>(payload.Data, command =>
            {
                if (command.SystemId == ActiveSystemId)
                    RefreshActiveSystem();
            });
    }

    void HandlePersistentConnectionStateChanged(WebSocketsBase service, GSPersistentConnectionState state)
    {
        if (service is not RealtimeService)
            return;
        switch (state)
        {
            case GSPersistentConnectionState.Disconnected or GSPersistentConnectionState.Disconnecting:
                ClearScheduledSyncs();
                _rtcDisconnected = true;
                break;
            case GSPersistentConnectionState.Connected when _rtcDisconnected:
                ClearScheduledSyncs();
                ScheduleSync(DelayAfterReconnect, null);
                _rtcDisconnected = false;
                break;
        }
    }
}
