namespace Vantro.Orvex.Missions;

/// <summary>What the missions screen can list.</summary>
public enum MissionListView
{
    None = -1, Accepted = 0, Available = 1, DailyMissionsAchievements = 2, Daily = 3, Rewards = 4, Archived = 5, AwayTeams = 6, Achievements = 7
}
