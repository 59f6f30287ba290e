using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Territories;

/// <summary>What members do in a territory while it is fought for brings their alliance points, and themselves a boundary stone for each. Nothing that a client says does.</summary>
internal sealed class FightsCount(Takeovers takeovers, ResourceStock stock, ServerClock clock) : IFeatWitness
{
    private const long BoundaryStones = 457;
    private const int PointsOfAFight = 10;
    private const int PointsOfALevel = 2;
    private const double FreightForAPoint = 25;

    public void See(Player player, Feat feat)
    {
        switch (feat)
        {
            case Feat.Destroyed beaten:
                takeovers.Earn(player, beaten.Loser.System, PointsOfAFight + PointsOfALevel * beaten.Level, clock.Moment);
                break;
            case Feat.Mined { Place.IsMine: false } left:
                takeovers.EarnAtRelay(player, left.Place, clock.Moment);
                break;
            case Feat.Mined mined:
                takeovers.Earn(player, mined.Place.System, mined.Amount / FreightForAPoint, clock.Moment);
                break;
            case Feat.Contested fight:
                stock.Give(player, BoundaryStones, (long)Math.Round(fight.Points));
                break;
        }
    }
}
