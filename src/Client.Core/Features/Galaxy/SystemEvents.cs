using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the system that the player watches, and its stations.</summary>
public static class SystemEvents
{
    public static HubEvent DynamicNodesFetchedEvent;

    /// <summary>-1 when none is watched any more.</summary>
    public static HubEvent<long> ActiveSystemChangedEvent;

    public static HubEvent VisitedSystemsUpdatedEvent;
    public static HubEvent ConnectionRequirementsUpdatedEvent;
    public static HubEvent<long, List<StarbaseData>, List<StarbaseData>> StarbaseUpdatedEvent;
    public static HubEvent<Dictionary<long, long>> AllianceContainerUpdatedEvent;

    public static void TriggerDynamicNodesFetchedEvent() => DynamicNodesFetchedEvent.Raise();
    public static void TriggerActiveSystemChangedEvent(long systemId) => ActiveSystemChangedEvent.Raise(systemId);
    public static void TriggerVisitedSystemsUpdatedEvent() => VisitedSystemsUpdatedEvent.Raise();
    public static void TriggerConnectionRequirementsUpdatedEvent() => ConnectionRequirementsUpdatedEvent.Raise();
    public static void TriggerStarbaseUpdatedEvent(long nodeId, List<StarbaseData> created, List<StarbaseData> removed) => StarbaseUpdatedEvent.Raise(nodeId, created, removed);
    public static void TriggerAllianceContainerUpdatedEvent(Dictionary<long, long> allianceContainer) => AllianceContainerUpdatedEvent.Raise(allianceContainer);
}
