using Vantro.Client.Sections;
using Vantro.OrvexPlatform.Models;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Leaderboards;

/// <summary>Leads to one list, which the change brings. The way back leads to the same one.</summary>
public class LeaderboardShowcaseDirector : LeaderboardDirector
{
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        base.InitializeLocalContext(storage);
        if ((storage.LastTriggerArgs ?? storage.GetState(MySectionId) ?? _leaderboardContext.SelectedLeaderboard) is not ILeaderboard leaderboard)
            return _leaderboardContext;

        storage.SetState(MySectionId, leaderboard);
        // The screen hears of all of it at once.
        _leaderboardContext.DirtyFlagsObservable.EnableImmediateMode = false;
        (_leaderboardContext.SelectedTabIndex, _leaderboardContext.SelectedLeaderboard, _leaderboardContext.ActiveRankList) = ((int)leaderboard.ParticipationType,
            leaderboard, ParticipantList.TopRanks);
        _leaderboardContext.DirtyFlagsObservable.EnableImmediateMode = true;
        LeaderboardManager.Instance.FetchLeaderboardRank(leaderboard);
        return _leaderboardContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        _leaderboardContext.IsPreparingData = false;
        return true;
    }
}
