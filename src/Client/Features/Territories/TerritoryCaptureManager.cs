using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.TerritoryCapture;

[NotBuilt]
public class TerritoryCaptureManager
{
    public const int TutorialOverlayId = 55;

    public static TerritoryCaptureManager Instance { get; } = new();

    public long ActiveSystemTerritoryId => 0;
    public bool IsActiveSystemInTerritory => false;

    public bool TryGetTerritoryForSystem(long systemId, [NotNullWhen(true)] out Territory? territory)
    {
        territory = null;
        return false;
    }

    public bool TryGetTerritoryOwnerData(long territoryId, [NotNullWhen(true)] out TerritoryOwner? owner)
    {
        owner = null;
        return false;
    }

    public void RequestTerritoryOwnerData(long territoryId, CallbackContainer<TerritoryOwner> callbacks)
    {
    }

    public bool HaveTerritoryTakeoverData(long territoryId) => false;

    public void RequestTerritoryTakeoverData(long territoryId, bool force, CallbackContainer<int> callbacks)
    {
    }

    public bool IsTerritoryTakeoverActive(long territoryId) => false;
    /// <summary>The next takeover that the player's alliance has a place in is under way.</summary>
    public bool IsAllianceInActiveTakeover() => false;
    public bool IsAllianceParticaptingInTakeover(long territoryId, long allianceId) => false;

    [NotBuilt] public void RequestAllTerritoryTakeoversData(CallbackContainer<List<TerritoryTakeover>>? callbacks) { }
    [NotBuilt] public void RequestAllTerritoryOwnersData(CallbackContainer<List<TerritoryOwner>>? callbacks) { }
    [NotBuilt] public void RequestAbandonTerritory(long territoryId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void RequestJoinTakeover(long territoryId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void RequestCanJoinTakeover(long territoryId, CallbackContainer<CanJoinTakeoverData> callbacks) { }
    [NotBuilt] public void RequestAllianceTerritorySlots(CallbackContainer<AllianceTerritorySlots> callbacks) { }
    [NotBuilt] public bool TryGetAllTerritories(ref List<Territory>? territories) => false;

    [NotBuilt]
    public bool TryGetTerritory(long id, [NotNullWhen(true)] out Territory? territory)
    {
        territory = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetActiveSystemTerritoryId(long systemId, out long territoryId)
    {
        territoryId = 0;
        return false;
    }

    [NotBuilt] public bool IsSystemInTerritory(long systemId) => false;
    [NotBuilt] public bool TryGetSystemIdsInTerritory(long id, ref List<long>? ids) => false;

    [NotBuilt]
    public bool TryGetTerritoryTakeoverData(long territoryId, [NotNullWhen(true)] out TerritoryTakeover? takeover)
    {
        takeover = null;
        return false;
    }

    [NotBuilt] public bool TryGetAllTerritoryOwnersData(ref List<TerritoryOwner>? owners) => false;

    [NotBuilt]
    public bool TryGetAllianceTerritorySlots([NotNullWhen(true)] out AllianceTerritorySlots? slots)
    {
        slots = null;
        return false;
    }

    [NotBuilt] public bool IsEmissaryAssignedToTerritory(long territoryId) => false;
    [NotBuilt] public void SubscribeToTerritoryRTC(long territoryId) { }
    [NotBuilt] public void UnsubscribeFromTerritoryRTC(long territoryId) { }
    [NotBuilt] public void ClearAllDynamicData() { }
}
