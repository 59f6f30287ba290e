/*
 * Works out what it costs to finish a job at once. TimeToResources turns the time into one factor
 * by the conversion spec, then multiplies it with each cost line of the speedup spec. It takes
 * everything from SpecService and its arguments, so the service keeps no state. The other members
 * answer queries with null or an empty list, and the commands leave jobs and callbacks untouched.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>All that takes its time, of the player and of his alliance.</summary>
public class JobService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>What finishing at once costs.</summary>
    /// <param name="respectFreeSkip">The last moments are free.</param>
    public List<MutableResourceData> TimeToResources(JobType jobType, int generation, long timeInSeconds, float costModifier, bool respectFreeSkip, EntityType entityType)
    {
        var specs = Services.GetService<SpecService>();
        var (conversion, speedup) = (specs.GetTimeConversionSpec(jobType, generation), specs.GetJobSpeedupResourceSpec((int)jobType));
        // Both specs are needed for a price. Without one of them the list is empty, whereas a free
        // skip still gives a line for each cost, with the amount 0.
        if (conversion == null || speedup == null)
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Services, "JobService: nobody knows what the time of {0} costs.", jobType);
            return [];
        }

        // The time counts in minutes, but never as less than one: 30 seconds count as 1, 90 as
        // 1.5. With a multiplier of 2 and a costModifier of 0.5, 600 seconds give 2 * 10 * 0.5 =
        // 10. A time equal to the threshold is no longer free. Dividing by 60f keeps the fraction
        // that whole numbers would drop.
        var factor = respectFreeSkip && timeInSeconds < conversion.FreeSkipThreshold
            ? 0
            : ResourcesUtilities.InterpolateConversionMultiplier(timeInSeconds, conversion.Rates) * Math.Max(1, timeInSeconds / 60f) * costModifier;
        // Costs for this entity type win over the general ones, but only if they have at least one
        // line; an empty entry falls back to speedup.Costs.
        var costs = speedup.CostsByEntity.FirstOrDefault(entry => entry.EntityType == entityType && entry.Costs_.Count > 0)?.Costs_ ?? speedup.Costs;
        // Rounds up line by line, so a factor of 1.5 and a modifier of 3 give 4.5 and cost 5. A
        // price above zero therefore never becomes free, while a factor of 0 stays 0.
        return costs.Select(cost => new MutableResourceData(specs.GetResourceSpec(cost.ResourceId), (long)MathF.Ceiling(factor * cost.Modifier))).ToList();
    }

    /// <summary>
    /// The queries that return lists give an empty one, those for a single job give null, so only
    /// the latter need a check.
    /// </summary>
    [NotBuilt] public List<Job> GetJobs(JobType jobType, bool isAllianceJobs) => [];
    [NotBuilt] public List<Job> GetJobs(bool isAllianceJobs, JobType[] types) => [];
    [NotBuilt] public List<Job> GetJobsOfType(JobType jobType, bool isAllianceJobs) => [];
    [NotBuilt] public List<Job> GetAllJobs() => [];
    [NotBuilt] public Job GetJob(string jobID) => null;
    [NotBuilt] public Job GetJobForModule(int moduleId, JobType jobType) => null;
    [NotBuilt] public Job GetJobForFleet(long fleetId, JobType jobType) => null;

    [NotBuilt]
    public void RemoveCollectedRepairJob(Job job, bool isAllianceJobs)
    {
    }

    [NotBuilt]
    public void SetJobIdRefs(Job job)
    {
    }

    [NotBuilt]
    public void SetAllowedHelp(Job job)
    {
    }

    [NotBuilt]
    public void RefreshJobHelp()
    {
    }

    [NotBuilt]
    public void CompleteJob(string jobId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void CompleteJob(string jobId, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void SpeedupJob(string jobId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void SpeedupJob(string jobId, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void SpeedupJob(IJob desiredJob, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void SpeedupJob(IJob desiredJob, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void SpeedupJobWithToken(IJob desiredJob, IList<ResourceCostData> costData, long totalTimeReductionInSeconds, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void SpeedupJobWithToken(IJob desiredJob, IList<ResourceCostData> costData, long totalTimeReductionInSeconds, long allianceId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void RequestHelpJob(string jobID, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void RequestHelpJob(IJob job, CallbackContainer<string> callbacks)
    {
    }
}
