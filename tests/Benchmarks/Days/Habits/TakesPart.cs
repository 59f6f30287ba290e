/*
 * Looks at the player's current round of each event except cutscenes, and ends the step after one
 * entry or one claim. For the same event, entering comes before prizes.
 */
using System.Linq;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Tournaments;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Joins every race that costs nothing, and takes the prizes of events.</summary>
sealed class TakesPart : IHabit
{
    public Source Source => Source.Events;

    public bool Do(Commander commander)
    {
        var (player, now) = (commander.Player, commander.Now);
        foreach (var plan in commander.Get<EventBook>().All.Where(static plan => plan.Category != EventCategories.Cutscenes))
        {
            if (commander.Get<Calendar>().RoundOf(plan, player) is not { } round)
                continue;
            // Events that join the player by themselves or have a price are left out, and an
            // existing entry keeps him from entering twice.
            if (!plan.JoinsItself && plan.Price.Count == 0 && round.IsOpen(now) && commander.Get<Entries>().Find(player, plan, round) == null)
            {
                commander.Get<Entries>().Enter(player, plan, round);
                return true;
            }

            if (commander.Get<Prizes>().Waiting(player, plan, round) is not { Steps.Count: > 0 } won)
                continue;
            // The place is read before the claim, so the message tells how things stood until
            // then.
            int place = commander.Get<EventBoard>().RowOf(player, plan, round).Place;
            commander.Get<Prizes>().Claim(player, plan, round);
            // Daily goals are claimed without a word. Last counts from 0: a 2 with five steps is
            // told as 3/5.
            if (plan.Category != EventCategories.Dailygoals)
                commander.Tell(plan.IsRace ? $"place {place} in {plan.Key}" : $"{plan.Key} {won.Last + 1}/{plan.Steps.Count}");
            return true;
        }

        return false;
    }
}
