using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Battles;

/// <summary>Where fights begin. What comes of one is decided there and then, from what the server knows of both; then the players watch it.</summary>
internal sealed class Encounters(
    BattleBook battles, BattleRules rules, Muster muster, DeployedFleets fleets, FleetOrders orders, PvpBands bands, Diplomacy diplomacy, AccountBook accounts, Timetable timetable,
    StaticTables tables, StatusEffects effects, ArmadaDesk armadas, Random dice)
{
    private readonly BattleConfig _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    /// <summary>A fleet has reached the one that it was sent to attack, or the place where that was to be.</summary>
    /// <param name="mine">The place that the attacker wants to have from the other one, or 0.</param>
    /// <returns>False when there is no fight and won't be.</returns>
    public bool Meet(FleetInSpace attacker, FleetInSpace target, DateTime time, long mine = 0)
    {
        if (target.State == DeployedFleetState.Warping || target.IsFighting || attacker.IsFighting || armadas.Protects(target) || battles.IsResting(target.Id, time) || !MayFight(attacker, target))
        {
            return false;
        }

        if ((target.PositionAt(time) - attacker.Position).Length > _config.EngageRangeLimit)
        {
            orders.Pursue(attacker, target, time);
            return true;
        }

        Begin([attacker], target, time, battle => battle with { Mine = mine });
        return true;
    }

    /// <summary>Begins the fight of one or several fleets against one, each from where it is.</summary>
    /// <param name="attackers">The first one leads them.</param>
    /// <param name="target">Neither fights yet, nor do they.</param>
    /// <param name="time">When it begins; the first shot comes a little later.</param>
    /// <param name="describe">Adds what else is known of the battle.</param>
    /// <param name="isArmada">Whether they have gathered for it.</param>
    public Battle Begin(IReadOnlyList<FleetInSpace> attackers, FleetInSpace target, DateTime time, Func<Battle, Battle> describe, bool isArmada = false)
    {
        var attacker = attackers[0];
        foreach (var fleet in attackers)
        {
            // An attack ends the attacker's cloak.
            effects.End(fleet.Id, StatusEffectType.Cloaked);
        }

        orders.Hold(target, time);
        var delay = target.Type == DeployedFleetType.Player && attacker.Type == DeployedFleetType.Player ? _config.PvpCombatDelaySeconds : _config.PveCombatDelaySeconds;
        var start = time.AddSeconds(delay);
        var (own, others) = (muster.Of(attackers, time, isArmada), muster.Of([target], time));
        var course = rules.Fight(own, others, dice);
        var left = own.Concat(others).ToDictionary(fighter => fighter.Ship.Id, fighter => fighter.Left);
        var battle = battles.Add(attacker.Id, target.Id, id => describe(new Battle(id, attacker.Id, target.Id, start, course, left)
        {
            Companions = [.. attackers.Skip(1).Select(static fleet => fleet.Id)], Flags = muster.FlagsOf(attackers, [target]),
        }));
        foreach (var fleet in attackers)
        {
            Engage(fleet, target, start, course.InitiatorWins && Survives(own, fleet));
        }

        Engage(target, attacker, start, !course.InitiatorWins);
        timetable.Set<BattleGoesOn>(battle.Id, start);
        return battle;
    }

    /// <summary>The map shows of each ship what becomes of it: one may be lost though its side wins.</summary>
    public static bool Survives(List<Fighter> side, FleetInSpace fleet) => side.Exists(fighter => fighter.Ship.Fleet == fleet.Id && fighter.IsAlive);

    private bool MayFight(FleetInSpace attacker, FleetInSpace target) =>
        accounts.Find(attacker.Owner) is not { } player || accounts.Find(target.Owner) is not { } other
        || (bands.MayAttack(player, other, target) && !diplomacy.Forbids(player, other));

    private void Engage(FleetInSpace fleet, FleetInSpace opponent, DateTime start, bool wins)
    {
        fleet.Engage(opponent.Id, start, wins);
        fleets.Save(fleet);
    }
}
