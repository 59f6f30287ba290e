using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>How ships rise by experience. Where its tier ends, a ship waits for its promotion with all that the next level takes.</summary>
internal sealed class ShipLevels(StaticTables tables)
{
    private readonly ShipXpConfig _needs = tables.Get<StaticSyncShipXpConfResponse>().ShipXpConfig;
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();
    private readonly double _worth = tables.Get<StaticSyncBattleConfResponse>().BattleConfig.Static["ExperienceForALevel"];
    private readonly Dictionary<int, int> _highest = tables.Get<StaticSyncBaseShipTierSpecsResponse>().BaseShipTierSpecs.ToDictionary(tier => tier.Key, tier => tier.Value.MaxShipLevel);

    public Ship Earn(Ship ship, long experience)
    {
        var (level, held) = (ship.Level, ship.Experience + experience);
        while (NeedOf(ship.Hull, level + 1) is { } need && held >= need)
        {
            if (level >= _highest.GetValueOrDefault(ship.Tier))
            {
                held = need;
                break;
            }

            (level, held) = (level + 1, held - need);
        }

        return ship with { Level = level, Experience = NeedOf(ship.Hull, level + 1) == null ? 0 : held };
    }

    /// <summary>The experience for destroying it.</summary>
    public long WorthOf(Ship ship) => (long)(ship.Level * _hulls.HullSpecs[ship.Hull].Grade * _worth);

    /// <summary>
    /// How far a ship is on the way to its next level, from 0 to 1. A hair more than that: the client reads it as a float, and cuts off what it makes of it, which
    /// would ask for one experience too much.
    /// </summary>
    public double ProgressOf(Ship ship) => NeedOf(ship.Hull, ship.Level + 1) is { } need ? Math.Min(1, (ship.Experience + 0.01) / need) : 1;

    /// <summary>Null at the last level of the ship's tier.</summary>
    public long? LackingForNext(Ship ship) =>
        ship.Level < _highest.GetValueOrDefault(ship.Tier) && NeedOf(ship.Hull, ship.Level + 1) is { } need ? Math.Max(0, need - ship.Experience) : null;

    // Null where the hull has no such level.
    private long? NeedOf(long hull, int level) =>
        level <= _highest.GetValueOrDefault(_hulls.HullSpecs[hull].TierMax) && _needs.XpConfig.TryGetValue(level, out var entry)
            && entry.XpRequired.TryGetValue(_hulls.HullSpecs[hull].Grade, out var need) && need > 0 ? need : null;
}
