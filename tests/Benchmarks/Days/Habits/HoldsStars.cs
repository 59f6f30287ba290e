/*
 * Picks the first wave plan that a ship at home can cope with, brings the fleets to its star and
 * only then starts the defence. The join of the first fleet decides whether the plan is taken;
 * those of the others may fail one by one without stopping it.
 */
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.WaveDefense;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Defends a star with all warships that are at home, where one has enough of them.</summary>
sealed class HoldsStars : IHabit
{
    const double Courage = 1.5;

    public Source Source => Source.Events;

    public bool Do(Commander commander)
    {
        var (player, desk, book) = (commander.Player, commander.Get<DefenceDesk>(), commander.Get<DefenceBook>());
        if (commander.Leaves - commander.Now < Mines.LastOrders || book.Of(player.Id) != null)
            return false;
        var (ships, specs) = (commander.Get<Ships>(), commander.Get<ShipSpecs>());
        // The pattern lets through fleets of exactly one undamaged ship, so index 0 below stands
        // for the whole fleet.
        var fleets = ships.FleetsOf(player).Where(fleet => !ships.IsOut(fleet) && ships.In(fleet) is [{ Damage: 0 } ship] && !Flights.IsMiner(specs.Of(ship))).ToList();
        foreach (var plan in commander.Get<WavePlans>().All)
        {
            // The last wave after the player's victories so far is the measure: one ship has to
            // reach 1.5 against each of its attackers, taken singly.
            var last = plan.WavesAfter(book.VictoriesOf(player.Id, plan))[^1].Attackers;
            // Without fleets Exists is false, so fleets[0] isn't reached on an empty list.
            if (!fleets.Exists(fleet => last.All(some => Flights.Odds(commander, ships.In(fleet)[0], new Ship(0, "", 0, some.Hull, 1, some.Level, 0, 0, default)) >= Courage))
                || !commander.Try(() => desk.Join(player, plan.Star.Id, fleets[0])))
                continue;
            fleets.Skip(1).ToList().ForEach(fleet => commander.Try(() => desk.Join(player, plan.Star.Id, fleet)));
            desk.Start(player);
            commander.Tell($"waves at {plan.Star.Name}");
            return true;
        }

        return false;
    }
}
