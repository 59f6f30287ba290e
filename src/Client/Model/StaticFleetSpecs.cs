/*
 * Keeps static data in settable properties shared by the whole process, so its readers depend on
 * the values having been set and not yet cleared.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What the formulas of ships and officers read of the static data.</summary>
public static class StaticFleetSpecs
{
    public static OfficerCoreStatThresholdsSpec OfficerAttackThresholdsSpec { get; set; }
    public static OfficerCoreStatThresholdsSpec OfficerDefenseThresholdsSpec { get; set; }
    public static OfficerCoreStatThresholdsSpec OfficerHealthThresholdsSpec { get; set; }
    public static MitigationCapsSpec MitigationCapsSpec { get; set; }
    public static IList<ShipStats> AllShipStats { get; set; }
    public static IDictionary<int, BaseShipTierSpec> BaseShipTierSpecs { get; set; }

    /// <summary>
    /// Drops the references without emptying the collections, so a caller that still holds the list
    /// or the dictionary keeps its contents.
    /// </summary>
    public static void Clear()
    {
        OfficerAttackThresholdsSpec = OfficerDefenseThresholdsSpec = OfficerHealthThresholdsSpec = null;
        MitigationCapsSpec = null;
        AllShipStats = null;
        BaseShipTierSpecs = null;
    }
}
