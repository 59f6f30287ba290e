namespace Vantro.Orvex.Missions;

/// <summary>The missions that the player doesn't want to hear of for now.</summary>
public partial class ArchivedMissions
{
    public bool IsMissionArchived(long missionId) => MissionIds.Contains(missionId);

    public void ArchiveMission(long missionId)
    {
        if (!IsMissionArchived(missionId))
            MissionIds.Add(missionId);
    }

    public void UnArchiveMission(long missionId) => MissionIds.Remove(missionId);
}
