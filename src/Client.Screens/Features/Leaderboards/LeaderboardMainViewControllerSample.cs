using System.Linq;

namespace Vantro.Orvex.Leaderboards;

/// <summary>A hundred players, and the local one far behind them.</summary>
public sealed class LeaderboardMainViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var best = new EventModel { ConfigId = "hostiles_beaten", Source = "generic::player", GroupName = "prey", Ranking = new EventRank { Position = 137, Rank = 137, ScoreDouble = 4, Delta = 12 } };
        best.Ranking.MergeFrom(LocalPlayer.Profile);
        var rows = new EventRanking { ConfigId = best.ConfigId, Ranks = { Enumerable.Range(1, 100).Select(Row) } };
        rows.OverrideFetchType(RankingFetchType.TopPlayers);
        best.MergeFrom(rows);

        var context = LeaderboardManager.Instance.GetSharedContext();
        (context.SelectedTabIndex, context.LeaderboardList, context.SelectedLeaderboard, context.ActiveRankList) = (0, [best], best, ParticipantList.TopRanks);
        return context;
    }

    static EventRank Row(int place)
    {
        var portraits = SpecManager.Instance.GetCosmetics()!.Where(static cosmetic => cosmetic.Type == CosmeticType.Avatar).ToList();
        var frame = SpecManager.Instance.GetCosmetics()!.First(static cosmetic => cosmetic.Type == CosmeticType.Frame);
        var player = new UserProfile { UserId = $"sample_{place}", Name = $"Commander {place}", Level = 50 - place / 3, ProfileType = UserProfileDataType.OtherPlayer };
        player.SetAvatarAndFrame(portraits[place % portraits.Count], frame);
        player.SetFetchStatus(DataStatus.Done);
        var row = new EventRank { Id = player.UserId, Position = place, Rank = place, ScoreDouble = 1_234_567 / place, Delta = place % 7 - 3 };
        row.MergeFrom(player);
        return row;
    }
}
