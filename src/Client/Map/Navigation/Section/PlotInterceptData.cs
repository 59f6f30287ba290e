using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>An order to attack a fleet or a station.</summary>
public class PlotInterceptData : SceneData
{
    public long AttackingFleetId { get; set; }
    public long TargetId { get; set; }

    /// <summary>The owner's id, if it is a station.</summary>
    public string? TargetStringId { get; set; }

    /// <summary>The map then follows the target.</summary>
    public bool ViewTargetNode { get; set; }

    public InteractableType TargetType { get; set; }

    /// <summary>The place in its system, if it is a station.</summary>
    public Vector3 TargetsWorldPosition { get; set; }

    public long NodeId { get; set; }

    public override string ToString() =>
        $"[PlotInterceptData] AttackingFleetId {AttackingFleetId} TargetId {TargetId} ViewTargetNode {ViewTargetNode}" +
        $" TargetType {TargetType} TargetsWorldPosition {TargetsWorldPosition} NodeId {NodeId}";
}
