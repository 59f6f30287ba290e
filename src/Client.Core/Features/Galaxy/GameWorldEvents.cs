namespace Vantro.OrvexServer.Events;

/// <summary>News about the galaxy and its systems.</summary>
public static class GameWorldEvents
{
    public static HubEvent GalaxyLoadedEvent;
    public static HubEvent GalaxyUpdatedEvent;
    public static HubEvent<long> SystemNodeLoadedEvent;
    public static HubEvent GalaxyNodeHighlightsChangedEvent;
    public static HubEvent SuperHighwaysMinLevelReachedEvent;

    public static void TriggerGalaxyLoadedEvent() => GalaxyLoadedEvent.Raise();
    public static void TriggerGalaxyUpdatedEvent() => GalaxyUpdatedEvent.Raise();
    public static void TriggerSystemNodeLoadedEvent(long systemId) => SystemNodeLoadedEvent.Raise(systemId);
    public static void TriggerGalaxyNodeHighlightsChangedEvent() => GalaxyNodeHighlightsChangedEvent.Raise();
    public static void TriggerSuperHighwaysMinLevelReachedEvent() => SuperHighwaysMinLevelReachedEvent.Raise();
}
