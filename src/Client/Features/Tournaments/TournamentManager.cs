using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>Keeps the events up to date while somebody plays, and tells screens what they need of them.</summary>
public partial class TournamentManager : MonoSingleton<TournamentManager>
{
    CachedService<TournamentService> _tournamentServiceCache;

    TournamentService? Service => _tournamentServiceCache.Service;

    /// <summary>Two servers fight each other.</summary>
    public bool IsServerClashEventActive() => Service?.IsServerClashEventActive() == true;

    /// <summary>What the events that the player has joined ask to mark on the map.</summary>
    public IList<EventHighlights> GetJoinedHighlights() => Service?.GetActiveHighlights() ?? [];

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

    void OnGameSessionStarted() => Service?.StartTournamentFetch();

    /// <summary>The picture of the event that marks a system.</summary>
    [NotBuilt]
    public bool TryGetEventCalloutImageIdForGalaxyNode(long nodeId, out IdRefs? image)
    {
        image = null;
        return false;
    }

    /// <summary>False without any.</summary>
    public bool TryGetTournaments(EventCategories category, [NotNullWhen(true)] out List<ITournament>? tournaments) => TryGetTournaments([category], out tournaments);

    /// <inheritdoc cref="TryGetTournaments(EventCategories, out List{ITournament})"/>
    public bool TryGetTournaments(EventCategories[] categories, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = [.. categories.SelectMany(In)];
        if (tournaments.Count == 0)
            tournaments = null;
        return tournaments != null;
    }

    public bool HasTournaments(EventCategories[] categories) => categories.SelectMany(In).Any();

    public bool TryGetClaimableRewardTournaments(EventCategories category, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = [.. In(category).Where(static model => model.IsRewardClaimable)];
        if (tournaments.Count == 0)
            tournaments = null;
        return tournaments != null;
    }

    public bool TryGetEventModel(long id, [NotNullWhen(true)] out EventModel? model)
    {
        model = null;
        return Service?.TryGetEvent(id, out model) == true && model != null;
    }

    public bool TryGetTournament(long id, [NotNullWhen(true)] out ITournament? tournament)
    {
        tournament = TryGetEventModel(id, out var model) ? model : null;
        return tournament != null;
    }

    IEnumerable<EventModel> In(EventCategories category) => Service?.TryGetCategory(category, out var events) == true ? events : [];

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

    public bool HasEventsOfParticipationType(EventCategories category, TournamentSource source) => In(category).Any(model => model.ParticipationType == source);
    public ITournament? GetFirstClaimableEvent(EventCategories[] categories) => categories.SelectMany(In).FirstOrDefault(static model => model.IsRewardClaimable);
    public bool RequestTournamentRanks(long id, CallbackContainer<ITournament> callbacks) => Service?.RequestTournamentRanks(id, callbacks) == true;
    public void JoinTournament(ITournament tournament, CallbackContainer<ITournament> callbacks) => Service?.JoinTournament(tournament, callbacks);
    public void ScheduleFetchForGroup(EventFetchGroupName groupName, float secondsFromNow) => Service?.ScheduleFetchForGroup(groupName, secondsFromNow);
    public void ClearNewFlags() => Service?.ClearNewFlags();
    [NotBuilt] public IReadOnlyList<BattlePassEvents> GetActiveBattlePasses() => [];
    [NotBuilt] public BattlePassEvents? GetBattlePassByEventId(long eventId) => null;
    [NotBuilt] public bool HasActiveBattlePasses() => false;
}
