using System.Linq;
using Orvex.LocalServer.Shop;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Keeps some Lumerac for what can't wait, and spends the rest on the best crate that it pays.</summary>
sealed class BuysCrates : IHabit
{
    const long Lumerac = 1, Kept = 100;

    public Source Source => Source.Crates;

    public bool Do(Commander commander)
    {
        long spare = commander.Owned(Lumerac) - Kept;
        return commander.Get<Offers>().All.Where(offer => offer.Category == "chests" && offer.Prices[0] is { Resource: Lumerac, Amount: > 0 } price && price.Amount <= spare)
            .OrderByDescending(static offer => offer.Prices[0].Amount).Any(crate => commander.Try(() => commander.Get<Till>().Sell(commander.Player, [(crate.Id, 1)])));
    }
}
