using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Utils;

/// <summary>Comparisons of models for the untyped sort functions.</summary>
public static class DataModelSortingPredicates
{
    /// <summary>Whether both are there and of the type that the comparison is made for. Says so in the log when not.</summary>
    public static bool BothArgumentsValid<T>([NotNullWhen(true)] object? a, [NotNullWhen(true)] object? b)
    {
        if (a is T && b is T)
            return true;

        if (a == null || b == null)
            Debug.LogError("Cannot sort as there is one or more null arguments.");
        else
            Debug.LogErrorFormat("Cannot sort as one or both of {0} and {1} has failed to cast as {2}.", a, b, typeof(T).Name);
        return false;
    }

    public static int BundleDataSortBySortOrderAscending(object a, object b) =>
        BothArgumentsValid<Bundle>(a, b) ? ((Bundle)a).GetSortOrder().CompareTo(((Bundle)b).GetSortOrder()) : 0;

    public static int BundleDataSortBySortOrderDescending(object a, object b) => -BundleDataSortBySortOrderAscending(a, b);

    /// <summary>What the player can have first, then by priority. An offer to everybody is compared by priority alone.</summary>
    public static int BundleDataSortByPriorityFactionTierAscending(object a, object b)
    {
        if (!BothArgumentsValid<IFactionBundle>(a, b))
            return 0;

        var (first, second) = ((IFactionBundle)a, (IFactionBundle)b);
        var byTier = first.TierRequirement is { } one && second.TierRequirement is { } other ? one.RequiredTierIndex.CompareTo(other.RequiredTierIndex) : 0;
        return byTier != 0 ? byTier : first.Priority.CompareTo(second.Priority);
    }
}
