/*
 * Finds no faction, whether by id or by points: both lookups return false and set faction to null,
 * so callers must test the result before they use it.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class FactionsService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt]
    public bool TryGetFaction(long factionId, out FactionsData faction)
    {
        faction = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetFactionsDataForFactionPoints(ResourceData factionPoints, out FactionsData faction)
    {
        faction = null;
        return false;
    }
}
