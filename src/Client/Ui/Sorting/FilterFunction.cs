/*
 * Joins several conditions into one predicate, which asks them in order and stops at the first
 * that fails. With no conditions everything passes.
 */
using System;

namespace Vantro.Client.Core;

/// <summary>A selection that the player can choose: what passes every one of its conditions.</summary>
public class FilterFunction
{
    public FilterFunction(string localeKey, params Predicate<object>[] predicates)
    {
        DisplayKey = localeKey;
        Filter = GeneratePredicate(predicates);
    }

    public string DisplayKey { get; }
    public Predicate<object> Filter { get; }

    public static FilterFunction Generate(string localeKey, params Predicate<object>[] predicates) => new(localeKey, predicates);

    public static Predicate<object> GeneratePredicate(params Predicate<object>[] predicates) => element =>
    {
        for (var i = 0; i < predicates.Length; i++)
        {
            if (predicates[i] == null)
            {
                // A missing condition rejects the element, whereas SortFunction skips a missing
                // key. It is noticed only for elements that pass the conditions before it.
                Debug.LogErrorFormat((int)OrvexLogGroups.Sorting,
                    "FilterFunction::GeneratePredicate – Bad (null!) predicate passed to method at position {0}", i);
                return false;
            }

            if (!predicates[i](element))
                return false;
        }

        return true;
    };
}
