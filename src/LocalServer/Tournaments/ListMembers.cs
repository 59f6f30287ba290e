using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Leaderboards;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Tournaments;

/// <summary>How the members of one alliance stand among themselves, in an event or in a leaderboard.</summary>
[Route("GET /contents/v1/products/orvex/event/rankings/by_group/{home}/{event}/{alliance}")]
internal sealed class ListMembers(Platform platform, AccountBook accounts, EventBook book, Calendar calendar, EventBoard board, Rankings rankings) : EventHandler(platform, accounts, book, calendar)
{
    protected override Reply Handle(Call call, Player player, EventPlan plan, Round round) =>
        Record(EntityGroup.Types.Type.EventRanking, Billboard.Ranking(plan.Key, board.MembersOf(plan, round, player.Home, AllianceIn(call))));

    protected override Reply HandleOther(Call call, Player player) => rankings.Find(call.Path["event"]) is { } list
        ? Record(EntityGroup.Types.Type.LeaderboardRanking, Billboard.Ranking(list.Key, rankings.MembersOf(list, player.Home, AllianceIn(call)))) : base.HandleOther(call, player);

    private static long AllianceIn(Call call) => long.TryParse(call.Path["alliance"], CultureInfo.InvariantCulture, out var alliance) ? alliance : 0;
}
