/*
 * Evaluates the equations of the current ThreatConfig for fleets, officers and pairs of opponents.
 * A comparison first gathers four ratings for each side, feeds them with a hull multiplier into
 * the threat equation, and then counts how many thresholds the result reaches. Weapon and officer
 * ratings are sums, made by running one equation per slot or seat. Without a config the equations
 * yield 0 and a comparison yields Unknown. The array of ratings has a fixed order that RatingsOf,
 * Compare and the station branch share.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Rates fleets and officers, and tells how dangerous a target is, by formulas that the server sends.</summary>
public class ThreatLevelService(ServerContext ctx) : GSService(ctx)
{
    const int NoHull = -1;

    /// <summary>
    /// Must stay in rising order of difficulty to ease: reaching the entry at index i moves the
    /// result to the ThreatLevel with value i + 1, so four names separate five levels.
    /// </summary>
    static readonly string[] Thresholds = ["ThreatLevel_Threshold1", "ThreatLevel_Threshold2", "ThreatLevel_Threshold3", "ThreatLevel_Threshold4"];

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();

    ThreatConfig? Config => SpecService.GetThreatConfig();

    public double CalculateFleetBaseDPR(IFleet fleet) => RateWeapons(ThreatConfig.DamagePerRound, fleet);
    public double CalculateFleetAttackRating(IFleet fleet) => RateWeapons("offense_rating", fleet);
    public double CalculateFleetDefenseRating(IFleet fleet) => Rate("defense_rating", fleet);
    public double CalculateFleetHealthRating(IFleet fleet) => Rate("health_rating", fleet);
    public double CalculateFleetRemainingHealthRating(IFleet fleet) => Rate("health_rating_remaining_hp", fleet);
    public double CalculateFleetTotalStrengthRating(IFleet fleet) => Rate("strength", fleet);

    public double CalculateFleetOfficerRating(IFleet fleet)
    {
        var (rating, args) = (0.0, new RatingParams(fleet));
        // With no officer list the comparison against null is false, so the loop is skipped and
        // the rating is 0. Empty seats add nothing, but the others keep their own index.
        for (var seat = 0; seat < fleet.FleetOfficers?.Count; seat++)
        {
            args.OfficerIndex = seat;
            if (fleet.FleetOfficers[seat] != null)
                rating += RateOfficer(args);
        }

        // Only the sum is rounded, so the fractions of single officers still count.
        // CalculateOfficerRating returns its one value unrounded.
        return MathUtils.RoundDouble(rating);
    }

    public double CalculateOfficerRating(long officerId, Officer officer) => RateOfficer(new RatingParams(officerId, officer));

    /// <returns>Offense, defense, officers and remaining health.</returns>
    public double[] GetFleetRatings(long fleetId, bool isPlayer) => GetFleetRatings(DeploymentService.GetDeployedFleet(fleetId), fleetId, isPlayer);

    /// <inheritdoc cref="GetFleetRatings(long, bool)"/>
    /// <param name="fleet">Null for a fleet of the player that lies in its drydock.</param>
    public double[] GetFleetRatings(FleetDeployedData? fleet, long fleetId, bool isPlayer)
    {
        // Deployed data wins, even for the player's own fleet; the drydock record is only the
        // fallback.
        if (fleet != null)
            return RatingsOf(fleet);
        if (!isPlayer)
            ReportMissingFleet();
        else if (FleetService.GetFleetPlayerData(fleetId) is { } playerFleet)
            return RatingsOf(playerFleet);
        else
            Debug.LogErrorFormat("[THREAT SERVICE] Impossible to calculate fleet ratings: FleetPlayerData of selected id {0} is null.", fleetId);
        // Four zeros rather than an empty array, since Compare reads four positions.
        return [0, 0, 0, 0];
    }

    public ThreatLevel CalculateDeployedThreatLevel(long playerFleetId, long opponentFleetId) => Compare(
        GetFleetRatings(playerFleetId, isPlayer: true), GetFleetRatings(opponentFleetId, isPlayer: false),
        GetFleetHullType(playerFleetId, isPlayer: true), GetFleetHullType(opponentFleetId, isPlayer: false));

    /// <summary>All that defends a station counts together.</summary>
    public ThreatLevel CalculateDeployedThreatLevel(long playerFleetId, StarbaseDetailedScan scan)
    {
        if (scan?.DefensiveFleetsData == null)
            return ThreatLevel.Unknown;

        var defenders = scan.DefensiveFleetsData.Where(static fleet => fleet != null).Select(RatingsOf).ToList();
        if (scan.DefensePlatformFleetData is { Sentinels.Length: > 0 } platforms)
        {
            var ratings = RatingsOf(platforms);
            // The last rating is remaining health. Platforms count for at least the station's own
            // hull and shield: rated 500, with 800 hull and 300 shield, they enter the sum with
            // 1100.
            ratings[^1] = Math.Max(ratings[^1], scan.CurrentHp + scan.CurrentShieldHp);
            defenders.Add(ratings);
        }

        // Without defenders there is nothing to compare, and a total of zeros would be rated as if
        // it were a real opponent.
        if (defenders.Count == 0)
            return ThreatLevel.Unknown;

        var total = new double[defenders[0].Length];
        foreach (var ratings in defenders)
        {
            for (var i = 0; i < total.Length; i++)
                total[i] += ratings[i];
        }

        // A sum over several defenders has no single hull type, so NoHull is passed for both
        // sides.
        return Compare(GetFleetRatings(playerFleetId, isPlayer: true), total, NoHull, NoHull);
    }

    /// <returns>No number when the server hasn't said how to compare fleets.</returns>
    public double CalculateThreatLevel(double playerOffense, double playerDefense, double playerOfficer, double playerHealth, double opponentOffense,
        double opponentDefense, double opponentOfficer, double opponentHealth, int playerHullType, int opponentHullType) =>
        Config?.Evaluate("threat_level", new RatingParams(null), new Dictionary<string, double>
        {
            ["Player_OffenseRating_Fleet"] = playerOffense,
            ["Player_DefenseRating"] = playerDefense,
            ["Player_OfficerRating"] = playerOfficer,
            ["Player_HealthRatingRemainingHp"] = playerHealth,
            ["Opponent_OffenseRating_Fleet"] = opponentOffense,
            ["Opponent_DefenseRating"] = opponentDefense,
            ["Opponent_OfficerRating"] = opponentOfficer,
            ["Opponent_HealthRatingRemainingHp"] = opponentHealth,
            ["HullTypeMultiplier"] = GetHullTypeMultiplier(playerHullType, opponentHullType)
        }) ?? double.NaN;

    /// <summary>The greater the value, the easier the fight.</summary>
    public ThreatLevel GetThreatLevel(double value)
    {
        // Has to come before the loop: NaN fails each >= test, so the level would stay 0, which is
        // VeryHard.
        if (double.IsNaN(value))
            return ThreatLevel.Unknown;

        var level = 0;
        // Stops at the first threshold that is not reached. With thresholds 0.5, 0.8, 1.2 and 2, a
        // value of 1.0 passes two and gives level 2, Normal; a value of exactly 1.2 gives Easy.
        while (level < Thresholds.Length && value >= GetThreshold(level))
            level++;
        return (ThreatLevel)level;
    }

    /// <returns>-1 when there is no ship.</returns>
    public int GetFleetHullType(long fleetId, bool isPlayer)
    {
        // A deployed fleet settles the answer: if it has no ship, the result is NoHull and the
        // drydock record isn't consulted.
        if (DeploymentService.GetDeployedFleet(fleetId) is { } deployedFleet)
            return (int?)deployedFleet.Ship?.Hull?.Type ?? NoHull;
        if (isPlayer)
            return (int?)FleetService.GetFleetPlayerData(fleetId)?.Hull?.Type ?? NoHull;
        ReportMissingFleet();
        return NoHull;
    }

    /// <summary>
    /// Falls back to 1, which leaves the hulls without influence, when the player's type has no
    /// entry or the entry doesn't list the opponent.
    /// </summary>
    public float GetHullTypeMultiplier(int playerHullType, int opponentHullType) =>
        ModifiersOf(playerHullType) is { } modifiers && modifiers.TryGetValue(opponentHullType, out var multiplier) ? multiplier : 1;

    /// <summary>The type that ships of this one are better or worse than.</summary>
    /// <returns>-1 when there is none.</returns>
    public int GetHullForVsComparison(int hullType, HullComparisonResult comparison)
    {
        if (hullType == NoHull)
            Debug.LogErrorFormat("GetHullForVsComparison not supported for hull of type {0}", hullType);
        else if (comparison is not (HullComparisonResult.BETTER or HullComparisonResult.WORSE))
            Debug.LogErrorFormat("GetHullForVsComparison not supported for VSComparison of type {0}", comparison);
        else if (ModifiersOf(hullType) is { } modifiers)
        {
            // Sorting by hull type makes the lowest matching type win, whatever the order of the
            // dictionary. With 1.2 for type 1, 0.8 for type 2 and 0.7 for type 3, BETTER returns 2
            // and WORSE returns 1.
            foreach (var (opponent, multiplier) in modifiers.OrderBy(static modifier => modifier.Key))
            {
                if (comparison == HullComparisonResult.BETTER ? multiplier < 1 : multiplier > 1)
                    return opponent;
            }
        }

        return NoHull;
    }

    /// <summary>
    /// The list must reach the slot of this type, or the indexer throws.
    /// </summary>
    public long? GetComponentID(IList<long?> componentIds, ComponentType type) => componentIds[SpecService.GetComponentSlotIndex(type)];

    public ComponentSpec? GetComponentByTypeAndId(long componentId, ComponentType type)
    {
        // The cache belongs to the config, so without one each call goes straight to the specs,
        // and a new config starts with an empty cache.
        if (Config is not { } config)
            return SpecService.GetComponentSpec(componentId, type);
        if (config.componentCache.TryGetValue(componentId, out var known))
            return known;
        var component = SpecService.GetComponentSpec(componentId, type);
        // A part that wasn't found isn't remembered, so the next call looks for it again.
        if (component != null)
            config.componentCache.Add(componentId, component);
        return component;
    }

    static void ReportMissingFleet() =>
        Debug.LogErrorFormat("[THREAT SERVICE] Impossible to calculate fleet ratings: missing non-player deployed fleet data.");

    double RateOfficer(RatingParams args) => Config?.Evaluate("officer_rating", args) ?? 0;

    double Rate(string equation, IFleet fleet) => MathUtils.RoundDouble(Config?.Evaluate(equation, new RatingParams(fleet)) ?? 0);

    /// <summary>
    /// Runs the equation once per occupied weapon slot, with SlotIndex telling it which weapon to
    /// read, and rounds only the sum. The calculator is looked up once, before the loop.
    /// </summary>
    double RateWeapons(string equation, IFleet fleet)
    {
        if (fleet.ComponentIds is not { } components || Config == null || !Config.calculators.TryGetValue(equation, out var calculator))
            return 0;

        var (rating, args) = (0.0, new RatingParams(fleet));
        foreach (var slot in ComponentLayout.WeaponSlots)
        {
            // A layout slot can lie beyond a shorter list: slot 5 of a list of four is skipped,
            // where indexing would throw.
            if (slot >= components.Count || components[slot] == ComponentLayout.EmptySlot)
                continue;
            args.SlotIndex = slot;
            rating += calculator.RunExpression(args, null);
        }

        return MathUtils.RoundDouble(rating);
    }

    /// <summary>
    /// The order is offense, defense, officers, remaining health. Compare relies on these positions
    /// and the station branch on health being last. The first three are current stats; only health
    /// comes from an equation.
    /// </summary>
    double[] RatingsOf(IFleet fleet) =>
    [
        fleet.GetStat(StatType.Attack).CurrentValue, fleet.GetStat(StatType.Defense).CurrentValue, fleet.GetStat(StatType.OfficerStrength).CurrentValue,
        CalculateFleetRemainingHealthRating(fleet)
    ];

    ThreatLevel Compare(double[] player, double[] opponent, int playerHull, int opponentHull) => GetThreatLevel(CalculateThreatLevel(
        player[0], player[1], player[2], player[3], opponent[0], opponent[1], opponent[2], opponent[3], playerHull, opponentHull));

    /// <summary>
    /// A missing threshold counts as 0, so any value from 0 upwards passes it.
    /// </summary>
    double GetThreshold(int level) => Config?.StaticDouble.TryGetValue(Thresholds[level], out var threshold) == true ? threshold : 0;

    IDictionary<int, float>? ModifiersOf(int hullType) =>
        Config?.ShipTypeModifier.FirstOrDefault(modifier => modifier.PlayerHullType == hullType)?.OpponentHullModifiers;
}
