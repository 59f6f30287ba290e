namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's standing with factions.</summary>
public static class FactionEvents
{
    public static HubEvent<long> OnFactionLevelUpEvent;
    public static HubEvent<long> OnFactionLevelDownEvent;

    public static void TriggerFactionLevelUp(long factionId) => OnFactionLevelUpEvent.Raise(factionId);
    public static void TriggerFactionLevelDown(long factionId) => OnFactionLevelDownEvent.Raise(factionId);
}
