/*
 * Plans, sends and takes in the fetches of events, group by group. A plan is a group's
 * NextFetchTime plus a scheduler task; when it falls due, OnScheduledRefresh plans the next
 * interval and calls FetchTournaments, whose answer TakeTournaments moves into _dataContainer.
 * Tick runs beside this: it lets the container look at the clock, and a countdown that runs out
 * can bring the group's next fetch closer. Both paths, like joins and claims, leave their news in
 * _eventContainer, which Tick empties through FireEvents. Intervals have to be set before the
 * first plan is made, as StartTournamentFetch does.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>
/// Keeps all events but rankings. They are fetched in groups, each when it is due or when something in it has changed, and looked at three times
/// a second. What has changed is told by <see cref="TournamentStaticEvents"/>.
/// </summary>
public sealed partial class TournamentService : AbstractEventService
{
    const string FetchPath = GamePlatformEndpoints.GET_TOURNAMENT;
    /// <summary>
    /// A group that lacks Interval, such as the minigames, gets no next plan when its task runs; a
    /// state change or a failure has to bring one. The standard group lacks Fail, so after a
    /// failure it waits for its interval.
    /// </summary>
    const EventFetchScheduling Always = EventFetchScheduling.StateChange | EventFetchScheduling.Interval | EventFetchScheduling.Fail | EventFetchScheduling.RewardClaim;

    /// <summary>The groups stand in the order of <see cref="EventFetchGroupName"/>.</summary>
    readonly EventFetchGroup[] _fetchGroups =
    [
        new("fetch_battlepass", EventCategories.BattlePassSeason + EventCategories.BattlePassEvent, Always),
        new("fetch_dailies", EventCategories.Dailygoals + EventCategories.Dailymilestone, Always),
        new("fetch_standard", EventCategories.Standard, Always & ~EventFetchScheduling.Fail),
        new("fetch_treasury", EventCategories.TreasuryProgress + EventCategories.TreasuryReward, Always),
        new("fetch_serverclash", EventCategories.ServerClashEvent, Always),
        new("fetch_fieldtraining", EventCategories.FieldTraining, Always),
        new("fetch_fieldtrainingcategories", EventCategories.FtCategory, Always),
        new("fetch_playerlifecycle", EventCategories.Playerlifecycle, Always),
        new("fetch_cutscenes", EventCategories.Cutscenes, Always),
        new("fetch_minigames", EventCategories.MinigameCategory, Always & ~EventFetchScheduling.Interval),
        new("fetch_minigameStages", EventCategories.MinigameStage, Always & ~EventFetchScheduling.Interval)
    ];

    /// <summary>
    /// Null when the context's handler is of another type; ProcessNewStatus then does nothing.
    /// </summary>
    readonly INewFlagsHandler<NewFlagType>? _newFlagsHandler;
    float _elapsed;

    public TournamentService(ServerContext ctx, string productCode) : base(ctx, productCode, evaluateRewards: true) =>
        _newFlagsHandler = ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>;

    public enum RandomDelayType
    {
        Default, AfterStateChange
    }

    /// <summary>The events have come once, or failed to.</summary>
    public bool IsAnswered { get; private set; }

    /// <summary>
    /// Looked up anew at each use and null while there is no configuration. Callers then fall back
    /// to an interval of 0 or a delay of 1 second.
    /// </summary>
    FeaturesConfig? Settings => Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig;

    public bool TryGetCategory(EventCategories category, [NotNullWhen(true)] out IList<EventModel>? events) => _dataContainer.TryGetCategory(category, out events);

    public bool TryGetEvent(long id, [NotNullWhen(true)] out EventModel? model) => _dataContainer.TryGetEvent(id, out model);

    /// <summary>What the player's events mark on the map now.</summary>
    public List<EventHighlights> GetActiveHighlights() => [.. _dataContainer.ActiveHighlights];

    /// <summary>Fetches all but minigames, again and again until it is stopped.</summary>
    public void StartTournamentFetch()
    {
        // The intervals are copied into the groups here, so a changed configuration counts only
        // from the next start.
        var settings = Settings;
        SetInterval(settings?.FetchGroupBattlePassInterval, EventFetchGroupName.BattlePass);
        SetInterval(settings?.FetchGroupDailiesInterval, EventFetchGroupName.Dailies);
        SetInterval(settings?.FetchGroupTreasuryInterval, EventFetchGroupName.Treasury);
        SetInterval(settings?.FetchGroupServerClashInterval, EventFetchGroupName.ServerClash);
        SetInterval(settings?.FetchGroupStandardInterval, EventFetchGroupName.Standard, EventFetchGroupName.FieldTraining, EventFetchGroupName.FieldTrainingCategory,
            EventFetchGroupName.PlayerLifeCycle, EventFetchGroupName.Cutscenes);
        Schedule(EventFetchGroupName.BattlePass, EventFetchGroupName.Cutscenes);
    }

    public void StartMinigameTournamentsFetch() => Schedule(EventFetchGroupName.Minigames, EventFetchGroupName.MinigameStages);

    /// <summary>
    /// Drops the plans only; the answer to a request already on its way is still taken in.
    /// </summary>
    public void StopTournamentFetch() => Array.ForEach(_fetchGroups, CancelFetchForGroup);

    /// <summary>
    /// Max must not be passed, as it has no group. A negative number of seconds gives a time in the
    /// past, which is ignored.
    /// </summary>
    public void ScheduleFetchForGroup(EventFetchGroupName groupName, float secondsFromNow) =>
        ScheduleFetchForGroup(_fetchGroups[(int)groupName], DateTimeUtils.UtcNow.AddSeconds(secondsFromNow));

    /// <summary>A plan is only ever moved forward.</summary>
    public void ScheduleFetchForGroup(EventFetchGroup group, DateTime fetchTime)
    {
        // With a plan for 12:00, a call for 12:05 is dropped and one for 11:50 takes its place. To
        // put a fetch off, cancel the group first.
        if (fetchTime < DateTimeUtils.UtcNow || fetchTime >= group.NextFetchTime)
            return;
        group.NextFetchTime = fetchTime;
        Scheduler.ScheduleTask(group.Key, fetchTime, OnScheduledRefresh);
    }

    public void CancelFetchForGroup(EventFetchGroup group)
    {
        // MaxValue stands for "no plan": it is never due in OnScheduledRefresh, and any real time
        // is earlier, so the next plan is accepted.
        group.NextFetchTime = DateTime.MaxValue;
        Scheduler.ClearTask(group.Key);
    }

    public EventFetchGroup? GetFetchGroup(EventFetchGroupName groupName) => groupName == EventFetchGroupName.Max ? null : _fetchGroups[(int)groupName];

    /// <summary>The one that has all of them.</summary>
    public EventFetchGroup? GetFetchGroupContaining(EventCategoriesMask categories) => GetFetchGroup(GetFetchGroupNameContaining(categories));

    /// <summary>
    /// A group fits when the mask has no bit outside it. Dailygoals alone gives Dailies; Dailygoals
    /// with Standard gives Max, since no single group has both. An empty mask fits the first group.
    /// </summary>
    public EventFetchGroupName GetFetchGroupNameContaining(EventCategoriesMask categories) =>
        Array.FindIndex(_fetchGroups, group => (categories.Value & ~group.Categories.Value) == 0) is >= 0 and var place ? (EventFetchGroupName)place : EventFetchGroupName.Max;

    /// <returns>False when nothing was sent. No callback comes then.</returns>
    public bool FetchTournaments(EventCategoriesMask categories, CallbackContainer<IList<EventModel>>? callbacks)
    {
        if (_accountService.GetInstanceAccount(true) is not { } account)
        {
            Debug.LogError("[TOURNAMENT SERVICE] Impossible to fetch tournaments: account is not valid to initialize endpoint.");
            return false;
        }

        var wanted = CategoriesOf(categories).ToList();
        var path = Fill(FetchPath, Number(_accountService.GetHomeServerInstanceId()), account.InstanceAccountId, string.Join(',', wanted.Select(static category => Number(category.Value))));
        HttpRequest request = categories.Contains(EventCategories.Standard)
            ? CreateRequest<GetRequest>(path, FetchPath, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified)
            : CreateRequest<PostRequest>(path, FetchPath, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.ProtoBuff);
        Query(request, new CallbackContainer<IList<EventModel>?>(events =>
        {
            // Only a fetch that includes Standard can set this, and it stays set. The error path
            // does the same, so that whoever waits for the first answer isn't held up by a
            // failure.
            IsAnswered |= categories.Contains(EventCategories.Standard);
            if (events != null)
                callbacks?.OnSuccess?.Invoke(events);
            else
                callbacks?.OnError?.Invoke(NoAnswer(request));
        }, error =>
        {
            IsAnswered |= categories.Contains(EventCategories.Standard);
            // Categories spread over several groups find no group here and are not tried again.
            // The retry goes through the usual check, so it replaces the interval plan only if it
            // comes earlier.
            if (GetFetchGroupContaining(categories) is { } failed && failed.HasFailScheduling())
                ScheduleFetchForGroup(failed, DateTimeUtils.UtcNow.AddSeconds(GetRandomDelay(RandomDelayType.AfterStateChange)));
            callbacks?.OnError?.Invoke(error);
        }), () => TakeTournaments(request, categories));
        return true;
    }

    /// <summary>Seconds to wait, so that not all players ask at once.</summary>
    public float GetRandomDelay(RandomDelayType type)
    {
        if (Settings is not { } settings)
            return 1;
        var (least, most) = type == RandomDelayType.Default ? (settings.MinFetchDelay, settings.MaxFetchDelay) : (settings.MinFetchDelayAfterStateChange, settings.MaxFetchDelayAfterStateChange);
        // NextSingle is at least 0 and below 1: with 2 and 10 as limits, 0.25 gives 2 + 0.25 * 8 =
        // 4 seconds.
        return least + Chance.Source.NextSingle() * (most - least);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        base.RegisterEvents(ctx);
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.TournamentBundles, EntityGroup.Types.Type.EventsModel,
            EntityGroup.Types.Type.EventRanking, EntityGroup.Types.Type.EventNotification);
        // Whether a price can be paid decides whether an event counts as new, so the marks are
        // worked out again when resources change.
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
    }

    protected override void Tick()
    {
        base.Tick();
        if (!_gateKeeper.CanPass((float)Clock.RealTime, ref _elapsed))
            return;
        foreach (var group in _fetchGroups)
            EvaluateFetchGroup(group, _elapsed);
        // Comes after the loop, so that what this pass has found goes out at once, together with
        // what replies and player actions have added since the last one.
        _eventContainer.FireEvents();
    }

    protected override (string Path, string[] Places) RanksPath(RankingFetchType fetchType, EventModel eventModel, long allianceId) => fetchType == RankingFetchType.AllianceMembers
        ? (GamePlatformEndpoints.GET_EVENT_RANKINGS_BY_GROUP, [Number(_accountService.GetHomeServerInstanceId()), eventModel.ConfigId, Number(allianceId)])
        : (GamePlatformEndpoints.GET_EVENT_RANKINGS, [Number(_accountService.GetHomeServerInstanceId()), eventModel.ConfigId, "100", "0", _accountService.GetInstanceAccountId()]);

    /// <summary>
    /// The invariant culture keeps the numbers in a path the same whatever the player's language.
    /// </summary>
    static string Number(long number) => number.ToString(CultureInfo.InvariantCulture);

    static IEnumerable<EventCategories> CategoriesOf(EventCategoriesMask categories) =>
        Enumerable.Range(0, EventCategories.Length).Select(static index => (EventCategories)index).Where(category => categories.Contains(category));

    void SetInterval(int? seconds, params ReadOnlySpan<EventFetchGroupName> groups)
    {
        foreach (var group in groups)
            _fetchGroups[(int)group].Interval = seconds ?? 0;
    }

    void Schedule(EventFetchGroupName first, EventFetchGroupName last)
    {
        // Worked out once for the whole range, so that its groups fall due together. Even without
        // the random delay it is 1 second ahead, because a time that has passed by the time of the
        // check would be dropped. The loop below relies on the enum's values following each other
        // without gaps.
        var time = DateTimeUtils.UtcNow.AddSeconds(Settings is { DisableTournamentFetchDelay: true } ? 1 : GetRandomDelay(RandomDelayType.Default));
        for (var group = first; group <= last; group++)
            ScheduleFetchForGroup(_fetchGroups[(int)group], time);
    }

    IList<EventModel>? TakeTournaments(HttpRequest request, EventCategoriesMask categories)
    {
        Services.GetService<ShopService>()?.ForceProcessResponse(request.Uid, false);
        if (!_dataContainer.UpdateInternalCache(Services, _eventContainer, out var covered))
            return null;

        _eventContainer.AddEventCategoriesFetched(categories);
        // A first look right after the merge brings states up to date before the caller gets the
        // events; 0 means that no time has passed for the countdowns. If the reply covers more
        // than one group, this waits for the next Tick.
        if (GetFetchGroupContaining(covered) is { } group)
            EvaluateFetchGroup(group, 0);
        return [.. CategoriesOf(covered).SelectMany(category => TryGetCategory(category, out var events) ? events : [])];
    }

    /// <summary>Groups are often due together; the first task fetches for all of them.</summary>
    void OnScheduledRefresh(Action onComplete)
    {
        var now = DateTimeUtils.UtcNow;
        // Where is evaluated as the loop goes, so each group is tested just before its turn.
        foreach (var group in _fetchGroups.Where(group => group.NextFetchTime <= now))
        {
            // Has to come before the next plan: with the old, due time still in place, the later
            // one would be refused. The interval is planned before the fetch is sent, so the cycle
            // goes on even if the fetch fails.
            CancelFetchForGroup(group);
            if (group.HasIntervalScheduling())
                ScheduleFetchForGroup(group, now.AddSeconds(group.Interval));
            FetchTournaments(group.Categories, new CallbackContainer<IList<EventModel>>(ProcessNewStatus, null));
        }

        // The task is over once the requests are out; it doesn't wait for their answers.
        onComplete?.Invoke();
    }

    void EvaluateFetchGroup(EventFetchGroup group, float elapsed)
    {
        var (hasChanged, first) = (false, DateTime.MaxValue);
        // Runs through all categories even after a change is found, since the look itself is what
        // updates the events.
        for (var index = 0; index < EventCategories.Length; index++)
        {
            if (!group.Contains(index) || !_dataContainer.EvaluateInternalCache(index, _eventContainer, Services, elapsed, out var dueTime))
                continue;
            hasChanged = true;
            if (dueTime < first)
                first = dueTime;
        }

        // A change without a due time, such as a new state with no countdown near it, doesn't
        // cause a fetch.
        if (!hasChanged || !group.HasStateChangeScheduling() || first == DateTime.MaxValue)
            return;
        var now = DateTimeUtils.UtcNow;
        // A countdown that has just ended lies in the past, and ScheduleFetchForGroup refuses such
        // times, hence the step up to now. With a delay of 4 seconds at 12:00:00, an end at
        // 12:00:30 gives 12:00:34, and one at 11:59:59 gives 12:00:04.
        ScheduleFetchForGroup(group, (first < now ? now : first).AddSeconds(GetRandomDelay(RandomDelayType.AfterStateChange)));
    }
}
