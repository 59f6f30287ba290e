using System.Numerics;

namespace Vantro;

/// <summary>A place in the galaxy by itself: a bookmark, a link in the chat, a point that was tapped.</summary>
public class Location : ILocationData, IActionData
{
    static readonly ActionTypeMask AllActions = new ActionTypeMask() + ActionType.View;

    /// <param name="poiId">What lies there; 0 for empty space.</param>
    public Location(NodeAddress address, Vector3 galaxyPosition, Vector3 systemPosition, NodeDepth depth, long poiId)
    {
        (Address, GalaxyPosition, SystemPosition, NodeDepth, PoiId) = (address, galaxyPosition, systemPosition, depth, poiId);
        EnabledActions = AllActions;
    }

    public long PoiId { get; set; }
    public Vector3 GalaxyPosition { get; set; }
    public Vector3 SystemPosition { get; set; }

    /// <summary>May be missing.</summary>
    public NodeAddress Address { get; set; }
    public NodeDepth NodeDepth { get; set; }

    public long ID => Address?.NodeID ?? 0;
    public bool Static => true;

    public ActionTypeMask SupportedActions => AllActions;
    public ActionTypeMask EnabledActions { get; }
    public Domain Domain => Domain.Poi;
    public long Id => ID;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public bool Equals(ILocationData? other) => other != null && ID == other.ID;

    public ActionStatus GetActionStatus(ActionType type) =>
        type == ActionType.View || type == ActionType.Share ? ActionStatus.Disabled_InvalidState : ActionStatus.Unsupported;
}
