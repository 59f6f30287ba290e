using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Fleets;

/// <summary>What players learn out there, beside their ships: by beating hostiles, and by bringing home as much as the ships can carry.</summary>
internal sealed class FlightExperience(ProfileBook profiles, Ships ships, ShipSpecs specs, ShipLevels levels, StaticTables tables)
{
    private readonly IReadOnlyDictionary<string,
        double> _worth = tables.Get<StaticSyncBattleConfResponse>().BattleConfig.Static.ToDictionary(static entry => entry.Key, static entry => (double)entry.Value);

    /// <summary>The ships have theirs from the fight itself.</summary>
    public void ForVictory(Player player, int level) => profiles.Earn(player, (long)(_worth["PlayerExperienceForAVictory"] + _worth["PlayerExperienceForALevel"] * level));

    /// <summary>Ships that never fight rise by this.</summary>
    public void ForFreight(Player player, FleetInSpace fleet)
    {
        var (crew, freight) = (ships.In(fleet.Id), fleet.Cargo.Values.Sum());
        profiles.Earn(player, (long)(_worth["PlayerExperienceForAFullHold"] * Math.Min(1, freight / (double)Math.Max(1, crew.Sum(ship => specs.Of(ship).Cargo)))));
        crew.ForEach(ship => ships.Store(levels.Earn(ship, (long)(_worth["ExperienceForFreight"] * freight / crew.Count))));
    }
}
