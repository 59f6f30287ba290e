using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Leaderboards;

/// <summary>Leads to the lists of players or of alliances.</summary>
public class LeaderboardListDirector : LeaderboardDirector
{
    [Stored] TournamentSource _leaderboardType;
    [Stored] TournamentTerm _term = TournamentTerm.Monthly;

    /// <summary>Null until the lists had to be asked for.</summary>
    Action<bool>? _onAnswer;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        base.InitializeLocalContext(storage);
        (_leaderboardContext.SelectedTabIndex, _leaderboardContext.ActiveRankList) = ((int)_leaderboardType, ParticipantList.None);
        return _leaderboardContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        Hear(ref LeaderboardEvents.OnLeaderboardDataUpdate, OnListsArrived);
        Hear(ref LeaderboardEvents.OnLeaderboardDataFailed, OnListsFailed);
        if (_leaderboardContext.LeaderboardList is not { Count: > 0 })
        {
            _onAnswer = _leaderboardContext.BeginFetch();
            LeaderboardManager.Instance.FetchLists();
        }

        return true;
    }

    protected override void FillList()
    {
        LeaderboardManager.Instance.TryGetLeaderboards(_leaderboardType, _term, out var leaderboards);
        List<ILeaderboard> shown = [];
        LeaderboardManager.GetLeaderboardsExcludingFilter(leaderboards, TournamentGroupName.AllianceBankContribution, ref shown);
        _leaderboardContext.LeaderboardList = shown;
        _leaderboardContext.UpdateInfoPopupDetails(shown);
    }

    void OnListsArrived()
    {
        _onAnswer?.Invoke(false);
        FillList();
    }

    void OnListsFailed() => _onAnswer?.Invoke(true);
}
