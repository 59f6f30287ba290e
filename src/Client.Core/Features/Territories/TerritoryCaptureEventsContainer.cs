using System.Collections.Generic;
using static Vantro.OrvexServer.Events.EventBatch;

namespace Vantro.OrvexServer.Events;

/// <summary>Gathers the news of territories. Replies and pushes often tell the same one several times in a frame.</summary>
public class TerritoryCaptureEventsContainer
{
    readonly EventBatch<TerritoryTakeover> _territoryTakeoversUpdated = new();
    readonly EventBatch<TerritoryOwner> _territoryOwnersUpdated = new();
    readonly EventBatch<CanJoinTakeoverData> _canJoinTakeoverDataUpdated = new();
    Dictionary<long, List<long>> _takeoverAlliancesJoinedUpdated = new();
    Dictionary<long, TakeoverWinner> _takeoverWinners = new();
    AllianceTerritorySlots? _allianceTerritorySlotsUpdated;
    bool _territoriesRetrieved;
    bool _cacheRegenerated;

    public void TerritoriesRetrieved() => _territoriesRetrieved = true;
    public void CacheRegenerated() => _cacheRegenerated = true;

    /// <summary>A takeover that is equal in every field counts once.</summary>
    public void AddToTerritoryTakeoversUpdated(TerritoryTakeover territoryTakeover) => _territoryTakeoversUpdated.AddOnce(territoryTakeover);

    /// <inheritdoc cref="AddToTerritoryTakeoversUpdated"/>
    public void AddToTerritoryOwnersUpdated(TerritoryOwner territoryOwner) => _territoryOwnersUpdated.AddOnce(territoryOwner);

    public void AddCanJoinTakeoverData(CanJoinTakeoverData canJoinTakeoverData) => _canJoinTakeoverDataUpdated.AddOnce(canJoinTakeoverData);

    public void AddToAllianceTerritorySlotsUpdated(AllianceTerritorySlots allianceTerritorySlots) => _allianceTerritorySlotsUpdated = allianceTerritorySlots;

    public void AddToAllianceJoinedTakeoverData(long territoryId, long allianceId)
    {
        if (!_takeoverAlliancesJoinedUpdated.TryGetValue(territoryId, out var alliances))
            _takeoverAlliancesJoinedUpdated.Add(territoryId, alliances = new List<long>(1));
        alliances.Add(allianceId);
    }

    /// <summary>The last one told for a territory holds.</summary>
    public void AddToTakeoverWinnerData(TakeoverWinner takeoverWinner) => _takeoverWinners[takeoverWinner.TerritoryId] = takeoverWinner;

    public void FireEvents()
    {
        if (Take(ref _territoriesRetrieved))
            TerritoryCaptureEvents.TriggerTerritoriesRetrievedEvent();
        if (Take(ref _cacheRegenerated))
            TerritoryCaptureEvents.TriggerActiveServicesCacheBuiltEvent();
        if (_territoryTakeoversUpdated.TryTake(out var takeovers))
            takeovers.ForEach(TerritoryCaptureEvents.TriggerTerritoryTakeoverUpdatedEvent);
        if (_territoryOwnersUpdated.TryTake(out var owners))
            owners.ForEach(TerritoryCaptureEvents.TriggerTerritoryOwnerUpdatedEvent);
        if (_canJoinTakeoverDataUpdated.TryTake(out var answers))
            answers.ForEach(TerritoryCaptureEvents.TriggerCanJoinTakeoverEvent);
        if (Take(ref _allianceTerritorySlotsUpdated) is { } slots)
            TerritoryCaptureEvents.TriggerAllianceTerritorySlotsUpdatedEvent(slots);

        if (_takeoverAlliancesJoinedUpdated.Count > 0)
        {
            var joined = _takeoverAlliancesJoinedUpdated;
            _takeoverAlliancesJoinedUpdated = new();
            foreach (var (territory, alliances) in joined)
                TerritoryCaptureEvents.TriggerAlliancesJoinedTakeoverEvent(territory, alliances);
        }

        if (_takeoverWinners.Count > 0)
        {
            var winners = _takeoverWinners;
            _takeoverWinners = new();
            foreach (var winner in winners.Values)
                TerritoryCaptureEvents.TriggerTakeoverWinnerEvent(winner);
        }
    }

    public void Clear()
    {
        _territoriesRetrieved = _cacheRegenerated = false;
        _territoryTakeoversUpdated.Clear();
        _territoryOwnersUpdated.Clear();
        _canJoinTakeoverDataUpdated.Clear();
        _allianceTerritorySlotsUpdated = null;
        _takeoverAlliancesJoinedUpdated.Clear();
        _takeoverWinners.Clear();
    }
}
