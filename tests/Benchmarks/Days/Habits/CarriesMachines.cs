/*
 * Takes the strongest ship that is no miner one step further for each call. Its Tech decides
 * which: without a slot it gets one opened, with 0 a machine is built in, and otherwise the
 * machine it carries goes to the workbench.
 */
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.ForbiddenTechs;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Gives the best ship the wild machine that helps it most, and improves that as far as it goes.</summary>
sealed class CarriesMachines : IHabit
{
    public Source Source => Source.Station;

    public bool Do(Commander commander)
    {
        var (player, ships, specs, shelf, slots, bench) = (commander.Player, commander.Get<Ships>(), commander.Get<ShipSpecs>(), commander.Get<TechShelf>(),
            commander.Get<TechSlots>(), commander.Get<TechWorkbench>());
        var known = shelf.Specs.Keys.Where(id => shelf.Find(player.Id, id) is { Level: > 0 }).ToList();
        if (known.Count == 0)
            return false;
        var ship = ships.FleetsOf(player).Select(fleet => ships.In(fleet)[0]).Where(ship => !Flights.IsMiner(specs.Of(ship))).MaxBy(ship => specs.Of(ship).Strength);
        // The choice is made before this check, so a weaker ship gets no machine while the
        // strongest is out or damaged.
        if (ship == null || ships.IsOut(ship.Fleet) || ship.Damage > 0)
            return false;
        if (ship.Tech == Ship.NoTechSlot)
            return commander.Try(() => slots.Open(player, ship.Id));
        if (ship.Tech == 0)
        {
            // Each machine is tried on a copy of the ship, so strengths can be compared without
            // building anything in.
            long best = known.MaxBy(tech => specs.Of(ship with { Tech = tech }).Strength);
            commander.Tell("a wild machine");
            return commander.Try(() => slots.BuildIn(player, ship.Id, best, slots.Of(player).First(slot => slot.ForbiddenTechSlotParams.OwnerId == ship.Id).Id));
        }

        return commander.Try(() => bench.Try(player, ship.Tech, bench.ChancesOf(player, ship.Tech).Type));
    }
}
