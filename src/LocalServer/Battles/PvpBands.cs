using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Battles;

/// <summary>Whose levels let them attack each other. The client shows the same before it asks.</summary>
internal sealed class PvpBands(ProfileBook profiles, StaticTables tables)
{
    private readonly StaticSyncPvPBandingResponse _bands = tables.Get<StaticSyncPvPBandingResponse>();

    public bool MayAttack(Player attacker, Player target, bool isMining) =>
        isMining ? Allow(attacker, target, _bands.PvpBandingMiningLevels, _bands.MiningUnlock) : Allow(attacker, target, _bands.PvpBandingLevels, _bands.ShipUnlock);

    public bool MayBesiege(Player attacker, Player target) => Allow(attacker, target, _bands.PvpBandingLevels, _bands.StationUnlock);

    private bool Allow(Player attacker, Player target, IReadOnlyList<PvPBandingLevel> levels, int unlock)
    {
        var (own, other) = (profiles.Of(attacker).Level, profiles.Of(target).Level);
        return own >= unlock && other >= unlock && own < levels.Count && other >= levels[own].LowerBand && other <= levels[own].UpperBand;
    }
}
