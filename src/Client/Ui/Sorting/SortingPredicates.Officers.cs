/*
 * Supplies the keys by which officers are sorted, and the order in which officer shards are
 * revealed. Officer keys go through SortOfficers, which turns each argument into an Officer before
 * the typed comparison runs. OfficerRevealSort works on the inventory items themselves, because it
 * needs their source item and shard progress. Where a key has several steps, Then adds the next
 * one for pairs that are still equal.
 */
using System;

namespace Vantro.Client.Core;

/// <summary>Officers, also as items of the inventory.</summary>
public static partial class SortingPredicates
{
    /// <summary>
    /// Any state other than Locked counts as unlocked, and those officers come first.
    /// </summary>
    public static int OfficerSortByUnlockedStateAscending(object a, object b) => SortOfficers(a, b, static (x, y) => First(x.State != OfficerState.Locked, y.State != OfficerState.Locked));
    /// <summary>
    /// Both specs are tested because NameOf reads Spec directly. If one is missing the pair counts
    /// as equal.
    /// </summary>
    public static int OfficerSortByNameAscending(object a, object b) => SortOfficers(a, b, static (x, y) => x.Spec == null || y.Spec == null ? 0 : CompareNames(NameOf(x), NameOf(y)));
    public static int OfficerSortByNameDescending(object a, object b) => -OfficerSortByNameAscending(a, b);
    public static int OfficerSortByNotInAwayTeamFirst(object a, object b) => SortOfficers(a, b, static (x, y) => First(x.IsAssignedToAwayTeam, y.IsAssignedToAwayTeam));
    public static int OfficerSortByUndeployedFirst(object a, object b) => SortOfficers(a, b, static (x, y) => First(x.AssignedFleet?.IsDeployed == true, y.AssignedFleet?.IsDeployed == true));
    /// <summary>
    /// Spec may be missing, so the index is passed on as a nullable value rather than compared
    /// directly.
    /// </summary>
    public static int OfficerSortByIndexAscending(object a, object b) => SortOfficers(a, b, static (x, y) => By(x.Spec?.SortIndex, y.Spec?.SortIndex));
    public static int OfficerSortByLevelAscending(object a, object b) => SortOfficers(a, b, static (x, y) => x.Level.CompareTo(y.Level));
    public static int OfficerSortByLevelDescending(object a, object b) => -OfficerSortByLevelAscending(a, b);
    /// <summary>
    /// The cast to int? keeps a missing spec as null and otherwise compares rarities by their
    /// number.
    /// </summary>
    public static int OfficerSortByRarityAscending(object a, object b) => SortOfficers(a, b, static (x, y) => By<int>((int?)x.Spec?.Rarity, (int?)y.Spec?.Rarity));
    public static int OfficerSortByRarityDescending(object a, object b) => -OfficerSortByRarityAscending(a, b);
    /// <summary>
    /// The operands are swapped to descend: of ranks 3 and 5, 5 comes first.
    /// </summary>
    public static int OfficerSortByRankDescending(object a, object b) => SortOfficers(a, b, static (x, y) => y.CurrentRank.CompareTo(x.CurrentRank));
    public static int OfficerSortByClassAscending(object a, object b) => SortOfficers(a, b, static (x, y) => By<int>((int?)x.Spec?.OfficerClassType, (int?)y.Spec?.OfficerClassType));
    public static int OfficerSortByClassDecending(object a, object b) => -OfficerSortByClassAscending(a, b);

    /// <summary>
    /// Officers without a fleet come first, then the higher fleet index, as the operands are
    /// swapped: unassigned, 5, 2.
    /// </summary>
    public static int OfficerSortByShipDescending(object a, object b) =>
        SortOfficers(a, b, static (x, y) => First(x.AssignedFleet == null, y.AssignedFleet == null).Then(() => By(y.AssignedFleet?.Index, x.AssignedFleet?.Index)));

    /// <summary>
    /// Negates both steps, so the order becomes 2, 5, unassigned.
    /// </summary>
    public static int OfficerSortByShipAscending(object a, object b) => -OfficerSortByShipDescending(a, b);
    public static int OfficerSortBySynergyAscending(object a, object b) => SortOfficers(a, b, static (x, y) => By(x.Spec?.SynergyId, y.Spec?.SynergyId));

    /// <summary>Whoever can rise comes first, whoever can't rise any more last.</summary>
    public static int OfficerSortByUpgradeAscending(object a, object b) => SortOfficers(a, b, static (x, y) =>
        Last(IsTopRank(x), IsTopRank(y)).Then(() => First(CanBePromoted(x), CanBePromoted(y))).Then(() => Last(IsTopLevel(x), IsTopLevel(y))));

    public static int OfficerSortByAttackAscending(object a, object b) => SortOfficers(a, b, static (x, y) => By(x.CoreStats?.Attack, y.CoreStats?.Attack));
    public static int OfficerSortByDefenseAscending(object a, object b) => SortOfficers(a, b, static (x, y) => By(x.CoreStats?.Defense, y.CoreStats?.Defense));
    public static int OfficerSortByHealthAscending(object a, object b) => SortOfficers(a, b, static (x, y) => By(x.CoreStats?.Health, y.CoreStats?.Health));
    public static int OfficerSortByStrengthAscending(object a, object b) => SortOfficers(a, b, static (x, y) => ByStat(x, y, StatType.OfficerStrength));
    public static int OfficerSortByStrengthDescending(object a, object b) => -OfficerSortByStrengthAscending(a, b);
    /// <summary>
    /// Officers with such an ability come last here, and first in the descending order, which swaps
    /// the arguments.
    /// </summary>
    public static int OfficerSortByBelowDeckAbilityAscending(object a, object b) => SortOfficers(a, b, static (x, y) => Last(x.BelowDeckAbility != null, y.BelowDeckAbility != null));
    public static int OfficerSortByBelowDeckAbilityDescending(object a, object b) => OfficerSortByBelowDeckAbilityAscending(b, a);

    /// <summary>Says in which order new shards are shown: the closer to something new, the later.</summary>
    public static int OfficerRevealSort(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) =>
    {
        // Items that aren't officer shards come before all shards. Two of them return 0 and keep
        // no particular order.
        var (isFirst, isSecond) = (x.ItemType == InventoryItemType.InventoryOfficerShard, y.ItemType == InventoryItemType.InventoryOfficerShard);
        if (!isFirst || !isSecond)
            return Last(isFirst, isSecond);

        // A converted item is judged by what it was before. Without a source item it stands for
        // itself.
        var (first, second) = (x.SourceItem ?? x, y.SourceItem ?? y);
        // Skipped when both were just unlocked, since neither test could be of use to them;
        // progress then decides at once.
        if (!first.WasJustUnlocked || !second.WasJustUnlocked)
        {
            // A shard that was just unlocked comes after one that wasn't. If neither was, the one
            // whose officer is still locked comes first.
            var order = Last(first.WasJustUnlocked, second.WasJustUnlocked).Then(() => First(IsLocked(x), IsLocked(y)));
            if (order != 0)
                return order;
        }

        // Progress is read from the source item, as is WasJustUnlocked, while the officer's index
        // below comes from the item itself.
        var (progress, other) = (first.GetProgress(InventoryItemViewState.CurrentInstanceShard), second.GetProgress(InventoryItemViewState.CurrentInstanceShard));
        // With progress 3 and 8, the 8 is shown later. Equal progress falls back on the officer's
        // index.
        return By(progress?.CurrentValue, other?.CurrentValue).Then(() => By(x.Officer?.Spec?.SortIndex, y.Officer?.Spec?.SortIndex));
    });

    /// <summary>
    /// The reveal turned round: what was just unlocked leads, and items that aren't shards end the
    /// list.
    /// </summary>
    public static int OfficerSummarySort(object a, object b) => -OfficerRevealSort(a, b);

    /// <summary>
    /// If either object yields no officer the pair counts as equal, so the typed comparisons can
    /// rely on two officers that aren't null.
    /// </summary>
    static int SortOfficers(object a, object b, Func<Officer, Officer, int> compare) =>
        OfficerManager.TryMulticastOfficer(a, out var x) && OfficerManager.TryMulticastOfficer(b, out var y) && x != null && y != null ? compare(x, y) : 0;

    /// <summary>
    /// Needs an officer with a Spec, which the caller has to check. Missing IdRefs give id 0.
    /// </summary>
    static string NameOf(Officer officer) => NameOf(OfficerShortNameTemplate, officer.Spec.IdRefs?.LocaId ?? 0);
    /// <summary>
    /// False for an item without an officer, because null isn't equal to Locked.
    /// </summary>
    static bool IsLocked(InventoryItem shard) => shard.Officer?.State == OfficerState.Locked;
    /// <summary>
    /// OfficerSortByUpgradeAscending asks this first, so an officer at the top rank comes last
    /// whatever the level or progress.
    /// </summary>
    static bool IsTopRank(Officer officer) => officer.CurrentRank == officer.OverallMaxRank;
    static bool IsTopLevel(Officer officer) => officer.Level == officer.OverallMaxLevel;
    /// <summary>
    /// Progress has to be full, at 1 or more; missing progress compares as false. The top rank is
    /// excluded even then, as there is nothing left to rise to.
    /// </summary>
    static bool CanBePromoted(Officer officer) => !IsTopRank(officer) && officer.Progress?.NormalizedValue >= 1;
}
