using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Battles;

/// <summary>The first shot, and the end: then the ships have their damage, the winner what the loser carried, and both sides a report.</summary>
internal sealed class BattleGoesOn(
    BattleBook battles, DeployedFleets fleets, Ships ships, ShipSpecs specs, Aftermath aftermath, Journals journals, AccountBook accounts, Timetable timetable, GamePush push,
    GuardedCrates crates, Bounties bounties, Miners miners, FlightExperience experience, Witnesses witnesses, ArmadaDesk armadas, ProfileBook profiles, StaticTables tables)
    : IDue
{
    /// <summary>How often the players hear what is left of the ships that they watch.</summary>
    private static readonly TimeSpan s_round = TimeSpan.FromSeconds(1);

    private readonly BattleConfig _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    public void FallDue(Subject subject, DateTime due)
    {
        if (battles.Find(subject.Id) is not { } battle)
        {
            return;
        }

        if (fleets.Find(battle.Initiator) is not { } initiator || fleets.Find(battle.Target) is not { } target)
        {
            BreakOff(battle, due);
            return;
        }

        List<FleetInSpace> initiators = [initiator, .. battle.Companions.Select(fleets.Find).OfType<FleetInSpace>()];
        if (initiator.State == DeployedFleetState.PreBattle)
        {
            foreach (var fleet in initiators.Append(target))
            {
                fleet.State = DeployedFleetState.Battling;
                fleets.Save(fleet);
            }

            SetNext(battle, initiators.Append(target), due);
            return;
        }

        // Stored times are a little shorter than they were.
        if (due + s_round / 2 < EndOf(battle))
        {
            var share = (due - battle.Start) / (EndOf(battle) - battle.Start);
            initiators.Append(target).ToList().ForEach(fleet => fleets.TellOfFight(fleet, aftermath.Foresee(battle, fleet, share, due)));
            SetNext(battle, initiators.Append(target), due);
            return;
        }

        End(battle, initiators, target, due);
    }

    private DateTime EndOf(Battle battle) => battle.Start.AddSeconds(_config.CombatLengthSeconds);

    private void SetNext(Battle battle, IEnumerable<FleetInSpace> fighters, DateTime time)
    {
        var isHeard = fighters.Any(fleet => push.Hears(fleet.Owner)) && time + s_round < EndOf(battle);
        timetable.Set<BattleGoesOn>(battle.Id, isHeard ? time + s_round : EndOf(battle));
    }

    /// <summary>Ends a fight of which one side was taken out of space, so that the other one doesn't wait for ever.</summary>
    private void BreakOff(Battle battle, DateTime time)
    {
        battles.Remove(battle, time);
        battle.Companions.Append(battle.Initiator).Append(battle.Target).Select(fleets.Find).OfType<FleetInSpace>()
            .Where(fleet => fleet.IsFighting && (fleet.Opponent == battle.Initiator || fleet.Opponent == battle.Target)).ToList().ForEach(Release);
    }

    private void End(Battle battle, List<FleetInSpace> initiators, FleetInSpace target, DateTime time)
    {
        List<FleetInSpace> targets = [target];
        var sides = new[] { journals.Side(battle, initiators), journals.Side(battle, targets) };
        aftermath.Settle(battle, initiators, targets, time);
        var (winners, losers) = battle.Course.InitiatorWins ? (initiators, targets) : (targets, initiators);
        var wrecks = initiators.Append(target).Where(fleet => ships.In(fleet.Id).TrueForAll(ships.IsDestroyed)).ToList();
        var survivors = winners.Except(wrecks).ToList();
        wrecks.ForEach(aftermath.Rescue);
        var spoils = new Dictionary<long, long>();
        JsonObject? crate = null;
        foreach (var loser in losers.Where(loser => wrecks.Contains(loser) && survivors.Count > 0))
        {
            Loot(survivors, loser, spoils);
            crate = crates.Take(PlayersIn(winners), loser) ?? crate;
            PlayersIn(winners).ForEach(player => Reward(player, loser, spoils));
        }

        journals.Add(battle, initiators, targets, sides, spoils, crate, battle.Armada is { HasAll: true } ? crates.Give(PlayersIn(initiators), GuardedCrates.OfGate) : null);
        battles.Remove(battle, time);
        foreach (var fleet in initiators.Append(target).Except(wrecks))
        {
            Release(fleet);
        }

        foreach (var wreck in wrecks)
        {
            Destroy(wreck, time);
        }

        if (battle.Companions.Count == 0 && !wrecks.Contains(winners[0]))
        {
            miners.Settle(winners[0], wrecks.Contains(losers[0]) ? null : losers[0], battle.Course.InitiatorWins ? battle.Mine : 0, time);
        }

        if (winners[0].Type == DeployedFleetType.Marauder)
        {
            losers.Select(static fleet => fleet.Owner).Distinct().ToList().ForEach(loser => witnesses.Tell(loser, new Feat.Lost(winners[0])));
        }

        initiators.Append(target).Select(static fleet => fleet.Owner).Distinct().ToList().ForEach(push.AskToSync);
    }

    private List<Player> PlayersIn(IEnumerable<FleetInSpace> side) => [.. side.Select(static fleet => fleet.Owner).Distinct().Select(accounts.Find).OfType<Player>()];

    private void Reward(Player player, FleetInSpace loser, Dictionary<long, long> spoils)
    {
        foreach (var (resource, amount) in bounties.Pay(player, loser))
        {
            spoils[resource] = spoils.GetValueOrDefault(resource) + amount;
        }

        if (loser.Type is DeployedFleetType.Marauder or DeployedFleetType.Challenge)
        {
            var level = ships.In(loser.Id).Max(static ship => ship.Level);
            experience.ForVictory(player, level);
            witnesses.Tell(player.Id, new Feat.Destroyed(loser, level));
        }
        else if (accounts.Find(loser.Owner) is { } rival)
        {
            witnesses.Tell(player.Id, new Feat.Defeated(rival, profiles.Of(rival).Level));
        }
    }

    /// <summary>The winners share, as far as there is room in their holds; some find more in the wrecks of hostiles.</summary>
    private void Loot(List<FleetInSpace> winners, FleetInSpace loser, Dictionary<long, long> spoils)
    {
        var rooms = winners.ToDictionary(static winner => winner, winner => Math.Max(0, ships.In(winner.Id).Sum(ship => specs.Of(ship).Cargo) - winner.Cargo.Values.Sum()));
        var greed = accounts.Find(loser.Owner) == null ? 1 + winners.SelectMany(winner => ships.In(winner.Id)).Max(ship => specs.ShareOf(ship, ClientModifierType.ModCombatResourceReward)) : 1;
        foreach (var (resource, carried) in loser.Cargo.OrderBy(entry => entry.Key))
        {
            // Whoever has least room chooses first, and leaves the rest to the others.
            var (left, waiting) = ((long)(carried * greed), winners.Count);
            foreach (var winner in winners.OrderBy(winner => rooms[winner]))
            {
                var taken = Math.Min(rooms[winner], left / waiting--);
                if (taken > 0)
                {
                    (left, rooms[winner]) = (left - taken, rooms[winner] - taken);
                    spoils[resource] = spoils.GetValueOrDefault(resource) + taken;
                    winner.Cargo[resource] = winner.Cargo.GetValueOrDefault(resource) + taken;
                }
            }
        }
    }

    private void Release(FleetInSpace fleet)
    {
        fleet.Disengage();
        if (Giants.Is(fleet))
        {
            // Nobody wears it down by coming again and again.
            ships.In(fleet.Id).ForEach(ship => ships.Store(ship with { Damage = 0, ShieldDamage = 0 }));
        }

        fleets.Save(fleet);
    }

    private void Destroy(FleetInSpace fleet, DateTime time)
    {
        fleets.Remove(fleet, DamageSources.EnemyFleet);
        armadas.LoseTarget(fleet);
        if (fleet.Type == DeployedFleetType.Challenge)
        {
            ships.Scrap(fleet.Id);
        }
        else if (fleet.Type == DeployedFleetType.Marauder)
        {
            ships.Scrap(fleet.Id);
            timetable.Set<HostileReturns>(fleet.Id, time.AddSeconds(_config.Static[Giants.Is(fleet) ? "GiantReturnSeconds" : "HostileReturnSeconds"]));
        }
    }
}
