using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Territories;

/// <summary>What members do in a territory while it is fought for brings their alliance points, and themselves a boundary stone for each. Nothing that a client says does.</summary>
internal sealed class FightsCount(Takeovers takeovers, AccountBook accounts, DeployedFleets fleets, DockingPoints places, ResourceStock stock, ServerClock clock)
    : IFeatWitness, IPartingFollower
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
                takeovers.EarnAtMine(player, mined.Place, FreightForAPoint, clock.Moment);
                break;
            case Feat.Contested fight:
                stock.Give(player, BoundaryStones, (long)Math.Round(fight.Points));
                break;
        }
    }

    /// <summary>Whoever still mines when the fight ends has worked for it, too.</summary>
    public void CountMiners(int instance, Takeover takeover)
    {
        foreach (var player in accounts.People().Where(player => player.Instance == instance))
        {
            CountMines(player, fleet => takeover.Territory.Systems.Contains(fleet.System), takeover.Ends.AddTicks(-1));
        }
    }

    /// <summary>What members have mined until now stays with the alliance that they leave.</summary>
    public void IsLeaving(Player player, Alliance alliance)
    {
        if (!player.IsPlayedByServer)
        {
            CountMines(player, static _ => true, clock.Now);
        }
    }

    private void CountMines(Player player, Predicate<FleetInSpace> isMeant, DateTime moment)
    {
        foreach (var fleet in fleets.Of(player.Id).Where(fleet => fleet.DockingPoint != 0 && isMeant(fleet)))
        {
            takeovers.EarnAtMine(player, places.Find(player.Instance, fleet.DockingPoint), FreightForAPoint, moment);
        }
    }
}
