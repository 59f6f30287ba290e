using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.Starbase;

/// <summary>The jobs that the icon follows: the module's upgrade, and the work that is done in it.</summary>
public partial class ModuleIconWidget
{
    const int NoIndex = -1;

    // Changes of these are worth a new look; each second's progress isn't.
    const int News = Job.DirtyFlagsConsts.SPEEDUP_COST | Job.DirtyFlagsConsts.STATUS | Job.DirtyFlagsConsts.HELP_STATE;

    readonly List<Job> _waitingResearchJobs = [];
    Job? _moduleUpgradeJob;
    Job? _shipConstructionJob;
    Job? _researchJob;
    Job? _scrapJob;
    AwayAssignmentInstance? _awayAssignmentInstance;

    ActionStatus StatusOfAssignment => _awayAssignmentInstance?.State == AwayAssignmentState.ReadyForCollection ? ActionStatus.Complete : StatusOf(AssignmentJob);
    Job? AssignmentJob => _awayAssignmentInstance == null ? null : Jobs.GetJob(_awayAssignmentInstance.JobUuid);

    void FollowWork()
    {
        Follow(ref _moduleUpgradeJob, Module.GetActionJob(ActionType.Upgrade) as Job);
        Follow(ref _shipConstructionJob, FirstOf(ModuleIDConsts.ShipyardModuleId, JobType.ShipConstruction));
        Follow(ref _scrapJob, FirstOf(ModuleIDConsts.ScrapyardBuildingId, JobType.ShipScrap));
        FollowResearch();
        Follow(Module.ModuleID == ModuleIDConsts.AwayTeamsBuildingId ? AwayTeamsManager.Instance.GetNextAssignmentRequiringAction() : null);
        ShowTimeOf();
    }

    void ForgetWork()
    {
        Follow(ref _moduleUpgradeJob, null);
        Follow(ref _shipConstructionJob, null);
        Follow(ref _scrapJob, null);
        Follow(ref _researchJob, null);
        _waitingResearchJobs.ForEach(job => job.DirtyFlagsObservable.Unsubscribe(OnWaitingResearchChanged));
        _waitingResearchJobs.Clear();
        Follow(null);
        foreach (var widget in new[] { _moduleConstructionJobWidget, _shipConstructionJobWidget, _researchJobWidget, _scrapJobWidget, _awayTeamsJobWidget })
            widget.Drop();
    }

    Job? FirstOf(int moduleId, JobType type) => Module.ModuleID == moduleId ? Jobs.GetJobsOfType(type, false).FirstOrDefault() : null;

    void Follow(ref Job? held, Job? next)
    {
        if (ReferenceEquals(held, next))
            return;
        held?.DirtyFlagsObservable.Unsubscribe(OnWorkChanged);
        held = next;
        next?.DirtyFlagsObservable.Subscribe(OnWorkChanged, News);
    }

    void Follow(AwayAssignmentInstance? next)
    {
        if (ReferenceEquals(_awayAssignmentInstance, next))
            return;
        _awayAssignmentInstance?.DirtyFlagsObservable.Unsubscribe(OnWorkChanged);
        _awayAssignmentInstance = next;
        next?.DirtyFlagsObservable.Subscribe(OnWorkChanged);
    }

    /// <summary>The project that is done first; the others may overtake it.</summary>
    void FollowResearch()
    {
        _waitingResearchJobs.ForEach(job => job.DirtyFlagsObservable.Unsubscribe(OnWaitingResearchChanged));
        _waitingResearchJobs.Clear();
        if (Module.ModuleID == ModuleIDConsts.ResearchModuleId)
            _waitingResearchJobs.AddRange(Jobs.GetJobsOfType(JobType.Research, false));
        var next = _waitingResearchJobs.MinBy(static job => job.RemainingTime);
        Follow(ref _researchJob, next);
        _waitingResearchJobs.RemoveAll(job => ReferenceEquals(job, next));
        _waitingResearchJobs.ForEach(job => job.DirtyFlagsObservable.Subscribe(OnWaitingResearchChanged, Job.DirtyFlagsConsts.SPEEDUP_COST));
    }

    /// <summary>Shows below the icon the time that is left of one of the jobs.</summary>
    void ShowTimeOf()
    {
        var work = new (ActionableJobWidget? Widget, IActionData? Thing)[]
        {
            (_moduleConstructionJobWidget, _moduleUpgradeJob == null ? null : Module), (_shipConstructionJobWidget, _shipConstructionJob),
            (_researchJobWidget, _researchJob), (_scrapJobWidget, _scrapJob), (_awayTeamsJobWidget, AssignmentJob)
        };
        var shown = System.Array.FindIndex(work, static entry => entry.Widget != null && entry.Thing != null);
        for (var i = 0; i < work.Length; i++)
            work[i].Widget.Present(this, i == shown ? work[i].Thing : null);
    }

    void OnWorkChanged(int dirtyFlags) => RefreshAppearance();

    void OnWaitingResearchChanged(int dirtyFlags)
    {
        FollowWork();
        RefreshAppearance();
    }

    void OnJobDiscarded(IJob job) => OnWaitingResearchChanged(0);

    void OnAssignmentCollected(AwayAssignmentInstance assignment) => OnWaitingResearchChanged(0);

    /// <summary>A tap on the module asks the icon to answer it.</summary>
    void HandleVisualUpdateRequest(ActionType type, ActionStatus status)
    {
        if (type == ActionType.Upgrade && status == ActionStatus.InProgress)
            RequestSpeedup();
        else if (type == ActionType.Harvest && status is ActionStatus.Ready or ActionStatus.Ready_Maximum)
            FlyResourceHome();
    }

    void RequestSpeedup()
    {
        const ActionBehaviour Hurry = ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation;
        if (_moduleUpgradeJob != null)
            Request(_moduleUpgradeJob, ActionType.Upgrade, Hurry);
        else if (_shipConstructionJob != null)
            Request(_shipConstructionJob, ActionType.Purchase, Hurry);
        else if (AssignmentJob is { } assignment)
            Request(assignment, ActionType.Claim, Hurry);
        else if (_researchJob is { } research)
            RequestResearchSpeedup(research, Hurry);
        else
            Debug.LogError("Trying to update visuals with 2 null jobs. This should not happen.");
    }

    void RequestResearchSpeedup(Job research, ActionBehaviour hurry)
    {
        if (research.GetActionStatus() == ActionStatus.InProgress_AskForHelp)
        {
            Request(research, ActionType.Upgrade, hurry | ActionBehaviour.AskHelp);
            return;
        }

        var places = SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.Research, EntityType.Player);
        if (ResourcesUtilities.IsNullOrFree(research.GetInstantCost()) || !new QueueHelperUtility(Station, JobType.Research, false).IsQueueFull(places, false))
            Request(research, ActionType.Upgrade, hurry);
        else
            InventoryManager.Instance.ShowJobQueueFullPopup(JobType.Research, Station, null, false, null);
    }

    void Request(Job job, ActionType type, ActionBehaviour behaviour)
    {
        IActionHandler owner = Module.IsAllianceModule ? AllianceStation : Station;
        owner.RequestAction(job, type, NoIndex, behaviour, null);
    }

    void FlyResourceHome()
    {
        Hide();
        _animator.SetIntegerSafe(CollectionColorHash, unchecked((int)(Module.ResourceSpec?.IdRefs?.ArtId ?? 0)));
        _animator.SetTriggerSafe(ShowVfxHash);
    }
}
