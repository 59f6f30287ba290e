/*
 * Polls for news and announces the articles to subscribers. A request's callback only deals with
 * failure and with planning the next fetch; the articles come in through ParseBinaryObject, for
 * which RegisterEvents enters this service in the model registry. The container holds the
 * articles, and Tick keeps their timers running. FetchGameNewsNow starts the round and
 * StopInGameNewsFetch ends it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Fetches the news each minute while somebody plays. They are announced when their texts are there.</summary>
public class GameNewsService(ServerContext ctx, string product) : BasePlatformService(ctx, product), IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>, ICompositedData<long>
{
    const string _gameNewsSync = "game_news_sync";

    static readonly TimeSpan _newsFetchInterval = TimeSpan.FromSeconds(60);

    readonly GameNewsDataContainer _dataContainer = new();
    bool _isFetching;

    /// <summary>All articles that there are; the list is the service's own.</summary>
    public HubEvent<List<GameNewsModel>> NewsReceivedEvent;

    /// <summary>The next try is a minute away.</summary>
    public HubEvent NewsFailedEvent;

    public IList<string> LocalizationCategories { get; } = ["news"];
    public List<List<long>> ContentIdentifiers { get; } = [[]];

    /// <summary>Fetches the news once; from then on they come by themselves.</summary>
    public void FetchGameNewsNow()
    {
        // Has to be set before the request goes out, as its callback plans the next fetch only
        // while this is true.
        _isFetching = true;
        FetchGameNewsInternal(null);
    }

    public void StopInGameNewsFetch()
    {
        // A request that is under way isn't called back. Its answer is still taken in, but with
        // the flag down no further fetch is planned.
        _isFetching = false;
        Scheduler.ClearTask(_gameNewsSync);
    }

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData)
    {
        // The same inner list is refilled each time, so ContentIdentifiers keeps its one entry and
        // holds only the ids of the latest group.
        var ids = ContentIdentifiers[0];
        ids.Clear();
        ids.AddRange(GameNewsHolder.Parser.ParseFrom(entityGroup.Group).NewsItems.Select(static article => (long)article.NewsId));
        // Without articles there is nothing to translate, hence false.
        return ids.Count > 0;
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        _dataContainer.ParseBinaryObject(entityGroup);
        NewsReceivedEvent.Raise(_dataContainer.NewsItems);
    }

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.ACCOUNTS_URL_KEY;

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, EntityGroup.Types.Type.GameNews);
    }

    protected override void Tick()
    {
        base.Tick();
        _dataContainer.Tick(Clock.Delta);
    }

    void FetchGameNewsInternal(Action? onComplete)
    {
        const string path = GamePlatformEndpoints.GET_NEWS;
        var request = CreateRequest<GetRequest>(
            Fill(path, _accountService.GetInstanceAccountId(), _accountService.GetMasterSessionId()), path, RequestDispatcher.DataType.JSON, RequestDispatcher.DataType.ProtoBuff);
        (request.TimeoutPolicy, request.MaxRetries, request.EtagConfigData) = (RequestTimeoutTolerance.REALLY_REALLY_LONG, 0, new EtagConfigData { CacheBody = true });
        // Runs after success and failure alike, so a failed fetch doesn't end the polling.
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            if (!succeeded)
            {
                Vantro.Engine.Log.Info($"Unable to retrieve in-game news: {Errors.FetchError(request.Uid)?.Message}");
                NewsFailedEvent.Raise();
            }

            // Null when the fetch was asked for directly; when the scheduler starts it, this tells
            // the scheduler that the task is done.
            onComplete?.Invoke();
            ScheduleNextInGameNewsFetch();
        }, null, CallbackErrorHandling.LeaveAllToCaller);
    }

    /// <summary>There is never more than one planned, also when somebody has asked out of turn.</summary>
    void ScheduleNextInGameNewsFetch()
    {
        if (!_isFetching)
            return;
        // The minute counts from the end of a request, and a fetch out of turn moves the plan.
        // With one planned for 10:01:00 and an extra answer at 10:00:31, the old task goes and the
        // next is due at 10:01:31.
        Scheduler.ClearTask(_gameNewsSync);
        Scheduler.ScheduleTask(_gameNewsSync, DateTimeUtils.UtcNow + _newsFetchInterval, FetchGameNewsInternal);
    }
}
