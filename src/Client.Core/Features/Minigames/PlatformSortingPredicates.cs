namespace Vantro.OrvexPlatform.Models;

/// <summary>Orders of events. What is none comes last.</summary>
public static class PlatformSortingPredicates
{
    public static int SortTournamentByPriority(object? a, object? b) => Compare(a as ITournament, b as ITournament, 1);

    public static int SortTournamentByPriorityInverse(object? a, object? b) => Compare(a as ITournament, b as ITournament, -1);

    static int Compare(ITournament? a, ITournament? b, int sign) =>
        a == null ? b == null ? 0 : 1 : b == null ? -1 : sign * a.Priority.CompareTo(b.Priority);
}
