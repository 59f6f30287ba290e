#nullable disable
using System;
using System.Collections.Generic;
using System.Globalization;
using Vantro.Networking.Core;
using Vantro.Orvex.Leaderboards;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexPlatform.Services;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Fetches now and then in which systems there has been most fighting.</summary>
public class LeaderboardService(ServerContext ctx, string productCode) : BasePlatformService(ctx, productCode)
{
    /// <summary>Seconds.</summary>
    const int BattleActivitySyncInterval = 1200;

    static readonly string GET_BATTLE_ACTIVITY = "battle_activity";

    readonly List<EventRank> _battleActivity = new();

    /// <summary>The system with most of it first. Each has the system's id.</summary>
    public IReadOnlyList<EventRank> GetBattleActivity() => _battleActivity;

    public void StartSync() => Scheduler.AddPeriodicTask(GET_BATTLE_ACTIVITY, BattleActivitySyncInterval, ScheduledBattleActivityRequest, triggerImmediately: true);

    public void RequestBattleActivity()
    {
        const string path = GamePlatformEndpoints.GET_BATTLE_ACTIVITY;
        var instance = _accountService.GetCurrentServerInstanceId().ToString(CultureInfo.InvariantCulture);
        var request = CreateRequest<GetRequest>(Fill(path, instance), path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified);
        Dispatcher.DispatchRequest(request, OnAnswered, null, CallbackErrorHandling.Ignore);
    }

    protected override void Init()
    {
        base.Init();
        serviceEndpointKey = GamePlatformEndpoints.CONTENTS_URL_KEY;
    }

    protected override string GetVersion() => GamePlatformEndpoints.VERSION_1;

    void ScheduledBattleActivityRequest(Action onComplete)
    {
        RequestBattleActivity();
        onComplete?.Invoke();
    }

    /// <summary>What was known stays when there is no answer.</summary>
    void OnAnswered(bool successful)
    {
        if (!successful)
            return;

        _battleActivity.Clear();
        if (Models.PopVolatileModel<EventBattleActivityModel>() is not { } activity)
        {
            Debug.LogError("EventBattleModel is NULL");
            return;
        }

        _battleActivity.AddRange(activity.TopEntities ?? []);
        LeaderboardEvents.TriggerBattleActivityUpdate();
    }
}
