/*
 * Gives fixed, neutral answers about ratings, threat levels and hull types. No method here reads
 * its arguments, keeps state or calls another, so the order of calls doesn't matter. Ratings are
 * 0, threat levels are Unknown, and lookups give null or -1, which callers have to take as no
 * answer and not as a measured strength.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>Rates fleets and officers, and tells how dangerous a target is, by formulas that the server sends.</summary>
public class ThreatLevelService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public double CalculateFleetBaseDPR(IFleet fleet) => 0;
    [NotBuilt] public double CalculateFleetAttackRating(IFleet fleet) => 0;
    [NotBuilt] public double CalculateFleetDefenseRating(IFleet fleet) => 0;
    [NotBuilt] public double CalculateFleetHealthRating(IFleet fleet) => 0;
    [NotBuilt] public double CalculateFleetRemainingHealthRating(IFleet fleet) => 0;
    [NotBuilt] public double CalculateFleetTotalStrengthRating(IFleet fleet) => 0;
    [NotBuilt] public double CalculateFleetOfficerRating(IFleet fleet) => 0;
    [NotBuilt] public double CalculateOfficerRating(long officerId, Officer officer) => 0;
    /// <summary>
    /// Each call makes a new array of four zeros, so a caller may read indexes 0 to 3 and write to
    /// them without touching another caller's result.
    /// </summary>
    [NotBuilt] public double[] GetFleetRatings(long fleetId, bool isPlayer) => [0, 0, 0, 0];
    [NotBuilt] public double[] GetFleetRatings(FleetDeployedData fleet, long fleetId, bool isPlayer) => [0, 0, 0, 0];
    [NotBuilt] public ThreatLevel CalculateDeployedThreatLevel(long playerFleetId, long opponentFleetId) => ThreatLevel.Unknown;
    [NotBuilt] public ThreatLevel CalculateDeployedThreatLevel(long playerFleetId, StarbaseDetailedScan scan) => ThreatLevel.Unknown;

    [NotBuilt]
    public double CalculateThreatLevel(double playerOffense, double playerDefense, double playerOfficer, double playerHealth, double opponentOffense,
        double opponentDefense, double opponentOfficer, double opponentHealth, int playerHullType, int opponentHullType) => 0;

    [NotBuilt] public ThreatLevel GetThreatLevel(double value) => ThreatLevel.Unknown;
    /// <summary>
    /// -1 can't serve as an index, so test for it before looking anything up by hull type.
    /// </summary>
    [NotBuilt] public int GetFleetHullType(long fleetId, bool isPlayer) => -1;
    /// <summary>
    /// 1 is neutral in a product: a rating of 250 stays 250, where 0 would wipe it out.
    /// </summary>
    [NotBuilt] public float GetHullTypeMultiplier(int playerHullType, int opponentHullType) => 1;
    [NotBuilt] public int GetHullForVsComparison(int hullType, HullComparisonResult comparison) => -1;
    /// <summary>
    /// Check for null before passing the result to GetComponentByTypeAndId, which takes a plain
    /// long.
    /// </summary>
    [NotBuilt] public long? GetComponentID(IList<long?> componentIds, ComponentType type) => null;
    [NotBuilt] public ComponentSpec GetComponentByTypeAndId(long componentId, ComponentType type) => null;
}
