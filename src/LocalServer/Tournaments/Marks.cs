using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Tournaments;

/// <summary>What an event marks on a player's map: the stars nearest to home with hostiles that count, and these themselves.</summary>
internal sealed class Marks(StarMap map, HostileKinds hostiles, Starbases starbases)
{
    private const int Most = 8;
    private const int FarthestLanes = 8;

    /// <summary>Null for none.</summary>
    public EventHighlights? Of(Player player, EventPlan plan)
    {
        if (!plan.MarksMap)
        {
            return null;
        }

        var least = plan.Rules.Where(static rule => rule.For.Feat == typeof(Feat.Destroyed)).Select(static rule => rule.From).DefaultIfEmpty().Min();
        var stars = map.Around(starbases.HomeSystem(player), FarthestLanes).Where(star => Camps.WeakestOf(star.Level) >= least).OrderBy(static star => star.Level).Take(Most).ToList();
        return stars.Count == 0 ? null : new EventHighlights
        {
            NodeIds = { stars.Select(static star => star.Id) },
            SpecialIds = { stars.SelectMany(hostiles.In).Select(static camp => camp.Kind.Id).Distinct() },
        };
    }
}
