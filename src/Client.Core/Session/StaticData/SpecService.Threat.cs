using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>What the equations that rate fleets can ask for, by the names that the server uses.</summary>
public partial class SpecService
{
    public bool TryGetSelectedSpec(RatingParams? args, out ComponentSpec? componentSpec)
    {
        componentSpec = null;
        if (args == null || args.SlotIndex < 0 || args.ComponentIds == null || args.SlotIndex >= args.ComponentIds.Count)
            return false;
        componentSpec = GetComponentSpec(args.ComponentIds[args.SlotIndex]);
        return true;
    }

    public static float ApplyBuffs(RatingParams args, IStatData weaponSpec, StatType statType) =>
        (float)((1 + args.GetPercentageModifier(statType)) * (weaponSpec.GetStat(statType).CurrentValue + args.GetValueModifier(statType)));

    /// <summary>How much of a hazard's damage the fleet wards off; -1 without fleet or hazard.</summary>
    public double GetHazardTypeMitigation(FleetPlayerData? selectedShip, HazardSpec? hazardSpec)
    {
        if (selectedShip == null || hazardSpec == null)
            return -1;

        return hazardSpec.Type.Value switch
        {
            HazardType.Values.TypeA => Get(StatType.HazardTypeAMitigation),
            HazardType.Values.TypeB => Get(StatType.HazardTypeBMitigation),
            HazardType.Values.TypeC => Get(StatType.HazardTypeCMitigation),
            HazardType.Values.TypeD => Get(StatType.HazardTypeDMitigation),
            _ => 0
        };

        double Get(StatType type) => selectedShip.GetStat(type).CurrentValue;
    }

    Dictionary<string, Func<RatingParams, float>> GetRatingOperations() => new()
    {
        ["MaxDMG"] = OfWeapon(StatType.MaxDamage),
        ["MinDMG"] = OfWeapon(StatType.MinDamage),
        ["ACC"] = OfWeapon(StatType.Accuracy),
        ["PEN"] = OfWeapon(StatType.Penetration),
        ["MOD"] = OfWeapon(StatType.Modulation),
        ["Dodge"] = OfFleet(StatType.Dodge),
        ["Plating"] = OfFleet(StatType.Plating),
        ["Absorption"] = OfFleet(StatType.Absorption),
        ["CoreStat1"] = OfOfficer(StatType.Attack),
        ["CoreStat2"] = OfOfficer(StatType.Defense),
        ["CoreStat3"] = OfOfficer(StatType.Health),
        ["OfficerRatingFactor"] = GetOfficerRatingFactor,
        ["AvgDMG"] = args => (GetWeaponStat(args, StatType.MinDamage) + GetWeaponStat(args, StatType.MaxDamage)) * 0.5f,
        ["Shots"] = OfWeapon(StatType.BurstFire),
        ["ReloadingTime"] = OfWeapon(StatType.RechargeTime),
        ["CriticalChance"] = OfWeapon(StatType.CriticalChance),
        ["CriticalDamage"] = OfWeapon(StatType.CriticalDamage),
        [ThreatConfig.WeaponDamagePerRound] = GetDPR,
        ["TotalHullHp"] = OfFleet(StatType.HullHP),
        ["TotalShieldHp"] = OfFleet(StatType.ShieldHP),
        ["RemainingHullHp"] = OfFleet(StatType.CurrentHullHP),
        ["RemainingShieldHp"] = OfFleet(StatType.CurrentShieldHP),
        ["AttackRating"] = OfFleet(StatType.Attack),
        ["DefenseRating"] = OfFleet(StatType.Defense),
        ["HealthRating"] = OfFleet(StatType.Health),
        ["QuarrantDamage"] = OfFleet(StatType.QuarrantDamage),
        ["ForbiddenTechRating"] = OfFleet(StatType.ForbiddenTechRating)
    };

    static Func<RatingParams, float> OfFleet(StatType type) => args => (float)args.GetStat(type).CurrentValue;
    static Func<RatingParams, float> OfOfficer(StatType type) => args => (float)(OfficerOf(args)?.GetStat(type).CurrentValue ?? 0);
    static Officer? OfficerOf(RatingParams args) => args.FleetOfficers?[args.OfficerIndex];

    Func<RatingParams, float> OfWeapon(StatType type) => args => GetWeaponStat(args, type);

    float GetWeaponStat(RatingParams args, StatType type) => TryGetSelectedSpec(args, out var weapon) && weapon != null ? ApplyBuffs(args, weapon, type) : 0;

    /// <summary>The answer of another equation.</summary>
    float GetDPR(RatingParams args) => (float)(GetThreatConfig()?.Evaluate(ThreatConfig.DamagePerRound, args) ?? 0);

    static float GetOfficerRatingFactor(RatingParams args)
    {
        if (OfficerOf(args) is not { Spec.Ranks: { Count: > 0 } ranks } officer)
            return 1;
        if (officer.CurrentRank < ranks.Count)
            return ranks[officer.CurrentRank].RatingFactor;

        Debug.LogErrorFormat("Unable to find promotion spec for rank {0}/{1}", officer.RankIndex, ranks.Count);
        return 1;
    }
}
