using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What the player does on the map, apart from moving it. Positions are points of the scene on the map's plane.</summary>
public static class InputEvents
{
    public static HubEvent<Vector3> OnOutOfBoundsClickEvent;
    public static HubEvent<Vector3> OnEmptySpaceSingleClick;
    public static HubEvent OnDoubleClickComplete;
    public static HubEvent<POI> OnPOISingleClick;

    /// <summary>All that lies under the finger, the likeliest first.</summary>
    public static HubEvent<List<POI>> OnMultiplePOISingleClick;
}
