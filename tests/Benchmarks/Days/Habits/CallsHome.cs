/*
 * Recalls one idle fleet for each call, judging those at a docking point by their mine and those
 * in space by hull, hold and refit. Fleets that gather with others are left alone.
 */
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Starbase;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Who has a full hold, an empty mine or a battered hull, or could be improved.</summary>
sealed class CallsHome : IHabit
{
    const double Battered = 0.35;
    const double Laden = 0.8;

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        var (ships, specs, places) = (commander.Get<Ships>(), commander.Get<ShipSpecs>(), commander.Get<DockingPoints>());
        foreach (var fleet in commander.Get<DeployedFleets>().Of(commander.Player.Id).Where(fleet => fleet is { Course: null, IsFighting: false } && !Flights.IsWithOthers(commander, fleet.Id)))
        {
            var ship = ships.In(fleet.Id)[0];
            var figures = specs.Of(ship);
            // At a docking point a miner stays until FullAt, while other ships leave early if the
            // player still has more than LastOrders to play. In space, a hold of 1,000 calls the
            // ship home above 800, but a miner with any cargo at all goes.
            bool isDone = fleet.DockingPoint != 0 ? places.Find(fleet.Instance, fleet.DockingPoint).FullAt <= commander.Now || !Flights.IsMiner(figures) && commander.Leaves - commander.Now > Mines.LastOrders
                : ship.Damage > figures.Hull * Battered || fleet.Cargo.Values.Sum() > figures.Cargo * Laden || Flights.IsMiner(figures) && fleet.Cargo.Count > 0 || Refit.IsDue(commander, ship);
            if (isDone && commander.Get<Navigator>().FindWay(fleet.System, commander.Get<Starbases>().HomeSystem(commander.Player), figures.WarpRange) is { } way
                && commander.Try(() => commander.Get<FleetOrders>().Recall(commander.Player, fleet.Id, way)))
                return true;
        }

        return false;
    }
}
