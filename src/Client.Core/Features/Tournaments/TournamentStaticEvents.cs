using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Content;

/// <summary>News of events, all of a third of a second together and in this order. Listeners may keep the lists.</summary>
public static class TournamentStaticEvents
{
    public static HubEvent<EventCategoriesMask, IList<ITournament>> OnRoundStartedEvent;

    /// <summary>Raised for events that weren't known before.</summary>
    public static HubEvent<EventCategoriesMask, IList<ITournament>> OnTournamentAvailableEvent;
    public static HubEvent<ITournament> OnTournamentStateChangedEvent;

    /// <summary>The event by its id.</summary>
    public static HubEvent<long> OnClaimedTournamentRewardEvent;
    public static HubEvent<IList<long>> OnDiscardedTournamentsEvent;
    public static HubEvent<EventCategoriesMask, IList<ITournament>> OnRoundAboutToExpireEvent;
    public static HubEvent<IList<ITournament>> OnScoreChangedEvent;

    /// <summary>There is something to claim that wasn't there before.</summary>
    public static HubEvent<ITournament> OnClaimableTournamentRewardEvent;
    public static HubEvent<EventCategoriesMask, IList<ITournament>> OnTournamentRanksAvailableEvent;

    /// <summary>What events of the player's mark on the map.</summary>
    public static HubEvent<IList<EventHighlights>> EventHighlightsAddedEvent;
    public static HubEvent<IList<EventHighlights>> EventHighlightsRemovedEvent;

    /// <summary>Events on show that the player hasn't looked at, and later has.</summary>
    public static HubEvent<IList<ITournament>> ShowcaseEventNewFlagRaisedEvent;
    public static HubEvent<IList<ITournament>> ShowcaseEventNewFlagClearedEvent;

    /// <summary>Raised for events that are over.</summary>
    public static HubEvent<IList<long>> ShowcaseEventNewFlagPurgedEvent;
    public static HubEvent<EventCategoriesMask> TournamentCategoriesFetchedEvent;
}
