using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Inventory;

/// <summary>A player's boost is over. The subject is the buff and, after a space, the player.</summary>
internal sealed class BoostEnds(Boosts boosts, AccountBook accounts, GamePush push) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        var words = subject.Text.Split(' ', 2);
        if (accounts.Find(words[1]) is { } player)
        {
            boosts.End(player, long.Parse(words[0], CultureInfo.InvariantCulture));
            push.AskToSync(player.Id);
        }
    }
}
