using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What defends a station. A fleet scans each station once at a time.</summary>
public partial class ScanningService
{
    const string AllianceEntityType = "Alliance";

    readonly HashSet<(long Fleet, string? Owner)> _pendingStarbaseScans = new();
    readonly HashSet<(long Fleet, long Alliance)> _pendingAllianceScans = new();

    AllianceContainerService AllianceContainerService => field ??= Services.GetRequiredService<AllianceContainerService>();
    ThreatLevelService ThreatLevelService => field ??= Services.GetRequiredService<ThreatLevelService>();

    public void DetailedScanStarbase(long fleetId, string? ownerId, CallbackContainer<StarbaseDetailedScan> callbacks)
    {
        if (!_pendingStarbaseScans.Add((fleetId, ownerId)))
            return;

        var request = ScanInDetail(new ScanStarbaseRequest { FleetId = fleetId, TargetUserId = ownerId });
        Dispatcher.DispatchRequest(request, success =>
        {
            _pendingStarbaseScans.Remove((fleetId, ownerId));
            if (SystemService.GetStarbaseData(ownerId) is not { } starbase)
                return;
            var scan = success ? TakeDetailedScan(fleetId) : null;
            if (scan?.PlayerShield != null)
                starbase.UpdateShieldData(SpecService.GetShieldData(scan.PlayerShield));
            if (scan?.PlayerShield != null && starbase.QuickScanData != null)
                starbase.QuickScanData.SetShieldData(starbase.ShieldData);
            starbase.DetailedScanData = scan;
            Answer(request, scan, callbacks, "StarbaseDetailedScan error: {0}");
        });
    }

    public void DetailedScanAllianceStarbase(long fleetId, long allianceId, CallbackContainer<StarbaseDetailedScan> callbacks)
    {
        if (!_pendingAllianceScans.Add((fleetId, allianceId)))
            return;

        var request = ScanInDetail(new ScanStarbaseRequest
        {
            FleetId = fleetId, TargetUserId = "", EntityRef = new EntityReferenceLong { EntityId = allianceId, EntityType = AllianceEntityType }
        });
        Dispatcher.DispatchRequest(request, success =>
        {
            _pendingAllianceScans.Remove((fleetId, allianceId));
            if (!AllianceContainerService.TryGetAllianceStarbaseData(allianceId, out var starbase))
                return;
            var scan = success ? TakeDetailedScan(fleetId) : null;
            starbase.DetailedScanData = scan;
            Answer(request, scan, callbacks, "AllianceStarbaseDetailedScan error: {0}");
        });
    }

    PostRequest ScanInDetail(ScanStarbaseRequest body) => Dispatcher.PostToGame(GameServerEndpoints.SCAN_STARBASE_DETAILED, SyncLevel.None, body);

    void Answer(HttpRequest request, StarbaseDetailedScan? scan, CallbackContainer<StarbaseDetailedScan> callbacks, string failure)
    {
        if (scan != null)
        {
            callbacks?.OnSuccess?.Invoke(scan);
            return;
        }

        // A reply without a scan left no error.
        var error = Errors.FetchError(request.Uid);
        Debug.LogErrorFormat(failure, error);
        callbacks?.OnError?.Invoke(error);
    }

    StarbaseDetailedScan? TakeDetailedScan(long fleetId)
    {
        if (_dataContainer.VolatileScan is not { } scan)
            return null;

        scan.ResourceDataList = ResourcesService.ConvertToResourceData(scan.Resources);
        if (scan.DefensePlatformFleet != null)
        {
            var platforms = scan.DefensePlatformFleetData = DeploymentService.CreateStation(scan.DefensePlatformFleet);
            platforms.ForceField = Math.Max(0, scan.MaxShieldHp - platforms.GetStat(StatType.ShieldHpMax).CurrentValue);
        }

        scan.DefensiveFleetsData = scan.DefensiveFleets.Values.Select(received =>
        {
            var fleet = DeploymentService.CreateFleetDeployedData(received);
            if (scan.FleetsOfficers.TryGetValue(received.FleetId, out var crew))
                fleet.FleetOfficers = OfficerService.CreateSyntheticOfficers(crew.Officers, received.FleetType, received.FleetId, null, 0);
            DeploymentService.UpdateFleetRating(fleet);
            return fleet;
        }).ToArray();
        scan.Threat = ThreatLevelService.CalculateDeployedThreatLevel(fleetId, scan);
        return scan;
    }
}
