namespace Vantro.Orvex.Leaderboards;

/// <summary>Which part of a ranking is shown. Numbered like <see cref="OrvexPlatform.Models.RankingFetchType"/>, by which it is fetched.</summary>
public enum ParticipantList
{
    None, TopRanks,

    /// <summary>Those around the player.</summary>
    PeerRanks,

    /// <summary>Those of his alliance.</summary>
    AllianceMember
}
