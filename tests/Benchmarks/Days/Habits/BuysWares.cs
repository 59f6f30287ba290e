using System.Linq;
using Orvex.LocalServer.Shop;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Makes something of what lies idle before leaving: wares of factions, trades of the refinery, presents for the alliance.</summary>
sealed class BuysWares : IHabit
{
    /// <summary>What isn't needed for station and ships is spent freely, the rest only when there is far too much.</summary>
    const int Spare = 2, Far = 8;

    const long Lumerac = 1, LastMaterial = 6;

    public Source Source => Source.Crates;

    public bool Do(Commander commander)
    {
        if (commander.Leaves - commander.Now > Mines.LastOrders)
            return false;
        foreach (var offer in commander.Get<Offers>().All.Where(static offer => offer.Prices[0] is { Amount: > 0, Resource: not Lumerac }))
        {
            var (quantity, resource, amount) = offer.Prices[0];
            if (commander.Owned(resource) < amount * (resource <= LastMaterial ? Far : Spare) || !commander.Try(() => commander.Get<Till>().Sell(commander.Player, [(offer.Id, quantity)])))
                continue;
            commander.Tell($"ware of {offer.Category}");
            return true;
        }

        return false;
    }
}
