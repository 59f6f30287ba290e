namespace Vantro.Client.CarouselPosition;

/// <summary>The lists whose place is remembered.</summary>
public enum CarouselId
{
    None, ShipConstruction, Store, StoreGroup, Officers, Refining, RefiningGroup, EventsStore, EventsStoreGroup, Factions, Leaderboards,
    Inbox, Alliances, Players, EventGroups, Events, TerritoryScores, AllianceEmissaries, ShipCosmetics, Bookmarks, Challenges, Crews, AwayTeams
}
