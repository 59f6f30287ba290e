using static Vantro.OrvexServer.Events.EventBatch;

namespace Vantro.OrvexServer.Events;

public class AwayTeamsEventsContainer
{
    readonly EventBatch<AwayAssignmentInstance> _added = new();
    readonly EventBatch<AwayAssignmentInstance> _removed = new();
    readonly EventBatch<AwayAssignmentInstance> _readyForCollection = new();
    AwayAssignmentInstance? _started;
    AwayAssignmentInstance? _collected;
    bool _dailyRefresh;
    bool _manualRefresh;

    public void AddAwayAssignment(AwayAssignmentInstance assignment) => Add(_added, assignment);
    public void RemoveAwayAssignment(AwayAssignmentInstance assignment) => Add(_removed, assignment);
    public void AssignmentReadyForCollection(AwayAssignmentInstance assignment) => Add(_readyForCollection, assignment);
    public void AwayAssignmentStarted(AwayAssignmentInstance awayAssignmentStarted) => _started = awayAssignmentStarted;
    public void AwayAssignmentCollected(AwayAssignmentInstance awayAssignmentCollected) => _collected = awayAssignmentCollected;
    public void AwayAssignmentsDailyRefresh() => _dailyRefresh = true;
    public void AwayAssignmentsManualRefresh() => _manualRefresh = true;

    public void FireEvents()
    {
        if (_added.TryTake(out var assignments))
            AwayTeamsEvents.TriggerOnAssignmentsAddedEvent(assignments);
        if (_removed.TryTake(out assignments))
            AwayTeamsEvents.TriggerOnAssignmentsRemovedEvent(assignments);
        if (_readyForCollection.TryTake(out assignments))
            AwayTeamsEvents.TriggerOnAssignmentsReadyForCollectionEvent(assignments);
        if (Take(ref _started) is { } started)
            AwayTeamsEvents.TriggerOnAssignmentStartedEvent(started);
        if (Take(ref _collected) is { } collected)
            AwayTeamsEvents.TriggerOnAssignmentCollectedEvent(collected);
        if (Take(ref _dailyRefresh))
            AwayTeamsEvents.TriggerOnAssignmentsDailyRefreshedEvent();
        if (Take(ref _manualRefresh))
            AwayTeamsEvents.TriggerOnAssignmentsManualRefreshedEvent();
    }

    public void Clear()
    {
        _added.Clear();
        _removed.Clear();
        _readyForCollection.Clear();
        _started = _collected = null;
        _dailyRefresh = _manualRefresh = false;
    }

    static void Add(EventBatch<AwayAssignmentInstance> batch, AwayAssignmentInstance assignment)
    {
        if (assignment != null)
            batch.Add(assignment);
    }
}
