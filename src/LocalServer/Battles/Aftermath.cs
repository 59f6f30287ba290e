using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Battles;

/// <summary>What a fight leaves to the ships: their damage, and experience to those who have won it.</summary>
internal sealed class Aftermath(Ships ships, ShipSpecs specs, ShipLevels levels, AccountBook accounts, ResourceStock stock, Deeds deeds, DockingPoints places, ServerClock clock)
{
    public void Settle(Battle battle, IEnumerable<FleetInSpace> initiators, IEnumerable<FleetInSpace> targets, DateTime time)
    {
        var sides = new[] { initiators, targets }.Select(side => side.SelectMany(fleet => ships.In(fleet.Id)).Where(ship => battle.Left.ContainsKey(ship.Id)).ToList()).ToArray();
        var (winners, losers) = battle.Course.InitiatorWins ? (sides[0], sides[1]) : (sides[1], sides[0]);
        losers.ForEach(ship => ships.Store(Hurt(ship, battle.Left[ship.Id], time)));

        var victors = winners.Count(ship => battle.Left[ship.Id].Hull > 0);
        var experience = losers.Where(ship => battle.Left[ship.Id] is { Hull: <= 0 } left && left.LossOf(ship, specs.Of(ship)) > 0).Sum(levels.WorthOf) / Math.Max(1, victors);
        foreach (var ship in winners)
        {
            var hurt = Hurt(ship, battle.Left[ship.Id], time);
            ships.Store(battle.Left[ship.Id].Hull > 0 && accounts.Find(ship.Owner) != null ? levels.Earn(hurt, (long)(experience * (1 + specs.ShareOf(ship, ClientModifierType.ModCombatXpReward)))) : hurt);
        }

        // A station's guns have no owner, but the station has one.
        var owners = new[] { initiators, targets }.Select(static side => side.Select(static fleet => fleet.Owner).ToList()).ToArray();
        var (victorious, beaten) = battle.Course.InitiatorWins ? (owners[0], owners[1]) : (owners[1], owners[0]);
        Remember(victorious, Deeds.BattlesWon);
        Remember(beaten, Deeds.BattlesLost);
        if (battle.Besieged == "" && beaten.TrueForAll(owner => accounts.Find(owner) == null))
        {
            Remember(victorious, Deeds.HostilesBeaten);
        }
    }

    /// <summary>What the ships of a fleet have suffered in the middle of a fight: first their shields, then their hulls. Nothing of it is stored.</summary>
    /// <param name="share">How much of the fight is over.</param>
    public List<Ship> Foresee(Battle battle, FleetInSpace fleet, double share, DateTime time) => ships.In(fleet.Id).ConvertAll(ship =>
    {
        if (!battle.Left.TryGetValue(ship.Id, out var left))
        {
            return ship;
        }

        var (end, missing) = (Hurt(ship, left, time), ships.ShieldDamageOf(ship, battle.Start));
        var damage = share * Math.Max(0, end.Damage + end.ShieldDamage - ship.Damage - missing);
        var onShield = Math.Clamp(end.ShieldDamage - missing, 0, damage);
        return ship with { Damage = ship.Damage + damage - onShield, ShieldDamage = missing + onShield, Changed = time };
    });

    /// <summary>What the hold of a lost ship protects comes to its owner, whoever has won. The rest is still there.</summary>
    public void Rescue(FleetInSpace wreck)
    {
        if (accounts.Find(wreck.Owner) is not { } owner)
        {
            return;
        }

        foreach (var (resource, left) in Unprotected(wreck.Id, wreck.Cargo))
        {
            stock.Give(owner, resource, wreck.Cargo[resource] - left);
            wreck.Cargo[resource] = left;
        }
    }

    /// <summary>What there is to take from a player's fleet, also of what it is only digging.</summary>
    public Dictionary<long, long> LootOf(FleetInSpace fleet)
    {
        var cargo = new Dictionary<long, long>(fleet.Cargo);
        if (places.TryFind(fleet.Instance, fleet.DockingPoint) is { IsMine: true } mine)
        {
            cargo[mine.Resource] = cargo.GetValueOrDefault(mine.Resource) + mine.MinedBy(clock.Now);
        }

        return Unprotected(fleet.Id, cargo).Where(static entry => entry.Value > 0).ToDictionary();
    }

    /// <summary>What is left of the cargo without that which the holds of the fleet's ships protect.</summary>
    private Dictionary<long, long> Unprotected(long fleet, Dictionary<long, long> cargo)
    {
        var (room, rest) = (ships.In(fleet).Sum(ship => specs.Of(ship).SafeCargo), new Dictionary<long, long>());
        foreach (var (resource, carried) in cargo.OrderBy(static entry => entry.Key))
        {
            var kept = Math.Min(room, carried);
            room -= kept;
            rest[resource] = carried - kept;
        }

        return rest;
    }

    private void Remember(IEnumerable<string> owners, string deed)
    {
        foreach (var player in owners.Distinct().Where(owner => accounts.Find(owner) != null))
        {
            deeds.Count(player, deed);
        }
    }

    // Someone may have refitted or mended the ship in its dock while the station fought.
    private Ship Hurt(Ship ship, ShipLeft left, DateTime time)
    {
        var figures = specs.Of(ship);
        var damage = (left.Hull, Lost: left.LossOf(ship, figures)) switch
        {
            ( > 0, var lost) => Math.Clamp(ship.Damage + lost, 0, figures.Hull - 1),
            { Lost: > 0 } => figures.Hull,

            // A gun that took no part.
            _ => ship.Damage,
        };
        return ship with { Damage = damage, ShieldDamage = Math.Max(0, figures.Shield - left.Shield), Changed = time };
    }
}
