using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Gives players points for what they have done. Nothing that a client says brings any.</summary>
internal sealed class Scorer(EventBook book, Calendar calendar, Entries entries, Billboard billboard, HoldWaits hold, ServerClock clock) : IFeatWitness
{
    public void See(Player player, Feat feat)
    {
        if (feat is Feat.Achieved(var whole) && book.Find(whole) is { } larger && calendar.RoundOf(larger, player) is { } its)
        {
            Add(player, larger, its, 1);
            return;
        }

        foreach (var deed in Deed.All.Where(deed => deed.Feat == feat.GetType()))
        {
            if (deed.Measure(player, feat) is { } done)
            {
                Count(player, deed, done);
            }
        }
    }

    /// <summary>Only whoever takes part gets them, and only for what happened while it lasted: fleets go on while nobody plays.</summary>
    public void Add(Player player, EventPlan plan, Round round, double points)
    {
        if (!round.IsOpen(clock.Moment))
        {
            return;
        }

        if (plan.JoinsItself)
        {
            entries.Enter(player, plan, round);
        }

        if (entries.Find(player, plan, round) != null)
        {
            if (plan.Category is EventCategories.TreasuryProgress or EventCategories.TreasuryReward)
            {
                hold.Follow([player], () => entries.AddPoints(player, plan, round, points));
            }
            else
            {
                entries.AddPoints(player, plan, round, points);
            }

            billboard.TellPoints(player, plan, round);
        }
    }

    private void Count(Player player, Deed deed, Deed.Done done)
    {
        foreach (var plan in book.All)
        {
            var points = plan.Rules.Where(rule => rule.For == deed && rule.Resource == done.Resource && (player.IsAway || !rule.IsAbroad)).Sum(rule => rule.Worth(done.Count, done.Level));
            if (points > 0 && calendar.RoundOf(plan, player, clock.Moment) is { } round)
            {
                Add(player, plan, round, points);
            }
        }
    }
}
