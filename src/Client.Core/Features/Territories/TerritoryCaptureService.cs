#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class TerritoryCaptureService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public bool IsSystemInTerritory(long systemId) => false;

    [NotBuilt]
    public bool TryGetTerritoryForSystem(long systemId, out Territory territory)
    {
        territory = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetTerritoryOwnerData(long territoryId, out TerritoryOwner owner)
    {
        owner = null;
        return false;
    }

    [NotBuilt] public void RequestStaticData(CallbackContainer<List<Territory>> callbacks) { }
    [NotBuilt] public void RequestAllTerritoryTakeoversData(CallbackContainer<List<TerritoryTakeover>> callbacks) { }
    [NotBuilt] public void RequestTerritoryTakeoverData(long territoryId, bool requiresTakeoverScores, CallbackContainer<TerritoryTakeover> callbacks) { }
    [NotBuilt] public void RequestAbandonTerritory(long territoryId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void RequestJoinTakeover(long territoryId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void RequestCanJoinTakeover(long territoryId, CallbackContainer<CanJoinTakeoverData> callbacks) { }
    [NotBuilt] public void RequestAllTerritoryOwnersData(CallbackContainer<List<TerritoryOwner>> callbacks) { }
    [NotBuilt] public void RequestTerritoryOwnerData(long territoryId, CallbackContainer<TerritoryOwner> callbacks) { }
    [NotBuilt] public void RequestAllianceTerritorySlots(long allianceId, CallbackContainer<AllianceTerritorySlots> callbacks) { }
    [NotBuilt] public void RequestActiveServices(CallbackContainer<int> callbacks) { }
    [NotBuilt] public void RequestActivateTerritoryService(long territoryId, long serviceId, CallbackContainer<int> callbacks) { }
    [NotBuilt] public bool TryGetAllTerritories(ref List<Territory> territories) => false;

    [NotBuilt]
    public bool TryGetTerritory(long id, out Territory territory)
    {
        territory = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetTerritoryTakeoverData(long territoryId, out TerritoryTakeover takeover)
    {
        takeover = null;
        return false;
    }

    [NotBuilt] public bool IsServiceActive(long id) => false;
    [NotBuilt] public void RebuildActiveServiceCacheIfUnreliable() { }
}
