/*
 * Sorts lists of resources and costs through shared SortFunction objects, which SafeSort takes as
 * its comparers. That sort isn't stable, so elements that are equal in all keys may change places.
 */
using System.Collections.Generic;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Client.Core;

/// <summary>The usual orders of resources and prices. All sort in place.</summary>
public static class SortingExtensions
{
    static readonly SortFunction ByIndex = SortFunction.Generate("", ResourceDataSortAscendingIndexPredicate);
    /// <summary>
    /// The predicate itself descends, because SafeSort compares through SortFunction.Compare, which
    /// uses Ascending.
    /// </summary>
    static readonly SortFunction ByIndexDescending = SortFunction.Generate("", ResourceDataSortDescendingIndexPredicate);
    static readonly SortFunction ByAmount = SortFunction.Generate("", ResourceDataSortDescendingAmountPredicate);
    static readonly SortFunction CostsByIndex = SortFunction.Generate("", ResourceCostDataSortIndexPredicate);
    /// <summary>
    /// Whether the player can afford it decides first; the index only orders costs that are equal
    /// in that.
    /// </summary>
    static readonly SortFunction CostsByNeed = SortFunction.Generate("", ResourceCostDataCanAffordPredicate, ResourceCostDataSortIndexPredicate);

    public static List<ResourceData> SortByIndex(this List<ResourceData> list, bool descending)
    {
        list.SafeSort(descending ? ByIndexDescending : ByIndex);
        // Hands back the same list, not a sorted copy, so that calls can be chained.
        return list;
    }

    /// <summary>The largest amount first.</summary>
    public static List<ResourceData> SortByAmount(this List<ResourceData> list)
    {
        list.SafeSort(ByAmount);
        return list;
    }

    public static void SortDefault(this List<ResourceData> list) => list.SortByIndex(false);

    public static void SortByIndex(this List<ResourceCostData> list) => list.SafeSort(CostsByIndex);

    /// <summary>What the player can't afford first.</summary>
    public static void SortDefault(this List<ResourceCostData> list) => list.SafeSort(CostsByNeed);
}
