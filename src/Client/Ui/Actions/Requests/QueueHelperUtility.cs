using System.Collections.Generic;

namespace Vantro.Orvex.ManagerUtilities;

/// <summary>Holds the start of a job while its queue is full, helps the player to free a place, and starts it then.</summary>
public class QueueHelperUtility
{
    readonly IActionHandler _handler;
    readonly JobType _jobType;
    readonly bool _isAllianceJob;
    readonly ValidationNode _jobReadyToCollectTree;

    List<Job>? _queueJobs;
    ActionRequestParams? _nextActionRequestParams;

    static JobsManager Jobs => Hub.JobsManager;

    public QueueHelperUtility(IActionHandler handler, JobType jobType, bool isAllianceJob)
    {
        (_handler, _jobType, _isAllianceJob) = (handler, jobType, isAllianceJob);
        var canBeHurriedWithItems = jobType is JobType.Research or JobType.StarbaseConstruction or JobType.RepairFleet;
        _jobReadyToCollectTree = new ValidationNode(IsAnyJobDue, ShowReadyToCollect, canBeHurriedWithItems ? ShowQueueFull : ShowNotReadyToCollect);
    }

    /// <summary>Holds up plain starts only.</summary>
    /// <returns>False when the request is held and the player is being asked.</returns>
    public bool EvaluateQueueStatus(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, bool isAllianceJobs, int queueMaxSize)
    {
        if ((behaviourMask & ActionBehaviour.Default) == 0 || !IsQueueFull(queueMaxSize, isAllianceJobs))
            return true;

        _nextActionRequestParams = new ActionRequestParams(target, type, index, behaviourMask);
        _jobReadyToCollectTree.EvaluateAndExecute();
        return false;
    }

    /// <summary>An empty queue never is.</summary>
    public bool IsQueueFull(int queueMaxSize, bool isAllianceJobs)
    {
        _queueJobs = Jobs.GetJobs(_jobType, isAllianceJobs);
        return _queueJobs is { Count: > 0 } && _queueJobs.Count >= queueMaxSize;
    }

    /// <summary>Makes the held request again.</summary>
    public void Reevaluate()
    {
        if (_nextActionRequestParams is { ActionData: { } target } held)
            _handler.RequestAction(target, held.ActionType, held.Index, held.ActionBehaviour, null);
    }

    bool IsAnyJobDue() => _queueJobs?.Exists(static job => job.DueTime <= DateTimeUtils.UtcNow) == true;

    void ShowReadyToCollect()
    {
        ReleaseSectionChange();
        if (_queueJobs?.Find(static job => job.State == JobState.Complete) is { } done)
            MessageUtility.DoQueueReadyToCollectPopUp(done, () => Collect(done), true);
    }

    void Collect(Job job)
    {
        var section = Hub.SectionManager.CurrentSection;
        var callbacks = new CallbackContainer<string>(_ =>
        {
            Reevaluate();
            JobsManager.FinishWhenOver(job, section).RunApart();
        }, static error => Debug.LogError($"Job complete failed::{error}"));
        if (_isAllianceJob)
            Jobs.CompleteJob(job.Uuid, LocalPlayer.AllianceId, callbacks);
        else
            Jobs.CompleteJob(job.Uuid, callbacks);
    }

    void ShowNotReadyToCollect()
    {
        ReleaseSectionChange();
        if (_queueJobs?.Find(static job => job.State != JobState.Complete) is { } running)
            MessageUtility.DoQueueNotReadyToCollectPopUp(running, Reevaluate, _nextActionRequestParams!.ActionType);
    }

    void ShowQueueFull() =>
        InventoryManager.Instance.ShowJobQueueFullPopup(_jobType, _handler, _nextActionRequestParams, _isAllianceJob, ReleaseSectionChange);

    static void ReleaseSectionChange() =>
        SemaphoreManager.ClearSemaphore((int)GameEvents.SECTIONCHANGE_TRIGGER_CHANGE);
}
