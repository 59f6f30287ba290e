namespace Vantro.Orvex.Leaderboards;

/// <summary>Which part of a ranking is shown. Numbered like <see cref="OrvexPlatform.Models.RankingFetchType"/>, by which it is fetched.</summary>
public enum ParticipantList
{
    None, TopRanks,

    /// <summary>The ranks around the player's own.</summary>
    PeerRanks,

    /// <summary>The members of one alliance.</summary>
    AllianceMember
}
