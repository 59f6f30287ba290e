using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Tournaments;

namespace Orvex.LocalServer.ServerClash;

/// <summary>Now and then servers clash: what people do counts for their own. No truce holds in dangerous systems meanwhile.</summary>
internal sealed class Clashes(EventBook book, Calendar calendar, AccountBook accounts, Starbases starbases, StarMap map, ServerClock clock, StaticTables tables)
{
    private readonly int _suspendedFrom = tables.Get<StaticSyncPeaceShieldRulesResponse>().PeaceShieldRulesSpecs.SuspendSystemLevel;

    /// <summary>All that players see now: some are still to come or over already.</summary>
    public IEnumerable<(EventPlan Plan, Round Round)> Shown => ShownAt(clock.Now);

    /// <summary>The clash that is on.</summary>
    public (EventPlan Plan, Round Round)? Current => At(clock.Now);

    /// <summary>The clash that was on at a moment.</summary>
    public (EventPlan Plan, Round Round)? At(DateTime time) => ShownAt(time).Where(turn => turn.Round.IsOpen(time)).Select(static turn => ((EventPlan, Round)?)turn).FirstOrDefault();

    /// <summary>The truce of a station doesn't count now.</summary>
    public bool Suspends(string player) =>
        At(clock.Moment) != null && accounts.Find(player) is { } owner && map.Find(starbases.HomeSystem(owner)) is { } star && star.Level >= _suspendedFrom;

    private IEnumerable<(EventPlan Plan, Round Round)> ShownAt(DateTime time) =>
        book.All.Where(static plan => plan.IsClash).Select(plan => (plan, calendar.RoundOf(plan, time)!)).Where(static turn => turn.Item2 != null);
}
