using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>What the player does with events: joins, claims, looks who is ahead, and looks at those on show.</summary>
public sealed partial class TournamentService
{
    readonly HashSet<long> _validHashCache = [];

    /// <summary>Whether two servers are at war.</summary>
    public bool IsServerClashEventActive() =>
        TryGetCategory(EventCategories.ServerClashEvent, out var events) && events.Any(static clash => clash.RoundSchedule is { } schedule && schedule.IsInProgress() && !schedule.IsCompleted());

    /// <summary>The price is paid with it.</summary>
    public void JoinTournament(ITournament tournament, CallbackContainer<ITournament>? callbacks) => Send(GamePlatformEndpoints.REGISTER_FOR_EVENT, tournament, () =>
    {
        if (TryGetEvent(tournament.EventId, out var model))
        {
            model.Schedule.CurrentState = TournamentState.Joined;
            model.DirtyFlagsObservable.TriggerReactiveEvent();
            _eventContainer.AddToStateChanged(model);
            _dataContainer.CheckForEventHighlights(model, _eventContainer, wasDeleted: false);
        }

        // The player has joined, whatever becomes of the look into the purse.
        if (tournament.Cost.Count > 0)
            Services.GetService<GameService>()?.Sync(new CallbackContainer<int>(null, null), SyncLevel.Regular, RequestTimeoutTolerance.REALLY_REALLY_LONG, null, CallbackErrorHandling.Ignore);
        callbacks?.OnSuccess?.Invoke(tournament);
    }, callbacks?.OnError);

    /// <summary>Claims all that the player has reached in it. The caller has its group fetched again.</summary>
    public void ClaimTournamentReward(ITournament tournament, CallbackContainer<int>? callbacks) => Send(GamePlatformEndpoints.CLAIM_EVENT_REWARD, tournament, () =>
    {
        if (TryGetEvent(tournament.EventId, out var model))
            model.MarkClaimed();
        _eventContainer.AddToClaimedRewardEvent(tournament.EventId);
        callbacks?.OnSuccess?.Invoke(1);
    }, callbacks?.OnError);

    /// <summary>Asks for the first hundred.</summary>
    /// <returns>False when nothing was sent; no callback comes then.</returns>
    public bool RequestTournamentRanks(long id, CallbackContainer<ITournament>? callbacks) =>
        TryGetEvent(id, out var model) && DispatchRanksRequest(RankingFetchType.TopPlayers, model, callbacks);

    /// <inheritdoc cref="RequestTournamentRanks"/>
    public bool RequestTournamentAllianceRanks(long eventId, long allianceId, CallbackContainer<ITournament>? callbacks) =>
        TryGetEvent(eventId, out var model) && DispatchRanksRequest(RankingFetchType.AllianceMembers, model, callbacks, allianceId);

    /// <summary>News is only what the player could take part in.</summary>
    public static bool CanBeNew(EventModel model) => ResourcesUtilities.CanAfford([.. model.Cost]) &&
        model.Schedule.CurrentState is TournamentState.Upcoming or TournamentState.Open or TournamentState.Joined;

    /// <summary>Marks the events on show as seen.</summary>
    public void ClearNewFlags()
    {
        for (var index = 0; index < EventCategories.Length; index++)
        {
            foreach (var model in TryGetCategory(index, out var events) ? events.Where(static model => model.IsPromoted) : [])
            {
                _newFlagsHandler?.ClearNew(NewFlagType.HighlightedTournaments, model.NewFlagID, true);
                _eventContainer.AddToHighlightedNotNew(model);
            }
        }

        _newFlagsHandler?.ReserialiseCacheIndex();
    }

    /// <summary>Works out anew which events on show are new to the player.</summary>
    public void ProcessNewStatus(IList<EventModel> tournaments)
    {
        if (_newFlagsHandler == null)
            return;

        foreach (var model in tournaments)
        {
            if (!model.IsPromoted)
                continue;

            var canBeNew = CanBeNew(model);
            // Whether a price can be paid changes all the time.
            if (!_newFlagsHandler.IsKnown(NewFlagType.HighlightedTournaments, model.NewFlagID, out var isNew) || model.Cost.Count > 0 || (isNew && !canBeNew))
            {
                isNew = canBeNew;
                if (isNew)
                    _newFlagsHandler.SetNew(NewFlagType.HighlightedTournaments, model.NewFlagID, true);
                else
                    _newFlagsHandler.ClearNew(NewFlagType.HighlightedTournaments, model.NewFlagID, true);
            }

            if (isNew)
                _eventContainer.AddToHighlightedNew(model);
            else
                _eventContainer.AddToHighlightedNotNew(model);
        }

        // All events on show are marked anew, not only those that have just come: the marks of the others would be lost.
        _validHashCache.Clear();
        for (var index = 0; index < EventCategories.Length; index++)
        {
            if (TryGetCategory(index, out var known))
                _validHashCache.UnionWith(known.Where(static model => model.IsPromoted).Select(static model => model.NewFlagID));
        }

        var purged = new List<long>();
        if (_validHashCache.Count > 0 && _newFlagsHandler.PurgeAllExcept(NewFlagType.HighlightedTournaments, _validHashCache, purged))
            _eventContainer.AddToHighlightedNewPurged(purged);
    }

    void OnResourcesChanged(PlayerResources resources)
    {
        if (TryGetCategory(EventCategories.Standard, out var events))
            ProcessNewStatus(events);
    }

    void Send(string path, ITournament tournament, System.Action onDone, OnError? onError)
    {
        string[] places = [Number(_accountService.GetHomeServerInstanceId()), tournament.ConfigId, _accountService.GetMasterSessionId(), _accountService.GetInstanceSessionId()];
        var request = CreateRequest<PostRequest>(Fill(path, places), path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.ProtoBuff);
        request.TakesRefusals = true;
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            if (succeeded)
                onDone();
            else
                onError?.Invoke(Errors.FetchError(request.Uid));
        }, null, CallbackErrorHandling.HandleError);
    }
}
