/*
 * Works out officer bonuses, damage mitigation and the stats of a typical opponent from static
 * tables, which have to be assigned here first. Mitigation goes from GetDamageMitigation through
 * GetRemainingDamage to one CalculateMitigationInternal for each of three defences. That method
 * takes the ratio of the defence to the stat that pierces it, with the opponent's side read from
 * GetMarauderStat, and turns it into a share of a cap. The tables are static and thus shared by
 * all callers; each may be null, and the lookups then fall back on fixed values.
 */
using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// What the formulas of ships and officers read of the static data, and the formulas themselves. A fleet's defence is measured
/// against a ship of the same type and of its owner's level.
/// </summary>
public static class StaticFleetSpecs
{
    /// <summary>
    /// These shape the curve in CalculateMitigationInternal. The increase sets how steeply it
    /// climbs and the offset where its middle lies; a minimum above 0 would enlarge the divisor and
    /// so lower every share.
    /// </summary>
    const float GV_DamageReduction_Min = 0;
    const float GV_DamageReduction_Increase = 2;
    const float GV_DamageReduction_Offset = 1.1f;

    public static OfficerCoreStatThresholdsSpec? OfficerAttackThresholdsSpec { get; set; }
    public static OfficerCoreStatThresholdsSpec? OfficerDefenseThresholdsSpec { get; set; }
    public static OfficerCoreStatThresholdsSpec? OfficerHealthThresholdsSpec { get; set; }
    public static MitigationCapsSpec? MitigationCapsSpec { get; set; }

    /// <summary>The first is for level 1.</summary>
    public static IList<ShipStats>? AllShipStats { get; set; }
    public static IDictionary<int, BaseShipTierSpec>? BaseShipTierSpecs { get; set; }

    public static void Clear()
    {
        OfficerAttackThresholdsSpec = OfficerDefenseThresholdsSpec = OfficerHealthThresholdsSpec = null;
        MitigationCapsSpec = null;
        AllShipStats = null;
        BaseShipTierSpecs = null;
    }

    public static OfficerCoreStatThresholdsSpec? GetThresholds(OfficerCoreStatType type) => type switch
    {
        OfficerCoreStatType.Attack => OfficerAttackThresholdsSpec,
        OfficerCoreStatType.Defense => OfficerDefenseThresholdsSpec,
        OfficerCoreStatType.Health => OfficerHealthThresholdsSpec,
        _ => null
    };

    public static float GetOfficerBonus(IFleet fleet, OfficerCoreStatType type, float totalStrength)
    {
        if (!fleet.HasShip)
            return 0;
        // The three known types are sorted out before GetThresholds is asked, so a table or
        // modifier that isn't there gives a quiet 0, and only an unknown type reaches the log.
        if (type is OfficerCoreStatType.Attack or OfficerCoreStatType.Defense or OfficerCoreStatType.Health)
            return GetThresholds(type) is { } thresholds && fleet.GetCoreStatModifier(type) is { } modifier
                ? thresholds.GetCurrentBonusForValue(totalStrength, modifier)
                : 0;

        Debug.LogErrorFormat("FleetPlayerData – GetBonus – Cannot find OfficerCoreStatThresholdSpec as the type of {0} is unhandled!", type);
        return 0;
    }

    /// <summary>The share of the damage that is absorbed: by the fleet, or by whom it attacks.</summary>
    public static float GetDamageMitigation(IFleet fleet, bool attacking) => fleet.Hull is { } hull ? 1 - GetRemainingDamage(fleet, hull.Type, attacking) : 1;

    /// <summary>
    /// Each defence takes its share of what the others let through, so the rests are multiplied:
    /// shares of 0.5, 0.2 and 0.1 leave 0.5 * 0.8 * 0.9 = 0.36 of the damage.
    /// </summary>
    public static float GetRemainingDamage(IFleet fleet, HullType opponentHullType, bool attacking) =>
        (1 - CalculateMitigationInternal(fleet, opponentHullType, StatType.Dodge, attacking)) *
        (1 - CalculateMitigationInternal(fleet, opponentHullType, StatType.Plating, attacking)) *
        (1 - CalculateMitigationInternal(fleet, opponentHullType, StatType.Absorption, attacking));

    public static float CalculateMitigationInternal(IFleet fleet, HullType opponentHullType, StatType mitigationStatType, bool attacking)
    {
        // An unsupported stat is logged by the check and mitigates nothing. After it only three
        // types remain, which is why dodge can be the last case below without a test.
        if (!CheckMitigationStatType(mitigationStatType))
            return 0;

        var coefficient = mitigationStatType == StatType.Absorption ? AbsorptionCoefficient(fleet, opponentHullType, attacking)
            : mitigationStatType == StatType.Plating ? PlatingCoefficient(fleet, opponentHullType, attacking)
            : DodgeCoefficient(fleet, opponentHullType, attacking);

        // Nothing against nothing.
        if (float.IsNaN(coefficient))
            return 0;

        // The cap depends on the opponent's hull type, not on the fleet's own.
        var cap = GetMitigationCap(fleet, mitigationStatType, opponentHullType);
        // An S-shaped curve between 0 and the cap. A ratio of 1.1 gives 2^0 = 1 and so half the
        // cap; 1.6 gives 2^-1 = 0.5 and two thirds of it; 0.6 gives 2^1 = 2 and one third. A
        // positive defence against a piercing of 0 makes the ratio infinite, the power 0 and the
        // result the full cap.
        return cap / (1 + GV_DamageReduction_Min + MathF.Pow(2, -GV_DamageReduction_Increase * (coefficient - GV_DamageReduction_Offset)));
    }

    public static bool IsMitigationStatTypeSupported(StatType mitigationStatType) =>
        mitigationStatType == StatType.Dodge || mitigationStatType == StatType.Plating || mitigationStatType == StatType.Absorption;

    /// <summary>
    /// Gives 0 without a table, without a ship, or when the stat or the hull type has no entry. The
    /// mitigation is then 0 as well, since the cap is its factor.
    /// </summary>
    public static float GetMitigationCap(IFleet fleet, StatType mitigationStatType, HullType hullType) =>
        MitigationCapsSpec != null && fleet.HasShip && CheckMitigationStatType(mitigationStatType)
            ? FindCap(mitigationStatType)?.Caps.GetValueOrDefault((int)hullType) ?? 0
            : 0;

    public static float DodgeCoefficient(IFleet fleet, HullType hullType, bool attacking) =>
        Coefficient(fleet, hullType, attacking, StatType.Dodge, StatType.Accuracy);

    public static float PlatingCoefficient(IFleet fleet, HullType hullType, bool attacking) =>
        Coefficient(fleet, hullType, attacking, StatType.Plating, StatType.Penetration);

    public static float AbsorptionCoefficient(IFleet fleet, HullType hullType, bool attacking) =>
        Coefficient(fleet, hullType, attacking, StatType.Absorption, StatType.Modulation);

    /// <summary>How much of the officers' defence bonus serves one kind of defence.</summary>
    public static float GetOfficerDefenseHullBonusModifier(IFleet fleet, StatType type) =>
        MitigationCapsSpec != null && fleet.Hull is { } hull ? FindCap(type)?.OfficerBonusMultipliers.GetValueOrDefault((int)hull.Type) ?? 0 : 1;

    public static float GetMarauderStat(int level, StatType stat, HullType hull)
    {
        // Levels outside the list give 0 instead of throwing. That includes level 0, which
        // Coefficient passes when the fleet has no user.
        if (AllShipStats is not { } known || level < 1 || level > known.Count)
            return 0;

        // Level 1 is at index 0.
        var stats = known[level - 1];
        // Choosing the hull first leaves six plain numbers, so the switch on the stat doesn't have
        // to repeat each hull. An unlisted hull type leaves all six at 0.
        var (accuracy, dodge, modulation, penetration, plating, absorption) = hull switch
        {
            HullType.Destroyer => (stats.DestroyerAccuracy, stats.DestroyerDodge, stats.DestroyerModulation, stats.DestroyerPenetration,
                stats.DestroyerPlating, stats.DestroyerAbsorption),
            HullType.Survey => (stats.SurveyAccuracy, stats.SurveyDodge, stats.SurveyModulation, stats.SurveyPenetration, stats.SurveyPlating,
                stats.SurveyAbsorption),
            HullType.Explorer => (stats.ExplorerAccuracy, stats.ExplorerDodge, stats.ExplorerModulation, stats.ExplorerPenetration, stats.ExplorerPlating,
                stats.ExplorerAbsorption),
            HullType.Battleship => (stats.BattleshipAccuracy, stats.BattleshipDodge, stats.BattleshipModulation, stats.BattleshipPenetration,
                stats.BattleshipPlating, stats.BattleshipAbsorption),
            HullType.Defense => (stats.DefenseAccuracy, stats.DefenseDodge, stats.DefenseModulation, stats.DefensePenetration, stats.DefensePlating,
                stats.DefenseAbsorption),
            _ => default
        };
        return stat.Value switch
        {
            StatType.Values.Accuracy => accuracy,
            StatType.Values.Dodge => dodge,
            StatType.Values.Modulation => modulation,
            StatType.Values.Penetration => penetration,
            StatType.Values.Plating => plating,
            StatType.Values.Absorption => absorption,
            _ => 0
        };
    }

    /// <summary>A defence against what pierces it: the fleet's against the other's, or the other way round.</summary>
    static float Coefficient(IFleet fleet, HullType hullType, bool attacking, StatType defence, StatType piercing)
    {
        var level = fleet.User?.Level ?? 0;
        // Who attacks is pierced against: for an attacking fleet the opponent's dodge of 300 over
        // the fleet's accuracy of 200 gives 1.5; for a defending one it is the fleet's dodge over
        // the opponent's accuracy. A divisor of 0 doesn't throw with floats but gives infinity, or
        // NaN for 0 / 0, and CalculateMitigationInternal handles both.
        return attacking
            ? GetMarauderStat(level, defence, hullType) / (float)fleet.GetStat(piercing).CurrentValue
            : (float)fleet.GetStat(defence).CurrentValue / GetMarauderStat(level, piercing, hullType);
    }

    /// <summary>
    /// Adds the log entry that IsMitigationStatTypeSupported leaves out, so outside callers can
    /// test a type without logging an error.
    /// </summary>
    static bool CheckMitigationStatType(StatType type)
    {
        if (IsMitigationStatTypeSupported(type))
            return true;

        Debug.LogErrorFormat("FleetPlayerData.Stats::GetMitigationCap – Requested unsupported stat type of {0}", type);
        return false;
    }

    /// <summary>The first of that name counts.</summary>
    static MitigationCapsSpec.Types.MitigationCap? FindCap(StatType type)
    {
        // A missing table reads as an empty list and ends in null.
        foreach (var cap in MitigationCapsSpec?.MitigationCaps ?? [])
        {
            // The table names its stats as text, so the name is converted before it can be
            // compared.
            if (StatType.KeyToEnum(cap.Name) == type.Value)
                return cap;
        }

        return null;
    }
}
