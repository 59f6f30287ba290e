using System;
using System.Collections.Generic;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's jobs. So many listen that one of them failing must not keep the others from it.</summary>
public static class JobEvents
{
    static readonly List<Action<List<IJob>>> _userJobsStateChanged = new();
    static Action _userJobsUpdated;
    static Action<IJob> _jobDiscarded;
    static Action<IJob> _jobCreated;
    static Action<IJob> _jobRemainingTimeChange;

    /// <summary>Who joins while it is raised hears of it too.</summary>
    public static event Action<List<IJob>> UserJobsStateChangedEvent
    {
        add
        {
            _userJobsStateChanged.Remove(value);
            _userJobsStateChanged.Add(value);
        }
        remove => _userJobsStateChanged.Remove(value);
    }

    public static event Action UserJobsUpdatedEvent
    {
        add => _userJobsUpdated = _userJobsUpdated - value + value;
        remove => _userJobsUpdated -= value;
    }

    public static event Action<IJob> JobDiscardedEvent
    {
        add => _jobDiscarded = _jobDiscarded - value + value;
        remove => _jobDiscarded -= value;
    }

    public static event Action<IJob> JobCreatedEvent
    {
        add => _jobCreated = _jobCreated - value + value;
        remove => _jobCreated -= value;
    }

    public static event Action<IJob> JobRemainingTimeChangeEvent
    {
        add => _jobRemainingTimeChange = _jobRemainingTimeChange - value + value;
        remove => _jobRemainingTimeChange -= value;
    }

    public static void TriggerUserJobsStateChangedEvent(List<IJob> userJobs)
    {
        var told = new HashSet<Action<List<IJob>>>();
        while (_userJobsStateChanged.Find(listener => !told.Contains(listener)) is { } next)
        {
            told.Add(next);
            Tell(() => next(userJobs), "TriggerOnJobsChangeState");
        }
    }

    public static void TriggerUserJobsUpdatedEvent()
    {
        foreach (var listener in _userJobsUpdated?.GetInvocationList() ?? [])
            Tell((Action)listener, nameof(TriggerUserJobsUpdatedEvent));
    }

    public static void TriggerJobDiscardedEvent(IJob jobData) => TellEach(_jobDiscarded, jobData, nameof(TriggerJobDiscardedEvent));
    public static void TriggerJobCreatedEvent(IJob jobData) => TellEach(_jobCreated, jobData, nameof(TriggerJobCreatedEvent));
    public static void TriggerJobRemainingTimeChangeEvent(IJob jobData) =>
        TellEach(_jobRemainingTimeChange, jobData, nameof(TriggerJobRemainingTimeChangeEvent));

    /// <summary>On a reload; the news of remaining times keeps its listeners.</summary>
    public static void ClearAllHandlers()
    {
        _userJobsStateChanged.Clear();
        _userJobsUpdated = null;
        _jobDiscarded = null;
        _jobCreated = null;
    }

    static void TellEach(Action<IJob> listeners, IJob jobData, string trigger)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
            Tell(() => ((Action<IJob>)listener)(jobData), trigger);
    }

    static void Tell(Action listener, string trigger)
    {
        try
        {
            listener();
        }
        catch (Exception exception)
        {
            Debug.LogException($"Error in {trigger}: {exception}");
        }
    }
}
