using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Leaderboards;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>Leads to the whole ranking of an event, which the change brings. Who comes back finds the one that he left.</summary>
public class TournamentLeaderboardDirector : SectionDirectorLoadAndShow
{
    [Stored] LeaderboardLocaleSettings _leaderboardLocaleSettings = null!;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = LeaderboardManager.Instance.GetSharedContext();
        if ((storage.LastTriggerArgs ?? storage.GetState(MySectionId)) is not ITournament tournament)
            return context;

        storage.SetState(MySectionId, tournament);
        (context.SelectedLeaderboard, context.ActiveRankList) = (tournament, ParticipantList.TopRanks);
        context.SetupTitle(new LocaleTextContext(_leaderboardLocaleSettings.LeaderboardTitleTemplateContext) { IdentifierParameters = [tournament.ConfigId] }, _leaderboardLocaleSettings.DescriptionInfoContext);

        // The event itself tells when its rows have come.
        context.IsUnreachable = false;
        var callbacks = new CallbackContainer<ITournament>(null, _ => context.IsUnreachable = true, CallbackErrorHandling.LeaveAllToCaller);
        TournamentManager.Instance.RequestTournamentRanks(tournament.EventId, callbacks);
        if (AllianceManager.Instance.GetLocalAllianceProfileId() is var alliance and not 0)
            TournamentManager.Instance.RequestAllianceTournamentRanks(tournament.EventId, alliance, callbacks);
        return context;
    }
}
