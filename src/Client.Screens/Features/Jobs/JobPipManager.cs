using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Jobs that are done and wait to be collected.</summary>
public class JobPipManager : PipTypeManager
{
    CachedService<StarbaseService> _station;

    JobPanelDataContext? _context;

    public JobPanelDataContext? Context => _context;

    IEnumerable<ModuleData> Rooms => _station.Service?.AllModules?.Values.Where(static module => module.Section == StarbaseModuleSection.INTERIOR) ?? [];

    public override void Initialize() => Initialize(Hub.JobsManager.GetPanelSharedContext(false, false));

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
        Hear(ref JobEvents.UserJobsStateChangedEvent, UserJobsStateChangedEventHandler);
        Hear(ref JobEvents.JobDiscardedEvent, JobDiscardedEventHandler);
        Hear(ref StarbaseEvents.OnStarbaseModulesChange, OnModulesChanged);
        // Jobs may come before the modules that they belong to.
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, UpdatePipManager);
        UpdatePipManager();
    }

    protected override void Clear()
    {
        _context?.DirtyFlagsObservable.Unsubscribe(OnJobPanelReactiveEventCallback);
        _context = null;
    }

    public void UpdatePipManager()
    {
        if (_context == null)
            return;

        PipType.Jobs.SetCount(_context.AllJobs.Count(static job => job.State == JobState.Complete));
        // Full stores make nothing more. They count as one: who goes in for one of them empties them all.
        PipType.RoomsReady.SetCount(_context.AllJobs.Count(job => job.State == JobState.Complete && IsInside(job))
            + (Rooms.Any(static room => room.GetActionStatus(ActionType.Harvest) == ActionStatus.Ready_Maximum) ? 1 : 0));
    }

    /// <summary>One has to go into the station to collect it.</summary>
    bool IsInside(IJob job) => job.Type == JobType.Research
        || job.Type == JobType.StarbaseConstruction && _station.Service?.GetModuleData((int)job.TargetId)?.Section == StarbaseModuleSection.INTERIOR;

    void OnModulesChanged(List<int> modules)
    {
        // What a room makes may be known only later.
        foreach (var room in Rooms)
            room.DirtyFlagsObservable.Subscribe(OnStoreChanged, ModuleData.DirtyFlagsConsts.HarvestStatus);
        UpdatePipManager();
    }

    void OnStoreChanged(int flags) => UpdatePipManager();

    void UserJobsStateChangedEventHandler(List<IJob> jobs) => UpdatePipManager();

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
