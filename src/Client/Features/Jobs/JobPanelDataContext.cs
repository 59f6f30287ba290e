using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The jobs that the panel of the HUD lists, and how each kind is shown. The whole game shares one; <see cref="Jobs.JobsManager"/> keeps it.</summary>
public class JobPanelDataContext : IReactiveObservable, IOwnedContext<IActionHandler>
{
    public const int JobsChanged = 1;
    public const int SettingsChanged = 2;

    readonly List<IJob> _allJobs = new();
    readonly List<ActionLocaleSetting> _actionSettings = new();

    JobPanelDataContext(IActionHandler owner) => Owner = owner;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public IActionHandler Owner { get; }
    public IList<IJob> AllJobs => _allJobs;

    /// <summary>One for each kind of job that is listed.</summary>
    public IList<ActionLocaleSetting> ActionSettings => _actionSettings;

    public static JobPanelDataContext GenerateContext(IActionHandler owner, IList<ActionLocaleSetting> settings, IList<IJob> allJobs)
    {
        var context = new JobPanelDataContext(owner);
        context._actionSettings.AddRange(settings ?? []);
        context._allJobs.AddRange(allJobs ?? []);
        return context;
    }

    public bool UpdateSettingsList(IList<ActionLocaleSetting> settings) => Replace(_actionSettings, settings, SettingsChanged);
    public bool UpdateJobList(IList<IJob> jobs) => Replace(_allJobs, jobs, JobsChanged);

    public bool AddJob(IJob job)
    {
        if (_allJobs.Any(listed => ReferenceEquals(listed, job)))
            return false;
        _allJobs.Add(job);
        DirtyFlagsObservable.SetFlag(JobsChanged);
        return true;
    }

    public bool RemoveJob(IJob job)
    {
        var index = _allJobs.FindIndex(listed => ReferenceEquals(listed, job));
        if (index < 0)
            return false;
        _allJobs.RemoveAt(index);
        DirtyFlagsObservable.SetFlag(JobsChanged);
        return true;
    }

    bool Replace<T>(List<T> list, IList<T> news, int flag)
    {
        if (ReferenceEquals(list, news))
            return false;
        list.Clear();
        list.AddRange(news);
        DirtyFlagsObservable.SetFlag(flag);
        return true;
    }
}
