using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>The orders in which events are listed.</summary>
public static class TournamentListPredicates
{
    /// <summary>Takes events that end within the same second as equal.</summary>
    public static int SortByRemainingTime(object a, object b) => Sort(a, b, static (x, y) => SecondsLeft(x).CompareTo(SecondsLeft(y)));
    public static int SortByInProgress(object a, object b) => Sort(a, b, static (x, y) => IsInProgress(y).CompareTo(IsInProgress(x)));
    public static int SortByNotCompleted(object a, object b) => Sort(a, b, static (x, y) => IsCompleted(x).CompareTo(IsCompleted(y)));
    public static int SortByPriority(object a, object b) => Sort(a, b, static (x, y) => x.Priority.CompareTo(y.Priority));

    /// <summary>Sorts the tiers of a season.</summary>
    public static int SortByScoreAscending(object a, object b) => a == null || b == null ? 0 : LowScore(a).CompareTo(LowScore(b));

    /// <summary>The player can have something of it now, and has to ask for it.</summary>
    public static bool IsClaimableEvent(ITournament tournament) => !tournament.IsAutoReward && tournament.IsRewardClaimable && tournament.RoundSchedule is { } schedule && !schedule.IsExpired()
        && (tournament.IsMilestoneProgression || tournament.IsRankProgression && schedule.IsClosed())
        && !(tournament is EventModel { IsBattlePass: true } && schedule.IsJoined());

    /// <summary>The alliance has reached prizes, but only those get them who have earned a point for it. The first one enters them.</summary>
    public static bool NeedsOwnPoint(ITournament tournament) =>
        tournament is EventModel { IsAllianceParticipation: true, IsMilestoneProgression: true, EntryData: not { IsRegistered: true } } && tournament.Tiers.Any(tier => tier.HighScore <= tournament.LocalPlayer?.ScoreDouble);

    public static bool IsInProgress(ITournament tournament) => tournament.RoundSchedule?.IsInProgress() == true;
    public static bool IsCompleted(ITournament tournament) => tournament.RoundSchedule?.IsCompleted() == true;

    static int SecondsLeft(ITournament tournament) => (int)(tournament.RoundSchedule?.RemainingTime?.RemainingTime.TotalSeconds ?? 0);
    static long LowScore(object tier) => ((BattlePassEventTierRewards)tier).EventReward?.LowScore ?? 0;
    static int Sort(object a, object b, Comparison<ITournament> compare) => DataModelSortingPredicates.BothArgumentsValid<ITournament>(a, b) ? compare((ITournament)a, (ITournament)b) : 0;
}

public static class TournamentGroupPredicates
{
    public static int SortByOrder(object a, object b) =>
        DataModelSortingPredicates.BothArgumentsValid<TournamentGroup>(a, b) ? ((TournamentGroup)a).Order.CompareTo(((TournamentGroup)b).Order) : 0;
}

/// <summary>Events by the first of several keys in which they differ.</summary>
public class TournamentComparer(params Comparison<object>[] predicates) : IComparer<ITournament>
{
    readonly Comparison<object> _predicate = SortFunction.GeneratePredicate(predicates);

    public int Compare(ITournament? x, ITournament? y) => _predicate(x!, y!);
}

/// <inheritdoc cref="TournamentComparer"/>
public class TournamentGroupComparer(params Comparison<object>[] predicates) : IComparer<TournamentGroup>
{
    readonly Comparison<object> _predicate = SortFunction.GeneratePredicate(predicates);

    public int Compare(TournamentGroup? x, TournamentGroup? y) => _predicate(x!, y!);
}

/// <summary>Groups by their first event. Those without any come last.</summary>
public class TournamentGroupByEventComparer(params Comparison<object>[] predicates) : IComparer<TournamentGroup>
{
    readonly Comparison<object> _predicate = SortFunction.GeneratePredicate(predicates);

    public int Compare(TournamentGroup? x, TournamentGroup? y) => (x, y) switch
    {
        ({ Tournaments: [{ } first, ..] }, { Tournaments: [{ } other, ..] }) => _predicate(first, other),
        ({ Tournaments: [{ }, ..] }, _) => -1,
        (_, { Tournaments: [{ }, ..] }) => 1,
        _ => 0
    };
}
