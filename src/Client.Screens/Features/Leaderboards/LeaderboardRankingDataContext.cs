using System;

namespace Vantro.Orvex.Leaderboards;

/// <summary>Somebody in a list that has an order, and what the row shows of them.</summary>
public class LeaderboardRankingDataContext
{
    const double OnlineMinutes = 2;

    FrameAndAvatarContext? _frameAndAvatarContext;

    /// <summary>Describes a member of an alliance. When members were last seen is told to those only who may invite others.</summary>
    public LeaderboardRankingDataContext(AllianceRank rank)
    {
        ShouldShowAllianceMemberRank = true;
        (UserId, Position, PlayerName, PlayerAvatar) = (rank.UserId, (int)rank.Position, rank.Name, rank.Avatar);
        (RankId, Rank, AllianceDiplomacyStatus, Score) = (rank.RankId, rank.Rank, rank.AllianceDiplomacyStatus, (ulong)Math.Max(0, rank.Contributions));
        (AvatarItem, FrameItem) = (rank.AvatarItem, rank.FrameItem);
        LastActivity = LocalPlayer.May(AlliancePermission.AddUser) ? rank.LastActivity : DateTime.MaxValue;
    }

    public bool ShouldShowAllianceTag { get; set; }
    public bool ShouldShowAllianceMemberRank { get; set; }
    public bool ShouldShowRankChange { get; set; }
    public bool ShouldShowScore { get; set; } = true;
    public bool ShouldShowNameAndLevel { get; set; }

    public string? UserId { get; set; }
    public string? PlayerName { get; set; }
    public int PlayerLevel { get; set; }

    /// <summary>The place, from 1 on; below it nobody knows.</summary>
    public int Position { get; set; }

    /// <summary>The places are a ranking by the score that the rows show.</summary>
    public bool IsRanking { get; set; } = true;
    public long PlayerAvatar { get; set; }

    /// <summary>The largest time there is when nobody knows.</summary>
    public DateTime LastActivity { get; set; } = DateTime.MaxValue;
    public AllianceDiplomacyStatus AllianceDiplomacyStatus { get; set; }
    public string? AllianceTag { get; set; }
    public long AllianceEmblem { get; set; }

    /// <summary>The rank in the alliance: 0 leads it.</summary>
    public long Rank { get; set; }
    public long RankId { get; set; }
    public ulong Score { get; set; }

    /// <summary>Above 0 after a rise.</summary>
    public int RankChangeAmount { get; set; }
    public bool IsSelf { get; set; }

    public Action? OnButtonClicked { get; set; }
    public Action<LeaderboardRankingWidget>? OnManageButtonClicked { get; set; }
    public Action<LeaderboardRankingWidget>? OnProfileAndChatButtonClicked { get; set; }

    public Cosmetic? AvatarItem { get => _frameAndAvatarContext?.AvatarItem; set => Portrait.AvatarItem = value; }
    public Cosmetic? FrameItem { get => _frameAndAvatarContext?.FrameItem; set => Portrait.FrameItem = value; }
    public FrameAndAvatarContext Portrait => _frameAndAvatarContext ??= new FrameAndAvatarContext(true, null, null, CosmeticType.Unknown);

    public bool HasLastActivity => LastActivity != DateTime.MaxValue;
    public TimeSpan TimeSinceLastActivity => DateTimeUtils.UtcNow - LastActivity;
    public bool IsOnline => IsSelf || TimeSinceLastActivity.TotalMinutes < OnlineMinutes;

    public LeaderboardRankingDataContext ShallowCopy() => (LeaderboardRankingDataContext)MemberwiseClone();
}
