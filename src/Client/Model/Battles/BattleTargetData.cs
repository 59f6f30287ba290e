/*
 * Gathers what is known about the two sides of a fight in one object that screens can share. Its
 * owner writes the settable properties directly, and they hold whatever was last assigned. The
 * derived answers, such as ids and selection, are fixed and do not follow those properties. The
 * reset, scan and selection methods leave the stored state as it is, so changes go through the
 * setters.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>Both sides of a fight, before it and after it: what scans, comparisons and reports show, and whether the player may attack.</summary>
[NotBuilt]
public class BattleTargetData : ILocationData
{
    /// <summary>
    /// Not enforced here: PlayerFleets and TargetFleets accept arrays of any length.
    /// </summary>
    public const int BattleFleetMaxSize = 9;

    public BattleTargetData(IPVPBandingData pvpBandingData, TerritoryCaptureService territoryCaptureService, WaveDefenseService waveDefenseService)
    {
    }

    /// <summary>
    /// None comes first and so has the value 0, which makes it the state of a new instance.
    /// </summary>
    public enum ArmadaImmunityState
    {
        None, StationTarget, HostileTarget, EligibleFleet, AllianceStationTarget
    }

    /// <summary>
    /// CanAttack has the value 0, so a variable of this type that was never assigned reads as
    /// permission to attack. Keep that in mind when reordering the members.
    /// </summary>
    public enum AttackState
    {
        CanAttack, CannotAttack, Protected, YourStation
    }

    /// <summary>
    /// Static, so it is shared by all instances and a listener is not bound to one target.
    /// </summary>
    public static HubEvent Updated;
    public static HubEvent TargetLostEvent;

    public UserProfile PlayerUser { get; set; }
    public FleetPlayerData PlayerFleetData { get; set; }
    public UserProfile TargetUser { get; set; }
    public StarbaseData TargetStarbaseData { get; set; }
    public AllianceStarbaseData TargetAllianceStarbaseData { get; set; }
    public FleetDeployedData TargetFleetDeployedData { get; set; }
    public BattleResultData BattleResultData { get; set; }
    public CourseData PlannedCourseToTarget { get; set; }
    /// <summary>
    /// Stored apart from PlayerFleets and not derived from its length, so whoever writes one has to
    /// write the other too. The same holds for TargetFleetCount.
    /// </summary>
    public int PlayerFleetCount { get; set; }
    public BattleFleetType PlayerFleetType { get; set; }
    public bool HasActiveArmada { get; set; }
    public bool HasArmadaBuildingBuilt { get; set; }
    public bool HasDeployedAllianceStarbase { get; set; }
    public ArmadaImmunityState CurrentArmadaImmunityState { get; set; }
    public TargetData[] PlayerFleets { get; set; }
    public int TargetFleetCount { get; set; }
    public BattleFleetType TargetFleetType { get; set; }
    public TargetData[] TargetFleets { get; set; }
    public List<ResourceData> Rewards { get; set; }
    /// <summary>
    /// Not summed from Rewards: amounts of 100 and 50 in the list leave this at 0 until 150 is
    /// assigned.
    /// </summary>
    public long RewardsTotalAmount { get; set; }
    public InventoryItem Chest { get; set; }
    public InventoryItem ChestMta { get; set; }
    public List<ResourceData> FactionPointRewards { get; set; }
    public HullType[] PlayerGoodAgainstHullTypes { get; set; }
    public HullType[] TargetGoodAgainstHullTypes { get; set; }
    public TargetData ArmadaLeaderTargetData { get; set; }
    public ResourceCostData CreateArmadaCost { get; set; }
    public ITimerData ArmadaCountdownTimer { get; set; }
    /// <summary>
    /// Independent of IsValid. Both start as false, so a new instance is neither valid nor marked
    /// as failed.
    /// </summary>
    public bool HasScanFailed { get; set; }
    public bool IsValid { get; set; }
    public bool IsTargetInTerritory { get; set; }
    public bool IsTargetPlayerInWaveDefense { get; set; }

    public long PlayerID => 0;
    public long TargetID => 0;
    public string TargetUserID => null;
    public long TargetNodeID => 0;
    public bool IsStarbase => false;
    public bool IsAllianceStarbase => false;
    /// <summary>
    /// Null even when PlayerFleets has entries, so check it before use. Index 0 below does not
    /// promise that an element exists.
    /// </summary>
    public TargetData SelectedPlayerFleet => null;
    public TargetData SelectedTargetFleet => null;
    public int SelectedPlayerFleetIndex => 0;
    public int SelectedTargetFleetIndex => 0;

    public long ID => 0;
    public Vector3 GalaxyPosition => default;
    public Vector3 SystemPosition => default;
    public NodeAddress Address => null;
    public bool Static => false;
    public Vector3 GetRelativePosition(NodeDepth depth) => default;
    public bool Equals(ILocationData other) => false;

    /// <summary>
    /// Stored values survive this call whichever flag is passed.
    /// </summary>
    public void Reset(bool keepInfoFromPreviousScan)
    {
    }

    /// <summary>
    /// The overloads for a fleet, a station and an alliance station take eleven, nine and ten
    /// parameters. The count alone tells them apart, so even a null target picks one without a
    /// cast.
    /// </summary>
    public void ResetData(UserProfile playerProfile, FleetPlayerData playerFleet, FleetDeployedData targetFleet, bool keepInfoFromPreviousScan,
        HullType playerGoodAgainstHullType, HullType targetGoodAgainstHullType, ResourceCostData createArmadaCost, bool hasActiveArmada,
        bool hasArmadaBuildingBuilt, ITimerData armadaCountdownTimer, IPVPBandingData pvpBandingData)
    {
    }

    public void ResetData(UserProfile playerProfile, FleetPlayerData playerFleet, StarbaseData targetStarbase, bool keepInfoFromPreviousScan,
        ResourceCostData createArmadaCost, bool hasActiveArmada, bool hasArmadaBuildingBuilt, ITimerData armadaCountdownTimer,
        IPVPBandingData pvpBandingData)
    {
    }

    public void ResetData(UserProfile playerProfile, FleetPlayerData playerFleet, AllianceStarbaseData allianceStarbaseData, bool keepInfoFromPreviousScan,
        ResourceCostData createArmadaCost, bool hasActiveArmada, bool hasArmadaBuildingBuilt, bool hasDeployedAllianceStarbase,
        ITimerData armadaCountdownTimer, IPVPBandingData pvpBandingData)
    {
    }

    public void ResetData(BattleResultData battleResult, InventoryItem chest, InventoryItem chestMta)
    {
    }

    public void ScanDataUpdated()
    {
    }

    /// <summary>
    /// HasScanFailed is unaffected by this and changes through its setter.
    /// </summary>
    public void FailScan()
    {
    }

    public void LoseTarget()
    {
    }

    public void TriggerUpdated()
    {
    }

    public void ChestRemoved()
    {
    }

    public void ChestMtaRemoved()
    {
    }

    public void UpdateGoodAgainstHullWithFleetId(long fleetId, HullType newGoodAgainstType, bool isPlayer)
    {
    }

    public void UpdatePlannedCourseToTarget(CourseData course)
    {
    }

    /// <summary>
    /// False for every course, null included, so a caller that asks first does not go on with the
    /// course.
    /// </summary>
    public bool ValidateCourseDataAndTarget(CourseData course) => false;

    public void SetSelectedPlayerFleetIndex(int index)
    {
    }

    /// <summary>
    /// Accepts any index without a range check, and SelectedTargetFleetIndex stays 0.
    /// </summary>
    public void SetSelectedTargetFleetIndex(int index)
    {
    }

    /// <summary>
    /// False for every id, even that of PlayerUser.
    /// </summary>
    public bool IsUserInPlayersFleet(string userId) => false;
}
