/*
 * Holds the events by category and merges replies into them, so that objects bound to screens live
 * on. ParseBinaryObject only parks events, bundles and rankings; UpdateInternalCache and
 * UpdateInternalRankings take them in later, while notifications are merged at once. Between
 * replies, EvaluateInternalCache moves the countdowns on and finds changed states, scores and
 * claims. Each of these writes what happened into the TournamentsEventContainer it is given and
 * leaves the telling to the caller. Highlights are kept apart in _highlights, which must match
 * what has been announced.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;
using Events = Vantro.OrvexPlatform.Models.Events;

namespace Vantro.OrvexPlatform.Content;

/// <summary>The events of a service, each the same object from its first reply to its last. Replies wait here until the service takes them.</summary>
public sealed class TournamentServiceDataContainer(bool evaluateRewards) : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>, ICompositedData<string>
{
    const float AboutToExpirePercentage = 0.1f;

    static readonly TimeSpan AboutToExpireTimespan = TimeSpan.FromHours(1);

    /// <summary>
    /// The place in both arrays is the category's Index. The lists are filled and emptied but never
    /// replaced, because the cached views wrap them.
    /// </summary>
    readonly List<EventModel>[] _events = [.. Enumerable.Range(0, EventCategories.Length).Select(static _ => new List<EventModel>())];
    readonly IList<EventModel>?[] _views = new IList<EventModel>?[EventCategories.Length];
    /// <summary>
    /// A list, as pages for several events can wait at once; each is picked out by its event's id.
    /// Of events and bundles only the latest reply waits.
    /// </summary>
    readonly List<EventRanking> _waitingRanks = [];

    /// <summary>What was announced of each event: only that can be taken back.</summary>
    readonly Dictionary<long, List<EventHighlights>> _highlights = [];
    Events? _waitingEvents;
    Bundles? _waitingBundles;

    public IList<string> LocalizationCategories { get; } = ["event"];
    public List<List<string>> ContentIdentifiers { get; private set; } = [[]];

    /// <summary>
    /// Evaluated while it is read: adding a highlight in the middle of the enumeration would make
    /// it throw, so copy it to keep it, as GetActiveHighlights does.
    /// </summary>
    public IEnumerable<EventHighlights> ActiveHighlights => _highlights.Values.SelectMany(static announced => announced);

    /// <summary>The list follows later changes. False for no category.</summary>
    public bool TryGetCategory(EventCategories category, [NotNullWhen(true)] out IList<EventModel>? events)
    {
        // A category without events gives true and an empty list; only a negative index gives
        // false.
        events = category.Index < 0 ? null : _views[category.Index] ??= _events[category.Index].AsReadOnly();
        return events != null;
    }

    public bool TryGetEvent(long id, [NotNullWhen(true)] out EventModel? model)
    {
        foreach (var events in _events)
        {
            if (events.Find(known => known.Id == id) is { } found)
            {
                model = found;
                return true;
            }
        }

        model = null;
        return false;
    }

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type is not (EntityGroup.Types.Type.EventsModel or EntityGroup.Types.Type.LeaderboardsModel))
            return false;
        // Parses the group just for the config ids; ParseBinaryObject parses it again for the
        // events. The ids replace those of the reply before.
        ContentIdentifiers = [[.. Events.Parser.ParseFrom(entityGroup.Group).Tournaments.Select(static model => model.ConfigId)]];
        return true;
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        switch (entityGroup.Type)
        {
            case EntityGroup.Types.Type.TournamentBundles:
                _waitingBundles = Bundles.Parser.ParseFrom(entityGroup.Group);
                break;
            case EntityGroup.Types.Type.EventsModel or EntityGroup.Types.Type.LeaderboardsModel:
                _waitingEvents = Events.Parser.ParseFrom(entityGroup.Group);
                break;
            case EntityGroup.Types.Type.EventRanking or EntityGroup.Types.Type.LeaderboardRanking:
                _waitingRanks.Add(EventRanking.Parser.ParseFrom(entityGroup.Group));
                break;
            case EntityGroup.Types.Type.EventNotification:
                foreach (var news in Notifications.Parser.ParseFrom(entityGroup.Group).TournamentNotifications)
                {
                    // The news names its event by ConfigId only, so the id is derived from it;
                    // this works as long as Id is that same hash. News of an unknown event is
                    // dropped.
                    if (TryGetEvent(TwoLaneHash.Of(news.ConfigId), out var known))
                        known.MergeFrom(news);
                }

                break;
        }
    }

    /// <summary>Takes in the events of the last reply. Of the categories that it covers, those that it doesn't name are gone.</summary>
    public bool UpdateInternalCache(GSServiceRegistry services, TournamentsEventContainer news, out EventCategoriesMask modifiedCategories)
    {
        // Emptied before anything else, so a reply is taken in only once. A second call finds no
        // events and returns false with an empty mask.
        var (events, bundles) = (_waitingEvents, _waitingBundles?.Bundles_);
        (_waitingEvents, _waitingBundles) = (null, null);
        modifiedCategories = events?.CategoryMask ?? default;
        if (events == null)
            return false;

        var (inventory, resources) = (services.GetService<InventoryService>(), services.GetService<ResourcesService>());
        // Has to be done before the loop below, where EvaluateRewards reads the bundles.
        foreach (var bundle in evaluateRewards ? bundles ?? [] : [])
            bundle.PopulateClientData(inventory, resources);

        var there = new HashSet<long>();
        foreach (var fresh in events.Tournaments)
        {
            // Noted before the check for completeness: an event that comes incomplete is still
            // there for the server, so its known version stays instead of being removed below.
            there.Add(fresh.Id);
            if (!fresh.IsWhole || fresh.Category.Index < 0)
            {
                Debug.LogErrorFormat("[EVENT DATA CONTAINER] {0} can't be shown: something is missing in what the server says of it.", fresh.ConfigId);
                continue;
            }

            var model = Merge(fresh, news);
            if (evaluateRewards)
                model.EvaluateRewards(inventory, bundles);
            model.UpdateJoinCost(resources);
            model.Ranking ??= new EventRank();
            // The player's own row takes the local profile, so cross-server lookup matters only
            // for the leaders.
            Join(model.ParticipationType, model.Ranking, services, isOwn: true, isCrossServer: false);
            foreach (var leader in model.Leaders.OfType<EventRank>())
                Join(model.ParticipationType, leader, services, isOwn: false, model.MetaData.IsCrossServer);
            // Merge has silenced the observable; it may speak again only now that rewards, cost
            // and rows fit the new data.
            model.DirtyFlagsObservable.EnableImmediateMode = true;
        }

        foreach (var known in _events)
        {
            // Backwards, so that RemoveAt doesn't shift rows still to be visited.
            for (var i = known.Count - 1; i >= 0; i--)
            {
                var gone = known[i];
                // If a reply covers Dailygoals and names 1 and 2, a known daily goal 3 is removed,
                // while events of Standard stay, as the reply says nothing about them.
                if (!modifiedCategories.Contains(gone.Category) || there.Contains(gone.Id))
                    continue;
                known.RemoveAt(i);
                CheckForEventHighlights(gone, news, wasDeleted: true);
                news.AddToDiscardedEvent(gone.Id);
            }
        }

        return true;
    }

    /// <summary>Looks at the clock for the events of a category.</summary>
    /// <param name="dueTime">When the first of their countdowns ends, or has just ended.</param>
    /// <returns>Whether something has changed that the server may say more of.</returns>
    public bool EvaluateInternalCache(EventCategories category, TournamentsEventContainer news, GSServiceRegistry services, float elapsed, out DateTime dueTime)
    {
        dueTime = DateTime.MaxValue;
        var hasChanged = false;
        var events = _events[category.Index];
        if (events.Count == 0)
            return false;

        var (specs, starbases) = (services.GetService<SpecService>(), services.GetService<StarbaseService>());
        // Since the last look, however long the frame was.
        var justNow = DateTimeUtils.UtcNow.AddSeconds(-Math.Max(1, elapsed + 0.5));
        foreach (var model in events)
        {
            model.EvaluateCTA(specs);
            model.SetStarbaseData(starbases?.GetLocalUserStarbase(), starbases?.GetLocalUserStarbaseData());
            // The same timer object serves to the end of this turn, even if the schedule holds
            // another one after Tick or EvaluateState. That way a countdown that has just ended
            // still supplies its due time.
            var timer = model.Schedule.Timer;
            var wasAboutToExpire = timer?.IsAboutToExpire;
            if (model.Schedule.Tick(elapsed))
            {
                // Only the moment of the flip is told, and only when the timer counts down to the
                // end of the round, not to its opening.
                if (timer!.IsAboutToExpire != wasAboutToExpire && timer.DueTime == model.Schedule.EndTime)
                    news.AddToRoundAboutToExpire(model);
                hasChanged |= timer.RemainingTime == TimeSpan.Zero;
            }

            if (model.EvaluateState())
            {
                news.AddToStateChanged(model);
                CheckForEventHighlights(model, news, wasDeleted: false);
                hasChanged = true;
            }

            if (model.HasScoreChanged)
            {
                news.AddToScoreChanged(model);
                model.HasScoreChanged = false;
            }

            if (model.HasBecomeClaimable)
            {
                // Cleared even if nothing can be claimed any more, so an outdated flag doesn't
                // announce a later reward.
                model.HasBecomeClaimable = false;
                if (model.IsRewardClaimable)
                    news.AddToClaimableTournamentReward(model);
            }

            // With a third of a second elapsed, justNow lies Max(1, 0.83) = 1 second back, so an
            // end 0.8 seconds ago still counts. After a frame of 3 seconds it lies 3.5 back.
            if (timer?.DueTime is { } due && due >= justNow && due < dueTime)
                dueTime = due;
            // Comes last, so that observers see all changes of this turn together.
            model.DirtyFlagsObservable.TriggerReactiveEvent();
        }

        return hasChanged;
    }

    /// <summary>Takes in the rows that have come for an event.</summary>
    public bool UpdateInternalRankings(long eventId, TournamentsEventContainer news, GSServiceRegistry services, RankingFetchType fetchType)
    {
        var place = _waitingRanks.FindIndex(waiting => waiting.Id == eventId);
        if (place < 0 || !TryGetEvent(eventId, out var model))
            return false;

        var page = _waitingRanks[place];
        _waitingRanks.RemoveAt(place);
        // An empty list doesn't say what it is.
        if (page.Ranks.Count == 0 || fetchType == RankingFetchType.AllianceMembers)
            page.OverrideFetchType(fetchType);
        // Rows of alliance members are players even in an event of alliances; with the event's own
        // type their ids would be looked up as alliances.
        var source = fetchType == RankingFetchType.AllianceMembers ? TournamentSource.Solo : model.ParticipationType;
        foreach (var row in page.Ranks)
            Join(source, row, services, isOwn: false, model.MetaData.IsCrossServer);
        model.MergeFrom(page);
        news.AddToRanksUpdated(model);
        return true;
    }

    /// <summary>Whoever was in the player's alliance may not be in the present one.</summary>
    public void ForgetMembers()
    {
        foreach (var model in _events.SelectMany(static events => events))
            model.ForgetMembers();
    }

    /// <summary>The map shows what an event asks for while the player takes part in it.</summary>
    public void CheckForEventHighlights(EventModel model, TournamentsEventContainer news, bool wasDeleted)
    {
        var isShown = !wasDeleted && model.Schedule.CurrentState == TournamentState.Joined;
        // Equal means that the map already shows what it should. An event that goes from Joined to
        // Closed has an entry but is no longer to be shown, so its highlights are withdrawn; one
        // that is joined without highlights gets no entry.
        if (isShown == _highlights.TryGetValue(model.Id, out var announced))
            return;
        if (!isShown)
        {
            _highlights.Remove(model.Id);
            news.RemoveEventHighlights(announced!);
        }
        else if (model.MetaData.Highlights.Count > 0)
        {
            // A copy, since a later merge can change the model's list while the announced one is
            // needed to take the highlights back.
            _highlights.Add(model.Id, announced = [.. model.MetaData.Highlights]);
            news.AddEventHighlights(announced);
        }
    }

    public void Clear()
    {
        // Emptied in place, so views handed out earlier become empty too. No news is added for
        // what disappears.
        foreach (var events in _events)
            events.Clear();
        _waitingRanks.Clear();
        _highlights.Clear();
        (_waitingEvents, _waitingBundles) = (null, null);
        ContentIdentifiers = [[]];
    }

    /// <summary>Joins a row with whose it is. Servers have no profile.</summary>
    static void Join(TournamentSource source, EventRank row, GSServiceRegistry services, bool isOwn, bool isCrossServer)
    {
        if (source == TournamentSource.Server)
            return;
        // Any source but Server and Alliance is treated as a player.
        if (source == TournamentSource.Alliance)
        {
            // An id that is 0 or no number leaves alliances null; the row then gets no profile and
            // doesn't count as the player's own alliance.
            var alliances = long.TryParse(row.Id, CultureInfo.InvariantCulture, out var id) && id != 0 ? services.GetService<AllianceServerService>() : null;
            row.MergeFrom(alliances?.GetAllianceProfile(id), id == alliances?.GetLocalAllianceProfileId());
        }
        else if (services.GetService<UserProfileService>() is { } profiles)
            row.MergeFrom(isOwn ? profiles.GetLocalUserProfile()
                : isCrossServer ? profiles.GetUserProfile(row.Id, isCrossServerParticipant: true, crossServerParticipantServerId: row.InstanceId)
                : profiles.GetUserProfile(row.Id));
    }

    /// <summary>Merges what is new into the event, whose observable is silent until the rest of the news is taken in, too.</summary>
    EventModel Merge(EventModel fresh, TournamentsEventContainer news)
    {
        var events = _events[fresh.Category.Index];
        // An event seen for the first time is kept as it came and becomes the object that later
        // replies are merged into.
        if (events.Find(known => known.Id == fresh.Id) is not { } model)
        {
            fresh.DirtyFlagsObservable.EnableImmediateMode = false;
            events.Add(fresh);
            news.AddToNewEventsAvailable(fresh);
            SetNotice(fresh);
            return fresh;
        }

        model.DirtyFlagsObservable.EnableImmediateMode = false;
        // Compared before the merge, which brings the new round number into the model. BeginRound
        // likewise has to run while the old round's data is still there.
        var isNewRound = model.Schedule.RoundNumber != fresh.Schedule.RoundNumber;
        if (isNewRound)
        {
            model.BeginRound();
            news.AddToNewRoundStarted(model);
        }

        // Must come before MergeFrom, which in Protobuf appends to repeated fields instead of
        // replacing them.
        model.PrepareMerge();
        model.MergeFrom(fresh);
        // The player has claimed a step, and the server says now whether there is another.
        model.IsClosed = false;
        // Only after the merge, because SetNotice reads the new start and end. Within a round the
        // notice stays as it was set.
        if (isNewRound)
            SetNotice(model);
        return model;
    }

    static void SetNotice(EventModel model)
    {
        // A round of five hours gets its notice one hour before the end. For one of exactly an
        // hour or less that would cover the whole round, so it gets the fraction instead.
        if (model.Schedule.EndTime - model.Schedule.StartTime > AboutToExpireTimespan)
            model.Schedule.Timer?.SetExpireNotification(AboutToExpireTimespan);
        else
            model.Schedule.Timer?.SetExpireNotification(AboutToExpirePercentage);
    }
}
