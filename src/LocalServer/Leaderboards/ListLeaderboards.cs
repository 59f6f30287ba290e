using System;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Tournaments;

namespace Orvex.LocalServer.Leaderboards;

/// <summary>All lists, each with the first three and how the player stands.</summary>
[Route("GET /contents/v1/products/orvex/event/leaderboard/{home}/{account}")]
internal sealed class ListLeaderboards(Platform platform, AccountBook accounts, Rankings rankings) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var player = accounts.Find(call.Path["account"])!;
        var census = rankings.Count(player.Home);
        return Record(EntityGroup.Types.Type.LeaderboardsModel, new Messages.Platform.Events
        {
            // The client looks for them where events without a category are.
            Categories = { (int)EventCategories.Standard },
            Tournaments = { rankings.All.Select(list => Describe(player, list, census)) },
        });
    }

    private EventModel Describe(Player player, Leaderboard list, Rankings.Census census)
    {
        var rows = rankings.Of(list, census);
        var now = Platform.Clock.Now;
        var month = new DateTime(now.Year, now.Month, 1, 0, 0, 0, DateTimeKind.Utc);
        var (starts, ends) = (Timestamp.FromDateTime(month), Timestamp.FromDateTime(month.AddMonths(1)));
        return new EventModel
        {
            ConfigId = list.Key,
            Source = list.IsForAlliances ? Billboard.ForAlliances : Billboard.ForPlayers,
            GroupName = list.Group,
            Schedule = new EventSchedule { Term = "monthly", RoundNumber = now.Year * 12 + now.Month, Announce = starts, Start = starts, Display = ends, End = ends, NextStart = ends },
            MetaData = new EventMetadata { IsAutoRegister = true },
            EntryData = new EventEntryData { IsRegistered = true, LastClaimedRewardIndex = -1 },
            Ranking = Billboard.Row(rankings.RowOf(player, list, rows)),
            Ranks = { rows.Take(3).Select(Billboard.Row) },
        };
    }
}
