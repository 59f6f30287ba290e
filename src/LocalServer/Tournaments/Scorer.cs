using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Gives players points for what they have done. Nothing that a client says brings any.</summary>
internal sealed class Scorer(EventBook book, Calendar calendar, Entries entries, Billboard billboard, HoldWaits hold, Timetable timetable) : IFeatWitness
{
    public void See(Player player, Feat feat)
    {
        if (feat is Feat.Achieved(var whole) && book.Find(whole) is { } larger && calendar.RoundOf(larger, player) is { } its)
        {
            Add(player, larger, its, 1);
            return;
        }

        (Deed Deed, double Count, int Level, long Resource)? done = feat switch
        {
            Feat.Destroyed beaten => (Deed.Beaten, 1, beaten.Level, 0),
            Feat.Defeated { Loser: var loser } rival when loser.Home != player.Home => (Deed.Rivals, 1, rival.Level, 0),
            Feat.Mined mined => (Deed.Mined, mined.Amount, 0, 0),
            Feat.Arrived => (Deed.Flown, 1, 0, 0),
            Feat.Built built => (Deed.Built, 1, built.Level, 0),
            Feat.Researched researched => (Deed.Researched, 1, researched.Level, 0),
            Feat.Trained => (Deed.Trained, 1, 0, 0),
            Feat.Opened opened => (Deed.Opened, opened.Count, 0, 0),
            Feat.Fulfilled => (Deed.Fulfilled, 1, 0, 0),
            Feat.TeamReturned => (Deed.Returned, 1, 0, 0),
            Feat.Helped => (Deed.Helped, 1, 0, 0),
            Feat.Contested fight => (Deed.Contested, fight.Points, 0, 0),
            Feat.Gave gift => (Deed.Given, gift.Points, 0, 0),
            Feat.Earned earned => (Deed.Earned, earned.Amount, 0, earned.Resource),
            _ => null,
        };
        if (done is not var (deed, count, level, resource))
        {
            return;
        }

        foreach (var plan in book.All)
        {
            var points = plan.Rules.Where(rule => rule.For == deed && rule.Resource == resource && (player.IsAway || !rule.IsAbroad)).Sum(rule => rule.Worth(count, level));
            if (points > 0 && calendar.RoundOf(plan, player, timetable.Moment) is { } round)
            {
                Add(player, plan, round, points);
            }
        }
    }

    /// <summary>Only whoever takes part gets them, and only for what happened while it lasted: fleets go on while nobody plays.</summary>
    public void Add(Player player, EventPlan plan, Round round, double points)
    {
        if (!round.IsOpen(timetable.Moment))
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
                hold.Follow(player, () => entries.AddPoints(player, plan, round, points));
            }
            else
            {
                entries.AddPoints(player, plan, round, points);
            }

            billboard.TellPoints(player, plan, round);
        }
    }
}
