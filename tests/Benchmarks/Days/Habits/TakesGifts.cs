/*
 * Tries to take one of each offer whose first price is 0 and stops at the first that the till lets
 * go.
 */
using System.Linq;
using Orvex.LocalServer.Shop;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>What the shop gives away.</summary>
sealed class TakesGifts : IHabit
{
    public Source Source => Source.Gifts;

    public bool Do(Commander commander) =>
        commander.Get<Offers>().All.Where(static offer => offer.Prices[0].Amount == 0).Any(gift => commander.Try(() => commander.Get<Till>().Sell(commander.Player, [(gift.Id, 1)])));
}
