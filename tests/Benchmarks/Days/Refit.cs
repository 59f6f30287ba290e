using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Days;

/// <summary>What the dock can do for a ship, as soon as it is at home.</summary>
static class Refit
{
    /// <summary>Whether a better part or the next tier can be paid.</summary>
    public static bool IsDue(Commander commander, Ship ship)
    {
        var tables = commander.Get<StaticTables>();
        if (commander.Get<Fitting>().IsDone(ship))
            return ship.Level >= tables.Get<StaticSyncBaseShipTierSpecsResponse>().BaseShipTierSpecs[ship.Tier].MaxShipLevel && NextTier(commander, ship) is { } next && CanPay(next.BaseCosts);

        var (parts, plans) = (tables.Get<ComponentSpecResponse>().ComponentSpecs, tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs);
        return commander.Get<ShipSpecs>().PartsOf(ship).Any(id => parts.TryGetValue(id, out var part) && part.Tier <= ship.Tier && part.UpgradeIds.Any(better => CanPay(plans[better].CraftCosts)));

        bool CanPay(IEnumerable<KeyValuePair<long, long>> cost) => cost.All(price => commander.Owned(price.Key) >= price.Value);
    }

    /// <summary>Null for a ship that has reached its last.</summary>
    public static BaseShipTierSpec? NextTier(Commander commander, Ship ship)
    {
        var tables = commander.Get<StaticTables>();
        return ship.Tier < tables.Get<StaticSyncHullSpecsResponse>().HullSpecs[ship.Hull].TierMax ? tables.Get<StaticSyncBaseShipTierSpecsResponse>().BaseShipTierSpecs[ship.Tier + 1] : null;
    }
}
