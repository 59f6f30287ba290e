using System.Globalization;

namespace Vantro.OrvexPlatform.Models;

/// <summary>Which part of a ranking is asked for.</summary>
public enum RankingFetchType
{
    Unknown, TopPlayers, PeerPlayers, AllianceMembers
}

/// <summary>Some rows of the ranking of an event.</summary>
public sealed partial class EventRanking
{
    public long Id => TwoLaneHash.Of(ConfigId);
    public RankingFetchType FetchType { get; private set; }

    /// <summary>Whoever has asked for it knows better what it is.</summary>
    public void OverrideFetchType(RankingFetchType fetchType) => FetchType = fetchType;

    partial void OnMergeFrom(EventRanking other) =>
        FetchType = Ranks.Count == 0 ? RankingFetchType.Unknown : Ranks[0].Position == 1 ? RankingFetchType.TopPlayers : RankingFetchType.PeerPlayers;
}

/// <summary>A row, joined with the profile of the player or the alliance in it. Its buttons show that profile or open a talk.</summary>
public sealed partial class EventRank : IParticipant, IActionData
{
    bool _isOwnAlliance;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public UserProfile? UserProfile { get; private set; }
    public AllianceProfile? AllianceProfile { get; set; }
    public double ScoreDelta { get; set; }
    public string ScoreToString => ScoreDouble.ToString("n0", CultureInfo.CurrentCulture);
    public string Name => UserProfile?.Name ?? AllianceProfile?.Name ?? "";
    public string AllianceTag => UserProfile?.Tag ?? AllianceProfile?.Tag ?? "";
    public long Icon => UserProfile?.AvatarId ?? AllianceProfile?.Emblem ?? -1;
    public bool IsLocal => UserProfile?.IsLocalPlayer ?? _isOwnAlliance;
    public bool IsAllied => UserProfile != null ? UserProfile is { HasAlliance: true, Alliance.OwnAlliance: true } : IsLocal;

    float IParticipant.Score => (float)ScoreDouble;
    public ActionTypeMask SupportedActions => (ActionTypeMask)ActionType.Chat + ActionType.View;
    public ActionTypeMask EnabledActions => default;
    public Domain Domain => Domain.Chat;
    long IActionData.Id => 0;

    public ActionStatus GetActionStatus(ActionType type) =>
        type == ActionType.View ? ActionStatus.Ready
        : type != ActionType.Chat || UserProfile == null ? ActionStatus.Unsupported
        : UserProfile.IsMuted ? ActionStatus.Disabled : ActionStatus.Ready;

    public void MergeFrom(UserProfile? profile) => (UserProfile, AllianceProfile, _isOwnAlliance) = (profile, null, false);

    /// <param name="isOwn">It is the player's row. The alliance's list of members may come only later.</param>
    public void MergeFrom(AllianceProfile? profile, bool isOwn) => (UserProfile, AllianceProfile, _isOwnAlliance) = (null, profile, isOwn);

    /// <summary>Nothing is news, too: who fell off the list has no place, and who has left an alliance no row.</summary>
    partial void OnMergeFrom(EventRank other)
    {
        if (ScoreDouble != other.ScoreDouble)
            ScoreDelta = other.ScoreDouble - ScoreDouble;
        (Id, Position, ScoreDouble, Rank, Delta) = (other.Id, other.Position, other.ScoreDouble, other.Rank, other.Delta);
    }
}
