using System;
using System.Collections.Generic;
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

/// <summary>A fleet, or an armada, attacks a station. Its guns and all ships in its docks defend it.</summary>
internal sealed class Sieges(
    BattleBook battles, BattleRules rules, Muster muster, Strongholds strongholds, DeployedFleets fleets, Ships ships, StatusEffects effects, Timetable timetable, GamePush push,
    StaticTables tables, Diplomacy diplomacy, AccountBook accounts, Random dice)
{
    private readonly double _delay = tables.Get<StaticSyncBattleConfResponse>().BattleConfig.StationCombatDelaySeconds;

    /// <summary>The fleet has arrived at the station, which no truce protects. Its player may have joined the owner's alliance by now: then it waits there.</summary>
    /// <returns>False when somebody else was faster.</returns>
    public bool Meet(FleetInSpace attacker, Player owner, DateTime time)
    {
        var station = strongholds.Of(owner);
        if (IsBusy(station, time))
        {
            return false;
        }

        if (!attacker.IsFighting && !(accounts.Find(attacker.Owner) is { } player && diplomacy.Forbids(player, owner)))
        {
            Begin([attacker], station, time, static battle => battle);
        }

        return true;
    }

    /// <summary>Whether others attack it, or have just done so.</summary>
    public bool IsBusy(Stronghold station, DateTime time) => battles.IsBesieged(station.Owner) || battles.IsResting(station.Garrison[0].Id, time);

    /// <param name="attackers">The first one leads them.</param>
    /// <param name="station">Nobody else attacks it.</param>
    /// <param name="time">The first shot comes a little later.</param>
    /// <param name="describe">Adds what else is known of the battle.</param>
    /// <param name="isArmada">Whether they have gathered for it.</param>
    public Battle Begin(IReadOnlyList<FleetInSpace> attackers, Stronghold station, DateTime time, Func<Battle, Battle> describe, bool isArmada = false)
    {
        foreach (var fleet in attackers)
        {
            effects.End(fleet.Id, StatusEffectType.Cloaked);
        }

        var garrison = station.Garrison;
        var (own, others, start) = (muster.Of(attackers, time, isArmada), muster.Of(garrison, time), time.AddSeconds(_delay));
        var course = rules.Fight(own, others, dice);
        var left = own.Concat(others).ToDictionary(fighter => fighter.Ship.Id, fighter => fighter.Left);
        foreach (var wreck in ships.In(garrison[0].Id).Where(gun => !left.ContainsKey(gun.Id)))
        {
            // Guns that are still being mended take part without a shot: a siege always has two sides.
            left.Add(wreck.Id, new ShipLeft(0, 0, 0));
        }

        var battle = battles.Add(attackers[0].Id, garrison[0].Id, id => describe(new Battle(id, attackers[0].Id, garrison[0].Id, start, course, left)
        {
            Besieged = station.Owner, Companions = [.. attackers.Skip(1).Select(static fleet => fleet.Id)], Flags = muster.FlagsOf(attackers, garrison),
        }));
        foreach (var fleet in attackers)
        {
            fleet.Engage(0, start, course.InitiatorWins && Encounters.Survives(own, fleet));
            fleets.Save(fleet);
        }

        timetable.Set<SiegeGoesOn>(battle.Id, start);
        strongholds.PeopleOf(station).ForEach(push.AskToSync);
        return battle;
    }

    /// <summary>A siege whose end failed once would hold both players for ever: it ends now.</summary>
    public void Resume()
    {
        foreach (var battle in battles.Sieges())
        {
            timetable.SetUnlessPlanned<SiegeGoesOn>(battle.Id, battle.Start);
        }
    }
}
