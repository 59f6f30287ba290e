using System;
using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Battles;

/// <summary>Whose levels let them attack each other. The client shows the same before it asks.</summary>
internal sealed class PvpBands(ProfileBook profiles, TerritoryMap territories, StarMap map, StaticTables tables)
{
    private readonly StaticSyncPvPBandingResponse _bands = tables.Get<StaticSyncPvPBandingResponse>();

    /// <summary>From this level on players attack stations, and are attacked at theirs.</summary>
    public int StationUnlock => _bands.StationUnlock;

    /// <summary>In the territories that alliances fight for all may attack all. Whoever defends a star with others attacks none of them.</summary>
    public bool MayAttack(Player attacker, Player target, FleetInSpace? fleet) =>
        (fleet == null || map.Find(fleet.System) is not { IsDefended: true })
        && (fleet != null && territories.Of(fleet.System) != null || (fleet is { DockingPoint: not 0 }
            ? Allow(attacker, target, _bands.PvpBandingMiningLevels, _bands.MiningUnlock) : Allow(attacker, target, _bands.PvpBandingLevels, _bands.ShipUnlock)));

    public bool MayBesiege(Player attacker, Player target) => Allow(attacker, target, _bands.PvpBandingLevels, _bands.StationUnlock);

    /// <summary>Whoever comes along with an armada needn't be experienced enough to call one, but the target has to be within reach.</summary>
    public bool MayHelpBesiege(Player helper, Player target)
    {
        var (own, other) = (profiles.Of(helper).Level, profiles.Of(target).Level);
        return other >= _bands.StationUnlock && _bands.PvpBandingLevels[Math.Min(own, _bands.PvpBandingLevels.Count - 1)] is var band && band.LowerBand <= other && other <= band.UpperBand;
    }

    private bool Allow(Player attacker, Player target, IReadOnlyList<PvPBandingLevel> levels, int unlock)
    {
        var (own, other) = (profiles.Of(attacker).Level, profiles.Of(target).Level);
        return own >= unlock && other >= unlock && own < levels.Count && other >= levels[own].LowerBand && other <= levels[own].UpperBand;
    }
}
