using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Control;

/// <summary>Gives a tier of loyalty: just as many points as it asks for.</summary>
internal sealed class GiveLoyalty(ResourceStock stock, StaticTables tables) : Gift
{
    public override string Usage => "loyalty TIER";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var specs = tables.Get<StaticSyncLoyaltyResponse>();
        var wanted = int.Parse(words[0], CultureInfo.InvariantCulture);
        var tier = specs.LoyaltySpecs?.LoyaltyTiers.FirstOrDefault(tier => tier.Tier == wanted) ?? throw new FormatException();
        stock.Give(player, specs.LoyaltyConfig.ResourceId, tier.MinPoints - stock.Of(player).GetValueOrDefault(specs.LoyaltyConfig.ResourceId));
    }

    public override void HandAll(Player player)
    {
    }
}
