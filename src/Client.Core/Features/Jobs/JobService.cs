/*
 * Holds the running jobs and keeps them in step with the server. ParseBinaryObject passes a full
 * list to UpdateJobs, which merges news into known jobs, files new ones and drops those of the
 * same owner that are missing. _jobs, _jobsData and the two dictionaries by type hold the same
 * objects and change together, in UpdateJobs and Forget. Tick lets TickJobs run about once a
 * second to move the clocks on, then fires the queued events. Jobs that exist for the client alone
 * live apart in _clientJobs.
 */
using System.Collections.Generic;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// All that takes its time, of the player and of the alliance. The server lists the player's jobs whole: one that is no longer listed is over.
/// A job keeps its object meanwhile. Once a second each is held against the clock.
/// </summary>
public partial class JobService : GSService, IBinaryDataContainer<EntityGroup, Type>
{
    const float DefaultTickStep = 1;
    const int JobTypeCount = 14;
    /// <summary>
    /// Module 999 still counts as the player's, module 1000 as the alliance's.
    /// </summary>
    const int LastModuleOfPlayer = 999;

    static readonly JobType[] _clientJobTypes = [JobType.ClientMineResourceProduction, JobType.ClientModuleResourceProduction];

    // In the order in which they came.
    readonly List<Job> _jobs = new();
    readonly Dictionary<string, Job> _jobsData = new();
    readonly Dictionary<JobType, List<Job>> _jobsOfType = new();
    readonly Dictionary<JobType, List<Job>> _allianceJobsOfType = new();
    readonly Dictionary<JobType, List<IJob>> _clientJobs = new();
    readonly List<Job> _reusableJobsList = new();
    readonly List<Job> _tickedJobs = new();
    readonly List<IJob> _discardedJobs = new();
    JobSpeedupSpec[]? _jobSpeedupSpecs;

    public JobService(ServerContext ctx) : base(ctx) => _gateKeeper.Initialize(DefaultTickStep, (float)Clock.RealTime);

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    SlotService SlotService => field ??= Services.GetRequiredService<SlotService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    AllianceServerService AllianceServerService => field ??= Services.GetRequiredService<AllianceServerService>();

    /// <summary>The service's own list, which goes on changing.</summary>
    public virtual List<Job> GetJobs(JobType jobType, bool isAllianceJobs)
    {
        var byType = isAllianceJobs ? _allianceJobsOfType : _jobsOfType;
        // A type asked for the first time gets an empty list that is stored, so callers never see
        // null and find later jobs in the same list.
        if (!byType.TryGetValue(jobType, out var jobs))
            byType.Add(jobType, jobs = new List<Job>());
        return jobs;
    }

    public List<Job> GetJobs(bool isAllianceJobs, JobType[] types) => types.SelectMany(type => GetJobs(type, isAllianceJobs)).ToList();

    /// <inheritdoc cref="GetJobs(JobType, bool)"/>
    public List<Job> GetJobsOfType(JobType jobType, bool isAllianceJobs) => GetJobs(jobType, isAllianceJobs);

    /// <summary>The list is filled anew by the next call.</summary>
    public List<Job> GetAllJobs()
    {
        _reusableJobsList.Clear();
        _reusableJobsList.AddRange(_jobs);
        return _reusableJobsList;
    }

    public Job? GetJob(string jobID) => jobID == null ? null : _jobsData.GetValueOrDefault(jobID);

    public Job? GetJobForModule(int moduleId, JobType jobType)
    {
        if (moduleId < 0)
            return null;
        if (jobType == JobType.StarbaseConstruction)
            return GetJobs(jobType, moduleId > LastModuleOfPlayer).Find(job => job.StarbaseConstructionParams?.ModuleId == moduleId);
        Debug.LogError("job type not supported for module data.");
        return null;
    }

    /// <summary>
    /// Searches the player's jobs only. A job without RepairFleetParams compares null with the id
    /// and so never matches.
    /// </summary>
    public Job? GetJobForFleet(long fleetId, JobType jobType) => GetJobs(jobType, false).Find(job => job.RepairFleetParams?.FleetId == fleetId);

    /// <summary>Removes it at once, where the next list of the server would do it too.</summary>
    public void RemoveCollectedRepairJob(Job job, bool isAllianceJobs)
    {
        // A null job or one in another state is left alone. In contrast to a job that UpdateJobs
        // drops, this one gets neither a discard event nor a last tick.
        if (job is { State: JobState.Collected })
            Forget(job);
    }

    /// <summary>The one that shows how a module fills up. It is the client's alone.</summary>
    public ResourceProducerJob GetResourceProducerJob(ModuleData moduleData, ResourceProducer resProducer, float productionCapacity, float productionRate)
    {
        if (!_clientJobs.TryGetValue(JobType.ClientModuleResourceProduction, out var jobs))
            _clientJobs.Add(JobType.ClientModuleResourceProduction, jobs = new List<IJob>());
        // One job for each module: a second call updates the object already in use instead of
        // adding a twin.
        if (jobs.Find(job => job.TargetId == moduleData.ModuleID) is ResourceProducerJob known)
        {
            known.UpdateHarvestData(resProducer, productionRate, productionCapacity);
            return known;
        }

        var made = new ResourceProducerJob(moduleData.ModuleID, resProducer, productionRate, productionCapacity, moduleData.ResourceSpec);
        jobs.Add(made);
        return made;
    }

    /// <summary>Whose name and picture stand for the job.</summary>
    public void SetJobIdRefs(Job job)
    {
        if (job is null)
            return;

        // A case whose condition fails falls through to the last one and gives null: a
        // ShipConstruction with ReferenceId -1 ends there. AwayAssignment without params gets
        // empty IdRefs instead. A missing fleet or ship id is looked up as -1.
        job.IdRefs = job.Type switch
        {
            JobType.ShipConstruction when job.ShipConstructionParams is { ReferenceId: not -1 } ship => SpecService.GetHull(ship.ReferenceId)?.IdRefs,
            JobType.Research when job.ResearchParams is { } research => SpecService.TryGetResearchProjectSpec(research.ProjectId, out var project) ? project.IdRefs : null,
            JobType.StarbaseConstruction when job.StarbaseConstructionParams is { ModuleId: var id } => new IdRefs { LocaId = id, ArtId = id },
            JobType.RepairFleet when FleetService.GetFleetPlayerData(job.RepairFleetParams?.FleetId ?? -1) is { } fleet => new IdRefs { LocaId = fleet.Index },
            JobType.ShipTierUp when FleetService.GetShip(job.TierUpShipParams?.ShipId ?? -1) is { } ship => SpecService.GetHull(ship.HullId)?.IdRefs,
            JobType.ShipScrap when job.ScrapyardParams is { } scrap => SpecService.GetHull(scrap.HullId)?.IdRefs,
            JobType.AwayAssignment => job.AwayAssignmentParams is null ? new IdRefs() : Services.GetRequiredService<AwayTeamsService>().GetAssignment(job)?.IdRefs,
            _ => null
        };
    }

    /// <summary>Allies can help with the player's own jobs, of the kinds that their alliance allows.</summary>
    public void SetAllowedHelp(Job? job)
    {
        if (job is null)
            return;
        // Without an alliance, without known alliance jobs or for a type that is not allowed, the
        // help data is reset, so nothing stays from an earlier alliance.
        if (!AllianceServerService.TryGetLocalAllianceProfile(out var alliance) || alliance.Jobs is not { IsKnown: true } holder || !holder.IsJobTypeAllowed(job.Type))
        {
            job.UpdateHelpData(false, false, 0, 0);
            return;
        }

        // Whoever has just asked is not in the list of the others yet.
        holder.TryGetHelpersByJobID(job.Uuid, out var helpers);
        job.UpdateHelpData(!job.IsAllianceJob, holder.IsJobInHelpList(job.Uuid), helpers, alliance.HelpLimit);
    }

    public void RefreshJobHelp() => _jobs.ForEach(SetAllowedHelp);

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        // Other groups are passed over. An empty list is valid too and drops each of the player's
        // own jobs.
        if (entityGroup.Type == Type.Jobs)
            UpdateJobs(JobResponse.Parser.ParseFrom(entityGroup.Group).Jobs, isAllianceUpdate: false);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.Jobs);
        ListenToAlliance();
    }

    protected override void Tick()
    {
        float sinceLastTick = 0;
        // The gate opens when DefaultTickStep has gone by or UpdateJobs forces it, and hands back
        // the time since the last pass. FireEvents stands outside it, so queued events need not
        // wait for the gate.
        if (_gateKeeper.CanPass((float)Clock.RealTime, ref sinceLastTick))
            TickJobs(sinceLastTick);
        JobEventContainer.FireEvents();
    }

    void TickJobs(float deltaTime)
    {
        var (isSyncWanted, areAllianceSlotsWanted) = (false, false);
        // Whoever hears of a job may drop it.
        _tickedJobs.Clear();
        _tickedJobs.AddRange(_jobs);
        foreach (var job in _tickedJobs)
        {
            // Tick has to report news and the status flag has to be set; news without that flag
            // queues no event of state.
            if (job.Tick(deltaTime) && job.DirtyFlagsObservable.HasFlag(Job.DirtyFlagsConsts.STATUS))
            {
                JobEventContainer.AddUserJobStateChangedEvent(job);
                job.ClearStatusFlag();
                // Gathered over the loop, so that three jobs which change state in the same tick
                // lead to one sync, not three.
                isSyncWanted |= !job.IsAllianceJob;
                areAllianceSlotsWanted |= job.IsAllianceJob;
            }

            job.DirtyFlagsObservable.TriggerReactiveEvent();
        }

        foreach (var type in _clientJobTypes)
            TickOthers(_clientJobs.GetValueOrDefault(type), deltaTime);
        // Gives dropped jobs one last tick, so that observers hear of the flags still set on them,
        // before the list lets go of them.
        TickOthers(_discardedJobs, deltaTime);
        _discardedJobs.Clear();

        if (isSyncWanted)
            Services.GetRequiredService<GameService>().ScheduleSyncForNow();
        if (areAllianceSlotsWanted)
            SlotService.RequestEntitySlotsOfType(SlotType.Worker, EntityType.Alliance, null, SyncLevel.None);
    }

    static void TickOthers(List<IJob>? jobs, float deltaTime)
    {
        // The copy lets a listener add or remove jobs during the loop; a null list counts as
        // empty.
        foreach (var job in jobs?.ToArray() ?? [])
        {
            job.Tick(deltaTime);
            if (job.DirtyFlagsObservable.HasFlag(((IProgressData)job).RemapReactiveFlag(Job.DirtyFlagsConsts.STATUS)))
                JobEventContainer.AddUserJobStateChangedEvent(job);
            job.DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }

    /// <param name="updatedJobs">All jobs of the player, or all of the alliance.</param>
    void UpdateJobs(ICollection<Job> updatedJobs, bool isAllianceUpdate)
    {
        var hasChanged = false;
        foreach (var news in updatedJobs)
        {
            if (GetJob(news.Uuid) is { } known)
            {
                // Has to be compared before MergeFrom brings the new value into the known job. A
                // change from 60 to 120 queues the event; other merged fields leave hasChanged as
                // it is.
                if (known.ReductionInSeconds != news.ReductionInSeconds)
                {
                    JobEventContainer.AddJobRemainingTimeChangeEvent(known);
                    hasChanged = true;
                }

                known.PrepareMerge();
                known.MergeFrom(news);
                SetAllowedHelp(known);
                continue;
            }

            // Such a job is never stored, so it is unknown again in the next list and logged
            // again.
            if (IsJobTypeIgnored(news.Type))
            {
                Debug.LogErrorFormat(LogGroup, "JobService:ParseBinaryObject() Skipping Job {0} as its type ({1}) is ignored by the client.", news.Id, news.Type);
                continue;
            }

            news.InitializeSpeedupSpecs(ResourcesService, SpeedupSpecOf(news.Type));
            SetJobIdRefs(news);
            _jobs.Add(news);
            _jobsData.Add(news.Uuid, news);
            GetJobs(news.Type, isAllianceUpdate || news.IsAllianceJob).Add(news);
            SetAllowedHelp(news);
            JobEventContainer.AddJobCreatedEvent(news);
            hasChanged = true;
        }

        var listed = updatedJobs.Select(static job => job.Uuid).ToHashSet();
        // Only jobs of the owner whose list has come can be dropped: if A, B and the alliance's X
        // are known and the player's list has just A, then B goes and X stays. ToList is needed
        // because Forget changes _jobs during the loop.
        foreach (var job in _jobs.Where(job => job.IsAllianceJob == isAllianceUpdate && !listed.Contains(job.Uuid)).ToList())
        {
            _discardedJobs.Add(job);
            job.Skipped = true;
            JobEventContainer.AddJobDiscardedEvent(job);
            Forget(job);
            hasChanged = true;
        }

        if (!hasChanged)
            return;
        JobEventContainer.SetJobsUpdated();
        _gateKeeper.ForceUpdateThisFrame = true;
    }

    // Jobs are equal when they say the same; here the very object counts.
    void Forget(Job job)
    {
        _jobsData.Remove(job.Uuid);
        _jobs.RemoveAll(held => ReferenceEquals(held, job));
        // Both owners' lists are searched, because UpdateJobs may file by its flag and not by the
        // job alone. Uuid and Type must still be those the job was filed under, or it stays behind
        // in a list.
        GetJobs(job.Type, false).RemoveAll(held => ReferenceEquals(held, job));
        GetJobs(job.Type, true).RemoveAll(held => ReferenceEquals(held, job));
    }

    JobSpeedupSpec SpeedupSpecOf(JobType type)
    {
        // Built on the first call and kept, so the specs must be loaded by then. The index is the
        // type's number, which is why ignored types keep an empty place; the inner type is that
        // index and hides the parameter.
        _jobSpeedupSpecs ??= Enumerable.Range(0, JobTypeCount).Select(type => IsJobTypeIgnored((JobType)type) ? default : new JobSpeedupSpec
        {
            ResourceConversionSpec = SpecService.GetTimeConversionSpecForJobType(type),
            SpeedupConversionSpec = SpecService.GetJobSpeedupResourceSpec(type),
            RespectFreeSkip = true
        }).ToArray();
        // Types from 14 on have no place in the table. Their empty spec has no conversion, so
        // EvaluateSpeedupCostAmount gives 0.
        return (int)type < JobTypeCount ? _jobSpeedupSpecs[(int)type] : default;
    }

    static bool IsJobTypeIgnored(JobType type) => type is JobType.ShipRefit or JobType.Refinement or JobType.BattleReportCleanup or JobType.StartMission;
}
