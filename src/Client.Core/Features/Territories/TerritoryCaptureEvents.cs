using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News of territories, once a service tick.</summary>
public static class TerritoryCaptureEvents
{
    public static HubEvent TerritoriesRetrievedEvent;
    public static HubEvent ActiveServicesCacheBuiltEvent;
    public static HubEvent<TerritoryTakeover> TerritoryTakeoverUpdatedEvent;
    public static HubEvent<TerritoryOwner> TerritoryOwnerUpdatedEvent;
    public static HubEvent<CanJoinTakeoverData> CanJoinTakeoverEvent;
    public static HubEvent<AllianceTerritorySlots> AllianceTerritorySlotsUpdatedEvent;

    /// <summary>A territory, and the alliances that fight for it now.</summary>
    public static HubEvent<long, List<long>> AlliancesJoinedTakeover;
    public static HubEvent<TakeoverWinner> TakeoverWinnerEvent;

    public static void TriggerTerritoriesRetrievedEvent() => TerritoriesRetrievedEvent.Raise();
    public static void TriggerActiveServicesCacheBuiltEvent() => ActiveServicesCacheBuiltEvent.Raise();
    public static void TriggerTerritoryTakeoverUpdatedEvent(TerritoryTakeover territoryTakeover) => TerritoryTakeoverUpdatedEvent.Raise(territoryTakeover);
    public static void TriggerTerritoryOwnerUpdatedEvent(TerritoryOwner territoryOwner) => TerritoryOwnerUpdatedEvent.Raise(territoryOwner);
    public static void TriggerCanJoinTakeoverEvent(CanJoinTakeoverData canJoinTakeoverData) => CanJoinTakeoverEvent.Raise(canJoinTakeoverData);

    public static void TriggerAllianceTerritorySlotsUpdatedEvent(AllianceTerritorySlots allianceTerritorySlots) =>
        AllianceTerritorySlotsUpdatedEvent.Raise(allianceTerritorySlots);

    public static void TriggerAlliancesJoinedTakeoverEvent(long territoryId, List<long> allianceIds) => AlliancesJoinedTakeover.Raise(territoryId, allianceIds);
    public static void TriggerTakeoverWinnerEvent(TakeoverWinner takeoverWinner) => TakeoverWinnerEvent.Raise(takeoverWinner);
}
