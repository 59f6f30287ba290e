namespace Vantro.Orvex.Missions;

/// <summary>Says of what the player gets a notice.</summary>
public class MissionNotificationPreferences : SettingsAsset
{
    [Stored] public bool ShowProgressForMissions = true;
    [Stored] public bool ShowObjectiveStartedForMissions = true;
    [Stored] public bool ShowCollectStateForMissions = true;
    [Stored] public bool ShowProgressForDailies;
    [Stored] public bool ShowObjectiveStartedForDailies;
    [Stored] public bool ShowMissionCompleteForDailies;
    [Stored] public bool ShowAnnouncementsForDailies;
}
