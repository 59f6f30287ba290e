/*
 * Gives each ready warship in turn one star to aim for, judges the hostiles actually found there,
 * and ends the step with the first attack order that goes through. The odds are checked twice: an
 * estimate filters the stars, then the real ships at the chosen star have to pass as well. A fleet
 * whose star turns out badly gets no second one in the same step. The times in _robbed outlive a
 * step and steer later ones to other stars.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Attacks the strongest hostile that looks beatable, those with a crate first.</summary>
sealed class Fights : IHabit
{
    const double Courage = 1.3;
    const double MostDamage = 0.35;

    /// <summary>
    /// A star robbed more recently than this sorts behind the others, since false comes before
    /// true, but it is still taken when nothing else is left.
    /// </summary>
    static readonly TimeSpan s_crateReturns = TimeSpan.FromHours(4);

    /// <summary>The stars where a crate was taken, and when.</summary>
    readonly Dictionary<long, DateTime> _robbed = [];

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        if (commander.Leaves - commander.Now < Mines.LastOrders)
            return false;
        var (kinds, fleets, ships) = (commander.Get<HostileKinds>(), commander.Get<DeployedFleets>(), commander.Get<Ships>());
        foreach (var (fleet, ship, figures) in Flights.Ready(commander, MostDamage).Where(static fleet => !Flights.IsMiner(fleet.Figures)).ToList())
        {
            // A full hold rules a fleet out. Where Find gives null, the comparison is false and
            // the fleet goes on.
            if (fleets.Find(fleet)?.Cargo.Values.Sum() >= figures.Cargo)
                continue;
            // A star of level 10 is judged by hostiles of level 11. At level 1 one kind of camp is
            // enough, whatever the odds.
            var goal = Flights.Reach(commander, fleet, figures, Flights.LongestWay)
                .Where(star => kinds.In(star.Star).Any(camp => Flights.Odds(commander, ship, Flights.Hostile(camp.Kind, star.Star.Level + 1)) >= Courage || star.Star.Level == 1))
                .OrderBy(star => _robbed.TryGetValue(star.Star.Id, out var time) && commander.Now - time < s_crateReturns)
                .ThenByDescending(static star => star.Star.Level).ThenBy(static star => star.Way.Count).FirstOrDefault();
            if (goal.Star == null)
                continue;
            commander.Get<Camps>().Wake(commander.Player.Instance, goal.Star);
            var target = fleets.In(commander.Player.Instance, goal.Star.Id).Where(static hostile => hostile is { Type: DeployedFleetType.Marauder, IsFighting: false } && !Giants.Is(hostile))
                .Select(hostile => (hostile.Id, Ship: ships.In(hostile.Id)[0], HasCrate: commander.Get<GuardedCrates>().NameOf(hostile) != null))
                .Where(hostile => Flights.Odds(commander, ship, hostile.Ship) >= Courage)
                .OrderByDescending(static hostile => hostile.HasCrate).ThenByDescending(static hostile => hostile.Ship.Level).FirstOrDefault();
            // An Id of 0 is the empty tuple of FirstOrDefault: no hostile passed.
            if (target.Id != 0 && commander.Try(() => commander.Get<FleetOrders>().Send(
                commander.Player, fleet, goal.Way, goal.Star.Id, default, TargetAction.Attack, target.Id.ToString(CultureInfo.InvariantCulture))))
            {
                if (target.HasCrate)
                    _robbed[goal.Star.Id] = commander.Now;
                commander.Tell($"hostile {target.Ship.Level}");
                return true;
            }
        }

        return false;
    }
}
