using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>All that takes its time, of the player and of his alliance.</summary>
[NotBuilt]
public class JobService(ServerContext ctx) : GSService(ctx)
{
    public List<Job> GetJobs(JobType jobType, bool isAllianceJobs) => [];
    public List<Job> GetJobs(bool isAllianceJobs, JobType[] types) => [];
    public List<Job> GetJobsOfType(JobType jobType, bool isAllianceJobs) => [];
    public List<Job> GetAllJobs() => [];
    public Job GetJob(string jobID) => null;
    public Job GetJobForModule(int moduleId, JobType jobType) => null;
    public Job GetJobForFleet(long fleetId, JobType jobType) => null;
    public List<MutableResourceData> TimeToResources(JobType jobType, int generation, long timeInSeconds, float costModifier, bool respectFreeSkip, EntityType entityType) => [];

    public void RemoveCollectedRepairJob(Job job, bool isAllianceJobs)
    {
    }

    public void SetJobIdRefs(Job job)
    {
    }

    public void SetAllowedHelp(Job job)
    {
    }

    public void RefreshJobHelp()
    {
    }

    public void CompleteJob(string jobId, CallbackContainer<string> callbacks)
    {
    }

    public void CompleteJob(string jobId, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    public void SpeedupJob(string jobId, CallbackContainer<string> callbacks)
    {
    }

    public void SpeedupJob(string jobId, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    public void SpeedupJob(IJob desiredJob, CallbackContainer<string> callbacks)
    {
    }

    public void SpeedupJob(IJob desiredJob, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    public void SpeedupJobWithToken(IJob desiredJob, IList<ResourceCostData> costData, long totalTimeReductionInSeconds, CallbackContainer<string> callbacks)
    {
    }

    public void SpeedupJobWithToken(IJob desiredJob, IList<ResourceCostData> costData, long totalTimeReductionInSeconds, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    public void RequestHelpJob(string jobID, CallbackContainer<string> callbacks)
    {
    }

    public void RequestHelpJob(IJob job, CallbackContainer<string> callbacks)
    {
    }
}
