/*
 * Answers that a system is in no territory, whatever its id.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class TerritoryCaptureService(ServerContext ctx) : GSService(ctx)
{
    public bool IsSystemInTerritory(long systemId) => false;
}
