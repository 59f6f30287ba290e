using System;

namespace Vantro.Orvex.HeadsUpDisplay;

/// <summary>How a list of jobs shows those of one kind.</summary>
[Serializable]
public class JobConfig
{
    [Stored] public JobType Type;
    [Stored] public ActionLocaleSetting DefaultActionLocaleSetting = null!;

    /// <summary>One for each tier, where they differ.</summary>
    [Stored(Optional = true)] public ActionLocaleSetting?[] ActionLocaleSettings = [];
    [Stored(Optional = true)] public ActionLocaleSetting? LockedActionLocaleSetting;

    /// <summary>Shows the kind also while no job of it runs.</summary>
    [Stored] public bool ShowInactive = true;

    /// <summary>Places where another job could begin, and the next one that could be had.</summary>
    [Stored] public bool ShowFreePlaces = true;
}
