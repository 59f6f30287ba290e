/*
 * Orders resources by the sorting index of their spec or by amount, and costs by that index or by
 * whether they can be paid. BothArgumentsValid is asked before the casts, which would throw on an
 * entry of another type, and a pair that fails gives 0.
 */
using static Vantro.Client.Utils.DataModelSortingPredicates;

namespace Vantro.Client.Core;

/// <summary>Resources and prices.</summary>
public static partial class SortingPredicates
{
    public static int ResourceDataSortAscendingIndexPredicate(object a, object b) =>
        BothArgumentsValid<ResourceData>(a, b) ? ((ResourceData)a).Spec.SortingIndex.CompareTo(((ResourceData)b).Spec.SortingIndex) : 0;

    public static int ResourceDataSortDescendingIndexPredicate(object a, object b) => -ResourceDataSortAscendingIndexPredicate(a, b);

    /// <summary>
    /// Swapped operands put the larger amount first: 500 against 20 compares 20 with 500 and gives
    /// a negative result.
    /// </summary>
    public static int ResourceDataSortDescendingAmountPredicate(object a, object b) =>
        BothArgumentsValid<ResourceData>(a, b) ? ((ResourceData)b).Amount.CompareTo(((ResourceData)a).Amount) : 0;

    public static int ResourceCostDataSortIndexPredicate(object a, object b) =>
        BothArgumentsValid<ResourceCostData>(a, b) ? ((ResourceCostData)a).Spec.SortingIndex.CompareTo(((ResourceCostData)b).Spec.SortingIndex) : 0;

    /// <summary>What the player can't afford comes first.</summary>
    public static int ResourceCostDataCanAffordPredicate(object a, object b) =>
        BothArgumentsValid<ResourceCostData>(a, b) ? ((ResourceCostData)a).CanAfford.CompareTo(((ResourceCostData)b).CanAfford) : 0;
}
