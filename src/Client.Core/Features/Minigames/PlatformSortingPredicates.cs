namespace Vantro.OrvexPlatform.Models;

/// <summary>Puts events in the order of their priority, for lists of games. What is no event comes last.</summary>
public static class PlatformSortingPredicates
{
    public static int SortTournamentByPriority(object? a, object? b) => Compare(a as ITournament, b as ITournament, 1);

    public static int SortTournamentByPriorityInverse(object? a, object? b) => Compare(a as ITournament, b as ITournament, -1);

    static int Compare(ITournament? a, ITournament? b, int sign) =>
        a == null ? b == null ? 0 : 1 : b == null ? -1 : sign * a.Priority.CompareTo(b.Priority);
}
