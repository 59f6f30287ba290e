namespace Vantro.Orvex.HeadsUpDisplay;

/// <summary>A place for a job: with one, free, or still locked.</summary>
public class JobListItemContext(JobConfig config)
{
    public JobType JobType => config.Type;
    public ActionLocaleSetting? DefaultActionLocaleSetting { get; init; } = config.DefaultActionLocaleSetting;
    public ActionLocaleSetting?[] ActionLocaleSettings => config.ActionLocaleSettings;
    public ActionLocaleSetting? LockedActionLocaleSetting => config.LockedActionLocaleSetting;

    /// <summary>Null for a free or locked place.</summary>
    public IJob? Job { get; init; }

    /// <summary>What a free place is best used for; null when that needs no advice.</summary>
    public ModuleData? Next { get; init; }

    /// <summary>Null unless the place is locked.</summary>
    public LockedJobContext? LockedJobContext { get; init; }
}
