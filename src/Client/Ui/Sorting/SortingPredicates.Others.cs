/*
 * Compares two untyped list entries and answers below zero when the first belongs in front, or
 * zero when the key can't decide. Typed comparisons are handed to shared wrappers, which settle
 * what happens to entries of another type: SortOthersFirst and SortOthersLast put them at one end,
 * while Sort gives 0. Permissions and techs have a wrapper of their own on top, for rows without
 * ranks and items without a tech. The descending predicates negate the whole ascending result, so
 * whatever the wrapper put at one end moves to the other.
 */
using System;

namespace Vantro.Client.Core;

/// <summary>News, alliances, missions, events, techs.</summary>
public static partial class SortingPredicates
{
    /// <summary>
    /// A pair that isn't two groups gives 0, and unlike Sort this leaves nothing in the log.
    /// </summary>
    public static int SortingOrderGroupingPredicate(object a, object b) => a is IGroupingData x && b is IGroupingData y ? x.SortingOrder.CompareTo(y.SortingOrder) : 0;

    /// <summary>The newest first among equals.</summary>
    public static int InGameNewsAscending(object a, object b) => SortOthersLast<GameNewsModel>(a, b, static (x, y) =>
        First(x.Pinned, y.Pinned).Then(() => x.Priority.CompareTo(y.Priority)).Then(() => By(y.StartDate?.ToDateTime(), x.StartDate?.ToDateTime())));

    /// <summary>
    /// Names decide only between two rows that both have ranks; SortPermissions places the others
    /// before it comes to that.
    /// </summary>
    public static int SortByPermissionsNameAscending(object a, object b) => SortPermissions(a, b, static (x, y) => CompareNames(NameOf(x), NameOf(y)));
    /// <summary>
    /// The negation takes rows without ranks, and entries of another type, from the front to the
    /// end.
    /// </summary>
    public static int SortByPermissionsNameDescending(object a, object b) => -SortByPermissionsNameAscending(a, b);

    /// <summary>
    /// Equal counts fall back on the names from Z to A, which the negated predicate turns into A to
    /// Z. With 2 ranks each, "Kick" leads "Invite" here and follows it in the descending order.
    /// </summary>
    public static int SortByNumPermissionsAscending(object a, object b) =>
        SortPermissions(a, b, static (x, y) => x.Ranks.Count.CompareTo(y.Ranks.Count).Then(() => SortByPermissionsNameDescending(x, y)));

    public static int SortByNumPermissionsDescending(object a, object b) => -SortByNumPermissionsAscending(a, b);

    /// <summary>
    /// Entries that are no profiles stand before the enemies (1), statuses that the switch doesn't
    /// list after the allies (6).
    /// </summary>
    public static int SortByDiplomacyRankAscending(object a, object b) =>
        SortOthersFirst<AllianceProfile>(a, b, static (x, y) => SortingOrder(x.DiplomacyStatus).CompareTo(SortingOrder(y.DiplomacyStatus)));

    /// <summary>
    /// Unlisted statuses lead here, then allies down to enemies, then entries that are no profiles.
    /// </summary>
    public static int SortByDiplomacyRankDescending(object a, object b) => -SortByDiplomacyRankAscending(a, b);

    /// <summary>Goes from enemies to allies. Whoever is neither comes last, with all that this version doesn't know.</summary>
    public static int SortingOrder(AllianceDiplomacyStatus status) => status switch
    {
        AllianceDiplomacyStatus.Enemy => 1,
        AllianceDiplomacyStatus.Unfriendly => 2,
        AllianceDiplomacyStatus.Caution => 3,
        AllianceDiplomacyStatus.Civil => 4,
        AllianceDiplomacyStatus.Friendly => 5,
        AllianceDiplomacyStatus.Ally => 6,
        _ => int.MaxValue
    };

    public static int SortByTournamentPriority(object a, object b) => SortOthersLast<ITournament>(a, b, static (x, y) => x.Priority.CompareTo(y.Priority));
    /// <summary>
    /// Swaps the operands instead of negating, so entries that are no tournaments stay last in both
    /// directions.
    /// </summary>
    public static int SortByTournamentPriorityInverse(object a, object b) => SortOthersLast<ITournament>(a, b, static (x, y) => y.Priority.CompareTo(x.Priority));

    /// <summary>
    /// Unclaimed categories lead; SortByOrder is asked only when both or neither are claimed.
    /// </summary>
    public static int SortByBucketClaimedAndOrder(object a, object b) =>
        a is FieldTrainingCategory x && b is FieldTrainingCategory y ? Last(x.IsClaimed(), y.IsClaimed()).Then(() => TournamentGroupPredicates.SortByOrder(x, y)) : 0;

    /// <summary>
    /// A favourite of priority 9 stands before another mission of priority 1, as the priority
    /// counts only between equals.
    /// </summary>
    public static int SortByMissionFavouriteAndPriority(object a, object b) =>
        SortOthersLast<IMission>(a, b, static (x, y) => First(x.IsFavourite, y.IsFavourite).Then(() => x.Priority.CompareTo(y.Priority)));

    public static int SortByMissionClaimableAndPriority(object a, object b) =>
        SortOthersLast<IMission>(a, b, static (x, y) => First(x.IsClaimable, y.IsClaimable).Then(() => x.Priority.CompareTo(y.Priority)));

    /// <summary>What was sent last comes first.</summary>
    public static int HailingFrequenciesRecentSort(object a, object b) => SortOthersLast<InventoryItem>(a, b, static (x, y) => RecentOf(y).CompareTo(RecentOf(x)));

    public static int ArtifactSortByState(object a, object b) => SortOthersLast<Artifact>(a, b, static (x, y) => First(x.IsLocked, y.IsLocked));
    public static int ArtifactSortByIndex(object a, object b) => SortOthersLast<Artifact>(a, b, static (x, y) => x.Index.CompareTo(y.Index));
    public static int ArtifactSortByLevel(object a, object b) => SortOthersLast<Artifact>(a, b, static (x, y) => x.CurrentLevel.CompareTo(y.CurrentLevel));
    public static int ArtifactSortByRarity(object a, object b) => SortOthersLast<Artifact>(a, b, static (x, y) => ((int)x.Rarity).CompareTo((int)y.Rarity));
    /// <summary>
    /// False compares below true, so artifacts that can be upgraded come after those that can't.
    /// </summary>
    public static int ArtifactSortByUpgradeable(object a, object b) => SortOthersLast<Artifact>(a, b, static (x, y) => x.CanUpgrade.CompareTo(y.CanUpgrade));
    public static int ArtifactSortByQuarrant(object a, object b) => SortOthersLast<Artifact>(a, b, static (x, y) => x.HasQuarrantBuff.CompareTo(y.HasQuarrantBuff));

    /// <summary>
    /// Locked techs come first and are equal among themselves. First has already split mixed pairs,
    /// so in the second step both share one state and testing x alone is enough. Unlocked ones
    /// follow by SortIndex, where a missing spec gives 0.
    /// </summary>
    public static int ForbiddenTechOwnedPredicate(object a, object b) =>
        SortTechs(a, b, static (x, y) => First(x.IsLocked, y.IsLocked).Then(() => x.IsLocked ? 0 : By(x.ForbiddenTechSpec?.SortIndex, y.ForbiddenTechSpec?.SortIndex)));

    /// <summary>
    /// Unlocked techs lead here, from the highest SortIndex down, and the locked ones follow.
    /// </summary>
    public static int ForbiddenTechOwnedDescendingPredicate(object a, object b) => -ForbiddenTechOwnedPredicate(a, b);
    public static int ForbiddenTechRarityAscendingPredicate(object a, object b) => SortTechs(a, b, static (x, y) => By<int>((int?)x.ForbiddenTechSpec?.Rarity, (int?)y.ForbiddenTechSpec?.Rarity));
    public static int ForbiddenTechRarityDescendingPredicate(object a, object b) => -ForbiddenTechRarityAscendingPredicate(a, b);
    public static int ForbiddenTechTierAscendingPredicate(object a, object b) => SortTechs(a, b, static (x, y) => x.Tier.CompareTo(y.Tier));
    public static int ForbiddenTechTierDescendingPredicate(object a, object b) => -ForbiddenTechTierAscendingPredicate(a, b);
    public static int ForbiddenTechLevelAscendingPredicate(object a, object b) => SortTechs(a, b, static (x, y) => x.Level.CompareTo(y.Level));
    public static int ForbiddenTechLevelDescendingPredicate(object a, object b) => -ForbiddenTechLevelAscendingPredicate(a, b);
    public static int ForbiddenTechSortIndexPredicate(object a, object b) => SortTechs(a, b, static (x, y) => By(x.ForbiddenTechSpec?.SortIndex, y.ForbiddenTechSpec?.SortIndex));

    /// <summary>
    /// Does without SortTechs, since the name hangs on the item's own IdRefs and not on its tech. A
    /// missing id counts as 0. Both names are localised anew for each comparison, without the cache
    /// that GetLocalisedItemName keeps.
    /// </summary>
    public static int ForbiddenTechNamePredicate(object a, object b) => Sort<InventoryItem>(a, b, static (x, y) =>
        CompareNames(NameOf(ForbiddenTechNameTemplate, x.IdRefs?.LocaId ?? 0), NameOf(ForbiddenTechNameTemplate, y.IdRefs?.LocaId ?? 0)));

    /// <summary>
    /// Entries of another type lead, then contexts without a LadderSpec, then the rest by
    /// SortOrder. The null test has to come before the last branch, which reads both specs.
    /// </summary>
    public static int SortChallengeSelectionItems(object a, object b) => SortOthersFirst<ChallengeSelectionItemContext>(a, b, static (x, y) =>
        x.LadderSpec == null || y.LadderSpec == null ? First(x.LadderSpec == null, y.LadderSpec == null) : x.LadderSpec.SortOrder.CompareTo(y.LadderSpec.SortOrder));

    /// <summary>What nobody may do comes first.</summary>
    static int SortPermissions(object a, object b, Func<AlliancePermissionListWidgetContext, AlliancePermissionListWidgetContext, int> compare) =>
        SortOthersFirst<AlliancePermissionListWidgetContext>(a, b, (x, y) =>
            x.Ranks.Count == 0 || y.Ranks.Count == 0 ? First(x.Ranks.Count == 0, y.Ranks.Count == 0) : compare(x, y));

    /// <summary>
    /// The comparison gets two techs that are not null. A pair in which an item holds none gives 0,
    /// which stays 0 when a descending predicate negates it.
    /// </summary>
    static int SortTechs(object a, object b, Func<ForbiddenTech, ForbiddenTech, int> compare) =>
        Sort<InventoryItem>(a, b, (x, y) => x.ForbiddenTech == null || y.ForbiddenTech == null ? 0 : compare(x.ForbiddenTech, y.ForbiddenTech));

    /// <summary>
    /// The permission's number fills the template, so 3 looks up alliances_permission_3.
    /// </summary>
    static string NameOf(AlliancePermissionListWidgetContext row) => NameOf(AlliancePermissionNameTemplate, (int)row.permission);

    /// <summary>
    /// Without a cosmetic the answer is -1, below any index from 0 up, and as the sort puts higher
    /// numbers first, such items follow those.
    /// </summary>
    static int RecentOf(InventoryItem item) => item.Cosmetic == null ? -1 : HailingFrequenciesManager.Instance.GetRecentlySentIndexOrder(item.Cosmetic.Id);
}
