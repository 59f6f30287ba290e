using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Jobs;

/// <summary>Helps, hurries and collects jobs, and lists them for screens.</summary>
[NotBuilt]
public class JobsManager : IActionHandler
{
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Unknown;
    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour> callback) => false;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData> costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour> callback) => false;

    public MessageBoxContext GetJobQueueFullContext(JobType jobType) => SettingsAsset.Create<MessageBoxContext>();
    public Job GetJob(string jobId) => null;
    public List<Job> GetJobs(JobType jobType, bool isAllianceJobs) => [];
    public List<Job> GetJobsOfType(JobType jobType, bool isAllianceJobs) => [];
    public List<Job> GetAllJobs() => [];
    public Job GetJobForFleet(long fleetId, JobType jobType) => null;
    public Job GetJobForModule(int moduleId, JobType type) => null;
    public Job GetNextJobToComplete(JobType jobType, bool isAllianceJobs) => null;

    public void SetJobIdRefs(Job job)
    {
    }

    public void SpeedupJob(IJob desiredJob, CallbackContainer<string> callbacks)
    {
    }

    public void SpeedupJob(string jobId, CallbackContainer<string> callbacks)
    {
    }

    public void CompleteJob(string jobId, CallbackContainer<string> callbacks)
    {
    }

    /// <summary>One of the alliance's.</summary>
    public void CompleteJob(string jobId, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    public void RequestHelpJob(IJob job, CallbackContainer<string> callbacks)
    {
    }
}
