using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// Both sides of a fight, before it and after it: what scans, comparisons and reports show. Scans fill one object anew for each
/// target that the player looks at, so that screens can stay bound to it.
/// </summary>
public partial class BattleTargetData : ILocationData
{
    /// <summary>How many fleets fit on one side: the largest armada, and one more.</summary>
    public const int BattleFleetMaxSize = 16;

    // In which order a side is attacked, by the kind of hull that attacks it.
    static readonly HullType[][] TargetPreferences =
    [
        [HullType.Battleship, HullType.Destroyer, HullType.Explorer, HullType.Survey, HullType.Defense],
        [HullType.Destroyer, HullType.Explorer, HullType.Battleship, HullType.Survey, HullType.Defense],
        [HullType.Destroyer, HullType.Explorer, HullType.Battleship, HullType.Survey, HullType.Defense],
        [HullType.Explorer, HullType.Battleship, HullType.Destroyer, HullType.Survey, HullType.Defense],
        [HullType.Any, HullType.Defense],
        [HullType.Any, HullType.ArmadaTarget]
    ];

    readonly TerritoryCaptureService? _territoryCaptureService;
    readonly WaveDefenseService? _waveDefenseService;
    readonly StatDataSnapshot _totalPlayerStats = new();
    readonly StatDataSnapshot _totalTargetStats = new();
    IPVPBandingData _pvpBandingData;
    int _selectedPlayerFleetIndex = -1;
    int _selectedTargetFleetIndex = -1;
    ArmadaImmunityState _armadaImmunityState;

    public BattleTargetData(IPVPBandingData pvpBandingData, TerritoryCaptureService? territoryCaptureService, WaveDefenseService? waveDefenseService)
    {
        (_pvpBandingData, _territoryCaptureService, _waveDefenseService) = (pvpBandingData, territoryCaptureService, waveDefenseService);
        for (var i = 0; i < BattleFleetMaxSize; i++)
            (PlayerFleets[i], TargetFleets[i]) = (new TargetData(true, this), new TargetData(false, this));
    }

    /// <summary>Why no armada can attack the target.</summary>
    public enum ArmadaImmunityState
    {
        None, StationTarget, HostileTarget, EligibleFleet, AllianceStationTarget
    }

    public enum AttackState
    {
        CanAttack, CannotAttack, Protected, YourStation
    }

    // Scans have one object, and each report has its own. All raise these.
    public static HubEvent Updated;
    public static HubEvent TargetLostEvent;

    public UserProfile? PlayerUser { get; set; }
    public FleetPlayerData? PlayerFleetData { get; set; }
    public UserProfile? TargetUser { get; set; }

    // What it is all about: one of the four.
    public StarbaseData? TargetStarbaseData { get; set; }
    public AllianceStarbaseData? TargetAllianceStarbaseData { get; set; }
    public FleetDeployedData? TargetFleetDeployedData { get; set; }
    public BattleResultData? BattleResultData { get; set; }

    public CourseData? PlannedCourseToTarget { get; set; }
    public TargetData[] PlayerFleets { get; } = new TargetData[BattleFleetMaxSize];
    public TargetData[] TargetFleets { get; } = new TargetData[BattleFleetMaxSize];

    /// <summary>How many of the entries are in use.</summary>
    public int PlayerFleetCount { get; set; }

    /// <inheritdoc cref="PlayerFleetCount"/>
    public int TargetFleetCount { get; set; }
    public BattleFleetType PlayerFleetType { get; set; }
    public BattleFleetType TargetFleetType { get; set; }

    /// <summary>What each ship is strong against.</summary>
    public HullType[] PlayerGoodAgainstHullTypes { get; } = new HullType[BattleFleetMaxSize];

    /// <inheritdoc cref="PlayerGoodAgainstHullTypes"/>
    public HullType[] TargetGoodAgainstHullTypes { get; } = new HullType[BattleFleetMaxSize];

    public bool HasActiveArmada { get; set; }
    public bool HasArmadaBuildingBuilt { get; set; }
    public bool HasDeployedAllianceStarbase { get; set; }
    public ResourceCostData? CreateArmadaCost { get; set; }
    public ITimerData? ArmadaCountdownTimer { get; set; }

    /// <summary>Who led the armada of a report.</summary>
    public TargetData? ArmadaLeaderTargetData { get; set; }

    /// <summary>What the target would yield, or what the player has gained.</summary>
    public List<ResourceData>? Rewards { get; set; }
    public long RewardsTotalAmount { get; set; }
    public List<ResourceData>? FactionPointRewards { get; set; }

    /// <summary>Whether the crate is still closed.</summary>
    public InventoryItem? Chest { get; set; }

    /// <inheritdoc cref="Chest"/>
    public InventoryItem? ChestMta { get; set; }

    /// <summary>What a battle has brought, as far as it can be seen now: its crates until they are opened.</summary>
    public LootReport Loot
    {
        get
        {
            var loot = new LootReport([.. Rewards ?? [], .. FactionPointRewards ?? []]);
            if (!ChestClaimed)
                loot.AddChestItem(Chest);
            if (!ChestMtaClaimed)
                loot.AddChestItem(ChestMta);
            return loot;
        }
    }

    [MemberNotNullWhen(false, nameof(Chest))]
    public bool ChestClaimed => Chest == null;

    [MemberNotNullWhen(false, nameof(ChestMta))]
    public bool ChestMtaClaimed => ChestMta == null;

    public bool HasScanFailed { get; set; }

    /// <summary>The point of the map that the player chose.</summary>
    public long PoiID { get; set; }

    /// <summary>False until it was filled.</summary>
    public bool IsValid { get; set; }
    public bool IsTargetInTerritory { get; set; }
    public bool IsTargetPlayerInWaveDefense { get; set; }

    public ArmadaImmunityState CurrentArmadaImmunityState
    {
        get => _armadaImmunityState;
        set
        {
            if (_armadaImmunityState == value)
                return;
            _armadaImmunityState = value;
            TriggerUpdated();
        }
    }

    // -1 while none of several is selected.
    public int SelectedPlayerFleetIndex => _selectedPlayerFleetIndex;
    public int SelectedTargetFleetIndex => _selectedTargetFleetIndex;
    public TargetData? SelectedPlayerFleet => Selected(PlayerFleets, PlayerFleetType, _selectedPlayerFleetIndex);
    public TargetData? SelectedTargetFleet => Selected(TargetFleets, TargetFleetType, _selectedTargetFleetIndex);
    public bool SelectedPlayerFleetVisible => SelectedPlayerFleet?.IsAvailable == true;
    public bool SelectedTargetFleetVisible => SelectedTargetFleet?.IsAvailable == true;

    public int AvailablePlayerFleetCount => InUse(PlayerFleets, PlayerFleetCount).Count(static fleet => fleet.IsAvailable);
    public int AvailableTargetFleetCount => InUse(TargetFleets, TargetFleetCount).Count(static fleet => fleet.IsAvailable);
    public int AvailableNonStarbasePlayerFleetCount => InUse(PlayerFleets, PlayerFleetCount).Count(static fleet => fleet is { IsAvailable: true, IsStarbase: false });
    public int AvailableNonStarbaseTargetFleetCount => InUse(TargetFleets, TargetFleetCount).Count(static fleet => fleet is { IsAvailable: true, IsStarbase: false });

    public IStatData TotalPlayerFleetStats => PlayerFleetType == BattleFleetType.Multi ? _totalPlayerStats : PlayerFleets[0];
    public IStatData TotalTargetFleetStats => TargetFleetType == BattleFleetType.Multi ? _totalTargetStats : TargetFleets[0];

    /// <summary>The local player's own fleet, or the station of the alliance.</summary>
    public TargetData? MyPlayerFleet => Array.Find(PlayerFleets, static fleet => fleet.User?.IsLocalPlayer ?? fleet.IsAllianceStarbase);

    /// <summary>All ratings of the fight are measured against it.</summary>
    public double MaxRating => Math.Max(0, TargetFleets.Concat(PlayerFleets).Max(static fleet => fleet.GetStat(StatType.RatingMax).CurrentValue));

    /// <summary>Seconds; -1 when there is no plan to go there.</summary>
    public double TimeToTarget
    {
        get
        {
            PlannedCourseToTarget?.UpdateProgress();
            return PlannedCourseToTarget?.TravelSeconds ?? -1;
        }
    }

    ILocationData? Place => (ILocationData?)BattleResultData ?? (ILocationData?)TargetFleetDeployedData ?? TargetStarbaseData;

    long ILocationData.ID => Place?.ID ?? -1;
    public Vector3 GalaxyPosition => Place?.GalaxyPosition ?? Vector3.Zero;
    public Vector3 SystemPosition => Place?.SystemPosition ?? Vector3.Zero;
    public NodeAddress Address => Place?.Address ?? NodeAddress.InvalidAddress;
    public bool Static => Place?.Static ?? true;

    public Vector3 GetRelativePosition(NodeDepth depth) => Place?.GetRelativePosition(depth) ?? Vector3.Zero;

    public bool Equals(ILocationData? other) =>
        other != null && ((ILocationData)this).ID == other.ID && Address == other.Address && SystemPosition == other.SystemPosition;

    /// <param name="keepInfoFromPreviousScan">The target's crew and kind of hull stay on show.</param>
    public void Reset(bool keepInfoFromPreviousScan)
    {
        foreach (var fleet in PlayerFleets)
            fleet.Reset(false);
        foreach (var fleet in TargetFleets)
            fleet.Reset(keepInfoFromPreviousScan);

        (PlayerUser, PlayerFleetData, TargetUser) = (null, null, null);
        (TargetStarbaseData, TargetAllianceStarbaseData, TargetFleetDeployedData, BattleResultData) = (null, null, null, null);
        (HasActiveArmada, HasArmadaBuildingBuilt, HasDeployedAllianceStarbase, CreateArmadaCost, ArmadaCountdownTimer) = (false, false, false, null, null);
        (Rewards, RewardsTotalAmount, FactionPointRewards, Chest, ChestMta) = (null, 0, null, null, null);
        (_selectedPlayerFleetIndex, _selectedTargetFleetIndex) = (-1, -1);
        (HasScanFailed, IsTargetInTerritory, IsTargetPlayerInWaveDefense) = (false, false, false);
        _totalPlayerStats.Clear();
        _totalTargetStats.Clear();
    }

    /// <summary>A fleet on the map.</summary>
    public void ResetData(UserProfile? playerProfile, FleetPlayerData? playerFleet, FleetDeployedData targetFleet, bool keepInfoFromPreviousScan,
        HullType playerGoodAgainstHullType, HullType targetGoodAgainstHullType, ResourceCostData? createArmadaCost, bool hasActiveArmada,
        bool hasArmadaBuildingBuilt, ITimerData? armadaCountdownTimer, IPVPBandingData pvpBandingData)
    {
        Reset(keepInfoFromPreviousScan);
        TakePlayer(playerProfile, playerFleet);
        (TargetFleetDeployedData, TargetUser, TargetFleetCount, TargetFleetType) = (targetFleet, targetFleet.User, 1, BattleFleetType.Single);
        (TargetFleets[0].FleetDeployedData, TargetFleets[0].User, TargetFleets[0].TargetAllianceProfile) = (targetFleet, TargetUser, null);
        Finish(targetFleet, playerGoodAgainstHullType, targetGoodAgainstHullType, createArmadaCost, hasActiveArmada, hasArmadaBuildingBuilt,
            armadaCountdownTimer, pvpBandingData);
        IsTargetPlayerInWaveDefense = TargetUser?.IsPlayer == true && _waveDefenseService?.CurrentWaveDefenseSystemId == targetFleet.Address?.System;
    }

    /// <summary>A player's station. Its fleets come with the detailed scan.</summary>
    public void ResetData(UserProfile? playerProfile, FleetPlayerData? playerFleet, StarbaseData targetStarbase, bool keepInfoFromPreviousScan,
        ResourceCostData? createArmadaCost, bool hasActiveArmada, bool hasArmadaBuildingBuilt, ITimerData? armadaCountdownTimer,
        IPVPBandingData pvpBandingData)
    {
        Reset(keepInfoFromPreviousScan);
        TakePlayer(playerProfile, playerFleet);
        (TargetStarbaseData, TargetUser, TargetFleetType) = (targetStarbase, targetStarbase.UserData, BattleFleetType.Multi);
        Finish(targetStarbase, HullType.Any, HullType.Any, createArmadaCost, hasActiveArmada, hasArmadaBuildingBuilt, armadaCountdownTimer, pvpBandingData);

        // Only a new scan tells what it is like now.
        targetStarbase.DetailedScanData = null;
    }

    /// <summary>An alliance's station.</summary>
    public void ResetData(UserProfile? playerProfile, FleetPlayerData? playerFleet, AllianceStarbaseData allianceStarbaseData, bool keepInfoFromPreviousScan,
        ResourceCostData? createArmadaCost, bool hasActiveArmada, bool hasArmadaBuildingBuilt, bool hasDeployedAllianceStarbase,
        ITimerData armadaCountdownTimer, IPVPBandingData pvpBandingData)
    {
        Reset(keepInfoFromPreviousScan);
        TakePlayer(playerProfile, playerFleet);
        (TargetAllianceStarbaseData, TargetFleetType) = (allianceStarbaseData, BattleFleetType.Single);
        Finish(allianceStarbaseData, HullType.Any, HullType.Any, createArmadaCost, hasActiveArmada, hasArmadaBuildingBuilt, armadaCountdownTimer, pvpBandingData);
        HasDeployedAllianceStarbase = hasDeployedAllianceStarbase;
        allianceStarbaseData.DetailedScanData = null;
    }

    /// <summary>A battle that is over.</summary>
    /// <param name="chest">Still to be opened, if any.</param>
    public void ResetData(BattleResultData battleResult, InventoryItem? chest, InventoryItem? chestMta)
    {
        Reset(false);
        Array.Fill(PlayerGoodAgainstHullTypes, HullType.Any);
        Array.Fill(TargetGoodAgainstHullTypes, HullType.Any);
        ArmadaLeaderTargetData = null;
        SortRewards(battleResult.ResourcesTransferred ?? []);

        BattleResultData = battleResult;
        (PlayerFleetCount, PlayerFleetType) = TakeReport(battleResult.PlayerFleets, PlayerFleets);
        (TargetFleetCount, TargetFleetType) = TakeReport(battleResult.TargetFleets, TargetFleets);
        GenerateTotalStats(_totalPlayerStats, PlayerFleets);
        GenerateTotalStats(_totalTargetStats, TargetFleets);
        SortFleets();
        (Chest, ChestMta, IsValid) = (chest, chestMta, true);
    }

    /// <summary>The answer of a scan has come.</summary>
    /// <param name="isWhole">Nothing more is on its way.</param>
    public void ScanDataUpdated(bool isWhole = true)
    {
        UpdateScannedRewards();
        UpdateFleets();
        HasScanFailed = isWhole && !IsQuickScanDataReady;
        TriggerUpdated();
    }

    public void FailScan()
    {
        HasScanFailed = true;
        TriggerUpdated();
    }

    public void TriggerUpdated()
    {
        if (TargetFleetDeployedData is { } target && (target.CurrentState is DeployedFleetState.Recall or DeployedFleetState.Warping
                || IsTargetCloaked && !target.IsDetected || target.IsBattlingWaveDefense))
            LoseTarget();
        Updated.Raise();
    }

    /// <summary>What was known of it stays on show.</summary>
    public void LoseTarget()
    {
        foreach (var fleet in TargetFleets)
            fleet.LoseSources();
        TargetLostEvent.Raise();
    }

    public void ChestRemoved()
    {
        Chest = null;
        TriggerUpdated();
    }

    public void ChestMtaRemoved()
    {
        ChestMta = null;
        TriggerUpdated();
    }

    public void UpdateScannedRewards()
    {
        var resources = TargetStarbaseData?.DetailedScanData is { } station ? station.ResourceDataList
            : TargetFleetDeployedData?.LatestQuickScanData is { } fleet ? fleet.ResourceDataList
            : TargetAllianceStarbaseData?.DetailedScanData?.ResourceDataList;
        if (resources != null)
            SortRewards(TargetFleetDeployedData != null && TargetUser is not { IsPlayer: true } ? resources.ConvertAll(FindInWreck) : resources);
    }

    /// <summary>Some crews, and much else, find more in the wrecks of hostiles.</summary>
    ResourceData FindInWreck(ResourceData carried) => !carried.IsFreight || PlayerFleetData == null ? carried : new ResourceData(carried.Spec,
        (long)(carried.Amount * (1 + PlayerFleetData.ActiveBuffs.Where(static buff => buff.ModifierType == ClientModifierType.ModCombatResourceReward).Sum(static buff => buff.Value))));

    /// <summary>A detailed scan tells who defends a station.</summary>
    public void UpdateFleets()
    {
        if (TargetStarbaseData is { DetailedScanData: { } scan } station)
        {
            (TargetFleetCount, TargetFleetType) = (station.DrydockCount + 1, BattleFleetType.Multi);
            TargetFleets[0].Reset(false);
            (TargetFleets[0].StarbaseData, TargetFleets[0].User) = (station, TargetUser);

            var defenders = scan.DefensiveFleetsData ?? [];
            var count = Fitting(defenders.Length + 1);
            for (var i = 1; i < count; i++)
            {
                TargetFleets[i].Reset(false);
                (TargetFleets[i].FleetDeployedData, TargetFleets[i].User) = (defenders[i - 1], TargetUser);
            }
        }
        else if (TargetAllianceStarbaseData is { DetailedScanData: not null } allianceStation)
        {
            (TargetFleetCount, TargetFleetType) = (1, BattleFleetType.Single);
            TargetFleets[0].Reset(false);
            (TargetFleets[0].AllianceStarbaseData, TargetFleets[0].TargetAllianceProfile) = (allianceStation, allianceStation.AllianceProfile);
        }
        else
            return;

        GenerateTotalStats(_totalTargetStats, TargetFleets);
        SortFleets();
    }

    /// <summary>Any for whoever isn't listed.</summary>
    public HullType GoodAgainstHullTypeOf(TargetData fleet, bool isPlayer) => Array.IndexOf(isPlayer ? PlayerFleets : TargetFleets, fleet) is >= 0 and var place
        ? (isPlayer ? PlayerGoodAgainstHullTypes : TargetGoodAgainstHullTypes)[place] : HullType.Any;

    public void UpdateGoodAgainstHullWithFleetId(long fleetId, HullType newGoodAgainstType, bool isPlayer)
    {
        if (fleetId >= 0)
            UpdateFleetWithGoodAgainstHullType(isPlayer ? PlayerFleets : TargetFleets, fleetId, newGoodAgainstType, isPlayer);
    }

    public void UpdateFleetWithGoodAgainstHullType(TargetData[] fleets, long fleetId, HullType newGoodAgainstType, bool isPlayer)
    {
        for (var i = 0; i < fleets.Length; i++)
        {
            if (fleets[i].Id == fleetId)
                UpdateGoodAgainstHullAtIndex(i, newGoodAgainstType, isPlayer);
        }
    }

    public void UpdateGoodAgainstHullAtIndex(int index, HullType newGoodAgainstType, bool isPlayer)
    {
        if (index is >= 0 and < BattleFleetMaxSize)
            (isPlayer ? PlayerGoodAgainstHullTypes : TargetGoodAgainstHullTypes)[index] = newGoodAgainstType;
    }

    /// <summary>Keeps the old plan when the new one leads elsewhere.</summary>
    public void UpdatePlannedCourseToTarget(CourseData course)
    {
        if (ValidateCourseDataAndTarget(course))
            PlannedCourseToTarget = course;
    }

    public bool ValidateCourseDataAndTarget(CourseData course) => course != null
        && (course.TargetDeployedFleetId is { } fleet && fleet == TargetFleetDeployedData?.ID
            || course.TargetStarbase is { } station && TargetStarbaseData != null && station.PlayerId == TargetStarbaseData.PlayerId
            || course.TargetAllianceStarbase is { } allianceStation && allianceStation.Id == TargetAllianceStarbaseData?.Id);

    /// <param name="index">-1 selects none.</param>
    public void SetSelectedPlayerFleetIndex(int index) => Select(ref _selectedPlayerFleetIndex, index, PlayerFleetCount);

    /// <inheritdoc cref="SetSelectedPlayerFleetIndex"/>
    public void SetSelectedTargetFleetIndex(int index) => Select(ref _selectedTargetFleetIndex, index, TargetFleetCount);

    public bool IsUserInPlayersFleet(string userId) => Array.Exists(PlayerFleets, fleet => fleet.User?.UserId == userId);

    /// <summary>The first who matches is the leader of a report's armada.</summary>
    public void CompareAndSetArmadaLeader(string? userIdToCompare, TargetData targetData)
    {
        if (!string.IsNullOrEmpty(userIdToCompare) && ArmadaLeaderTargetData == null && IsArmadaBattle && BattleResultData?.ArmadaOwnerUserId == userIdToCompare)
            ArmadaLeaderTargetData = targetData;
    }

    public void GenerateTotalStats(StatDataSnapshot stats, TargetData[] fleets)
    {
        stats.Clear();
        var strength = fleets.Sum(static fleet => fleet.GetStat(StatType.TotalStrength).CurrentValue);
        stats.AddStat(StatType.TotalStrength, new ProgressData(strength, strength));
    }

    /// <summary>Puts several fleets into the order in which the single one on the other side attacks them.</summary>
    public void SortFleets()
    {
        // Where several attack several, as an armada does a station, there is no single attacker to go by.
        if (PlayerFleetType == TargetFleetType)
            return;

        var (fleets, count, attacker) = TargetFleetType == BattleFleetType.Multi
            ? (TargetFleets, TargetFleetCount, PlayerFleets[0])
            : (PlayerFleets, PlayerFleetCount, TargetFleets[0]);
        if (attacker.HullType is < 0 or > HullType.ArmadaTarget)
            return;

        var preferences = TargetPreferences[(int)attacker.HullType];
        var places = fleets.Select(fleet => Array.IndexOf(preferences, fleet.HullType)).ToArray();
        count = Fitting(count);
        for (var i = 1; i < count && fleets[i].IsAvailable; i++)
        {
            for (var k = i; k > 0 && places[k - 1] > places[k]; k--)
            {
                (fleets[k - 1], fleets[k]) = (fleets[k], fleets[k - 1]);
                (places[k - 1], places[k]) = (places[k], places[k - 1]);
            }
        }
    }

    static TargetData? Selected(TargetData[] entries, BattleFleetType type, int index) =>
        type == BattleFleetType.Single ? entries[0] : index < 0 ? null : entries[index];

    static ArraySegment<TargetData> InUse(TargetData[] fleets, int count) => new(fleets, 0, Math.Clamp(count, 0, BattleFleetMaxSize));

    static int Fitting(int count)
    {
        if (count > BattleFleetMaxSize)
            Debug.LogErrorFormat("[BattleTargetData] {0} fleets are on one side, and only {1} can be shown.", count, BattleFleetMaxSize);
        return Math.Min(count, BattleFleetMaxSize);
    }

    void TakePlayer(UserProfile? profile, FleetPlayerData? fleet)
    {
        (PlayerUser, PlayerFleetData, PlayerFleetCount, PlayerFleetType) = (profile, fleet, 1, BattleFleetType.Single);
        (PlayerFleets[0].PlayerFleetData, PlayerFleets[0].User, PlayerFleets[0].TargetAllianceProfile) = (fleet, profile, null);
    }

    void Finish(ILocationData target, HullType playerGoodAgainst, HullType targetGoodAgainst, ResourceCostData? createArmadaCost, bool hasActiveArmada,
        bool hasArmadaBuildingBuilt, ITimerData? armadaCountdownTimer, IPVPBandingData pvpBandingData)
    {
        (PlayerGoodAgainstHullTypes[0], TargetGoodAgainstHullTypes[0]) = (playerGoodAgainst, targetGoodAgainst);
        UpdateScannedRewards();
        (CreateArmadaCost, HasActiveArmada, HasArmadaBuildingBuilt, ArmadaCountdownTimer) =
            (createArmadaCost, hasActiveArmada, hasArmadaBuildingBuilt, armadaCountdownTimer);
        IsTargetInTerritory = IsInTerritory(target.Address);
        (IsValid, _pvpBandingData) = (true, pvpBandingData);
    }

    bool IsInTerritory(NodeAddress? address) => address != null && _territoryCaptureService?.IsSystemInTerritory(address.System) == true;

    (int, BattleFleetType) TakeReport(BattleFleet[] report, TargetData[] fleets)
    {
        var count = Fitting(report.Length);
        for (var i = 0; i < count; i++)
        {
            CompareAndSetArmadaLeader(report[i].UserData?.UserId, fleets[i]);
            (fleets[i].BattleFleetData, fleets[i].FleetDeployedData) = (report[i], report[i].DeployedFleetData);
            (fleets[i].User, fleets[i].TargetAllianceProfile) = (report[i].UserData, report[i].AsbAllianceProfile);
        }

        return (count, count > 1 ? BattleFleetType.Multi : BattleFleetType.Single);
    }

    void SortRewards(List<ResourceData> resources)
    {
        Rewards = resources.FindAll(static resource => !resource.IsFactionPoint && resource.Amount > 0);
        FactionPointRewards = resources.FindAll(static resource => resource.IsFactionPoint);
        RewardsTotalAmount = Rewards.Sum(static resource => resource.Amount);
    }

    void Select(ref int selected, int index, int count)
    {
        if (index >= count)
            return;
        selected = index;
        TriggerUpdated();
    }
}
