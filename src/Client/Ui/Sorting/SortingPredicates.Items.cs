/*
 * Supplies the keys by which inventory items are sorted, each a comparison of two untyped objects
 * that SortFunction can chain with others. Most methods hand a typed comparison to Sort, and hull
 * and blueprint keys go through SortBlueprints, which deals with synthetic items first. Opposite
 * directions are made by negating the result or swapping the arguments, so a change to one
 * direction also changes the other. Sorting by type uses a table of ranks instead of the type
 * numbers.
 */
namespace Vantro.Client.Core;

/// <summary>Items of the inventory.</summary>
public static partial class SortingPredicates
{
    /// <summary>
    /// Higher than every rank in the table, so an unknown type comes even after the one ranked 999.
    /// </summary>
    const int LastRank = int.MaxValue;

    // The place of each type in the list, by its number.
    static readonly int[] _inventoryItemSortingOrder = [50, 40, 70, 10, 30, 80, 90, 100, 20, 110, 60, 110, 120, 130, 140, 999];

    public static int ResourceInventoryItemSortIndexPredicate(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => By(x.ResourceData?.Spec.SortingIndex, y.ResourceData?.Spec.SortingIndex));

    public static int InventoryItemWrapperEquipped(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => First(x.IsEquipped, y.IsEquipped));
    public static int InventoryItemIsBlueprint(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => First(IsBlueprint(x), IsBlueprint(y)));
    /// <summary>
    /// Negating leaves 0 as it is, so two blueprints or two other items stay equal for the next
    /// key.
    /// </summary>
    public static int InventoryItemIsNotBlueprint(object a, object b) => -InventoryItemIsBlueprint(a, b);

    /// <summary>
    /// Completeness is compared only between two blueprints. If either item has no BlueprintSpec
    /// the pair counts as equal, without a log entry.
    /// </summary>
    public static int InventoryBlueprintWrapperBuildable(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => x.BlueprintSpec == null || y.BlueprintSpec == null ? 0 : First(x.IsComplete(), y.IsComplete()));

    /// <summary>
    /// Passes straight on, so a change to InventoryBlueprintWrapperBuildable changes this order
    /// too.
    /// </summary>
    public static int InventoryItemBlueprintBuildableDescendingPredicate(object a, object b) => InventoryBlueprintWrapperBuildable(a, b);
    public static int InventoryItemWrapperID(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => x.ID.CompareTo(y.ID));
    /// <summary>
    /// The mission manager is asked about both items at every comparison, so its answers have to
    /// stay the same while a list is sorted.
    /// </summary>
    public static int InventoryItemWanted(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => First(MissionManager.Instance.IsWanted(x), MissionManager.Instance.IsWanted(y)));
    /// <summary>
    /// The key may be null when an item has no hull; SortBlueprints hands that on to By instead of
    /// reading through it.
    /// </summary>
    public static int InventoryItemHullIndex(object a, object b) => SortBlueprints(a, b, static item => item.HullSpec?.SortOrder);
    public static int InventoryItemHullGradeAscendingPredicate(object a, object b) => SortBlueprints(a, b, static item => item.HullSpec?.Grade);
    public static int BlueprintInventoryItemShipyardLevel(object a, object b) => SortBlueprints(a, b, static item => item.BlueprintShipyardLevelRequirement?.Level);

    /// <summary>
    /// Differs from InventoryItemHullGradeAscendingPredicate in that synthetic items get no special
    /// place and a missing hull is logged and counts as equal.
    /// </summary>
    public static int InventoryItemHullSpecGradeAscendingPredicate(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) =>
        HaveAll(x.HullSpec, y.HullSpec) ? x.HullSpec.Grade.CompareTo(y.HullSpec.Grade) : 0);

    public static int InventoryItemHullSpecGradeDescendingPredicate(object a, object b) => -InventoryItemHullSpecGradeAscendingPredicate(a, b);

    /// <summary>
    /// HaveAll has to come first, because ByStat is given both specs as they are.
    /// </summary>
    public static int InventoryItemBlueprintSpecTotalStrengthAscendingPredicate(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => HaveAll(x.BlueprintSpec, y.BlueprintSpec) ? ByStat(x.BlueprintSpec, y.BlueprintSpec, StatType.TotalStrength) : 0);

    public static int InventoryItemBlueprintSpecTotalStrengthDescendingPredicate(object a, object b) => -InventoryItemBlueprintSpecTotalStrengthAscendingPredicate(a, b);

    /// <summary>
    /// Items without a grade come before graded ones, and only graded ones are then told apart by
    /// value. The descending order negates both steps, so there the ungraded come last.
    /// </summary>
    public static int InventoryItemWrapperGradeAscendingPredicate(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => Last(x.Grade is not null, y.Grade is not null).Then(() => By(x.Grade?.CurrentValue, y.Grade?.CurrentValue)));

    public static int InventoryItemWrapperGradeDescendingPredicate(object a, object b) => -InventoryItemWrapperGradeAscendingPredicate(a, b);
    public static int InventoryItemSortByRarityAcending(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => x.Rarity.Value.CompareTo(y.Rarity.Value));
    /// <summary>
    /// Swapped arguments have the effect of a minus: rarities 2 and 4 compare as 4 and 2, which
    /// puts 4 first.
    /// </summary>
    public static int InventoryItemSortByRarityDescending(object a, object b) => InventoryItemSortByRarityAcending(b, a);

    public static int InventoryItemWrapperNamePredicate(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => CompareNames(GetLocalisedItemName(x), GetLocalisedItemName(y)));

    /// <summary>
    /// An item without IdRefs counts as id 0.
    /// </summary>
    public static int InventoryItemLootChestPredicate(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => (x.IdRefs?.LocaId ?? 0).CompareTo(y.IdRefs?.LocaId ?? 0));
    /// <summary>
    /// New items come last here and first in the descending order.
    /// </summary>
    public static int InventoryItemSortByNewAscending(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => Last(x.IsNew, y.IsNew));
    public static int InventoryItemSortByNewDescending(object a, object b) => -InventoryItemSortByNewAscending(a, b);

    /// <summary>
    /// Without MetadataParams an item counts as not new.
    /// </summary>
    public static int InventoryItemSortByMetadataNewAscending(object a, object b) =>
        Sort<InventoryItem>(a, b, static (x, y) => Last(x.MetadataParams?.IsNew == true, y.MetadataParams?.IsNew == true));

    public static int InventoryItemSortByMetadataNewDescending(object a, object b) => -InventoryItemSortByMetadataNewAscending(a, b);
    public static int InventoryItemSortByTypeAscending(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => InventoryItemSortByTypeAscending(x, y, false));
    public static int InventoryItemSortByTypeDescending(object a, object b) => InventoryItemSortByTypeAscending(b, a);
    /// <summary>
    /// Same order as InventoryItemSortByTypeAscending, except that converted rewards are ranked by
    /// their source item.
    /// </summary>
    public static int InventoryItemSortByTypeConvertedAscending(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) => InventoryItemSortByTypeAscending(x, y, true));
    public static int InventoryItemSortByTypeConvertedDescending(object a, object b) => InventoryItemSortByTypeConvertedAscending(b, a);

    /// <param name="checkConverted">A reward that became something else counts as the type after its first one.</param>
    public static int InventoryItemSortByTypeAscending(InventoryItem first, InventoryItem second, bool checkConverted)
    {
        // Type 8 has rank 20 and type 4 has rank 30, so 8 comes before 4. Types 9 and 11 share
        // rank 110 and return 0, although they differ.
        var (x, y) = (TypeOf(first), TypeOf(second));
        if (x != y)
            return RankOf(x).CompareTo(RankOf(y));
        // Reached only when both count as the same type. Resources are then ordered by subtype;
        // the rest are equal here.
        return first.ItemType == InventoryItemType.InventoryResource ? By<int>((int?)first.ResourceSpec?.Subtype, (int?)second.ResourceSpec?.Subtype) : 0;

        // A converted item whose source has type 2 counts as 3, which has rank 10. Without a
        // source item its own type is used.
        int TypeOf(InventoryItem item) => checkConverted && item.MetadataParams?.SourceItem is { } source ? (int)source.Type + 1 : (int)item.ItemType;

        // What the order doesn't know comes last.
        static int RankOf(int type) => type >= 0 && type < _inventoryItemSortingOrder.Length ? _inventoryItemSortingOrder[type] : LastRank;
    }

    /// <summary>
    /// Sorting is compared only between items that are both owned or both not owned.
    /// </summary>
    public static int CosmeticOwnedSort(object a, object b) =>
        SortOthersLast<InventoryItem>(a, b, static (x, y) => First(x.IsOwned, y.IsOwned).Then(() => By(x.Cosmetic?.Sorting, y.Cosmetic?.Sorting)));

    /// <summary>What was never built comes last.</summary>
    static int SortBlueprints(object a, object b, System.Func<InventoryItem, long?> key) =>
        Sort<InventoryItem>(a, b, (x, y) => x.IsSynthetic || y.IsSynthetic ? Last(x.IsSynthetic, y.IsSynthetic) : By(key(x), key(y)));

    /// <summary>
    /// Goes by the item's type, not by whether a BlueprintSpec is present, as
    /// InventoryBlueprintWrapperBuildable does.
    /// </summary>
    static bool IsBlueprint(InventoryItem item) => item.ItemType == InventoryItemType.InventoryBlueprint;

    /// <summary>
    /// Guards comparisons that read straight through both objects. On false the callers return 0,
    /// so the pair counts as equal.
    /// </summary>
    static bool HaveAll(object? x, object? y)
    {
        if (x != null && y != null)
            return true;
        Debug.LogErrorFormat(LogGroup, "SortingPredicates::InventoryItemHullSpecGradePredicate – Cannot sort as one or both of the passed inventory items is missing a hullspec.");
        return false;
    }
}
