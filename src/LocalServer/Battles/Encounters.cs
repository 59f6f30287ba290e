using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Battles;

/// <summary>Where fights begin. What comes of one is decided there and then, from what the server knows of both; then the players watch it.</summary>
internal sealed class Encounters(
    BattleBook battles, BattleRules rules, DeployedFleets fleets, Ships ships, ShipSpecs specs, FleetOrders orders, PvpBands bands, AccountBook accounts, Timetable timetable,
    StaticTables tables, StatusEffects effects)
{
    private const double DefenceOfSupported = 1.3;
    private const double DefenceOfDisrupted = 0.75;

    private readonly BattleConfig _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    /// <summary>A fleet has reached the one that it was sent to attack, or the place where that was to be.</summary>
    public void Meet(FleetInSpace attacker, FleetInSpace target, DateTime time)
    {
        if (target.State == DeployedFleetState.Warping || target.IsFighting || attacker.IsFighting || battles.IsResting(target.Id, time) || !MayFight(attacker, target))
        {
            return;
        }

        if ((target.PositionAt(time) - attacker.Position).Length > _config.EngageRangeLimit)
        {
            orders.Pursue(attacker, target);
            return;
        }

        // Who attacks shows himself.
        effects.End(attacker.Id, StatusEffectType.Cloaked);
        orders.Hold(target, time);
        var delay = target.Type == DeployedFleetType.Player && attacker.Type == DeployedFleetType.Player ? _config.PvpCombatDelaySeconds : _config.PveCombatDelaySeconds;
        var start = time.AddSeconds(delay);
        var (own, others) = (Muster(attacker, time), Muster(target, time));
        var course = rules.Fight(own, others, Random.Shared);
        var left = own.Concat(others).ToDictionary(fighter => fighter.Ship.Id, fighter => new ShipLeft(fighter.Hull, fighter.Shield));
        var battle = battles.Add(attacker.Id, target.Id, id => new Battle(id, attacker.Id, target.Id, start, course, left));
        Engage(attacker, target, start, course.InitiatorWins);
        Engage(target, attacker, start, !course.InitiatorWins);
        timetable.Set<BattleGoesOn>(battle.Id.ToString(CultureInfo.InvariantCulture), start);
    }

    private bool MayFight(FleetInSpace attacker, FleetInSpace target) =>
        accounts.Find(attacker.Owner) is not { } player || accounts.Find(target.Owner) is not { } other || bands.MayAttack(player, other, target.DockingPoint != 0);

    private void Engage(FleetInSpace fleet, FleetInSpace opponent, DateTime start, bool wins)
    {
        (fleet.State, fleet.Opponent, fleet.BattleStart, fleet.BattleWon) = (DeployedFleetState.PreBattle, opponent.Id, start, wins);
        fleets.Save(fleet);
    }

    private List<Fighter> Muster(FleetInSpace fleet, DateTime time)
    {
        var strength = (effects.Has(fleet.Id, StatusEffectType.Supported) ? DefenceOfSupported : 1) * (effects.Has(fleet.Id, StatusEffectType.Debuffed) ? DefenceOfDisrupted : 1);
        return ships.In(fleet.Id).Select(ship => Man(ship, strength, time)).ToList();
    }

    private Fighter Man(Ship ship, double strength, DateTime time)
    {
        var figures = specs.Of(ship);
        figures = figures with { Dodge = figures.Dodge * strength, Plating = figures.Plating * strength, Absorption = figures.Absorption * strength };
        return new Fighter(ship, figures, (long)Math.Ceiling(figures.Hull - ship.Damage), (long)Math.Round(figures.Shield - ships.ShieldDamageOf(ship, time)));
    }
}
