/*
 * Makes a group of defending platforms answer as a single fleet. GetStat builds a stat at its
 * first request and keeps it: the types in SummedStats are added up over the platforms, and the
 * current hull and shield get objects that work from the station. The other members mostly pass on
 * to the first platform, with neutral answers when there is none. Setting or recalculating stats
 * reaches that platform alone and leaves the sums kept here as they are. AllianceStation differs
 * only in the longer list of stats that it names as supported.
 */
using System.Collections.Generic;
using System.Linq;
using CoreStatModifier = Vantro.OrvexServer.Models.HullSpec.Types.CoreStatModifier;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// The platforms that defend a starbase, each a fleet of one ship, as one fleet. They add up; crew, buffs and hull are those of
/// the first.
/// </summary>
public class Station(FleetDeployedData[] sentinels) : IFleet
{
    /// <summary>
    /// GetSupportedStats hands out this very array, so callers must not change it. AllianceStation
    /// builds its own list on top of it.
    /// </summary>
    protected static readonly StatType[] SupportedStats =
    [
        StatType.RatingMax, StatType.Attack, StatType.Defense, StatType.Health, StatType.TotalStrength, StatType.HullHP, StatType.HullHpMax, StatType.ShieldHP,
        StatType.ShieldHpMax, StatType.CurrentHullHP, StatType.CurrentShieldHP
    ];

    /// <summary>
    /// A type that isn't listed here comes out as 0 for the station, whatever its platforms say,
    /// apart from the current hull and shield. A new stat that should add up has to be entered here
    /// as well as among the supported ones.
    /// </summary>
    static readonly HashSet<StatType> SummedStats =
    [
        StatType.Attack, StatType.Defense, StatType.Health, StatType.TotalStrength, StatType.DPR, StatType.RatingMax, StatType.HullHP, StatType.HullHpMax,
        StatType.ShieldHP, StatType.ShieldHpMax, StatType.Accuracy, StatType.ArmorPierce, StatType.ShieldPierce, StatType.CriticalChance,
        StatType.CriticalDamage, StatType.Plating, StatType.Absorption, StatType.Dodge, StatType.ArmorBuffed, StatType.OfficerAttackBonus,
        StatType.OfficerDefenseBonus, StatType.OfficerHealthBonus, StatType.CargoMax, StatType.CargoProtected
    ];

    /// <summary>
    /// A sum stays as it was first worked out, because nothing removes entries. ForceField
    /// therefore has to be set before Health or TotalStrength is first asked for.
    /// </summary>
    readonly Dictionary<StatType, IProgressData> _currentStatsDatabase = new();
    /// <summary>
    /// An empty array leaves this null, and what is passed on to it then falls back. The array
    /// itself must not be null, or this line throws.
    /// </summary>
    readonly IFleet? _baseSentinel = sentinels.FirstOrDefault();

    /// <summary>Null for a station without platforms.</summary>
    public FleetDeployedData[] Sentinels { get; } = sentinels;

    /// <summary>What the station's force field takes on top of their own shields.</summary>
    public double ForceField { get; set; }

    /// <summary>
    /// Added up over the platforms, and at each request, unlike the members below that ask the
    /// first platform.
    /// </summary>
    public float HullDamage => Sentinels.Sum(static sentinel => sentinel.HullDamage);

    public long Id => ID;
    public long ID => _baseSentinel?.ID ?? -1;
    public List<Officer?>? FleetOfficers => _baseSentinel?.FleetOfficers;
    public Officer? Captain => _baseSentinel?.Captain;
    public Officer? FirstOfficer => _baseSentinel?.FirstOfficer;
    public Officer? SecondOfficer => _baseSentinel?.SecondOfficer;
    public List<IBuffData> ActiveBuffs => _baseSentinel?.ActiveBuffs ?? [];
    public List<IBuffData?>? NonGlobalBuffs => _baseSentinel?.NonGlobalBuffs;
    public bool HasShip => _baseSentinel?.HasShip == true;
    public IShip? Ship => _baseSentinel?.Ship;
    public IBuffData? ShipBuff => null;
    /// <summary>
    /// The container for a station without platforms is made once and kept, whereas the empty lists
    /// here are made anew at each call.
    /// </summary>
    public StatModifierContainer FleetStatModifiers => _baseSentinel?.FleetStatModifiers ?? (field ??= new StatModifierContainer(this));
    public List<IBuffData> ActiveCaptainBuffs => _baseSentinel?.ActiveCaptainBuffs ?? [];
    public List<IBuffData> ActiveOfficerBuffs => _baseSentinel?.ActiveOfficerBuffs ?? [];
    public List<IBuffData> ActiveBelowDeckBuffs => _baseSentinel?.ActiveBelowDeckBuffs ?? [];
    public List<IBuffData> ActiveNonOfficerBuffs => _baseSentinel?.ActiveNonOfficerBuffs ?? [];
    public StatModifierContainer? ActiveNonOfficerStatModifiers => null;
    public UserProfile? User => _baseSentinel?.User;
    public HullSpec? Hull => _baseSentinel?.Hull;
    public List<BaseShipTierSpec>? AllBaseShipTierSpecs => _baseSentinel?.AllBaseShipTierSpecs;
    public int Tier => _baseSentinel?.Tier ?? 0;
    public long HullId => _baseSentinel?.HullId ?? -1;
    public IList<long> ComponentIds => _baseSentinel?.ComponentIds ?? [];
    public int Level => _baseSentinel?.Level ?? 0;

    /// <summary>
    /// Works on the first platform only; stats that GetStat already keeps don't change through it.
    /// </summary>
    public void RecalculateStats() => _baseSentinel?.RecalculateStats();
    public void ClearStatsAndModifiers() => _baseSentinel?.ClearStatsAndModifiers();
    public CoreStatModifier? GetCoreStatModifier(OfficerCoreStatType type) => _baseSentinel?.GetCoreStatModifier(type);
    public void SetStat(StatType type, double value) => _baseSentinel?.SetStat(type, value);
    public void SetStat(StatType type, int level, double value) => _baseSentinel?.SetStat(type, level, value);
    public void SetStat(StatType type, int level, int tier, double value) => _baseSentinel?.SetStat(type, level, tier, value);
    public double GetValueModifier(StatType type) => _baseSentinel?.GetValueModifier(type) ?? 0;
    public double GetValueModifier(StatType type, int tier) => _baseSentinel?.GetValueModifier(type, tier) ?? 0;
    public double GetPercentageModifier(StatType type) => _baseSentinel?.GetPercentageModifier(type) ?? 0;
    public double GetPercentageModifier(StatType type, int tier) => _baseSentinel?.GetPercentageModifier(type, tier) ?? 0;

    /// <summary>
    /// Level and tier make no difference here: the station has one value for each type.
    /// </summary>
    public IProgressData GetStat(StatType type, int level) => GetStat(type);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type);

    /// <summary>What is left of hull and shield is worked out at every request, the rest once.</summary>
    public IProgressData GetStat(StatType type)
    {
        _currentStatsDatabase.TryGetValue(type, out var stat);
        // The kept object is updated in place, so whoever got it earlier sees the new values too.
        // At the first request there is none yet; the update is skipped and CreateStat makes one
        // from the present state.
        if (type == StatType.CurrentHullHP)
            (stat as HullHealthProgressData)?.Update(this);
        else if (type == StatType.CurrentShieldHP)
            (stat as ShieldHealthProgressData)?.Update(this);
        return stat ?? (_currentStatsDatabase[type] = CreateStat(type));
    }

    public virtual StatType[] GetSupportedStats() => SupportedStats;

    IProgressData CreateStat(StatType type)
    {
        // These two take the station itself because they work out their value from it, and
        // GetStat's casts rely on exactly these classes.
        if (type == StatType.CurrentHullHP)
            return new HullHealthProgressData(this);
        if (type == StatType.CurrentShieldHP)
            return new ShieldHealthProgressData(this);

        ProgressData? sum = null;
        // Asks each platform for its own value; a type outside the set gives 0 without asking
        // them.
        var value = SummedStats.Contains(type) ? Sentinels.Sum(sentinel => sentinel.GetStat(type).CurrentValue) : 0;
        // The force field counts once for the station, not once for each platform: three platforms
        // with 1000 health and a force field of 500 give 3500.
        if (type == StatType.Health || type == StatType.TotalStrength)
            value += ForceField;
        // The sum goes in as null and by reference, so that the call can put the new object there.
        ProgressData.InitAndSetRoundData(ref sum, value, 0, 0);
        return sum;
    }
}

/// <summary>An alliance's, of which more is shown.</summary>
public class AllianceStation(FleetDeployedData[] sentinels) : Station(sentinels)
{
    /// <summary>
    /// The spread copies the base list, so a stat added there is supported here too.
    /// </summary>
    static readonly StatType[] ASBSupportedStats =
    [
        .. SupportedStats, StatType.PlayerLevel, StatType.ShieldRegenDuration, StatType.ArmorBuffed, StatType.OfficerAttackBonus, StatType.DPR,
        StatType.ArmorPierce, StatType.ShieldPierce, StatType.Accuracy, StatType.CriticalChance, StatType.CriticalDamage, StatType.OfficerDefenseBonus,
        StatType.Plating, StatType.Absorption, StatType.Dodge, StatType.OfficerHealthBonus, StatType.CargoMax, StatType.CargoProtected
    ];

    /// <summary>
    /// This changes only which stats are named; GetStat answers the same way for both classes.
    /// </summary>
    public override StatType[] GetSupportedStats() => ASBSupportedStats;
}
