/*
 * Looks after the ships at home, one step for each call: first a repair, then a swap with the
 * hangar, then a higher tier or a better part. Promise ranks ships by whether they fight, then by
 * the grade of their hull, and only then by strength, so a new hull of a higher grade replaces a
 * stronger old one.
 */
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Repairs and improves those at home, and gives the best ones the drydocks.</summary>
sealed class CaresForShips : IHabit
{
    const long Ironvar = 2;

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        var (player, ships, specs) = (commander.Player, commander.Get<Ships>(), commander.Get<ShipSpecs>());
        var hulls = commander.Get<StaticTables>().Get<StaticSyncHullSpecsResponse>().HullSpecs;
        var docked = ships.FleetsOf(player).Where(fleet => !ships.IsOut(fleet) && !commander.Get<Repairs>().AreUnderWay(player, fleet)).Select(fleet => ships.In(fleet)[0]).ToList();
        // Read before the repair, so that the difference afterwards is its price: from 900 down to
        // 650 books 250.
        long owned = commander.Owned(Ironvar);
        if (docked.Find(static ship => ship.Damage > 0) is { } broken && commander.Try(() => commander.Get<Repairs>().Mend(player, broken.Fleet, atOnce: false)))
        {
            commander.Day.Repairs += owned - commander.Owned(Ironvar);
            return true;
        }

        // A better hull may be weaker than an old ship, until it has been flown for a while.
        if (ships.InHangar(player).Select(id => ships.Find(player, id)!).MaxBy(Promise) is { } waiting
            && docked.Where(ship => !Flights.IsMiner(specs.Of(ship)) && Promise(ship).CompareTo(Promise(waiting)) < 0).MinBy(Promise) is { } weak)
        {
            // The two change places, which leaves the fleet with a ship. Code that takes
            // In(fleet)[0] relies on that.
            ships.Move(waiting, weak.Fleet);
            ships.Move(weak, Ships.Hangar);
            return true;
        }

        // Goes ship by ship, trying the tier before the parts, and ends with the first order
        // accepted.
        return docked.Exists(ship => Promote(ship) || Enumerable.Range(0, specs.PartsOf(ship).Count).Any(slot => commander.Try(() => commander.Get<Fitting>().Improve(player, ship.Id, slot, -1))));

        (bool Fights, int Grade, double Strength) Promise(Ship ship) => (!Flights.IsMiner(specs.Of(ship)), hulls[ship.Hull].Grade, specs.Of(ship).Strength);

        bool Promote(Ship ship)
        {
            if (!commander.Try(() => commander.Get<TierUps>().Start(player, ship.Id, atOnce: false)))
                return false;
            // The ship was read before the order, so its Tier is still the old one and the news
            // names the next.
            commander.Tell($"{hulls[ship.Hull].Name} tier {ship.Tier + 1}");
            return true;
        }
    }
}
