using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>Keeps the events up to date while somebody plays, and tells screens what they need of them.</summary>
public class TournamentManager : MonoSingleton<TournamentManager>
{
    CachedService<TournamentService> _tournamentServiceCache;

    /// <summary>Two servers fight each other.</summary>
    [NotBuilt]
    public bool IsServerClashEventActive() => false;

    /// <summary>What the events that the player has joined ask to mark on the map.</summary>
    public IList<EventHighlights> GetJoinedHighlights() => _tournamentServiceCache.Service?.GetActiveHighlights() ?? [];

    protected override void Initialize()
    {
        base.Initialize();
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
    }

    protected override void OnDestroyed()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        base.OnDestroyed();
    }

    void OnGameSessionStarted() => _tournamentServiceCache.Service?.StartTournamentFetch();

    /// <summary>The picture of the event that marks a system.</summary>
    [NotBuilt]
    public bool TryGetEventCalloutImageIdForGalaxyNode(long nodeId, out IdRefs? image)
    {
        image = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetTournaments(EventCategories category, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetTournaments(EventCategories[] categories, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = null;
        return false;
    }

    [NotBuilt] public bool HasTournaments(EventCategories[] categories) => false;

    [NotBuilt]
    public bool TryGetClaimableRewardTournaments(EventCategories category, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetEventModel(long id, [NotNullWhen(true)] out EventModel? model)
    {
        model = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetTournament(long id, [NotNullWhen(true)] out ITournament? tournament)
    {
        tournament = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetDailies(EventCategories category, [NotNullWhen(true)] out IList<IMission>? dailies, bool excludeClosed)
    {
        dailies = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetDaily(long id, [NotNullWhen(true)] out IMission? daily)
    {
        daily = null;
        return false;
    }

    [NotBuilt] public bool HasEventsOfParticipationType(EventCategories category, TournamentSource source) => false;
    [NotBuilt] public ITournament? GetFirstClaimableEvent(EventCategories[] categories) => null;
    [NotBuilt] public bool RequestTournamentRanks(long id, CallbackContainer<ITournament> callbacks) => false;
    [NotBuilt] public void JoinTournament(ITournament tournament, CallbackContainer<ITournament> callbacks) { }
    [NotBuilt] public void ScheduleFetchForGroup(EventFetchGroupName groupName, float secondsFromNow) { }
    [NotBuilt] public void ClearNewFlags() { }
    [NotBuilt] public IReadOnlyList<BattlePassEvents> GetActiveBattlePasses() => [];
    [NotBuilt] public BattlePassEvents? GetBattlePassByEventId(long eventId) => null;
    [NotBuilt] public bool HasActiveBattlePasses() => false;
}
