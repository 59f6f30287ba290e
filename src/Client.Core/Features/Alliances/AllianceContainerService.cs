#nullable disable
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class AllianceContainerService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt]
    public bool TryGetAllianceStarbaseData(long allianceId, out AllianceStarbaseData allianceStarbaseData)
    {
        allianceStarbaseData = null;
        return false;
    }
}
