using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Missions;

/// <summary>Badges, and which missions are news to the player.</summary>
public partial class MissionManager
{
    readonly List<long> _notificationMissionIds = [];
    readonly List<long> _notificationCompleteIds = [];

    /// <summary>Counts missions that the player hasn't looked at, and work for strangers whose pay waits: the notice of it makes room for the story.</summary>
    public void UpdatePipManager()
    {
        if (Service == null)
            return;
        PipType.Missions.SetCount(Active.Count(static mission => mission.Type != MissionType.Challenge && IsNew(mission.Id)));
        PipType.SideworkDone.SetCount(Active.Count(static mission => mission is { IsComplete: true, IsArchived: false } && IsForStranger(mission)));
    }

    public void AddMissionNotification(IMission? mission)
    {
        if (mission is { IsArchived: false })
            AddMissionNotification(mission.Id);
    }

    public void AddMissionNotification(long missionId) => Add(_notificationMissionIds, missionId);

    public void RemoveMissionNotification(long missionId)
    {
        if (missionId != NoMission && _notificationMissionIds.Remove(missionId) | _notificationCompleteIds.Remove(missionId))
            UpdatePipManager();
    }

    /// <summary>The mission waits to be claimed.</summary>
    public void AddCompletePip(long missionId) => Add(_notificationCompleteIds, missionId);

    public void RemoveCompletePip(long missionId)
    {
        _notificationCompleteIds.Remove(missionId);
        UpdatePipManager();
    }

    public void CullNonActiveMissionNotifications()
    {
        if (Service != null)
            _notificationMissionIds.RemoveAll(mission => !IsMissionActive(mission));
    }

    public void LogMissionIds() => Debug.LogErrorFormat("Mission Ids: [{0}]", string.Join(',', _notificationMissionIds));
    public void LogCompleteIds() => Debug.LogErrorFormat("Complete Ids: [{0}]", string.Join(',', _notificationCompleteIds));

    static bool IsNew(long missionId) => !NewFlagType.Missions.IsSeen(missionId);

    void Add(List<long> missions, long missionId)
    {
        if (missionId == NoMission || missions.Contains(missionId))
            return;
        missions.Add(missionId);
        UpdatePipManager();
    }
}
