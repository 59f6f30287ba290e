using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A fleet or station on one side of a fight, whatever is known of it: each question goes to the first source that can answer.
/// When the target is lost, it still shows the last crew and kind of hull.
/// </summary>
public class TargetData(bool isPlayer, BattleTargetData parent) : IStatData
{
    List<Officer?>? _officers;
    HullType _hullType = HullType.Destroyer;

    // Screens hold on to them while their values change.
    ProgressData? _attackRating;
    ProgressData? _defenseRating;
    ProgressData? _healthRating;

    public bool IsPlayer => isPlayer;
    public BattleTargetData ParentData => parent;

    // The sources. The owner writes them.
    public FleetPlayerData? PlayerFleetData { get; set; }
    public StarbaseData? StarbaseData { get; set; }
    public AllianceStarbaseData? AllianceStarbaseData { get; set; }
    public FleetDeployedData? FleetDeployedData { get; set; }
    public BattleFleet? BattleFleetData { get; set; }

    public UserProfile? User { get; set; }
    public AllianceProfile? TargetAllianceProfile { get; set; }

    public long Id => PlayerFleetData?.ID ?? FleetDeployedData?.ID ?? StarbaseData?.ID ?? BattleFleetData?.DeployedFleetData?.ID ?? AllianceStarbaseData?.Id ?? -1;
    public bool IsAvailable => PlayerFleetData != null || HasTarget;
    public bool IsBattle => BattleFleetData != null;
    public bool IsArmadaBattleFleet => BattleFleetData?.IsArmadaFleet == true;
    public bool IsStarbase => BattleFleetData?.IsStarbase ?? StarbaseData != null;
    public bool IsAllianceStarbase => BattleFleetData?.IsASB ?? AllianceStarbaseData != null;
    public bool TargetLost => !isPlayer && !HasTarget;

    public List<Officer?>? Officers => _officers = BattleFleetData?.Officers ?? PlayerFleetData?.FleetOfficers ?? FleetDeployedData?.FleetOfficers ?? _officers;
    public Officer? Captain => Officers?.FirstOrDefault();

    /// <summary>Null for a station, and for a fleet without a ship.</summary>
    public HullSpec? Hull
    {
        get
        {
            if (FleetDeployedData != null)
                return FirstHull(FleetDeployedData);
            if (PlayerFleetData != null)
                return PlayerFleetData.HasShip ? PlayerFleetData.Hull : null;
            if (BattleFleetData != null)
                return BattleFleetData.IsStarbase ? null : BattleFleetData.IsASB ? BattleFleetData.Station?.Hull : FirstHull(BattleFleetData.DeployedFleetData);
            return AllianceStarbaseData?.DetailedScanData?.DefensePlatformFleetData?.Sentinels is [var sentinel, ..] ? sentinel.Hull : null;
        }
    }

    public HullType HullType
    {
        get
        {
            if (PlayerFleetData != null)
                return _hullType = PlayerFleetData.HasShip ? PlayerFleetData.Hull.Type : _hullType;
            if (FleetDeployedData != null)
                return _hullType = FirstHull(FleetDeployedData)?.Type ?? _hullType;
            if (StarbaseData != null || BattleFleetData?.IsStarbase == true)
                return _hullType = HullType.Defense;
            if (AllianceStarbaseData != null || BattleFleetData?.IsASB == true)
                return _hullType = HullType.ArmadaTarget;
            return _hullType = FirstHull(BattleFleetData?.DeployedFleetData)?.Type ?? _hullType;
        }
    }

    public IShip? Ship =>
        PlayerFleetData != null ? PlayerFleetData.Ship
        : FleetDeployedData?.Ships is [var ship, ..] ? ship
        : IsAllianceStarbase && AllianceStarbaseData?.DetailedScanData?.DefensePlatformFleetData is { } platforms ? platforms
        : Hull;

    public int TargetLevel
    {
        get
        {
            if (BattleFleetData != null && (BattleFleetData.IsASB || Ship != null))
                return BattleFleetData.IsASB ? 0 : Ship?.Level ?? 0;
            if (BattleFleetData == null && AllianceStarbaseData != null)
                return AllianceStarbaseData.DetailedScanData?.AllianceStarbaseLevel ?? 0;
            return (int)GetStat(StatType.Level).CurrentValue;
        }
    }

    /// <summary>The platforms of a station.</summary>
    public int SentinelCount => BattleFleetData != null ? BattleFleetData.IsStarbase ? BattleFleetData.ShipCount : 0 : StarbaseData?.SentinelCount ?? 0;
    public int DrydockCount => !IsStarbase ? 0 : StarbaseData?.DrydockCount ?? BattleFleetData?.DrydockCount ?? 0;
    public bool IsShielded => IsStarbase && (StarbaseData?.Shielded ?? parent.IsShielded);

    /// <summary>Somebody helped it in the battle.</summary>
    public bool IsSupported => HasEffect(BattleResultFlags.INITIATOR_SUPPORTED, BattleResultFlags.TARGET_SUPPORTED);
    public bool IsDisrupted => HasEffect(BattleResultFlags.INITIATOR_DISRUPTED, BattleResultFlags.TARGET_DISRUPTED);

    public HullType GoodAgainstHullType => parent.GoodAgainstHullTypeOf(this, isPlayer);

    /// <summary>Against the one that is selected on the other side.</summary>
    public HullComparisonResult VsComparison => (isPlayer ? parent.SelectedTargetFleet : parent.SelectedPlayerFleet) is { } other
        ? HullSpec.CompareHullTypes(HullType, other.HullType)
        : HullComparisonResult.INVALID;

    public FleetState FleetState =>
        BattleFleetData != null ? BattleFleetData.StatsAfterBattle.GetStat(StatType.CurrentHullHP).NormalizedValue <= 0 ? FleetState.Destroyed : FleetState.Docked
        : PlayerFleetData != null ? PlayerFleetData.CurrentState
        : FleetDeployedData?.CurrentState switch
        {
            DeployedFleetState.Idle => FleetDeployedData.DeployedFleet?.WarpDateTime != null ? FleetState.WarpCharging : FleetState.IdleInSpace,
            DeployedFleetState.Moving or DeployedFleetState.Recall => FleetState.Impulsing,
            DeployedFleetState.Warping => FleetState.Warping,
            DeployedFleetState.Battling or DeployedFleetState.PreBattle => FleetState.Battling,
            DeployedFleetState.Docked =>
                FleetDeployedData.DeployedFleet?.MiningSlot?.DockPointType == DockPointType.CAPTURING ? FleetState.Capturing : FleetState.Mining,
            _ => FleetState.Unknown
        };

    /// <summary>What the stats are compared with: after a battle, how it ended.</summary>
    public IStatData StatComparison => BattleFleetData != null ? BattleFleetData.StatsAfterBattle : this;
    public bool IsDamaged => GetStat(StatType.CurrentHullHP).NormalizedValue < 1;

    public ThreatLevel ThreatLevel =>
        FleetDeployedData?.LatestQuickScanData?.Threat?.ThreatLevel ?? StarbaseData?.DetailedScanData?.Threat ?? ThreatLevel.Unknown;

    public FactionsData? Faction => FleetDeployedData?.LatestQuickScanData?.Faction;

    bool HasTarget => BattleFleetData != null || StarbaseData != null || AllianceStarbaseData != null || FleetDeployedData != null;

    /// <param name="keepInfoFromPreviousScan">It goes on to show the last crew and kind of hull.</param>
    public void Reset(bool keepInfoFromPreviousScan)
    {
        LoseSources();
        (PlayerFleetData, BattleFleetData, User) = (null, null, null);
        if (!keepInfoFromPreviousScan)
            (_officers, _hullType) = (null, HullType.Any);
    }

    internal void LoseSources() => (FleetDeployedData, StarbaseData, AllianceStarbaseData) = (null, null, null);

    public bool HasAttribute(FleetStateAttributes attribute) => PlayerFleetData?.HasAttribute(attribute) == true;

    /// <summary>A greeting can't be seen on the ship.</summary>
    public bool HasVisibleCosmetics => TryGetCosmetics(out var cosmetics) && cosmetics.Keys.Any(static slot => slot != (int)Cosmetic.CosmeticSlot.Hailing_Frequency);

    public bool TryGetCosmetics([NotNullWhen(true)] out IDictionary<int, long>? cosmetics)
    {
        cosmetics = null;
        if (PlayerFleetData is { HasShip: true })
            cosmetics = (PlayerFleetData.Ship as Ship)?.Cosmetics;
        else if (PlayerFleetData == null && FleetDeployedData != null)
            return FleetDeployedData.TryGetCosmetics(out cosmetics);
        return cosmetics != null;
    }

    /// <summary>The three ratings are measured against the greatest of the whole fight.</summary>
    public IProgressData GetStat(StatType type)
    {
        var value = BattleFleetData?.StatsBeforeBattle.GetStat(type);
        foreach (var source in (System.ReadOnlySpan<IStatData?>)[FleetDeployedData, PlayerFleetData, StarbaseData, AllianceStarbaseData])
        {
            if (value != null && !value.Equals(ProgressData.Zero))
                break;
            value = source?.GetStat(type) ?? value;
        }

        value ??= ProgressData.Zero;
        return type == StatType.Attack ? Rate(ref _attackRating, value)
            : type == StatType.Defense ? Rate(ref _defenseRating, value)
            : type == StatType.Health ? Rate(ref _healthRating, value)
            : value;
    }

    public IProgressData GetStat(StatType type, int level) => GetStat(type);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type);

    public StatType[] GetSupportedStats() =>
        ((IStatData?)PlayerFleetData ?? (IStatData?)FleetDeployedData ?? (IStatData?)StarbaseData ?? (IStatData?)BattleFleetData?.StatsBeforeBattle ?? AllianceStarbaseData)
        ?.GetSupportedStats() ?? [];

    static HullSpec? FirstHull(FleetDeployedData? fleet) => fleet?.Hulls?.FirstOrDefault();

    ProgressData Rate(ref ProgressData? rating, IProgressData value)
    {
        rating ??= new ProgressData();
        rating.CurrentValue = value.CurrentValue;
        rating.MaxValue = parent.MaxRating;
        return rating;
    }

    // A battle of several fleets doesn't tell whom the help was for.
    bool HasEffect(int initiatorFlag, int targetFlag)
    {
        if (parent.TargetFleetCount > 1 || parent.PlayerFleetCount > 1 || IsStarbase || User == null)
            return false;
        var isInitiator = parent.IsPlayerInitiator == User.IsLocalPlayer;
        return (parent.Flags & (isInitiator ? initiatorFlag : targetFlag)) != 0;
    }
}
