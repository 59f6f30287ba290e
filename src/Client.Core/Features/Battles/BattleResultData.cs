using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>A battle with its whole report. The sides and the log are made when somebody looks at them.</summary>
public partial class BattleResultData : IBattleResultHeader, ILocationData
{
    readonly OfficerService _officerService;
    readonly DeploymentService _deploymentService;
    readonly UserProfileService _userProfileService;
    readonly AllianceServerService _allianceProfileService;
    readonly SpecService _specService;
    readonly FleetData _playerFleet;
    readonly FleetData _targetFleet;
    readonly string _playerID;
    readonly string _targetID;
    readonly int _userChestIndex;
    BattleFleet[]? _playerFleets;
    BattleFleet[]? _targetFleets;
    bool _isNew;

    /// <param name="battleResult">With the fleets and the station of both sides.</param>
    /// <param name="multiTargetArmadasInfo">From the header; null for a battle over one target.</param>
    public BattleResultData(BattleResult battleResult, MultiTargetArmadasInfo? multiTargetArmadasInfo, IDictionary<long, ResourceSpec>? resourceSpecs,
        GameWorldService gameWorldService, DeploymentService deploymentService, OfficerService officerService, UserProfileService userProfileService,
        AllianceServerService allianceProfileService, SpecService specService)
    {
        (BattleResult, MultiTargetArmadasInfo) = (battleResult, multiTargetArmadasInfo);
        (_deploymentService, _officerService, _userProfileService) = (deploymentService, officerService, userProfileService);
        (_allianceProfileService, _specService) = (allianceProfileService, specService);
        BattleTimeContext = new TimerDataContext(BattleStartTime, TimerTypes.TimeSince);
        if (gameWorldService.TryGetGalaxyNode(battleResult.SystemID, out var node))
            (GalaxyPosition, Address) = (node.GalaxyPosition, node.Address);

        var (initiator, target) = (battleResult.InitiatorFleetData, battleResult.TargetFleetData);
        (_playerFleet, _playerID, _targetFleet, _targetID) = HasFleetOfPlayer(initiator)
            ? (initiator, battleResult.InitiatorId, target, battleResult.TargetId)
            : (target, battleResult.TargetId, initiator, battleResult.InitiatorId);

        ResourcesTransferred = CollectResources(resourceSpecs ?? new Dictionary<long, ResourceSpec>());
        _userChestIndex = FindChest(battleResult.ChestDrop);
    }

    public BattleResult BattleResult { get; }
    public MultiTargetArmadasInfo? MultiTargetArmadasInfo { get; set; }

    public long ID => BattleResult.ID;
    public int Flags => BattleResult.BattleContextData?.ContextDataMapping?.Flags ?? 0;
    public BattleType BattleType => BattleOutcome.GetType(BattleResult.BattleType, Flags);
    public DateTime BattleStartTime => BattleResult.BattleStartTime;
    public TimerDataContext BattleTimeContext { get; }

    public UserProfile? PlayerUserProfile => _userProfileService.GetUserProfile(_playerID);
    public UserProfile? PlayerArmadaOwnerUserProfile => IsArmadaBattle && IsPlayerInitiator ? _userProfileService.GetUserProfile(_playerFleet.ArmadaOwnerId) : null;
    public long PlayerFleetId => FirstFleet(_playerFleet);
    public FleetDataType PlayerFleetDataType => _playerFleet.DataType;
    public OfficerSpec? PlayerFleetCaptain => FindCaptain(_playerFleet);

    public UserProfile? EnemyUserProfile => _targetFleet.DeployedFleets?.GetValueOrDefault(EnemyFleetId) is { } fleet
        ? _deploymentService.GetFleetUserProfile(fleet.FleetType, _targetID, _targetFleet.RefIds)
        : _userProfileService.GetUserProfile(_targetID);
    public UserProfile? EnemyArmadaOwnerUserProfile => _userProfileService.GetUserProfile(_targetFleet.ArmadaOwnerId);
    public long EnemyFleetId => FirstFleet(_targetFleet);
    public FleetDataType EnemyFleetDataType => _targetFleet.DataType;
    public OfficerSpec? EnemyFleetCaptain => FindCaptain(_targetFleet);

    public AllianceProfile? EnemyAllianceProfile
    {
        get
        {
            if (BattleType == BattleType.ARMADA_ASB)
                return FindAlliance(_targetID, "fleet target id", "ownerId");
            Debug.LogErrorFormat("{0}::EnemyALlianceProfile - Attempted to get Alliance Profile forunsupported battle type {1}", GetType().FullName, BattleType);
            return null;
        }
    }

    public bool IsPlayerInitiator => _playerID == BattleResult.InitiatorId;
    public bool IsPlayerWinner => IsPlayerInitiator == BattleResult.InitiatorWins;
    public BattleResultType BattleResultType => BattleOutcome.GetResult(BattleType, IsPlayerWinner, MultiTargetArmadasInfo,
        BattleResult.InitiatorFleetData?.FinalShipHps, BattleResult.TargetFleetData?.FinalShipHps);
    public bool IsPartialWin => BattleResultType == BattleResultType.PARTIAL_VICTORY;
    public bool IsPlayerStarbase => PlayerFleetDataType == FleetDataType.STARBASE;
    public bool IsEnemyStarbase => EnemyFleetDataType == FleetDataType.STARBASE;

    /// <summary>Goes by what the server calls the battle, whatever the flags say.</summary>
    public bool IsArmadaBattle => BattleResult.IsArmadaBattle;
    public bool IsPlayerVersusPlayer => EnemyUserProfile?.ProfileType == UserProfileDataType.OtherPlayer;

    public bool IsNew
    {
        get => _isNew;
        set
        {
            if (_isNew == value)
                return;
            _isNew = value;
            BattleResultEvents.TriggerNewStateChangedEvent(this);
        }
    }

    public long UserChestId => GetChestId(BattleResult.ChestDrop, _userChestIndex);
    public long UserChestMtaId => GetChestId(MultiTargetArmadasInfo?.ChestDrop, UserChestMtaIndex);
    public bool HasReward => UserChestId != -1;
    public bool HasMtaReward => UserChestMtaId != -1;
    public IdRefs? UserChestIdRefs => GetChestRefs(BattleResult.ChestDrop, _userChestIndex);
    public IdRefs? UserChestMtaIdRefs => GetChestRefs(MultiTargetArmadasInfo?.ChestDrop, UserChestMtaIndex);
    public long SystemId => BattleResult.SystemID;
    public long PlayerShipHullId => _playerFleet.HullIds?.FirstOrDefault() ?? 0;
    public long EnemyShipHullId => IsEnemyStarbase || BattleOutcome.IsEnemyHidden(IsPlayerInitiator, Flags) ? 0 : _targetFleet.HullIds?.FirstOrDefault() ?? 0;
    public (int Left, int Sent)? ArmadaShips => BattleOutcome.CountShips(this, _playerFleet.FinalShipHps);

    public FleetData PlayerFleetData => _playerFleet;
    public FleetData TargetFleetData => _targetFleet;
    public BattleFleet[] PlayerFleets => _playerFleets ??= GenerateBattleFleets(_playerFleet, _playerID);
    public BattleFleet[] TargetFleets => _targetFleets ??= GenerateBattleFleets(_targetFleet, _targetID);

    /// <summary>What the player has gained.</summary>
    public List<ResourceData> ResourcesTransferred { get; }
    public long ResourceTotalAmount => ResourcesTransferred.Sum(static resource => resource.Amount);
    public string? ArmadaOwnerUserId => IsArmadaBattle ? BattleResult.InitiatorFleetData.ArmadaOwnerId : null;

    public Vector3 GalaxyPosition { get; }
    public Vector3 SystemPosition => BattleResult.Coordinates is { } point ? new Vector3(point.X, 0, point.Y) : Vector3.Zero;
    public NodeAddress Address { get; } = NodeAddress.InvalidAddress;
    public bool Static => true;

    int UserChestMtaIndex => FindChest(MultiTargetArmadasInfo?.ChestDrop);

    public bool HasLost(long ship) => _playerFleet is { ShipIds: { } ships, FinalShipHps: { } left }
        && Array.IndexOf(ships, ship) is >= 0 and var place && left.ElementAtOrDefault(place) <= 0;

    public int CompareTo(IBattleResultHeader that) => BattleStartTime.CompareTo(that.BattleStartTime);

    public bool TryGetEnemyAsbAllianceId(out long allianceId)
    {
        allianceId = -1;
        return BattleType == BattleType.ARMADA_ASB && _targetID != null && TryReadId(_targetID, out allianceId);
    }

    public Vector3 GetRelativePosition(NodeDepth depth) =>
        ILocationData.PlaceAt(depth, SystemPosition, GalaxyPosition, "[BattleResultData] Relative position for {0} not supported.");

    public bool Equals(ILocationData? other) => other != null && ID == other.ID && Address == other.Address && SystemPosition == other.SystemPosition;

    static bool HasFleetOfPlayer(FleetData side) => side.DeployedFleetsData?.Exists(static fleet => fleet.User?.IsLocalPlayer == true) == true;

    // Fleets stand in the order of the report.
    static long FirstFleet(FleetData side)
    {
        foreach (var (id, _) in side.DeployedFleets ?? [])
            return id;
        return -1;
    }

    static bool TryReadId(string text, out long id) => long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out id);

    static long GetChestId(ChestDrop? drop, int index) => drop != null && index >= 0 ? drop.ChestsGained[index].ParamsID : -1;

    static IdRefs? GetChestRefs(ChestDrop? drop, int index) => index >= 0 && index < drop?.ChestRefId?.Length ? drop.ChestRefId[index] : null;

    int FindChest(ChestDrop? drop) => BattleOutcome.FindChest(drop, IsPlayerWinner, _userProfileService.GetLocalUserProfile()?.UserId);

    OfficerSpec? FindCaptain(FleetData side) =>
        side.GetOfficers(FirstFleet(side))?.FirstOrDefault() is { OfficerId: not -1 } captain ? _specService.GetOfficerSpec(captain.OfficerId) : null;

    AllianceProfile? FindAlliance(string id, string what, string name)
    {
        if (TryReadId(id, out var allianceId))
            return _allianceProfileService.GetAllianceProfile(allianceId);
        _specService.ErrorReporter?.LeaveBreadcrumb($"BattleResultData: Error = BattleResultData ASB {what} can't be parse to long, {name} = {id}");
        return null;
    }

    List<ResourceData> CollectResources(IDictionary<long, ResourceSpec> resourceSpecs)
    {
        var gained = new List<ResourceData>();
        if (BattleResult.ResourcesTransferred == null)
            return gained;
        // Whoever defended has lost it from the store, of which no ship's hold tells. Nor does the hold of a ship that was lost.
        if (IsPlayerInitiator && IsPlayerWinner && BattleResult is { IsArmadaBattle: true, IsResourceTransferredViaFleetCargo: true, TargetFleetData.HullIds: [var hull, ..] })
        {
            switch (_specService.GetHull(hull)?.Category)
            {
                case FleetArmadaCategory.Regular:
                    CollectFromCargo(gained, resourceSpecs);
                    return gained;
                case FleetArmadaCategory.Solo:
                    break;
                case var category:
                    Debug.LogErrorFormat("No resource calculation set for this armada category: {0}", category);
                    break;
            }
        }

        foreach (var (id, amount) in BattleResult.ResourcesTransferred)
        {
            if (resourceSpecs.TryGetValue(id, out var spec))
                gained.Add(new ResourceData(spec, amount));
        }

        return gained;
    }

    /// <summary>Adds what the player has gained, by the hold of the player's own ship: the report tells only what the whole armada has.</summary>
    void CollectFromCargo(List<ResourceData> gained, IDictionary<long, ResourceSpec> resourceSpecs)
    {
        var index = FindShipOfPlayer();
        if (index < 0)
        {
            Debug.LogError("[BattleResultData] PopulateResourcesTransferredForPlayerInArmada - Player fleet data is invalid, no ship array index found.");
            return;
        }

        if (FindCargo(_playerFleet.InitialCargoList, "InitialCargoList", index) is not { } before || FindCargo(_playerFleet.FinalCargoList, "FinalCargoList", index) is not { } after)
            return;
        foreach (var (id, amount) in after.Resources ?? [])
        {
            var more = amount - (before.Resources?.GetValueOrDefault(id) ?? 0);
            if (more > 0 && resourceSpecs.TryGetValue(id, out var spec))
                gained.Add(new ResourceData(spec, more));
        }
    }

    static Cargo? FindCargo(List<Cargo> cargos, string name, int index)
    {
        if (index < cargos?.Count)
            return cargos[index];
        Debug.LogErrorFormat("[BattleResultData] PopulateResourcesTransferredForPlayerInArmada - {0} length {1}, shipArrayIndexer {2}", name, cargos?.Count ?? 0, index);
        return null;
    }

    int FindShipOfPlayer()
    {
        var userId = _userProfileService.GetLocalUserProfile()?.UserId;
        return _playerFleet.DeployedFleetsData?.Find(fleet => fleet.UserId == userId)?.ShipLayout is [var ship, ..] ? Array.IndexOf(_playerFleet.ShipIds, ship) : -1;
    }

    /// <summary>A station comes first.</summary>
    BattleFleet[] GenerateBattleFleets(FleetData side, string ownerId)
    {
        var fleets = side.DeployedFleetsData ?? [];
        var isArmada = IsArmadaBattle && ReferenceEquals(side, BattleResult.InitiatorFleetData);
        var isAllied = HasFleetOfPlayer(side);
        var result = new List<BattleFleet>(fleets.Count + 1);

        if (side.DataType == FleetDataType.STARBASE)
        {
            var platforms = side.ShipIds.Where(ship => ship != -1 && !fleets.Exists(fleet => fleet.ShipLayout.Contains(ship)));
            var places = FindPlaces(side, platforms);
            result.Add(BattleType == BattleType.ARMADA_ASB
                ? new BattleFleet(side, places, side.StationDefenses, FindAlliance(ownerId, "fleet owner id", "ownerId"), isArmada)
                : new BattleFleet(side, places, side.StationDefenses, null, _userProfileService.GetUserProfile(ownerId), isArmada, isAllied));
        }

        foreach (var fleet in fleets)
        {
            var officers = _officerService.CreateSyntheticOfficers(side.GetOfficers(fleet.ID), fleet.FleetType, fleet.ID, side.RefIds, fleet.User?.Level ?? 0);
            fleet.FleetOfficers = officers;
            _deploymentService.UpdateFleetRating(fleet);
            result.Add(new BattleFleet(side, FindPlaces(side, fleet.ShipLayout), fleet, officers, null, isArmada, isAllied));
        }

        return [.. result];
    }

    // A ship that the side doesn't list has nothing to show.
    static int[] FindPlaces(FleetData side, IEnumerable<long> ships) =>
        ships.Select(ship => Array.IndexOf(side.ShipIds, ship)).Where(static place => place >= 0).ToArray();
}
