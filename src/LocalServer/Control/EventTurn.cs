using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Tournaments;
using Calendar = Orvex.LocalServer.Tournaments.Calendar;

namespace Orvex.LocalServer.Control;

/// <summary>Begins and ends events out of turn, so that nobody has to wait for Monday.</summary>
internal sealed class EventTurn(EventBook book, Calendar calendar, Entries entries, Scorer scorer, Billboard billboard, EventBoard board, HoldWaits hold,
    Schedule.Timetable timetable, AccountBook accounts, ServerClock clock) : Command
{
    public override string Usage => "event [KEY | KEY begin FROM SECONDS | KEY points AMOUNT | KEY end] - lists the events that are on, or who is ahead in one, begins one in so many seconds for so long, gives points to whoever takes part, or ends it";

    public override string Run(ReadOnlySpan<string> words)
    {
        var first = accounts.People().FirstOrDefault();
        if (words.Length == 0)
        {
            return first == null ? "Nobody plays yet." : string.Join('\n', book.All.Select(plan => (Plan: plan, Round: calendar.RoundOf(plan, first))).Where(static turn => turn.Round != null)
                .Select(turn => Describe(turn.Plan, turn.Round!)));
        }

        var plan = book.Find(words[0]) ?? throw new FormatException();
        if (words.Length == 1)
        {
            return first != null && calendar.RoundOf(plan, first) is { } running
                ? string.Join('\n', board.Of(plan, running, first.Instance)
                    .Select(row => string.Create(CultureInfo.InvariantCulture, $"{row.Place} {row.Points} {accounts.Find(row.Id)?.Name ?? row.Id}")))
                : "It isn't on.";
        }

        if (words[1] == "begin")
        {
            var starts = clock.Now.AddSeconds(double.Parse(words[2], CultureInfo.InvariantCulture));
            return Describe(plan, calendar.Force(plan, starts, starts.AddSeconds(double.Parse(words[3], CultureInfo.InvariantCulture))));
        }

        var round = (first == null ? null : calendar.RoundOf(plan, first)) ?? throw new FormatException();
        switch (words[1])
        {
            case "points":
                var points = double.Parse(words[2], CultureInfo.InvariantCulture);
                accounts.People().ForEach(player => scorer.Add(player, plan, round, points));
                break;
            case "end":
                hold.Follow(accounts.People(), () => round = calendar.End(plan, round));
                if (timetable.IsPlanned<RoundExpires>(RoundExpires.Subject(plan, round)))
                {
                    timetable.Set<RoundExpires>(RoundExpires.Subject(plan, round), round.Expires);
                }

                accounts.People().ForEach(player => billboard.TellPoints(player, plan, round));
                break;
            default:
                throw new FormatException();
        }

        return Describe(plan, round);
    }

    private string Describe(EventPlan plan, Round round) => $"{plan.Key} {WireTime.Write(round.Starts)} to {WireTime.Write(round.Closes)}, shown until {WireTime.Write(round.Expires)}: "
        + string.Join(", ", entries.All(plan, round).Select(entry => string.Create(CultureInfo.InvariantCulture, $"{accounts.Find(entry.Player)?.Name} {entry.Points:0.#}")));
}
