using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Jobs;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Starbase;

/// <summary>The ship that is being built, or the way to order one.</summary>
public class ModuleActionShipManagement : Behaviour, IStarbaseModuleAction, IDataContextProvider
{
    [Stored] JobWidget _ongoingJob = null!;
    [Stored] ModuleActionSectionChange _sectionChangeAction = null!;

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
        if (_ongoingJob != null)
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

    void SpeedupJob(JobActionType type, JobWidget widget) => Jobs.SpeedupJob(widget.Context.Uuid, Locked(widget.Context));

    void CompleteJob(JobActionType type, JobWidget widget) => Jobs.CompleteJob(widget.Context.Uuid, Locked(widget.Context));

    /// <summary>Whatever the button is pressed meanwhile, one request is on its way.</summary>
    SemaphoreCallbackContainer<string> Locked(Job job) =>
        new(_ => UpdateJobWidgetStatus(), static error => error.Show(), (int)GameEvents.UI_JOB_BUTTON_SPEEDUP, job.GetSemaphoreIdentifier());
}
