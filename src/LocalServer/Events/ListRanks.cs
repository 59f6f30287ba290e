/*
 * Cuts a page out of an event's ranking and adds the player's own row if he has a place outside
 * it. With start 50 and count 200 it holds places 51 to 150, and a player at place 173 follows as
 * row 101.
 */
using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Events;

/// <summary>The best of an event, and behind them the player's own row when he isn't among them.</summary>
[Route("GET /contents/v1/products/orvex/event/rankings/{home}/{event}")]
internal sealed class ListRanks(Platform platform, AccountBook accounts, EventBook book, Calendar calendar, EventBoard board) : EventHandler(platform, accounts, book, calendar)
{
    private const int Most = 100;

    protected override Reply Handle(Call call, Player player, EventPlan plan, Round round)
    {
        var rows = board.Of(plan, round, player.Instance);
        var page = rows.Skip(Number("start")).Take(Math.Min(Most, Number("count"))).ToList();
        // RowOf ranks anew, so its row must equal the one in the page by value, or he would appear
        // twice.
        if (board.RowOf(player, plan, round) is { Place: > 0 } own && !page.Contains(own))
        {
            page.Add(own);
        }

        return Record(EntityGroup.Types.Type.EventRanking, new EventRanking { ConfigId = plan.Key, Ranks = { page.Select(Billboard.Row) } });

        // Accepts digits only; a sign, a blank or a missing value gives 0, so neither number is
        // negative.
        int Number(string name) => int.TryParse(call.Query(name), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
