using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Orvex.HUD;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Notifications;

/// <summary>Jobs that are done and wait to be collected.</summary>
public class JobPipManager : IPipTypeManager
{
    static readonly JobType[] _ignoreJobTypes = [JobType.AwayAssignment];

    JobPanelDataContext? _context;

    public JobPanelDataContext? Context => _context;

    public void Initialize() => Initialize(Hub.JobsManager.GetPanelSharedContext(false, false));

    public void Initialize(JobPanelDataContext? jobsPanelContext)
    {
        if (jobsPanelContext == null)
        {
            Debug.LogError("[PIP MANAGER] Impossible to initialize JobsPipManager: provided data is null.");
            return;
        }

        Clear();
        _context = jobsPanelContext;
        _context.DirtyFlagsObservable.Subscribe(OnJobPanelReactiveEventCallback);
        JobEvents.UserJobsStateChangedEvent += UserJobsStateChangedEventHandler;
        JobEvents.JobDiscardedEvent += JobDiscardedEventHandler;
        UpdatePipManager();
    }

    public void Clear()
    {
        _context?.DirtyFlagsObservable.Unsubscribe(OnJobPanelReactiveEventCallback);
        _context = null;
        JobEvents.UserJobsStateChangedEvent -= UserJobsStateChangedEventHandler;
        JobEvents.JobDiscardedEvent -= JobDiscardedEventHandler;
    }

    public void UpdatePipManager()
    {
        if (_context != null)
            PipType.Jobs.SetCount(GetCompleteJobsCount(_ignoreJobTypes));
    }

    public int GetCompleteJobsCount(ICollection<JobType> ignoreJobTypes) =>
        _context?.AllJobs.Count(job => job.State == JobState.Complete && !ignoreJobTypes.Contains(job.Type)) ?? 0;

    void UserJobsStateChangedEventHandler(List<IJob> jobs)
    {
        foreach (var job in jobs.Where(static job => job.State == JobState.Complete && job.Type != JobType.AllianceContributionCooldown))
            _context?.AddJob(job);
        UpdatePipManager();
    }

    void JobDiscardedEventHandler(IJob job)
    {
        _context?.RemoveJob(job);
        UpdatePipManager();
    }

    void OnJobPanelReactiveEventCallback(int dirtyFlags)
    {
        if ((dirtyFlags & JobPanelDataContext.JobsChanged) != 0)
            UpdatePipManager();
    }
}
