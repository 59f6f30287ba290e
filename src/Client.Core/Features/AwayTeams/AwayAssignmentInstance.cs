using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A task for officers away from their ship. It stays the same object from the offer to the reward.</summary>
public partial class AwayAssignmentInstance
{
    const int LogGroup = (int)OrvexLogGroups.Officers;
    const int JobTime = Models.Job.DirtyFlagsConsts.DURATION | Models.Job.DirtyFlagsConsts.START_TIME | Models.Job.DirtyFlagsConsts.REDUCTION_IN_SECONDS;

    /// <summary>What the server last told, whatever team was tried out since.</summary>
    AwayAssignmentParameters? _baseParameters;

    /// <summary>While it is under way, and until it is collected.</summary>
    public Job? Job { get; private set; }

    /// <summary>Null for one that costs nothing.</summary>
    public ResourceCostData? CostData { get; private set; }

    /// <summary>Shows before the start how long it will take.</summary>
    public TimerDataContext TimeRemaining { get; } = new(0);
    public ProgressData TimeRemainingProgressData { get; } = new();

    /// <summary>The officers by their places.</summary>
    public SortedDictionary<long, Officer> AssignedOfficers { get; } = [];
    public List<long> AssignedOfficersIds { get; } = [];

    /// <summary>What helps with it, in the order in which it is shown.</summary>
    public List<AssignmentTraitData> AssignmentTraits { get; } = [];

    /// <summary>The officer who has to lead the team.</summary>
    public Officer? RequiredOfficer { get; private set; }

    public bool HasRequiredOfficer => RequiredOfficerSpecId > 0;
    public bool HasTraits => OfficerTraits.Count > 0;
    public bool IsCriticalChanceAtMax => Parameters != null && Parameters.CriticalSuccessChance >= MaxCriticalSuccessChance;

    public void ResolveReferences(InventoryService? inventoryService, JobService? jobService, ResourcesService? resourcesService, SpecService? specService)
    {
        Parameters?.ResolveReferences(inventoryService, specService);
        _baseParameters?.ResolveReferences(inventoryService, specService);
        if (inventoryService != null)
            UpdateAssignedAndRequiredOfficers(inventoryService);
        if (specService != null)
            UpdateAssignmentTraitsReference(specService);
        if (jobService != null)
            UpdateJob(FindJob(jobService));
        if (resourcesService == null || CostData is not null || Cost is not { ResourceId: > 0 })
            return;
        if (resourcesService.TryGetVolatileCost(Cost.ResourceId, Cost.Value, out var cost))
            CostData = cost;
        else
            Debug.LogErrorFormat(LogGroup, "Failed to create the CostData ({0}.{1}) for the AwayAssignmentInstance {2}", Cost.ResourceId, Cost.Value, Id);
    }

    public void UpdateAssignedAndRequiredOfficers(InventoryService inventoryService)
    {
        AssignedOfficers.Clear();
        AssignedOfficersIds.Clear();
        if (OfficerIds.Count > MaxAssignableOfficersCount)
            Debug.LogErrorFormat(LogGroup, "Encountered more Officers assigned ({0}) than allowed ({1})", OfficerIds.Count, MaxAssignableOfficersCount);
        foreach (var (place, id) in OfficerIds.Where(static entry => entry.Value > 0).OrderBy(static entry => entry.Key))
        {
            if (inventoryService.GetOfficerById(id) is not { } officer)
            {
                Debug.LogErrorFormat(LogGroup, "Failed to find Officer {0}.{1} in our Inventory who is assigned to Away Team {2}", place, id, Id);
                continue;
            }

            AssignedOfficers[place] = officer;
            AssignedOfficersIds.Add(id);
            if (officer.AwayAssignmentInstanceId == Id)
                officer.AwayAssignment ??= this;
        }

        if (RequiredOfficer == null && HasRequiredOfficer && (RequiredOfficer = inventoryService.GetOfficerById(RequiredOfficerSpecId)) == null)
            Debug.LogErrorFormat(LogGroup, "Failed to find Required Officer {0} in our Inventory", RequiredOfficerSpecId);
    }

    public void UpdateAssignmentTraitsReference(SpecService specService)
    {
        if (AssignmentTraits.Count > 0)
            return;
        foreach (var trait in OfficerTraits)
        {
            if (specService.GetTrait(trait.TraitId) is { } spec)
                AssignmentTraits.Add(new AssignmentTraitData { Spec = spec, MaxLevel = trait.MaxLevel });
            else
                Debug.LogErrorFormat(LogGroup, "Failed to find Trait Spec for Trait ID {0}", trait.TraitId);
        }

        AssignmentTraits.Sort(static (a, b) => Nullable.Compare(a.Spec?.SortingOrder, b.Spec?.SortingOrder));
    }

    public void UpdateJob(Job? job)
    {
        Job?.DirtyFlagsObservable.Unsubscribe(OnJobChanged);
        Job = job;
        Job?.DirtyFlagsObservable.Subscribe(OnJobChanged);
        InitialiseTimeRemaining();
    }

    /// <summary>Once a second while it is under way.</summary>
    public void TickTimer()
    {
        if (State != AwayAssignmentState.InProgress)
            return;
        if (TimeRemaining.Tick(0))
            TimeRemaining.DirtyFlagsObservable.TriggerReactiveEvent();
        ShowElapsed();
    }

    public void InitialiseTimeRemaining()
    {
        if (State == AwayAssignmentState.InProgress && Job != null)
        {
            TimeRemaining.SetNewData(Job.StartTime, (float)(Job.Duration - Job.ReductionInSeconds));
            TimeRemainingProgressData.MaxValue = Job.Duration;
            ShowElapsed();
        }
        else
        {
            TimeRemaining.SetNewData(State == AwayAssignmentState.ReadyToStart ? Parameters?.Duration ?? 0 : 0L);
            TimeRemainingProgressData.CurrentValue = 0;
        }

        TimeRemaining.DirtyFlagsObservable.SetFlag(TimerReactiveFlags.Everything);
        TimeRemaining.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>Shows how another team would fare. Its rewards are there once the references are resolved.</summary>
    public void OverrideParameters(AwayAssignmentParameters preview)
    {
        Parameters ??= new AwayAssignmentParameters();
        Parameters.DoPreMerge();
        Parameters.MergeFrom(preview);
        preview.Applied = true;
        InitialiseTimeRemaining();
    }

    /// <summary>Shows what the server last said of the task itself.</summary>
    public void ResetParameters()
    {
        if (_baseParameters == null)
            return;
        Parameters = _baseParameters.Clone();
        Parameters.PopulateRewardsList();
        InitialiseTimeRemaining();
    }

    /// <summary>Empties the lists, whose place those of newer news take.</summary>
    public void DoPreMerge()
    {
        OfficerIds.Clear();
        OfficerTraits.Clear();
        AssignedOfficers.Clear();
        AssignedOfficersIds.Clear();
        Parameters?.DoPreMerge();
    }

    public bool TryGetAssignedOfficer(long officerId, [NotNullWhen(true)] out Officer? officer) => (officer = AssignedOfficers.Values.FirstOrDefault(assigned => assigned.Id == officerId)) != null;
    public bool TryGetTraitData(long traitId, [NotNullWhen(true)] out AssignmentTraitData? data) => (data = AssignmentTraits.Find(trait => trait.Spec?.Id == traitId)) != null;

    partial void OnMergeFrom(AwayAssignmentInstance other)
    {
        // A merge leaves out what is empty, and here that says that nobody works on it any more.
        JobUuid = other.JobUuid;
        CheckState();
        if (other.Parameters != null)
            _baseParameters = other.Parameters.Clone();
    }

    partial void CloneClient(AwayAssignmentInstance us, AwayAssignmentInstance other)
    {
        us.CheckState();
        us._baseParameters = other.Parameters?.Clone();
    }

    void CheckState() => State = State switch
    {
        AwayAssignmentState.Unknown => AwayAssignmentState.ReadyToStart,
        AwayAssignmentState.ReadyForCollectionRefreshed => AwayAssignmentState.ReadyForCollection,
        var state => state
    };

    Job? FindJob(JobService jobService)
    {
        if (JobUuid == "")
            return null;
        if (jobService.GetJob(JobUuid) is not { } job)
        {
            Debug.LogErrorFormat(LogGroup, "Failed to find the Job ({0}) for the AwayAssignmentInstance {1}", JobUuid, Id);
            return null;
        }

        if (IdRefs != null && job.IdRefs is not { LocaId: > 0 })
            job.IdRefs = new IdRefs(IdRefs);
        return job;
    }

    void OnJobChanged(int flags)
    {
        if (Job == null)
            return;
        if ((flags & Models.Job.DirtyFlagsConsts.STATUS) != 0 && State != AwayAssignmentState.Collected)
        {
            State = Job.State switch
            {
                JobState.Active => AwayAssignmentState.InProgress,
                JobState.Complete or JobState.Collected => AwayAssignmentState.ReadyForCollection,
                _ => State
            };
        }

        if ((flags & JobTime) != 0)
            InitialiseTimeRemaining();
    }

    void ShowElapsed()
    {
        TimeRemainingProgressData.CurrentValue = Math.Max(0, TimeRemainingProgressData.MaxValue - TimeRemaining.RemainingTime.TotalSeconds);
        TimeRemainingProgressData.Tick();
    }
}
