namespace Vantro.Orvex.Missions;

/// <summary>The notices that wait for their turn.</summary>
public interface IMissionNotificationManager
{
    MissionNotificationPriority GetPriorityOfFirstQueued();

    /// <summary>Null when there is none.</summary>
    MissionsNotificationPopoutDataContext? PopFirstQueued();

    /// <summary>Takes back a notice that had to make room before the player was done with it.</summary>
    void ReturnNotificationToQueue(MissionsNotificationPopoutDataContext notification);
}
