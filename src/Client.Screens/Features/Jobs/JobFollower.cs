using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Jobs;

/// <summary>Follows work of which there is one piece at a time: tells of the job when it begins and whenever its state changes, and null once it is gone.</summary>
public sealed class JobFollower(JobType type, Action<IJob?> changed)
{
    /// <summary>Tells at once of what there is.</summary>
    public void Start()
    {
        JobEvents.JobCreatedEvent += OnCreated;
        JobEvents.UserJobsStateChangedEvent += OnChanged;
        JobEvents.JobDiscardedEvent += OnDiscarded;
        changed(Hub.JobsManager.GetJobs(type, false).FirstOrDefault());
    }

    public void Stop()
    {
        JobEvents.JobCreatedEvent -= OnCreated;
        JobEvents.UserJobsStateChangedEvent -= OnChanged;
        JobEvents.JobDiscardedEvent -= OnDiscarded;
    }

    void OnCreated(IJob job)
    {
        if (job.Type == type)
            changed(job);
    }

    void OnChanged(List<IJob> jobs)
    {
        foreach (var job in jobs.Where(job => job.Type == type && job.State != JobState.Collected))
            changed(job);
    }

    void OnDiscarded(IJob job)
    {
        if (job.Type == type)
            changed(null);
    }
}
