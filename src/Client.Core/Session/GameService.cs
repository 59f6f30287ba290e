using System;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Keeps the client in step with the game server: one static sync a session, one full sync, then small ones every minute, on
/// demand and when the server pushes for one.
/// </summary>
public partial class GameService : GSService
{
    const int STATE_UNSTABLE_ERROR_PCT = 10;
    const int STATE_FATAL_ERROR_PCT = 60;
    const int NotStarted = -1;

    readonly CallbackContainer<int> _defaultSyncCallbackContainer = new(static _ => { }, static _ => { });
    readonly GameState _state;
    string? _userId;
    string _serverVersion = "";
    DateTime _lastSyncServerTime;
    bool _staticSyncCompleted;

    public GameService(ServerContext ctx) : base(ctx)
    {
        _state = new GameState(ctx, STATE_UNSTABLE_ERROR_PCT, STATE_FATAL_ERROR_PCT);
        ListenForSyncCommands();
    }

    public GameState.GameStates State => _state.CurrentState;

    /// <summary>The time that the latest reply has told.</summary>
    public DateTime LastSyncServerTime => _lastSyncServerTime;

    /// <summary>Null before the first reply.</summary>
    public virtual string? GetUserId() => _userId;

    public string GetServerVersion() => _serverVersion;

    /// <summary>Brings all tables, once a session.</summary>
    public void StaticSync(CallbackContainer<int> callbacks, CallbackErrorHandling errorHandling)
    {
        if (_staticSyncCompleted)
        {
            var answer = Finish();
            callbacks.OnSuccess?.Invoke(answer);
            return;
        }

        var request = Dispatcher.GetFromGame(GameServerEndpoints.STATIC_SYNC);
        request.TimeoutPolicy = RequestTimeoutTolerance.HTTP_DEFAULT;
        request.EtagConfigData = new EtagConfigData { CacheBody = true };
        request.NeededRecords = [(int)Type.HullSpecs, (int)Type.ComponentSpecs, (int)Type.ResourceSpecs, (int)Type.StarbaseSpecs, (int)Type.NavigationConfig];
        Dispatch(request, callbacks, Finish, errorHandling: errorHandling);

        int Finish()
        {
            _staticSyncCompleted = true;
            GameEvents.TriggerOnStaticSyncCompleteEvent();
            return 1;
        }
    }

    /// <summary>Answers null when the server says nothing about the account.</summary>
    public void CheckAccount(CallbackContainer<GameAccountState?> callbacks, CallbackErrorHandling errorHandling, SyncLevel syncLevel)
    {
        ErrorReporter?.LeaveBreadcrumb("check_account request sending");
        var reported = new CallbackContainer<GameAccountState?>(callbacks.OnSuccess, error =>
        {
            ErrorReporter?.LeaveBreadcrumb("ERROR: check_account request resulted in error - " + error?.Message);
            callbacks.OnError?.Invoke(error);
        }, callbacks.OnRetry);

        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.CHECK_ACCOUNT, syncLevel), reported, () =>
        {
            ErrorReporter?.LeaveBreadcrumb("check_account request successful");
            return Models.TakeVolatileModel<GameAccountState>();
        }, errorHandling: errorHandling);
    }

    public void ResetAccount(CallbackContainer<int> callbacks) =>
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.RESET_ACCOUNT, SyncLevel.None), callbacks, static () => 1);

    /// <summary>Sees every reply of the game server before its records are taken in.</summary>
    public void ProtobufResponseRootHandler(ServiceResponse response)
    {
        if (!string.IsNullOrEmpty(response.UserId))
            _userId = response.UserId;
        _serverVersion = response.ServerVersion;
        if (response.ServerTime != null)
            _lastSyncServerTime = response.ServerTime.ToDateTime();
    }

    public override void Stop() => StopSync();

    protected override void Tick()
    {
        if (_state.UpdateState())
            GameEvents.TriggerGameStateChange(_state.CurrentState);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        var registry = (GameServerModelRegistry)ctx.Internals.ModelRegistry;
        registry.ServiceResponseHandler = ProtobufResponseRootHandler;
        Hear(ref NetworkCoreEvents.PersistentConnectionStateChangedEvent, PersistentConnectionStateChangedEventHandler);
    }
}
