using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>Whether the player may scan and attack the target, and why not. Nothing here changes anything.</summary>
public partial class BattleTargetData
{
    public bool IsNPC => TargetUser?.IsNPC == true;
    public bool IsMarauder => TargetUser?.IsMarauder == true;
    public bool IsPlayer => TargetUser?.IsPlayer == true;
    [MemberNotNullWhen(true, nameof(TargetUser))]
    public bool TargetIsOtherPlayer => !IsAllianceStarbase && TargetUser?.ProfileType == UserProfileDataType.OtherPlayer;
    public bool IsStarbase => TargetStarbaseData != null || HasEntry(static fleet => fleet.IsStarbase);
    public bool IsAllianceStarbase => TargetAllianceStarbaseData != null || HasEntry(static fleet => fleet.IsAllianceStarbase);
    public bool IsPlayerAllianceStarbase => Array.Exists(PlayerFleets, static fleet => fleet.IsAllianceStarbase);
    public bool IsOwnStation => IsStarbase && IsOwn;
    public bool IsArmadaAttackable => SelectedTargetFleet?.FleetDeployedData?.IsArmadaAttackable == true || TargetAllianceStarbaseData != null;
    public FleetArmadaCategory ArmadaCategory => IsAllianceStarbase ? FleetArmadaCategory.Regular : SelectedTargetFleet?.Hull?.Category ?? FleetArmadaCategory.Regular;

    /// <summary>Several armadas attack it at once.</summary>
    public bool IsMtaNode => MtaId > 0 || BattleResultData?.BattleType == BattleType.ARMADA_MTA;
    public long MtaId => SelectedTargetFleet?.FleetDeployedData?.MtaId ?? -1;
    public bool HasBattleHappened => BattleResultData != null;
    public bool IsArmadaBattle => BattleResultData?.IsArmadaBattle == true;

    public bool IsShielded => TargetStarbaseData?.QuickScanData?.StarbaseShieldData?.IsShieldActive == true;
    public bool IsCeaseFireShielded => TargetStarbaseData?.IsCeaseFireActive == true;

    /// <summary>Nobody may attack the station for a while. Nothing tells of its end.</summary>
    public bool HasTruce => IsShielded || IsCeaseFireShielded || TargetAllianceStarbaseData?.DetailedScanData is { HasTruce: true };

    // Players can be attacked within some levels of one's own. Each kind of fight has its bands, and a level from which it is open.
    public bool IsTargetLevelTooLow => IsInBands && TargetUser.Level < _pvpBandingData.GetLowerBound(PlayerUser.Level, TargetBand);
    public bool IsTargetLevelTooHigh => IsInBands && _pvpBandingData.GetUpperBound(PlayerUser.Level, TargetBand) < TargetUser.Level;

    public bool IsTargetBelowPVPThreshold =>
        !IsAllianceStarbase && (IsFightForMine ? PlayerUser?.Level < _pvpBandingData.MiningPVPUnlock
            : (IsStarbase || !IsTargetInTerritory) && IsPlayer && TargetIsOtherPlayer && TargetUser.Level < PvpUnlock);

    public bool IsLocalPlayerBelowPVPThreshold =>
        IsAllianceStarbase ? PlayerUser?.Level < _pvpBandingData.StationPVPUnlock
        : IsFightForMine ? PlayerUser?.Level < _pvpBandingData.MiningPVPUnlock
        : (IsStarbase || !IsTargetInTerritory) && IsPlayer && PlayerUser?.Level < PvpUnlock;

    /// <summary>The levels forbid the fight.</summary>
    public bool AttackBandActive => IsPlayer && !(TargetIsOtherPlayer && TargetStarbaseData?.Shielded == true) && IsLevelForbidden;

    public bool IsTargetSameSystem =>
        PlayerFleetData?.Address is { } ours && (TargetFleetDeployedData?.Address ?? TargetStarbaseData?.Address) is { } theirs && theirs.System == ours.System;

    public bool IsTargetSameAlliance => IsAllianceStarbase
        ? PlayerUser != null && TargetAllianceStarbaseData != null && PlayerUser.AllianceId == TargetAllianceStarbaseData.AllianceProfile?.Id
        : TargetIsOtherPlayer && TargetUser.HasAlliance && PlayerUser is { HasAlliance: true } && TargetUser.AllianceId == PlayerUser.AllianceId;

    /// <summary>Nobody attacks their own alliance, nor whom it calls a friend or an ally.</summary>
    public bool IsTargetFriend => IsTargetSameAlliance
        || (IsAllianceStarbase ? TargetAllianceProfile?.DiplomacyStatus : TargetUser?.Alliance?.DiplomacyStatus) is AllianceDiplomacyStatus.Friendly or AllianceDiplomacyStatus.Ally;

    public bool IsQuickScanDataReady => HasBattleHappened || TargetFleetDeployedData?.LatestQuickScanData != null
        || TargetStarbaseData is { QuickScanData: not null, DetailedScanData: not null } || TargetAllianceStarbaseData?.DetailedScanData != null;
    public bool IsFleetDataReady => TargetFleetDeployedData != null || TargetStarbaseData?.DetailedScanData != null || HasBattleHappened;
    public bool IsUserProfileDataReady => Array.TrueForAll(TargetFleets, static fleet => fleet.User != null);
    public bool IsRewardDataReady => HasBattleHappened || Rewards is { Count: > 0 } || ChestIdRefs != null;
    public bool CanScan => !IsOwn && !HasBattleHappened && !TargetFleets[0].TargetLost;
    public bool IsScanViable => !IsOwn && IsQuickScanDataReady && !IsShielded && !IsCeaseFireShielded;

    /// <summary>Whether the player can order the attack now.</summary>
    public bool IsEngagementViable
    {
        get
        {
            if (IsOwn || !IsQuickScanDataReady || TargetStarbaseData?.Shielded == true || IsCeaseFireShielded || IsTargetFriend)
                return false;
            if (IsAllianceStarbase)
                return true;
            if (HasBattleHappened || IsTargetPlayerInWaveDefense || SelectedTargetFleet == null && TargetStarbaseData == null)
                return false;
            return CanTargetBeEngaged && WayPlanner.WayOf(PlayerFleetData, PlannedCourseToTarget).IsOpen && !IsLevelForbidden && IsWithinReach;
        }
    }

    public IdRefs? ChestIdRefs =>
        (TargetStarbaseData?.DetailedScanData ?? TargetAllianceStarbaseData?.DetailedScanData) is { } station ? station.HasChest ? station.ChestIdRefs : null
        : TargetFleetDeployedData?.LatestQuickScanData is { } fleet ? fleet.HasChest ? fleet.ScanResult?.ChestRefId : null
        : BattleResultData?.UserChestIdRefs;

    public IdRefs? ChestMtaIdRefs =>
        TargetFleetDeployedData?.LatestQuickScanData is { } fleet ? fleet.HasMtaChest ? fleet.ScanResult?.ChestMtaRefId : null : BattleResultData?.UserChestMtaIdRefs;

    public bool HasChestRewards => ChestIdRefs is { } chest && !chest.Equals(IdRefs.Empty);
    public bool HasChestMtaRewards => ChestMtaIdRefs is { } chest && !chest.Equals(IdRefs.Empty);

    public long TargetID => TargetFleetDeployedData?.ID ?? TargetStarbaseData?.ID ?? TargetAllianceStarbaseData?.Id ?? -1;
    public string TargetUserID => TargetUser?.UserId ?? "";
    public string TargetUid => TargetFleetDeployedData?.DeployedFleet?.Uid ?? "";
    public long TargetNodeID => TargetFleetDeployedData?.Address?.NodeID ?? TargetStarbaseData?.Address?.System ?? TargetAllianceStarbaseData?.Address?.System ?? -1;
    public long TargetSystemID => BattleResultData != null ? BattleResultData.Address.System
        : TargetFleetDeployedData?.Address?.System ?? TargetStarbaseData?.Address?.System ?? TargetAllianceStarbaseData?.Address?.System ?? -1;
    public int TargetLevel => TargetFleetDeployedData is { LatestQuickScanData.Threat: not null } fleet
        ? fleet.Level
        : TargetUser?.Level ?? TargetAllianceStarbaseData?.DetailedScanData?.AllianceStarbaseLevel ?? -1;
    public ThreatLevel EngagementThreatLevel => TargetFleetDeployedData?.LatestQuickScanData?.Threat?.ThreatLevel
        ?? TargetStarbaseData?.DetailedScanData?.Threat ?? TargetAllianceStarbaseData?.DetailedScanData?.Threat ?? ThreatLevel.Unknown;
    public int DrydockCount => TargetStarbaseData?.DrydockCount ?? -1;
    public AllianceProfile? TargetAllianceProfile => TargetAllianceStarbaseData?.AllianceProfile;
    public long PlayerID => PlayerFleetData?.ID ?? -1;
    public Cargo? PlayerCargo => PlayerFleetData != null ? PlayerFleetData.Cargo : BattleResultData?.PlayerFleetData?.FinalCargo;

    public bool IsTargetLost => TargetFleets[0].TargetLost || IsTargetCloaked && !IsDetected;
    public bool IsTargetCloaked => TargetFleetDeployedData?.HasActiveStatusEffect(StatusEffectType.Cloaked) == true;
    public bool IsDetected => TargetFleetDeployedData?.IsDetected == true;

    // The report's id.
    public long ID => BattleResultData?.ID ?? -1;
    public BattleType BattleType => BattleResultData?.BattleType ?? BattleType.BASE;
    public BattleResultType BattleResultType => BattleResultData?.BattleResultType ?? BattleResultType.DEFEAT;
    public int Flags => BattleResultData?.Flags ?? 0;
    public bool IsPlayerInitiator => BattleResultData?.IsPlayerInitiator ?? true;
    public bool DidPlayerWinBattle => BattleResultData?.IsPlayerWinner == true;

    /// <summary>The player's side has won, and had no room for all that the others carried.</summary>
    public bool HasLeftLoot
    {
        get
        {
            if (!DidPlayerWinBattle || IsStarbase)
                return false;

            var (winners, size, room, taken) = (InUse(PlayerFleets, PlayerFleetCount), 0.0, 0.0, 0.0);
            foreach (var winner in winners)
            {
                var hold = winner.StatComparison.GetStat(StatType.CurrentCargo);
                size += hold.MaxValue;
                room += hold.MaxValue - hold.CurrentValue;
                taken += hold.CurrentValue - winner.GetStat(StatType.CurrentCargo).CurrentValue;
            }

            // A station that defends itself has no hold.
            return size > 0 && room < 1 && InUse(TargetFleets, TargetFleetCount).Sum(static loser => loser.GetStat(StatType.CurrentCargo).CurrentValue) > taken;
        }
    }
    public List<BattleLogEntry>? BattleLog => BattleResultData?.GetBattleLogEntries();
    public DateTime Time => BattleResultData?.BattleStartTime ?? DateTimeUtils.UtcNow;
    public bool IsMtaComplete => BattleResultData?.MultiTargetArmadasInfo != null;
    public int MtaSize => BattleResultData?.MultiTargetArmadasInfo?.Size ?? 0;
    public int MtaWinsCount => MtaWinnerPlayerIds?.Count ?? 0;
    public int MtaDefeatsCount => MtaDefeatedPlayerIds?.Count ?? 0;
    public List<string>? MtaWinnerPlayerIds => BattleResultData?.MultiTargetArmadasInfo?.Wins;
    public List<string>? MtaDefeatedPlayerIds => BattleResultData?.MultiTargetArmadasInfo?.Losses;

    bool IsOwn => TargetUser?.IsLocalPlayer == true;

    /// <summary>The player's own level counts for these.</summary>
    public bool IsFightForMine => !IsStarbase && !IsTargetInTerritory
        && TargetFleetDeployedData?.DeployedFleet is { } record && (record.IsMining || record.MiningSlot?.DockPointType == DockPointType.CAPTURING);

    [MemberNotNullWhen(true, nameof(PlayerUser), nameof(TargetUser))]
    bool IsInBands => !IsAllianceStarbase && PlayerUser != null && TargetUser != null && (IsStarbase || !IsTargetInTerritory && TargetIsOtherPlayer);
    BandType TargetBand => IsStarbase ? BandType.Station : SelectedTargetFleet?.FleetState == FleetState.Mining ? BandType.ShipMining : BandType.ShipInSpace;
    int PvpUnlock => IsStarbase ? _pvpBandingData.StationPVPUnlock : _pvpBandingData.ShipPVPUnlock;
    bool IsLevelForbidden => IsTargetLevelTooLow || IsTargetLevelTooHigh || IsTargetBelowPVPThreshold || IsLocalPlayerBelowPVPThreshold;

    bool CanTargetBeEngaged
    {
        get
        {
            if (TargetFleets[0].TargetLost && TargetFleetCount > 0 || TargetStarbaseData == null && TargetFleetDeployedData == null)
                return false;
            if (TargetFleetDeployedData?.DeployedFleet is { IsMining: true, MiningSlot: null })
                return false;
            return DeployedFleetStateUtil.CanFleetBeEngaged(TargetStarbaseData == null && TargetFleetDeployedData is { } fleet ? fleet.CurrentState : DeployedFleetState.Idle);
        }
    }

    // Mines can be attacked from afar.
    bool IsWithinReach
    {
        get
        {
            if (PlayerFleetData is not { } ours || (TargetFleetDeployedData?.Address ?? TargetStarbaseData?.Address) is not { } theirs)
                return false;
            var isInSameSystem = ours.Address.InSameSystem(theirs);
            if (TargetStarbaseData != null)
                return isInSameSystem;
            if (ours.IsInWaveDefense && SelectedTargetFleet?.FleetDeployedData?.IsBattlingWaveDefense == true)
                return false;
            return SelectedTargetFleet?.FleetState == FleetState.Capturing
                ? isInSameSystem && IsTargetInTerritory && IsInTerritory(theirs)
                : isInSameSystem || SelectedTargetFleet?.FleetState == FleetState.Mining;
        }
    }

    /// <param name="pvpStatus">Makes no difference.</param>
    public AttackState GetAttackState(PVPStatus pvpStatus)
    {
        if (CurrentArmadaImmunityState != ArmadaImmunityState.None)
            return AttackState.CannotAttack;
        if (!IsStarbase)
            return AttackState.CanAttack;
        if (IsOwn)
            return AttackState.YourStation;
        return IsShielded || IsCeaseFireShielded ? AttackState.Protected : AttackState.CanAttack;
    }

    bool HasEntry(Predicate<TargetData> isWanted) => Array.Exists(TargetFleets, isWanted) || Array.Exists(PlayerFleets, isWanted);
}
