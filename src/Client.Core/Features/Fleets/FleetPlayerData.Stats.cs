using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class FleetPlayerData
{
    static readonly StatType[] SupportedStats =
    [
        StatType.DPR, StatType.Attack, StatType.Defense, StatType.Penetration, StatType.Health, StatType.Accuracy, StatType.OfficerAttackBonus,
        StatType.OfficerStrength, StatType.OfficerDefenseBonus, StatType.ArmorPierce, StatType.Dodge, StatType.CargoMax, StatType.CargoProtected,
        StatType.Absorption, StatType.ShieldHP, StatType.HullHP, StatType.Plating, StatType.ShieldPierce, StatType.ImpulseVelocity, StatType.WarpSpeed,
        StatType.WarpDistance, StatType.CriticalChance, StatType.CriticalDamage, StatType.MiningBonus, StatType.TotalStrength, StatType.ShipStrength,
        StatType.OfficerHealthBonus, StatType.Level, StatType.ShieldRegenDuration, StatType.XP, StatType.RatingMax, StatType.GoodAgainst, StatType.MiningRate,
        StatType.CurrentCargo, StatType.CurrentHullHP, StatType.CurrentShieldHP, StatType.QuarrantDamage, StatType.QuarrantDefense, StatType.ForbiddenTechRating
    ];

    Dictionary<long, ProgressData>? _miningRateStatData;

    /// <summary>The highest rating of any fleet of the player: all their bars share one scale.</summary>
    public static int MaxRatingMax { get; set; }

    /// <summary>Answers in place of the fleet for the stats that it supports.</summary>
    public IStatData? StatsOverride { get; private set; }

    protected override double RatingMax => MaxRatingMax;

    public override IProgressData GetStat(StatType type, int level, int tier) =>
        HasShip && StatsOverride != null && Array.IndexOf(StatsOverride.GetSupportedStats() ?? [], type) >= 0
            ? StatsOverride.GetStat(type, level, tier)
            : base.GetStat(type, level, tier);

    /// <param name="stats">Null makes the fleet answer itself again.</param>
    public bool UpdateStats(IStatData stats)
    {
        if (stats != null && ReferenceEquals(stats, StatsOverride))
            return false;

        StatsOverride = stats;
        if (stats == null)
            ClearCurrentStats();
        return true;
    }

    public override void ClearStatsAndModifiers()
    {
        ActiveNonOfficerStatModifiers.Reset();
        StatsOverride = null;
        base.ClearStatsAndModifiers();
    }

    public override bool IsHighlighted(StatType type, int level) => HasShip && (type.Value is
        StatType.Values.DPR or StatType.Values.HullHP or StatType.Values.ShieldHP or StatType.Values.OfficerAttackBonus or
        StatType.Values.OfficerDefenseBonus or StatType.Values.OfficerHealthBonus || _ship.IsHighlighted(type, level));

    public override StatType[] GetSupportedStats() => SupportedStats;

    /// <summary>
    /// Tells of a segmented stat at which totals its bonus grows, and to what. A text has room for six steps: the one without a bonus, the one that is reached, the next
    /// three, and the last.
    /// </summary>
    public bool TryGetDescriptionParams(StatType statType, ref object[]? descriptionParams)
    {
        var coreStat = statType.Value switch
        {
            StatType.Values.SegmentedOfficerAttack => OfficerCoreStatType.Attack,
            StatType.Values.SegmentedOfficerDefense => OfficerCoreStatType.Defense,
            StatType.Values.SegmentedOfficerHealth => OfficerCoreStatType.Health,
            _ => OfficerCoreStatType.Unassigned
        };
        descriptionParams = null;
        if (StaticFleetSpecs.GetThresholds(coreStat) is not { } thresholds || GetCoreStatModifier(coreStat) is not { } modifier)
            return false;

        var steps = thresholds.Thresholds;
        if (steps.Count > 6)
        {
            var first = Math.Clamp(thresholds.GetIndexOfLastThreshold((float)GetStat(statType).CurrentValue, modifier), 1, steps.Count - 5);
            steps = [steps[0], .. steps.Skip(first).Take(4), steps[^1]];
        }

        descriptionParams = [.. steps.SelectMany(step => new object[] { modifier.Threshold * step.StatTotal, StaticFleetSpecs.GetOfficerBonus(this, coreStat, step.StatTotal) })];
        return true;
    }

    /// <summary>How well the fleet mines one resource; 0 when its component isn't good enough.</summary>
    public IProgressData? GetStatForResourceId(StatType type, int miningGrade, long resourceId)
    {
        if (type != StatType.MiningRate)
        {
            Debug.LogErrorFormat("{0} is not supported to be called with a ResourceSpec", type);
            return null;
        }

        _miningRateStatData ??= new();
        _miningRateStatData.TryGetValue(resourceId, out var rate);
        var canMine = GetStat(StatType.MiningGrade).CurrentValue >= miningGrade;
        ProgressData.InitAndSetData(ref rate, canMine ? 1 : 0, GetValueModifier(type), GetPercentageModifier(type));
        return _miningRateStatData[resourceId] = rate;
    }

    public float GetMiningRate() => _ship?.Parts?.GetMiningBonus() ?? 1;

    protected override double GetMaxRating(double rating) => MaxRatingMax = Math.Max(MaxRatingMax, (int)(float)rating);

    protected override double? GetOwnStat(StatType type) => type.Value switch
    {
        StatType.Values.JumpAndTowCostEff or StatType.Values.CloakingDuration or StatType.Values.CloakingCooldown or StatType.Values.CloakingCostEff or
            StatType.Values.SupportDuration or StatType.Values.SupportCooldown or StatType.Values.SupportCost or StatType.Values.SupportCostEff => 1,
        StatType.Values.HazardTypeAMitigation or StatType.Values.HazardTypeBMitigation or StatType.Values.HazardTypeCMitigation or
            StatType.Values.HazardTypeDMitigation or StatType.Values.HazardBaseMitigation => 0,
        _ => null
    };

    protected override ProgressDataView UpdateCargo(CargoProgressData? cargo, bool projected)
    {
        if (cargo == null)
            return new CargoProgressData(this, projected);
        cargo.Update(this);
        return cargo;
    }
}
