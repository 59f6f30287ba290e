/*
 * Tells whether costs can be met by counting, listing or summing the entries whose CanAfford is
 * false; the lists and their entries must not be null.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.OrvexServer.Models;

/// <summary>What a list of costs adds up to.</summary>
public static class ResourcesUtilities
{
    /// <summary>
    /// True for a null cost, for a null Cost inside it, and for an amount of 0 or less.
    /// </summary>
    public static bool IsNullOrFree(ResourceCostData cost) => cost is not { Cost.Amount: > 0 };

    /// <summary>
    /// Counts entries, so a resource listed twice counts twice.
    /// </summary>
    public static int GetShortfallResourceCount(IList<ResourceCostData> costs) => costs.Count(static cost => !cost.CanAfford);

    /// <summary>Those that the player can't pay.</summary>
    public static List<ResourceCostData> GetShortfallList(IList<ResourceCostData> costs) => costs.Where(static cost => !cost.CanAfford).ToList();

    /// <summary>
    /// Adds different resources into one number: unaffordable costs of 100 with 30 owned and 50
    /// with Owned null give 70 + 50 = 120. Affordable entries are left out, so a surplus in one
    /// offsets nothing.
    /// </summary>
    public static long GetTotalShortfall(IList<ResourceCostData> costs) =>
        GetShortfallList(costs).Sum(static cost => cost.Cost.Amount - (cost.Owned?.Amount ?? 0));
}
