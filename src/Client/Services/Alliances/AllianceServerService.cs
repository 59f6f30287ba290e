/*
 * Holds no alliance profiles: a lookup gives null for each id, and a request for one does nothing.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class AllianceServerService(ServerContext ctx) : GSService(ctx)
{
    public AllianceProfile GetAllianceProfile(long allianceId) => null;

    public void EnqueueAllianceProfileRequest(long allianceId)
    {
    }
}
