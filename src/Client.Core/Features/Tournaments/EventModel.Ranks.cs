using System;
using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

/// <summary>Who else takes part, and how the player's own points move.</summary>
public sealed partial class EventModel
{
    /// <summary>Points that differ by less are the same.</summary>
    const float Tolerance = 0.1f;

    readonly List<IParticipant> _topRanks = [];
    readonly List<IParticipant> _peerRanks = [];
    readonly List<IParticipant> _allianceMemberRanks = [];
    readonly EventRank?[] _localRows = new EventRank?[(int)RankingFetchType.AllianceMembers + 1];
    IParticipant? _topPlayer;
    IReadOnlyList<EventRank> _leaders = [];

    public IParticipant? LocalPlayer { get => Ranking; set => Ranking = value as EventRank; }
    public IParticipant? TopPlayer => _topPlayer;
    public IReadOnlyList<IParticipant> Leaders => _leaders;
    public IReadOnlyList<IParticipant> TopRanks => _topRanks;
    public IReadOnlyList<IParticipant> PeerRanks => _peerRanks;
    public IReadOnlyList<IParticipant> AllianceMemberRanks => _allianceMemberRanks;
    public bool HasScoreChanged { get; set; }
    public DateTime ScoreModifiedTime { get; private set; }

    /// <summary>The player's row in the last list of a kind, if it stands there.</summary>
    public EventRank? GetSpecificLocalPlayer(RankingFetchType kind) => _localRows[(int)kind];

    /// <summary>Takes in rows whose profiles are known already.</summary>
    internal void MergeFrom(EventRanking page)
    {
        if (page.Id != Id)
        {
            Debug.LogError("[EVENT] Trying to merge ranking data of a different event.");
            return;
        }

        var (rows, flag) = page.FetchType switch
        {
            RankingFetchType.TopPlayers => (_topRanks, DirtyFlagsConsts.PARTICIPANT_LIST),
            RankingFetchType.PeerPlayers => (_peerRanks, DirtyFlagsConsts.PEER_LIST),
            RankingFetchType.AllianceMembers => (_allianceMemberRanks, DirtyFlagsConsts.ALLIANCE_MEMBER_LIST),
            _ => (null, 0)
        };
        if (rows == null)
        {
            Debug.LogError("[EVENT] Invalid ranking data.");
            return;
        }

        rows.Clear();
        _localRows[(int)page.FetchType] = null;
        foreach (var row in page.Ranks)
        {
            var isOwn = IsOwn(row, page.FetchType);
            if (row.AllianceProfile is { } alliance)
                row.MergeFrom(alliance, isOwn);
            if (isOwn)
            {
                _localRows[(int)page.FetchType] = row;
                if (page.FetchType != RankingFetchType.AllianceMembers)
                    (Ranking ??= new EventRank()).MergeFrom(row);
            }

            rows.Add(row);
            if (row.Position == 1 && page.FetchType != RankingFetchType.AllianceMembers)
            {
                _topPlayer = row;
                flag |= DirtyFlagsConsts.TOP_PLAYER;
            }
        }

        UpdateScores();
        DirtyFlagsObservable.SetFlag(flag);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>The player's points have changed. Word that is older than what is known changes nothing.</summary>
    internal void MergeFrom(EventNotification update)
    {
        if (update.ConfigId != ConfigId || update.PlayerRank is not { } row || update.Modified?.ToDateTime() is not { } time)
            return;
        if (ScoreModifiedTime > time || (ScoreModifiedTime == time && Ranking != null && Ranking.ScoreDouble >= row.ScoreDouble))
            return;

        ScoreModifiedTime = time;
        if (update.EntryData != null)
            (EntryData ??= new EventEntryData()).MergeFrom(update.EntryData);

        if (Ranking == null)
            (Ranking, HasScoreChanged) = (row, true);
        else
        {
            // Whoever has joined an alliance stands in its row, with all that it has.
            var (gain, isSameRow) = (row.ScoreDouble - Ranking.ScoreDouble, row.Id == Ranking.Id);
            HasScoreChanged |= Math.Abs(gain) > Tolerance;
            Ranking.MergeFrom(row);
            Ranking.ScoreDelta = isSameRow ? gain : 0;
        }

        SetClaimable(CanClaim && !IsAutoReward);
        HasBecomeClaimable |= IsRewardClaimable && HasReachedStep;
        UpdateScores();
    }

    /// <summary>The server knows for which alliance or server the player has gathered points. By now that may be a former one.</summary>
    bool IsOwn(EventRank row, RankingFetchType kind) =>
        kind != RankingFetchType.AllianceMembers && (ParticipationType == TournamentSource.Server || IsAllianceParticipation && IsMilestoneProgression) && Ranking is { Id.Length: > 0 }
            ? row.Id == Ranking.Id : row.IsLocal;

    internal void ForgetMembers()
    {
        if (_allianceMemberRanks.Count == 0)
            return;

        _allianceMemberRanks.Clear();
        _localRows[(int)RankingFetchType.AllianceMembers] = null;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ALLIANCE_MEMBER_LIST);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>What was known of the last round says nothing about the next.</summary>
    internal void BeginRound()
    {
        (Ranking, _topPlayer, _leaders, HasScoreChanged, _isClosed) = (null, null, [], false, false);
        _topRanks.Clear();
        _peerRanks.Clear();
        _allianceMemberRanks.Clear();
        Array.Clear(_localRows);
        if (Schedule != null)
            Schedule.CurrentState = TournamentState.Waiting;
    }
}
