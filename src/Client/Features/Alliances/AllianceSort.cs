/*
 * Compares list rows that arrive as plain objects. Each public comparison names the row type it
 * expects and a typed rule, and hands both to Compare, which checks and casts the rows first. Rank
 * and points gained run upwards; might, contributions, level, size and last activity run
 * downwards, which the rules get by comparing b with a. SortAllowedContribution compares no rows
 * but builds a dictionary of a level's offers.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using AllowedContribution = Vantro.OrvexServer.Models.AllianceLevelSpec.Types.AllowedContribution;

namespace Vantro.Orvex.Alliances;

/// <summary>Says in which order members, alliances and gifts are listed.</summary>
public static class AllianceSort
{
    /// <summary>The leader first.</summary>
    public static int SortMembersByRank(object x, object y) => Compare<AllianceRank>(x, y, static (a, b) => a.Rank.CompareTo(b.Rank));
    public static int SortMembersByMilitaryMight(object x, object y) => Compare<AllianceRank>(x, y, static (a, b) => b.MilitaryMight.CompareTo(a.MilitaryMight));
    public static int SortMembersByContribution(object x, object y) => Compare<AllianceRank>(x, y, static (a, b) => b.Contributions.CompareTo(a.Contributions));

    /// <summary>Whoever was here last comes first, and whoever was never seen comes last.</summary>
    public static int SortMembersByLastActivity(object x, object y) => Compare<AllianceRank>(x, y, static (a, b) => Seen(b).CompareTo(Seen(a)));
    public static int SortAlliancesByMilitaryMight(object x, object y) => Compare<AllianceProfile>(x, y, static (a, b) => b.MilitaryMight.CompareTo(a.MilitaryMight));
    public static int SortAlliancesByLevel(object x, object y) => Compare<AllianceProfile>(x, y, static (a, b) => b.Level.CompareTo(a.Level));
    public static int SortAlliancesBySize(object x, object y) => Compare<AllianceProfile>(x, y, static (a, b) => b.MemberCount.CompareTo(a.MemberCount));

    /// <summary>The smallest first.</summary>
    public static int SortResourceContributionByPointsGained(object x, object y) => Compare<AllowedContribution>(x, y, static (a, b) => a.PointsGained.CompareTo(b.PointsGained));

    /// <summary>What members may give at this level, by resource. Listed, it begins with what brings fewest points.</summary>
    public static bool SortAllowedContribution(AllianceLevelSpec level, [NotNullWhen(true)] out Dictionary<long, AllowedContribution>? contributions)
    {
        contributions = null;
        // A level without offers gives false and null, so true promises at least one entry.
        if (level.AllowedContributions.Count == 0)
            return false;
        contributions = level.AllowedContributions.OrderBy(static offer => offer.Value.PointsGained).ToDictionary(static offer => offer.Key, static offer => offer.Value);
        return true;
    }

    /// <summary>
    /// DateTime.MaxValue marks a member who was never seen. Taken as it stands it would be the
    /// latest time and come first in a downward order, so it becomes the earliest.
    /// </summary>
    static DateTime Seen(AllianceRank member) => member.LastActivity == DateTime.MaxValue ? DateTime.MinValue : member.LastActivity;

    /// <summary>
    /// The check has to run before the casts, which would throw on a row of another type. A pair
    /// that fails it counts as equal.
    /// </summary>
    static int Compare<T>(object x, object y, Comparison<T> compare) => DataModelSortingPredicates.BothArgumentsValid<T>(x, y) ? compare((T)x, (T)y) : 0;
}
