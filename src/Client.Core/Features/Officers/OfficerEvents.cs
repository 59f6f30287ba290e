/*
 * Broadcasts the total officer level to whoever listens; each raise carries the new total, not the
 * difference.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's officers.</summary>
public static class OfficerEvents
{
    public static HubEvent<long> TotalOfficerLevelUpdateEvent;

    public static void TriggerTotalOfficerLevelUpdateEvent(long newTotalOfficerLevel) => TotalOfficerLevelUpdateEvent.Raise(newTotalOfficerLevel);
}
