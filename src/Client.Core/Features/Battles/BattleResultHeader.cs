using System;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A battle as one line of the inbox.</summary>
public class BattleResultHeader : IBattleResultHeader
{
    readonly JournalHeader _journalHeader;
    readonly UserProfileService _userProfileService;
    readonly DeploymentService _deploymentService;
    readonly SpecService _specService;
    readonly AllianceServerService _allianceServerService;
    readonly JournalFleetSummary? _playerFleetSummary;
    readonly JournalFleetSummary? _enemyFleetSummary;

    // For an alliance starbase it isn't told by who the player is.
    readonly bool _isOutgoingAssault = true;
    bool _isNew;

    public BattleResultHeader(JournalHeader journalHeader, UserProfileService userProfileService, DeploymentService deploymentService, SpecService specService,
        AllianceServerService allianceServerService)
    {
        _journalHeader = journalHeader ?? throw new ArgumentNullException(nameof(journalHeader));
        (_userProfileService, _deploymentService) = (userProfileService, deploymentService);
        (_specService, _allianceServerService) = (specService, allianceServerService);
        BattleTimeContext = new TimerDataContext(BattleStartTime, TimerTypes.TimeSince);

        var initiator = journalHeader.FleetSummaries?.ElementAtOrDefault(0);
        var target = journalHeader.FleetSummaries?.ElementAtOrDefault(1);
        var player = userProfileService.GetLocalUserProfile();
        if (BattleType == BattleType.ARMADA_ASB)
            _isOutgoingAssault = !(journalHeader.IsDefender ?? IsAllianceOf(player, target));

        // A member of an armada isn't named, so whoever isn't the target has attacked.
        var isInitiator = BattleType == BattleType.ARMADA_ASB ? _isOutgoingAssault
            : IsArmadaBattle ? target?.UserId != player?.UserId
            : initiator?.UserId == player?.UserId;
        (_playerFleetSummary, _enemyFleetSummary) = isInitiator ? (initiator, target) : (target, initiator);

        UserChestId = FindChest(journalHeader.ChestDrop, player);
        UserChestMtaId = FindChest(journalHeader.MultiTargetArmadaInfo?.ChestDrop, player);
    }

    public long ID => _journalHeader.ID;
    public BattleType BattleType => BattleOutcome.GetType(_journalHeader.BattleType, Flags);
    public DateTime BattleStartTime => _journalHeader.BattleStartTime;
    public TimerDataContext BattleTimeContext { get; }
    public int Flags => _journalHeader.Flags;

    public UserProfile? PlayerUserProfile => _userProfileService.GetUserProfile(_playerFleetSummary?.UserId);
    public UserProfile? PlayerArmadaOwnerUserProfile => IsArmadaBattle && IsPlayerInitiator ? _userProfileService.GetUserProfile(_playerFleetSummary?.ArmadaOwnerId) : null;
    public long PlayerFleetId => _playerFleetSummary?.FleetId ?? -1;
    public FleetDataType PlayerFleetDataType => _playerFleetSummary?.FleetDataType ?? FleetDataType.DEPLOYED_FLEET;
    public OfficerSpec? PlayerFleetCaptain => FindCaptain(_playerFleetSummary);

    /// <summary>Somebody who attacks from hiding isn't named.</summary>
    public UserProfile? EnemyUserProfile
    {
        get
        {
            if (IsEnemyHidden)
                return UserProfile.HiddenUserProfile;
            return _enemyFleetSummary == null ? null
                : _deploymentService.GetFleetUserProfile(_enemyFleetSummary.DeployedFleetType, _enemyFleetSummary.UserId, _enemyFleetSummary.FleetRefIds);
        }
    }

    public UserProfile? EnemyArmadaOwnerUserProfile => _userProfileService.GetUserProfile(_enemyFleetSummary?.ArmadaOwnerId);
    public long EnemyFleetId => _enemyFleetSummary?.FleetId ?? -1;
    public FleetDataType EnemyFleetDataType => _enemyFleetSummary?.FleetDataType ?? FleetDataType.DEPLOYED_FLEET;
    public OfficerSpec? EnemyFleetCaptain => FindCaptain(_enemyFleetSummary);

    public AllianceProfile? EnemyAllianceProfile
    {
        get
        {
            if (BattleType != BattleType.ARMADA_ASB)
            {
                Debug.LogErrorFormat("{0}::EnemyALlianceProfile - Attempted to get Alliance Profile forunsupported battle type {1}", GetType().FullName, BattleType);
                return null;
            }

            if (EnemyUserProfile is { HasAlliance: true } enemy)
                return _allianceServerService.GetAllianceProfile(enemy.AllianceId);
            // Only a station belongs to an alliance itself: whoever attacks is a commander, perhaps one who isn't known yet.
            if (!_isOutgoingAssault || string.IsNullOrEmpty(_enemyFleetSummary?.UserId))
                return null;
            if (TryGetEnemyAsbAllianceId(out var allianceId))
                return _allianceServerService.GetAllianceProfile(allianceId);

            Debug.LogErrorFormat("{0}::EnemyAllianceProfile - Unable to parse EnemyFleet UserIdto Alliance Id. UserId is {1}", GetType().FullName, _enemyFleetSummary.UserId);
            return null;
        }
    }

    public bool IsPlayerInitiator => BattleType switch
    {
        BattleType.ARMADA_ASB => _isOutgoingAssault,
        BattleType.HAZARD => false,
        _ => _playerFleetSummary != null && _journalHeader.FleetSummaries[0]?.UserId == _playerFleetSummary.UserId
    };

    public bool IsPlayerWinner => IsPlayerInitiator == _journalHeader.InitiatorWins;
    public bool IsPartialWin => BattleResultType == BattleResultType.PARTIAL_VICTORY;
    public bool IsPlayerStarbase => PlayerFleetDataType == FleetDataType.STARBASE;
    public bool IsEnemyStarbase => EnemyFleetDataType == FleetDataType.STARBASE;
    public bool IsArmadaBattle => BattleOutcome.IsArmada(BattleType);
    public bool IsPlayerVersusPlayer => EnemyUserProfile?.ProfileType == UserProfileDataType.OtherPlayer;

    /// <summary>Nobody wins against a hazard.</summary>
    public BattleResultType BattleResultType => _journalHeader.BattleType == BattleType.HAZARD
        ? BattleResultType.DEFEAT
        : BattleOutcome.GetResult(BattleType, IsPlayerWinner, MultiTargetArmadaInfo, _playerFleetSummary?.FinalShipHps, _enemyFleetSummary?.FinalShipHps);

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

    public long UserChestId { get; }
    public long UserChestMtaId { get; }
    public bool HasReward => UserChestId != -1;
    public bool HasMtaReward => UserChestMtaId != -1;
    public MultiTargetArmadasInfo MultiTargetArmadaInfo => _journalHeader.MultiTargetArmadaInfo;

    /// <summary>The system of a hazard; -1 in any other report.</summary>
    public long SystemId => _journalHeader.HazardInfo?.SystemId ?? -1;

    /// <summary>How much of all that the player's fleet carried went with it.</summary>
    public long CargoLost => _playerFleetSummary?.CargoLost ?? 0;
    public long PlayerShipHullId => _playerFleetSummary?.HullIds?.FirstOrDefault() ?? 0;
    public long EnemyShipHullId => IsEnemyStarbase || IsEnemyHidden ? 0 : _enemyFleetSummary?.HullIds?.FirstOrDefault() ?? 0;
    public (int Left, int Sent)? ArmadaShips => BattleOutcome.CountShips(this, _playerFleetSummary?.FinalShipHps);

    public bool HasLost(long ship) => _playerFleetSummary is { ShipIds: { } ships, FinalShipHps: { } left }
        && ships.IndexOf(ship) is >= 0 and var place && left.ElementAtOrDefault(place) <= 0;

    public int CompareTo(IBattleResultHeader that) => BattleStartTime.CompareTo(that.BattleStartTime);

    public bool TryGetEnemyAsbAllianceId(out long allianceId)
    {
        allianceId = -1;
        return BattleType == BattleType.ARMADA_ASB && _enemyFleetSummary?.UserId is { } id
            && long.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out allianceId);
    }

    bool IsEnemyHidden => BattleOutcome.IsEnemyHidden(IsPlayerInitiator, Flags);

    bool IsAllianceOf(UserProfile? player, JournalFleetSummary? target)
    {
        if (target?.DeployedFleetType == DeployedFleetType.Alliance
            && long.TryParse(target.UserId, NumberStyles.Integer, CultureInfo.InvariantCulture, out var allianceId))
            return player is { HasAlliance: true } && player.AllianceId == allianceId;

        _specService.ErrorReporter?.LeaveBreadcrumb(
            $"BattleResultData: Error = BattleResultHeader target ASB targetSummery.UserId can't be parse to long as alliance id, targetSummery.UserId = {target?.UserId}");
        return false;
    }

    OfficerSpec? FindCaptain(JournalFleetSummary? fleet) => fleet is { CaptainId: not -1 } ? _specService.GetOfficerSpec(fleet.CaptainId) : null;

    long FindChest(ChestDrop? drop, UserProfile? player) =>
        BattleOutcome.FindChest(drop, IsPlayerWinner, player?.UserId) is >= 0 and var index && drop != null ? drop.ChestsGained[index].ParamsID : -1;
}
