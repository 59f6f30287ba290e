/*
 * Offers a battle report both as an inbox entry and as a place on the map, through
 * IBattleResultHeader and ILocationData. Its getters and methods give fixed answers that do not
 * depend on the constructor's arguments. IsNew and MultiTargetArmadasInfo are the state it stores,
 * and both are written from outside.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>A battle with its whole report.</summary>
[NotBuilt]
public class BattleResultData : IBattleResultHeader, ILocationData
{
    /// <summary>
    /// Keeps none of its arguments, so MultiTargetArmadasInfo stays null until its setter is used.
    /// </summary>
    public BattleResultData(BattleResult battleResult, MultiTargetArmadasInfo multiTargetArmadasInfo, IDictionary<long, ResourceSpec> resourceSpecs,
        GameWorldService gameWorldService, DeploymentService deploymentService, OfficerService officerService, UserProfileService userProfileService,
        AllianceServerService allianceProfileService, SpecService specService)
    {
    }

    public long ID => default;
    public BattleType BattleType => default;
    /// <summary>
    /// Gives DateTime.MinValue, which matters to code that computes an age from it.
    /// </summary>
    public DateTime BattleStartTime => default;
    public TimerDataContext BattleTimeContext => default;
    public UserProfile PlayerUserProfile => default;
    public UserProfile PlayerArmadaOwnerUserProfile => default;
    public long PlayerFleetId => default;
    public FleetDataType PlayerFleetDataType => default;
    public OfficerSpec PlayerFleetCaptain => default;
    public UserProfile EnemyUserProfile => default;
    public UserProfile EnemyArmadaOwnerUserProfile => default;
    public AllianceProfile EnemyAllianceProfile => default;
    public long EnemyFleetId => default;
    public FleetDataType EnemyFleetDataType => default;
    public OfficerSpec EnemyFleetCaptain => default;
    public bool IsPlayerInitiator => default;
    public bool IsPlayerWinner => default;
    public bool IsPartialWin => default;
    public bool IsPlayerStarbase => default;
    public bool IsEnemyStarbase => default;
    public bool IsArmadaBattle => default;
    public bool IsPlayerVersusPlayer => default;
    public bool IsNew { get; set; }
    public bool HasReward => default;
    public bool HasMtaReward => default;
    public long UserChestId => default;
    public long UserChestMtaId => default;
    public int Flags => default;
    public BattleResultType BattleResultType => default;
    public long SystemId => default;
    public long PlayerShipHullId => default;
    public BattleResult BattleResult => null;
    public FleetData PlayerFleetData => null;
    public FleetData TargetFleetData => null;
    /// <summary>
    /// Null rather than an empty array, like the other collections here, so a foreach over it needs
    /// a null check first.
    /// </summary>
    public BattleFleet[] PlayerFleets => null;
    public BattleFleet[] TargetFleets => null;
    public List<ResourceData> ResourcesTransferred => null;
    public long ResourceTotalAmount => 0;
    public string ArmadaOwnerUserId => null;
    public IdRefs UserChestIdRefs => null;
    public IdRefs UserChestMtaIdRefs => null;
    public MultiTargetArmadasInfo MultiTargetArmadasInfo { get; set; }
    public List<BattleLogEntry> BattleLogEntries => null;

    public Vector3 GalaxyPosition => default;
    public Vector3 SystemPosition => default;
    public NodeAddress Address => null;
    public bool Static => false;

    public List<BattleLogEntry> GetBattleLogEntries() => null;
    public Vector3 GetRelativePosition(NodeDepth depth) => default;
    /// <summary>
    /// False even for the same instance. The object overload is not overridden and still compares
    /// references.
    /// </summary>
    public bool Equals(ILocationData other) => false;

    public bool ContainsFleet(long fleetID) => false;
    /// <summary>
    /// Zero makes all battles equal in a sort, so sorting by this comparison gives no order by time
    /// or ID.
    /// </summary>
    public int CompareTo(IBattleResultHeader that) => 0;

    public bool TryGetEnemyAsbAllianceId(out long allianceId)
    {
        // The out value has to be assigned on every path; -1 goes with the false result and is not
        // an id to look up.
        allianceId = -1;
        return false;
    }
}
