using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Battles;

/// <summary>The first shot at a station, and the end: then raiders carry off what they can, and the guns are mended.</summary>
internal sealed class SiegeGoesOn(
    BattleBook battles, Strongholds strongholds, DeployedFleets fleets, Ships ships, ShipSpecs specs, Aftermath aftermath, Journals journals, AccountBook accounts,
    ResourceStock stock, GuardedCrates crates,
    Timetable timetable, GamePush push, Witnesses witnesses, ProfileBook profiles, ArmadaDesk armadas, StaticTables tables)
    : IDue
{
    /// <summary>The crate for each who has taken a station that an alliance shares.</summary>
    public const long Trophy = 8;

    private readonly BattleConfig _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    public void FallDue(Subject subject, DateTime due)
    {
        if (battles.Find(subject.Id) is not { } battle)
        {
            return;
        }

        var attackers = battle.Companions.Prepend(battle.Initiator).Select(fleets.Find).OfType<FleetInSpace>().Where(static fleet => fleet is { IsFighting: true, Opponent: 0 }).ToList();
        if (attackers.Find(fleet => fleet.Id == battle.Initiator) is not { } leader || strongholds.Find(battle.Besieged) is not { } station)
        {
            BreakOff(battle, attackers, due);
        }
        else if (leader.State == DeployedFleetState.PreBattle)
        {
            foreach (var attacker in attackers)
            {
                attacker.State = DeployedFleetState.Battling;
                fleets.Save(attacker);
            }

            timetable.Set<SiegeGoesOn>(subject, battle.Start.AddSeconds(_config.CombatLengthSeconds));
        }
        else
        {
            End(battle, attackers, station, due);
        }
    }

    /// <summary>Ends a siege that nobody has won. Both sides are free again.</summary>
    private void BreakOff(Battle battle, List<FleetInSpace> attackers, DateTime time)
    {
        battles.Remove(battle, time);
        foreach (var attacker in attackers)
        {
            attacker.Disengage();
            fleets.Save(attacker);
        }

        attackers.ConvertAll(static attacker => attacker.Owner).Append(battle.Besieged).Distinct().ToList().ForEach(push.AskToSync);
    }

    private void End(Battle battle, List<FleetInSpace> attackers, Stronghold station, DateTime time)
    {
        // Whoever has come home meanwhile took no part.
        var garrison = station.Garrison.FindAll(fleet => ships.In(fleet.Id).Exists(ship => battle.Left.ContainsKey(ship.Id)));
        if (garrison.Count == 0)
        {
            // Older stores have sieges without a defender.
            BreakOff(battle, attackers, time);
            return;
        }

        var sides = new[] { journals.Side(battle, attackers), journals.Side(battle, garrison) };
        aftermath.Settle(battle, attackers, garrison, time);
        var hasFallen = battle.Course.InitiatorWins;
        var survivors = attackers.FindAll(fleet => !ships.In(fleet.Id).TrueForAll(ships.IsDestroyed));
        var spoils = hasFallen ? Raid(station.Alliance == null ? survivors : attackers, station) : [];
        JsonObject? crate = hasFallen && station.Alliance != null ? crates.Give([.. attackers.Select(static fleet => fleet.Owner).Distinct().Select(accounts.Find).OfType<Player>()], Trophy) : null;
        if (hasFallen && accounts.Find(battle.Besieged) is { } loser)
        {
            attackers.Select(static fleet => fleet.Owner).Distinct().ToList().ForEach(winner => witnesses.Tell(winner, new Feat.Defeated(loser, profiles.Of(loser).Level)));
        }

        attackers.Except(survivors).ToList().ForEach(aftermath.Rescue);
        journals.Add(battle, attackers, garrison, sides, spoils, crate, defenders: strongholds.PeopleOf(station));
        battles.Remove(battle, time);
        foreach (var attacker in attackers)
        {
            attacker.Disengage();
            fleets.Save(attacker);
            if (!survivors.Contains(attacker))
            {
                fleets.Remove(attacker, DamageSources.EnemyFleet);
            }
        }

        strongholds.Recover(station, hasFallen && battle.Armada != null);
        if (hasFallen && battle.Armada != null)
        {
            // Others who gather against the station have nothing to wait for.
            armadas.LoseTarget(attackers[0].Instance, station.Owner, ArmadaAttackState.DisbandedTargetShielded);
        }

        attackers.Select(static attacker => attacker.Owner).Concat(strongholds.PeopleOf(station)).Distinct().ToList().ForEach(push.AskToSync);
    }

    /// <summary>All take an equal share of each thing, as far as their holds have room. What an alliance has dug comes to the winners' stations by itself.</summary>
    private Dictionary<long, long> Raid(List<FleetInSpace> winners, Stronghold station)
    {
        var (loot, spoils) = (strongholds.LootOf(station), new Dictionary<long, long>());
        var (left, waiting) = (loot.Values.Sum(), winners.Count);
        var total = Math.Max(1, left);
        var rooms = winners.ConvertAll(winner => (Fleet: winner, Room: station.Alliance != null
            ? left
            : Math.Max(0, ships.In(winner.Id).Sum(ship => specs.Of(ship).Cargo) - winner.Cargo.Values.Sum())));
        foreach (var (fleet, room) in rooms.OrderBy(static winner => winner.Room))
        {
            var part = Math.Min(room, left / waiting--);
            left -= part;
            foreach (var (resource, amount) in loot)
            {
                var taken = (long)(amount * (double)part / total);
                if (taken <= 0)
                {
                    continue;
                }

                spoils[resource] = spoils.GetValueOrDefault(resource) + taken;
                if (station.Alliance == null)
                {
                    fleet.Cargo[resource] = fleet.Cargo.GetValueOrDefault(resource) + taken;
                }
                else if (accounts.Find(fleet.Owner) is { } player)
                {
                    stock.Give(player, resource, taken);
                }
            }
        }

        strongholds.Lose(station, spoils);
        return spoils;
    }
}
