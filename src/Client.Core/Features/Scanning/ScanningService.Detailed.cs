using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What defends a station.</summary>
public partial class ScanningService
{
    const string AllianceEntityType = "Alliance";

    readonly HashSet<(long Fleet, string? Owner)> _pendingStarbaseScans = new();

    AllianceContainerService AllianceContainerService => field ??= Services.GetRequiredService<AllianceContainerService>();
    ThreatLevelService ThreatLevelService => field ??= Services.GetRequiredService<ThreatLevelService>();

    public void DetailedScanStarbase(long fleetId, string? ownerId, CallbackContainer<StarbaseDetailedScan> callbacks)
    {
        _pendingStarbaseScans.Add((fleetId, ownerId));
        ScanInDetail(new ScanStarbaseRequest { FleetId = fleetId, TargetUserId = ownerId }, callbacks, "StarbaseDetailedScan error: {0}", scan =>
        {
            _pendingStarbaseScans.Remove((fleetId, ownerId));
            if (SystemService.GetStarbaseData(ownerId) is not { } starbase)
                return false;
            if (scan?.PlayerShield != null)
                starbase.UpdateShieldData(SpecService.GetShieldData(scan.PlayerShield));
            if (scan?.PlayerShield != null && starbase.QuickScanData != null)
                starbase.QuickScanData.SetShieldData(starbase.ShieldData);
            starbase.DetailedScanData = scan;
            return true;
        });
    }

    public void DetailedScanAllianceStarbase(long fleetId, long allianceId, CallbackContainer<StarbaseDetailedScan> callbacks) => ScanInDetail(
        new ScanStarbaseRequest { FleetId = fleetId, TargetUserId = "", EntityRef = new EntityReferenceLong { EntityId = allianceId, EntityType = AllianceEntityType } },
        callbacks, "AllianceStarbaseDetailedScan error: {0}", scan =>
        {
            if (!AllianceContainerService.TryGetAllianceStarbaseData(allianceId, out var starbase))
                return false;
            starbase.DetailedScanData = scan;
            return true;
        });

    /// <param name="keep">Gets null for a scan that failed. False when the station has left: then nobody is called back.</param>
    void ScanInDetail(ScanStarbaseRequest body, CallbackContainer<StarbaseDetailedScan> callbacks, string failure, Func<StarbaseDetailedScan?, bool> keep)
    {
        Query(Dispatcher.PostToGame(GameServerEndpoints.SCAN_STARBASE_DETAILED, SyncLevel.None, body),
            new CallbackContainer<StarbaseDetailedScan?>(scan => Answer(scan, null), error => Answer(null, error)), () => TakeDetailedScan(body.FleetId));

        void Answer(StarbaseDetailedScan? scan, GSError? error)
        {
            if (!keep(scan))
                return;
            if (scan != null)
            {
                callbacks?.OnSuccess?.Invoke(scan);
                return;
            }

            // A reply without a scan left no error.
            Debug.LogErrorFormat(failure, error);
            callbacks?.OnError?.Invoke(error);
        }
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
