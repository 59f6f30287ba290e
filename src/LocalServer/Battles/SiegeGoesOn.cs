using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Battles;

/// <summary>The first shot at a station, and the end: then raiders carry off what they can, and the guns are mended.</summary>
internal sealed class SiegeGoesOn(
    BattleBook battles, StationDefences defences, StationRepair repair, DeployedFleets fleets, Ships ships, ShipSpecs specs, Aftermath aftermath, Journals journals, AccountBook accounts,
    ResourceStock resources, Timetable timetable, GamePush push, StaticTables tables)
    : IDue
{
    private readonly BattleConfig _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    public void FallDue(string subject, DateTime due)
    {
        if (battles.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is not { } battle || accounts.Find(battle.Besieged) is not { } owner)
        {
            return;
        }

        if (fleets.Find(battle.Initiator) is not { } attacker)
        {
            battles.Remove(battle, due);
        }
        else if (attacker.State == DeployedFleetState.PreBattle)
        {
            attacker.State = DeployedFleetState.Battling;
            fleets.Save(attacker);
            timetable.Set<SiegeGoesOn>(subject, battle.Start.AddSeconds(_config.CombatLengthSeconds));
        }
        else
        {
            End(battle, attacker, owner, due);
        }
    }

    private void End(Battle battle, FleetInSpace attacker, Player owner, DateTime time)
    {
        // Who has come home meanwhile took no part.
        var garrison = defences.Of(owner).FindAll(fleet => ships.In(fleet.Id).Exists(ship => battle.Left.ContainsKey(ship.Id)));
        if (garrison.Count == 0)
        {
            // Older stores have sieges without a defender: nobody won anything, and both sides are free again.
            battles.Remove(battle, time);
            attacker.Disengage();
            fleets.Save(attacker);
            push.AskToSync(attacker.Owner);
            push.AskToSync(owner.Id);
            return;
        }

        var sides = new[] { journals.Side(battle, [attacker]), journals.Side(battle, garrison) };
        aftermath.Settle(battle, [attacker], garrison, time);
        var spoils = battle.Course.InitiatorWins ? Raid(attacker, owner) : [];
        journals.Add(battle, [attacker], garrison, sides, spoils);
        battles.Remove(battle, time);
        attacker.Disengage();
        fleets.Save(attacker);
        if (ships.In(attacker.Id).TrueForAll(ships.IsDestroyed))
        {
            fleets.Remove(attacker, DamageSources.EnemyFleet);
        }

        repair.Start(owner);
        push.AskToSync(attacker.Owner);
        push.AskToSync(owner.Id);
    }

    /// <summary>The hold takes an equal share of each thing, as far as there is room.</summary>
    private Dictionary<long, long> Raid(FleetInSpace attacker, Player owner)
    {
        var loot = defences.LootOf(owner);
        var room = Math.Max(0, ships.In(attacker.Id).Sum(ship => specs.Of(ship).Cargo) - attacker.Cargo.Values.Sum());
        var share = Math.Min(1, room / (double)Math.Max(1, loot.Values.Sum()));
        var spoils = loot.ToDictionary(entry => entry.Key, entry => (long)(entry.Value * share)).Where(entry => entry.Value > 0).ToDictionary();
        resources.Pay(owner, spoils);
        foreach (var (resource, amount) in spoils)
        {
            attacker.Cargo[resource] = attacker.Cargo.GetValueOrDefault(resource) + amount;
        }

        return spoils;
    }
}
