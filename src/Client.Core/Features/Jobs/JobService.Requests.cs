using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>Collecting, hurrying and helping, and what time costs. The jobs of the reply are there before a callback comes.</summary>
public partial class JobService
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    [DataContract]
    struct JobRequest
    {
        [DataMember(Name = "job_id")] public string JobId;
        [DataMember(Name = "expected_cost")] public Dictionary<long, long> ExpectedCost;
        [DataMember(Name = "time_reduction")] public long TimeReduction;
        [DataMember(Name = "target_entity_ref")] public EntityReferenceLong? EntityRef;
    }

    public void CompleteJob(string jobId, CallbackContainer<string> callbacks) => Send(GameServerEndpoints.COMPLETE_JOB, new JobRequest { JobId = jobId }, callbacks);

    public void CompleteJob(string jobId, long allianceId, CallbackContainer<string> callbacks) =>
        Send(GameServerEndpoints.COMPLETE_JOB, new JobRequest { JobId = jobId, EntityRef = Alliance(allianceId) }, callbacks);

    public void SpeedupJob(string jobId, CallbackContainer<string> callbacks) => WithJob(jobId, job => SpeedupJob(job, callbacks));
    public void SpeedupJob(string jobId, long allianceId, CallbackContainer<string> callbacks) => WithJob(jobId, job => SpeedupJob(job, allianceId, callbacks));

    /// <summary>Ends it at once, for the price that it names.</summary>
    public void SpeedupJob(IJob desiredJob, CallbackContainer<string> callbacks) => Speedup(desiredJob, null, callbacks);

    /// <inheritdoc cref="SpeedupJob(IJob, CallbackContainer{string})"/>
    public void SpeedupJob(IJob desiredJob, long allianceId, CallbackContainer<string> callbacks) => Speedup(desiredJob, Alliance(allianceId), callbacks);

    public void SpeedupJobWithToken(IJob desiredJob, IList<ResourceCostData>? costData, long totalTimeReductionInSeconds, CallbackContainer<string> callbacks) =>
        SpeedupWithToken(desiredJob, costData ?? [], totalTimeReductionInSeconds, null, callbacks);

    public void SpeedupJobWithToken(IJob desiredJob, IList<ResourceCostData>? costData, long totalTimeReductionInSeconds, long allianceId, CallbackContainer<string> callbacks) =>
        SpeedupWithToken(desiredJob, costData ?? [], totalTimeReductionInSeconds, Alliance(allianceId), callbacks);

    public void RequestHelpJob(string jobID, CallbackContainer<string> callbacks) => WithJob(jobID, job => RequestHelpJob(job, callbacks));

    public void RequestHelpJob(IJob job, CallbackContainer<string> callbacks) => AllianceServerService.RequestJobHelp(job.Uuid, new CallbackContainer<string>(
        uuid =>
        {
            SetAllowedHelp(job as Job);
            callbacks?.OnSuccess?.Invoke(uuid);
            job.DirtyFlagsObservable.TriggerReactiveEvent();
        }, callbacks?.OnError));

    /// <summary>What finishing at once costs.</summary>
    /// <param name="respectFreeSkip">The last moments are free.</param>
    public virtual List<MutableResourceData> TimeToResources(JobType jobType, int generation, long timeInSeconds, float costModifier, bool respectFreeSkip,
        EntityType entityType)
    {
        var (conversion, speedup) = (SpecService.GetTimeConversionSpec(jobType, generation), SpecService.GetJobSpeedupResourceSpec((int)jobType));
        if (conversion == null)
            Debug.LogErrorFormat(LogGroup, "ResourcesService::TimeToResources – Cannot convert as the resource conversion spec is null!");
        if (speedup == null)
            Debug.LogErrorFormat(LogGroup, "ResourcesService::TimeToResources – Cannot convert as the job conversion spec is null!");

        var price = JobSpeedupSpec.PriceTime(timeInSeconds, conversion, costModifier, respectFreeSkip);
        var costs = (speedup?.GetCostsForEntity(entityType) ?? [])
            .Select(cost => (Spec: SpecService.GetResourceSpec(cost.ResourceId), cost.Modifier))
            .Where(static cost => cost.Spec != null)
            .Select(cost => new MutableResourceData(cost.Spec, (long)MathF.Ceiling(price * cost.Modifier)))
            .ToList();
        if (costs.Count == 0)
            Debug.LogErrorFormat(LogGroup, "ResourcesService::TimeToResources – Cannot convert as the resultant list is null or empty");
        return costs;
    }

    void WithJob(string jobId, Action<IJob> act)
    {
        if (GetJob(jobId) is { } job)
            act(job);
        else
            Debug.LogErrorFormat("[JobService] Impossible to find local Job instance with id: {0}", jobId);
    }

    void Speedup(IJob job, EntityReferenceLong? owner, CallbackContainer<string> callbacks)
    {
        if (job.GetInstantCost() is not { Cost: var cost })
        {
            callbacks?.OnError?.Invoke(new GSError { Message = $"Nothing pays for finishing job {job.Uuid} early." });
            return;
        }

        Send(GameServerEndpoints.SPEEDUP_JOB, new JobRequest
        {
            JobId = job.Uuid, ExpectedCost = new Dictionary<long, long> { [cost.ID] = cost.Amount }, TimeReduction = (long)job.RemainingTime.TotalSeconds, EntityRef = owner
        }, callbacks);
    }

    void SpeedupWithToken(IJob job, IList<ResourceCostData> costs, long timeReduction, EntityReferenceLong? owner, CallbackContainer<string> callbacks) =>
        Send(GameServerEndpoints.SPEEDUP_JOB_ALLOW_TOKENS, new JobRequest
        {
            JobId = job.Uuid, ExpectedCost = costs.ToDictionary(static cost => cost.Cost.ID, static cost => cost.Cost.Amount), TimeReduction = timeReduction, EntityRef = owner
        }, callbacks, CallbackErrorHandling.Ignore);

    void Send(string path, JobRequest body, CallbackContainer<string> callbacks, CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, body), callbacks, () => body.JobId, errorHandling: errorHandling);

    static EntityReferenceLong Alliance(long id) => new() { EntityId = id, EntityType = nameof(EntityType.Alliance) };
}
