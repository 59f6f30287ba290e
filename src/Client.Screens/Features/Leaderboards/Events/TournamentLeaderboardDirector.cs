using System;
using Vantro.Client.CarouselPosition;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Leaderboards;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>Leads to the whole ranking of an event, which the change brings. The way back leads to the same one.</summary>
public class TournamentLeaderboardDirector : SectionDirectorLoadAndShow
{
    [Stored] LeaderboardLocaleSettings _leaderboardLocaleSettings = null!;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = LeaderboardManager.Instance.GetSharedContext();
        if ((storage.LastTriggerArgs ?? storage.GetState(MySectionId)) is not ITournament tournament)
            return context;

        // The way back from a player's page leads to the place in the list, another event begins with the first.
        if ((context.SelectedLeaderboard as ITournament)?.EventId != tournament.EventId)
            CarouselIndexPositionManager.Instance.ClearCarouselIndexPosition(CarouselId.Leaderboards);

        storage.SetState(MySectionId, tournament);
        (context.SelectedLeaderboard, context.ActiveRankList) = (tournament, ParticipantList.TopRanks);
        context.SetupTitle(new LocaleTextContext(_leaderboardLocaleSettings.LeaderboardTitleTemplateContext) { IdentifierParameters = [tournament.ConfigId] },
            _leaderboardLocaleSettings.DescriptionInfoContext);

        // The event itself tells when its rows have come. Before all answers are there, nobody knows that it has none.
        var awaited = 0;
        context.IsUnreachable = false;
        Ask(callbacks => TournamentManager.Instance.RequestTournamentRanks(tournament.EventId, callbacks));
        if (LocalPlayer.AllianceId is var alliance and not 0)
            Ask(callbacks => TournamentManager.Instance.RequestAllianceTournamentRanks(tournament.EventId, alliance, callbacks));
        return context;

        void Ask(Func<CallbackContainer<ITournament>, bool> request)
        {
            context.IsFetching = ++awaited > 0;
            if (!request(new CallbackContainer<ITournament>(_ => End(false), _ => End(true), CallbackErrorHandling.LeaveAllToCaller)))
                End(false);
        }

        void End(bool hasFailed)
        {
            context.IsUnreachable |= hasFailed;
            context.IsFetching = --awaited > 0;
        }
    }
}
