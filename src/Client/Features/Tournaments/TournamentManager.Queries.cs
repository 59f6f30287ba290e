using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using static Vantro.Orvex.Tournaments.TournamentListPredicates;

namespace Vantro.Orvex.Tournaments;

/// <summary>What there is, and what of it concerns the player most.</summary>
public partial class TournamentManager
{
    /// <summary>The kinds that the event screen has, and to which the HUD points.</summary>
    static readonly EventCategories[] _shownCategories =
        [EventCategories.Standard, EventCategories.BattlePassSeason, EventCategories.BattlePassEvent, EventCategories.Playerlifecycle, EventCategories.ServerClashEvent];

    public TournamentComparer HUDComparer { get; } = new(SortByPriority);

    readonly TournamentComparer _plcEventsHUDComparer = new(SortByRemainingTime);

    /// <summary>False only for a category that there isn't; the list is new, and may be empty.</summary>
    public bool TryGetTournaments(EventCategories category, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = TryGetCategory(category, out var events) ? [.. events] : null;
        return tournaments != null;
    }

    /// <summary>False when there are no such events.</summary>
    public bool TryGetTournaments(EventCategories[] categories, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = [.. categories.SelectMany(In)];
        return tournaments.Count > 0;
    }

    public bool HasTournaments(EventCategories[] categories) => Array.Exists(categories, category => TryGetCategory(category, out var events) && events.Count > 0);

    /// <summary>False when there are no such events.</summary>
    public bool TryGetClaimableRewardTournaments(EventCategories category, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = TryGetCategory(category, out var events) ? [.. events.Where(static model => model.IsRewardClaimable)] : null;
        return tournaments is { Count: > 0 };
    }

    /// <summary>The achievements of one category, in their order.</summary>
    public bool TryGetTournamentsByFieldTrainingCategoryId(long categoryId, [NotNullWhen(true)] out List<ITournament>? tournaments)
    {
        tournaments = TryGetCategory(EventCategories.FieldTraining, out var events)
            ? [.. events.Where(model => model.HasFieldTrainingCategory && model.FieldTrainingCategoryId == categoryId)] : null;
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

    /// <param name="excludeClosed">Without those whose prize has been claimed.</param>
    public bool TryGetDailies(EventCategories category, out IList<IMission> dailies, bool excludeClosed)
    {
        var isKnown = TryGetCategory(category, out var events);
        dailies = [.. (events ?? []).Where(model => !excludeClosed || !model.IsClosed)];
        return isKnown;
    }

    public bool TryGetDaily(long id, [NotNullWhen(true)] out IMission? daily)
    {
        daily = TryGetEventModel(id, out var model) ? model : null;
        return daily != null;
    }

    public bool HasEventsOfParticipationType(EventCategories category, TournamentSource source) => In(category).Any(model => model.ParticipationType == source);

    /// <summary>Who competes in the events that run: single players, else alliances, else servers.</summary>
    public TournamentSource GetPrioritySourceFromAvailableTournaments() =>
        HasEventsOfParticipationType(EventCategories.Standard, TournamentSource.Solo) ? TournamentSource.Solo
        : HasEventsOfParticipationType(EventCategories.Standard, TournamentSource.Alliance) ? TournamentSource.Alliance : TournamentSource.Server;

    /// <summary>Two servers fight each other.</summary>
    public bool IsServerClashEventActive() => Service?.IsServerClashEventActive() == true;

    /// <summary>How long until two servers fight each other: no time while they do. Null when nothing is known of a next time.</summary>
    public TimeSpan? TimeUntilServerClash() => IsServerClashEventActive() ? TimeSpan.Zero
        : In(EventCategories.ServerClashEvent).Select(static clash => clash.RoundSchedule is { } schedule && schedule.IsUpcoming() ? schedule.StartTime - DateTimeUtils.UtcNow : (TimeSpan?)null).Min();

    public bool TryGetServerClashEventClosestToCompletion([NotNullWhen(true)] out ITournament? tournament)
    {
        tournament = GetEventClosestToCompletion(EventCategories.ServerClashEvent, TournamentSource.Server);
        return tournament != null;
    }

    /// <summary>The first by priority of those that run.</summary>
    public ITournament? GetEventClosestToCompletion(EventCategories category, TournamentSource source) => Sorted(In(category)
        .Where(model => model.ParticipationType == source && IsInProgress(model) && !IsCompleted(model)
            && model.RoundSchedule?.RemainingTime is not { TimerState: TimerStates.Complete }), HUDComparer).FirstOrDefault();

    /// <summary>Null while nothing waits for the player.</summary>
    public ITournament? GetFirstClaimableEvent(EventCategories[] categories) => Sorted(categories.SelectMany(In).Where(IsClaimableEvent), HUDComparer).FirstOrDefault();

    /// <summary>An event for this player alone, such as that of the first days, in which there is still something to win.</summary>
    public bool IsPLCEventActive(ITournament tournament) =>
        tournament.Category == EventCategories.Playerlifecycle && !IsClaimableEvent(tournament) && tournament.PointsRemainingToCompleteAllMilestones > 0 && !IsCompleted(tournament);

    public ITournament? GetPLCEventSoonestToCompletion(EventCategories[] categories) => Sorted(categories.SelectMany(In).Where(IsPLCEventActive), _plcEventsHUDComparer).FirstOrDefault();

    /// <summary>The event that the HUD points to: a prize that waits before all else.</summary>
    public void GetHUDTournamentContextData(ref ITournament? tournament, ref TournamentSource source, ref bool hasReward)
    {
        (tournament, source, hasReward) = (GetFirstClaimableEvent(_shownCategories), TournamentSource.Solo, false);
        if (tournament != null)
            hasReward = true;
        else if (GetPLCEventSoonestToCompletion(_shownCategories) is { } own)
            tournament = own;
        else if (IsServerClashEventActive() && TryGetServerClashEventClosestToCompletion(out var clash))
            (tournament, source, hasReward) = (clash, TournamentSource.Server, IsClaimableEvent(clash));
        else
            tournament = GetEventClosestToCompletion(EventCategories.Standard, TournamentSource.Solo);
    }

    /// <summary>The picture of the event that marks a star.</summary>
    public bool TryGetEventCalloutImageIdForGalaxyNode(long nodeId, out IdRefs? image) =>
        TryGetEventCalloutInCategory(EventCategories.Standard, nodeId, out image) || TryGetEventCalloutInCategory(EventCategories.BattlePassEvent, nodeId, out image);

    public bool TryGetEventCalloutInCategory(EventCategories category, long nodeId, out IdRefs? image)
    {
        image = null;
        if (!TryGetCategory(category, out var events))
            return false;
        // Each star on the map asks.
        for (var i = 0; i < events.Count; i++)
        {
            if (events[i].TryGetCalloutImageIdForNode(nodeId, out image))
                return true;
        }

        return false;
    }

    /// <summary>What the events that the player has joined ask to mark on the map.</summary>
    public IList<EventHighlights> GetJoinedHighlights() => Service?.GetActiveHighlights() ?? [];

    /// <returns>False when nothing was sent; no callback comes then.</returns>
    public bool RequestTournamentRanks(long id, CallbackContainer<ITournament> callbacks) => Service?.RequestTournamentRanks(id, callbacks) == true;

    /// <inheritdoc cref="RequestTournamentRanks"/>
    public bool RequestAllianceTournamentRanks(long eventId, long allianceId, CallbackContainer<ITournament> callbacks) =>
        Service?.RequestTournamentAllianceRanks(eventId, allianceId, callbacks) == true;

    public void JoinTournament(ITournament tournament, CallbackContainer<ITournament> callbacks) => Service?.JoinTournament(tournament, callbacks);

    /// <summary>Marks the events on show as seen.</summary>
    public void ClearNewFlags() => Service?.ClearNewFlags();

    public void ScheduleFetchForGroup(EventFetchGroupName groupName, float secondsFromNow) => Service?.ScheduleFetchForGroup(groupName, secondsFromNow);

    static List<ITournament> Sorted(IEnumerable<ITournament> tournaments, IComparer<ITournament> comparer) => [.. tournaments.Order(comparer)];

    IList<EventModel> In(EventCategories category) => TryGetCategory(category, out var events) ? events : [];

    bool TryGetCategory(EventCategories category, [NotNullWhen(true)] out IList<EventModel>? events)
    {
        events = null;
        return Service?.TryGetCategory(category, out events) == true && events != null;
    }
}
