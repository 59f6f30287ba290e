/*
 * Collects changes to events in one batch per kind and announces them through
 * TournamentStaticEvents once FireEvents is called. The Add methods only store, so no listener
 * runs before that call. Some batches hold whole tournaments, others bare ids or map highlights,
 * and fetched categories are summed into a single mask. Clear forgets whatever hasn't been
 * announced. A new kind of news needs a batch, a method that fills it, a step in FireEvents and a
 * place in Clear.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Gathers what has happened to events until it is announced. What listeners add meanwhile waits for the next time.</summary>
public sealed class TournamentsEventContainer
{
    readonly EventBatch<ITournament> _newRounds = new();
    readonly EventBatch<ITournament> _available = new();
    readonly EventBatch<ITournament> _stateChanged = new();
    readonly EventBatch<long> _claimed = new();
    readonly EventBatch<long> _discarded = new();
    readonly EventBatch<ITournament> _aboutToExpire = new();
    readonly EventBatch<ITournament> _scoreChanged = new();
    readonly EventBatch<ITournament> _claimable = new();
    readonly EventBatch<ITournament> _ranksUpdated = new();
    readonly EventBatch<EventHighlights> _highlightsAdded = new();
    readonly EventBatch<EventHighlights> _highlightsRemoved = new();
    readonly EventBatch<ITournament> _showcaseNew = new();
    readonly EventBatch<ITournament> _showcaseNotNew = new();
    readonly EventBatch<long> _showcasePurged = new();
    /// <summary>
    /// A Value of zero means that nothing was fetched, and FireEvents then raises nothing for it.
    /// </summary>
    EventCategoriesMask _fetched;

    public void AddToNewRoundStarted(ITournament tournament) => _newRounds.AddOnce(tournament);
    public void AddToNewEventsAvailable(ITournament tournament) => _available.AddOnce(tournament);
    public void AddToStateChanged(ITournament tournament) => _stateChanged.AddOnce(tournament);
    public void AddToClaimedRewardEvent(long eventId) => _claimed.AddOnce(eventId);
    public void AddToDiscardedEvent(long eventId) => _discarded.AddOnce(eventId);
    public void AddToRoundAboutToExpire(ITournament tournament) => _aboutToExpire.AddOnce(tournament);
    public void AddToScoreChanged(ITournament tournament) => _scoreChanged.AddOnce(tournament);
    public void AddToClaimableTournamentReward(ITournament tournament) => _claimable.AddOnce(tournament);
    public void AddToRanksUpdated(ITournament tournament) => _ranksUpdated.AddOnce(tournament);
    /// <summary>
    /// Feeds the flag of events on show, not the marks on the map; those come in through
    /// AddEventHighlights.
    /// </summary>
    public void AddToHighlightedNew(ITournament tournament) => _showcaseNew.AddOnce(tournament);
    public void AddToHighlightedNotNew(ITournament tournament) => _showcaseNotNew.AddOnce(tournament);
    public void AddEventCategoriesFetched(EventCategoriesMask categories) => _fetched += categories;

    public void AddToHighlightedNewPurged(IEnumerable<long> newFlagIds)
    {
        foreach (var id in newFlagIds)
            _showcasePurged.AddOnce(id);
    }

    /// <summary>
    /// Additions and removals lie in separate batches and don't cancel out: a highlight added and
    /// removed between two firings is told in both events, the addition first.
    /// </summary>
    public void AddEventHighlights(IEnumerable<EventHighlights> highlights)
    {
        foreach (var highlight in highlights)
            _highlightsAdded.Add(highlight);
    }

    public void RemoveEventHighlights(IEnumerable<EventHighlights> highlights)
    {
        foreach (var highlight in highlights)
            _highlightsRemoved.Add(highlight);
    }

    /// <summary>
    /// The steps keep the order that TournamentStaticEvents promises. Each batch is taken only at
    /// its turn, so what a listener adds to a later batch still goes out in this call. A claimed id
    /// added during OnRoundStartedEvent is told now; another new round waits.
    /// </summary>
    public void FireEvents()
    {
        if (_newRounds.TryTake(out var rounds))
            TournamentStaticEvents.OnRoundStartedEvent.Raise(CategoriesOf(rounds), rounds);
        if (_available.TryTake(out var available))
            TournamentStaticEvents.OnTournamentAvailableEvent.Raise(CategoriesOf(available), available);
        // This event carries a single tournament, so three changed ones mean three calls, whereas
        // started rounds go out as one list.
        if (_stateChanged.TryTake(out var changed))
            changed.ForEach(static tournament => TournamentStaticEvents.OnTournamentStateChangedEvent.Raise(tournament));
        if (_claimed.TryTake(out var claimed))
            claimed.ForEach(static id => TournamentStaticEvents.OnClaimedTournamentRewardEvent.Raise(id));
        if (_discarded.TryTake(out var discarded))
            TournamentStaticEvents.OnDiscardedTournamentsEvent.Raise(discarded);
        if (_aboutToExpire.TryTake(out var expiring))
            TournamentStaticEvents.OnRoundAboutToExpireEvent.Raise(CategoriesOf(expiring), expiring);
        if (_scoreChanged.TryTake(out var scored))
            TournamentStaticEvents.OnScoreChangedEvent.Raise(scored);
        if (_claimable.TryTake(out var claimable))
            claimable.ForEach(static tournament => TournamentStaticEvents.OnClaimableTournamentRewardEvent.Raise(tournament));
        if (_ranksUpdated.TryTake(out var ranked))
            TournamentStaticEvents.OnTournamentRanksAvailableEvent.Raise(CategoriesOf(ranked), ranked);
        if (_highlightsAdded.TryTake(out var added))
            TournamentStaticEvents.EventHighlightsAddedEvent.Raise(added);
        if (_highlightsRemoved.TryTake(out var removed))
            TournamentStaticEvents.EventHighlightsRemovedEvent.Raise(removed);
        if (_showcaseNew.TryTake(out var shown))
            TournamentStaticEvents.ShowcaseEventNewFlagRaisedEvent.Raise(shown);
        if (_showcaseNotNew.TryTake(out var seen))
            TournamentStaticEvents.ShowcaseEventNewFlagClearedEvent.Raise(seen);
        if (_showcasePurged.TryTake(out var purged))
            TournamentStaticEvents.ShowcaseEventNewFlagPurgedEvent.Raise(purged);
        // Take is evaluated before Raise is entered, so categories that a listener adds gather in
        // the emptied field for the next call.
        if (_fetched.Value != 0)
            TournamentStaticEvents.TournamentCategoriesFetchedEvent.Raise(EventBatch.Take(ref _fetched));
    }

    public void Clear()
    {
        // The cast gives the collection expression its type. Batches of another element type don't
        // fit in, hence the second loop and the single calls.
        foreach (var batch in (EventBatch<ITournament>[])[_newRounds, _available, _stateChanged, _aboutToExpire, _scoreChanged, _claimable, _ranksUpdated, _showcaseNew, _showcaseNotNew])
            batch.Clear();
        foreach (var batch in (EventBatch<long>[])[_claimed, _discarded, _showcasePurged])
            batch.Clear();
        _highlightsAdded.Clear();
        _highlightsRemoved.Clear();
        _fetched = default;
    }

    /// <summary>
    /// Folds the categories into one mask, starting from the default: rounds of categories A and B
    /// give default + A + B.
    /// </summary>
    static EventCategoriesMask CategoriesOf(List<ITournament> tournaments) => tournaments.Aggregate(default(EventCategoriesMask), static (mask, tournament) => mask + tournament.Category);
}
