namespace Vantro.OrvexPlatform.Content;

/// <summary>What events and rankings have in common: where they come from, where they are kept, and who else takes part in them.</summary>
public abstract class AbstractEventService(ServerContext ctx, string productCode, bool evaluateRewards) : BasePlatformService(ctx, productCode)
{
    /// <summary>How many rows are asked for on each side of the player.</summary>
    protected const int PeerRanksMaximum = 5;

    protected readonly TournamentsEventContainer _eventContainer = new();
    protected readonly TournamentServiceDataContainer _dataContainer = new(evaluateRewards);

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.CONTENTS_URL_KEY;

    public override void Stop() => Clear();

    protected override void RegisterEvents(ServerContext ctx) => Hear(ref AllianceEvents.OwnAllianceChangedEvent, _dataContainer.ForgetMembers);

    /// <summary>The path of a request for rows, and the places to be filled in it.</summary>
    protected abstract (string Path, string[] Places) RanksPath(RankingFetchType fetchType, EventModel eventModel, long allianceId);

    /// <summary>Asks for a part of an event's ranking. The event itself comes back, with the rows in it.</summary>
    /// <param name="allianceId">Whose members, when they are asked for.</param>
    protected bool DispatchRanksRequest<T>(RankingFetchType fetchType, EventModel eventModel, CallbackContainer<T>? callbacks, long allianceId = -1)
        where T : class, ILeaderboard
    {
        if (fetchType == RankingFetchType.Unknown || _accountService.GetInstanceAccount(true) == null)
            return false;

        var (path, places) = RanksPath(fetchType, eventModel, allianceId);
        var request = CreateRequest<GetRequest>(Fill(path, places), path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified);
        Query(request, new CallbackContainer<bool>(isThere =>
        {
            if (isThere)
                callbacks?.OnSuccess?.Invoke((T)(object)eventModel);
            else
                callbacks?.OnError?.Invoke(NoAnswer(request));
        }, callbacks?.OnError), () =>
        {
            eventModel.DirtyFlagsObservable.EnableImmediateMode = false;
            var isThere = _dataContainer.UpdateInternalRankings(eventModel.Id, _eventContainer, Services, fetchType);
            eventModel.DirtyFlagsObservable.EnableImmediateMode = true;
            return isThere;
        }, errorHandling: callbacks?.CallbackErrorHandling ?? CallbackErrorHandling.HandleError);
        return true;
    }

    protected static GSError NoAnswer(HttpRequest request) => new(400, "Data is missing in service container.", "parsing", request.URL, GSError.ErrorType.CLIENT, "", 0);

    void Clear()
    {
        _eventContainer.Clear();
        _dataContainer.Clear();
    }
}
