using System;
using System.Collections.Generic;
using Standard_Assets.Vantro.Shared;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.AwayTeams;

/// <summary>Officers whom the player sends out without a ship. The tasks belong to <see cref="AwayTeamsService"/>; each request locks the buttons that wait for it.</summary>
public partial class AwayTeamsManager : MonoSingleton<AwayTeamsManager>
{
    const int LogGroup = (int)OrvexLogGroups.Officers;
    const int DefaultTimeout = -1;
    const int WholeCategory = 0;
    const long None = -1;

    static readonly int CategoryHashKey = NameHash.Of("away_teams_requests");

    [Stored] AwayTeamsLocaleSettings _localeSettings;

    readonly ParameterRequestQueueCache _parametersRequestQueueCache = new();
    readonly Dictionary<string, bool> _filterStatus = [];
    readonly List<CallbackContainer<ReactiveList<AwayAssignmentInstance>>?> _listAskers = [];
    CachedService<AwayTeamsService> _awayTeamsServiceCache;
    int _networkRequestOrder = 1;
    int _maxSlotAmountToUnlock = -1;
    long _startedAssignmentId = None;

    public static int AwayTeamsRequestListSemaphore => CategoryHashKey;
    public static int AwayTeamsRequestPrepareSemaphore => CategoryHashKey + 2;
    public static int AwayTeamsRequestStartSemaphore => CategoryHashKey + 3;
    public static int AwayTeamsRequestCollectSemaphore => CategoryHashKey + 4;
    public static int AwayTeamsRequestManualRefreshSemaphore => CategoryHashKey + 5;

    public AwayTeamsLocaleSettings LocaleSettings => _localeSettings;

    /// <summary>Which filters of the officers are on, until the game starts anew.</summary>
    public IReadOnlyDictionary<string, bool> FiltersStatus => _filterStatus;

    /// <summary>The tasks that came with it are still to be fetched.</summary>
    public bool IsShuttleBayJustBuilt { get; set; }

    /// <inheritdoc cref="IsShuttleBayJustBuilt"/>
    public bool IsNewSlotJustAdded { get; set; }

    AwayTeamsService? Service => _awayTeamsServiceCache.Service;
    static SpecManager Specs => SpecManager.Instance;
    static SectionManager Sections => Hub.SectionManager;
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    protected override void OnQuit()
    {
        Forget();
        base.OnQuit();
    }

    protected override void OnUpdate()
    {
        _parametersRequestQueueCache.Update();
        UpdateRefresh();
    }

    /// <summary>The service's own list, which goes on changing.</summary>
    public IReadOnlyList<AwayAssignmentInstance> GetAllAssignments() => Service?.GetAllAssignments() ?? [];

    public AwayAssignmentInstance? GetAssignment(long assignmentId) => Service?.GetAssignment(assignmentId);
    public AwayAssignmentInstance? GetAssignment(Job? job) => Service?.GetAssignment(job);
    public AwayAssignmentInstance? GetAssignmentWithOfficer(Officer? officer) => Service?.GetAssignmentWithOfficer(officer);
    public AwayAssignmentInstance? GetNextReadyToCollectAssignment() => Service?.GetNextReadyToCollect();
    public AwayAssignmentInstance? GetNextInProgressToFinish() => Service?.GetNextInProgressToFinish();

    /// <summary>The team to collect, or else the one that comes back next.</summary>
    public AwayAssignmentInstance? GetNextAssignmentRequiringAction() => GetNextReadyToCollectAssignment() ?? GetNextInProgressToFinish();

    public void RemoveCollectedAssignment(AwayAssignmentInstance assignment)
    {
        NoteUnheard("");
        Service?.RemoveCollectedAssignment(assignment);
    }

    /// <summary>How many tasks the player can have at a time.</summary>
    public int GetAssignmentSlotCount() => SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.AwayAssignment, EntityType.Player);

    /// <summary>How many places there are with all research; 0 when that opens none.</summary>
    public int GetMaxSlotAmountToUnlock() => _maxSlotAmountToUnlock != -1 ? _maxSlotAmountToUnlock
        : _maxSlotAmountToUnlock = Service?.GetMaxSlotAmountToUnlock() > 0 ? Specs.GetWorkerSlotSpecOfJobType(JobType.AwayAssignment)?.MaxSlots ?? 0 : 0;

    /// <summary>Leads to the research that lets another team go out.</summary>
    public void ShowResearchOfNextSlot() => ResearchDirector.RequestSectionChangeToProject(Service?.GetNextSlotResearch());

    public bool IsAwayTeamsUnlocked() => StarbaseManager.Instance != null && StarbaseManager.Instance.GetModuleData(ModuleIDConsts.AwayTeamsBuildingId) is { CurrentLevel: > 0 };

    public AssignmentListDataContext CreateAssignmentListDataContext()
    {
        // Whoever has come back from a broken connection may have been led here without a look at the station.
        if (!_autoRefreshTimeValid)
            ReloadRefreshTimer();
        var list = new AssignmentListDataContext(Service?.GetAllAssignments() ?? [], AutoRefreshTimer, _largestAutoRefreshTimeSpan,
            Specs.GetAwayAssignmentRefreshmentCost(), IsAwayTeamsUnlocked(), GetMaxSlotAmountToUnlock());
        list.HyperlinkedInfoPopupContext.SetupTitle(LocaleSettings.HyperLinkPopupTitleContext, LocaleSettings.HyperLinkPopupDescriptionContext);
        return list;
    }

    /// <summary>True for the task whose team has just left.</summary>
    public bool TriggerRefresh(long assignmentId) => assignmentId == _startedAssignmentId;

    public void ResetStartedAssignmentId() => _startedAssignmentId = None;

    /// <summary>Filters that aren't named stay as they are.</summary>
    public void UpdateFilterStatus(Dictionary<string, bool> newFilterStatus)
    {
        foreach (var (filter, isOn) in newFilterStatus)
            _filterStatus[filter] = isOn;
    }

    public void ResetParameterCache()
    {
        _networkRequestOrder = 1;
        _parametersRequestQueueCache.Reset();
    }

    /// <summary>All tasks show again what the server said of them, without any team.</summary>
    public void ResetAssignmentsAndParameterCache()
    {
        ResetParameterCache();
        Service?.ResetAllAssignmentParameters();
    }

    public void ClearAddedAssignmentFlags() => ClearNew(NewFlagType.AwayTeamsAddedAssignment);

    /// <summary>Whoever wants the list while it is on its way shares the answer.</summary>
    public void RequestAssignmentsList(CallbackContainer<ReactiveList<AwayAssignmentInstance>>? callbacks)
    {
        if (Service is not { } service)
            return;

        _listAskers.Add(callbacks);
        if (_listAskers.Count > 1)
            return;
        service.RequestAssignmentsList(Locking(new CallbackContainer<ReactiveList<AwayAssignmentInstance>>(
            list => AnswerListAskers(asker => asker.OnSuccess?.Invoke(list)),
            error => AnswerListAskers(asker => asker.OnError?.Invoke(error))), AwayTeamsRequestListSemaphore, WholeCategory));
    }

    public void RequestManualRefresh(CallbackContainer<ReactiveList<AwayAssignmentInstance>>? callbacks) =>
        Service?.RequestManualRefresh(Locking(callbacks, AwayTeamsRequestManualRefreshSemaphore, WholeCategory));

    /// <param name="awayAssignmentInstance">What the team is to do.</param>
    /// <param name="assignedOfficerIds">By place, the leader first; -1 for an empty one.</param>
    /// <param name="callbacks">Hear when the server has answered.</param>
    public void RequestStart(AwayAssignmentInstance? awayAssignmentInstance, List<long> assignedOfficerIds, CallbackContainer<AwayAssignmentInstance>? callbacks) =>
        Service?.RequestStart(awayAssignmentInstance, assignedOfficerIds, Locking(callbacks, AwayTeamsRequestStartSemaphore, awayAssignmentInstance?.Id ?? None));

    public void RequestCollect(AwayAssignmentInstance awayAssignmentInstance, CallbackContainer<AwayAssignmentInstance>? callbacks) =>
        Service?.RequestCollect(awayAssignmentInstance, Locking(callbacks, AwayTeamsRequestCollectSemaphore, WholeCategory));

    /// <summary>Asks how a team would fare. The answer shows in the task's own parameters.</summary>
    /// <inheritdoc cref="RequestStart"/>
    public AwayAssignmentInstance? RequestParameters(AwayAssignmentInstance? awayAssignmentInstance, List<long> assignedOfficerIds)
    {
        if (awayAssignmentInstance == null)
        {
            Debug.LogErrorFormat(LogGroup, "AwayTeamsManager:RequestParameters - Away Assignment Instance is null.");
            return null;
        }

        if (assignedOfficerIds.Count > 0 && assignedOfficerIds.TrueForAll(static id => id == None))
        {
            Debug.LogErrorFormat(LogGroup, "AwayTeamsManager:RequestParameters - There are no officers assigned.");
            return awayAssignmentInstance;
        }

        var (cache, team) = (_parametersRequestQueueCache, AwayAssignmentParameters.TeamOf(assignedOfficerIds));
        cache.SetInstanceAndVerify(awayAssignmentInstance);
        if (cache.TryApplyCachedParameter(team))
            return awayAssignmentInstance;

        var hash = AwayAssignmentParameters.CalculatePayloadHash(assignedOfficerIds);
        var asked = new AwayAssignmentParameters(_networkRequestOrder++, hash) { Team = team };
        asked.SetFetchStatus(DataStatus.Loading);
        cache.Add(asked);
        awayAssignmentInstance.Parameters?.SetFetchStatus(DataStatus.Loading);
        Service?.RequestParameters(awayAssignmentInstance, hash, assignedOfficerIds, Locking(new CallbackContainer<AwayAssignmentParameters>(answer =>
        {
            asked.DoPreMerge();
            asked.MergeFrom(answer);
            asked.SetFetchStatus(DataStatus.Done);
        }, _ => asked.SetFetchStatus(DataStatus.Error), CallbackErrorHandling.HandleError), AwayTeamsRequestPrepareSemaphore, awayAssignmentInstance.Id));
        return awayAssignmentInstance;
    }

    static CallbackContainer<T> Locking<T>(CallbackContainer<T>? callbacks, int category, long identifier)
    {
        SemaphoreManager.RaiseSemaphore(category, identifier, DefaultTimeout);
        return new CallbackContainer<T>(answer =>
        {
            SemaphoreManager.ClearSemaphore(category, identifier, Reason.Success);
            callbacks?.OnSuccess?.Invoke(answer);
        }, error =>
        {
            SemaphoreManager.ClearSemaphore(category, identifier, Reason.Error);
            callbacks?.OnError?.Invoke(error);
        }, callbacks?.CallbackErrorHandling ?? CallbackErrorHandling.HandleError);
    }

    /// <summary>Whoever is answered may ask again.</summary>
    void AnswerListAskers(Action<CallbackContainer<ReactiveList<AwayAssignmentInstance>>> tell)
    {
        var askers = _listAskers.ToArray();
        _listAskers.Clear();
        askers.AnswerAll(tell);
    }

    void Forget()
    {
        _listAskers.Clear();
        ResetAssignmentsAndParameterCache();
        _filterStatus.Clear();
        ForgetRefresh();
    }

    protected override void Listen()
    {
        Sections.OnEnterSection += OnEnterSection;
        Sections.OnLeaveSection += OnLeaveSection;
        AwayTeamsEvents.OnAssignmentStartedEvent += OnAssignmentStarted;
        ModuleData.OnModuleUpgradedStatic += OnModuleUpgraded;
        SlotEvents.SlotAddedEvent += OnSlotAdded;
    }

    /// <summary>Once after each start, when the station is there.</summary>
    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase != SectionEnterPhases._04_SectionActivated || status.CurrentSection != SectionID.Starbase_Exterior)
            return CheckFeedback.Ignore;

        Sections.OnEnterSection -= OnEnterSection;
        ReloadRefreshTimer();
        if (IsAwayTeamsUnlocked())
            RequestAssignmentsList(new(_ => TellUnheard(), null));
        return CheckFeedback.Ignore;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase != SectionLeavePhases._02_Deactivate || status.CurrentSection != SectionID.Missions_AwayTeamsList)
            return CheckFeedback.Ignore;

        ClearNew(NewFlagType.AwayTeamsAssignment);
        NewFlags.ReserialiseCacheIndex();
        return CheckFeedback.Ignore;
    }

    void OnAssignmentStarted(AwayAssignmentInstance? assignment) => _startedAssignmentId = assignment?.Id ?? _startedAssignmentId;

    /// <summary>The first tasks come at once, so that their badge leads to them.</summary>
    void OnModuleUpgraded(ModuleData module)
    {
        if (module is not { ModuleID: ModuleIDConsts.AwayTeamsBuildingId, CurrentLevel: 1 })
            return;
        IsShuttleBayJustBuilt = true;
        AutoRefreshAssignments();
    }

    void OnSlotAdded(EntitySlot slot)
    {
        if (Specs.GetSlotSpec(slot.SlotSpecId)?.WorkerSlotSpecParams?.JobType != (int)JobType.AwayAssignment)
            return;
        IsNewSlotJustAdded = true;
        if (IsAwayTeamsUnlocked())
            AutoRefreshAssignments();
    }

    void ClearNew(NewFlagType type)
    {
        foreach (var assignment in GetAllAssignments())
        {
            if (!type.IsSeen(assignment.Id))
                type.SetSeen(assignment.Id);
        }
    }
}
