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
}
