#nullable disable
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class AllianceContainerService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>Whose station stands at this place of the map; -1 for nobody's.</summary>
    [NotBuilt] public long GetAllianceStarbaseForContainerId(long nodeId) => -1;

    [NotBuilt]
    public bool TryGetAllianceStarbaseData(long allianceId, out AllianceStarbaseData allianceStarbaseData)
    {
        allianceStarbaseData = null;
        return false;
    }
}
