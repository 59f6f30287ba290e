using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>The ship that is being built, or the way to order one.</summary>
public class ModuleActionShipManagement : Behaviour, IStarbaseModuleAction, IDataContextProvider
{
    [Stored] JobWidget _ongoingJob;
    [Stored] ModuleActionSectionChange _sectionChangeAction;

    ModuleData? _moduleData;
    ModuleActionDatabaseEntry? _actionData;
    Job? _jobData;

    static JobsManager Jobs => Hub.JobsManager;

    protected override void OnStarted()
    {
        (_ongoingJob.OnCompleteClickCallback, _ongoingJob.OnSpeedupClickCallback) = (CompleteJob, SpeedupJob);
        JobEvents.UserJobsUpdatedEvent += UpdateJobWidgetStatus;
    }

    protected override void OnDestroyed()
    {
        (_moduleData, _actionData, _jobData) = (null, null, null);
        (_ongoingJob.OnCompleteClickCallback, _ongoingJob.OnSpeedupClickCallback) = (null, null);
    }

    public void SetData(ModuleData moduleData, ModuleActionDatabaseEntry actionData)
    {
        (_moduleData, _actionData) = (moduleData, actionData);
        UpdateJobWidgetStatus();
    }

    void UpdateJobWidgetStatus()
    {
        if (_moduleData == null)
            return;

        _jobData = Jobs.GetJobs(JobType.ShipConstruction, false).FirstOrDefault();
        _ongoingJob.SetShown(_jobData != null);
        _sectionChangeAction.SetShown(_jobData == null);
        if (_jobData != null)
            _ongoingJob.Present(this, _jobData);
        else
            _sectionChangeAction.SetData(_moduleData, _actionData!);
    }

    static void SpeedupJob(JobActionType type, JobWidget widget) =>
        Jobs.RequestAction(widget.Context, ActionType.Purchase, 0, ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation, null);

    static void CompleteJob(JobActionType type, JobWidget widget) => Jobs.RequestAction(widget.Context, ActionType.Purchase, 0, ActionBehaviour.Collect, null);
}
