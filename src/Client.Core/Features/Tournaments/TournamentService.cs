using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexPlatform.Services;

/// <summary>The events that the platform runs.</summary>
public class TournamentService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>Whether two servers are at war.</summary>
    [NotBuilt] public bool IsServerClashEventActive() => false;

    [NotBuilt] public void StartTournamentFetch() { }
    [NotBuilt] public void StopTournamentFetch() { }
    [NotBuilt] public void ScheduleFetchForGroup(EventFetchGroupName groupName, float secondsFromNow) { }
    [NotBuilt] public bool FetchTournaments(EventCategoriesMask categories, CallbackContainer<IList<EventModel>> callbacks) => false;

    [NotBuilt]
    public bool TryGetCategory(EventCategories category, [NotNullWhen(true)] out IList<EventModel>? events)
    {
        events = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetEvent(long id, [NotNullWhen(true)] out EventModel? model)
    {
        model = null;
        return false;
    }

    [NotBuilt] public void JoinTournament(ITournament tournament, CallbackContainer<ITournament> callbacks) { }
    [NotBuilt] public void ClaimTournamentReward(ITournament tournament, CallbackContainer<int> callbacks) { }
    [NotBuilt] public bool RequestTournamentRanks(long id, CallbackContainer<ITournament> callbacks) => false;
    [NotBuilt] public bool RequestTournamentAllianceRanks(long eventId, long allianceId, CallbackContainer<ITournament> callbacks) => false;
    [NotBuilt] public void ClearNewFlags() { }
}
