namespace Vantro.Orvex.Missions;

/// <summary>What stands beside the goals of the day, and who hands them out.</summary>
public partial class MissionsLocaleSettings
{
    public const string DailyStaticCategory = "dailies";

    [Stored] LocaleTextContext _missionMilestonesPoints = Text("daily_at_points", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyOpen = Text("daily_open", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyClaim = Text("daily_claim", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyCompleted = Text("daily_completed", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyUnavailable = Text("daily_unavailable", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyTooltipLocked = Text("daily_locked", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyClaimRewardMessage = Text("daily_notice_claim", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyExpireMessage = Text("daily_notice_expire", DailyStaticCategory);
    [Stored] LocaleTextContext _missionNewDailyQuests = Text("daily_notice_new", DailyStaticCategory);
    [Stored] LocaleTextContext _missionDailyDone = Text("daily_task_done", DailyStaticCategory);
    [Stored] long _dailyHost;

    /// <summary>The text with the points of a milestone.</summary>
    public LocaleTextContext MissionMilestonesPoints => _missionMilestonesPoints;

    // What the host says: to begin with, while something waits, when all is done, and when there is nothing to do.
    public LocaleTextContext MissionDailyOpen => _missionDailyOpen;
    public LocaleTextContext MissionDailyClaim => _missionDailyClaim;
    public LocaleTextContext MissionDailyCompleted => _missionDailyCompleted;
    public LocaleTextContext MissionDailyUnavailable => _missionDailyUnavailable;

    /// <summary>Shows behind the last milestone.</summary>
    public LocaleTextContext MissionDailyTooltipLocked => _missionDailyTooltipLocked;

    // What the HUD says about the day.
    public LocaleTextContext MissionDailyClaimRewardMessage => _missionDailyClaimRewardMessage;
    public LocaleTextContext MissionDailyExpireMessage => _missionDailyExpireMessage;
    public LocaleTextContext MissionNewDailyQuests => _missionNewDailyQuests;

    /// <summary>Stands over a task of the day that is done.</summary>
    public LocaleTextContext MissionDailyDone => _missionDailyDone;

    /// <summary>Whoever hands out the goals of the day.</summary>
    public long DailyHost => _dailyHost;

    /// <summary>Events have no giver of their own.</summary>
    public long GiverOf(IMission mission) => mission.Type is MissionType.DailyGoal or MissionType.DailyMilestone ? _dailyHost : mission.Metadata?.CharacterIdRefs?.ArtId ?? 0;

    /// <summary>The mission's texts are found by this: events have names, all others numbers.</summary>
    public static string TextIdOf(IMission mission) => mission.Metadata?.MissionIdRefs?.LocaStringId ?? mission.SpecId.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
