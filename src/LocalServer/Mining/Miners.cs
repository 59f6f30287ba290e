using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Mining;

/// <summary>Fleets at their mines: they come, are attacked there, work on, and go.</summary>
internal sealed class Miners(DeployedFleets fleets, Ships ships, ShipSpecs specs, DockingPoints places, Takeovers takeovers, StatusEffects effects, GamePush push, Witnesses witnesses)
{
    public bool CanMine(FleetInSpace fleet, DockingPoint place) => !place.IsMine || (specs.Of(ships.In(fleet.Id)[0]).MiningGrade >= place.Grade && takeovers.MayMine(fleet.Owner, place));

    public Spot PositionOf(int instance, long place)
    {
        var body = places.Find(instance, place).Place;
        return new Spot(body.X, body.Y);
    }

    /// <summary>The fleet at the place, or 0.</summary>
    public long HolderOf(int instance, long place) => places.Find(instance, place).Fleet;

    public void Dock(FleetInSpace fleet, DockingPoint place, DateTime time)
    {
        if (effects.Has(fleet.Id, StatusEffectType.Cloaked))
        {
            // A mine tells everybody whose it is, also those who are on their way to attack the fleet: its player is warned of them again.
            effects.End(fleet.Id, StatusEffectType.Cloaked);
            push.AskToSync(fleet.Owner);
        }

        var (hold, bonus) = GearOf(fleet);
        places.Occupy(place, fleet, hold - fleet.Cargo.Values.Sum(), bonus, time);
        fleet.DockingPoint = place.Id;
        fleet.State = DeployedFleetState.Docked;
        fleets.Save(fleet);
        witnesses.Tell(fleet.Owner, new Feat.BeganToMine(place));
    }

    /// <summary>The room in the holds of its ships, and how fast they dig. It counts from the moment in which the fleet begins.</summary>
    public (long Hold, float Bonus) GearOf(FleetInSpace fleet)
    {
        var crew = ships.In(fleet.Id).ConvertAll(specs.Of);
        return (crew.Sum(static ship => ship.Cargo), crew.Select(static ship => ship.MiningBonus).DefaultIfEmpty(1).Max());
    }

    /// <summary>Begins anew at the same mine, with other gear. What was mined until then lies in the hold.</summary>
    public void BeginAnew(FleetInSpace fleet, DateTime time)
    {
        Defend(fleet, time);
        Dock(fleet, places.Find(fleet.Instance, fleet.DockingPoint), time);
    }

    /// <summary>Takes along what was mined. The caller saves the fleet.</summary>
    public void Leave(FleetInSpace fleet, DateTime time)
    {
        if (fleet.DockingPoint != 0)
        {
            Load(fleet, place => places.Leave(fleet.Instance, place, time));
            fleet.DockingPoint = 0;
        }
    }

    /// <summary>Stops the mining of a fleet that fights. The place stays the owner's until the fight is lost. The caller saves the fleet.</summary>
    public void Defend(FleetInSpace fleet, DateTime time)
    {
        if (fleet.DockingPoint != 0)
        {
            Load(fleet, place => places.Defend(fleet.Instance, place, time));
        }
    }

    /// <summary>The fight is over: whoever was at a mine and is still there works on, and who has won the other's place begins there.</summary>
    /// <param name="loser">Null when nothing is left of the fleet.</param>
    /// <param name="won">The place that the winner came for, or 0.</param>
    public void Settle(FleetInSpace winner, FleetInSpace? loser, long won, DateTime time)
    {
        foreach (var fleet in new[] { winner, loser }.OfType<FleetInSpace>().Where(static fleet => fleet.DockingPoint != 0))
        {
            Dock(fleet, places.Find(fleet.Instance, fleet.DockingPoint), time);
        }

        if (won != 0 && places.TryFind(winner.Instance, won) is { IsFree: true } place && CanMine(winner, place))
        {
            Dock(winner, place, time);
        }
    }

    private void Load(FleetInSpace fleet, Func<DockingPoint, long> take)
    {
        var place = places.Find(fleet.Instance, fleet.DockingPoint);
        var mined = take(place);
        if (place.IsMine)
        {
            fleet.Cargo[place.Resource] = fleet.Cargo.GetValueOrDefault(place.Resource) + mined;
        }

        witnesses.Tell(fleet.Owner, new Feat.Mined(place, mined));
    }
}
