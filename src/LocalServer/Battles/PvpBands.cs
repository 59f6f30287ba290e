using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Battles;

/// <summary>Whose levels let them attack each other. The client shows the same before it asks.</summary>
internal sealed class PvpBands(ProfileBook profiles, StaticTables tables)
{
    private readonly StaticSyncPvPBandingResponse _bands = tables.Get<StaticSyncPvPBandingResponse>();

    public bool MayAttack(Player attacker, Player target, bool isMining)
    {
        var (own, other) = (profiles.Of(attacker).Level, profiles.Of(target).Level);
        var levels = isMining ? _bands.PvpBandingMiningLevels : _bands.PvpBandingLevels;
        return own >= _bands.ShipUnlock && other >= _bands.ShipUnlock && own < levels.Count && other >= levels[own].LowerBand && other <= levels[own].UpperBand;
    }
}
