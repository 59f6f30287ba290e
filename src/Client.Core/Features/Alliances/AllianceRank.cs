using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A member of an alliance, as its list of members shows them.</summary>
public class AllianceRank
{
    const long StandardAvatar = 1;

    public AllianceRank()
    {
    }

    public AllianceRank(AllianceRank rank) => UpdateFromRank(rank);

    public string UserId { get; set; } = "";
    public string Name { get; set; } = "";
    public long Avatar { get; set; } = StandardAvatar;
    public Cosmetic? AvatarItem { get; set; }
    public Cosmetic? FrameItem { get; set; }

    /// <summary>Where the list is a leaderboard.</summary>
    public long Position { get; set; }
    public int Level { get; set; }
    public long RankId { get; set; }

    /// <summary>0 leads the alliance, larger ones are lower; -1 for an unknown rank.</summary>
    public long Rank { get; set; }
    public ulong MilitaryMight { get; set; }
    public ulong BattleRating { get; set; }
    public long Contributions { get; set; }

    /// <summary>Each bit is one right.</summary>
    public int Permissions { get; set; }
    public DateTime CreatedAt { get; set; }
    public DateTime LastActivity { get; set; } = DateTime.MaxValue;
    public AllianceDiplomacyStatus AllianceDiplomacyStatus { get; set; }

    /// <summary>Everything but the avatar's number.</summary>
    public void UpdateFromRank(AllianceRank rank)
    {
        (UserId, Name, Avatar, AvatarItem, FrameItem) = (rank.UserId, rank.Name, StandardAvatar, rank.AvatarItem, rank.FrameItem);
        (Position, Level, RankId, Rank, Permissions) = (rank.Position, rank.Level, rank.RankId, rank.Rank, rank.Permissions);
        (MilitaryMight, BattleRating, Contributions) = (rank.MilitaryMight, rank.BattleRating, rank.Contributions);
        (CreatedAt, LastActivity, AllianceDiplomacyStatus) = (rank.CreatedAt, rank.LastActivity, rank.AllianceDiplomacyStatus);
    }

    /// <summary>Takes over what is known: either may be null.</summary>
    public void UpdateFromUserProfile(UserProfile? userProfile, AllianceMember? member)
    {
        if (userProfile != null)
        {
            (UserId, Name, Avatar, AvatarItem, FrameItem) = (userProfile.UserId, userProfile.Name, userProfile.AvatarId, userProfile.AvatarItem, userProfile.FrameItem);
            (Level, MilitaryMight, BattleRating) = ((int)userProfile.Level, userProfile.MilitaryMight, userProfile.BattleRating);
            AllianceDiplomacyStatus = userProfile.Alliance?.DiplomacyStatus ?? AllianceDiplomacyStatus.Neutral;
        }

        if (member != null)
            (RankId, CreatedAt) = (member.Rank, member.CreatedAt);
    }
}
