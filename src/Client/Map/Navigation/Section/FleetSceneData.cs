using System.Numerics;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Opens the map at a fleet or a station.</summary>
public class FleetSceneData : GotoNodeSceneData
{
    public long? TargetFleetId { get; set; }
    public long PlayerFleetId { get; set; }
    public string TargetUserId { get; set; }

    public void UpdateWithStarbaseLocation(Vector3 position, NodeAddress address) => (WorldSpacePosition, NodeAddress) = (position, address);

    public override string ToString() =>
        $"[FleetSceneData] NodeAddress {NodeAddress} WorldSpacePosition {WorldSpacePosition} BattlePosition {BattlePosition}" +
        $" TargetFleetId {TargetFleetId} PlayerFleetId {PlayerFleetId} TargetUserId {TargetUserId}";
}
