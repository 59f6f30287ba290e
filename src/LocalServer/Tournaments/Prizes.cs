using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Pays what players have won: each prize once, whether they claim it or not.</summary>
internal sealed class Prizes(Entries entries, EventBoard board, Chests chests, Rewards rewards, ResourceStock stock, Witnesses witnesses, Notices notices, GamePush push, ServerClock clock)
{
    /// <summary>The prizes that wait for the player, and the place of the last one.</summary>
    public (IReadOnlyList<EventStep> Steps, int Last) Waiting(Player player, EventPlan plan, Round round)
    {
        if ((plan.IsRace && clock.Now < round.Closes) || clock.Now < round.Starts || (plan.Pass != 0 && stock.Of(player).GetValueOrDefault(plan.Pass) <= 0))
        {
            return ([], Entry.NothingClaimed);
        }

        var claimed = entries.Find(player, plan, round)?.Claimed;
        // What an alliance or a server has won goes to those who have done something for it.
        var isShared = plan.IsForAlliances || plan.IsClash;
        if ((claimed == null && (!plan.JoinsItself || isShared)) || (isShared && !board.HasGathered(player, plan, round)))
        {
            return ([], Entry.NothingClaimed);
        }

        var (row, next) = (board.RowOf(player, plan, round), (claimed ?? Entry.NothingClaimed) + 1);
        if (plan.IsRace)
        {
            // A race brings one prize, and its taker has had all.
            var won = plan.Steps.Where(step => step.From <= row.Place && row.Place <= step.To).Take(1);
            if (row.Place == 1 && plan.Winner is { } first && row.Points >= first.To)
            {
                won = won.Prepend(first);
            }

            return (next == 0 ? [.. won] : [], plan.Steps.Count - 1);
        }

        var reached = plan.Steps.TakeWhile(step => step.To <= row.Points).ToList();
        return (reached.Skip(next).ToList(), reached.Count - 1);
    }

    /// <summary>Hands out all that waits for the player.</summary>
    public void Claim(Player player, EventPlan plan, Round round)
    {
        if (Pay(player, plan, round) is not { Count: > 0 } goods)
        {
            throw EventRefused.NothingWon();
        }

        notices.TellUnlessSeen(player.Id, Notices.Gift(goods.Select(static thing => thing.ToItem())));
        push.AskToSync(player.Id);
    }

    /// <summary>Hands out what nobody has claimed; a notice tells the player what it was.</summary>
    public void SendUnclaimed(Player player, EventPlan plan, Round round)
    {
        var goods = Pay(player, plan, round);
        if (goods.Count > 0)
        {
            notices.Tell(player.Id, Notices.Gift(goods.Select(static thing => thing.ToItem())), stays: true);
            push.AskToSync(player.Id);
        }
    }

    private List<Find> Pay(Player player, EventPlan plan, Round round)
    {
        var (steps, last) = Waiting(player, plan, round);
        var goods = chests.Exchange(player, steps.SelectMany(static step => step.Goods));
        if (goods.Count > 0)
        {
            entries.Enter(player, plan, round);
            entries.SetClaimed(player, plan, round, last);
            rewards.Give(player, goods);
            if (plan.Whole is not "")
            {
                witnesses.Tell(player.Id, new Feat.Achieved(plan.Whole));
            }
        }

        return goods;
    }
}
