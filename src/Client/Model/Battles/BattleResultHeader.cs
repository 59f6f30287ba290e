/*
 * Offers a battle to the inbox through IBattleResultHeader, without the fleets, logs and rewards
 * that BattleResultData adds. Its answers are fixed and do not depend on the journal header it is
 * built from. IsNew is its one stored value, false until someone sets it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>A battle as one line of the inbox.</summary>
[NotBuilt]
public class BattleResultHeader : IBattleResultHeader
{
    /// <summary>
    /// None of the arguments is kept, so building a header calls no service.
    /// </summary>
    public BattleResultHeader(JournalHeader journalHeader, UserProfileService userProfileService, DeploymentService deploymentService, SpecService specService,
        AllianceServerService allianceServerService)
    {
    }

    /// <summary>
    /// Zero for every header, so it cannot serve as a unique key in a dictionary.
    /// </summary>
    public long ID => default;
    public BattleType BattleType => default;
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
    /// <summary>
    /// Read-only and null here, whereas BattleResultData has a settable property with a slightly
    /// different name.
    /// </summary>
    public MultiTargetArmadasInfo MultiTargetArmadaInfo => null;

    public bool ContainsFleet(long fleetID) => false;
    /// <summary>
    /// Treats any two headers as equal, so sorting by it does not put newer battles first.
    /// </summary>
    public int CompareTo(IBattleResultHeader that) => 0;

    public bool TryGetEnemyAsbAllianceId(out long allianceId)
    {
        // Callers should test the returned bool; -1 merely fills the out parameter.
        allianceId = -1;
        return false;
    }
}
