using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>How near the map's camera was in the last frame.</summary>
public class ZoomData
{
    public ZoomLevels ZoomLevel { get; protected set; } = ZoomLevels.Far;

    /// <summary>0 for the nearest, 1 for the farthest.</summary>
    public float NormalizedZoom { get; protected set; }

    /// <summary>The point of the screen that the player zooms at; null without such a movement.</summary>
    public Vector3? ZoomPosition { get; protected set; }

    public bool IsZooming => ZoomPosition.HasValue;

    public override string ToString() =>
        $"[NavigationZoomData: ZoomLevel={ZoomLevel}, NormalizedZoom={NormalizedZoom}, IsZooming={IsZooming}, ZoomPosition={ZoomPosition}]";
}
