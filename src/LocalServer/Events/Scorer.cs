/*
 * Turns feats into event points. See reduces a feat to a deed, a level and an amount, and works
 * out the points by each plan's rules; Add then checks the round and the player's entry, stores
 * the points and has the billboard tell him.
 */
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;

namespace Orvex.LocalServer.Events;

/// <summary>Gives players points for what their fleets have done. Nothing that a client says brings any.</summary>
internal sealed class Scorer(EventBook book, Calendar calendar, Entries entries, Billboard billboard, ServerClock clock) : IFeatWitness
{
    public void See(Player player, Feat feat)
    {
        var (deed, level, amount) = feat switch
        {
            Feat.Destroyed destroyed => (Deed.Beaten, destroyed.Level, destroyed.Level),
            Feat.Mined mined => (Deed.Mined, 0, mined.Amount),
            _ => (default, 0, 0L),
        };
        // Other feats come with the default deed, which is Beaten, so the amount of 0 is what
        // keeps them out.
        if (amount <= 0)
        {
            return;
        }

        foreach (var plan in book.All)
        {
            // At 2 points from level 10, a beaten level 12 brings 24 and a level 9 nothing.
            // Freight has level 0, so a rule for it must start at 0 or lower.
            var points = plan.Rules.Where(rule => rule.For == deed && level >= rule.From).Sum(rule => rule.Points * amount);
            if (points > 0 && calendar.RoundOf(plan) is { } round)
            {
                Add(player, plan, round, points);
            }
        }
    }

    /// <summary>Only whoever takes part gets them, and only while it lasts.</summary>
    public void Add(Player player, EventPlan plan, Round round, double points)
    {
        if (!round.IsOpen(clock.Now))
        {
            return;
        }

        // Must come before the search below, or the first feat in such an event would be lost.
        if (plan.JoinsItself)
        {
            entries.Enter(player, plan, round);
        }

        if (entries.Find(player, plan, round) != null)
        {
            entries.AddPoints(player, plan, round, points);
            billboard.TellPoints(player, plan, round);
        }
    }
}
