using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Jobs;

/// <summary>
/// Helps, hurries and collects jobs, whichever screen asks for it, and lists them. The jobs belong to <see cref="JobService"/>.
/// </summary>
public partial class JobsManager : MonoSingleton<JobsManager>
{
    [Stored(Optional = true)] JobsManagerSettings _settings = SettingsAsset.Create<JobsManagerSettings>();

    CachedService<JobService> _jobServiceCached;
    JobPanelDataContext? _sharedJobPanelContext;

    /// <summary>The player has what a job made, collected or bought before its time, and hasn't gone elsewhere since he asked for it. Screens that show it off listen here.</summary>
    public static HubEvent<Job> JobFinishedEvent;

    JobService JobService => _jobServiceCached.Required;
    static InventoryManager Inventory => InventoryManager.Instance;

    public Job? GetJob(string jobId) => _jobServiceCached.Service?.GetJob(jobId);
    public void SetJobIdRefs(Job job) => JobService.SetJobIdRefs(job);

    /// <summary>The service's own list.</summary>
    public List<Job> GetJobs(JobType jobType, bool isAllianceJobs) => _jobServiceCached.Service?.GetJobs(jobType, isAllianceJobs) ?? [];

    /// <inheritdoc cref="GetJobs"/>
    public List<Job> GetJobsOfType(JobType jobType, bool isAllianceJobs) => GetJobs(jobType, isAllianceJobs);

    /// <summary>The list is filled anew by the next call.</summary>
    public List<Job> GetAllJobs() => _jobServiceCached.Service?.GetAllJobs() ?? [];

    public Job? GetJobForFleet(long fleetId, JobType jobType) => _jobServiceCached.Service?.GetJobForFleet(fleetId, jobType);
    public Job? GetJobForModule(int moduleId, JobType type) => _jobServiceCached.Service?.GetJobForModule(moduleId, type);

    /// <summary>Gives the first of several that end together.</summary>
    public Job? GetNextJobToComplete(JobType jobType, bool isAllianceJobs) => GetJobs(jobType, isAllianceJobs).MinBy(static job => job.RemainingTime);

    /// <summary>Says that no worker is free, and offers to hurry one.</summary>
    public MessageBoxContext GetJobQueueFullContext(JobType jobType) => _settings.GetJobQueueFullContext(jobType);

    /// <param name="resetAsDefault">Lists the jobs anew.</param>
    public JobPanelDataContext GetPanelSharedContext(bool resetAsDefault, bool isAllianceJobs)
    {
        if (_sharedJobPanelContext != null && !resetAsDefault)
            return _sharedJobPanelContext;

        var (settings, jobs) = (new List<ActionLocaleSetting>(), new List<IJob>());
        foreach (var type in _settings.TrackedJobTypes)
        {
            if (!_settings.TryGetActionSettingForJobType(type, out var setting))
                continue;
            settings.Add(setting);
            jobs.AddRange(GetJobs(type, isAllianceJobs));
        }

        if (_sharedJobPanelContext == null)
            return _sharedJobPanelContext = JobPanelDataContext.GenerateContext(this, settings, jobs);
        _sharedJobPanelContext.DirtyFlagsObservable.EnableImmediateMode = false;
        _sharedJobPanelContext.UpdateJobList(jobs);
        _sharedJobPanelContext.UpdateSettingsList(settings);
        _sharedJobPanelContext.DirtyFlagsObservable.TriggerReactiveEvent();
        return _sharedJobPanelContext;
    }

    // Starts without checks and locks: the caller has them.

    public void SpeedupJob(string jobId, CallbackContainer<string> callbacks) => JobService.SpeedupJob(jobId, callbacks);
    public void SpeedupJob(string jobId, long allianceId, CallbackContainer<string> callbacks) => JobService.SpeedupJob(jobId, allianceId, callbacks);
    public void SpeedupJob(IJob desiredJob, CallbackContainer<string> callbacks) => JobService.SpeedupJob(desiredJob, callbacks);
    public void CompleteJob(string jobId, CallbackContainer<string> callbacks) => JobService.CompleteJob(jobId, callbacks);
    public void CompleteJob(string jobId, long allianceId, CallbackContainer<string> callbacks) => JobService.CompleteJob(jobId, allianceId, callbacks);
    public void RequestHelpJob(string contextJobId, CallbackContainer<string> callbacks) => JobService.RequestHelpJob(contextJobId, callbacks);
    public void RequestHelpJob(IJob job, CallbackContainer<string> callbacks) => JobService.RequestHelpJob(job, callbacks);

    protected override void OnUpdate() => _sharedJobPanelContext?.DirtyFlagsObservable.TriggerReactiveEvent();

    protected override void Listen()
    {
        JobEvents.JobCreatedEvent += OnJobCreated;
        JobEvents.JobDiscardedEvent += OnJobDiscarded;
    }

    void OnJobCreated(IJob job)
    {
        if (_settings.IsTracked(job.Type) && !job.IsAllianceJob)
            _sharedJobPanelContext?.AddJob(job);
    }

    void OnJobDiscarded(IJob job) => _sharedJobPanelContext?.RemoveJob(job);
}
