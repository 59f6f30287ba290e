namespace Vantro.Orvex.Missions;

/// <summary>The missions that the player wants to see first.</summary>
public partial class FavouritedMissions
{
    public bool IsFavouriteMission(long missionId) => MissionIds.Contains(missionId);

    public void FavouriteMission(long missionId)
    {
        if (!IsFavouriteMission(missionId))
            MissionIds.Add(missionId);
    }

    public void UnfavouriteMission(long missionId) => MissionIds.Remove(missionId);
}
