using System.Collections.Generic;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Events;

/// <summary>News about running events, and what they mark on the map.</summary>
public static class TournamentStaticEvents
{
    public static HubEvent<IList<EventHighlights>> EventHighlightsAddedEvent;
    public static HubEvent<IList<EventHighlights>> EventHighlightsRemovedEvent;

    /// <summary>Events on show that the player hasn't looked at, until he has.</summary>
    public static HubEvent<IList<ITournament>> ShowcaseEventNewFlagRaisedEvent;
    public static HubEvent<IList<ITournament>> ShowcaseEventNewFlagClearedEvent;

    /// <summary>They are over.</summary>
    public static HubEvent<IList<long>> ShowcaseEventNewFlagPurgedEvent;

    public static void TriggerEventHighlightsAddedEvent(IList<EventHighlights> highlights) => EventHighlightsAddedEvent.Raise(highlights);
    public static void TriggerEventHighlightsRemovedEvent(IList<EventHighlights> highlights) => EventHighlightsRemovedEvent.Raise(highlights);
}
