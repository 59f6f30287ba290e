using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Days;

/// <summary>What the dock can do for a ship, as soon as it is at home.</summary>
static class Refit
{
    /// <summary>He has what a better part or the next tier costs.</summary>
    public static bool IsDue(Commander commander, Ship ship)
    {
        var tables = commander.Get<StaticTables>();
        if (commander.Get<Fitting>().IsDone(ship))
        {
            var tiers = tables.Get<StaticSyncBaseShipTierSpecsResponse>().BaseShipTierSpecs;
            return ship.Level >= tiers[ship.Tier].MaxShipLevel && tiers.TryGetValue(ship.Tier + 1, out var next) && CanPay(next.BaseCosts);
        }

        var (parts, plans) = (tables.Get<ComponentSpecResponse>().ComponentSpecs, tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs);
        return commander.Get<ShipSpecs>().PartsOf(ship).Any(id => parts.TryGetValue(id, out var part) && part.Tier <= ship.Tier && part.UpgradeIds.Any(better => CanPay(plans[better].CraftCosts)));

        bool CanPay(IEnumerable<KeyValuePair<long, long>> cost) => cost.All(price => commander.Owned(price.Key) >= price.Value);
    }
}
