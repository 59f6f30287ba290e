using System;

namespace Vantro.Orvex.Tournaments;

/// <summary>Leads to the whole ranking of an event, which the change brings. The way back leads to the same one.</summary>
public class TournamentLeaderboardDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = LeaderboardManager.Instance.GetSharedContext();
        if ((storage.LastTriggerArgs ?? storage.GetState(MySectionId)) is not ITournament tournament)
            return context;

        storage.SetState(MySectionId, tournament);
        (context.ActiveRankList, context.SelectedLeaderboard) = (context.FirstPartOf(tournament), tournament);

        // The event itself tells when its rows have come. Before all answers are there, nobody knows that it has none.
        var alliance = LocalPlayer.AllianceId;
        var onAnswer = context.BeginFetch(alliance == 0 ? 1 : 2);
        Ask(callbacks => TournamentManager.Instance.RequestTournamentRanks(tournament.EventId, callbacks));
        if (alliance != 0)
            Ask(callbacks => TournamentManager.Instance.RequestAllianceTournamentRanks(tournament.EventId, alliance, callbacks));
        return context;

        void Ask(Func<CallbackContainer<ITournament>, bool> request)
        {
            if (!request(new CallbackContainer<ITournament>(_ => onAnswer(false), _ => onAnswer(true), CallbackErrorHandling.LeaveAllToCaller)))
                onAnswer(false);
        }
    }
}
