using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>The server tells by itself what hostiles hold, so that looking at one needs no request.</summary>
public partial class ScanningService
{
    const string MarauderPrefix = "mar";

    readonly Dictionary<long, QuickScanFleetDataJSON> _marauderQuickScans = new(50);

    void ListenToPushes() => Services.GetService<RealtimeService>()?.RegisterDataByTargetListener("fleet_scan_data:change", HandleFleetScanDataChange);

    void HandleFleetScanDataChange(RealtimeDataPayload payload)
    {
        if (!string.IsNullOrEmpty(payload.Data))
            JsonParser.Parse<QuickScanFleetResult>(payload.Data, result => DeploymentService.UpdateQuickScanData(UpdateMarauderQuickScanResult(result)));
    }

    void TakeMarauderQuickScans()
    {
        if (Models.PopVolatileModel<QuickScanResults>()?.Results is not { } results)
            return;
        foreach (var result in results.Values)
            if (result is QuickScanFleetResult fleet && fleet.TargetUserId?.StartsWith(MarauderPrefix, StringComparison.Ordinal) == true)
                UpdateMarauderQuickScanResult(fleet);
    }

    QuickScanFleetDataJSON? UpdateMarauderQuickScanResult(QuickScanFleetResult? result)
    {
        if (result == null || !DeploymentService.TryGetDeployedFleet(result.TargetFleetId, out var fleet))
            return null;

        if (_marauderQuickScans.TryGetValue(result.TargetFleetId, out var known))
        {
            known.Update(result, fleet);
            known.ResourceDataList = ResourcesService.ConvertToResourceData(result.Resources);
            if (known.Faction == null && FactionsService.TryGetFaction(result.FactionId, out var faction))
                known.Faction = faction;
            return known;
        }

        try
        {
            result.TargetType = QuickScanTargetType.FLEET;
            var scan = CreateQuickScanFleetData(result, fleet);
            _marauderQuickScans.Add(result.TargetFleetId, scan);
            DeploymentService.UpdateQuickScanData(scan);
            return scan;
        }
        catch (Exception exception)
        {
            Debug.LogError("[ScanningService] The parsing of the QuickScanFleetResult probably failed.");
            Debug.LogErrorFormat("Error in UpdateMarauderQuickScanResult: {0}", exception);
            return null;
        }
    }
}
