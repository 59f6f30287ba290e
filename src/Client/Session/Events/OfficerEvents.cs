namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's officers.</summary>
public static class OfficerEvents
{
    public static HubEvent<long> TotalOfficerLevelUpdateEvent;

    public static void TriggerTotalOfficerLevelUpdateEvent(long newTotalOfficerLevel) => TotalOfficerLevelUpdateEvent.Raise(newTotalOfficerLevel);

    /// <summary>On a reload, which this news outlives.</summary>
    public static void ClearAllHandlers()
    {
    }
}
