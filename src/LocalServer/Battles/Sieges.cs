using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Battles;

/// <summary>A fleet attacks the station of another player. Its guns and all ships in its docks defend it.</summary>
internal sealed class Sieges(
    BattleBook battles, BattleRules rules, Muster muster, StationDefences defences, DeployedFleets fleets, Ships ships, StatusEffects effects, PeaceShields shields, Timetable timetable, GamePush push,
    StaticTables tables, Diplomacy diplomacy, AccountBook accounts, Random dice)
{
    private readonly double _delay = tables.Get<StaticSyncBattleConfResponse>().BattleConfig.StationCombatDelaySeconds;

    /// <summary>The fleet has arrived at the station. Somebody else may have been faster, or there is peace by now: then it waits there.</summary>
    public void Begin(FleetInSpace attacker, Player owner, DateTime time)
    {
        var garrison = defences.Of(owner);
        if (attacker.IsFighting || shields.Of(owner.Id) != null || battles.IsBesieged(owner.Id) || battles.IsResting(garrison[0].Id, time)
            || (accounts.Find(attacker.Owner) is { } player && diplomacy.Forbids(player, owner)))
        {
            return;
        }

        effects.End(attacker.Id, StatusEffectType.Cloaked);
        var (own, others, start) = (muster.Of([attacker], time), muster.Of(garrison, time), time.AddSeconds(_delay));
        var course = rules.Fight(own, others, dice);
        var left = own.Concat(others).ToDictionary(fighter => fighter.Ship.Id, fighter => new ShipLeft(fighter.Hull, fighter.Shield));
        foreach (var wreck in ships.In(garrison[0].Id).Where(gun => !left.ContainsKey(gun.Id)))
        {
            // Guns that are still being mended take part without a shot: a siege always has two sides.
            left.Add(wreck.Id, new ShipLeft(0, 0));
        }

        var battle = battles.Add(attacker.Id, garrison[0].Id, id => new Battle(id, attacker.Id, garrison[0].Id, start, course, left) { Besieged = owner.Id });
        attacker.Engage(0, start, course.InitiatorWins);
        fleets.Save(attacker);
        timetable.Set<SiegeGoesOn>(battle.Id.ToString(CultureInfo.InvariantCulture), start);
        push.AskToSync(owner.Id);
    }

    /// <summary>A siege whose end failed once would hold both players for ever: it ends now.</summary>
    public void Resume()
    {
        foreach (var battle in battles.Sieges())
        {
            timetable.SetUnlessPlanned<SiegeGoesOn>(battle.Id.ToString(CultureInfo.InvariantCulture), battle.Start);
        }
    }
}
