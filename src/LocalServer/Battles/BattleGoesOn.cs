using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Battles;

/// <summary>The first shot, and the end: then the ships have their damage, the winner what the loser carried, and both sides a report.</summary>
internal sealed class BattleGoesOn(
    BattleBook battles, DeployedFleets fleets, Ships ships, ShipSpecs specs, Aftermath aftermath, Journals journals, AccountBook accounts, ResourceStock resources, Timetable timetable, GamePush push,
    GuardedCrates crates, Bounties bounties, Miners miners, FlightExperience experience, Witnesses witnesses, StaticTables tables)
    : IDue
{
    private readonly BattleConfig _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    public void FallDue(string subject, DateTime due)
    {
        if (battles.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is not { } battle
            || fleets.Find(battle.Initiator) is not { } initiator || fleets.Find(battle.Target) is not { } target)
        {
            return;
        }

        if (initiator.State == DeployedFleetState.PreBattle)
        {
            initiator.State = target.State = DeployedFleetState.Battling;
            fleets.Save(initiator);
            fleets.Save(target);
            timetable.Set<BattleGoesOn>(subject, battle.Start.AddSeconds(_config.CombatLengthSeconds));
            return;
        }

        End(battle, initiator, target, due);
    }

    private void End(Battle battle, FleetInSpace initiator, FleetInSpace target, DateTime time)
    {
        var sides = new[] { journals.Side(battle, [initiator]), journals.Side(battle, [target]) };
        aftermath.Settle(battle, [initiator], [target], time);
        var (winner, loser) = battle.Course.InitiatorWins ? (initiator, target) : (target, initiator);
        var isDestroyed = ships.In(loser.Id).TrueForAll(ships.IsDestroyed);
        var spoils = isDestroyed ? Loot(winner, loser) : [];
        var player = isDestroyed ? accounts.Find(winner.Owner) : null;
        journals.Add(battle, [initiator], [target], sides, player == null ? spoils : bounties.Pay(player, loser, spoils), player == null ? null : crates.Take(player, loser));
        if (player != null && loser.Type is (DeployedFleetType.Marauder or DeployedFleetType.Challenge))
        {
            var level = ships.In(loser.Id).Max(static ship => ship.Level);
            experience.ForVictory(player, level);
            witnesses.Tell(player.Id, new Feat.Destroyed(loser, level));
        }

        battles.Remove(battle, time);
        Release(winner);
        if (isDestroyed)
        {
            Destroy(loser, time);
        }
        else
        {
            Release(loser);
        }

        miners.Settle(winner, isDestroyed ? null : loser, winner == initiator ? battle.Mine : 0, time);
        push.AskToSync(initiator.Owner);
        push.AskToSync(target.Owner);
    }

    /// <summary>The winner takes what fits into its hold; some find more in the wrecks of hostiles. A player keeps what his hold protects.</summary>
    private Dictionary<long, long> Loot(FleetInSpace winner, FleetInSpace loser)
    {
        var room = ships.In(winner.Id).Sum(ship => specs.Of(ship).Cargo) - winner.Cargo.Values.Sum();
        var owner = accounts.Find(loser.Owner);
        var safe = owner == null ? 0 : ships.In(loser.Id).Sum(ship => specs.Of(ship).SafeCargo);
        var spoils = new Dictionary<long, long>();
        var greed = owner == null ? 1 + ships.In(winner.Id).Max(ship => specs.ShareOf(ship, ClientModifierType.ModCombatResourceReward)) : 1;
        foreach (var (resource, carried) in loser.Cargo.OrderBy(entry => entry.Key))
        {
            var amount = (long)(carried * greed);
            var kept = Math.Min(safe, amount);
            var taken = Math.Clamp(room, 0, amount - kept);
            (safe, room) = (safe - kept, room - taken);
            if (owner != null)
            {
                resources.Give(owner, resource, kept);
            }

            if (taken > 0)
            {
                spoils.Add(resource, taken);
                winner.Cargo[resource] = winner.Cargo.GetValueOrDefault(resource) + taken;
            }
        }

        return spoils;
    }

    private void Release(FleetInSpace fleet)
    {
        fleet.Disengage();
        fleets.Save(fleet);
    }

    private void Destroy(FleetInSpace fleet, DateTime time)
    {
        fleets.Remove(fleet, DamageSources.EnemyFleet);
        if (fleet.Type == DeployedFleetType.Challenge)
        {
            ships.Scrap(fleet.Id);
        }
        else if (fleet.Type == DeployedFleetType.Marauder)
        {
            ships.Scrap(fleet.Id);
            timetable.Set<HostileReturns>(fleet.Id.ToString(CultureInfo.InvariantCulture), time.AddSeconds(_config.Static["HostileReturnSeconds"]));
        }
    }
}
