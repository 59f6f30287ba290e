using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Who is best at what: lists for players and for alliances. It also fetches now and then in which systems there has been most fighting.</summary>
public class LeaderboardService(ServerContext ctx, string productCode) : AbstractEventService(ctx, productCode, evaluateRewards: false)
{
    /// <summary>How many of the best are fetched. A player who is further behind gets their neighbours, too.</summary>
    public const int TopRanksMaximum = 100;

    /// <summary>Seconds between two requests for what happens in battles.</summary>
    const int BattleActivitySyncInterval = 1200;

    static readonly string GET_BATTLE_ACTIVITY = "battle_activity";

    readonly List<EventRank> _battleActivity = [];

    /// <summary>The dispatcher's generation in which the lists were asked for, as the next one drops their answer; null when none is awaited.</summary>
    int? _awaitedIn;

    public bool TryGetCategory(EventCategories category, [NotNullWhen(true)] out IList<EventModel>? leaderboards) => _dataContainer.TryGetCategory(category, out leaderboards);
    public bool TryGetEvent(long id, [NotNullWhen(true)] out EventModel? leaderboard) => _dataContainer.TryGetEvent(id, out leaderboard);

    /// <summary>The system with most of it first. Each has the system's id.</summary>
    public IReadOnlyList<EventRank> GetBattleActivity() => _battleActivity;

    public void StartSync() => Scheduler.AddPeriodicTask(GET_BATTLE_ACTIVITY, BattleActivitySyncInterval, ScheduledBattleActivityRequest, triggerImmediately: true);

    public void RequestBattleActivity()
    {
        const string path = GamePlatformEndpoints.GET_BATTLE_ACTIVITY;
        Ask(path, CallbackErrorHandling.Ignore, OnBattleActivityAnswered, Number(_accountService.GetCurrentServerInstanceId()));
    }

    /// <summary>Which lists there are, who leads them, and how the player stands in them.</summary>
    public void FetchLeaderboards()
    {
        if (_accountService.GetInstanceAccount(true) is not { } account)
        {
            Debug.LogError("[LEADERBOARD SERVICE] Impossible to fetch leaderboards: account is not valid to initialize endpoint.");
            return;
        }

        // The session and the station both begin with this. The dispatcher refuses a twin, and the lists would count as out of reach.
        if (_awaitedIn == Dispatcher.Generation)
            return;

        _awaitedIn = Dispatcher.Generation;
        Ask(GamePlatformEndpoints.GET_EVENT_LEADERBOARD, CallbackErrorHandling.LeaveAllToCaller, OnLeaderboardsAnswered, Number(_accountService.GetHomeServerInstanceId()), account.InstanceAccountId);
    }

    /// <summary>Fetches the best, and the player's neighbours in the list when these are far behind. Each part calls back.</summary>
    /// <returns>False when nothing was sent.</returns>
    public bool FetchLeaderboardRanks(long id, CallbackContainer<ILeaderboard>? callbacks)
    {
        if (!TryGetEvent(id, out var leaderboard) || !DispatchRanksRequest(RankingFetchType.TopPlayers, leaderboard, callbacks))
            return false;
        if (leaderboard.LocalPlayer is { Position: > TopRanksMaximum })
            DispatchRanksRequest(RankingFetchType.PeerPlayers, leaderboard, callbacks);
        return true;
    }

    /// <summary>The members of one alliance.</summary>
    /// <inheritdoc cref="FetchLeaderboardRanks"/>
    public bool RequestAllianceLeaderboardRanks(long allianceId, long id, CallbackContainer<ILeaderboard>? callbacks) =>
        TryGetEvent(id, out var leaderboard) && DispatchRanksRequest(RankingFetchType.AllianceMembers, leaderboard, callbacks, allianceId);

    protected override void RegisterEvents(ServerContext ctx)
    {
        base.RegisterEvents(ctx);
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.LeaderboardsModel, EntityGroup.Types.Type.LeaderboardRanking);
    }

    protected override (string Path, string[] Places) RanksPath(RankingFetchType fetchType, EventModel eventModel, long allianceId)
    {
        var home = Number(_accountService.GetHomeServerInstanceId());
        return fetchType switch
        {
            RankingFetchType.AllianceMembers => (GamePlatformEndpoints.GET_EVENT_RANKINGS_BY_GROUP, [home, eventModel.ConfigId, Number(allianceId)]),
            RankingFetchType.PeerPlayers => (GamePlatformEndpoints.GET_EVENT_RANKINGS_OF_SEGMENT,
                [home, eventModel.ConfigId, Number(PeerRanksMaximum * 2 + 1), Number(eventModel.LocalPlayer!.Position - PeerRanksMaximum - 1), "0"]),
            _ => (GamePlatformEndpoints.GET_EVENT_RANKINGS_AROUND_ACCOUNT_OF_SEGMENT, [home, eventModel.ConfigId, Number(TopRanksMaximum), "0", _accountService.GetInstanceAccountId()])
        };
    }

    static string Number(long number) => number.ToString(CultureInfo.InvariantCulture);

    void Ask(string path, CallbackErrorHandling errorHandling, RequestDispatcher.OnJsonResponseReceived onAnswered, params string[] places) => Dispatcher.DispatchRequest(
        CreateRequest<GetRequest>(Fill(path, places), path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified), onAnswered, null, errorHandling);

    void ScheduledBattleActivityRequest(Action onComplete)
    {
        RequestBattleActivity();
        onComplete?.Invoke();
    }

    void OnLeaderboardsAnswered(bool successful)
    {
        _awaitedIn = null;
        _eventContainer.Clear();
        if (successful && _dataContainer.UpdateInternalCache(Services, _eventContainer, out _))
            LeaderboardEvents.TriggerLeaderboardDataUpdate();
        else
            LeaderboardEvents.TriggerLeaderboardDataFailed();
    }

    /// <summary>What was known stays when there is no answer.</summary>
    void OnBattleActivityAnswered(bool successful)
    {
        if (!successful)
            return;

        _battleActivity.Clear();
        if (Models.TakeVolatileModel<EventBattleActivityModel>() is not { } activity)
        {
            Debug.LogError("EventBattleModel is NULL");
            return;
        }

        _battleActivity.AddRange(activity.TopEntities ?? []);
        LeaderboardEvents.TriggerBattleActivityUpdate();
    }
}
