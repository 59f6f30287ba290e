using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexServer.Services;

/// <summary>What long-standing players get.</summary>
public class LoyaltyService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>0 when there is none.</summary>
    [NotBuilt] public long LoyaltyResourceId => 0;

    [NotBuilt] public int GetTierNumberForLoyaltyPoints(long points) => 0;
}
