/*
 * Replaces the map's zoom state as a whole, so that level, share and screen point come from the
 * same call.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

public class MutableZoomData : ZoomData
{
    /// <summary>
    /// A null point makes IsZooming false.
    /// </summary>
    public void Update(ZoomLevels level, float normalizedZoom, Vector3? zoomPosition) =>
        (ZoomLevel, NormalizedZoom, ZoomPosition) = (level, normalizedZoom, zoomPosition);
}
