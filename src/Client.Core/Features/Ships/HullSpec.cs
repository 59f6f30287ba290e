using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A kind of ship, out of the static data. It answers as a ship does, so that what isn't built can be shown too.</summary>
public partial class HullSpec : IShip, IStatData
{
    const float MaxGrade = 4;
    const int NoType = -1;

    static readonly StatType[] SupportedStats = [StatType.ShipGrade, StatType.GoodAgainst, StatType.HullHP];

    ProgressData _gradeCache;
    ProgressData _hullHPStatData;
    ProgressData _goodAgainstStatData;
    ProgressData _weakAgainstStatData;

    /// <summary>Attached whenever the hull is looked up.</summary>
    public ShipTierSpec? ShipTierSpec { get; internal set; }

    public float AttackRating { get; set; }
    public float DefenseRating { get; set; }
    public float HealthRating { get; set; }
    public float DPR { get; set; }

    /// <summary>How far its ships rise in their last tier; null as long as nobody knows the tiers.</summary>
    public int? LastLevel => BaseShip.GetBaseShipTierSpecForTier(TierMax)?.MaxShipLevel;

    public ProgressData GradeProgressData => _gradeCache ??= new ProgressData(Grade, MaxGrade);

    HullSpec IShip.Hull => this;
    long IShip.HullId => Id;
    IList<long> IShip.ComponentIds => ComponentDefaults;
    public List<BaseShipTierSpec>? AllBaseShipTierSpecs => null;
    public int Level => 0;
    public int Tier => 0;

    /// <summary>Three types beat each other in a circle.</summary>
    public static HullComparisonResult CompareHullTypes(HullType hullTypeA, HullType hullTypeB) =>
        hullTypeA == hullTypeB ? HullComparisonResult.EQUAL
        : GoodAgainst(hullTypeA) == (int)hullTypeB ? HullComparisonResult.BETTER
        : WeakAgainst(hullTypeA) == (int)hullTypeB ? HullComparisonResult.WORSE
        : HullComparisonResult.EQUAL;

    public bool ComponentSlotAvailable(int idx) => Components.ContainsKey(idx);

    public IProgressData GetStat(StatType type, int level) => GetStat(type);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type);

    public IProgressData GetStat(StatType type)
    {
        switch (type.Value)
        {
            case StatType.Values.ShipGrade:
                return GradeProgressData;
            case StatType.Values.WeakAgainst:
                return _weakAgainstStatData ??= new ProgressData(WeakAgainst(Type), 0, (int)HullType.Battleship);
            case StatType.Values.GoodAgainst:
                return _goodAgainstStatData ??= new ProgressData(GoodAgainst(Type), 0, (int)HullType.Battleship);
            case StatType.Values.HullHP:
                ProgressData.InitAndSetData(ref _hullHPStatData, HullHp, 0, 0);
                return _hullHPStatData;
            default:
                return ProgressData.Zero;
        }
    }

    public bool IsHighlighted(StatType type) => IsHighlighted(type, 0);

    /// <summary>What ships of its type are known for.</summary>
    public bool IsHighlighted(StatType type, int level) => Type switch
    {
        HullType.Destroyer => type.Value is StatType.Values.Dodge or StatType.Values.ArmorPierce,
        HullType.Explorer => type.Value is StatType.Values.Accuracy or StatType.Values.Absorption,
        HullType.Battleship => type.Value is StatType.Values.Plating or StatType.Values.Modulation or StatType.Values.ShieldPierce,
        HullType.Survey => type.Value is StatType.Values.MiningBonus or StatType.Values.CargoProtected or StatType.Values.CargoMax,
        _ => false
    };

    public StatType[] GetSupportedStats() => SupportedStats;

    static int GoodAgainst(HullType type) => type switch
    {
        HullType.Destroyer => (int)HullType.Battleship,
        HullType.Explorer => (int)HullType.Destroyer,
        HullType.Battleship => (int)HullType.Explorer,
        _ => NoType
    };

    static int WeakAgainst(HullType type) => type switch
    {
        HullType.Destroyer => (int)HullType.Explorer,
        HullType.Explorer => (int)HullType.Battleship,
        HullType.Battleship => (int)HullType.Destroyer,
        _ => NoType
    };
}

public enum HullComparisonResult
{
    BETTER = 1, EQUAL = 0, WORSE = -1, INVALID = 2
}
