using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Lets survey ships mine all the time, and the others, too, while the player is away, as far as they can.</summary>
sealed class Mines : IHabit
{
    /// <summary>How long before the end the player thinks of what can go on alone.</summary>
    public static readonly TimeSpan LastOrders = TimeSpan.FromMinutes(3);

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        bool leaves = commander.Leaves - commander.Now < LastOrders;
        foreach (var (fleet, ship, figures) in Flights.Ready(commander, 0.9).Where(fleet => leaves || Flights.IsMiner(fleet.Figures)).ToList())
        {
            if (commander.Get<DeployedFleets>().Find(fleet)?.Cargo.Values.Sum() > 0)
                continue;
            var mine = Flights.Reach(commander, fleet, figures, Flights.LongestWay)
                .SelectMany(star => commander.Get<DockingPoints>().FreeMinesIn(commander.Player.Instance, star.Star).Select(mine => (star.Star, star.Way, Mine: mine)))
                .Where(place => place.Mine.Grade <= figures.MiningGrade)
                // The scarcest resource comes first, in view of what things cost.
                .OrderBy(place => Math.Round(Math.Log2(1 + commander.Owned(place.Mine.Resource) * Scarcity(place.Mine.Resource))))
                .ThenByDescending(place => Math.Min(place.Mine.Stock, figures.Cargo)).FirstOrDefault();
            if (mine.Mine != null && commander.Try(() => commander.Get<FleetOrders>().Send(
                commander.Player, fleet, mine.Way, mine.Star.Id, default, TargetAction.Capture, mine.Mine.Id.ToString(CultureInfo.InvariantCulture))))
                return true;
        }

        return false;
    }

    static double Scarcity(long resource) => resource switch { 2 => 1, 3 => 3, 4 => 12, _ => 15 };
}
