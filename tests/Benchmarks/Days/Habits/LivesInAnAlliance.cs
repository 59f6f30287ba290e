/*
 * Spends the step on joining an alliance while the player has none. As a member he asks for help
 * with a job of his own, or else helps others, or else contributes, and the first of these that
 * works ends the step. What is open at the help desk decides which job still needs asking for.
 */
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Jobs;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Follows the first invitation, helps and is helped, and gives what isn't missed.</summary>
sealed class LivesInAnAlliance : IHabit
{
    /// <summary>Of what there is so much more of, a part goes to the others.</summary>
    const int Plenty = 40;

    public Source Source => Source.Gifts;

    public bool Do(Commander commander)
    {
        var (player, book, desk) = (commander.Player, commander.Get<AllianceBook>(), commander.Get<HelpDesk>());
        if (book.Of(player.Id) is not { } alliance)
        {
            if (!commander.Get<Invitations>().Of(player.Id).Exists(id => commander.Try(() => commander.Get<Membership>().Join(player, id))))
                return false;
            commander.Tell($"alliance {book.Of(player.Id)!.Name}");
            return true;
        }

        commander.Tell($"rank {book.MemberAt(player.Id)!.Rank} in the alliance");
        var open = desk.Open(alliance.Id);
        // A job whose Uuid is already among the open requests isn't asked for again.
        if (commander.Get<JobBook>().Of(player).Find(job => !open.Exists(other => other.Uuid == job.Uuid)) is { } own && commander.Try(() => desk.Ask(player, own.Uuid)))
            return true;
        // && binds before ||, so the time limit holds for contributions alone. For a cost of 50
        // the player must own more than 2,000.
        return commander.Try(() => desk.Help(player, open.Select(static job => job.Uuid)))
            || commander.Leaves - commander.Now < Mines.LastOrders && commander.Get<AllianceRules>().Level(alliance.Level).AllowedContributions.Where(offer => commander.Owned(offer.Key) > offer.Value.Cost * Plenty).ToList()
                .Exists(offer => commander.Try(() => commander.Get<Bank>().Contribute(player, new Dictionary<long, long> { [offer.Key] = offer.Value.Cost })));
    }
}
