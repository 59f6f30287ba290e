using System;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A fleet and what a scan found in it. It also travels as JSON, when somebody's fleet is about to attack the player.</summary>
public partial class QuickScanFleetDataJSON : QuickScanAbstractData<QuickScanFleetResult, FleetDeployedData>
{
    /// <summary>The scan is for taking the fleet's place at a mine.</summary>
    public bool CaptureMiningSlot;

    public long MiningSlotID;
    public FactionsData? Faction;

    public QuickScanFleetDataJSON()
    {
    }

    public QuickScanFleetDataJSON(QuickScanResult quickScanResult, FleetDeployedData fleetData) => Update(ResultFor(quickScanResult), fleetData);

    /// <summary>How hard a fight would be for the fleet that scanned it.</summary>
    public FleetComparisonData? Threat { get; set; }

    public override QuickScanTargetType TargetType => QuickScanTargetType.FLEET;
    public override NodeAddress Address => TargetData.Address;
    public long NodeId => Address.NodeID;
    public long CarriedCargo => ScanResult?.Resources?.Values.Sum() ?? 0;
    public long MaxCargo => ScanResult?.CargoSpace ?? 0;
    public bool HasChest => ScanResult?.ChestRefId != null;
    public bool HasMtaChest => ScanResult?.ChestMtaRefId != null;

    public void Update(QuickScanFleetResult? quickScanResult, FleetDeployedData? fleetData)
    {
        ArgumentNullException.ThrowIfNull(fleetData);
        (ScanResult, TargetData) = (ResultFor(quickScanResult), fleetData);
    }

    public override void Dispose()
    {
        base.Dispose();
        (ScanResult, TargetData) = (null, null);
    }

    public QuickScanFleetData ToMessage()
    {
        var message = new QuickScanFleetData { TargetId = TargetId ?? "", FactionId = FactionId, FleetType = FleetType, IdRefs = IdRefs };
        for (int seat = 0; seat < BridgeOfficerJson?.Length; seat++)
        {
            if (BridgeOfficerJson[seat] is { } officer)
                message.BridgeOfficers[seat] = new QuickScanFleetData.Types.FleetCrewData { OfficerId = officer.ID, Level = officer.Level, Rank = officer.Rank };
        }
        if (ShipLevels != null)
            message.ShipLevels.Add(ShipLevels);
        return message;
    }
}
