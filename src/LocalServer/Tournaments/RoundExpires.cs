using System;
using System.Collections.Generic;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Tournaments;

/// <summary>A round of an event is shown no more: players get what they have won and not claimed, and the points are forgotten.</summary>
internal sealed class RoundExpires(EventBook book, Calendar calendar, Entries entries, Prizes prizes, AccountBook accounts, ResourceStock stock, Timetable timetable) : IDue
{
    public static string Subject(EventPlan plan, Round round) => string.Create(CultureInfo.InvariantCulture, $"{plan.Key} {round.Number}");

    public void FallDue(Subject subject, DateTime due)
    {
        var words = subject.Text.Split(' ');
        if (book.Find(words[0]) is not { } plan)
        {
            return;
        }

        var round = calendar.Find(plan, int.Parse(words[1], CultureInfo.InvariantCulture));
        if (due < round.Expires)
        {
            // Some last for a hundred years, and at each start the timetable takes such a time for a damaged one.
            timetable.Set<RoundExpires>(subject, round.Expires);
            return;
        }

        foreach (var entry in entries.All(plan, round))
        {
            if (accounts.Find(entry.Player) is { } player)
            {
                prizes.SendUnclaimed(player, plan, round);
                if (plan.Pass != 0)
                {
                    // The next season asks for another one.
                    stock.TryPay(player, new Dictionary<long, long> { [plan.Pass] = stock.Of(player).GetValueOrDefault(plan.Pass) });
                }
            }
        }

        entries.Forget(plan, round);
    }
}
