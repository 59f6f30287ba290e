/*
 * Joins several comparisons into one, in which a later key counts only where the earlier ones
 * return 0. The constructor builds both directions from the same keys. Used as an IComparer, the
 * object sorts by Ascending; the other direction has to be taken from Descending.
 */
using System;
using System.Collections;

namespace Vantro.Client.Core;

/// <summary>An order that the player can choose: by the first key in which two elements differ.</summary>
public class SortFunction : IComparer
{
    public SortFunction(bool inverted, string localeKey, params Comparison<object>[] ascendingPredicates)
    {
        DisplayKey = localeKey;
        // With inverted true the two change roles: Ascending turns the keys round and Descending
        // leaves them as they are.
        Ascending = GeneratePredicate(inverted, ascendingPredicates);
        Descending = GeneratePredicate(!inverted, ascendingPredicates);
    }

    public string DisplayKey { get; }
    public Comparison<object> Ascending { get; }
    public Comparison<object> Descending { get; }

    public static SortFunction Generate(string localeKey, bool inverted, params Comparison<object>[] ascendingPredicates) =>
        new(inverted, localeKey, ascendingPredicates);

    public static SortFunction Generate(string localeKey, params Comparison<object>[] ascendingPredicates) =>
        new(false, localeKey, ascendingPredicates);

    public static Comparison<object> GeneratePredicate(params Comparison<object>[] predicates) =>
        GeneratePredicate(false, predicates);

    /// <summary>One comparison made of several. Inverting it turns every key round, not only the first.</summary>
    public static Comparison<object> GeneratePredicate(bool inverted, params Comparison<object>[] predicates) => (a, b) =>
    {
        for (var i = 0; i < predicates.Length; i++)
        {
            if (predicates[i] == null)
            {
                Debug.LogErrorFormat((int)OrvexLogGroups.Sorting,
                    "GeneratedSortPredicate – Skipping predicate at position {0} as it is null. This is not supported, please check the parameters being passed into the generator.", i);
                continue;
            }

            // Math.Sign comes before the minus because -int.MinValue overflows back to itself.
            // Inverted, 5 becomes -1 and int.MinValue becomes 1.
            if (predicates[i](a, b) is not 0 and var order)
                return inverted ? -Math.Sign(order) : order;
        }

        // Equal in every key, or there are no keys.
        return 0;
    };

    public int Compare(object? x, object? y) => Ascending(x!, y!);
}
