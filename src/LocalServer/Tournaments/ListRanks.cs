using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Leaderboards;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Lists the best of an event, and behind them the player's own row when it isn't among them; or a part of a leaderboard.</summary>
[Route("GET /contents/v1/products/orvex/event/rankings/{home}/{event}")]
internal sealed class ListRanks(Platform platform, AccountBook accounts, EventBook book, Calendar calendar, EventBoard board, Entries entries,
    Rankings rankings) : EventHandler(platform, accounts, book, calendar)
{
    private const int Most = 100;

    protected override Reply Handle(Call call, Player player, EventPlan plan, Round round)
    {
        var page = PageOf(call, board.Of(plan, round, player.Home));
        if (plan.IsClash)
        {
            // What a player does for a server has no place.
            page.Add(new Standing(player.Id, player.Home, 0, Math.Floor(entries.Find(player, plan, round)?.Points ?? 0)));
        }
        else if (board.RowOf(player, plan, round) is { Place: > 0 } own && !page.Contains(own))
        {
            page.Add(own);
        }

        return Record(EntityGroup.Types.Type.EventRanking, Billboard.Ranking(plan.Key, page));
    }

    protected override Reply HandleOther(Call call, Player player) => rankings.Find(call.Path["event"]) is { } list
        ? Record(EntityGroup.Types.Type.LeaderboardRanking, Billboard.Ranking(list.Key, PageOf(call, rankings.Of(list, rankings.Count(player.Home))))) : base.HandleOther(call, player);

    private static List<Standing> PageOf(Call call, List<Standing> rows)
    {
        return rows.Skip(Number("start")).Take(Math.Min(Most, Number("count"))).ToList();

        int Number(string name) => int.TryParse(call.Query(name), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
