using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Tasks for officers away from their ships: what is on offer, how a team would fare, and those who are out.</summary>
public class AwayTeamsService : GSService
{
    const float TIMERS_UPDATE_FREQUENCY = 1;
    const float REACTIVITY_FREQUENCY = 0.1f;
    const int AWAY_TEAMS_RESEARCH_TREE_INDEX = 3;

    readonly AwayTeamsEventsContainer _eventContainer = new();
    readonly AwayTeamsDataContainer _dataContainer;
    UpdateGateKeeper _timerUpdateGateKeeper;

    public AwayTeamsService(ServerContext ctx) : base(ctx)
    {
        _dataContainer = new AwayTeamsDataContainer(_eventContainer, ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>,
            Services.GetRequiredService<InventoryService>(), Services.GetRequiredService<JobService>(),
            Services.GetRequiredService<ResourcesService>(), Services.GetRequiredService<SpecService>());
        InitialiseGates();
    }

    [DataContract]
    struct AwayTeamsAssignOfficersRequest
    {
        [DataMember(Name = "id")] public long Id;
        [DataMember(Name = "officer_ids")] public List<long> OfficerIds;
    }

    [DataContract]
    struct AwayTeamsCollectRequest
    {
        [DataMember(Name = "id")] public long Id;
    }

    /// <summary>The service's own list, which goes on changing.</summary>
    public ReactiveList<AwayAssignmentInstance> GetAllAssignments() => _dataContainer.Assignments;

    public AwayAssignmentInstance? GetAssignment(long assignmentId) => _dataContainer.GetAssignment(assignmentId);

    public AwayAssignmentInstance? GetAssignment(Job? job) =>
        job is { Type: JobType.AwayAssignment, AwayAssignmentParams: { } task } ? GetAssignment(task.AwayAssignmentInstanceId) : null;

    public AwayAssignmentInstance? GetAssignmentWithOfficer(Officer? officer) => officer is { IsAssignedToAwayTeam: true } ? GetAssignment(officer.AwayAssignmentInstanceId) : null;

    /// <summary>The one that has waited longest.</summary>
    public AwayAssignmentInstance? GetNextReadyToCollect() =>
        _dataContainer.Assignments.Where(static assignment => assignment.State == AwayAssignmentState.ReadyForCollection).MinBy(static assignment => assignment.TimeRemaining.DueTime);

    public AwayAssignmentInstance? GetNextInProgressToFinish() =>
        _dataContainer.Assignments.Where(static assignment => assignment.State == AwayAssignmentState.InProgress).MinBy(static assignment => assignment.TimeRemaining.RemainingTime);

    /// <summary>The most places that research can open.</summary>
    public int GetMaxSlotAmountToUnlock() =>
        Services.GetRequiredService<ResearchService>().GetResearchProjectItemTypeRewardsAmount(AWAY_TEAMS_RESEARCH_TREE_INDEX, InventoryItemType.InventoryWorker);

    /// <summary>What opens the next one; null when all are open.</summary>
    public ResearchProject? GetNextSlotResearch() =>
        Services.GetRequiredService<ResearchService>().GetNextProjectWithReward(AWAY_TEAMS_RESEARCH_TREE_INDEX, InventoryItemType.InventoryWorker);

    public void ResetAllAssignmentParameters() => _dataContainer.ResetAllAssignmentParameters();
    public void RemoveCollectedAssignment(AwayAssignmentInstance? assignment) => _dataContainer.RemoveCollectedAssignment(assignment);

    /// <summary>Told with what else has happened in the frame.</summary>
    public void TriggerDailyRefreshEvent() => _eventContainer.AwayAssignmentsDailyRefresh();

    public void RequestAssignmentsList(CallbackContainer<ReactiveList<AwayAssignmentInstance>>? callbacks) =>
        Query(Dispatcher.GetFromGame(GameServerEndpoints.LIST_AWAY_ASSIGNMENTS), callbacks!, () => _dataContainer.Assignments);

    /// <summary>Asks how a team would fare. Nothing is decided by it.</summary>
    /// <param name="assignedOfficerIds">By place, the leader first; -1 for an empty one.</param>
    public void RequestParameters(AwayAssignmentInstance? awayAssignmentInstance, long requestPayloadHash, List<long>? assignedOfficerIds, CallbackContainer<AwayAssignmentParameters>? callbacks)
    {
        const string Path = GameServerEndpoints.PREPARE_AWAY_ASSIGNMENT;
        if (awayAssignmentInstance == null || assignedOfficerIds == null)
        {
            Refuse(callbacks, "Invalid Parameters", Path);
            return;
        }

        // The list goes on changing.
        var (id, team) = (awayAssignmentInstance.Id, AwayAssignmentParameters.TeamOf(assignedOfficerIds));
        var request = Dispatcher.PostToGame(Path, SyncLevel.None, new AwayTeamsAssignOfficersRequest { Id = id, OfficerIds = assignedOfficerIds });
        request.MaxRetries = 2;
        request.TimeoutPolicy = RequestTimeoutTolerance.FAST;
        Send(request, callbacks, () => _dataContainer.GetParsedParameters(id, team), "Request Was Succesfull but no AwayAssignmentParameters found in cache.", Path);
    }

    /// <inheritdoc cref="RequestParameters"/>
    public void RequestStart(AwayAssignmentInstance? awayAssignmentInstance, List<long>? assignedOfficerIds, CallbackContainer<AwayAssignmentInstance>? callbacks)
    {
        const string Path = GameServerEndpoints.START_AWAY_ASSIGNMENT;
        if (awayAssignmentInstance == null || assignedOfficerIds == null)
        {
            Refuse(callbacks, "Invalid Parameters", Path);
            return;
        }

        var id = awayAssignmentInstance.Id;
        Send(Dispatcher.PostToGame(Path, SyncLevel.Regular, new AwayTeamsAssignOfficersRequest { Id = id, OfficerIds = assignedOfficerIds }), callbacks,
            () => Told(id, _eventContainer.AwayAssignmentStarted), "Request Was Succesfull but no AwayAssignmentInstance found in cache.", Path);
    }

    /// <summary>The answer says how it went. It stays in the list until the player has seen that.</summary>
    public void RequestCollect(AwayAssignmentInstance? awayAssignmentToCollect, CallbackContainer<AwayAssignmentInstance>? callbacks)
    {
        const string Path = GameServerEndpoints.COLLECT_AWAY_ASSIGNMENT;
        if (awayAssignmentToCollect == null)
        {
            Refuse(callbacks, "Invalid Parameters", Path);
            return;
        }

        var id = awayAssignmentToCollect.Id;
        Send(Dispatcher.PostToGame(Path, SyncLevel.Regular, new AwayTeamsCollectRequest { Id = id }), callbacks,
            () => Told(id, _eventContainer.AwayAssignmentCollected), "Request Was Succesfull but no AwayAssignmentInstance found in cache.", Path);
    }

    /// <summary>Pays for other tasks than those that nobody has begun.</summary>
    public void RequestManualRefresh(CallbackContainer<ReactiveList<AwayAssignmentInstance>>? callbacks)
    {
        var request = Dispatcher.GetDefaultGetRequest(GameServerEndpoints.GAME_SERVER_URL_KEY, GameServerEndpoints.REFRESH_AWAY_ASSIGNMENTS, null,
            SyncLevel.Regular, RequestDispatcher.DataType.ProtoBuff);
        Dispatch(request, callbacks!, () =>
        {
            _eventContainer.AwayAssignmentsManualRefresh();
            return _dataContainer.Assignments;
        });
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        var registry = (GameServerModelRegistry)ctx.Internals.ModelRegistry;
        registry.TryRegisterDataContainer(_dataContainer, Type.AwayAssignmentsList, Type.AwayAssignmentsParameter, Type.AwayAssignmentsInstance);
    }

    protected override void Tick()
    {
        var now = (float)Clock.RealTime;
        if (_timerUpdateGateKeeper.CanPass(now))
            _dataContainer.Tick();
        if (!_gateKeeper.CanPass(now))
            return;
        _eventContainer.FireEvents();
        _dataContainer.TellChanges();
    }

    void InitialiseGates()
    {
        var now = (float)Clock.RealTime;
        _timerUpdateGateKeeper.Initialize(TIMERS_UPDATE_FREQUENCY, now);
        _gateKeeper.Initialize(REACTIVITY_FREQUENCY, now);
    }

    AwayAssignmentInstance? Told(long id, Action<AwayAssignmentInstance> tell)
    {
        if (GetAssignment(id) is not { } assignment)
            return null;
        tell(assignment);
        return assignment;
    }

    void Send<T>(HttpRequest request, CallbackContainer<T>? callbacks, Func<T?> readAnswer, string nothingFound, string path) where T : class => Dispatch(request, new CallbackContainer<T?>(answer =>
    {
        if (answer != null)
            callbacks?.OnSuccess?.Invoke(answer);
        else
            Refuse(callbacks, nothingFound, path);
    }, error => callbacks?.OnError?.Invoke(error)), readAnswer, errorHandling: callbacks?.CallbackErrorHandling ?? CallbackErrorHandling.HandleError);

    static void Refuse<T>(CallbackContainer<T>? callbacks, string message, string path) =>
        callbacks?.OnError?.Invoke(new GSError(0, message, nameof(GSError.ErrorType.CLIENT), path, GSError.ErrorType.CLIENT, "", 0));
}
