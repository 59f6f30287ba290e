using System;
using System.Collections.Generic;

namespace Vantro.Orvex.PushNotifications;

/// <summary>A job is done.</summary>
public class JobNotificationCreator : NotificationCreator
{
    /// <summary>Jobs of other kinds end in silence.</summary>
    [Stored] JobNotificationContext[] _notifications = [];

    protected override int Category => 1;

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        JobEvents.JobCreatedEvent += Schedule;
        JobEvents.JobRemainingTimeChangeEvent += Schedule;
        JobEvents.JobDiscardedEvent += Unschedule;
        JobEvents.UserJobsStateChangedEvent += OnJobsStateChanged;
    }

    void Schedule(IJob each)
    {
        if (each is not Job job || Array.Find(_notifications, known => known.Type == job.Type) is not { } texts)
            return;

        if (job.IdRefs == null)
            Hub.JobsManager.SetJobIdRefs(job);
        Queue(job.Uuid, WithName(texts.Notification, job.IdRefs == null ? null : texts.TextParam, job.IdRefs?.LocaId ?? 0), job.RemainingTime);
    }

    /// <summary>With the first news a job comes before the ship that it is about.</summary>
    void OnGameSessionStarted() => Hub.JobsManager.GetAllJobs().ForEach(Schedule);

    void Unschedule(IJob job) => Cancel(job.Uuid);

    void OnJobsStateChanged(List<IJob> jobs) => jobs.FindAll(static job => job.State == JobState.Complete).ForEach(Unschedule);
}
