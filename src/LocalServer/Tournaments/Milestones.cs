using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Tells who has reached all that an event pays for.</summary>
internal sealed class Milestones(EventBook book, Calendar calendar, EventBoard board)
{
    /// <summary>When the running round ends, for whoever has; otherwise null.</summary>
    public Round? Reached(Player player, string key) =>
        book.Find(key) is { IsRace: false, Steps: [.., var last] } plan && calendar.RoundOf(plan, player) is { } round && board.RowOf(player, plan, round).Points >= last.To ? round : null;
}
