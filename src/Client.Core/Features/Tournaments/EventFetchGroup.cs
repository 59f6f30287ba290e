using System;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Which events are fetched together. The number is the group's place in the service's list; <see cref="Max"/> stands for none.</summary>
public enum EventFetchGroupName
{
    BattlePass, Dailies, Standard, Treasury, ServerClash, FieldTraining, FieldTrainingCategory, PlayerLifeCycle, Cutscenes, Minigames, MinigameStages, Max
}

/// <summary>What a group is fetched for again.</summary>
[Flags]
public enum EventFetchScheduling
{
    StateChange = 1,
    Interval = 2,
    Fail = 4,
    RewardClaim = 8
}

public sealed class EventFetchGroup(string key, EventCategoriesMask categories, EventFetchScheduling scheduling)
{
    public string Key => key;
    public EventCategoriesMask Categories => categories;
    public EventFetchScheduling Scheduling => scheduling;

    /// <summary>Seconds from one request to the next; 0 when the group isn't asked for again.</summary>
    public int Interval { get; set; }

    /// <summary>The last of all dates while nothing is planned.</summary>
    public DateTime NextFetchTime { get; set; } = DateTime.MaxValue;

    public bool Contains(EventCategories category) => categories.Contains(category);
    public bool HasIntervalScheduling() => scheduling.HasFlag(EventFetchScheduling.Interval) && Interval > 0;
    public bool HasStateChangeScheduling() => scheduling.HasFlag(EventFetchScheduling.StateChange);
    public bool HasFailScheduling() => scheduling.HasFlag(EventFetchScheduling.Fail);
    public bool HasRewardClaimScheduling() => scheduling.HasFlag(EventFetchScheduling.RewardClaim);
}
