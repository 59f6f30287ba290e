namespace Vantro.Client.CarouselPosition;

/// <summary>Names the lists that open where the player left them.</summary>
public enum CarouselId
{
    None, Store, StoreGroup, Officers, Refining, RefiningGroup, EventsStore, EventsStoreGroup, Factions, Leaderboards,
    Inbox, Alliances, Players, TerritoryScores, AllianceEmissaries, ShipCosmetics, Challenges
}
