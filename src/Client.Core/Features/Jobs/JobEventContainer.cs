namespace Vantro.OrvexServer.Events;

/// <summary>Gathers what happened to the jobs until the end of the tick.</summary>
static class JobEventContainer
{
    static readonly EventBatch<IJob> _stateChanged = new();
    static readonly EventBatch<IJob> _discarded = new();
    static readonly EventBatch<IJob> _created = new();
    static readonly EventBatch<IJob> _remainingTimeChanged = new();
    static bool _jobsUpdated;

    public static void AddUserJobStateChangedEvent(IJob job) => _stateChanged.AddOnce(job);
    public static void AddJobCreatedEvent(IJob job) => _created.Add(job);
    public static void AddJobRemainingTimeChangeEvent(IJob job) => _remainingTimeChanged.Add(job);
    public static void SetJobsUpdated() => _jobsUpdated = true;

    public static void AddJobDiscardedEvent(IJob job)
    {
        job.MarkDueForDisposal();
        _discarded.Add(job);
    }

    public static void FireEvents()
    {
        if (_stateChanged.TryTake(out var jobs))
            JobEvents.TriggerUserJobsStateChangedEvent(jobs);
        if (_discarded.TryTake(out jobs))
            jobs.ForEach(JobEvents.TriggerJobDiscardedEvent);
        if (_created.TryTake(out jobs))
            jobs.ForEach(JobEvents.TriggerJobCreatedEvent);
        if (_remainingTimeChanged.TryTake(out jobs))
            jobs.ForEach(JobEvents.TriggerJobRemainingTimeChangeEvent);
        if (EventBatch.Take(ref _jobsUpdated))
            JobEvents.TriggerUserJobsUpdatedEvent();
    }

    public static void Clear()
    {
        _stateChanged.Clear();
        _discarded.Clear();
        _created.Clear();
        _remainingTimeChanged.Clear();
        _jobsUpdated = false;
    }
}
