using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>The one target that the engagement screens show. It stays, and is filled anew for each.</summary>
public partial class ScanningService
{
    const int ArmadaBuilding = 23;
    const int AllianceCombatModule = 1020;
    const long NoMarauderGroup = -1;

    /// <summary>Fleets that the player has tapped, and whose panel waits for their scan.</summary>
    readonly HashSet<long> _verifiedFleets = [];
    BattleTargetData? _targetData;

    public BattleTargetData TargetDataCache => _targetData ??= new BattleTargetData(SpecService.GetPVPBandingData(), TerritoryCaptureService, WaveDefenseService);

    public bool IsScanningFleet => _verifiedFleets.Count > 0;

    TerritoryCaptureService TerritoryCaptureService => field ??= Services.GetRequiredService<TerritoryCaptureService>();
    WaveDefenseService WaveDefenseService => field ??= Services.GetRequiredService<WaveDefenseService>();
    ArmadaService ArmadaService => field ??= Services.GetRequiredService<ArmadaService>();
    AllianceStarbaseService AllianceStarbaseService => field ??= Services.GetRequiredService<AllianceStarbaseService>();

    CallbackContainer<QuickScanAbstractData> TargetQuickScan => OfTarget<QuickScanAbstractData>(_ =>
        TargetDataCache.ScanDataUpdated(isWhole: !_pendingStarbaseScans.Any(scan => scan.Owner == TargetDataCache.TargetStarbaseData?.PlayerId)));

    CallbackContainer<StarbaseDetailedScan> TargetDetailedScan => OfTarget<StarbaseDetailedScan>(OnBattleTargetDetailedScanResultReceived);

    /// <summary>What is on view now.</summary>
    (long? Fleet, string? StationOwner, long? Alliance) Target =>
        (TargetDataCache.TargetFleetDeployedData?.ID, TargetDataCache.TargetStarbaseData?.PlayerId, TargetDataCache.TargetAllianceStarbaseData?.ID);

    bool HasArmadaBuildingBuilt => StarbaseService.GetBuiltModules().Contains(ArmadaBuilding);
    bool HasActiveArmada => ArmadaService.GetPlayerAttackArmadaCount() > 0;

    /// <summary>Null when the target has left.</summary>
    public BattleTargetData? RetrieveBattleTargetDataForFleet(long selectedFleetId, long targetFleetId, bool keepInfoFromPreviousScan)
    {
        if (!DeploymentService.TryGetDeployedFleet(targetFleetId, out var target))
            return null;

        var playerFleet = FleetService.GetFleetPlayerData(selectedFleetId);
        var owner = UserProfileService.GetUserProfile(target.UserId, target.User?.Name, true) ?? target.User;
        ITimerData? countdown = null;
        var cost = target.IsArmadaAttackable
            ? SpecService.GetCreateArmadaResourceCost(ArmadaTargetType.Fleet, target.Hull?.Rarity ?? default, owner?.Level ?? 0, target.DeployedFleet.MarauderGroupId, ref countdown)
            : null;
        TargetDataCache.ResetData(UserProfileService.GetLocalUserProfile(), playerFleet, target, keepInfoFromPreviousScan, HullBeatenBy(playerFleet?.Hull),
            HullBeatenBy(target.Hull), cost, HasActiveArmada, HasArmadaBuildingBuilt, countdown, SpecService.GetPVPBandingData());

        if (target.IsQuickScanDataTooOld)
            QuickScanFleet(selectedFleetId, targetFleetId, TargetQuickScan);
        else
        {
            if (target.LatestQuickScanData is { } scan)
                scan.Threat = DeploymentService.CompareFleetData(playerFleet, target);
            DeploymentService.UpdateFleetRatings(selectedFleetId, targetFleetId);
            TargetDataCache.ScanDataUpdated();
        }

        return TargetDataCache;
    }

    /// <summary>Null when the station has left.</summary>
    public BattleTargetData? RetrieveBattleTargetDataForStarbase(long selectedFleetId, string? targetUserId, bool keepInfoFromPreviousScan)
    {
        if (SystemService.GetStarbaseData(targetUserId) is not { } target)
            return null;

        var owner = UserProfileService.GetUserProfile(target.PlayerId, target.UserData?.Name, true);
        ITimerData? countdown = null;
        var cost = SpecService.GetCreateArmadaResourceCost(ArmadaTargetType.Station, Rarity.Common, owner?.Level ?? 0, NoMarauderGroup, ref countdown);
        TargetDataCache.ResetData(UserProfileService.GetLocalUserProfile(), FleetService.GetFleetPlayerData(selectedFleetId), target, keepInfoFromPreviousScan, cost,
            HasActiveArmada, HasArmadaBuildingBuilt, countdown, SpecService.GetPVPBandingData());
        DetailedScanStarbase(selectedFleetId, targetUserId, TargetDetailedScan);
        return TargetDataCache;
    }

    /// <inheritdoc cref="RetrieveBattleTargetDataForStarbase"/>
    public BattleTargetData? RetrieveBattleTargetDataForAllianceStarbase(long selectedFleetId, long allianceId, bool keepInfoFromPreviousScan)
    {
        if (!AllianceContainerService.TryGetAllianceStarbaseData(allianceId, out var target))
            return null;

        TargetDataCache.ResetData(UserProfileService.GetLocalUserProfile(), FleetService.GetFleetPlayerData(selectedFleetId), target, keepInfoFromPreviousScan,
            SpecService.GetCreateAsbAssaultCost(), HasActiveArmada, AllianceStarbaseService.GetModuleData(AllianceCombatModule) is { CurrentLevel: > 0 },
            AllianceStarbaseService.AllianceStarbaseState != StarbaseState.UNDEPLOYED, new TimerDataContext(SpecService.GetAsbAssaultAttackWaitTime()),
            SpecService.GetPVPBandingData());
        DetailedScanAllianceStarbase(selectedFleetId, allianceId, TargetDetailedScan);
        return TargetDataCache;
    }

    /// <summary>Says yes once the target is known to be there.</summary>
    public void VerifyBattleTargetDataForFleet(long selectedFleetId, long targetFleetId, CallbackContainer<bool> callbacks)
    {
        if (!DeploymentService.TryGetDeployedFleet(targetFleetId, out var target))
            callbacks.OnError?.Invoke(TargetIsMissing());
        else if (!target.IsQuickScanDataTooOld)
            callbacks.OnSuccess?.Invoke(true);
        else
        {
            _verifiedFleets.Add(targetFleetId);
            QuickScanFleet(selectedFleetId, targetFleetId, new CallbackContainer<QuickScanAbstractData>(_ =>
            {
                _verifiedFleets.Remove(targetFleetId);
                callbacks.OnSuccess?.Invoke(true);
            }, error =>
            {
                _verifiedFleets.Remove(targetFleetId);
                callbacks.OnError?.Invoke(error);
            }));
        }
    }

    public void RetryCurrentBattleTargetScan()
    {
        if (TargetDataCache.PlayerFleetData is not { } playerFleet)
            return;

        if (TargetDataCache.TargetFleetDeployedData is { } fleet)
            QuickScanFleet(playerFleet.ID, fleet.ID, TargetQuickScan);
        if (TargetDataCache.TargetStarbaseData is { } starbase)
        {
            QuickScanStarbase(playerFleet.ID, starbase.PlayerId, TargetQuickScan);
            // Who defends it stands only in this one.
            DetailedScanStarbase(playerFleet.ID, starbase.PlayerId, TargetDetailedScan);
        }

        if (TargetDataCache.TargetAllianceStarbaseData is { } allianceStarbase)
            DetailedScanAllianceStarbase(playerFleet.ID, allianceStarbase.AllianceProfile.Id, TargetDetailedScan);
        TargetDataCache.HasScanFailed = false;
        TargetDataCache.TriggerUpdated();
    }

    public void ReleaseBattleTargetData()
    {
        TargetDataCache.IsValid = false;
        TargetDataCache.TriggerUpdated();
    }

    void ListenForBattleTarget()
    {
        Hear(ref DeploymentEvents.OnFleetStateChangeEvent, OnDeployedFleetsChanged);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnPlayerFleetsChanged);
        Hear(ref SystemEvents.StarbaseUpdatedEvent, OnStarbasesUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnSidesChanged);
        Hear(ref AllianceEvents.AllianceDiplomacyUpdatedEvent, OnDiplomacyUpdated);
    }

    /// <summary>The answer about a target says nothing about the next one.</summary>
    CallbackContainer<T> OfTarget<T>(Action<T> take)
    {
        var target = Target;
        return new CallbackContainer<T>(scan =>
        {
            if (target == Target)
                take(scan);
        }, _ =>
        {
            if (target == Target)
                TargetDataCache.FailScan();
        });
    }

    void OnBattleTargetDetailedScanResultReceived(StarbaseDetailedScan scan)
    {
        TargetDataCache.ScanDataUpdated();
        bool isOwn = scan.OwnerUserId == UserProfileService.GetLocalUserProfile()?.UserId;
        foreach (var fleet in scan.DefensiveFleetsData)
            TargetDataCache.UpdateGoodAgainstHullWithFleetId(fleet.ID, HullBeatenBy(fleet.Hull), isOwn);
    }

    void OnPlayerFleetsChanged(List<FleetPlayerData> fleets)
    {
        if (_targetData?.PlayerFleetData is { } selected && fleets.Exists(fleet => fleet.ID == selected.ID))
            _targetData.TriggerUpdated();
    }

    /// <summary>A friend may be one no longer.</summary>
    void OnSidesChanged() => _targetData?.TriggerUpdated();

    void OnDiplomacyUpdated(List<AllianceProfile> alliances, bool isUserAction) => OnSidesChanged();

    void OnDeployedFleetsChanged(List<FleetDeployedData> fleets)
    {
        if (_targetData != null && fleets.Exists(fleet => fleet.ID == _targetData.TargetFleetDeployedData?.ID || fleet.ID == _targetData.PlayerFleetData?.ID))
            _targetData.TriggerUpdated();
    }

    void OnFleetsDisposed(List<FleetDeployedData> fleets)
    {
        foreach (var fleet in fleets)
        {
            _marauderQuickScans.Remove(fleet.ID);
            if (fleet.ID == _targetData?.TargetFleetDeployedData?.ID)
                _targetData.LoseTarget();
            if (fleet.ID == _targetData?.PlayerFleetData?.ID)
                _targetData.TriggerUpdated();
        }
    }

    void OnStarbasesUpdated(long node, List<StarbaseData> created, List<StarbaseData> removed)
    {
        if (_targetData?.TargetStarbaseData is { } target && removed?.Exists(starbase => starbase.ID == target.ID) == true)
            _targetData.LoseTarget();
    }

    HullType HullBeatenBy(HullSpec? hull) => (HullType)ThreatLevelService.GetHullForVsComparison(hull == null ? -1 : (int)hull.Type, HullComparisonResult.BETTER);
}
