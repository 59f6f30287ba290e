using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// The stats of a fleet: those of its ship, with what tier, crew and buffs add. An object stays for the life of the fleet, so that
/// views can keep it. Static stats are worked out once, until <see cref="ClearStatsAndModifiers"/>; dynamic ones at every request;
/// ratings come from outside.
/// </summary>
public abstract partial class BaseFleet
{
    static readonly List<StatType> StatsToRecalculate = [];

    // A key without a level and a tier stands for those that the ship has now.
    readonly Dictionary<StatKey, IProgressData> _stats = new();
    StatModifierContainer? _fleetStatModifiers;

    public StatModifierContainer FleetStatModifiers => _fleetStatModifiers ??= new StatModifierContainer(this);
    public virtual StatModifierContainer? ActiveNonOfficerStatModifiers => null;
    public abstract long ForbiddenTechRating { get; }

    public static bool IsDynamicStat(StatType type) => type.Value is
        StatType.Values.CurrentCargo or StatType.Values.ProjectedCargo or StatType.Values.CurrentHullHP or StatType.Values.CurrentShieldHP or StatType.Values.XP or
        StatType.Values.SegmentedOfficerAttack or StatType.Values.SegmentedOfficerDefense or StatType.Values.SegmentedOfficerHealth;

    /// <summary>A rating, which only <see cref="SetStat(StatType, double)"/> changes.</summary>
    public static bool IsDerivedStat(StatType type) => type.Value is
        StatType.Values.Attack or StatType.Values.Defense or StatType.Values.Health or StatType.Values.DPR or StatType.Values.OfficerStrength or
        StatType.Values.TotalStrength;

    public IProgressData GetStat(StatType type) => GetStat(type, Level, Tier);
    public IProgressData GetStat(StatType type, int level) => GetStat(type, Level, Tier);

    public virtual IProgressData GetStat(StatType type, int level, int tier)
    {
        if (!HasShip)
            return ProgressData.Zero;

        var known = GetStatObject(type, level, tier);
        if (known != null && !IsDynamicStat(type) && !IsOutdated(known))
            return known;

        var stat = IsDynamicStat(type) ? CalculateDynamicStat(type, level, tier, known) : CalculateStaticStat(type, level, tier, known as ProgressData);
        if (!ReferenceEquals(stat, known))
            _stats[KeyOf(type, level, tier)] = stat;
        return stat;
    }

    /// <summary>Null unless somebody asked for it before.</summary>
    public IProgressData? GetStatObject(StatType type, int level, int tier) => _stats.GetValueOrDefault(KeyOf(type, level, tier));

    public void SetStat(StatType type, double value) => SetStat(type, Level, Tier, value);
    public void SetStat(StatType type, int level, double value) => SetStat(type, level, Tier, value);

    /// <summary>Stores a rating; other figures are worked out.</summary>
    public void SetStat(StatType type, int level, int tier, double value)
    {
        if (!HasShip || !IsDerivedStat(type) && type != StatType.ForbiddenTechRating)
            return;

        var stat = GetStatObject(type, level, tier) as ProgressData;
        ProgressData.InitAndSetRoundData(ref stat, (float)value, 0, 0);
        if (type != StatType.DPR && type != StatType.TotalStrength)
            stat.MaxValue = GetMaxRating(value);
        _stats[KeyOf(type, level, tier)] = stat;
    }

    public double GetValueModifier(StatType type) => GetValueModifier(type, Tier);
    public double GetPercentageModifier(StatType type) => GetPercentageModifier(type, Tier);

    public double GetValueModifier(StatType type, int tier) =>
        HasShip ? FleetStatModifiers.GetValueModifier(type, tier) + FleetStatModifiers.GetValueModifier(type, -1) : 0;

    public double GetPercentageModifier(StatType type, int tier) =>
        HasShip ? FleetStatModifiers.GetPercentageModifier(type, tier) + FleetStatModifiers.GetPercentageModifier(type, -1) : 0;

    public virtual void ClearStatsAndModifiers()
    {
        FleetStatModifiers.Reset();
        foreach (var officer in FleetOfficers ?? [])
            officer?.ClearModifiers();
        ClearCurrentStats();
    }

    /// <summary>The next to ask has them worked out anew.</summary>
    public void ClearCurrentStats()
    {
        foreach (var (_, stat) in _stats)
            (stat as ProgressData)?.Copy(ProgressData.Null);
    }

    public void RecalculateStats()
    {
        if (!HasShip)
            return;

        // Some of them ask for others, which then join.
        StatsToRecalculate.Clear();
        foreach (var (key, _) in _stats)
        {
            if (key.LevelKey == -1 && !IsDerivedStat(key.Stat))
                StatsToRecalculate.Add(key.Stat);
        }

        foreach (var type in StatsToRecalculate)
        {
            var stat = GetStatObject(type, Level, Tier);
            if (IsDynamicStat(type))
                CalculateDynamicStat(type, Level, Tier, stat);
            else if (stat is ProgressData)
                CalculateStaticStat(type, Level, Tier, (ProgressData)stat);
        }
    }

    public virtual bool IsHighlighted(StatType type) => IsHighlighted(type, Level);
    public abstract bool IsHighlighted(StatType type, int level);
    public abstract StatType[] GetSupportedStats();

    /// <summary>Where a rating's bar ends.</summary>
    protected abstract double GetMaxRating(double rating);

    protected abstract double RatingMax { get; }

    /// <summary>Adds up what each ship of the fleet brings.</summary>
    protected virtual double SumOfShips(StatType type) => ValueOfParts(type);

    protected abstract ProgressDataView UpdateCargo(CargoProgressData? cargo, bool projected);

    /// <summary>Stats that only one kind of fleet has.</summary>
    protected virtual double? GetOwnStat(StatType type) => null;

    /// <summary>The damage at <see cref="DamagedAt"/>; shields have filled again since.</summary>
    internal abstract float CurrentHullDamage { get; }
    internal abstract float CurrentShieldDamage { get; }
    internal abstract System.DateTime DamagedAt { get; }

    protected double ValueOf(StatType type, int level, int tier) => GetStat(type, level, tier).CurrentValue;

    static bool IsOutdated(IProgressData stat) => stat is { MinValue: -1, CurrentValue: -1, MaxValue: -1 };

    StatKey KeyOf(StatType type, int level, int tier) => HasShip && level == Level && tier == Tier ? new StatKey(type) : new StatKey(type, level, tier);

    double ValueOfParts(StatType type) => ShipStats?.Parts?.GetStat(type) ?? 0;

    IProgressData CalculateDynamicStat(StatType type, int level, int tier, IProgressData? known)
    {
        switch (type.Value)
        {
            case StatType.Values.CurrentCargo:
                return UpdateCargo((CargoProgressData?)known, projected: false);
            case StatType.Values.ProjectedCargo:
                return UpdateCargo((CargoProgressData?)known, projected: true);
            case StatType.Values.CurrentHullHP:
                var hull = (HullHealthProgressData?)known;
                hull?.Update(this);
                return hull ?? new HullHealthProgressData(this);
            case StatType.Values.CurrentShieldHP:
                var shield = (ShieldHealthProgressData?)known;
                shield?.Update(this);
                return shield ?? new ShieldHealthProgressData(this);
            case StatType.Values.SegmentedOfficerAttack:
                return SumOfOfficers(type, StatType.Attack, OfficerCoreStatType.Attack, tier, (SegmentedOfficerStatData?)known);
            case StatType.Values.SegmentedOfficerDefense:
                return SumOfOfficers(type, StatType.Defense, OfficerCoreStatType.Defense, tier, (SegmentedOfficerStatData?)known);
            case StatType.Values.SegmentedOfficerHealth:
                return SumOfOfficers(type, StatType.Health, OfficerCoreStatType.Health, tier, (SegmentedOfficerStatData?)known);
            default:
                var experience = (ProgressData?)known ?? new ProgressData();
                experience.Copy(ShipStats?.GetStat(type, level, tier) ?? ProgressData.Zero);
                return experience;
        }
    }

    SegmentedOfficerStatData SumOfOfficers(StatType type, StatType ofOfficer, OfficerCoreStatType coreStat, int tier, SegmentedOfficerStatData? known)
    {
        var sum = GetValueModifier(type, tier);
        foreach (var officer in FleetOfficers ?? [])
            sum += officer?.GetStat(ofOfficer).CurrentValue ?? 0;

        known ??= new SegmentedOfficerStatData(StaticFleetSpecs.GetThresholds(coreStat), GetCoreStatModifier(coreStat));
        known.CurrentValue = MathUtils.RoundDouble((1 + GetPercentageModifier(type, tier)) * sum);
        return known;
    }

    ProgressData CalculateStaticStat(StatType type, int level, int tier, ProgressData? stat)
    {
        switch (type.Value)
        {
            case StatType.Values.HullHP or StatType.Values.HullHpMax or StatType.Values.ShieldHP or StatType.Values.ShieldHpMax:
                return Rounded(SumOfShips(type));
            case StatType.Values.Absorption or StatType.Values.Plating or StatType.Values.Dodge or StatType.Values.ImpulseVelocity or
                StatType.Values.WarpDistance or StatType.Values.CargoMax or StatType.Values.CargoProtected or StatType.Values.Accuracy or
                StatType.Values.Penetration or StatType.Values.ArmorPierce or StatType.Values.Modulation or StatType.Values.ShieldPierce or
                StatType.Values.RechargeTime or StatType.Values.BurstFire or StatType.Values.MinDamage or StatType.Values.MaxDamage:
                return Rounded(ValueOfParts(type));
            case StatType.Values.WarpSpeed or StatType.Values.CriticalChance or StatType.Values.CriticalDamage or StatType.Values.MiningGrade or
                StatType.Values.MiningBonus or StatType.Values.ShieldRegenDuration:
                return Plain(ValueOfParts(type));
            case StatType.Values.ShipStrength:
                return Rounded(ValueOf(StatType.Attack, level, tier) + ValueOf(StatType.Defense, level, tier) + ValueOf(StatType.Health, level, tier));
            case StatType.Values.ForbiddenTechRating:
                return Plain(ForbiddenTechRating);
            case StatType.Values.PlayerLevel:
                return Unmodified(User?.Level ?? 0);
            case StatType.Values.RatingMax:
                return Unmodified(RatingMax);
            case StatType.Values.Level or StatType.Values.MaxLevel or StatType.Values.GoodAgainst:
                return Unmodified(ShipStats?.GetStat(type, level, tier).CurrentValue ?? 0);
            case StatType.Values.TotalOfficerAttack:
                return Unmodified(ValueOf(StatType.SegmentedOfficerAttack, level, tier));
            case StatType.Values.TotalOfficerDefense:
                return Unmodified(ValueOf(StatType.SegmentedOfficerDefense, level, tier));
            case StatType.Values.TotalOfficerHealth:
                return Unmodified(ValueOf(StatType.SegmentedOfficerHealth, level, tier));
            case StatType.Values.OfficerAttackBonus:
                return OfficerBonus(OfficerCoreStatType.Attack, StatType.SegmentedOfficerAttack);
            case StatType.Values.OfficerDefenseBonus:
                return OfficerBonus(OfficerCoreStatType.Defense, StatType.SegmentedOfficerDefense);
            case StatType.Values.OfficerHealthBonus:
                return OfficerBonus(OfficerCoreStatType.Health, StatType.SegmentedOfficerHealth);
            case StatType.Values.DamageMitigation:
                return Plain(StaticFleetSpecs.GetDamageMitigation(this, attacking: false));
            case StatType.Values.AttackingDamageMitigation:
                return Plain(StaticFleetSpecs.GetDamageMitigation(this, attacking: true));
            case StatType.Values.ShieldHPBuffed:
                return Buffed(StatType.ShieldHP, StatType.OfficerHealthBonus);
            case StatType.Values.HullHPBuffed:
                return Buffed(StatType.HullHP, StatType.OfficerHealthBonus);
            case StatType.Values.DamageBuffed:
                return Buffed(StatType.Damage, StatType.OfficerAttackBonus);
            case StatType.Values.ArmorBuffed:
                return BuffedDefense(StatType.Plating);
            case StatType.Values.ShieldBuffed:
                return BuffedDefense(StatType.Absorption);
            case StatType.Values.DodgeBuffed:
                return BuffedDefense(StatType.Dodge);
            case StatType.Values.QuarrantDamage:
                var (amount, share) = (GetValueModifier(type, tier), GetPercentageModifier(type, tier));
                return Store(amount + share + amount * share, 0, 0, isRounded: false);
            case StatType.Values.QuarrantDefense:
                return Store(GetValueModifier(type, tier), 0, 0, isRounded: false);
        }

        if (GetOwnStat(type) is { } value)
            return Plain(value);
        if (IsDerivedStat(type))
            Debug.LogErrorFormat(LogGroup, "FLEET {3} Trying to create a progress data for {0} when it should already exist. (lvl: [{1}], tier: [{2}])",
                type, level, tier, ID);
        stat ??= new ProgressData();
        stat.Copy(ProgressData.Zero);
        return stat;

        ProgressData Rounded(double value) => Store(value, GetValueModifier(type, tier), GetPercentageModifier(type, tier), isRounded: true);
        ProgressData Plain(double value) => Store(value, GetValueModifier(type, tier), GetPercentageModifier(type, tier), isRounded: false);
        ProgressData Unmodified(double value) => Store(value, 0, 0, isRounded: false);

        ProgressData OfficerBonus(OfficerCoreStatType coreStat, StatType total) =>
            Plain(StaticFleetSpecs.GetOfficerBonus(this, coreStat, (float)ValueOf(total, level, tier)));

        ProgressData Buffed(StatType source, StatType bonus, double multiplier = 1) => Store(
            ((ShipStats?.GetStat(source).CurrentValue ?? 0) + GetValueModifier(source, tier)) * ValueOf(bonus, level, tier) * multiplier, 0, 0, isRounded: true);

        ProgressData BuffedDefense(StatType source) =>
            Buffed(source, StatType.OfficerDefenseBonus, StaticFleetSpecs.GetOfficerDefenseHullBonusModifier(this, source));

        ProgressData Store(double value, double added, double share, bool isRounded)
        {
            if (isRounded)
                ProgressData.InitAndSetRoundData(ref stat, value, added, share);
            else
                ProgressData.InitAndSetData(ref stat, value, added, share);
            return stat;
        }
    }
}
