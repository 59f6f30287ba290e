using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Shop;

/// <summary>How far players have got by coming back. It follows from their points, which are one of their resources.</summary>
internal sealed class LoyaltyTiers(ResourceStock stock, StaticTables tables)
{
    private readonly StaticSyncLoyaltyResponse _specs = tables.Get<StaticSyncLoyaltyResponse>();

    /// <summary>Finds the tier, from 1 on; 0 before the first.</summary>
    public int Of(Player player)
    {
        var points = stock.Of(player).GetValueOrDefault(_specs.LoyaltyConfig?.ResourceId ?? 0);
        return _specs.LoyaltySpecs?.LoyaltyTiers.LastOrDefault(tier => tier.MinPoints <= points)?.Tier ?? 0;
    }
}
