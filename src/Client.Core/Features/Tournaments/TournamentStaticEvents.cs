using System.Collections.Generic;
using Vantro.OrvexPlatform.Models;

namespace Vantro.OrvexServer.Events;

/// <summary>News about what running events mark on the map.</summary>
public static class TournamentStaticEvents
{
    public static HubEvent<IList<EventHighlights>> EventHighlightsAddedEvent;
    public static HubEvent<IList<EventHighlights>> EventHighlightsRemovedEvent;

    public static void TriggerEventHighlightsAddedEvent(IList<EventHighlights> highlights) => EventHighlightsAddedEvent.Raise(highlights);
    public static void TriggerEventHighlightsRemovedEvent(IList<EventHighlights> highlights) => EventHighlightsRemovedEvent.Raise(highlights);
}
