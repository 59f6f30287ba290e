namespace Vantro.OrvexServer.Events;

/// <summary>News about the alliances' stations.</summary>
public static class AllianceStarbaseEvents
{
    /// <summary>Tells the alliance's id.</summary>
    public static HubEvent<long> AllianceStarbaseRemovedEvent;

    public static void TriggerAllianceStarbaseRemovedEvent(long allianceId) => AllianceStarbaseRemovedEvent.Raise(allianceId);
}
