using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Opens the map at a fleet or a station.</summary>
public class FleetSceneData : GotoNodeSceneData
{
    public long? TargetFleetId { get; set; }
    public long PlayerFleetId { get; set; }
    public string? TargetUserId { get; set; }

    public QuickScanResult? QuickScanResult { get; set; }

    /// <summary>Null for a fleet that the player can't see any more: the place stays the last known.</summary>
    public void UpdateWithLatestDeployedFleetData(FleetDeployedData fleetData)
    {
        if (fleetData != null)
            (WorldSpacePosition, NodeAddress) = (fleetData.GetRelativePosition(fleetData.Address.NodeDepth), fleetData.Address);
    }

    public void UpdateWithStarbaseLocation(Vector3 position, NodeAddress address) => (WorldSpacePosition, NodeAddress) = (position, address);

    public override string ToString() =>
        $"[FleetSceneData] NodeAddress {NodeAddress} WorldSpacePosition {WorldSpacePosition} BattlePosition {BattlePosition}" +
        $" TargetFleetId {TargetFleetId} PlayerFleetId {PlayerFleetId} TargetUserId {TargetUserId}";
}
