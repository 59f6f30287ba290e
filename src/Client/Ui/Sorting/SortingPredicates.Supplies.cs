/*
 * Orders what lies in the inventory: materials, speedups, resource batches, special items and
 * consumables, as well as the slots for consumables. Predicates chain their keys with Then, which
 * asks the next key only when the earlier ones are equal. A key read through By decides nothing
 * when it is missing, whereas GradeOf and CategoryOrder replace a missing one with a value that
 * sorts last. Category orders come from ConsumableManager, and the contents of a batch from the
 * SpecService, at the time of each comparison.
 */
using System;

namespace Vantro.Client.Core;

/// <summary>What the player uses up: materials, time, batches, boosts.</summary>
public static partial class SortingPredicates
{
    /// <summary>
    /// Takes typed specs and reads both at once, so neither may be null.
    /// </summary>
    public static int ResourceSpecSortingIndexPredicate(ResourceSpec spec1, ResourceSpec spec2) => spec1.SortingIndex.CompareTo(spec2.SortingIndex);

    /// <summary>Shields for the station lead all others.</summary>
    public static int ResourceSubtypeToSortIndex(ResourceSubtype subtype) => subtype == ResourceSubtype.PeaceShieldToken ? -1 : (int)subtype;

    /// <summary>
    /// A missing grade on either side skips to the sorting index here, so ungraded items can stand
    /// between graded ones.
    /// </summary>
    public static int InventoryMaterialsPredicate(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => By(x.Grade?.CurrentValue, y.Grade?.CurrentValue).Then(() => BySortingIndex(x, y)));

    /// <summary>What has no grade comes after all grades.</summary>
    public static int InventoryMaterialsByGradeSortingIndexPredicate(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => GradeOf(x).CompareTo(GradeOf(y)).Then(() => BySortingIndex(x, y)));

    /// <summary>
    /// Speedup tokens follow everything else, the shortest reduction first.
    /// </summary>
    public static int InventoryItemWrapperSpeedUpTimeAscendingPredicate(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => LastOf(ResourceSubtype.SpeedupToken, x, y, BySpeedup));

    /// <summary>
    /// Other items lead. Speedups follow in four groups: for neither job, for RepairFleet only, for
    /// AwayAssignment only, for both. The time counts only within a group, so one of 300 seconds
    /// for neither job stands before one of 60 seconds for RepairFleet.
    /// </summary>
    public static int InventorySpeedupsPredicate(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) =>
        Last(x.ClientSideType == InventoryItemType.InventorySpeedup, y.ClientSideType == InventoryItemType.InventorySpeedup)
            .Then(() => Last(Hurries(x, JobType.AwayAssignment), Hurries(y, JobType.AwayAssignment)))
            .Then(() => Last(Hurries(x, JobType.RepairFleet), Hurries(y, JobType.RepairFleet)))
            .Then(() => BySpeedup(x, y)));

    /// <summary>Keeps the order of their groups; workers, who are no resources, have one of their own.</summary>
    public static int InventorySpecialPredicate(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) =>
    {
        // Items without a resource spec are given the subtype None, and sort where its number
        // falls.
        var (first, second) = (x.ResourceSpec?.Subtype ?? ResourceSubtype.None, y.ResourceSpec?.Subtype ?? ResourceSubtype.None);
        var order = ResourceSubtypeToSortIndex(first).CompareTo(ResourceSubtypeToSortIndex(second));
        if (order != 0)
            return order;
        // Among shields, those in stock lead those used up: amounts 0 and 3 put the 3 first. With
        // 2 and 5, or 0 and 0, the amount is left aside and the sorting index decides.
        return first == ResourceSubtype.PeaceShieldToken && x.Amount != y.Amount && (x.Amount == 0 || y.Amount == 0) ? y.Amount.CompareTo(x.Amount) : BySortingIndex(x, y);
    });

    /// <summary>
    /// Batches come after all other items, the smallest amount first.
    /// </summary>
    public static int InventoryItemSortByResourceBatchAmountAscending(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => LastOf(ResourceSubtype.ResourceBatch, x, y, ByBatchAmount));

    public static int InventoryResourceBatchPredicate(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) =>
    {
        var (isFirst, isSecond) = (x.ClientSideType == InventoryItemType.InventoryResourceBatch, y.ClientSideType == InventoryItemType.InventoryResourceBatch);
        // Unless both are batches, the batch goes last and two other items stay undecided. Two
        // batches are grouped by the resource inside them, and then go from small to large.
        return !isFirst || !isSecond ? Last(isFirst, isSecond) : By(BatchedSpecOf(x)?.SortingIndex, BatchedSpecOf(y)?.SortingIndex).Then(() => ByBatchAmount(x, y));
    });

    /// <summary>
    /// Equal categories skip both lookups. Two different ones that have no config both count as
    /// int.MaxValue, so grade and rarity decide.
    /// </summary>
    public static int InventoryConsumablesCategoryPredicate(object a, object b) => SortConsumables(a, b, static (x, y) =>
        x.Category == y.Category ? 0 : CategoryOrder(x.Category).CompareTo(CategoryOrder(y.Category)));

    /// <summary>
    /// Leaves the category out, so that type, grade and rarity remain.
    /// </summary>
    public static int InventoryConsumablesGradePredicate(object a, object b) => SortConsumables(a, b, static (_, _) => 0);

    public static int SortByConsumableSlotCategory(object a, object b) => SortOthersLast<ConsumableSlotWidgetContext>(a, b, static (x, y) =>
    {
        // Undecided when a slot names no categories, when both allow the same single one, or when
        // both allow equally many and more than one. What passes on is two different single
        // categories or lists of different length.
        if (x.SlotSpec?.ConsumableSlotSpecParams?.AllowedCategories is not { Count: > 0 } first || y.SlotSpec?.ConsumableSlotSpecParams?.AllowedCategories is not { Count: > 0 } second
            || first.Count == second.Count && (first.Count > 1 || first[0] == second[0]))
            return 0;
        return OrderOf(x, first).CompareTo(OrderOf(y, second));

        // A place for one kind that nobody knows comes last, one for several first.
        static int OrderOf(ConsumableSlotWidgetContext slot, System.Collections.Generic.IList<long> categories) =>
            categories.Count == 1 ? CategoryOrder(categories[0])
            : ConsumableManager.Instance.TryGetConsumableMultiCategoryConfig(slot.EntityType, out var config) ? config.SortOrder
            : int.MinValue;
    });

    /// <summary>
    /// Items that are consumables come before all else, and nothing is logged about the others.
    /// Types ascend, then the given category key decides, then grade and rarity descend: with type
    /// and category equal, grade 3 stands before grade 2.
    /// </summary>
    static int SortConsumables(object a, object b, Func<ConsumableSpec, ConsumableSpec, int> byCategory)
    {
        var (x, y) = ((a as InventoryItem)?.ConsumableSpec, (b as InventoryItem)?.ConsumableSpec);
        if (x == null || y == null)
            return First(x != null, y != null);
        return ((int)x.ConsumableType).CompareTo((int)y.ConsumableType)
            .Then(() => byCategory(x, y))
            .Then(() => y.Grade.CompareTo(x.Grade))
            .Then(() => ((int)y.Rarity).CompareTo((int)x.Rarity));
    }

    /// <summary>
    /// A category without a config sorts behind those that have one.
    /// </summary>
    static int CategoryOrder(long category) => ConsumableManager.Instance.TryGetConsumableCategoryConfig(category, out var config) ? config.SortOrder : int.MaxValue;

    /// <summary>Resources of a kind come last, and follow each other by a key of that kind.</summary>
    static int LastOf(ResourceSubtype subtype, InventoryItem x, InventoryItem y, Func<InventoryItem, InventoryItem, int> compare)
    {
        // An item without resource data compares null with the subtype, which is false, so it
        // belongs to the leading rest.
        var (isFirst, isSecond) = (x.ResourceData?.ResourceType == subtype, y.ResourceData?.ResourceType == subtype);
        return isFirst && isSecond ? compare(x, y) : Last(isFirst, isSecond);
    }

    static int BySortingIndex(InventoryItem x, InventoryItem y) => By(x.ResourceSpec?.SortingIndex, y.ResourceSpec?.SortingIndex);
    static int BySpeedup(InventoryItem x, InventoryItem y) => By(x.ResourceSpec?.SpeedupParams?.ReductionInSeconds, y.ResourceSpec?.SpeedupParams?.ReductionInSeconds);
    static int ByBatchAmount(InventoryItem x, InventoryItem y) => By(x.ResourceSpec?.BatchParams?.ResourceAmount, y.ResourceSpec?.BatchParams?.ResourceAmount);
    /// <summary>
    /// The comparison with true turns a missing spec or missing parameters into false.
    /// </summary>
    static bool Hurries(InventoryItem item, JobType job) => item.ResourceSpec?.SpeedupParams?.SupportedJobs.Contains(job) == true;
    /// <summary>
    /// A grade of 0 counts as none. Infinity lies above all finite grades and equals itself, so two
    /// ungraded items go on to the sorting index.
    /// </summary>
    static float GradeOf(InventoryItem item) => item.Grade is { CurrentValue: not 0 } grade ? (float)grade.CurrentValue : float.PositiveInfinity;

    /// <summary>
    /// Gives the spec of the resource inside, not that of the batch. It is null without batch
    /// parameters or without the service, and then the amounts decide.
    /// </summary>
    static ResourceSpec? BatchedSpecOf(InventoryItem batch) =>
        batch.ResourceSpec?.BatchParams is { } contents ? Hub.App.Services.GetService<OrvexServer.Services.SpecService>()?.GetResourceSpec(contents.ResourceId) : null;
}
