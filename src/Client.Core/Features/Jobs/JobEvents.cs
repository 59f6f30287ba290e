using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's jobs.</summary>
public static class JobEvents
{
    public static HubEvent UserJobsUpdatedEvent;
    public static HubEvent<IJob> JobDiscardedEvent;
    public static HubEvent<IJob> JobCreatedEvent;
    public static HubEvent<IJob> JobRemainingTimeChangeEvent;

    /// <summary>Whoever joins while it is raised hears of it too.</summary>
    public static HubEvent<List<IJob>> UserJobsStateChangedEvent;

    public static void TriggerUserJobsStateChangedEvent(List<IJob> userJobs)
    {
        var told = new HashSet<Action<List<IJob>>>();
        while (Array.Find(UserJobsStateChangedEvent.Present, listener => !told.Contains(listener)) is { } next)
        {
            told.Add(next);
            try
            {
                next(userJobs);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    public static void TriggerUserJobsUpdatedEvent() => UserJobsUpdatedEvent.Raise();
    public static void TriggerJobDiscardedEvent(IJob jobData) => JobDiscardedEvent.Raise(jobData);
    public static void TriggerJobCreatedEvent(IJob jobData) => JobCreatedEvent.Raise(jobData);
    public static void TriggerJobRemainingTimeChangeEvent(IJob jobData) => JobRemainingTimeChangeEvent.Raise(jobData);
}
