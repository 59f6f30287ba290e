using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Events;

/// <summary>Which stars an event marks on a player's map: the nearest to his home with hostiles that count.</summary>
internal sealed class Marks(StarMap map, Starbases starbases)
{
    private const int Most = 8;
    private const int FarthestLanes = 8;

    public IEnumerable<long> Of(Player player, EventPlan plan)
    {
        var least = plan.Rules.Where(static rule => rule.For == Deed.Beaten).Select(static rule => rule.From).DefaultIfEmpty().Min();
        return plan.MarksMap ? map.Around(starbases.HomeSystem(player), FarthestLanes).Where(star => star.Level >= least).OrderBy(static star => star.Level).Take(Most).Select(static star => star.Id) : [];
    }
}
