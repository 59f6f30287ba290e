using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Armadas;

/// <summary>The time has come: whoever waits in the circle attacks. Those who are still on their way, or left, miss it.</summary>
internal sealed class ArmadaStrikes(ArmadaBook book, ArmadaDesk desk, DeployedFleets fleets, Ships ships, ShipSpecs specs, Encounters encounters, Sieges sieges,
    Strongholds strongholds, ArmadaTargets targets, Scruples scruples,
    CommonDefences common, BattleBook battles, Rallies rallies, Timetable timetable) : IDue
{
    private const int AtAGate = 3;

    /// <summary>How long it waits for somebody else who still fights the target.</summary>
    private static readonly TimeSpan s_wait = TimeSpan.FromSeconds(3);

    public void FallDue(Subject subject, DateTime due)
    {
        if (book.Find(subject.Id) is not { } armada)
        {
            return;
        }

        if (armada.Kind != ArmadaTargetType.Fleet)
        {
            Besiege(armada, due);
            return;
        }

        if (armada.Gate == 0)
        {
            Strike(armada, due);
            return;
        }

        if (rallies.HasSlept(armada.Instance))
        {
            rallies.MakeUpForGate(AllAt(armada));
        }

        // All armadas at a gate begin at once, as each report tells of the others too.
        var begun = AllAt(armada).ConvertAll(other => (other.Owner, Battle: Strike(other, due)));
        var won = begun.FindAll(static other => other.Battle?.Course.InitiatorWins == true).ConvertAll(static other => other.Owner);
        var lost = begun.ConvertAll(static other => other.Owner).Except(won).ToList();
        begun.Select(static other => other.Battle).OfType<Battle>().ToList()
            .ForEach(battle => battles.Store(battle with { Armada = battle.Armada! with { Won = won, Lost = lost, Targets = AtAGate } }));
    }

    /// <summary>Those at the same gate.</summary>
    private List<Armada> AllAt(Armada armada) => book.All(armada.Instance).FindAll(other => other.Gate == armada.Gate);

    private Battle? Strike(Armada armada, DateTime time)
    {
        var target = fleets.Find(armada.TargetFleet);
        if (target != null && (target.IsFighting || battles.IsResting(target.Id, time)))
        {
            timetable.Set<ArmadaStrikes>(armada.Id, time + s_wait);
            return null;
        }

        if (target == null)
        {
            desk.End(armada, ArmadaAttackState.DisbandedTargetDestroyed);
            return null;
        }

        if (Gather(armada) is not { } there)
        {
            return null;
        }

        var battle = encounters.Begin(there, target, time, battle => battle with { Armada = new ArmadaFight(armada.Owner, [], [], 0) }, isArmada: true);
        desk.End(armada, ArmadaAttackState.Battling);
        return battle;
    }

    private void Besiege(Armada armada, DateTime time)
    {
        var station = strongholds.Find(armada.Target);
        if (station == null || targets.WhatStops(armada) is not ArmadaAttackState.Idle)
        {
            desk.CallOff(armada, station == null ? ArmadaAttackState.DisbandedTargetRelocated : targets.WhatStops(armada));
        }
        else if (scruples.Spare(armada))
        {
            desk.CallOff(armada, ArmadaAttackState.DisbandedInvalidState);
        }
        else if (sieges.IsBusy(station, time))
        {
            timetable.Set<ArmadaStrikes>(armada.Id, time + s_wait);
        }
        else if (Gather(armada) is { } there)
        {
            if (armada.Kind == ArmadaTargetType.AllianceStation)
            {
                common.Expose(armada.Alliance);
            }

            // Told before the fight begins, so that maps know whom the fleets fight.
            book.Tell(armada, ArmadaAttackState.Battling);
            sieges.Begin(there, station, time, battle => battle with { Armada = new ArmadaFight(armada.Owner, [], [], 0) }, isArmada: true);
            desk.End(armada, ArmadaAttackState.Battling);
        }
    }

    /// <summary>Null when nothing comes of it, without its leader or without anybody.</summary>
    private List<FleetInSpace>? Gather(Armada armada)
    {
        if (rallies.HasSlept(armada.Instance))
        {
            rallies.MakeUpFor(armada);
        }

        var there = FightersOf(armada);
        if (there.Count > 0 && there[0].Owner == armada.Owner)
        {
            return there;
        }

        // The leader may have closed the game, or thought too long about the way there.
        desk.CallOff(armada, there.Count == 0 ? ArmadaAttackState.DisbandedNoEligibleFleet : ArmadaAttackState.DisbandedNoLeaderFleet);
        return null;
    }

    /// <summary>The leader first, then those who are certain of their place, then the strongest. Each commander has one, or one has all. The client tells who it will be by the same rules.</summary>
    private List<FleetInSpace> FightersOf(Armada armada)
    {
        var companions = book.Fleets(armada);
        var there = companions.Select(companion => (Companion: companion, Fleet: fleets.Find(companion.Fleet)))
            .Where(other => other.Fleet != null && desk.IsFor(other.Fleet.Owner, armada) && desk.IsThere(armada, other.Fleet)).ToList();
        var chosen = armada.IsSolo ? there : there.GroupBy(static other => other.Companion.Player).Select(own =>
            companions.Exists(other => other.IsCertain && other.Player == own.Key)
                ? own.OrderByDescending(static other => other.Companion.IsCertain).First()
                : own.MaxBy(other => StrengthOf(other.Fleet!)));
        return
        [
            .. chosen.OrderByDescending(other => other.Companion.Player == armada.Owner).ThenByDescending(static other => other.Companion.IsCertain).ThenByDescending(other => StrengthOf(other.Fleet!))
                .Take(armada.Capacity).Select(static other => other.Fleet!),
        ];
    }

    private double StrengthOf(FleetInSpace fleet) => ships.In(fleet.Id).Sum(ship => specs.Of(ship).Strength);
}
