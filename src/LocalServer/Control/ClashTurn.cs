/*
 * Begins or ends a clash of servers by hand and reports its standing. Both actions set the closing
 * time of a round through Visits; the report then reads the current clash anew, so it shows the
 * time just set.
 */
using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.ServerClash;
using Orvex.LocalServer.Tournaments;

namespace Orvex.LocalServer.Control;

internal sealed class ClashTurn(Clashes clashes, Visits visits, EventBook book, EventBoard board, AccountBook accounts, ServerClock clock) : Command
{
    private const double Length = 900;
    private const double Rest = 60;

    public override string Usage => "clash [begin [SECONDS] | end [SECONDS]] - tells how the clash of servers stands, begins one for so long, or ends it in so many seconds (a minute)";

    public override string Run(ReadOnlySpan<string> words)
    {
        // Null stands for no number, since the default depends on the action: 900 seconds for a
        // beginning, 60 for an end.
        var seconds = words.Length > 1 ? double.Parse(words[1], CultureInfo.InvariantCulture) : (double?)null;
        switch (words.Length > 0 ? words[0] : "")
        {
            case "begin":
                visits.Start(book.All.First(static plan => plan.IsClash), clock.Now.AddSeconds(seconds ?? Length));
                break;
            // Without a clash this case doesn't apply, nor does the one below, so "end" then just
            // reports that no servers clash.
            case "end" when clashes.Current is { } clash:
                visits.Change(clash.Plan, clash.Round, clock.Now.AddSeconds(seconds ?? Rest));
                break;
            case not ("" or "end"):
                throw new FormatException();
        }

        // Homes are made distinct first, then rows, because the boards of several homes can hold
        // the same server.
        return clashes.Current is not { } current ? "No servers clash now."
            : $"until {WireTime.Write(current.Round.Closes)}: " + string.Join(", ", accounts.People().Select(static player => player.Home).Distinct()
                .SelectMany(home => board.Of(current.Plan, current.Round, home)).Distinct()
                .Select(row => string.Create(CultureInfo.InvariantCulture, $"server {row.Id} has {row.Points}")));
    }
}
